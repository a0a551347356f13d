// What belongs to the player himself: adverts, sharing, packs that his progress opens, the developer's right.
#include "actors/Claims.h"
#include "app/Number.h"
#include "app/Settings.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "net/actions/Platform.h"
#include "net/actions/Road.h"
#include "net/actions/Social.h"
#include "net/eMyRoleMask.h"
#include "server/Loot.h"
#include "server/Mail.h"
#include "server/web/Activities.h"

namespace game {

// Answers the player's own claims, such as adverts and shares, and brings him what the web service
// holds for him. Claims are measured against counters and flags in his record before a reward is
// drawn. HearOperator does the second part: called by the tick, a world action and flag requests,
// it turns promised drop tables into letters and the account's flags into bits of uMyFlag.
static const GameConfig& Config() { return Tables().GetGameConfig(); }

static void OnAdvert(Session& session, const MSG_INFO_ACTION&) {
    Require(session.Player().ucTodayAdRewardTimes < Config().uADRewardPerDayMax, NO_TIMES);
    // Added in 64 bits, as 4294967290 + 20 would wrap to 14 in 32 before Limit could see it.
    session.Answer({actionGetADReward, 0, Limit<uint>(uint64_t(session.Player().uDiamonds) + Config().uAdRewardDiamonds)});
}

static void OnShared(Session& session, const MSG_INFO_ACTION&) {
    Require(!IsSet(session.Player().uMyFlag, eMRPerdayShared));
    session.SendReward(actionSharedGet, Draw(session.Player(), Config().idSharedRewardDroptable));
}

static void OnShareChest(Session& session, const MSG_INFO_ACTION&) {
    // Signed, because 0 is a chest like the others; a negative number says that none is due.
    const int due = GetShareChests(session.Hero()).due;
    Require(due >= 0);
    session.SendReward(actionGetAccumulateSharedReward, Draw(session.Player(), Config().idSharedRewardStepDroptableBegin + uint(due)), 0,
        {.idRole = session.Player().uSharedRewardStep + 1});
}

// A raw string, so the \n stays two characters for whoever reads the JSON and doesn't break the
// line here.
static const std::string FROM_OPERATOR =
    R"({"cnt":"路上的礼物","cnc":"谢谢你为雾岭点亮一盏灯。\n礼物已附上。","ent":"A gift for the road","enc":"Thank you for lighting a lamp for Mistridge.\nYour gift is enclosed."})";
// What the web service knows and promised. A client tells of it, too, unless its link was lost.
static void HearOperator(Session& session) {
    // A copy, so that Redeem can change the service's own list while the loop walks this one.
    const Accounts::Account account = session.server.Players().Get(session.account);
    for (const uint idDropTable : account.promised) {
        SendMail(session.server, *session.role, eMailCoo, idDropTable, FROM_OPERATOR);
        session.server.Keep();  // or a kill would take both promise and letter
        // The promise is struck off last, so that at no moment neither it nor the letter is on
        // record.
        session.server.Players().Redeem(session.account, idDropTable);
    }
    // Flags are only added here; those he has stay, whatever the account says.
    const uint flags = session.Player().uMyFlag, all = flags | GetFlagsOf(account, session.Player().idRole);
    // Runs at every tick, so it must keep silent while nothing is new.
    if (all != flags) session.SendReward(actionSetCOOFlag, {}, 0, {.idRole = all});
}

static void OnFlag(Session& session, const MSG_INFO_ACTION& request) {
    // The drop table of the daily referral reward.
    constexpr uint ofReferral = 80202;
    const uint flags = session.Player().uMyFlag;
    // Any other flag the client names is not taken at its word: what gets set comes from the
    // account.
    if (request.uData1 != eRecommendPerdayReward) return HearOperator(session);
    // The daily reward needs the first referral reward taken, and today's still open.
    Require(IsSet(flags, eRecommendGetReward) && !IsSet(flags, eRecommendPerdayReward));
    session.SendReward(actionSetCOOFlag, Draw(session.Player(), ofReferral), 0, {.idRole = flags | Bit(eRecommendPerdayReward)});
}

static void OnRage(Session& session, const MSG_INFO_ACTION&) { session.Player().uLastXPModeTime = session.server.Now(); }

static void OnDeveloper(Session& session, const MSG_INFO_ACTION& request) {
    // Comes before all else, since what follows gives things for nothing.
    Require(session.server.IsDeveloper(session.account));
    const uint kind = request.uData1;
    if (kind != eGMItem) {
        session.Answer({actionGM, kind, 0, request.uData2});
        return session.SendBagSize();  // it grows with the VIP level
    }
    MSG_INFO_ACTION answer;
    // No amount given means one.
    answer.arrItemList.push_back(MakeItem(session.Player(), request.uData2, std::max(request.uData3, 1u)));
    // Sets just the header part of the message; assigning a whole new message would drop the item
    // added above.
    static_cast<ActionHeader&>(answer) = {actionGM, kind, 1, request.uData2};
    session.Answer(std::move(answer));
}

static const Feature player{
    {.actions = {{actionGetADReward, OnAdvert}, {actionSharedGet, OnShared}, {actionGetAccumulateSharedReward, OnShareChest},
         {actionSetCOOFlag, OnFlag}, {actionC2SXPMode, OnRage}, {actionGM, OnDeveloper}},
        .worldActions = {{actionNewCooMailCTS, [](Session& session, const MSG_INFO_WACTION&) { HearOperator(session); }}},
        .tick = HearOperator}};

}
