#pragma once
// The buildings of the town and where they lead.
#include "Menu.h"
#include "data/Pages.h"
#include "data/eLockType.h"

namespace game {

// The keep leads nowhere: it is scenery. Mail comes first.
inline constexpr MenuEntry s_buildings[] = {
    {"Button (1)", {eLTHome, eDlgMail}, MenuEntry::Always, nullptr, eDlgMail},
    {"Button (2)", {eLTHome, eDlgFriend}},
    {"Button (3)", {eLTPetMission, eDlgDungeon}, MenuEntry::Always, nullptr, eDlgDungeon},
    {"Button (4)", {eLTRank, eDlgRank}},
    {"Button (5)", {eLTPVP, eDlgPVP}, MenuEntry::Always, nullptr, eDlgPVP},
    {"Button (6)", {eLTWelfare, eDlgWelfareInfo}, MenuEntry::Always, nullptr, eDlgWelfareInfo},
    {"Button (7)", {eLTMarket, eDlgShop, eShopPageDiamond}, MenuEntry::Always, nullptr, eDlgShop, eRedShopGoods},
    {"Button (8)", {eLTSummonPet, eDlgRoulette}, MenuEntry::Always, nullptr, eDlgRoulette},
    {"Button (9)", {eLTDayMission, eDlgMissionArch}, MenuEntry::Always, nullptr, eDlgMissionArch},
    {"Button (10)", {eLTPersonBoss, eDlgBoss}, MenuEntry::Always, nullptr, eDlgBoss},
};

// Something waits in it, and he may go there.
inline bool IsBuildingDue(const MenuEntry& building) {
    return guiManager::CheckSystemOpen(eLTHome, false) && building.IsOpen() && building.IsDue();
}

}
