// Midnight: what begins anew, for those who play and for those who come back later.
#include "actors/Account.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "net/actions/Link.h"
#include "net/actions/Market.h"
#include "net/actions/Welfare.h"
#include "server/PracticeServer.h"

namespace game {

// Points for days in a row. Before his account is sent the record alone tells of them.
static void PayForStreak(Session& session, bool isPlaying) {
    _stPlayerData& player = session.Player();
    const uint before = player.ucVipLevel, points = Tables().GetVipContinueRewardPoint(player.uContinueLoginDays);
    const uint total = Limit<uint>(uint64_t(player.uVipPoints) + points), level = Tables().GetVipLevel(total);
    session.SendAction(actionVipContinueLogin, points, before, level);
    if (isPlaying) session.Answer({actionVipLevel, level, total});
    else session.Hero().SetVipLevelAndPoints(level, total);
    if (level > before) isPlaying ? session.SendBagSize() : session.Hero().SetEquipBackpackOpenSize(GetBagSize(session.Player()));
}

static void BeginDay(Session& session, bool isPlaying) {
    _stPlayerData& player = session.Player();
    const uint now = session.server.Now(), last = player.uLastOnlineTime;
    if (Calendar::DayOf(last) >= Calendar::DayOf(now)) return void(player.uLastOnlineTime = now);
    const bool isWeek = Calendar::WeekOf(last) < Calendar::WeekOf(now);
    session.role->fights.OnMidnight(session);
    for (const FeatureCalls& feature : Feature::All())
        if (feature.newDay) feature.newDay(session, isWeek);
    player.uLastOnlineTime = now;
    if (isPlaying) session.Answer({actionS2CDiffDay, 0, isWeek, 0, isWeek});
    else session.Hero().OnDifferntDay(isWeek);
    // A day without a visit.
    if (!isPlaying && Calendar::DayOf(last) + 1 < Calendar::DayOf(now))
        player.uContinueLoginDays = 1, player.uContinueLoginDayRewardStep = 0;
    PayForStreak(session, isPlaying);
}

// An account's first three heroes are made at once. The first week and the pass of each begin when he is first played.
static void OnArrive(Session& session) {
    _stPlayerData& player = session.Player();
    const bool wasHere = session.role->idLastMail || player.uLastOnlineTime != player.uRoleCreateTime;  // each is welcomed by letter
    if (!wasHere) player.uRoleCreateTime = player.uLastOnlineTime = session.server.Now();
    BeginDay(session, false);
}

static const Feature days{{.arrive = OnArrive, .tick = [](Session& session) { BeginDay(session, true); }}};

}
