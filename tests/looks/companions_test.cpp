// The windows of companions on the first day, and the layers over them.
#include "data/Pages.h"
#include "hero_windows.h"
#include "net/Messages.h"
#include "net/actions/Pets.h"

namespace game {

// Draws the windows of pets for a hero with none and with his first one, and then the layers that
// a button opens over them. DrawPets is run twice on the same record, before and after the summon,
// and its name part keeps the pictures apart. Become has to come before the drawing, and the rich
// record is put back at the end.
static void DrawPets(const std::string& name) {
    for (int page = 0; page < 3; ++page) HeroWindows::DrawWindow(eDlgPet, "pet_" + name + "_" + std::to_string(page), page);
    HeroWindows::DrawWindow(eDlgPetBattle, "pet_" + name + "_team", 1);
    HeroWindows::DrawWindow(eDlgPetMission, "pet_" + name + "_errands");
    HeroWindows::DrawWindow(eDlgPetSelect, "pet_" + name + "_select", 0);
}

TEST_F(HeroWindows, CompanionsOfANewcomer) {
    const auto data = Newcomer(), rich = Player::Self()->GetPlayerData();
    for (const auto& line : data->arrPetMission) line->idMission = 2;
    Become(data);
    DrawPets("none");
    DrawWindow(eDlgRoulette, "wheel_none");
    // GetPetInfo(2) below relies on this summon.
    Player::Self()->Apply(ActionHeader{actionPetSummon, 2});
    DrawPets("first");
    DrawWindow(eDlgPetUpgradeStarFriendly, "pet_first_food", 0);
    Player::Self()->GetPetInfo(2)->ucStarLev = 7;  // the next one takes pieces of others, too
    DrawWindow(eDlgPetUpgradeStarFriendly, "pet_first_pieces", 1, 1);
    Become(rich);
}

TEST_F(HeroWindows, LayersOfCompanions) {
    const auto draw = [](eUIGameWndType window, const char* button, const std::string& name) {
        guiManager::Open(window, 0);
        Engine::Step(.3f);
        // A button that is not found fails the test with its name, and the picture is still taken.
        EXPECT_TRUE(Input::Tap(button)) << button;
        Draw("hero_" + name, 10);
        guiManager::HideWnd(window);
    };
    // Fetched once and used in both rounds, so the buttons must last while the window is hidden
    // and opened again.
    const auto skills = guiManager::GetWnd(eDlgPet)->Bind("petskills")->Children();
    for (uint i = 0; i < 2; ++i) {
        guiManager::Open(eDlgPet, 0);
        Engine::Step(.3f);
        skills[i]->Get<Button>()->Click();
        Draw("hero_pet_skill_" + std::to_string(i), 10);
        guiManager::HideWnd(eDlgPet);
    }
    draw(eDlgPet, "Button(Look)", "pet_look");
    draw(eDlgRoulette, "Button(Rates)", "wheel_rates");
    // The helper above opens page 0 only, so this wheel is opened by hand.
    guiManager::Open(eDlgRoulette, eRouletteGodWeapon);
    Engine::Step(.3f);
    EXPECT_TRUE(Input::Tap("Button(Rates)"));
    Draw("hero_wheel_rates_relics", 10);
    guiManager::HideWnd(eDlgRoulette);
}

}
