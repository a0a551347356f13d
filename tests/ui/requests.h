#pragma once
// The server's end of the link: what the windows asked of it.
#include "app/Format.h"
#include "engine/engine.h"
#include "net/Enumerations.h"
#include "net/MessageCenter.h"
#include "net/Messages.h"
#include "net/Network.h"
#include "net/SocketManager.h"
#include "net/actions/Road.h"
#include "server/LinkServer.h"

namespace game {

class Requests : LinkServer::Handler {
public:
    Requests() {
        SocketManager::Instance().Close();
        SocketManager::Instance().Connect("127.0.0.1", uint(_server.Port()));
        while (!SocketManager::Instance().IsConnected()) _server.Process(1);
        Network::Instance()->OnAnswer(0);  // what was asked before has no answer
    }
    ~Requests() { SocketManager::Instance().Close(); }

    std::string Take() {  // "72: 0 0 0, 3": action, data words, role; one a line
        SocketManager::Instance().SendMsgBase(MSG_FEEL, "");  // all before it has arrived when it has
        while (!std::exchange(_isEnd, false)) _server.Process(1);
        return std::exchange(_taken, {});
    }
    std::string TakeWorld() {  // world actions
        Take();
        return std::exchange(_world, {});
    }

    int worldActions = 0;     // asked until then

private:
    void OnConnect(LinkServer::Connection&) override {}
    void OnDisconnect(LinkServer::Connection&) override {}
    void OnSend() override {}
    void OnFrame(LinkServer::Connection&, const sSocketData& frame) override {
        _isEnd = _isEnd || frame._protocallType == MSG_FEEL;
        worldActions += frame._protocallType == MSG_WACTION;
        if (frame._protocallType == MSG_WACTION) {
            MSG_INFO_WACTION w;
            w.ReadRequest(frame._data);
            _world += Format("{0}: {1}", {w.usAction, w.uData1});
        }
        if (frame._protocallType != MSG_ACTION) return;
        MSG_INFO_ACTION a;
        a.ReadRequest(frame._data);
        Network::Instance()->OnAnswer(a.usAction);  // it has been answered
        if (a.usAction == actionC2SFinishRound) return;  // the road tells it whenever time has passed
        _taken += Format("{0}: {1} {2} {3}, {4}", {a.usAction, a.uData1, a.uData2, a.uData3, a.idRole});
    }

    LinkServer _server{0, *this};
    std::string _taken, _world;
    bool _isEnd = false;
};

}
