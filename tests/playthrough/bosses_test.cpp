/*
 * Plays a rich newcomer through the boss fights, from the window that offers each one to the
 * result and back to the road. The first test goes from the level's boss over the personal one to
 * a meeting that he must lose. The second takes a field boss from a rival, walks out of a fight,
 * loses the link in another, and ends with the world boss. Enter has to come first, since it
 * prepares the player whom the server creates. Life points are set by hand, so that the outcome
 * doesn't hang on his strength.
 */
#include "Gamer.h"
#include "actors/Monster.h"
#include "actors/Player.h"
#include "data/Pages.h"
#include "net/Network.h"
#include "net/actions/Challenges.h"
#include "server/RichHero.h"
#include "server/Rivals.h"
#include "ui/challenge/guiBoss.h"
#include "ui/framework/guiManager.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

using namespace game;

// One manager keeps the live boss inside a game copy and another on the road, so the place is
// asked first. The result is empty while no boss stands there, which is why FightBoss waits for
// it.
static Ref<Role> Boss() {
    const auto road = GameMapManager::Instance();
    return road->IsInGameCopy() ? GameActivityManager::Instance()->GetLiveBoss() : road->GetLiveBoss();
}
// The difference is added, not the target value: with 500 points he gets -499 and keeps 1. The
// role is used at once and must not be empty.
static void NearlyKill(Ref<Role> one) { one->AddHp(1 - one->GetHp()); }

// The boss stands there and fights; with one point of life left he falls to the next blow.
static void FightBoss(Gamer& gamer, const std::string& picture) {
    gamer.Until("the boss", [] { return bool(Boss()); });
    gamer.Wait(3);
    gamer.Picture(picture);
    // Asked again, because he may have fallen during the wait and the picture.
    if (Boss()) NearlyKill(Boss());
}
static void CloseResult(Gamer& gamer, const std::string& picture) {
    gamer.Until("the result", [] { return guiManager::IsOpen(eDlgCommonShow); });
    gamer.Wait(2);  // the chest opens
    gamer.Picture(picture);
    // The comma makes each try click first and then report whether the window is gone, so a click
    // that has no effect yet is repeated.
    gamer.Until("the end of it", [] { return guiManager::GetWnd(eDlgCommonShow)->OnClickClose(), !guiManager::IsOpen(eDlgCommonShow); });
}

static void Enter(Gamer& gamer) {
    // The hook must be set before the hero enters, as it changes his data while the server makes
    // him.
    gamer.server.newcomers = [](_stPlayerData& player) {
        MakeRich(player);
        player.uCMLKillMonster = 9999;  // the level's boss may come at once
        player.uMoorBossChallengeTickets = 5;
        for (const auto& pet : player.arrPet) pet->ucPositionFlag = 0;  // alone he is too weak for the next one
    };
    gamer.EnterAsNewcomer();
}

TEST(Playthrough, BossesOfTheRoad) {
    Device device;
    device.Play([](Gamer& gamer) {
        Enter(gamer);
        Session& session = *gamer.server.Sessions().at(0);
        // Copied before the first fight: the victory is measured against it as level + 1, and the
        // way back as level - 9. At level 20 these are 21 and at most 11. The numbers are
        // unsigned, so it has to be at least 9.
        const uint level = session.Player().uMapLevel;
        gamer.Tap("Window(Fight)/Button(Boss)");
        gamer.Picture("boss_1_level");
        gamer.Tap("Dialog(LevelBoss)/Layer(Level)/Button(Challenge)");
        FightBoss(gamer, "boss_2_on_the_road");
        CloseResult(gamer, "boss_3_won");
        gamer.Until("the next level",
            [&] { return Player::Self()->GetPlayerData()->uMapLevel == level + 1 && guiManager::IsOpen(eUILoadingType); });
        gamer.StandOnTheRoad();

        guiManager::Open(eDlgBoss, eBossPersonal);
        gamer.Tap("Dialog(Boss)/List/CELL 101");
        gamer.Picture("boss_4_personal");
        gamer.Tap("Dialog(Boss)/Button(Challenge)");
        FightBoss(gamer, "boss_5_personal_fight");
        CloseResult(gamer, "boss_6_won");
        // The window is opened anew after the fight, so the row is picked again before the sweep.
        guiManager::Open(eDlgBoss, eBossPersonal);
        gamer.Tap("Dialog(Boss)/List/CELL 101");
        gamer.Tap("Dialog(Boss)/Button(Sweep)");
        CloseResult(gamer, "boss_7_swept");
        guiManager::HideWnd(eDlgBoss);

        // The action is handed to the server's session directly, without a tap in the client. Its
        // last value is a time 600 later than the server's own.
        session.Answer({actionC2SBossMeetVS, 3301, gamer.server.Now() + 600});  // somebody comes his way
        gamer.Tap("Window(Fight)/Button(MeetBoss)");
        gamer.Picture("boss_8_met");
        gamer.Tap("Dialog(LevelBoss)/Layer(Meet)/Button(Challenge)");
        gamer.Until("the boss", [] { return bool(Boss()); });
        // The boss gets his huge maximum before the wait, so that he outlasts it, and the hero
        // loses his only afterwards. That way there is a fight to see before the defeat.
        Boss()->SetMaxHP(9'000'000);
        gamer.Wait(3);
        Player::Self()->SetMaxHP(1);
        gamer.Until("his defeat", [] { return guiManager::IsOpen(eDlgRelive); });
        gamer.Picture("boss_9_lost");
        // His maximum of 1 was set by hand. The attributes are marked for a new calculation before
        // he is revived, so that he doesn't go on with a single point.
        Player::Self()->SetAttrNeedCalculate();
        gamer.Tap("Dialog(Relive)/Button (Confrim)");
        gamer.Until("monsters again",
            [] { return !guiManager::IsOpen(eDlgRelive) && !GameMapManager::Instance()->Ready4Boss() && Player::Self()->IsNotDead(); });

        guiManager::HideAllSystemWnd();  // he was sent to his companions
        gamer.Tap("Window(Fight)/Button(Boss)");  // the next one is too much for him
        // Read from the server's data before he goes back, as the base for the check at the end.
        const uint before = session.Player().uDiamonds;
        gamer.Tap("Dialog(LevelBoss)/Button(GOTO)");
        gamer.Picture("boss_9_way_back");
        gamer.Tap("Dialog(Common)/Button (Confrim2)");
        gamer.Until("an easier level",
            [&] { return Player::Self()->GetPlayerData()->uMapLevel <= level - 9 && guiManager::IsOpen(eUILoadingType); });
        gamer.StandOnTheRoad();
        // A lower bound: with 500 before, 600 passes and so does more, whatever else the road pays
        // meanwhile.
        EXPECT_GE(session.Player().uDiamonds, before + 100);
    });
}

TEST(Playthrough, BossesOfAll) {
    Device device;
    device.Play([](Gamer& gamer) {
        Enter(gamer);
        // A reference into the server's own world, so the lines below really change who holds the
        // boss.
        _stMoorBoss& taken = *gamer.server.world.fieldBosses.at(0);
        const auto rival = GetRivalCard(300);
        taken.idOwner = rival->idRole, taken.szName = rival->szName, taken.uOwnerTime = gamer.server.Now() - 1000, taken.uHp = 60000;
        // The owner was changed behind the client's back, so the client asks for the list again
        // before the window is opened.
        Network::Instance()->Request_World_Action(actionWCMoorBossInfo);
        const auto battle = [] { return GameActivityManager::Instance(); };
        // One way into each fight of this test: back to the road, wait until the window accepts a
        // click again, tap, then wait until the battle runs. The window must already exist,
        // because GetWnd is used without a test.
        const auto fight = [&](const char* button, const char* picture) {
            gamer.StandOnTheRoad();
            gamer.Until("he may ask again", [] { return !guiManager::GetWnd<guiBoss>()->IsClickTooEarly(); });
            gamer.Tap(button);
            gamer.Until("the fight",
                [&] { return battle()->IsPlaying() && battle()->GetPlayer() && battle()->GetPlayer()->GetAttackTarget(); });
            gamer.Wait(1);
            gamer.Picture(picture);
        };
        constexpr const char *field = "Dialog(Boss)/Layer(Moor)/Button(Challenge)", *world = "Dialog(Boss)/Layer(World)/Button(Challenge)";

        guiManager::Open(eDlgBoss, eBossField);
        gamer.See(field);
        gamer.Picture("boss_10_rival");
        fight(field, "boss_11_duel");
        // A rival holds the boss, so the first fight is a duel, and the one to weaken is the PvP
        // target instead of the boss.
        NearlyKill(battle()->GetPvPTarget());
        CloseResult(gamer, "boss_12_taken");
        fight(field, "boss_13_field");
        gamer.Tap("Window(Fight)/Button(Exit)");
        gamer.Tap("Dialog(Common)/Button (Confrim2)");
        CloseResult(gamer, "boss_14_left");
        fight(field, "boss_15_again");
        // The server's end closes the link in the middle of the fight. The wait below wants three
        // things: the hero out of the copy, a single session left, and that session playing again.
        gamer.server.Sessions().at(0)->connection.Close();
        gamer.Tap("Dialog(Reconnect)/Button (Confrim)");
        gamer.Until("the road", [&] {
            return !GameMapManager::Instance()->IsInGameCopy() && gamer.server.Sessions().size() == 1 &&
                   gamer.server.Sessions()[0]->isPlaying;
        });
        gamer.StandOnTheRoad();
        guiManager::Open(eDlgBoss, eBossField);
        gamer.Picture("boss_16_found_again");
        fight(field, "boss_17_last_fight");
        NearlyKill(Boss());
        CloseResult(gamer, "boss_18_won");
        gamer.StandOnTheRoad();
        gamer.Picture("boss_19_dead");

        guiManager::Open(eDlgBoss, eBossWorld);
        fight(world, "boss_20_world");
        gamer.Tap("Window(Fight)/btnWorldBossAddPower");
        // The client's own count has to reach 1 before he is struck down, so the answer to the
        // first button is in before the next step.
        gamer.Until("his courage", [] { return Player::Self()->GetPlayerData()->usWorldBossAddPowerTimes == 1; });
        NearlyKill(battle()->GetPlayer());
        gamer.See("Window(Fight)/WorldBoss/image(revive)");
        gamer.Picture("boss_21_fallen");
        gamer.Tap("Window(Fight)/btnWorldBossRevive");
        // He must be alive and have a target again before the boss is weakened, since the last
        // blow is to be his.
        gamer.Until("his return", [&] { return battle()->GetPlayer()->IsNotDead() && battle()->GetPlayer()->GetAttackTarget(); });
        NearlyKill(Boss());
        CloseResult(gamer, "boss_22_last_blow");
    });
}
