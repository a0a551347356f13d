/*
 * Checks conversions to integers where a plain cast would be undefined or wrap, and the rounding
 * of shares and percentages.
 */
#include "app/Number.h"
#include <gtest/gtest.h>

using namespace game;

TEST(Number, StaysDefinedAtItsLimits) {
    EXPECT_EQ(Whole(-2.9), -2);
    EXPECT_EQ(Whole(1e20), INT32_MAX);
    EXPECT_EQ(Whole(-1e20), INT32_MIN);
    EXPECT_EQ(Whole(NAN), 0);
    EXPECT_EQ(Whole<uint32_t>(-5), 0u);
    EXPECT_EQ(Whole<uint32_t>(4294967295.0), UINT32_MAX);
    EXPECT_EQ(Limit(int64_t(INT32_MAX) * 3), INT32_MAX);
    EXPECT_EQ(Limit<uint32_t>(int64_t(-1)), 0u);
    EXPECT_EQ(HalfToEven(2.5), 2);
    EXPECT_EQ(HalfToEven(3.5), 4);
    const struct {
        int value;
        float share;
        // 30500 * .534 is 16287, which leaves 14213.
        int left;
    } cases[] = {{100, .6f, 40}, {30500, .534f, 14213}, {INT32_MAX, .5f, INT32_MAX / 2}, {7, 1, 0}, {7, 0, 7}};
    for (const auto& [value, share, left] : cases) EXPECT_EQ(WithoutShare(value, share), left) << value;
    // .59f lies a little below .59, so cutting would give 58; 12.5 goes to the even 12.
    for (const auto& [share, percent] : {std::pair(.59f, 59u), {.15f, 15u}, {.125f, 12u}, {1.1f, 110u}, {-.1f, 0u}})
        EXPECT_EQ(Percent(share), percent) << share;
}
