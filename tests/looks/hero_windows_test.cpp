// The windows of a hero who has something of everything.
#include "hero_windows.h"

namespace game {

TEST_F(HeroWindows, Character) {
    const char* pages[] = {"bag", "info", "skills", "runes"};
    for (int page = 0; page < 4; ++page) DrawWindow(eDlgRole, std::string("role_") + pages[page], page);
    for (int page = 0; page < 3; ++page) DrawWindow(eDlgForge, "forge_" + std::to_string(page), page);
    for (int line = 0; line < 3; ++line) DrawWindow(eDlgAdvanced, "advanced_" + std::to_string(line), line);
    DrawWindow(eDlgFace, "face");
    DrawWindow(eDlgCompose, "compose", eComposeGem);
    DrawWindow(eDlgGodEquipment, "god");
    DrawWindow(eDlgGodEquipmentSkin, "god_skin");
    DrawWindow(eDlgSkin, "skin", 3);
}

TEST_F(HeroWindows, Companions) {
    for (int page = 0; page < 3; ++page) DrawWindow(eDlgPet, "pet_" + std::to_string(page), page);
    DrawWindow(eDlgPetBattle, "pet_team");
    DrawWindow(eDlgPetBattle, "pet_team_total", 1);
    DrawWindow(eDlgRaceDetail, "pet_race");
    DrawWindow(eDlgPetUpgradeStarFriendly, "pet_food", 0);
    DrawWindow(eDlgPetUpgradeStarFriendly, "pet_pieces", 1, 1);
    DrawWindow(eDlgPetBloodVariation, "pet_blood", 0);
    DrawWindow(eDlgPetComp, "pet_pairs");
    auto& errands = Hero()->GetPlayerData()->arrPetMission;
    for (uint line = 0; line < errands.size(); ++line) errands[line]->idMission = uint8_t(line + 1);
    DrawWindow(eDlgPetMission, "pet_errands");
    DrawWindow(eDlgPetSelect, "pet_select", 0);
    for (int page = 0; page < 3; ++page) DrawWindow(eDlgRoulette, "wheel_" + std::to_string(page), page);
}

TEST_F(HeroWindows, Activities) {
    for (int page = 0; page < 8; ++page) DrawWindow(eDlgWelfareInfo, "welfare_" + std::to_string(page), page);
    for (int page = 0; page < 7; ++page) DrawWindow(eDlgShop, "shop_" + std::to_string(page), page);
    for (int menu = 0; menu < 3; ++menu) DrawWindow(eDlgActivity, "activity_" + std::to_string(menu), menu);
    DrawWindow(eDlgActivity, "activity_bless", eActivityNewServer, 2);
    for (int page = 0; page < 3; ++page) DrawWindow(eDlgMissionArch, "missions_" + std::to_string(page), page);
    for (int page = 0; page < 3; ++page) DrawWindow(eDlgGiftBox, "gifts_" + std::to_string(page), page);
    DrawWindow(eDlgGhostChest, "chests");
    DrawWindow(eDlgCampaignSupply, "supply");
    DrawWindow(eDlgFriend, "friends");
}

}
