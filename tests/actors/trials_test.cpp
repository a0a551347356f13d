// Where a hero stands in the trials, and which towers are open to him.
#include "actors/Account.h"
#include "actors/Challenges.h"
#include "data/AdvancedConfig.h"
#include "data/eLockType.h"
#include "tables.h"

using namespace game;

namespace {

// Unix time starts on a Thursday at midnight UTC. 316800 seconds are 88 hours, which leads to
// Sunday 16:00 UTC, and that is Monday 00:00 in UTC+8. Whole weeks on top keep the weekday.
constexpr uint DAY = 86400, MONDAY = 316800 + 2000 * 7 * DAY;  // its first second, UTC+8

struct TrialsTest : WithTables {
    // Must stay above the reference: MakeAccount opens the record in this account while the
    // reference is being set, and the account has to exist by then.
    Account account;
    _stPlayerData& data;
    AdventureConfig& config = tables.adventure;

    TrialsTest() : data(*MakeAccount()) {
        config.uTrialLevelMax = 3, config.uTrialPerdayTimes = 10;
        config.vecTrialLevelLimitPlayerLevel = {10, 20, 30};
        config.uTrialTowerMaxlLevel = 3;
        config.vecTrialTowerCondition = {1, 2, 3};
        config.vecTrialTowerOpenWeekday = {std::vector<uint>{0, 1, 2, 3, 4, 5, 6}, {3}, {}};
        for (AdvancedConfig& line : tables.advanced) line.uAdvancedStarsPerStep = 10;
    }
    Shared<_stPlayerData> MakeAccount() {
        const auto record = std::make_shared<_stPlayerData>();
        record->MakeRecords();
        account.Open(record);
        return record;
    }
};

// Five steps make a level, so 7 passed means level 1, step 2. If the hero is too weak for that
// level, he gets the last step of the one before: 5 passed at level 19 falls short of 20 and gives
// {0, 4}.
TEST_F(TrialsTest, TheNextStepIsChosenOrTheLastOneThatHeCouldWin) {
    struct {
        uint passed, level;
        TrialStep at;
    } cases[] = {
        {0, 10, {0, 0}}, {0, 1, {0, 0}},   // too weak for the first: there is none before it
        {7, 20, {1, 2}}, {5, 19, {0, 4}},  // the next level asks for more
        {14, 30, {2, 4}}, {15, 30, {2, 0}}, {15, 25, {1, 4}},  // all is passed
    };
    for (const auto& [passed, level, at] : cases) {
        data.usTrialStep = uint16_t(passed), data.uLevel = level;
        const TrialStep step = GetTrialStep(account);
        EXPECT_EQ(std::pair(step.level, step.step), std::pair(at.level, at.step)) << passed << " passed at level " << level;
    }
    // More tries than allowed, 12 of 10, leave 0 and do not wrap around in unsigned numbers.
    for (const auto& [today, left] : {std::pair(0, 10u), {9, 1u}, {10, 0u}, {12, 0u}}) {
        data.usTrialTodayTimes = uint16_t(today);
        EXPECT_EQ(TrialTimesLeft(account), left);
    }
}

// While a tower is open, left runs to the end of the day; while it is closed, to the next open
// day. Day 0 is Sunday, so from Saturday it is 4 days to Wednesday. Without any day the count goes
// to a week after this midnight.
TEST_F(TrialsTest, TowersOpenOnTheirDays) {
    const std::vector<uint> everyDay{0, 1, 2, 3, 4, 5, 6}, sunday{0}, wednesdayAndFriday{3, 5};
    struct {
        std::vector<uint> days;
        uint now;
        bool isOpen;
        uint left;
    } cases[] = {
        {everyDay, MONDAY, true, DAY}, {everyDay, MONDAY + DAY - 1, true, 1}, {sunday, MONDAY - 1, true, 1},
        {sunday, MONDAY, false, 6 * DAY}, {sunday, MONDAY + 60, false, 6 * DAY - 60}, {wednesdayAndFriday, MONDAY + DAY, false, DAY},
        {wednesdayAndFriday, MONDAY + 3 * DAY, false, DAY}, {wednesdayAndFriday, MONDAY + 5 * DAY, false, 4 * DAY},
        {{}, MONDAY + 100, false, 7 * DAY - 100},  // never
    };
    for (const auto& [days, now, isOpen, left] : cases) {
        const Span day = TowerDay(now, days);
        EXPECT_EQ(day.isOpen, isOpen) << now - MONDAY;
        EXPECT_EQ(day.left, left) << now - MONDAY;
    }
}

// Each floor asks for the next step of the system, and a step has ten stars: 10 stars are still
// step 1, the 11th begins step 2 and opens the second floor.
TEST_F(TrialsTest, ATowerAsksForItsSystemFloorByFloor) {
    using enum TowerOffer;
    struct {
        uint floors, stars;
        TowerOffer offer;
    } cases[] = {{0, 0, Upgrade}, {0, 1, Challenge}, {1, 10, Upgrade}, {1, 11, Challenge}, {2, 21, Challenge}, {3, 21, Done}};
    for (const auto& [floors, stars, offer] : cases) {
        data.arrTrialTowerTodayStep[eAdvancedMount] = uint8_t(floors), data.arrAdvanced[eAdvancedMount]->usLevel = uint16_t(stars);
        EXPECT_EQ(GetTowerOffer(account, eAdvancedMount, MONDAY), offer) << floors << " floors with " << stars << " stars";
        EXPECT_EQ(IsTowerDue(account, eAdvancedMount, MONDAY), offer == Challenge);
    }
    // The second list of weekdays holds only 3, Wednesday, so this tower is shut on a Monday.
    EXPECT_EQ(GetTowerOffer(account, eAdvancedWing, MONDAY), Closed);

    // The last case above left this tower at 3 floors of 3, which the next two lines rely on.
    EXPECT_EQ(ChooseTower(account, MONDAY), eAdvancedMount);              // climbed, but open
    EXPECT_EQ(ChooseTower(account, MONDAY + 2 * DAY), eAdvancedWing);     // where floors are left
    // Locks each tower by a level out of reach; eAdvancedTypeMax then stands for none.
    for (uint type = 0; type < eAdvancedTypeMax; ++type) tables.game.arrLock_Condition[eLTTrialTowerMount + type] = {99, 0};
    EXPECT_EQ(ChooseTower(account, MONDAY), eAdvancedTypeMax);
}

}
