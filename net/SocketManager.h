#pragma once
// The one connection to the game server. Its frames and events arrive in the MessageCenter.
#include "DataBuffer.h"
#include "app/SceneSingleton.h"

namespace game {

class ByteStreamBuff;

class SocketManager : public Singleton<SocketManager> {
public:
    SocketManager();
    ~SocketManager();
    bool IsConnected() const;
    bool IsConnecting() const;                       // event 1, 2 or 3 will follow within 5 seconds
    void Connect(const std::string& ip, uint port);  // a numeric address; nothing while there is a link
    void Close();                                    // no event or frame of this link follows
    void SendMsg(uint command, const ByteStreamBuff& stream);
    void SendMsgBase(uint command, std::string_view payload);  // returns at once; event 4 when there is no link

private:
    class Link;
    std::unique_ptr<Link> _link;
};

}
