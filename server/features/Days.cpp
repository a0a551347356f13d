// Midnight: what begins anew, for those who play and for those who come back later.
#include "actors/Account.h"
#include "actors/Claims.h"
#include "actors/Pass.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "data/MarketConfig.h"
#include "net/actions/Link.h"
#include "net/actions/Market.h"
#include "net/actions/Welfare.h"
#include "server/Mail.h"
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

static bool BeginDay(Session& session, bool isPlaying) {  // false: it has begun before
    _stPlayerData& player = session.Player();
    const uint now = session.server.Now(), last = player.uLastOnlineTime;
    if (Calendar::DayOf(last) >= Calendar::DayOf(now)) return player.uLastOnlineTime = now, false;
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
    return true;
}

// Cards, funds and the pass are gifts: from his second day on he finds one a day, the first of these that he lacks. Who has all finds
// diamonds, or what comes on top of a gift would stay closed for weeks.
static void GiveGift(Session& session) {
    const _stPlayerData& player = session.Player();
    const uint now = session.server.Now();
    const auto lacks = [&](eGiftBoxType type) {
        if (type == eGiftBoxMonthCard) return !HasMonthCard(session.Hero(), now);
        // A season that has just ended would take the new pass along.
        if (type == eGiftBoxPassdcard && player.ucPasscardLoop != uint8_t(GetPassSeason(player, now).number)) return false;
        // Or the road ends before it pays.
        if (type == eGiftBoxFund && GetFund(session.Hero(), type).goals[0] > Tables().GetGameConfig().uMaxMapLevel) return false;
        return type == eGiftDiamond || !IsSet(player.uGiftBoxBuyFlag, type);
    };
    if (player.uLoginDays < 2 || player.uTodayShoppingIAPTimes) return;  // he has that of today
    for (const eGiftBoxType type :
        {eGiftBoxMonthCard, eGiftBoxFundLoginDay, eGiftBoxPassdcard, eGiftBoxFund, eGiftBoxSuperCard, eGiftBoxFundPet, eGiftDiamond}) {
        const auto box = Tables().GetGiftBoxByType(type);
        if (!box || !lacks(type)) continue;
        session.Hero().OnIAP(box->id, GetDiamonds(box->idDropTable), now);
        session.Hero().SetEquipBackpackOpenSize(GetBagSize(player));
        return SendMail(session.server, *session.role, eMailServerGift, box->idDropTable);
    }
}

// An account's first three heroes are made at once. The first week and the pass of each begin when he is first played.
static void OnArrive(Session& session) {
    _stPlayerData& player = session.Player();
    const bool wasHere = session.role->idLastMail || player.uLastOnlineTime != player.uRoleCreateTime;  // each is welcomed by letter
    if (!wasHere) player.uRoleCreateTime = player.uLastOnlineTime = session.server.Now();
    const bool isNewDay = BeginDay(session, false);
    GiveGift(session);  // whose points count for the VIP level that he reads with his streak
    if (isNewDay) PayForStreak(session, false);
}

static void OnTick(Session& session) {
    if (BeginDay(session, true)) PayForStreak(session, true);
}

static const Feature days{{.arrive = OnArrive, .tick = OnTick}};

}
