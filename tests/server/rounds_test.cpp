// What the kernel makes of rounds and kills.
#include "helpers.h"
#include "net/GameRounds.h"
#include "net/actions/Gear.h"
#include "net/actions/Road.h"

// Drives the client's keeping of rounds by hand: a test puts in a made-up round, names the
// monsters that fall, and compares what the client sent and what its world was told with the lines
// it expects. The made-up rounds carry spawn time 77, by which their reports are told from the
// traffic of the server's own rounds. Sent and World hand out what has come since they were last
// asked, so their place among the steps matters. The level rows are read before the hero enters;
// their ninth number is the count of kills a level needs, 6 on level 1 and 9 on level 5.
struct RoundsTest : ClientTest {
    void SetUp() override {
        ReadRows("cfg/maplevel", 40, {"1,1,1,0,1,1,0,0,6,1,1,1,1", "4,1,2,0,1,1,0,0,8,1,1,1,1", "5,2,1,0,1,1,0,0,9,1,1,1,1"});
        ReadRows("cfg/item", 37, {"2,2", "9,2"});
        Enter();
        TellRound();
        s_seen.world.clear();
    }
    // Every number in spawns makes one area with that many monsters: {3, 2} gives three, then two.
    // A monster is worth 40 experience, or none in a round of type eRTBossMeet.
    static Shared<_stRoundInfo> Round(uint type, std::initializer_list<uint> spawns) {
        auto round = std::make_shared<_stRoundInfo>();
        round->uType = type;
        round->uSpawnTime = 77;
        for (const uint count : spawns) {
            round->listAreaInfo.push_back(std::make_shared<_stAreaInfo>());
            for (uint i = 0; i < count; i++)
                round->listAreaInfo.back()->listSpawnInfo.push_back(
                    std::make_shared<_stSpawnInfo>(100001, 20, type == eRTBossMeet ? 0 : 40));
        }
        return round;
    }
    void Take(Shared<_stRoundInfo> round, uint uMapLevel = 1) { GameRounds::Instance().SetRoundGameInfo(round, 1, 1, uMapLevel); }
    void Kill(std::initializer_list<uint> spawns) {
        for (const uint spawn : spawns) GameRounds::Instance().OnKillAreaMonster(spawn);
    }
    std::vector<std::string> World() { return std::exchange(s_seen.world, {}); }
    // The server is heard first, so that what the client has just sent is among its requests. A
    // line reads action, area, mask of the fallen. A revive is let through whatever its uData3 is.
    std::vector<std::string> Sent() {  // of round progress, since the last call
        HearServer(*server);
        std::vector<std::string> sent;
        for (; _seen < server->Requests().size(); _seen++) {
            const ActionHeader& words = server->Requests()[_seen].action;
            if (words.uData3 == 77 || words.usAction == actionC2SRelive)
                sent.push_back(Format("{0}: {1}, {2}", {words.usAction, words.uData1, words.uData2}));
        }
        return sent;
    }
    size_t _seen = 0;
    using Lines = std::vector<std::string>;
};

TEST_F(RoundsTest, WhoHasFallenIsToldBeforeAnythingIsAskedFor) {
    Take(Round(eRTNormal, {3}));
    Net().Request_Action(actionC2SXPMode);
    Kill({1});
    Net().Request_Action(actionEquipDecomposeV2, std::vector<uint>{7});
    Net().Request_Action(actionC2SXPMode);
    // The bits add up: monster 1 gave mask 2, monster 0 makes it 3. The revive carries that mask,
    // so the request after it has nothing left to report.
    Kill({0});
    GameRounds::Instance().SendReviveAction();  // tells it itself
    Net().Request_Action(actionC2SXPMode);
    EXPECT_EQ(Sent(), (Lines{"19: 0, 2", "25: 0, 3"}));
}

TEST_F(RoundsTest, WhoHasFallenIsToldBeforeTheGameIsPutAway) {  // it may end there, and with it what they left
    Take(Round(eRTNormal, {3}));
    Kill({1});
    Engine::SetPaused(true);
    EXPECT_EQ(Sent(), Lines{"19: 0, 2"});
    Engine::SetFocus(true);
}

TEST_F(RoundsTest, WhoCallsABossTellsOfTheFallenWithIt) {  // or a level that comes of them would count their experience twice
    Take(Round(eRTNormal, {3}));
    Kill({1});
    EXPECT_EQ(GameRounds::Instance().GetUntoldExp(), 40u);
    // The mask 2 travels in the boss request itself, so the 40 experience counts as told and no
    // line of action 19 follows.
    Net().Request_Action_VSBOSS(actionC2SBossLevelVS, 0, 0, 2, 77);
    EXPECT_EQ(GameRounds::Instance().GetUntoldExp(), 0u);
    Net().Request_Action(actionC2SXPMode);
    EXPECT_EQ(Sent(), Lines{"20: 0, 2"});
}

TEST_F(RoundsTest, AreasFollowEachOtherAndTheLastAsksForMore) {
    EXPECT_EQ(GameRounds::Instance().GetCurrentLevelMonsterNeedCnt(), 6u);
    Take(Round(eRTNormal, {3, 2}));
    EXPECT_EQ(World(), Lines{"no boss"});
    // Monster 1 still stands, so GoOn stays in area 0; once he falls too, the same call moves on
    // to area 1.
    Kill({0, 2});
    GameRounds::Instance().GoOn();
    EXPECT_EQ(GameRounds::Instance().GetCurrentRoundAreaIndex(), 0u);
    Kill({1});
    GameRounds::Instance().GoOn();
    EXPECT_EQ(GameRounds::Instance().GetCurrentRoundAreaIndex(), 1u);
    EXPECT_EQ(Sent(), Lines{});
    Kill({1});
    GameRounds::Instance().TellAndGoOn();  // not done, but told
    EXPECT_EQ(GameRounds::Instance().GetCurrentRoundAreaIndex(), 1u);
    GameRounds::Instance().RequestNewRound();  // not yet
    // There is no monster 99 in this area, so he counts for nothing: three kills and then two
    // leave 6 - 5 = 1.
    Kill({0, 99});
    GameRounds::Instance().GoOn();
    EXPECT_FALSE(GameRounds::Instance().IsMoreRoundWaitingKill());
    EXPECT_EQ(GameRounds::Instance().GetCurrentLevelMonsterNeedCnt(), 1u);
    Kill({0});  // of nobody
    GameRounds::Instance().TellAndGoOn();
    EXPECT_EQ(Sent(), (Lines{"19: 1, 2", "19: 1, 3"}));
    // With the round done, asking for a new one tells the full mask 3 once more. While a monster
    // stood, the same call sent nothing.
    GameRounds::Instance().RequestNewRound();
    EXPECT_EQ(GameRounds::Instance().GetCurrentRoundAreaIndex(), 1u);
    EXPECT_EQ(Sent(), Lines{"19: 1, 3"});
    // The level's count begins afresh at 6 with the revive.
    GameRounds::Instance().SendReviveAction();
    EXPECT_EQ(GameRounds::Instance().GetCurrentLevelMonsterNeedCnt(), 6u);
    EXPECT_EQ(Sent(), Lines{"25: 1, 3"});
    EXPECT_EQ(World(), Lines{"no boss"});  // the server's next round
}

TEST_F(RoundsTest, ABossEndsHisRoundAndTheLevel) {
    Take(Round(eRTNormal, {3}));
    Kill({1});  // while the next round is on its way
    World();
    Take(Round(eRTBossMeet, {1}));
    // A boss round has a count of its own, here 1, which stands before what the level still needs.
    EXPECT_EQ(GameRounds::Instance().GetCurrentLevelMonsterNeedCnt(), 1u);
    GameRounds::Instance().EnterGameMap(false);  // back from a fight elsewhere: he is still due
    EXPECT_EQ(GameRounds::Instance().GetCurrentLevelMonsterNeedCnt(), 1u);
    Kill({0});
    EXPECT_EQ(World(), (Lines{"boss due", "scene 1-1", "boss 3 left 1 and 0", "no boss"}));
    // The kill made before the boss came is not carried over: 6 are due again, not 5.
    EXPECT_EQ(GameRounds::Instance().GetCurrentLevelMonsterNeedCnt(), 6u);

    Take(Round(eRTBossLevel, {1}));
    GameRounds::Instance().TellBossKill();  // the level goes on for a moment
    EXPECT_FALSE(GameRounds::Instance().IsBossKilled());
    // His death is told by TellBossKill and again by the kill, yet his things are left once: one
    // line of them and one chest.
    Kill({0});
    EXPECT_EQ(World(), (Lines{"boss due", "next level", "boss 2 left 2 and 100"}));
    EXPECT_EQ(Kernel().GetPlayerData()->arrGhostChestAmount[0], 1u);
    // Mask 2 is the lone kill of monster 1 in the first round. A boss stands alone in his area, so
    // his mask is 1.
    EXPECT_EQ(Sent(), (Lines{"19: 0, 2", "19: 0, 1", "19: 0, 1", "19: 0, 1"}));

    Take(Round(eRTNormal, {2}), 5);
    EXPECT_EQ(World(), (Lines{"level 5", "scene 2-1", "no boss"}));
    EXPECT_EQ(GameRounds::Instance().GetCurrentLevelMonsterNeedCnt(), 9u);
    Take(Round(eRTBossLevel, {1}), 5);
    GameRounds::Instance().TellBossKill();
    // The chest of level 5, scene 2-1, goes to the second slot; that of level 1, scene 1-1, went
    // to the first.
    EXPECT_EQ(Kernel().GetPlayerData()->arrGhostChestAmount[1], 1u);
}

TEST_F(RoundsTest, KillsOfEarlierVisitsCount) {
    const std::tuple<uint, uint> cases[] = {{0, 6}, {2, 4}, {6, 0}, {7, 6}};  // beyond the limit they count nothing
    for (const auto& [killed, need] : cases) {
        Kernel().GetPlayerData()->uCMLKillMonster = killed;
        GameRounds::Instance().EnterGameMap(true);
        EXPECT_EQ(GameRounds::Instance().GetCurrentLevelMonsterNeedCnt(), need) << killed;
    }
    // A boss who waits at the entry keeps his own count; that of the level follows.
    Kernel().GetPlayerData()->uCMLKillMonster = 2;
    Take(Round(eRTBossPersonal, {1}));
    GameRounds::Instance().EnterGameMap(true);
    EXPECT_EQ(GameRounds::Instance().GetCurrentLevelMonsterNeedCnt(), 1u);
    World();
    Kernel().GetPlayerData()->uCMLKillMonster = 99;  // enough for the level, but he lives
    GameRounds::Instance().CheckGameProgressWhenFirstEnterGame();
    EXPECT_EQ(World(), Lines{});
    Kill({0});
    // The 2 read on entering still hold, 6 - 2 = 4. Neither the 99 set afterwards nor the boss
    // himself counts for the level.
    EXPECT_EQ(GameRounds::Instance().GetCurrentLevelMonsterNeedCnt(), 4u);
}

TEST_F(RoundsTest, RoundsThatCanNotBePlayedChangeNothing) {
    Take(Round(eRTNormal, {2}));
    const auto before = GameRounds::Instance()._stGameRoundInfo;
    // Neither a round without areas nor one whose area is empty may replace the round in play,
    // since nobody in it could be killed to finish it.
    Take(Round(eRTNormal, {}));
    Take(Round(eRTBossLevel, {0}));
    EXPECT_EQ(GameRounds::Instance()._stGameRoundInfo, before);
    Take(Round(eRTNormal, {40}));
    // The mask has 32 bits. Monsters 0 to 31 fill it, and 32 to 39, who have no bit, must leave it
    // as it is.
    for (uint i = 0; i < 40; i++) GameRounds::Instance().OnKillAreaMonster(i);
    EXPECT_EQ(GameRounds::Instance().GetCurrentRoundAreaInfo()->uKillIDXMask, ~0u);
    Kernel().OnReconnectBegin();
    EXPECT_EQ(GameRounds::Instance().GetCurrentLevelMonsterNeedCnt(), 0u);
    EXPECT_TRUE(GameRounds::Instance()._stGameRoundInfo);  // it is settled by the first action after the reconnect
}
