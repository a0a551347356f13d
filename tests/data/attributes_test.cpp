/*
 * Checks sets of attributes: how they add up, stay within range and read as text, and how tables
 * turn into them. The table tests pass rows of {column, text} pairs to the fixture's Read and then
 * ask data for the result. An advancement draws on two tables, as its rows name the sets by id.
 */
#include "data/AdvancedConfig.h"
#include "data/RoleAttr.h"
#include "tables.h"

using namespace game;

TEST(RoleAttr, AddsSetsOfItsPowerFlag) {
    // A sum with flag 2 takes in every part, one with flag 1 just those that have flag 1 too.
    for (uint own : {1u, 2u})
        for (uint other : {0u, 1u, 2u}) {
            RoleAttr sum, part;
            sum.ucPowerFlag = own;
            part.ucPowerFlag = other;
            part.arrVal[eRAHP] = 100;
            part.arrPercent[eRAHP] = .5f;
            sum.Equip(part);
            EXPECT_EQ(sum.arrVal[eRAHP], own == 2 || other == 1 ? 100 : 0) << own << other;
        }
    RoleAttr sum, part;
    part.arrVal[0] = INT32_MAX;
    sum.Equip(part);
    sum.Equip(part);
    sum.Multiply(2);
    EXPECT_EQ(sum.arrVal[0], INT32_MAX);
    // What went over the limit is not remembered: the part was put on twice and doubled, yet
    // taking it off once leaves 0.
    sum.UnEquip(part);
    EXPECT_EQ(sum.arrVal[0], 0);
    // Putting on a row that isn't there has to be possible.
    sum.Equip(Row<const RoleAttr>());
    sum.arrVal = {7, -7};
    // 3.5 and -3.5 are both cut towards zero.
    sum.Multiply(.5f);
    EXPECT_EQ(sum.arrVal[0], 3);
    EXPECT_EQ(sum.arrVal[1], -3);
    EXPECT_EQ(sum.GetVal(0), 3);
    EXPECT_THROW(sum.GetVal(31), std::out_of_range);
}

TEST_F(TablesTest, DescribeAttributes) {
    RoleAttr attr;
    EXPECT_EQ(attr.GetDesc(), "");
    EXPECT_EQ(attr.GetValDesc(eRAHP, true), "0");
    EXPECT_EQ(attr.GetValDesc(eRAAttackSpeed, true), "0%");
    attr.arrVal[eRAHP] = 100;
    attr.arrPercent[eRAHPAP] = .2f;
    EXPECT_EQ(attr.GetValDesc(eRAHP, false), "100");
    // With true the bonus is counted in: 100 * (1 + .2).
    EXPECT_EQ(attr.GetValDesc(eRAHP, true), "120");
    // At most two decimals, without zeros at the end: 7.25 stays, 10.00 becomes 10, and 0.125
    // becomes 0.12.
    for (auto [fraction, want] : {std::pair(.125f, "12.5%"), {.0725f, "7.25%"}, {.1f, "10%"}, {.00125f, "0.12%"}}) {
        attr.arrPercent[eRADuntRate] = fraction;
        EXPECT_EQ(attr.GetValDesc(eRADuntRate, false), want);
    }
    // A value of zero leaves no words, so this one drops out of the description below.
    attr.arrPercent[eRADuntRate] = 0;
    data->ReadTable("cfg/gametext", "id\r\n116,Life,血量,\r\n133,Life bonus,血量加成,\r\n");
    EXPECT_EQ(attr.GetDesc(), "+<#17873D>100</color>Life +<#17873D>20%</color>Life bonus ");
}

TEST_F(TablesTest, FindAttributesByLevelOrFactor) {
    Read("cfg/attr", 41,
        {{{0, "1"}, {1, "x"}, {3, "8"}, {13, "3000"}, {39, "2000"}}, {{0, "31"}, {3, "7"}, {4, "0.5"}, {15, "0.25"}, {40, "6"}},
            {{0, "32"}, {3, "-9"}}});
    // Id 31 has a row, whose 7 is doubled. Id 30 has none, and the answer is row 32, two further
    // on, as 2.7 is cut to 2; its -9 is not multiplied.
    EXPECT_EQ(data->GetAttrFunData(31, 2).arrVal[0], 14);
    EXPECT_EQ(data->GetAttrFunData(30, 2.7f).arrVal[0], -9);
    EXPECT_EQ(data->GetAttrFunData(33, 1).id, 0u);
    EXPECT_EQ(data->GetAttrData(31)->arrPercent[eRADuntRate], .25f);
    EXPECT_EQ(data->GetAttrData(31)->uAttrQuality, 6u);
    // The first row holds the score of each attribute and can't be looked up as a set.
    EXPECT_FALSE(data->GetAttrData(1));
    EXPECT_EQ(data->GetAttrScore()[0], 8u);
    EXPECT_EQ(data->GetAttrScore()[eRAAttackSpeed], 3000u);
    EXPECT_EQ(data->GetAttrScore()[30], 2000u);
    EXPECT_EQ(log, std::vector<std::string>{});
}

TEST_F(TablesTest, SumUpAnAdvancement) {
    Read("cfg/attr", 41, {{{0, "5"}, {3, "100"}}, {{0, "6"}, {3, "3"}, {1, "1"}}, {{0, "7"}, {3, "1000"}}, {{0, "8"}, {3, "5000"}}});
    std::vector<TableRow> levels;
    // Ten stars make a step: row 10 is step 1 with star 10, row 11 is step 2 with star 1.
    for (int level = 0; level < 12; ++level)
        levels.push_back({{0, std::to_string(level + 1)}, {1, std::to_string(level / 10 + 1)}, {2, std::to_string(level % 10 + 1)},
            {3, "5"}, {7, "6"}, {10, level < 10 ? "0" : "3"}, {14, "2"}, {24, level == 0 ? "7" : "8"}, {31, "1"}, {32, "10"},
            {37, "view" + std::to_string(level + 1)}});
    Read("cfg/advanced_wing", 38, levels);
    const AdvancedConfig& wing = data->GetAdvancedConfig(eAdvancedWing);
    EXPECT_EQ(wing.eType, eAdvancedWing);
    EXPECT_EQ(wing.GetAdvancedData(11)->uStep, 2u);
    EXPECT_EQ(wing.GetAdvancedData(10)->uStar, 10u);
    EXPECT_FALSE(wing.GetAdvancedData(0) || wing.GetAdvancedData(13) || data->GetAdvancedConfig(eAdvancedMount).GetAdvancedData(1));
    EXPECT_EQ(wing.GetNextData(9)->uStar, 10u);
    EXPECT_FALSE(wing.GetNextData(10));  // the second step isn't open to anybody yet
    // Column 10 is first filled in row 11, which belongs to step 2. The second skill is never
    // unlocked, hence ~0u.
    EXPECT_EQ(wing.GetPassiveSkillUnlockStepLev(0), 2u);
    EXPECT_EQ(wing.GetPassiveSkillUnlockStepLev(1), ~0u);
    EXPECT_EQ(wing.GetPrefabs(10), "view10");
    EXPECT_EQ(wing.GetPrefabs(11), "");
    EXPECT_EQ(wing.GetPrefabs(0), "");

    const std::array<uint8_t, 4> none{}, second{2, 0, 0, 0}, beyond{200, 0, 0, 0};
    // Set 5 once and set 6 four times: 100 + 4 * 3.
    EXPECT_EQ(wing.GetTotalAttr(1, 4, none).arrVal[0], 112);
    // The 2 leads to the second row and its set 8: 100 + 5000. A number beyond the table, such as
    // 200, adds nothing.
    EXPECT_EQ(wing.GetTotalAttr(1, 0, second).arrVal[0], 5100);
    EXPECT_EQ(wing.GetTotalAttr(1, 0, beyond).arrVal[0], 100);
    EXPECT_EQ(wing.GetTotalAttr(99, 4, second).arrVal[0], 0);
    EXPECT_EQ(wing.GetTotalAttr(99, 4, second).ucPowerFlag, RoleAttr::POWER_FLAG_ALL);
}
