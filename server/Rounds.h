#pragma once
// The rounds of the road, for features that send one or end one.
#include "Session.h"
#include "data/BossConfig.h"
#include "net/actions/Road.h"

namespace game {

void SendRound(Session& session, eRoundType type, Row<const BossData> boss = {});  // the boss of a met or a personal one
// Pays what its three words tell: area, kills, round; whether that is over.
bool SettleNamed(Session& session, const MSG_INFO_ACTION& request);
void OnBossDead(Session& session, eRoundType type, uint idMonster);  // of a met or a personal round

}
