// Activities that run for days, and the supply of the week.
#include "actors/Claims.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "data/SpecialActivityConfig.h"
#include "net/actions/Market.h"
#include "server/Loot.h"
#include "server/Mail.h"

namespace game {

static void OnStep(Session& session, const MSG_INFO_ACTION& request) {
    const uint type = request.uData1, step = request.uData2;
    const auto activity = GetActivity(session.Hero(), type, session.server.Today());
    const uint value = type == eSUATFightValue ? NONE : GetActivityValue(session.Hero(), type);  // power is told seldom
    // The order matters: the activity has to exist and the step has to be within uStep before the
    // step is looked at and its reward drawn.
    Require(activity && step < activity->uStep && GetActivityStep(session.Player(), *activity, step, value) == Gift::Due);
    session.SendReward(actionSpecialActivityGetReward, Draw(session.Player(), activity->arrStepReward[step]), 0,
        {.idRole = type, .uData2 = step});
}

static void OnPurchasesOfTheDay(Session& session, const MSG_INFO_ACTION& request) {
    const SpecialActivityConfig& config = Tables().GetSpecialActivityConfig();
    const uint step = request.uData1;
    // Both have to hold: the event runs today, and this step is due and not yet taken.
    Require(bool(GetActivity(session.Hero(), eSUATContinueIAP, session.server.Today())));
    Require(GetPurchaseStep(session.Player(), step) == Gift::Due);
    session.SendReward(actionSpecialActivityGetContinueIAP, Draw(session.Player(), config.arrContinueIAPPerdayReward[step]), 0,
        {.idRole = step});
}

// What took days, or was paid for, isn't lost when its event ends before he has claimed it: it comes by letter. What a day's play brings
// begins anew each night.
static void OnNewDay(Session& session, bool) {
    // Counts on the player's numbers still being those of the day he was last here. It has to run
    // before uTodayIAPDiamond and uLastOnlineTime are set for the new day.
    const _stPlayerData& player = session.Player();
    const SpecialActivityConfig& config = Tables().GetSpecialActivityConfig();
    // A second clock, set to when he was last online. An event that ended while he was away is
    // still found with it, and compared with today's clock it shows which ones are over.
    ServerClock before = session.server.Today();
    before.SetServerTime(player.uLastOnlineTime);
    for (uint type = 0; type < eSUATMax; ++type) {
        const auto activity = GetActivity(session.Hero(), type, before);
        // These three are settled on each new day, even if their event goes on. Types from
        // eSUATContinueIAP on are settled only once they no longer run today, and the others
        // before it are passed over.
        const bool isPaidToday = type == eSUATIAP || type == eSUATBless || type == eSUATPetRoulette;
        const bool isOver = isPaidToday || (type >= eSUATContinueIAP && !GetActivity(session.Hero(), type, session.server.Today()));
        if (!activity || !isOver) continue;
        // A day with a gift, from its midnight on.
        const bool isCounted = type == eSUATContinueIAP && player.uTodayIAPDiamond >= config.uContinueIAPGiftboxDayLimit;
        // The last day is added by hand if its purchases reached the limit: a value of 2 becomes
        // 3, so a step that needs three days is due. For power the stored number is taken, where
        // OnStep passes NONE.
        const uint value = type == eSUATFightValue ? player.uPower : GetActivityValue(session.Hero(), type) + isCounted;
        for (uint step = 0; step < activity->uStep; ++step)
            if (GetActivityStep(player, *activity, step, value) == Gift::Due)
                SendMail(session.server, *session.role, eMailUnclaimed, activity->arrStepReward[step]);
    }
    // These steps belong to a single day, so they are sent whether or not the event still runs
    // today; it only has to have run on his last day.
    for (uint step = 0; GetActivity(session.Hero(), eSUATContinueIAP, before) && step < config.arrContinueIAPPerdayReward.size(); ++step)
        if (GetPurchaseStep(player, step) == Gift::Due)
            SendMail(session.server, *session.role, eMailUnclaimed, config.arrContinueIAPPerdayReward[step]);
}

static void OnSupply(Session& session, const MSG_INFO_ACTION& request) {
    const GameConfig& config = Tables().GetGameConfig();
    const uint step = request.uData1;
    // Steps are taken strictly in order. With two taken, only step 2 passes and the answer carries
    // 3 as the new count, so the same request doesn't fit a second time.
    Require(step == session.Player().ucCampaignSupplyGotStep && Has(config.vecCampaignSupplyReward, step));
    Require(LookAtSupplyCard(session.Hero(), step, session.server.Now()) == SupplyCard::Held);
    session.SendReward(actionCampaignSupplyGetReward, Draw(session.Player(), config.vecCampaignSupplyReward[step]), 0,
        {.uData2 = step + 1});
}

static const Feature activities{{.actions = {{actionSpecialActivityGetReward, OnStep},
                                     {actionSpecialActivityGetContinueIAP, OnPurchasesOfTheDay}, {actionCampaignSupplyGetReward, OnSupply}},
    .newDay = OnNewDay}};

}
