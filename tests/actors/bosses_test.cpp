// Which bosses may be fought now, and until when.
#include "actors/Account.h"
#include "actors/Challenges.h"
#include "actors/Claims.h"
#include "actors/Strength.h"
#include "data/MapLevelData.h"
#include "data/MissionData.h"
#include "data/SpecialActivityConfig.h"
#include "data/StoryMissionConfig.h"
#include "data/eLockType.h"
#include "net/eRankType.h"
#include "tables.h"

using namespace game;

namespace {

// The division cuts the time down to midnight UTC, and four hours later it is twelve o'clock in
// UTC+8.
constexpr uint Noon = 1'800'000'000 / 86400 * 86400 + 4 * 3600;  // in UTC+8

TEST(BossHours, BothEndsAreClosed) {
    BossConfig config;
    config.uBossWorldBeginHourInDay = 12, config.uBossWorldEndHourInDay = 13;
    // At noon sharp the hour has not opened, though nothing is left to wait; one second later it
    // is open with 3599 to go. At the closing second the wait runs to noon of the next day, 23
    // hours or 82800 seconds.
    const struct {
        uint now;
        bool isOpen;
        uint left;
    } cases[] = {{Noon, false, 0}, {Noon + 1, true, 3599}, {Noon + 3599, true, 1}, {Noon + 3600, false, 82800}, {Noon - 60, false, 60}};
    for (const auto& [now, isOpen, left] : cases) {
        const Span span = WorldBossHours(now, config);
        // The difference is unsigned; the cast turns the case before noon back into -60 for the
        // message.
        EXPECT_EQ(std::pair(span.isOpen, span.left), std::pair(isOpen, left)) << int(now - Noon);
    }
}

// Looks at the same boss in two ways, through the line that is shown and through what a click
// does, so that the two cannot drift apart unnoticed.
TEST(FieldBosses, EachStateAsItsOwnerAndOthersSeeIt) {
    constexpr uint now = Noon, me = 5, other = 6;
    BossConfig config;
    config.uBossMoorOwnerWaitingSecond = 60, config.uBossMoorChallengeLimitSecond = 180;
    BossData row;
    row.uReflashTimeSecond = 1800, row.uLiveTimeSecond = 3600;
    using enum FieldBoss::Line;
    using enum FieldClick;
    // What is left is counted from a different moment in each state: 3600 of life from the spawn,
    // 60 of the owner's turn from uOwnerTime, 1800 of absence from uRewardTime. A fight counts as
    // running for 10 seconds beyond its limit of 180, which is why 190 and 191 differ.
    const struct {
        const char* what;
        _stMoorBoss boss;
        FieldBoss::Line line;
        uint left;
        bool hasOwner, hasBar;
        FieldClick click;
    } cases[] = {{"fresh", {.uSpawnTime = now - 600, .uHp = NONE, .szName = {}}, Stays, 3000, false, false, Fight},
        {"nobody came", {.uSpawnTime = now - 3600, .uHp = NONE, .szName = {}}, Returns, 0, false, false, Fight},
        {"fought", {.uHp = 900, .idOwner = other, .uOwnerTime = now - 10, .uChallengeTime = now - 190, .szName = {}}, OthersWait, 50, true,
            true, Running},
        {"the fight must be over", {.uHp = 900, .idOwner = other, .uOwnerTime = now - 10, .uChallengeTime = now - 191, .szName = {}},
            OthersWait, 50, true, true, Duel},
        {"my turn", {.uHp = 900, .idOwner = me, .uOwnerTime = now - 10, .szName = {}}, OwnersTurn, 50, true, true, Fight},
        {"my turn is over", {.uHp = 900, .idOwner = me, .uOwnerTime = now - 60, .szName = {}}, OpenToDuels, 0, true, true, Fight},
        {"open to duels", {.uHp = 900, .idOwner = other, .uOwnerTime = now - 60, .szName = {}}, OpenToDuels, 0, true, true, Duel},
        {"killed", {.idOwner = me, .uOwnerTime = now - 10, .uRewardTime = now - 5, .szName = {}}, Returns, 1795, false, false, Dead},
        {"long ago", {.idOwner = me, .uRewardTime = now - 1801, .szName = {}}, Returns, 0, false, false, Dead}};
    for (const auto& c : cases) {
        const FieldBoss seen = LookAtField(c.boss, row, config, now, me);
        EXPECT_EQ(std::tuple(seen.line, seen.left, seen.hasOwner, seen.hasBar), std::tuple(c.line, c.left, c.hasOwner, c.hasBar)) << c.what;
        EXPECT_EQ(ClickOnField(c.boss, config, now, me), c.click) << c.what;
    }
}

// Tests write straight into data, which the opened account shares, and build the road level by
// level.
struct RoadBosses : WithTables {
    Account account;
    Shared<_stPlayerData> data = std::make_shared<_stPlayerData>();
    RoadBosses() {
        data->MakeRecords();
        account.Open(data);
    }
    // Call it for levels in rising order from 1. The boss id contains the level, so an expected id
    // can be worked out from the level alone.
    void Level(uint level, uint power, uint idReward, bool hasBoss) {
        MapLevelData row;
        row.uLevel = level, row.uLevelLimitPower = power, row.idBossFixLevelReward = idReward;
        row.arrMonster[MapLevelData::eMLIBoss].id = hasBoss ? MapLevelData::BossBegin + level : 0;
        tables.mapLevels.push_back(row);
    }
};

TEST_F(RoadBosses, TheNextOneAndTheFirstVictoryThatPays) {
    // Behind the last one the road ends.
    const struct {
        uint reward;
        bool hasBoss;
    } levels[] = {{71, true}, {0, false}, {73, false}, {74, true}, {0, true}, {76, false}, {77, true}};
    for (uint i = 0; i < std::size(levels); ++i) Level(i + 1, 0, levels[i].reward, levels[i].hasBoss);
    // The boss is looked for from the level where the player stands: from 2 the next one is at 4,
    // two ahead. The reward goes by the highest level reached instead, so standing at 1 gives 1 or
    // 4 depending on the record. A 0 means that no reward is left.
    const struct {
        uint at, reached, boss, ahead, rewardLevel;
    } cases[] = {{1, 1, 1, 0, 1}, {2, 2, 4, 2, 4}, {4, 4, 4, 0, 4}, {5, 5, 5, 0, 6}, {6, 6, 7, 1, 6}, {7, 7, 7, 0, 0}, {1, 4, 1, 0, 4},
        {3, 7, 4, 1, 0}};
    for (const auto& [at, reached, boss, ahead, rewardLevel] : cases) {
        data->uMapLevel = at, data->arrAchievementData[eATMapMaxLevel] = reached;
        const LevelBoss next = GetNextBoss(*data);
        EXPECT_EQ(next.idMonster, boss ? MapLevelData::BossBegin + boss : 0) << at;
        EXPECT_EQ(next.ahead, ahead) << at;
        EXPECT_EQ(next.rewardLevel, rewardLevel) << at << " after " << reached;
    }
}

TEST_F(RoadBosses, TheWayBackLeadsToWhereHeIsStrongEnough) {
    for (uint level = 1; level <= 30; ++level) Level(level, level * 100, 0, true);
    // The start is the lower of the present level and the highest one the power suffices for, and
    // the way leads six levels below it, though not below 1. A power of 1700 suffices for level
    // 17, so the target is 11, nine levels back from 20.
    const struct {
        uint at, power, levels, target;
    } cases[] = {{20, 2500, 6, 14}, {20, 1700, 9, 11}, {20, 1600, 10, 10}, {20, 0, 20, 1}, {3, 0, 3, 1}, {1, 0, 1, 1}};
    for (const auto& [at, power, levels, target] : cases) {
        const GoBack back = GetGoBack(at, power);
        EXPECT_EQ(std::pair(back.levels, back.target), std::pair(levels, target)) << at << " " << power;
    }
}

TEST_F(RoadBosses, WhoGoesBackKeepsWhatHeHadReached) {
    tables.game.arrLock_Condition[eLTHome] = {0, 30};
    // The third and fourth steps go back to 12 and 13 after 30 was reached. What was opened stays
    // open, and mission, rank and activity must agree on 30.
    for (const auto& [level, reached] : {std::pair(29u, 29u), {30, 30}, {12, 30}, {13, 30}}) {
        account.EnterMapLevel(level);
        EXPECT_EQ(account.IsOpen(eLTHome), reached == 30) << level;
        EXPECT_EQ(data->arrChapterSubMissionData[eSMTypeMapLevel], reached) << level;
        EXPECT_EQ(GetRankKey(eRTMapLevelRank, *data), reached) << level;
        EXPECT_EQ(GetActivityValue(account, eSUATMapLevel), reached) << level;
    }
}

TEST_F(RoadBosses, PersonalOnes) {
    tables.bosses.uBossPersonalPerdayLimitTimes = 2;
    // Bit 7: beaten before.
    const struct {
        uint id, level, vip;
        uint8_t today;
        PersonalBoss state;
    } cases[] = {{1, 10, 0, 0x02, PersonalBoss::Done}, {2, 20, 0, 0x00, PersonalBoss::LevelTooLow}, {3, 10, 0, 0x00, PersonalBoss::Fight},
        {4, 10, 0, 0x81, PersonalBoss::Sweep}, {5, 10, 3, 0x00, PersonalBoss::VipTooLow}, {6, 10, 1, 0x01, PersonalBoss::Fight}};
    data->uLevel = 15, data->ucVipLevel = 1;
    for (const auto& c : cases) {
        BossData row;
        row.id = c.id, row.uType = eBTBossPersonal, row.uOpenLimitLevelOrMapLevel = c.level, row.uSpecailVipLimit = c.vip;
        row.uPersonalBossIdx = c.id, row.uSweepFightNeedVipLev = 1;
        // The day's record is found by uPersonalBossIdx, which is set equal to the id here.
        data->arrBossPersonalTodayTime[c.id] = c.today;
        EXPECT_EQ(LookAtPersonal(account, row), c.state) << c.id;
        EXPECT_EQ(IsPersonalBossDue(account, row), c.state == PersonalBoss::Fight || c.state == PersonalBoss::Sweep) << c.id;
        tables.bosses.arrBossData[eBTBossPersonal].push_back(row);
    }
    // The two with a VIP limit lead, then the one to fight and the one to sweep, then the one
    // whose level is too high; the one that is done for today comes last.
    EXPECT_EQ(PersonalBosses(account), (std::vector<uint>{5, 6, 3, 4, 2, 1}));
}

}
