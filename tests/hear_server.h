#pragma once
// Whatever else this machine does: all that was asked of the practice server until now has been answered, and the client has heard it.
#include "net/MessageCenter.h"
#include "net/SocketManager.h"
#include "server/PracticeServer.h"

namespace game {

inline void HearServer(PracticeServer& server) {
    if (!SocketManager::Instance().IsConnected()) return;
    constexpr uint echo = 9999;  // overtakes nothing on its way there and back
    bool isBack = false;
    const int observer = MessageCenter::Instance().addObsever(echo, [&](auto&) { isBack = true; });
    do {  // an answer may have led to the next request
        isBack = false;
        server.Script(echo, [](Session& session) { session.connection.Send(echo, ""); });
        SocketManager::Instance().SendMsgBase(echo, "");
        while (!isBack && SocketManager::Instance().IsConnected()) server.Process(1), MessageCenter::Instance().Process();
    } while (isBack && server.Requests().back().command != echo);
    MessageCenter::Instance().removeObserver(echo, observer);
}

}
