// The main screen.
#include "looks.h"
#include "net/ServerClock.h"
#include "ui/screen/guiFight.h"
#include "ui/screen/guiHelp.h"

namespace game {

struct ScreenLooks : Looks {
    // Hides the function of the same name in Looks. It creates the player only when there is none
    // and then rewrites the record, so a test can call it again to move the same hero to another
    // map level.
    static void MakeHero(uint mapLevel) {
        if (!Player::Self()) Looks::MakeHero();
        _stPlayerData& account = *Player::Self()->GetPlayerData();
        account.uMapLevel = mapLevel;
        account.uLevel = mapLevel + 2;
        // Grows with the square: 4860 at map level 1, but 7776000 at 40, so that long numbers are
        // seen too.
        account.uCoin = 4860 * mapLevel * mapLevel;
        account.uDiamonds = 140 * mapLevel;
        account.uExp = 420;
        account.ucVipLevel = mapLevel > 10 ? 6 : 0;
        account.idBossMeetBoss = 1;
        // Above map level 10 the boss stays for another 581 seconds, which is 9:41. Below that his
        // time ends now, so none is left.
        account.uBossMeetPassTime = ServerClock::Instance().GetServerTime() + (mapLevel > 10 ? 581 : 0);
    }
};

TEST_F(ScreenLooks, TheRoad) {
    const auto wnd = guiManager::GetWnd<guiFight>();
    for (const auto& [mapLevel, language, name] :
        {std::tuple(1u, 2u, "screen_first"), {5u, 2u, "screen_early"}, {40u, 2u, "screen"}, {40u, 1u, "screen_en"}}) {
        MakeHero(mapLevel);
        SwitchLanguage(language);
        // Shown after the record and the language are set, so that it opens with both.
        guiManager::ShowWnd(eUIFight);
        wnd->ShowMiniMessage("【系统】月见草 召唤出 风暴狮鹰！");
        wnd->ShowMiniMessage("【系统】石头 获得 远古宝箱 × 2");
        Draw(name, 40);
    }
    // Back to the first map level, where the hand points at the challenge of the boss.
    MakeHero(1);
    guiManager::GetWnd<guiHelp>()->ShowHelp(eHelpTypeChallengeBoss);
    Draw("screen_hand", 120);
    guiManager::HideWnd(eDlgHelp);
    guiManager::HideWnd(eUIFight);
}

TEST_F(ScreenLooks, TheTown) {
    const auto wnd = guiManager::GetWnd<guiFight>();
    for (const auto& [mapLevel, language, name] : {std::tuple(1u, 2u, "town_first"), {1u, 1u, "town_first_en"}, {40u, 2u, "town"}}) {
        MakeHero(mapLevel);
        SwitchLanguage(language);
        guiManager::ShowWnd(eUIFight);
        wnd->OnClickShowHome();
        Draw(name, 40);
    }
    // Leaves the town before hiding, so that the window is not put away in that state.
    wnd->OnClickGoFighting();
    guiManager::HideWnd(eUIFight);
}

TEST_F(ScreenLooks, Settings) {
    MakeHero(5);
    // English comes first, so that the test ends in language 2.
    for (const uint language : {1u, 2u}) {
        SwitchLanguage(language);
        const std::string end = language == 1 ? "_en" : "";
        guiManager::ShowWnd(eDlgSetting);
        Draw("settings" + end);
        // Goes through the input instead of calling the button, so the test fails when the tap
        // finds nothing at this path.
        EXPECT_TRUE(Input::Tap("Dialog(Setting)/Button(Name)"));
        Draw("settings_name" + end);
        EXPECT_TRUE(Input::Tap("Dialog(Setting)/Button(Code)"));
        Draw("settings_code" + end);
        // The layer is closed before the dialog, or the next language would find it still open.
        EXPECT_TRUE(Input::Tap("Layer(Code)/Button(Close)"));
        guiManager::HideWnd(eDlgSetting);
    }
}

}
