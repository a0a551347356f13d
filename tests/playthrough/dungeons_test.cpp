// A sweep, the ways into the mist, a dungeon of materials and the expedition, as a player meets them.
#include "Gamer.h"
#include "actors/Player.h"
#include "data/AdventureConfig.h"
#include "data/Pages.h"
#include "server/Loot.h"
#include "server/RichHero.h"
#include "ui/framework/guiManager.h"

using namespace game;

TEST(Playthrough, DungeonsAndTheExpedition) {
    Device device;
    device.Play([](Gamer& gamer) {
        gamer.server.newcomers = [](_stPlayerData& hero) {
            MakeRich(hero);
            const uint worn = hero.arrEquip[eMETNormal][eEquipTypeWeapon]->idData;
            hero.vecEquipBackpackItem.push_back(MakeItem(hero, worn, 1, 0));  // no better, so that he can surely do without one
        };
        gamer.EnterAsNewcomer();
        const auto account = Player::Self()->GetPlayerData();
        const auto closeRewards = [&] {  // the missions of the day pay, too
            for (int i = 0; i < 4; ++i) guiManager::HideWnd(eDlgCommonShow), gamer.Wait(.5);
        };
        // The first tap brings it to the middle, and none counts until it is there.
        const auto enter = [&](const char* card, eUIGameWndType type) {
            for (int taps = 0; taps < 30 && !guiManager::IsOpen(type); ++taps) gamer.Tap(card);
        };
        const auto fight = [&](const std::string& window, eUIGameWndType type, const std::string& picture) {
            gamer.Tap(window + "/Button(Challenge)");
            gamer.Until("the result", [] { return guiManager::IsOpen(eDlgCommonShow); }, 130);
            gamer.Wait(2);
            gamer.Picture(picture);
            gamer.Until("the window again", [&] {
                if (guiManager::IsOpen(eDlgCommonShow)) guiManager::GetWnd(eDlgCommonShow)->OnClickClose();
                return guiManager::IsOpen(type) && !guiManager::IsOpen(eDlgCommonShow) && !guiManager::IsOpen(eUILoadingType);
            });
        };

        const auto& gear = Player::Self()->GetEquipBackpack();
        const auto& things = Player::Self()->GetBackpack();
        guiManager::OnEquipmentSlotLess();  // his bag is full
        gamer.Picture("trades_1_full_bag");
        std::vector<uint> pieces;  // the road goes on, and brings more
        for (uint i = 0; i < gear.GetItemAmount(); ++i) pieces.push_back(gear.GetItemByIdx(i)->GetID());
        const uint gems = things.QueryItemAmount(1203);
        gamer.Tap("image(Decompose)/Button (Confrim)");
        gamer.Until("room", [&] { return !std::ranges::all_of(pieces, [&](uint id) { return bool(gear.GetItem(id)); }); });
        closeRewards();
        guiManager::Open(eDlgCommon, eCommonCompose, 1202);
        gamer.Picture("trades_2_compose");
        gamer.Tap("image(GemComposeTip)/Button Compose");
        gamer.Until("a better gem", [&] { return things.QueryItemAmount(1203) == gems + 1; });
        closeRewards();

        gamer.Tap("Window(Fight)/Button(Sweep)");
        gamer.Picture("dungeons_1_sweep");
        gamer.Tap("image(SweepTip)/answers/Button(Buy)");
        gamer.Until("the sweep", [&] { return account->usTodaySweepTimes == 1; });
        gamer.Picture("dungeons_2_swept");
        guiManager::HideWnd(eDlgCommon);
        closeRewards();

        for (const char* way : {"Window(Fight)/Button (Home)", "Image(Home)/Button (3)"}) {  // the hand of a guide may lie on them
            gamer.See(way);
            gamer.Wait(1);
            Input::Tap(gamer.See(way)->Position());
        }
        gamer.Picture("dungeons_3_ways");
        enter("Dialog(Dungeon)/Button(MaterialCopy)", eDlgMaterialCopy);
        gamer.Picture("dungeons_4_hoards");
        fight("Dialog(MaterialCopy)", eDlgMaterialCopy, "dungeons_5_won");
        EXPECT_EQ(account->arrMaterialCopymapTodayTimes[eMCMount], 1);
        closeRewards();
        gamer.Tap("Dialog(MaterialCopy)/Button(Sweep)");  // which his VIP level allows after a victory
        gamer.Until("the sweep", [&] { return account->arrMaterialCopymapTodayTimes[eMCMount] == 2; });
        closeRewards();

        gamer.Tap("Dialog(MaterialCopy)/Button(Close)");
        enter("Dialog(Dungeon)/Button(Expedition)", eDlgExpedition);
        gamer.See("Dialog(Expedition)/Button(Challenge)");
        gamer.Picture("dungeons_6_expedition");
        fight("Dialog(Expedition)", eDlgExpedition, "dungeons_7_score");
        EXPECT_GT(account->uExpeditionTodayScore, 0u);
        gamer.Picture("dungeons_8_expedition");
    });
}
