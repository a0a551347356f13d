#include "Offers.h"
#include "data/GameConfig.h"
#include "data/SpecialActivityConfig.h"
#include "ui/framework/Managers.h"

namespace game {

bool IsNewServer() { return Tables().GetSpecialActivityConfig().IsNewServerDays(Kernel().GetPlayerDays(), Kernel().GetServerDays()); }

bool IsPetActivityNow() {
    static constexpr uint types[] = {eSUATPetRoulette, eSUATPetFeelMaterial, eSUATPetFriendValue, eSUATPetUpgradeStarMaterial, eSUATPetWakeupMatreial,
                                     eSUATPetMissionStar3, eSUATPetMissionStar4, eSUATPetMissionStar5, eSUATPetMissionStar6};
    const uint serverDays = Kernel().GetServerDays(), playerDays = Kernel().GetPlayerDays(), weekday = Kernel().GetWeekDay(), weeks = Kernel().GetOpenWeeks();
    return std::ranges::any_of(types, [&](uint type) {
        return bool(Tables().GetSpecialActivityConfig().GetSpecialActivityData(type, serverDays, playerDays, weekday, false, weeks));
    });
}

bool IsSupplyLeft() { return Hero()->GetPlayerData()->ucCampaignSupplyGotStep < Tables().GetGameConfig().vecCampaignSupplyReward.size(); }
bool IsOnlineRewardLeft() { return Hero()->GetPlayerData()->ucTodayOnlineRewardStep < 5; }

}
