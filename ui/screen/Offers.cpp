#include "Offers.h"
#include "actors/Claims.h"
#include "data/GameConfig.h"
#include "data/SpecialActivityConfig.h"
#include "ui/framework/Managers.h"

namespace game {

bool IsNewServer() { return Tables().GetSpecialActivityConfig().IsNewServerDays(Kernel().GetPlayerDays(), Kernel().GetServerDays()); }

bool IsPetActivityNow() {
    static constexpr uint types[] = {eSUATPetRoulette, eSUATPetFeelMaterial, eSUATPetFriendValue, eSUATPetUpgradeStarMaterial, eSUATPetWakeupMatreial,
                                     eSUATPetMissionStar3, eSUATPetMissionStar4, eSUATPetMissionStar5, eSUATPetMissionStar6};
    return Hero() && std::ranges::any_of(types, [](uint type) { return bool(GetActivity(*Hero(), type, Kernel())); });
}

bool IsSupplyLeft() { return Hero()->GetPlayerData()->ucCampaignSupplyGotStep < Tables().GetGameConfig().vecCampaignSupplyReward.size(); }
bool IsOnlineRewardLeft() { return Hero()->GetPlayerData()->ucTodayOnlineRewardStep < 5; }

}
