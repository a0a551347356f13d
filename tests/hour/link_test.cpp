// The server goes away in the middle of a fight, and comes back.
#include "../playthrough/Newcomer.h"
#include "actors/Monster.h"
#include "data/GameTables.h"
#include "engine/device.h"
#include "net/actions/Challenges.h"
#include "net/actions/Duels.h"
#include "records.h"
#include "server/RichHero.h"
#include "server/Rivals.h"
#include "server/Rounds.h"
#include "ui/framework/guiManager.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"
#include <bit>

using namespace game;

static Ref<GameMapManager> Map() { return GameMapManager::Instance(); }
static Ref<GameActivityManager> Fights() { return GameActivityManager::Instance(); }

// On the road this is the boss alone, so it is empty without one; in a copy a rival comes before
// the nearest enemy. Empty also means that nobody is left, which ends the killing in the test.
static Ref<Role> Enemy() {  // the next one who lives
    if (!Map()->IsInGameCopy()) return Map()->GetLiveBoss();
    if (!Fights()->IsPlaying()) return {};
    const Ref<Role> rival = Fights()->GetPvPTarget();
    return rival ? rival : Fights()->GetNearestTarget(Fights()->GetPlayer());
}

// The permission is written into the server's role before the client starts, as no request is made
// for it here. Without one, an empty header is granted.
static void Begin(Session& session, const Battle& battle, const ActionHeader& granted = {}) {
    session.role->fights.Grant(granted);
    Fights()->Start(battle);
}

// What the server has written down of each kind, and by how much that rises: if the last enemy falls as he taps "Reconnect", and if he
// taps it before. Those that cost something give it back here without having taken it; bosses go on without him.
static constexpr struct {
    const char* name;
    void (*begin)(Session&);
    // Reads the server's stored role, not the client's copy, as it is the server's count that may
    // not rise twice.
    uint (*written)(const StoredRole&);
    // The expected difference after the reconnect. The world boss has -1 in both cases: from 2 to
    // 1 when won, then to 0 when left.
    int won, left;
} s_fights[] = {
    {"trial", [](Session& s) { Begin(s, TrialBattle(s.Player().usTrialStep)); },
        [](const StoredRole& role) -> uint { return role.data->usTrialTodayTimes; }, 1, 0},
    {"tower", [](Session& s) { Begin(s, TowerBattle(0, s.Player().arrTrialTowerTodayStep[0])); },
        [](const StoredRole& role) -> uint { return role.data->arrTrialTowerTodayStep[0]; }, 1, 0},
    {"dungeon", [](Session& s) { Begin(s, MaterialBattle(1, 1)); },
        [](const StoredRole& role) -> uint { return role.data->arrMaterialCopymapTodayTimes[1]; }, 1, 0},
    {"expedition", [](Session& s) { Begin(s, ExpeditionBattle(s.Player().ucExpeditionTodayStep, ~0u, 0, 100)); },
        [](const StoredRole& role) -> uint { return role.data->ucExpeditionTodayStep; }, 1, 0},
    {"duel in the mist", [](Session& s) { Begin(s, UnderworldBattle(1, s.Player().ucUnderWorldTodayStep, GetRival(900))); },
        [](const StoredRole& role) -> uint { return role.data->ucUnderWorldTodayStep; }, 1, 0},
    {"boss in the mist", [](Session& s) { Begin(s, UnderworldBattle(1, 9, {})); },
        [](const StoredRole& role) -> uint { return role.data->ucUnderWorldTodayStep; }, 1, 0},
    {"survival", [](Session& s) { SendRound(s, eRTSurvival); },
        [](const StoredRole& role) {
            // Adds up the bits set in the kill masks of earlier survival rounds: a mask of 31 has
            // five, which is the 5 expected when won.
            uint paid = 0;
            for (const auto& round : role.earlier)
                if (round->uType == eRTSurvival) paid += uint(std::popcount(round->listAreaInfo[0]->uKillIDXMask));
            return paid;
        },
        5, 0},
    {"boss of the road",
        [](Session& s) {
            // Client and server keep a count of their own, so both are raised before the boss is
            // called.
            s.Player().uCMLKillMonster = Me()->uCMLKillMonster = 9999;
            Newcomer::CallBoss();
        },
        [](const StoredRole& role) { return role.data->uMapLevel; }, 1, 0},
    {"arena", [](Session& s) { Begin(s, Duel(GetRival(900), false), {actionPVPChallenge, FIRST_RIVAL + 900, s.server.Now(), 900}); },
        [](const StoredRole& role) -> uint { return role.data->usPVPTickets; }, 0, 1},
    {"world arena", [](Session& s) { Begin(s, Duel(GetRival(900), true), {actionWPVPChallengeReq, FIRST_RIVAL + 900, s.server.Now()}); },
        [](const StoredRole& role) -> uint { return role.data->usWPVPTickets; }, 0, 1},
    {"world boss", [](Session& s) { Begin(s, WorldBossBattle(400000), {actionWorldBossWantKill}); },
        [](const StoredRole& role) -> uint { return role.data->ucBossWorldTodayTime; }, -1, -1},
    {"field boss", [](Session& s) { Begin(s, FieldBossBattle(3101, ~0u), {actionMoorBossWantKill, 3101}); },
        [](const StoredRole& role) { return role.data->uMoorBossChallengeTickets; }, 1, 1},
    {"duel for a field boss", [](Session& s) { Begin(s, FieldDuel(GetRival(900), 3101, 0), {actionMoorBossChallenge, 3101}); },
        [](const StoredRole& role) { return role.data->uMoorBossChallengeTickets; }, 1, 1},
};

TEST(Hour, WhatIsWonWhileTheServerIsAwayCountsOnce) {
    Device device(Device::Off);
    device.Play([](Gamer& gamer) {
        gamer.server.newcomers = [](_stPlayerData& hero) {
            MakeRich(hero);
            // One hero goes through the whole table, so its order matters: the won duel takes step
            // 8 to 9, the left one keeps it, and the boss in the mist is begun at 9.
            hero.ucUnderWorldTodayType = 1, hero.ucUnderWorldTodayStep = 8;
            // Enough for two world boss fights, as both take one.
            hero.ucBossWorldTodayTime = 2;
        };
        gamer.EnterAsNewcomer();
        for (const auto& fight : s_fights)
            for (const bool isWon : {true, false}) {
                SCOPED_TRACE(std::string(fight.name) + (isWon ? ", won" : ", left"));
                gamer.Until("enemies", [] {
                    return !Map()->IsInGameCopy() && !guiManager::IsOpen(eUILoadingType) && !guiManager::IsOpen(eUICloud) &&
                           Hero()->GetAttackTarget();
                });
                // Signed, since a counter may go down. Read before the fight begins, so that what
                // starting it costs is part of the difference.
                const int before = int(fight.written(*Playing(gamer)->role));
                fight.begin(*Playing(gamer));
                gamer.Until("the enemy", [] { return bool(Enemy()); });
                const Ref<Role> hero = Map()->IsInGameCopy() ? Fights()->GetPlayer() : Hero();
                // The circle may leave out the hero or his enemy, so both are added; being there
                // twice changes nothing. 2000000000 still fits a signed 32-bit number.
                auto fighters = Fights()->GetFixCountTargetsInCircle(true, 0, hero->GetPosition(), 100, false);
                fighters.insert(fighters.end(), {hero, Enemy()});
                for (const Ref<Role>& one : fighters) one->SetMaxHP(2'000'000'000);  // nobody falls by himself
                gamer.Until("blows", [] { return !Map()->IsInGameCopy() || Fights()->GetTotalBattleSec() > 1; });

                gamer.StopServer();
                // Kept so that the tap can follow the killing with no wait in between; looking for
                // the button again could let the client settle the victory first.
                const Ref<SceneObject> reconnect = gamer.See("Dialog(Reconnect)/Button (Confrim)");
                gamer.Wait(.3);
                while (isWon && Enemy()) Enemy()->AddHp(-Enemy()->GetHp());
                EXPECT_TRUE(Input::Tap(reconnect->Path()));
                gamer.See("Dialog(Common)/Button (Confrim)");  // nobody is there
                EXPECT_FALSE(guiManager::IsOpen(eDlgCommonShow)) << "the end of the fight covers it";
                // The first tap found no server. The next comes after it is back, and goes to the
                // dialog that the failed try has left.
                gamer.StartServer();
                gamer.Tap("Dialog(Common)/Button (Confrim)");
                gamer.StandOnTheRoad();
                ExpectSameRecord(gamer, "on the road again");
                // A second booking of the same victory would show here: the dungeon would rise by
                // 2 instead of 1.
                EXPECT_EQ(int(fight.written(*Playing(gamer)->role)) - before, isWon ? fight.won : fight.left);
                gamer.CloseResults();
            }
    });
}
