// The server goes away in the middle of a fight, and comes back.
#include "../playthrough/Newcomer.h"
#include "data/GameTables.h"
#include "net/actions/Challenges.h"
#include "records.h"
#include "server/RichHero.h"
#include "ui/framework/guiManager.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

using namespace game;

static Ref<GameMapManager> Map() { return GameMapManager::Instance(); }
static Ref<GameActivityManager> Fights() { return GameActivityManager::Instance(); }

TEST(Hour, WhatIsWonWhileTheServerIsAwayCountsOnce) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        gamer.server.newcomers = [](_stPlayerData& hero) { MakeRich(hero), hero.uCMLKillMonster = 9999; };
        gamer.EnterAsNewcomer();
        const uint level = Hero()->GetPlayerData()->uMapLevel;
        const auto isOnRoad = [] {
            return !Map()->IsInGameCopy() && !guiManager::IsOpen(eUILoadingType) && !guiManager::IsOpen(eUICloud) &&
                   Hero()->GetAttackTarget();
        };
        for (const bool isOnTheRoad : {false, true}) {
            gamer.Until("enemies", isOnRoad);
            if (isOnTheRoad) Newcomer::CallBoss();
            else ASSERT_TRUE(Fights()->Start(TrialBattle(0)));
            const auto boss = [=] { return isOnTheRoad ? Map()->GetLiveBoss() : Fights()->GetLiveBoss(); };
            gamer.Until("the boss", [&] { return boss() && boss()->GetHp() < boss()->GetMaxHp(); });
            gamer.StopServer();
            boss()->AddHp(-boss()->GetHp());
            gamer.Tap("Dialog(Reconnect)/Button (Confrim)");  // nobody is there
            gamer.See("Dialog(Common)/Button (Confrim)");
            gamer.StartServer();
            gamer.Tap("Dialog(Common)/Button (Confrim)");
            gamer.Until("his victory", [&] {
                const _stPlayerData& hero = *Hero()->GetPlayerData();
                return isOnTheRoad ? hero.uMapLevel > level : hero.usTrialStep > 0;
            });
            gamer.CloseResults();
        }
        gamer.Until("enemies", isOnRoad);
        ExpectSameRecord(gamer, "after both");
        EXPECT_EQ(Hero()->GetPlayerData()->uMapLevel, level + 1);
        EXPECT_EQ(Hero()->GetPlayerData()->usTrialTodayTimes, 1);
    });
}
