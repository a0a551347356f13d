/*
 * Answers yes or no to which offers run, worked out anew at each call from the tables, the
 * server's clock and the hero's flags. The last three functions read the hero without a test, so
 * Me() must be set before they are called.
 */
#include "Offers.h"
#include "actors/Claims.h"
#include "app/Number.h"
#include "data/GameConfig.h"
#include "data/MarketConfig.h"
#include "data/Pages.h"
#include "data/SpecialActivityConfig.h"
#include "data/eLockType.h"
#include "net/GameKernel.h"
#include "net/ServerClock.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

bool IsNewServer() {
    return Tables().GetSpecialActivityConfig().IsNewServerDays(GameKernel::Instance().GetPlayerDays(),
        ServerClock::Instance().GetServerDays());
}

// One running activity of these types is enough; without a hero the answer is no.
bool IsPetActivityNow() {
    static constexpr uint types[] = {eSUATPetRoulette, eSUATPetFeelMaterial, eSUATPetFriendValue, eSUATPetUpgradeStarMaterial,
        eSUATPetWakeupMatreial, eSUATPetMissionStar3, eSUATPetMissionStar4, eSUATPetMissionStar5, eSUATPetMissionStar6};
    return Me() && std::ranges::any_of(types, [](uint type) { return bool(GetActivity(Mine(), type, ServerClock::Instance())); });
}

// The lock must be open and the first purchase must have no red point of its own; beyond that,
// either another red point in the gift window or all the first gifts bought will do.
bool IsDayPurchaseNext() {
    const auto gifts = guiManager::GetWnd(eDlgGiftBox);
    const bool hadFirst = std::ranges::all_of(FIRST_THANKS, [](eGiftBoxType bit) { return IsSet(Me()->uGiftBoxBuyFlag, bit); });
    return guiManager::CheckSystemOpen(eLTPerdayFirstIAPGiftbox, false) && !gifts->IsRedPointLogic(eRedGiftBoxFirstPurchase) &&
           (gifts->IsRedPointLogic(uiGameWnd::AnyRedPoint) || hadFirst);
}

// The step counts rewards taken: with 7 in the table, steps 0 to 6 still leave one.
bool IsSupplyLeft() { return Me()->ucCampaignSupplyGotStep < Tables().GetGameConfig().vecCampaignSupplyReward.size(); }
bool IsOnlineRewardLeft() { return Me()->ucTodayOnlineRewardStep < 5; }

}
