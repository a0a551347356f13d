#include "Offers.h"
#include "actors/Claims.h"
#include "data/GameConfig.h"
#include "data/SpecialActivityConfig.h"
#include "net/GameKernel.h"
#include "net/ServerClock.h"
#include "ui/framework/Managers.h"

namespace game {

bool IsNewServer() { return Tables().GetSpecialActivityConfig().IsNewServerDays(GameKernel::Instance().GetPlayerDays(), ServerClock::Instance().GetServerDays()); }

bool IsPetActivityNow() {
    static constexpr uint types[] = {eSUATPetRoulette, eSUATPetFeelMaterial, eSUATPetFriendValue, eSUATPetUpgradeStarMaterial, eSUATPetWakeupMatreial,
                                     eSUATPetMissionStar3, eSUATPetMissionStar4, eSUATPetMissionStar5, eSUATPetMissionStar6};
    return Me() && std::ranges::any_of(types, [](uint type) { return bool(GetActivity(Mine(), type, ServerClock::Instance())); });
}

bool IsSupplyLeft() { return Me()->ucCampaignSupplyGotStep < Tables().GetGameConfig().vecCampaignSupplyReward.size(); }
bool IsOnlineRewardLeft() { return Me()->ucTodayOnlineRewardStep < 5; }

}
