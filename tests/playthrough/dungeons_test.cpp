// A hero who has come far enough: sweeps, dungeons of materials and the expedition, won, lost, left, and after a lost link.
#include "Gamer.h"
#include "actors/Player.h"
#include "data/AdventureConfig.h"
#include "data/DataManager.h"
#include "data/GameTables.h"
#include "data/ShopData.h"
#include "server/Loot.h"
#include "ui/framework/guiManager.h"
#include "world/GameMapManager.h"

using namespace game;

static void Promote(_stPlayerData& hero) {  // to map level 16, with more than the gear of it
    hero.uLevel = 45, hero.uMapLevel = 16;
    hero.ucVipLevel = 1, hero.uVipPoints = DataManager::Instance()->GetVipData(1)->uPointsNeed;
    hero.arrEquipStrength.fill(45);
    hero.arrMaterialCopymapStars[eMCWing] = 5;
    for (const ItemData& row : DataManager::Instance()->Tables().items)
        if (row.isEquipment() && !row.isAdvancedEquipment() && row.uMetType == eMETNormal && row.uLimitPlayerLevel <= hero.uLevel)
            hero.arrEquip[eMETNormal][row.uSubType] = MakeItem(hero, row.id);
}

static void LoseTheLink(Gamer& gamer) {
    const auto before = Player::Self()->GetPlayerData();
    gamer.server.Sessions().at(0)->connection.Close();
    gamer.Tap("Dialog(Reconnect)/Button (Confrim)");
    gamer.Until("what the server has kept", [&] { return Player::Self() && Player::Self()->GetPlayerData() != before; });
    gamer.StandOnTheRoad();
}

TEST(Playthrough, DungeonsAndTheExpeditionAreFought) {
    Device device;
    device.Play([](Gamer& gamer) {
        Promote(gamer.EnterAsNewcomer().Player());
        LoseTheLink(gamer);
        const auto account = [] { return Player::Self()->GetPlayerData(); };
        EXPECT_EQ(account()->uMapLevel, 16u);
        const auto closeRewards = [&] {  // the missions of the day pay, too
            for (int i = 0; i < 4; ++i) guiManager::HideWnd(eDlgCommonShow), gamer.Wait(.5);
        };

        gamer.Tap("Window(Fight)/Button(Sweep)");
        gamer.Picture("dungeons_1_sweep");
        gamer.Tap("image(SweepTip)/answers/Button(Buy)");
        gamer.Until("the sweep", [&] { return account()->usTodaySweepTimes == 1; });
        gamer.Picture("dungeons_2_swept");
        guiManager::HideWnd(eDlgCommon);
        closeRewards();

        gamer.Tap("Window(Fight)/Button (Home)");
        gamer.Tap("Image(Home)/Button (3)");
        gamer.Picture("dungeons_3_ways");
        gamer.Tap("Dialog(Dungeon)/Button(MaterialCopy)");
        gamer.Wait(.7);
        gamer.Tap("Dialog(Dungeon)/Button(MaterialCopy)");
        gamer.Picture("dungeons_4_hoards");
        const auto fight = [&](const char* window) {
            gamer.Tap(std::string(window) + "/Button(Challenge)");
            gamer.See("Window(Fight)/Activity/Button(Exit)");
            gamer.Until("the fight", [] { return !guiManager::IsOpen(eUILoadingType); });
        };
        const auto closeResult = [&](eUIGameWndType window) {
            gamer.Until("the result", [] { return guiManager::IsOpen(eDlgCommonShow); }, 130);
            gamer.Wait(2);
            gamer.Picture("dungeons_" + std::to_string(window) + "_result");
            if (gamer.Sees("image(Lost)")) gamer.Tap("image(Lost)/Button(OK)");
            gamer.Until("the window again", [&] {
                if (guiManager::IsOpen(eDlgCommonShow)) guiManager::GetWnd(eDlgCommonShow)->OnClickClose();
                return guiManager::IsOpen(window) && !guiManager::IsOpen(eDlgCommonShow) && !guiManager::IsOpen(eUILoadingType);
            });
        };
        fight("Dialog(MaterialCopy)");
        gamer.Wait(3);
        gamer.Picture("dungeons_5_fight");
        closeResult(eDlgMaterialCopy);
        EXPECT_EQ(account()->arrMaterialCopymapTodayTimes[eMCMount], 1);
        gamer.Tap("Dialog(MaterialCopy)/Button(Sweep)");  // which his VIP level allows after a victory
        gamer.Until("the sweep", [&] { return account()->arrMaterialCopymapTodayTimes[eMCMount] == 2; });
        gamer.Picture("dungeons_6_swept");
        closeRewards();

        gamer.Tap("Dialog(MaterialCopy)/CELL 101");
        fight("Dialog(MaterialCopy)");
        guiManager::Open(eDlgCommon, eCommonTipExitActivity);
        gamer.Tap("Dialog(Common)/Button (Confrim2)");
        closeResult(eDlgMaterialCopy);
        EXPECT_EQ(account()->arrMaterialCopymapTodayTimes[eMCWing], 0);

        gamer.Tap("Dialog(MaterialCopy)/Button(Close)");
        gamer.Tap("Dialog(Dungeon)/Button(Expedition)");
        gamer.Wait(.7);
        gamer.Tap("Dialog(Dungeon)/Button(Expedition)");
        gamer.See("Dialog(Expedition)/Button(Challenge)");
        gamer.Picture("dungeons_8_expedition");
        fight("Dialog(Expedition)");
        closeResult(eDlgExpedition);
        EXPECT_EQ(account()->ucExpeditionTodayStep, 1);
        account()->uExpeditionTodayHPLeave = 1;
        fight("Dialog(Expedition)");
        closeResult(eDlgExpedition);
        gamer.Picture("dungeons_9_expedition_over");
        EXPECT_EQ(account()->uExpeditionTodayHPLeave, 0u);
        const uint score = account()->uExpeditionTodayScore;

        guiManager::HideWnd(eDlgExpedition);
        guiManager::ShowWnd(eDlgMaterialCopy);
        fight("Dialog(MaterialCopy)");
        LoseTheLink(gamer);
        gamer.Until("the road", [] { return bool(GameMapManager::Instance()->CurLevelInfo()); });
        EXPECT_EQ(account()->arrMaterialCopymapTodayTimes[eMCWing], 0);
        guiManager::ShowWnd(eDlgExpedition);
        gamer.See("Dialog(Expedition)/Button(Challenge)");  // the group is there again
        EXPECT_EQ(account()->uExpeditionTodayScore, score);
    });
}
