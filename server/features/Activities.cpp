// Activities that run for days, and the supply of the week.
#include "actors/Claims.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "data/MarketConfig.h"
#include "data/SpecialActivityConfig.h"
#include "net/actions/Market.h"
#include "server/Loot.h"
#include "server/Mail.h"

namespace game {

static void OnStep(Session& session, const MSG_INFO_ACTION& request) {
    const uint type = request.uData1, step = request.uData2;
    const auto activity = GetActivity(session.Hero(), type, session.server.Today());
    Require(activity && step < activity->uStep && !IsSet(session.Player().arrSpecialActivityRewardGetMask[type], step));
    const uint value = GetActivityValue(session.Hero(), type), goal = At(activity->arrStepConditionData, step);
    Require(type == eSUATFightValue || (type == eSUATContinueIAP ? step < value : value >= goal));
    session.SendReward(actionSpecialActivityGetReward, Draw(session.Player(), activity->arrStepReward[step]), 0, {.idRole = type, .uData2 = step});
}

static void OnPurchasesOfTheDay(Session& session, const MSG_INFO_ACTION& request) {
    const SpecialActivityConfig& config = DataManager::Instance()->GetSpecialActivityConfig();
    const uint step = request.uData1;
    Require(GetActivity(session.Hero(), eSUATContinueIAP, session.server.Today()) && session.Player().uTodayIAPDiamond >= At(config.arrContinueIAPPerdayLimitCondition, step));
    Require(!IsSet(session.Player().ucContinuePerdayIAPRewardGetMask, step));
    session.SendReward(actionSpecialActivityGetContinueIAP, Draw(session.Player(), config.arrContinueIAPPerdayReward[step]), 0, {.idRole = step});
}

// A day with purchases counts from its midnight on. After the activity's last one nobody can open the chests any more: what is left comes by letter.
static void OnNewDay(Session& session, bool) {
    constexpr eMailType PURCHASE = eMailType(7);
    const _stPlayerData& player = session.Player();
    ServerClock before = session.server.Today();
    before.SetServerTime(player.uLastOnlineTime);
    const auto activity = GetActivity(session.Hero(), eSUATContinueIAP, before);
    if (!activity || GetActivity(session.Hero(), eSUATContinueIAP, session.server.Today())) return;
    const bool isCounted = player.uTodayIAPDiamond >= DataManager::Instance()->GetSpecialActivityConfig().uContinueIAPGiftboxDayLimit;
    const uint days = player.arrSpecialActivity[eSUATContinueIAP] + isCounted, taken = player.arrSpecialActivityRewardGetMask[eSUATContinueIAP];
    for (uint step = 0; step < std::min<uint>(days, activity->uStep); ++step)
        if (!IsSet(taken, step)) SendMail(session.server, *session.role, PURCHASE, activity->arrStepReward[step]);
}

static void OnSupply(Session& session, const MSG_INFO_ACTION& request) {
    const GameConfig& config = DataManager::Instance()->GetGameConfig();
    const uint step = request.uData1;
    Require(step == session.Player().ucCampaignSupplyGotStep && Has(config.vecCampaignSupplyReward, step));
    if (const uint idBox = At(config.vecCampaignSupplyRewardUnlockMarketFlag, step)) {
        const auto box = DataManager::Instance()->GetGiftBox(idBox);
        Require(box && (box->eType == eGiftBoxMonthCard ? HasMonthCard(session.Hero(), session.server.Now()) : box->eType == eGiftBoxSuperCard && session.Player().uSuperCardTime));
    }
    session.SendReward(actionCampaignSupplyGetReward, Draw(session.Player(), config.vecCampaignSupplyReward[step]), 0, {.uData2 = step + 1});
}

static const Feature activities{{.actions = {{actionSpecialActivityGetReward, OnStep}, {actionSpecialActivityGetContinueIAP, OnPurchasesOfTheDay},
                                             {actionCampaignSupplyGetReward, OnSupply}},
                                 .newDay = OnNewDay}};

}
