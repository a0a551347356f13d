#pragma once
// What is told to everybody on the server.
#include "PracticeServer.h"

namespace game {

Shared<_stRankPlayerBase> CardOf(const _stRoleInfo& role, uint uKeyValue = 0);  // a role in few words, as lists and news have it
void AddWinner(PracticeServer& server, uint wheel, const std::string& name, const _stEquipItem& prize);
Records<_stRankPlayerBase> GetRanks(PracticeServer& server, uint type);  // eRankType; the best hundred
void SendRanks(Session& session, uint type);  // eRankType
void TellAll(PracticeServer& server, const MSG_INFO_WACTION& message);
void TellNews(Session& session, uint action, uint value);  // what this hero did: a companion summoned, a step of mount, wings or weapon

}
