#pragma once
// The one connection to the game server. Frames and link events arrive in the MessageCenter.
#include "app/SceneSingleton.h"
#include <memory>

namespace game {

class ByteStreamBuff;

class SocketManager : public Singleton<SocketManager> {
public:
    SocketManager();
    ~SocketManager();
    bool IsConnected() const;
    void Connect(const std::string& ip, uint port);  // a numeric address; nothing while connected
    void Close();                                    // no event of this connection follows
    void SendMsg(uint command, const ByteStreamBuff& stream);
    void SendMsgBase(uint command, const std::vector<uint8_t>& payload);  // returns at once; without a link the link is reported lost

private:
    struct Link;
    std::shared_ptr<Link> _link;
};

}
