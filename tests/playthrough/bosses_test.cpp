#include "Gamer.h"
#include "actors/Monster.h"
#include "actors/Player.h"
#include "net/GameKernel.h"
#include "server/RichHero.h"
#include "ui/framework/guiManager.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

using namespace game;

static Ref<Role> Boss() {
    const auto road = GameMapManager::Instance();
    return road->IsInGameCopy() ? GameActivityManager::Instance()->GetLiveBoss() : road->GetLiveBoss();
}
static void NearlyKill(Ref<Role> one) { one->AddHp(1 - one->GetHp()); }

// The boss stands there and fights; with one point of life left he falls to the next blow.
static void FightBoss(Gamer& gamer, const std::string& picture) {
    gamer.Until("the boss", [] { return bool(Boss()); });
    gamer.Wait(4);
    gamer.Picture(picture);
    if (Boss()) NearlyKill(Boss());
}
static void CloseResult(Gamer& gamer, const std::string& picture) {
    gamer.Until("the result", [] { return guiManager::IsOpen(eDlgCommonShow); });
    gamer.Wait(2);  // the chest opens
    gamer.Picture(picture);
    gamer.Until("the end of it", [] { return guiManager::GetWnd(eDlgCommonShow)->OnClickClose(), !guiManager::IsOpen(eDlgCommonShow); });
}

static void Enter(Gamer& gamer) {
    gamer.server.newcomers = [](_stPlayerData& player) {
        MakeRich(player);
        player.uCMLKillMonster = 9999;  // the level's boss may come at once
        player.uMoorBossChallengeTickets = 5;
    };
    const uint now = gamer.server.Now();
    gamer.server.SetClock(now / 86400 * 86400 + 4 * 3600 + 86400);  // noon there, when the boss of the world is awake
    gamer.EnterAsNewcomer();
}

TEST(Playthrough, BossesOfTheRoad) {
    Device device;
    device.Play([](Gamer& gamer) {
        Enter(gamer);
        Session& session = *gamer.server.Sessions().at(0);
        const uint level = session.Player().uMapLevel;
        gamer.Tap("Window(Fight)/Button(Boss)");
        gamer.Picture("boss_1_level");
        gamer.Tap("Dialog(LevelBoss)/Layer(Level)/Button(Challenge)");
        FightBoss(gamer, "boss_2_on_the_road");
        CloseResult(gamer, "boss_3_won");
        gamer.Until("the next level", [&] { return Player::Self()->GetPlayerData()->uMapLevel == level + 1 && guiManager::IsOpen(eUILoadingType); });
        gamer.StandOnTheRoad();

        guiManager::Open(eDlgBoss, eBossPersonal);
        gamer.Tap("Dialog(Boss)/List/CELL 101");
        gamer.Picture("boss_4_personal");
        gamer.Tap("Dialog(Boss)/Button(Challenge)");
        FightBoss(gamer, "boss_5_personal_fight");
        CloseResult(gamer, "boss_6_won");
        guiManager::Open(eDlgBoss, eBossPersonal);
        gamer.Tap("Dialog(Boss)/List/CELL 101");
        gamer.Tap("Dialog(Boss)/Button(Sweep)");
        CloseResult(gamer, "boss_7_swept");
        guiManager::HideWnd(eDlgBoss);

        session.Answer({actionC2SBossMeetVS, 3301, gamer.server.Now() + 600});  // somebody comes his way
        gamer.Tap("Window(Fight)/Button(MeetBoss)");
        gamer.Picture("boss_8_met");
        gamer.Tap("Dialog(LevelBoss)/Layer(Meet)/Button(Challenge)");
        gamer.Until("the boss", [] { return bool(Boss()); });
        gamer.Wait(3);
        Boss()->SetMaxHP(9'000'000);
        NearlyKill(Player::Self());
        gamer.Until("his defeat", [] { return guiManager::IsOpen(eDlgRelive); });
        gamer.Picture("boss_9_lost");
        gamer.Until("monsters again", [] { return !guiManager::IsOpen(eDlgRelive) && !GameMapManager::Instance()->Ready4Boss() && Player::Self()->IsNotDead(); });
    });
}

TEST(Playthrough, BossesOfAll) {
    Device device;
    device.Play([](Gamer& gamer) {
        Enter(gamer);
        const auto inFight = [&](const char* picture) {
            gamer.Until("the fight", [] { return GameActivityManager::Instance()->IsPlaying() && Boss(); });
            gamer.Wait(4);
            guiManager::HideWnd(eDlgCommonShow);  // what he got for setting out
            gamer.Picture(picture);
        };
        guiManager::Open(eDlgBoss, eBossField);
        gamer.Tap("Dialog(Boss)/Button(Challenge)");
        inFight("boss_10_field");
        gamer.Tap("Window(Fight)/Button(Exit)");
        gamer.Tap("Dialog(Common)/Button (Confrim2)");
        CloseResult(gamer, "boss_11_left");
        gamer.See("Dialog(Boss)/Layer(Moor)");
        gamer.Picture("boss_12_owned");
        gamer.Wait(5);
        gamer.Tap("Dialog(Boss)/Button(Challenge)");
        inFight("boss_13_again");
        NearlyKill(Boss());
        CloseResult(gamer, "boss_14_won");

        gamer.StandOnTheRoad();
        guiManager::Open(eDlgBoss, eBossWorld);
        gamer.Picture("boss_15_world");
        gamer.Tap("Dialog(Boss)/Layer(World)/Button(Challenge)");
        inFight("boss_16_world_fight");
        gamer.Tap("Window(Fight)/btnWorldBossAddPower");
        gamer.Until("his courage", [] { return Player::Self()->GetPlayerData()->usWorldBossAddPowerTimes == 1; });
        const auto fighter = [] { return GameActivityManager::Instance()->GetPlayer(); };
        NearlyKill(fighter());
        gamer.See("Window(Fight)/WorldBoss/image(revive)");
        gamer.Picture("boss_17_fallen");
        gamer.Tap("Window(Fight)/btnWorldBossRevive");
        gamer.Until("his return", [&] { return fighter()->IsNotDead(); });
        gamer.Until("the fight", [&] { return bool(fighter()->GetAttackTarget()); });
        NearlyKill(Boss());
        CloseResult(gamer, "boss_18_last_blow");
    });
}
