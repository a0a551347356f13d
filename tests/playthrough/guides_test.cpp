// The hand leads a newcomer to his first companion.
#include "Gamer.h"
#include "Newcomer.h"
#include "actors/Pet.h"
#include "actors/Player.h"
#include "engine/device.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

using namespace game;

TEST(Playthrough, TheHandLeadsToTheFirstCompanion) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        constexpr auto hand = "Window(Help)/Button(Hand)";
        const auto follow = [&] { return Gamer::Sees(hand) && Input::Tap(hand); };
        gamer.EnterAsNewcomer();
        Clock::Pass(0);
        const double begin = Clock::RealTime();
        for (Newcomer newcomer; !Hero()->IsOpen(eLTPet); newcomer.Turn()) {
            gamer.Wait(3);
            ASSERT_LT(Clock::RealTime(), begin + 600) << "no companion within ten minutes";
            follow();
            guiManager::HideWnd(eDlgLevelBoss);  // he calls him as soon as he can
        }
        constexpr struct { const char* name; eUIGameWndType opens; } steps[] = {
            {"town", eUIFight}, {"wheel", eDlgRoulette}, {"summoned", eDlgCommonShow}, {"companions", eDlgPet}, {"team", eDlgPetBattle}, {"joined", eUIFight}};
        for (const auto& [name, opens] : steps) {
            gamer.Until(std::string("the hand that leads to: ") + name, follow);
            gamer.Until(name, [&] { return guiManager::IsOpen(opens); });
            gamer.Picture(std::string("guides_") + name);
            if (opens != eDlgCommonShow) continue;
            gamer.Tap("Window(ScreenTip)/image(Result)/effect");
            gamer.Until("the road", [] { return guiManager::GetWnd(eDlgCommonShow)->OnClickClose(), !guiManager::IsOpen(eDlgCommonShow); });
        }
        gamer.Until("a companion in the team", [] { return Hero()->GetFightingPets().size() == 1; });
        guiManager::HideWnd(eDlgPet);
        gamer.Until("the companion fights", [] { return Hero()->GetFightingPets()[0]->transform()->IsActiveInTree() && Hero()->GetFightingPets()[0]->GetNormalAttackNum(); });
        gamer.Picture("guides_at_his_side");
        EXPECT_FALSE(guiManager::IsOpen(eDlgHelp));
    });
}
