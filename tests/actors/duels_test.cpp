// What the arena and the underworld allow and give.
#include "actors/Duels.h"
#include "tables.h"

namespace game {

struct DuelsTest : WithTables {
    _stPlayerData data;
    DuelsTest() {
        // The first two ranges overlap from 5 to 10, and ranks from 101 to 1000 lie in none.
        tables.pvp.vecRankDayRewardRange = {{1, 10}, {5, 100}, {1001, 9999}};
        tables.pvp.vecRankDayRewardDropTable = {71, 72, 73};
        tables.pvp.vecRankMaxRewardRankCondition = {1000, 100, 1};
    }
};

TEST_F(DuelsTest, AWinWithoutAFightNeedsTwiceThePower) {
    // Twice 1u << 31 is 0 in 32 bits, so doubling his power there would let 10 win. Exactly twice
    // is enough, hence 0 against 0 wins.
    for (const auto& [mine, his, wins] : {std::tuple(200u, 100u, true), {199u, 100u, false}, {10u, 1u << 31, false}, {0u, 0u, true}})
        EXPECT_EQ(WinsAtOnce(mine, his), wins) << mine;
}

TEST_F(DuelsTest, TheFirstRangeOfARankPaysEachDay) {
    // Rank 10 fits two ranges and takes the first; 500 fits none and gets 0; rank 0 gets the last
    // reward.
    for (const auto& [rank, reward] : {std::pair(1u, 71u), {10u, 71u}, {11u, 72u}, {500u, 0u}, {0u, 73u}})
        EXPECT_EQ(GetArenaDayReward(rank), reward) << rank;
}

TEST_F(DuelsTest, BestRanksPayOnce) {
    using enum Gift;
    struct Case {
        uint16_t best;
        uint mask;
        std::array<Gift, 4> rewards;
        bool isDue;
    };
    // A best rank of 80 meets 1000 and 100 but not 1. Rank 0 meets nothing, though it is the
    // smallest number, and the fourth step has no condition.
    for (const Case& c : {Case{0, 0, {Closed, Closed, Closed, Closed}, false}, {1000, 0, {Due, Closed, Closed, Closed}, true},
             {80, 1, {Taken, Due, Closed, Closed}, true}, {1, 0b111, {Taken, Taken, Taken, Closed}, false}}) {
        data.usPVPRankMax = c.best, data.uPVPRewardMask = c.mask;
        for (uint step = 0; step < 4; ++step) EXPECT_EQ(GetBestRank(data, step), c.rewards[step]) << c.best << " " << step;
        EXPECT_EQ(IsBestRankDue(data), c.isDue) << c.best;
    }
}

}
