// How far expeditions lead heroes of different strength; fights that are left, and a link that is lost in one.
#include "../playthrough/Gamer.h"
#include "actors/Challenges.h"
#include "data/GameTables.h"
#include "data/eCommonTipType.h"
#include "engine/device.h"
#include "server/Loot.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

using namespace game;

// Equip receives nothing but the hero, so these carry the strength and have to be set before
// Enter.
static uint s_level, s_mapLevel, s_forged;
static void Equip(_stPlayerData& hero) {
    hero.uLevel = s_level, hero.uMapLevel = s_mapLevel;
    // A later row overwrites the slot of its subtype, so the last one that the level allows is
    // worn. The level must be set first, as the loop compares against it.
    for (const ItemData& row : Tables().Rows().items)  // the later, the better
        if (row.isEquipment() && !row.isAdvancedEquipment() && row.uMetType == eMETNormal && row.uLimitPlayerLevel <= hero.uLevel)
            hero.arrEquip[eMETNormal][row.uSubType] = MakeItem(hero, row.id);
    hero.arrEquipStrength.fill(uint16_t(s_forged));
}

static void Enter(Gamer& gamer) {
    // The server has to know Equip before the newcomer arrives, or he would start without this
    // strength.
    gamer.server.newcomers = Equip;
    gamer.EnterAsNewcomer();
    gamer.Wait(70);  // until the server knows how strong he is
}
// Opens the window, taps its button and returns once the fight is on. The button's path has to lie
// in that window.
static void Fight(Gamer& gamer, eUIGameWndType window, const char* button) {
    guiManager::HideAllSystemWnd();
    guiManager::ShowWnd(window);
    gamer.See(button);
    gamer.Wait(1);
    guiManager::HideWnd(eDlgCommonShow);  // the missions of the day pay, too
    gamer.Tap(button);
    gamer.Until("the fight", [] { return GameActivityManager::Instance()->IsPlaying(); });
}

TEST(Hour, ExpeditionsLeadSomeWay) {
    unsetenv("DISPLAY");
    constexpr struct {
        uint level, mapLevel, forged;
    } heroes[] = {{22, 16, 20}, {28, 21, 35}, {35, 26, 50}};
    for (const auto& [level, mapLevel, forged] : heroes) {
        s_level = level, s_mapLevel = mapLevel, s_forged = forged;
        // Made anew in the loop, so each hero has a device of his own.
        Device device;
        device.Play([&](Gamer& gamer) {
            Enter(gamer);
            const auto& account = *Hero()->GetPlayerData();
            // Ends when the group has no life left or the last place is reached, so a strong hero
            // stops, too.
            while (ExpeditionLife(account, 1) && account.ucExpeditionTodayStep < EXPEDITION_PLACES) {
                Fight(gamer, eDlgExpedition, "Dialog(Expedition)/Button(Challenge)");
                gamer.Until("its end", [] { return guiManager::IsOpen(eDlgCommonShow); }, 300);
                // The result is closed in the condition itself, at each look, until the expedition
                // is open and the loading window has gone.
                gamer.Until("the expedition again", [] {
                    return guiManager::GetWnd(eDlgCommonShow)->OnClickClose(),
                           guiManager::IsOpen(eDlgExpedition) && !guiManager::IsOpen(eUILoadingType);
                });
            }
            EXPECT_GE(account.ucExpeditionTodayStep, 1) << "with a power of " << Hero()->GetLasttimeCalculateFightValue();
            // Either way out of the loop leaves nothing to fight for, so the button has to be
            // dead.
            guiManager::ShowWnd(eDlgExpedition);
            EXPECT_FALSE(guiManager::GetWnd(eDlgExpedition)->Bind<Button>("Button(Challenge)")->IsInteractable());
        });
    }
}

TEST(Hour, WhoLeavesAFightIsWhereHeWas) {
    unsetenv("DISPLAY");
    s_level = 22, s_mapLevel = 16, s_forged = 20;
    Device device;
    device.Play([](Gamer& gamer) {
        Enter(gamer);
        Fight(gamer, eDlgMaterialCopy, "Dialog(MaterialCopy)/Button(Challenge)");
        guiManager::Open(eDlgCommon, eCommonTipExitActivity);
        gamer.Tap("Dialog(Common)/Button (Confrim2)");
        gamer.Until("the map", [] { return !guiManager::IsOpen(eUILoadingType); });
        gamer.Tap("image(Lost)/Button(OK)");
        gamer.See("Dialog(MaterialCopy)/Button(Challenge)");
        // A fight that was left must not use up a turn of the day.
        EXPECT_EQ(Hero()->GetPlayerData()->arrMaterialCopymapTodayTimes[eMCMount], 0);

        Fight(gamer, eDlgExpedition, "Dialog(Expedition)/Button(Challenge)");
        // Kept to tell the old data from that which comes after the reconnect. Hero() may be empty
        // in between, so the wait asks for him first.
        const auto before = Hero()->GetPlayerData();
        gamer.server.Sessions().at(0)->connection.Close();
        gamer.Tap("Dialog(Reconnect)/Button (Confrim)");
        gamer.Until("what the server has kept", [&] { return Hero() && Hero()->GetPlayerData() != before; });
        gamer.StandOnTheRoad();
        gamer.Until("the road", [] { return bool(GameMapManager::Instance()->CurLevelInfo()); });
        guiManager::ShowWnd(eDlgExpedition);
        gamer.See("Dialog(Expedition)/Button(Challenge)");  // the group is there again
        // Left by a lost link, the fight has earned no score.
        EXPECT_EQ(Hero()->GetPlayerData()->uExpeditionTodayScore, 0u);
    });
}
