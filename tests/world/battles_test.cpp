/*
 * Checks how a battle begins and what is told when it ends, against worked numbers. The first test
 * hands ready-made battles and ends to ReportOf and needs no tables. The second fills a
 * DataManager step by step, and the same call answers differently once its rows are there, so the
 * order of its lines matters. It releases the shared instance at the end, or its rows would reach
 * other tests.
 */
#include "app/Format.h"
#include "data/AdventureConfig.h"
#include "data/DataManager.h"
#include "data/GameTables.h"
#include "world/Battles.h"
#include <gtest/gtest.h>

using namespace game;

// What the server is told at the end of each kind: action, its three words, whether it was won.
TEST(Battles, ReportWhatCameOfThem) {
    const auto rival = std::make_shared<_stRoleInfo>();
    rival->idRole = 77;
    // Each battle gets the same rival and 1000 HP, even where the kind has no use for them, so the
    // rows differ only in kind and words.
    const auto battle = [&](ActivityType kind, uint word1, uint word2 = 0) {
        return Battle{.kind = kind, .opponent = rival, .words = {word1, word2}, .hp = 1000};
    };
    // Read by position: the first is false only for dead, the second true only for won, the third
    // true only for left, the fourth false only for late. The last is the HP the enemy has left.
    const BattleEnd won{true, true, false, true, 0}, dead{false, false, false, true, 400}, late{true, false, false, false, 400},
        left{true, false, true, true, 400};
    // A world boss is told the damage done, 1000 - 400 = 600, while Activ_MoorBoss is told the 400
    // that remain. Five zeros mean there is nothing to tell, as after a lost trial. For Activ_PVP
    // the first word chooses the action: 0 gives 128 with the rival's 77, and 1 gives 122 with the
    // outcome in its place.
    const struct {
        Battle battle;
        BattleEnd end;
        const char* report;
    } cases[] = {
        {battle(Activ_Trial, 12, 1), won, "92 12 1 0 1"},
        {battle(Activ_Trial, 12, 1), dead, "0 0 0 0 0"},
        {battle(Activ_WorldBoss, 0), dead, "115 600 0 0 0"},
        {battle(Activ_WorldBoss, 0), left, "115 600 0 0 0"},
        {battle(Activ_WorldBoss, 0), won, "115 1000 0 0 1"},
        {battle(Activ_WorldBoss, 0), {true, false, false, true, 1200}, "115 0 0 0 0"},  // never less than nothing
        {battle(Activ_Hunter, 0), won, "111 0 0 0 1"},
        {battle(Activ_Hunter, 0), dead, "0 0 0 0 0"},
        {battle(Activ_PVP, 0), won, "128 77 1 0 1"},
        {battle(Activ_PVP, 0), late, "128 77 0 0 0"},
        {battle(Activ_PVP, 0), left, "128 77 0 0 0"},
        {battle(Activ_PVP, 1), won, "122 1 0 0 1"},
        {battle(Activ_PVP, 1), dead, "122 0 0 0 0"},
        {battle(Activ_MoorPVP, 3101, 5), won, "209 3101 5 1 1"},
        {battle(Activ_MoorPVP, 3101, 5), late, "209 3101 5 0 0"},
        {battle(Activ_MoorBoss, 3101), won, "207 3101 1 0 1"},
        {battle(Activ_MoorBoss, 3101), left, "207 3101 0 400 0"},
        {battle(Activ_MoorBoss, 3101), late, "207 3101 0 400 0"},
        {battle(Activ_MaterialCopymap, 2, 3), won, "117 2 3 0 1"},
        {battle(Activ_MaterialCopymap, 2, 3), late, "0 0 0 0 0"},
        {battle(Activ_TrialTower, 1, 4), won, "223 1 4 0 1"},
        {battle(Activ_TrialTower, 1, 4), dead, "0 0 0 0 0"},
        {battle(Activ_UnderworldPVP, 2, 8), won, "225 2 8 0 1"},
        {battle(Activ_UnderworldPVP, 2, 8), late, "0 0 0 0 0"},
        {battle(Activ_UnderworldBoss, 2, 9), won, "225 2 9 0 1"},
        {battle(Activ_None, 0), won, "0 0 0 0 0"},
    };
    for (const auto& [battle, end, report] : cases) {
        const BattleReport told = ReportOf(battle, end);
        // The five values are joined into one text, so a failure shows the whole report at once.
        EXPECT_EQ(Format("{0} {1} {2} {3} {4}", {told.action, told.uData1, told.uData2, told.uData3, int(told.isWon)}), report)
            << "kind " << battle.kind;
    }
}

TEST(Battles, BeginWithWhatTheTablesSay) {
    const Ref<DataManager> data = SceneObject::Create("Tables")->Add<DataManager>();
    EXPECT_EQ(TowerBattle(0, 0).kind, Activ_None);  // nothing is there
    EXPECT_EQ(TowerBattle(99, 0).kind, Activ_None);
    EXPECT_EQ(MaterialBattle(1, 1).kind, Activ_None);
    AdventureConfig& adventures = data->Rows().adventure;
    // The boss lists name monsters that have no rows yet. A battle must find both the list and the
    // monster, so TowerBattle still answers Activ_None.
    adventures.vecTrialTowerBoss[1] = {4211, 4212};
    adventures.vecExpeditionBoss = {4301, 4302};
    adventures.vecExpeditionLevelScore = {100, 200};
    EXPECT_EQ(TowerBattle(1, 0).kind, Activ_None);  // nobody would stand there, and whoever left would have won
    for (const uint id : {4211, 4212, 4301, 4302, 4401}) {
        MonsterData monster;
        monster.id = id;
        data->Rows().monsters.push_back(monster);
    }
    EXPECT_EQ(TowerBattle(1, 0).idMonster, 4211u);
    EXPECT_EQ(TowerBattle(1, 9).idMonster, 4212u);  // past the last one: he stays
    EXPECT_EQ(ExpeditionBattle(3, 50, 1, 1000).power, 1300u);
    // Index 99 is past the two bosses, so the last one, 4302, is taken, as in the tower.
    EXPECT_EQ(ExpeditionBattle(0, 50, 99, 1000).idMonster, 4302u);
    const auto rival = std::make_shared<_stRoleInfo>();
    for (const Battle& duel : {Duel(rival, false), Duel(rival, true), UnderworldBattle(1, 2, rival)})
        EXPECT_EQ(duel.seconds, 180) << duel.kind;
    BossData boss;
    boss.id = 1, boss.idMonsterData = 4401;
    // The boss row points to monster 4401, which the loop above has added.
    data->Rows().bosses.arrBossData[eBTBossWorld].push_back(boss);
    EXPECT_EQ(WorldBossBattle(1000).seconds, 60);
    // Returns a pair, as pairs can be compared directly.
    const auto points = [](uint step, bool isAlive, uint seconds) {
        const Points p = ExpeditionPoints(step, isAlive, seconds);
        return std::pair(p.kills, p.time);
    };
    // Step 1 has the score 200. Alive after 30 seconds gives 200 for the kill and 200 - 30 = 170
    // for the time. After 250 seconds the time gives 0 and must not wrap round, being unsigned.
    // Dead, the kill gives 0 and the time 200.
    EXPECT_EQ(points(1, true, 30), std::pair(200u, 170u));
    EXPECT_EQ(points(1, true, 250), std::pair(200u, 0u));
    EXPECT_EQ(points(1, false, 250), std::pair(0u, 200u));
    DataManager::ReleaseInstance();
}
