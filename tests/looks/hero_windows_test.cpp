// The windows of a hero who has something of everything.
#include "data/Pages.h"
#include "data/RouletteConfig.h"
#include "data/SkinConfig.h"
#include "hero_windows.h"
#include "net/SocialCache.h"
#include "ui/framework/Hero.h"
#include "ui/framework/uiTabs.h"

namespace game {

// The prefix keeps the pictures of two heroes apart: "new_" gives hero_new_role_bag beside
// hero_role_bag. The windows show whoever is the current player, so the caller must have called
// Become before.
static void DrawCharacter(const std::string& who) {
    const auto draw = [&](eUIGameWndType window, const std::string& name, int page = -1) {
        HeroWindows::DrawWindow(window, who + name, page);
    };
    const char* pages[] = {"bag", "info", "skills", "runes"};
    // The index is both the page to open and the place of its name in the array, so the two orders
    // must agree.
    for (int page = 0; page < 4; ++page) draw(eDlgRole, std::string("role_") + pages[page], page);
    for (int page = 0; page < 3; ++page) draw(eDlgForge, "forge_" + std::to_string(page), page);
    for (int line = 0; line < 3; ++line) draw(eDlgAdvanced, "advanced_" + std::to_string(line), line);
    draw(eDlgFace, "face");
    draw(eDlgCompose, "compose", eComposeGem);
    draw(eDlgGodEquipment, "god");
    draw(eDlgGodEquipmentSkin, "god_skin");
    draw(eDlgSkin, "skin", eSkinCloth);
}

TEST_F(HeroWindows, Character) {
    // This writes straight into the record of the current player. Nothing has to be put back,
    // because SetUp makes a new record for each test.
    auto& gems = Player::Self()->GetPlayerData()->arrEquipGem;
    gems[0][0] = 1203, gems[0][1] = 1303, gems[1][0] = 1205;
    DrawCharacter("");
}

TEST_F(HeroWindows, CharacterOfANewcomer) {
    // Held before Become destroys the player, and given back after the pictures.
    const auto rich = Player::Self()->GetPlayerData();
    Become(Newcomer());
    DrawCharacter("new_");
    Become(rich);
}

// Draws what lies one click deeper than DrawWindow reaches. The click has to come between opening
// and drawing, so the steps are written out here and ONLY has no effect on these pictures.
TEST_F(HeroWindows, LayersOfCharacter) {
    _stPlayerData& hero = *Player::Self()->GetPlayerData();
    for (const auto& line : hero.arrAdvanced) line->arrSkillLev.fill(1);
    hero.arrEquipGem[0][0] = 1203;
    // The search may find nothing better, and then the line keeps what it wears.
    if (const auto wing = GetBetterLineGear(*Hero(), 1, 0, false)) Hero()->GetEquipBackpack().AdvancedEquipMount(1, wing->GetID());
    // Each row holds the window, its page, the object to click and the name of the picture. An
    // empty object name chooses a tab instead of a click.
    const struct {
        eUIGameWndType window;
        int page;
        const char *button, *name;
    } layers[] = {{eDlgRole, 0, "uiEquipSlot (1)", "worn"}, {eDlgRole, 0, "Button(SuitMaster)", "role_master"},
        {eDlgRole, 2, "places", "skill_place"}, {eDlgForge, 0, "Button(SuitMaster)", "forge_master"}, {eDlgForge, 1, "holes", "gem"},
        {eDlgAdvanced, 0, "Button(Growup)", "medicine"}, {eDlgAdvanced, 0, "skills", "line_skill"},
        {eDlgAdvanced, 1, "Button(SuitMaster)", "line_master"}, {eDlgGodEquipment, -1, "Button(Decompose)", "god_sources"},
        {eDlgSkin, eSkinCloth, "", "skin_suit"}};
    for (const auto& [window, page, button, name] : layers) {
        guiManager::Open(window, page);
        Engine::Step(.3f);
        if (*button) {
            const Ref<SceneObject> place = guiManager::GetWnd(window)->Bind(button);
            // A row may name a button or only something that contains buttons. In the second case
            // the first button below is clicked, so there must be at least one.
            const Ref<Button> own = place->Get<Button>();
            (own ? own : place->GetBelow<Button>()[0])->Click();
        } else guiManager::GetWnd(window)->Bind<uiTabs>("Tab Menu")->Select(5);
        Draw(std::string("hero_layer_") + name, 10);
        // A click may have opened the item description, which would otherwise lie over the next
        // picture.
        guiManager::HideWnd(eDlgItemDesc);
        guiManager::HideWnd(window);
    }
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
    Records<_stBlog> winners;
    for (uint i = 0; i < 10; ++i) {
        const auto line = winners.emplace_back(std::make_shared<_stBlog>());
        // Names alternate, and each third line wins ten: i = 0, 3, 6 and 9 give 10, the others 1.
        // The list of the tables must hold at least ten items.
        line->szName = i % 2 ? "Old Hunter" : "月见草", line->uData1 = Tables().GetRouletteConfig().listPetItem[i],
        line->uData2 = i % 3 ? 1 : 10;
    }
    // The winners are put into the cache before the wheel opens, since no server sends them here.
    SocialCache::Instance().SetBlog(eRouletteTypeCard, winners);
    for (int page = 0; page < 3; ++page) DrawWindow(eDlgRoulette, "wheel_" + std::to_string(page), page);
}

}
