// Fights that come between each other: on the road and elsewhere, while the hero falls, or leaves.
#include "../playthrough/Newcomer.h"
#include "actors/Monster.h"
#include "data/GameTables.h"
#include "engine/device.h"
#include "net/Enumerations.h"
#include "net/GameRounds.h"
#include "net/actions/Challenges.h"
#include "net/actions/Duels.h"
#include "net/actions/Road.h"
#include "records.h"
#include "server/RichHero.h"
#include "server/Rounds.h"
#include "ui/framework/guiManager.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

using namespace game;

static Ref<GameMapManager> Map() { return GameMapManager::Instance(); }
static Ref<GameActivityManager> Fights() { return GameActivityManager::Instance(); }
// Takes exactly what he has left, so one call is enough whatever his strength.
static void Kill(Ref<Role> one) { one->AddHp(-one->GetHp()); }

// The hook has to be set before the hero enters. The listener comes after, so from then on a log
// entry that is not Info fails the test, while those of the entry are not judged here.
static void Begin(Gamer& gamer, void (*newcomer)(_stPlayerData&)) {
    gamer.server.newcomers = newcomer;
    gamer.EnterAsNewcomer();
    Log::Listen([](Log::Kind kind, std::string_view text, std::string_view) {
        if (kind != Log::Kind::Info) ADD_FAILURE() << text;
    });
}
// Waits for the road to be in view first, as a target found in a copy or behind the clouds would
// not count.
static void MeetEnemies(Gamer& gamer) {  // on his road
    gamer.Until("the road", [] { return !Map()->IsInGameCopy() && !guiManager::IsOpen(eUILoadingType) && !guiManager::IsOpen(eUICloud); });
    gamer.Until("enemies", [] { return bool(Hero()->GetAttackTarget()); });
}
// More coins than at the start show that an enemy has fallen and was paid for. The sum is captured
// by value, so it stays that of the start.
static void Fight(Gamer& gamer) {
    MeetEnemies(gamer);
    const uint coins = Hero()->GetCoin();
    gamer.Until("the end of one", [=] { return Hero()->GetCoin() > coins; });
}
// Being there is not enough: his hit points must be below the maximum, so a blow has landed.
static void MeetBoss(Gamer& gamer) {  // of the road
    gamer.Until("the boss", [] { return Map()->GetLiveBoss() && Map()->GetLiveBoss()->GetHp() < Map()->GetLiveBoss()->GetMaxHp(); });
}
static void CloseResult(Gamer& gamer) {
    gamer.Until("the way back", [] { return guiManager::GetWnd(eDlgCommonShow)->OnClickClose(), !Map()->IsInGameCopy(); });
}

// The steps build on each other: the first boss must be wounded before the second call, and the
// survival fight must come while the next one enters.
TEST(Hour, ABossIsBeatenOnceAndInHisOwnFight) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        // The map level equals the number of rows, which puts him on the last one.
        Begin(gamer, [](_stPlayerData& hero) {
            MakeRich(hero), hero.uMapLevel = uint(Tables().Rows().mapLevels.size()), hero.uCMLKillMonster = 9999;
        });
        Session& session = *gamer.server.Sessions().at(0);
        MeetEnemies(gamer);
        Newcomer::CallBoss();
        MeetBoss(gamer);
        Newcomer::CallBoss();  // as by a second tap
        // The first boss has been wounded, so full hit points tell that a fresh one has taken his
        // place.
        gamer.Until("the next one",
            [] { return Map()->GetLiveBoss() && Map()->GetLiveBoss()->GetHp() == Map()->GetLiveBoss()->GetMaxHp(); });

        SendRound(session, eRTSurvival);  // during his entrance
        gamer.Until("the first wave", [] { return Fights()->GetTotalBattleSec() > 1; });
        Kill(Fights()->GetPlayer());
        gamer.Tap("image(Lost)/Button(OK)");
        MeetBoss(gamer);
        EXPECT_FALSE(Map()->GetLiveBoss().As<Monster>()->IsNotMonsterBoss());
        EXPECT_TRUE(Map()->Ready4Boss());

        // Read before the kill, as there is no level after the last: the number must be the same
        // afterwards.
        const uint level = Hero()->GetPlayerData()->uMapLevel;
        Kill(Map()->GetLiveBoss());
        gamer.Until("the clouds", [] { return guiManager::IsOpen(eUICloud); });
        MeetEnemies(gamer);  // the last level begins anew
        EXPECT_EQ(Hero()->GetPlayerData()->uMapLevel, level);
        ExpectSameRecord(gamer, "after the last boss");
    });
}

TEST(Hour, WhoFallsGetsUpWhereverHeGoes) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        Begin(gamer, MakeRich);
        Session& session = *gamer.server.Sessions().at(0);
        Fight(gamer);
        // He falls on the road and goes straight into another fight, where the question about
        // getting up must not follow him.
        Kill(Hero());
        ASSERT_TRUE(Fights()->Start(HunterBattle()));
        gamer.Until("the fight", [] { return Fights()->GetTotalBattleSec() > 1; });
        EXPECT_FALSE(guiManager::IsOpen(eDlgRelive));
        Kill(Fights()->GetPlayer());
        gamer.Tap("image(Lost)/Button(OK)");
        guiManager::HideAllSystemWnd();
        Fight(gamer);

        // Both orders are tried: the boss a moment before the hero, or the hero first and the boss
        // a second after him. Either way the hero must get up and the records must agree.
        for (const bool isBossFirst : {true, false}) {
            session.Answer({actionC2SBossMeetVS, 3301, gamer.server.Now() + 600});
            gamer.Tap("Window(Fight)/Button(MeetBoss)");
            gamer.Tap("Dialog(LevelBoss)/Layer(Meet)/Button(Challenge)");
            MeetBoss(gamer);
            const Ref<Role> boss = Map()->GetLiveBoss();
            if (isBossFirst) Kill(boss);
            Kill(Hero());
            if (!isBossFirst) gamer.Wait(1), Kill(boss);  // a poison goes on
            gamer.Until("he stands again", [] { return Hero()->IsNotDead(); });
            Fight(gamer);
            ExpectSameRecord(gamer, "after they fell together");
        }

        for (int times = 0; times < 2; times++) {  // a tap, and his own patience
            Fight(gamer);
            // The count is taken before the fall. Two calls follow, yet one request may arrive:
            // from 3 it goes to 4, not 5.
            const size_t before = gamer.server.Count(MSG_ACTION, actionC2SRelive);
            Kill(Hero());
            GameRounds::Instance().SendReviveAction();
            GameRounds::Instance().SendReviveAction();
            gamer.Until("he stands again", [] { return Hero()->IsNotDead(); });
            EXPECT_EQ(gamer.server.Count(MSG_ACTION, actionC2SRelive), before + 1);
        }
    });
}

TEST(Hour, ABossWhoFallsBeforeTheHeroFacesHimIsBeaten) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        Begin(gamer, [](_stPlayerData& hero) { MakeRich(hero), hero.uCMLKillMonster = 9999; });
        Session& session = *gamer.server.Sessions().at(0);
        // The boss is killed as soon as he exists, while the hero has no target. A failed
        // assertion leaves this lambda but not the test.
        const auto killFromAfar = [&] {
            gamer.Until("the boss", [] { return bool(Map()->GetLiveBoss()); });
            ASSERT_FALSE(Hero()->GetAttackTarget());
            Kill(Map()->GetLiveBoss());
        };
        Fight(gamer);
        session.Answer({actionC2SBossMeetVS, 3301, gamer.server.Now() + 600});
        gamer.Tap("Window(Fight)/Button(MeetBoss)");
        gamer.Tap("Dialog(LevelBoss)/Layer(Meet)/Button(Challenge)");
        killFromAfar();
        Fight(gamer);
        ExpectSameRecord(gamer, "after a met boss");

        // The boss of the road has to lead one level on, even if no blow was exchanged: from 5,
        // say, to 6.
        const uint level = Hero()->GetPlayerData()->uMapLevel;
        Newcomer::CallBoss();
        killFromAfar();
        gamer.Until("the next level", [=] { return Hero()->GetPlayerData()->uMapLevel == level + 1; });
        Fight(gamer);
    });
}

TEST(Hour, WhatIsWonElsewhereIsHis) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        Begin(gamer, MakeRich);
        Session& session = *gamer.server.Sessions().at(0);
        // Twice, so that the second fight is booked on top of the first before the records are
        // compared.
        for (int round = 0; round < 2; round++) {
            Fight(gamer);
            SendRound(session, eRTSurvival);
            gamer.Until("the first wave", [] { return Fights()->GetTotalBattleSec() > 1; });
            gamer.See("Dialog(CommonShow)", 200);
            CloseResult(gamer);
        }
        Fight(gamer);
        ExpectSameRecord(gamer, "after two survival fights");

        // The fight is started here without asking, so the server gets its permission beforehand.
        session.role->fights.Grant({actionWorldBossWantKill});
        ASSERT_TRUE(Fights()->Start(WorldBossBattle(400000)));
        gamer.Until("the fight", [] { return Fights()->GetTotalBattleSec() > 1; });
        const Ref<Role> boss = Fights()->GetLiveBoss();
        Kill(Fights()->GetPlayer());
        Kill(boss);  // a poison goes on
        // The fight was begun with 400000, and the whole of it counts as damage, though the boss
        // fell after the hero did.
        EXPECT_EQ(Fights()->GetWorldBossDamage(), "400000");
        gamer.See("Dialog(CommonShow)");
        EXPECT_EQ(gamer.server.Count(MSG_ACTION, actionWorldBossKill), 1u);
        CloseResult(gamer);
    });
}

TEST(Hour, WhoLeavesBesideAFallenEnemyHasWon) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        Begin(gamer, MakeRich);
        Fight(gamer);
        ASSERT_TRUE(Fights()->Start(TrialBattle(0)));
        gamer.Until("the fight", [] { return Fights()->IsPlaying(); });
        Kill(Fights()->GetLiveBoss());
        // The enemy is dead but the fight has not closed. Leaving now must still take the step
        // from 0 to 1.
        Fights()->StopActivity(true, true);  // the question was still open
        gamer.Until("his victory", [] { return Hero()->GetPlayerData()->usTrialStep == 1; });
        CloseResult(gamer);
        Fight(gamer);
    });
}

TEST(Hour, AFightThatIsGrantedInAnotherFollowsIt) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        Begin(gamer, MakeRich);
        Fight(gamer);
        const _stPlayerData& account = *Hero()->GetPlayerData();
        Server().Request_Action(actionPVPReflashReq);
        gamer.Until("opponents", [&] { return account.arrPVPTarget[0] != 0; });
        // Asks for the other fight right after the trial is started, then sees the trial to its
        // end. What was granted has to wait for CloseResult and then begin.
        const auto askInATrial = [&](uint action, uint whom) {
            ASSERT_TRUE(Fights()->Start(TrialBattle(0)));
            Server().Request_Action(action, whom);  // before it began
            gamer.See("Dialog(CommonShow)");
            CloseResult(gamer);
        };
        askInATrial(actionPVPChallenge, account.arrPVPTarget[0]);
        // The target can be missing at a look, and he is killed after the first second. A rank
        // other than 0 ends the wait.
        gamer.Until("his place", [&] {  // a weak one may have fallen by himself
            if (const Ref<Role> target = Fights()->GetPvPTarget(); target && Fights()->GetTotalBattleSec() > 1) Kill(target);
            return account.uPVPRank != 0;
        });
        CloseResult(gamer);

        // Takes the first field boss without an owner; there has to be one, as the result is
        // dereferenced at once. It is the server's own entry, so its reward time can be watched
        // below.
        const auto boss = *std::ranges::find(gamer.server.world.fieldBosses, 0u, &_stMoorBoss::idOwner);
        askInATrial(actionMoorBossWantKill, boss->idBossMoor);
        gamer.Until("the boss of the field", [] { return Fights()->GetTotalBattleSec() > 1 && Fights()->GetLiveBoss(); });
        Kill(Fights()->GetLiveBoss());
        gamer.Until("his end", [&] { return boss->uRewardTime != 0; });
    });
}

TEST(Hour, WhoSignsOutLeavesHisFight) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        Begin(gamer, MakeRich);
        Fight(gamer);
        ASSERT_TRUE(Fights()->Start(FieldBossBattle(3101, ~0u)));
        gamer.Until("the fight", [] { return Fights()->GetTotalBattleSec() > 1; });
        HostActivity::Tell("AccountLogout", "");
        gamer.See("Page(SignIn)");
        EXPECT_FALSE(Fights()->IsPlaying());
        // Nothing may remain of the fight, and the wait of 200 seconds shows that its clock does
        // not bring a window back after the sign-out.
        EXPECT_EQ(Fights()->GetRoot()->ChildCount(), 0);
        gamer.Wait(200);  // its time is up
        EXPECT_FALSE(guiManager::IsOpen(eUIFight) || guiManager::IsOpen(eDlgBoss));
    });
}
