// Day missions, achievements, titles.
#include "net/actions/Missions.h"
#include "actors/Account.h"
#include "actors/Claims.h"
#include "actors/Trades.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "data/MissionData.h"
#include "data/eLockType.h"
#include "net/actions/Growth.h"
#include "net/eMoneyType.h"
#include "server/Loot.h"
#include "server/PracticeServer.h"

namespace game {

// A mission that is done pays by itself.
static void PayReached(Session& session) {
    // Added to the draw of every mission paid below, so two missions done at once bring two drops
    // and twice 5 points.
    constexpr uint passPoints = 5;
    // A plain return, not a Require: the tick and the new day call this unasked, so there is no
    // request to refuse.
    if (!session.Hero().IsOpen(eLTDayMission)) return;
    // Starts one past eMTKillBoss, so that type isn't paid here.
    for (uint type = eMTKillBoss + 1; type < eMissionTypeMax; type++) {
        const auto mission = Tables().GetTodayMissionData(type);
        // Read anew for each type, so that the mask for a second mission builds on what the first
        // payment left in the record.
        const uint paid = session.Player().uDayMissionFlag, done = session.Player().arrDayMissionData[type];
        // A target of 0 has to be skipped, or no progress at all would count as done. The bit in
        // uDayMissionFlag keeps a mission from being paid again at the next tick.
        if (!mission || !mission->uTagData || done < mission->uTagData || IsSet(paid, type)) continue;
        Records<_stEquipItem> won = Draw(session.Player(), mission->idReward);
        won.push_back(MakeItem(session.Player(), eMoneyPasscardScore, passPoints));
        // uData3 carries the whole new mask, not just the new bit: with bit 2 set and type 3
        // reached, bits 2 and 3 are sent.
        session.SendReward(actionGetDayMissionReward, std::move(won), 0, {.uData2 = type, .uData3 = paid | Bit(type)});
    }
}

static void OnTick(Session& session) {
    if (!session.role->fights.IsFighting()) PayReached(session);  // a fight isn't interrupted
}
// Unlike OnTick it doesn't ask about a fight.
static void OnNewDay(Session& session, bool) { PayReached(session); }  // what a fight has held back until now

static void OnChest(Session& session, const MSG_INFO_ACTION& request) {
    const GameConfig& config = Tables().GetGameConfig();
    session.RequireOpen(eLTDayMission);
    // The client names the step it means. One that isn't the current step is refused, so a late
    // repeat can't open the next chest by mistake.
    Require(request.uData1 == session.Player().ucDayMissionStep && IsDayChestDue(session.Hero()));
    // The drop tables of the chests lie in a row: with a first id of 500, step 2 draws from 502.
    session.SendReward(actionGetDayMissionScoreRewardStep, Draw(session.Player(), config.arrDayMissionRewardBeginID + request.uData1), 0,
        {.uData2 = request.uData1});
}

static void OnAchievement(Session& session, const MSG_INFO_ACTION& request) {
    const uint type = request.uData1, step = session.Player().arrAchievementStep[type];
    session.RequireOpen(eLTAchievement);
    // The step is both what the client has to confirm and the index of the reward, so a stale
    // request doesn't draw the next one.
    Require(request.uData2 == step && IsAchievementDue(session.Hero(), type));
    const uint idReward = Tables().GetAchievementData(type)->arrTagReward[step];
    session.SendReward(actionGetAchievementReward, Draw(session.Player(), idReward), 0, {.uData2 = type, .uData3 = step});
}

static void OnTitle(Session& session, const MSG_INFO_ACTION&) {
    session.RequireOpen(eLTTitle);
    // Titles rise one id at a time, from 3 to 4. Past the last there is no row, and the request is
    // refused.
    const auto next = Tables().GetTitleData(session.Player().idTitle + 1);
    Require(bool(next));
    // Has to come before the answer, where the price is taken off an unsigned number that would
    // wrap.
    Require(session.Player().uCredit >= next->uConsumeCredit, {"功勋不足"});
    session.Answer({actionRoleUpgradeTitle, 0, next->uConsumeCredit, session.Player().uCredit - next->uConsumeCredit, next->id});
    // Uses the row found before the answer. Looked up again by idTitle + 1, it could already be
    // the title after.
    session.SendGift(Draw(session.Player(), next->idGetTitleRewardDropTable));
}

static void OnMerit(Session& session, const MSG_INFO_ACTION& request) {
    const _stPlayerData& player = session.Player();
    const auto offers = GetMeritOffers(player);
    const MeritOffer& offer = At(offers, request.uData1);
    session.RequireOpen(eLTTitle);
    Require(offer.today < offer.most, NO_TIMES);
    // An offer without a scroll is paid with experience, the others with a scroll or diamonds.
    const uint experience = offer.idScroll ? 0 : offer.price;
    Require(player.uExp >= experience, {"经验不足"});
    // Diamonds stand in for a scroll he doesn't have. A scroll offer at 50 costs 50 diamonds with
    // none in the bag, and none with one there.
    const uint diamonds = offer.idScroll && !session.Hero().GetBackpack().QueryItemAmount(offer.idScroll) ? offer.price : 0;
    session.RequireDiamonds(diamonds);
    // Experience is sent as the amount spent, diamonds as the balance that is left.
    session.Answer({actionRoleGetCredit, request.uData1, offer.merit, experience, player.uDiamonds - diamonds});
}

static const Feature missions{{.actions = {{actionGetDayMissionScoreRewardStep, OnChest}, {actionGetAchievementReward, OnAchievement},
                                   {actionRoleUpgradeTitle, OnTitle}, {actionRoleGetCredit, OnMerit}},
    .newDay = OnNewDay,
    .tick = OnTick}};

}
