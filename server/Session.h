#pragma once
// A player on the game link, from his connection to its end: what the features answer through.
#include "LinkServer.h"
#include "RoleStore.h"
#include "net/Messages.h"

namespace game {

class PracticeServer;

class Session {
public:
    Session(PracticeServer& server, LinkServer::Connection& connection) : server(server), connection(connection) {}

    PracticeServer& server;
    LinkServer::Connection& connection;
    std::string key;                  // came with the first frame and must come back
    std::string account, language;    // "": not logged in yet
    uint idServer = 0;
    int faults = 0;                   // requests that could not be read or done
    StoredRole* role = nullptr;       // none: still choosing

    _stPlayerData& Player() const { return *role->data; }  // throws before a role is selected
    uint NewItemId() const { return ++Player().uItemSpawnID; }

    void Send(uint16_t command, const MSG_INFO& message) { connection.Send(command, message.Answer().ToArray()); }
    void SendAction(uint action, uint idRole = 0, uint uData1 = 0, uint uData2 = 0, uint uData3 = 0);
    void SendTip(std::string_view chinese, std::string_view english);  // a red line on his screen
    void Answer(MSG_INFO_ACTION message);  // applies it to his account, then sends it
    void Answer(uint action, uint idRole = 0, uint uData1 = 0, uint uData2 = 0, uint uData3 = 0);
    void SendReward(uint action, Records<_stEquipItem> items = {}, uint uCoin = 0, const ActionHeader& words = {});  // with all that he then has
    void Kick(uint action);  // eActionFlag 0 to 8
};

}
