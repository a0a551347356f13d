// The road as a player meets it: waves, his death, a boss, the next level, a lost link, a phone that was put away.
#include "Gamer.h"
#include "Newcomer.h"
#include "actors/GameTipManager.h"
#include "actors/floatingTextTip.h"
#include "engine/device.h"
#include "net/GameKernel.h"
#include "net/GameRounds.h"
#include "net/SocketManager.h"
#include "net/actions/Challenges.h"
#include "net/actions/Road.h"
#include "server/Rounds.h"
#include "ui/framework/Hero.h"
#include "ui/framework/guiManager.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

using namespace game;

// Plays the road without a break in the fighting: death, boss, lost link, other battles and waves
// each end with the hero back on the road and earning again. Begin brings him in and makes every
// logged warning or error a failure. Fight then proves that play goes on, and GoBack leads out of
// a battle whatever its result. Steps are tied to states of the game and not to fixed times, so
// the order of the waits is what each test checks.
static Ref<GameMapManager> Map() { return GameMapManager::Instance(); }

// The listener is set after he has entered, so only what is logged from then on counts. Anything
// but Info fails the test, yet the play continues, since ADD_FAILURE doesn't stop it.
static void Begin(Gamer& gamer) {
    gamer.EnterAsNewcomer();
    Log::Listen([](Log::Kind kind, std::string_view text, std::string_view) {
        if (kind != Log::Kind::Info) ADD_FAILURE() << text;
    });
}

static void Fight(Gamer& gamer) {  // until somebody has fallen, who pays for it
    // Captured by value below, so the mark stays fixed while the hero's purse grows: with 120
    // coins at the start, the wait ends at 121 or more.
    const uint coins = Hero()->GetCoin();
    gamer.Until("a fight", [=] { return Hero()->GetCoin() > coins; });
}

static void GoBack(Gamer& gamer) {  // whatever the result: a fallen hero's last blow may win, a duel be even
    // The condition acts as well as asks: each time it is tried it closes what stands in the way,
    // and then tells whether the battle's map has been left. Both windows may turn up at different
    // moments, so neither is awaited by itself.
    gamer.Until("the way back", [&] {
        if (Gamer::Sees("image(Lost)/Button(OK)")) gamer.Tap("image(Lost)/Button(OK)");
        else if (guiManager::IsOpen(eDlgCommonShow)) guiManager::GetWnd(eDlgCommonShow)->OnClickClose();  // once its chest is open
        return !Map()->IsInGameCopy();
    });
    gamer.StandOnTheRoad();
}

TEST(Playthrough, TheHeroFallsAndGetsUpAgain) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        Begin(gamer);
        gamer.Picture("road_1_begin");
        gamer.Until("the first enemies", [] { return bool(Hero()->GetAttackTarget()); });
        gamer.Wait(1);
        gamer.Picture("road_2_fight");
        // The patient hero touches nothing and must be raised by the dialog's own end; the
        // impatient one taps the button. Both have to arrive at a new round, alive and with the
        // dialog gone.
        for (const bool isPatient : {true, false}) {
            Fight(gamer);
            // Only a change of this value matters, not its size: the wait below ends as soon as it
            // differs from the one noted before the fall.
            const uint kills = GameRounds::Instance().GetGameRoundSpawnTime();
            // Taking away exactly what he has leaves nothing: 500 health and a change of -500 give
            // 0.
            Hero()->AddHp(-Hero()->GetHp());
            gamer.See("Dialog(Relive)");
            gamer.Picture(isPatient ? "road_3_fallen" : "road_4_fallen_again");
            if (!isPatient) gamer.Tap("Dialog(Relive)/Button (Confrim)");
            gamer.Until("a new round", [=] { return GameRounds::Instance().GetGameRoundSpawnTime() != kills; });
            EXPECT_TRUE(Hero()->IsNotDead());
            EXPECT_FALSE(guiManager::IsOpen(eDlgRelive));
            if (!isPatient) gamer.Picture("road_5_stronger_companions");
            guiManager::HideWnd(eDlgPet);
        }
        Fight(gamer);
    });
}

TEST(Playthrough, ABossBarsTheWayToTheNextLevel) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        gamer.server.newcomers = [](_stPlayerData& hero) { hero.uLevel = 5; };
        Begin(gamer);
        gamer.Until("the first enemies", [] { return bool(Hero()->GetAttackTarget()); });
        Newcomer::CallBoss();
        gamer.Until("the boss", [] { return bool(Map()->GetLiveBoss()); });
        gamer.Wait(.4);
        gamer.Picture("road_6_entrance");
        gamer.Wait(.6);
        gamer.Picture("road_7_name");
        // Health below the maximum means that the first blow has landed, so the entrance is over
        // and the picture shows a real fight.
        gamer.Until("the fight", [] { return Map()->GetLiveBoss()->GetHp() < Map()->GetLiveBoss()->GetMaxHp(); });
        gamer.Wait(1);
        gamer.Picture("road_8_boss");
        gamer.Until("his end", [] { return Map()->IsBossDead(); }, 90);
        gamer.Picture("road_9_boss_beaten");
        gamer.Until("the spoils", [] { return guiManager::IsOpen(eDlgCommonShow); });
        gamer.Picture("road_10_spoils");
        gamer.Until("the next level", [] { return Hero()->GetPlayerData()->uMapLevel == 2; });
        gamer.Until("the clouds", [] { return guiManager::IsOpen(eUICloud); });
        // Texts that float over the fight must not outlive the change of level. Inactive ones are
        // skipped, and each active one that is left fails the test with its path.
        for (const auto& tip : GameTipManager::Instance()->GetBelow<floatingTextTip>(Inactive::Skip))
            ADD_FAILURE() << "still there: " << tip->Object()->Path();
        gamer.StandOnTheRoad();
        gamer.Picture("road_11_next_level");
        Fight(gamer);
    });
}

TEST(Playthrough, WhoComesBackGoesOnWhereHeWas) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        Begin(gamer);
        // Goes the whole way from the dialog to a won coin, so every caller proves that play
        // continues and not merely that a link exists.
        const auto comeBack = [&](const char* picture) {
            gamer.See("Dialog(Reconnect)");
            gamer.Picture(picture);
            gamer.Tap("Dialog(Reconnect)/Button (Confrim)");
            gamer.Until("the link", [] { return SocketManager::Instance().IsConnected(); });
            gamer.StandOnTheRoad();
            Fight(gamer);
        };
        Fight(gamer);
        const uint kills = gamer.server.Sessions().at(0)->Player().uCMLKillMonster;
        gamer.server.Sessions().at(0)->connection.Close();
        comeBack("road_12_link_lost");
        // The session is looked up again because the old link was closed. More kills than before
        // are fine, since he has fought meanwhile; fewer would mean that progress went with the
        // link.
        EXPECT_GE(gamer.server.Sessions().at(0)->Player().uCMLKillMonster, kills);

        for (const double hours : {.1, 10.}) {  // the phone was put away
            Engine::SetPaused(true);
            // The time passes between pause and focus, so the game meets the whole gap at once on
            // its return. After .1 hours, which is 360 seconds, he simply fights on; after 10
            // hours, 36000 seconds, he has to reconnect.
            Clock::Pass(hours * 3600);
            Engine::SetFocus(true);
            gamer.Wait(1);
            if (hours < 1) Fight(gamer);
            else comeBack("road_13_next_morning");
        }

        const Ref<SceneObject> server = Scenes::FindActive("practice server");
        server->SetActive(false);  // in another network nothing comes through the old link
        Engine::SetPaused(true), Engine::SetFocus(true);
        const double back = Clock::Time();
        gamer.See("Dialog(Reconnect)");
        // The clock counts seconds, and it was read before the wait for the dialog, so this limits
        // how long a dead link may go unnoticed.
        EXPECT_LT(Clock::Time() - back, 25);
        // The server must be reachable again before the dialog is confirmed, or there would be
        // nothing to connect to.
        server->SetActive(true);
        comeBack("road_14_another_network");
    });
}

TEST(Playthrough, EachKindOfFightBeginsAndEnds) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        gamer.server.newcomers = [](_stPlayerData& hero) {
            hero.uLevel = 60, hero.uMapLevel = 36, hero.ucUnderWorldTodayType = 1;
            hero.arrEquipStrength.fill(40);
        };
        Begin(gamer);
        GameKernel::Instance().SetAutoEnable(true);
        // A copy and not a second pointer to the same record: the new id below must not become the
        // hero's own.
        const auto rival = std::make_shared<_stRoleInfo>(*Hero()->GetRoleInfo());
        rival->idRole = 20000;
        const uint power = Hero()->GetLasttimeCalculateFightValue();
        const struct {
            const char* name;
            Battle battle;
            // Rows that name no header get an empty one, so the loop can treat all fights alike.
            ActionHeader granted = {};
        } fights[] = {
            {"trial", TrialBattle(0)},
            {"dungeon", MaterialBattle(1, 1)},
            {"tower", TowerBattle(0, 0)},
            {"expedition", ExpeditionBattle(0, ~0u, 0, power)},
            {"world_boss", WorldBossBattle(400000), {actionWorldBossWantKill}},
            {"field_boss", FieldBossBattle(3101, ~0u), {actionMoorBossWantKill, 3101}},
            {"field_duel", FieldDuel(rival, 3101, 0), {actionMoorBossChallenge, 3101}},
            {"underworld_duel", UnderworldBattle(1, 0, rival)},
            {"underworld_boss", UnderworldBattle(1, 9, {})},
        };
        const auto battles = GameActivityManager::Instance();
        for (const auto& [name, battle, granted] : fights) {
            SCOPED_TRACE(name);
            gamer.server.Sessions().at(0)->role->fights.Grant(granted);
            // Written for every fight, also those outside the underworld. The cast keeps the
            // lowest eight bits only, so ~0u would become 255.
            gamer.server.Sessions().at(0)->Player().ucUnderWorldTodayStep = uint8_t(battle.words[1]);
            // A battle that doesn't start leaves the whole lambda here, so the fights listed after
            // it aren't tried either.
            ASSERT_TRUE(battles->Start(battle));
            gamer.Until("the fight", [&] { return battles->GetTotalBattleSec() > 1; });
            gamer.Picture(std::string("battle_") + name);
            // A fight may end with a window or with the hero already outside, so either is enough.
            gamer.Until("its end", [&] { return guiManager::IsOpen(eDlgCommonShow) || !Map()->IsInGameCopy(); }, 200);
            gamer.Picture(std::string("battle_") + name + "_end");
            GoBack(gamer);
            // Clears whatever the fight has opened before the next one starts. It relies on the
            // order of the enumeration: a window numbered after eDlgVipUpgradeTip would stay open.
            for (int window = 3; window <= eDlgVipUpgradeTip; window++) guiManager::HideWnd(eUIGameWndType(window));
        }
        Fight(gamer);
    });
}

TEST(Playthrough, WaveAfterWaveComesToOnePlace) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        gamer.server.newcomers = [](_stPlayerData& hero) {
            hero.uLevel = 30;
            hero.arrEquipStrength.fill(20);
        };
        Begin(gamer);
        const auto battles = GameActivityManager::Instance();
        Session& session = *gamer.server.Sessions().at(0);
        for (const bool isWon : {true, false}) {
            SCOPED_TRACE(isWon);
            Fight(gamer);
            guiManager::ShowWnd(eDlgRole);  // nothing that he does keeps it away
            // This battle is begun by the server's message and not by the client's own Start, so
            // it arrives while a window is open.
            SendRound(session, eRTSurvival);
            gamer.Until("the first wave", [&] { return battles->GetTotalBattleSec() > 1; });
            gamer.Picture(isWon ? "survival_1_wave" : "survival_4_wave");
            // The fighter is asked of the battle itself, as it is he who must fall there for the
            // round to be lost.
            if (!isWon) battles->GetPlayer()->AddHp(-battles->GetPlayer()->GetHp());
            gamer.See("Dialog(CommonShow)");
            gamer.Picture(isWon ? "survival_2_won" : "survival_5_lost");
            GoBack(gamer);
            gamer.Picture(isWon ? "survival_3_back" : "survival_6_back");
            guiManager::HideWnd(eDlgDungeon);
        }
        Fight(gamer);
        gamer.Until("the same coins on both sides", [&] {
            // Told anew at each try, because he keeps killing while the test waits. It is enough
            // that both purses agree at one moment.
            GameRounds::Instance().TellNewKills();
            return Hero()->GetCoin() == session.Player().uCoin;
        });
    });
}
