/*
 * Feeds small tables written by hand to the data manager and checks what its lookups make of them:
 * which rows count, how cells are split and what a missing key gives. Read takes a table's name,
 * its number of columns and rows of {column, text} pairs; where a column is named twice, the later
 * text wins. Then data answers the questions, and log shows the complaints about cells. Some
 * tables refer to others, so the order of the reads within a test matters. One sheet often holds
 * several lists side by side, each with an end of its own.
 */
#include "data/AISkillData.h"
#include "data/AdventureConfig.h"
#include "data/BossConfig.h"
#include "data/DropTable.h"
#include "data/ItemData.h"
#include "data/MapLevelData.h"
#include "data/MarketConfig.h"
#include "data/MissionData.h"
#include "data/PetConfig.h"
#include "data/ProfessionData.h"
#include "data/RouletteConfig.h"
#include "data/ShopData.h"
#include "data/SkinConfig.h"
#include "data/SpecialActivityConfig.h"
#include "data/StatusData.h"
#include "data/StoryMissionConfig.h"
#include "tables.h"

using namespace game;

using Ids = std::vector<uint>;

TEST_F(TablesTest, ShowEachKindOfRewardOnce) {
    const auto item = [](const char* id, const char* type, const char* kind) { return TableRow{{0, id}, {1, type}, {2, kind}}; };
    Read("cfg/item", 37,
        {item("31013", "1", "1"), item("31023", "1", "1"), item("31024", "1", "1"), item("41013", "1", "6"), item("41023", "1", "6"),
            item("1201", "2", "3"), item("1211", "2", "3"), item("50", "2", "2"), item("51", "2", "1")});
    Read("cfg/dropgroup", 23, {{{0, "100001"}, {2, "31023"}, {3, "31024"}, {21, "1211"}}});
    // From column 1 on, each entry is a chance, an item and an amount. Chances are out of 10000,
    // so 9999 makes the second row random. Its item 100001 is the group read above, while 100002
    // has none.
    Read("cfg/droptable", 32,
        {{{0, "1"}, {1, "10000"}, {2, "31013"}, {3, "2"}, {4, "5"}},
            {{0, "2"}, {1, "9999"}, {2, "31013"}, {3, "2"}, {5, "100001"}, {6, "4"}, {8, "100002"}, {11, "41013"}, {14, "41023"},
                {17, "1201"}, {18, "7"}, {20, "1201"}}});
    const auto fixed = data->GetDropTableData(1), random = data->GetDropTableData(2);
    EXPECT_FALSE(fixed->isRandomReward());  // an empty entry has no chance
    EXPECT_TRUE(random->isRandomReward());
    // 31013 and the group's 31023 pass for the same kind, and the first one stays. 31024 is
    // another, and 41013 and 41023 both stay. The group that doesn't exist adds nothing, and 1201
    // is shown once though it is listed twice.
    EXPECT_EQ(random->GetNotRepeatItemList(), (Ids{31013, 31024, 1211, 41013, 41023, 1201}));
    EXPECT_EQ(fixed->GetViewItemIdByIndex(0), 31013u);
    // Indexes past the end and below zero both give 0; the three are added up to check them at
    // once.
    EXPECT_EQ(fixed->GetViewItemIdByIndex(10) + random->GetViewItemIdByIndex(6) + random->GetViewItemIdByIndex(-1), 0u);
    EXPECT_EQ(fixed->GetViewItemOverlayByIndex(0, false), 2u);
    // With false, a random reward keeps its amount to itself.
    EXPECT_EQ(random->GetViewItemOverlayByIndex(0, false), 0u);
    // An item has the amount of the entry that brought it in first: 1201, at index 5, has the 7 of
    // its first entry, not the empty cell of its second.
    for (auto [idx, count] : {std::pair(0, 2u), {1, 4u}, {2, 4u}, {5, 7u}, {6, 0u}})  // two of them come from one group
        EXPECT_EQ(random->GetViewItemOverlayByIndex(idx, true), count) << idx;

    EXPECT_EQ(data->GetPetFriendlyItem(0)->id, 50u);
    EXPECT_EQ(data->GetPetExpItem(0)->id, 51u);
    EXPECT_FALSE(data->GetPetExpItem(1));
    EXPECT_EQ(data->GetItemData(41013)->GetAdvancedEquipmentType(), 0u);
    EXPECT_EQ(data->GetItemData(31013)->GetAdvancedEquipmentPosition(), 4u);
}

TEST_F(TablesTest, OfferTheBoxOfTheDay) {
    Read("cfg/giftbox", 41,
        {{{0, "1"}, {1, "7"}, {5, "a"}, {15, "1;2"}, {30, "2"}, {31, "10"}}, {{0, "2"}, {1, "7"}, {5, "b"}, {15, "3"}, {31, "20"}}});
    EXPECT_EQ(data->GetGiftBoxByTypeAndWeekdayLimit(7, 3)->id, 2u);
    // Day 5 is in neither box's list, and the first box of the type is offered instead of none.
    EXPECT_EQ(data->GetGiftBoxByTypeAndWeekdayLimit(7, 5)->id, 1u);
    EXPECT_FALSE(data->GetGiftBoxByTypeAndWeekdayLimit(8, 3));
    EXPECT_EQ(data->GetGiftBoxByProductID("b")->id, 2u);
    // Read down the column, one number from each row.
    EXPECT_EQ(data->GetMarketConfig().vecPasscardStepScoreNeed, (Ids{10, 20}));
}

TEST_F(TablesTest, SellAtRisingPrices) {
    Read("cfg/shop", 15,
        {{{0, "5"}, {2, "1"}, {5, "3"}, {6, "9"}, {11, "10;20;50"}}, {{0, "6"}, {2, "1"}, {6, "99"}, {11, "1"}}, {{0, "5"}, {11, "7"}}});
    const auto goods = data->GetShopDataByTypeIdx(1, 3, 0);
    EXPECT_EQ(goods->GetPrice(5), 50u);
    // The price rises with what was bought before and stays at the last one: after one purchase
    // three more cost 20 + 50 + 50.
    EXPECT_EQ(goods->GetPrices(1, 3), 120u);
    // The sum would be far beyond 32 bits and stops at the highest value instead of wrapping to a
    // low price.
    EXPECT_EQ(goods->GetPrices(0, 4000000000), ~0u);
    // Columns 5 and 6 bound the player's level: 3 to 9 for shop 5, 0 to 99 for shop 6. At level 2
    // one is open, and at level 10 index 0 is therefore shop 6.
    EXPECT_EQ(data->GetShopAmountByType(1, 2), 1u);
    EXPECT_EQ(data->GetShopDataByTypeIdx(1, 10, 0)->idShop, 6u);
    EXPECT_FALSE(data->GetShopDataByTypeIdx(1, 10, 1));
    EXPECT_EQ(data->GetShopData(5)->eType, 0u);  // the lower kind first
}

TEST_F(TablesTest, KnowVipLevelsFromZero) {
    // Asked before the table is read, when there is no last day to fall back on.
    EXPECT_EQ(data->GetVipContinueRewardPoint(1), 0u);
    Read("cfg/vip", 30, {{{0, ""}, {1, "0"}, {28, "2"}, {29, "5"}}, {{1, "1"}, {2, "100"}, {29, "30"}}, {{1, "2"}, {2, "300"}}, {{1, ""}}});
    // The level is the highest whose score is reached: 299 falls one short of the 300 that level 2
    // needs.
    EXPECT_EQ(data->GetVipLevel(299), 1u);
    EXPECT_EQ(data->GetVipLevel(300), 2u);
    EXPECT_TRUE(data->GetVipData(0));
    // The list is {5, 30}: day 1 gets the first, day 2 the second and later days the last one
    // again. Day 0, which is before the first, gets the last one too.
    for (auto [day, points] : {std::pair(0u, 30u), {1u, 5u}, {2u, 30u}, {9u, 30u}})
        EXPECT_EQ(data->GetVipContinueRewardPoint(day), points) << day;
}

TEST_F(TablesTest, JoinTheRowsOfAWheel) {
    const auto row = [](TableRow more) {
        // The cells in more come after these, so they can replace them, as the rows with another
        // id or prize do.
        TableRow row = {{0, "1"}, {1, "3"}, {2, "7"}, {4, "99"}, {7, "21"}, {8, "5"}};
        row.insert(row.end(), more.begin(), more.end());
        return row;
    };
    TableRow full = row({{127, "120"}, {133, "75;0.5"}, {134, "11"}, {137, "0"}, {139, "5;10"}, {142, "7"}, {144, "21302"}});
    // Prizes are six columns apart, so the twentieth has its amount in column 122, and column 127
    // is where a twenty-first would begin.
    for (int prize = 0; prize < 20; ++prize) full.push_back({8 + 6 * prize, "5"});
    Read("cfg/roulette", 150,
        {full, row({{133, "625"}, {134, "12"}, {139, "10;15"}, {13, ""}}), row({{0, "0"}, {139, "15;5"}, {7, "99"}}), row({{7, "98"}})});
    const RouletteConfig& wheels = data->GetRouletteConfig();
    ASSERT_EQ(wheels.listRouletteData.size(), 1u);
    // Twenty prizes from the first row and one from the second, which has the same id. The row
    // with id 0 ends the wheels, so the fourth adds none.
    EXPECT_EQ(data->GetRouletteData(3, 50, 7)->vecItem.size(), 21u);  // what stands after the twentieth prize is no prize
    // Column 4 limits the level to 99, and the last argument has to match the 7 of column 2.
    EXPECT_FALSE(data->GetRouletteData(3, 100, 7) || data->GetRouletteData(3, 50, 1));
    EXPECT_EQ(wheels.listPetItemPercent, std::vector<float>{75});
    // Parts of 10000: 75 becomes .0075 and 625 becomes .0625.
    EXPECT_EQ(wheels.listPetItemUIPercent, (std::vector<float>{.0075f, .0625f}));
    // This pair comes from the row with id 0, so the settings are read on after the wheels have
    // ended.
    EXPECT_EQ(wheels.listSSSR[2].uKey1, 15u);
    EXPECT_EQ(wheels.idUPSpinTicket, 21302u);
    EXPECT_EQ(log, std::vector<std::string>{});
}

TEST_F(TablesTest, CountLevelsAndMissions) {
    // One row holds a whole curve: column 1 is level 1 and column 300 is level 300, the last.
    Read("cfg/exp", 301, {{{0, "1"}, {1, "95"}, {300, "9"}}});
    EXPECT_FALSE(data->GetExpData(0) || data->GetExpData(301) || data->GetExpData(1, 2));
    EXPECT_EQ(data->GetExpData(300)->uExp, 9u);
    EXPECT_EQ(data->GetExpData(1)->uLevel, 1u);
    Read("cfg/mission", 12, {{{0, "1"}}, {{0, "2"}, {6, "22"}, {1, "5"}, {2, "6"}}, {{0, "3"}, {6, "23"}}});
    // Missions are looked up by column 6, where an empty cell is 0. Those with 22 and 23 can be
    // found but don't count here.
    EXPECT_EQ(data->GetTodayMissionAmount(), 1u);
    EXPECT_EQ(data->GetTodayMissionData(0)->id, 1u);
    // Both numbers have to be reached, 5 in column 1 and 6 in column 2.
    EXPECT_TRUE(data->GetTodayMissionData(22)->isOpen(5, 6));
    EXPECT_FALSE(data->GetTodayMissionData(22)->isOpen(5, 5));
    Read("cfg/title", 17, {{{0, "1"}, {16, "8"}}, {{0, "2"}, {16, "x"}}});
    EXPECT_EQ(data->GetTitleData(1)->uSuperCreditItemCredit, 8u);
    EXPECT_EQ(data->GetTitleData(2)->uSuperCreditItemCredit, 0u);
}

TEST_F(TablesTest, MakeTheMonstersOfALevel) {
    data->ReadTable("cfg/gametext", "id\r\n1,Beetle,甲虫,\r\n2,Digger,掘墓人,\r\n");
    Read("cfg/model", 7, {{{0, "1"}, {6, "甲虫"}}});
    // Two lists share the rows: monsters by column 0 and skill sets by column 18, to which column
    // 14 refers. The row without an id is no end, as monster 11 after it is found.
    Read("cfg/monster", 29,
        {{{0, "9"}, {1, "1"}, {2, ""}, {14, "2"}, {18, "1"}}, {{0, "10"}, {2, "掘墓人"}, {14, "2"}, {18, "2"}, {19, "0;12"}, {25, "51001"}},
            {{0, ""}, {18, "0"}}, {{0, "11"}, {2, ""}, {18, "3"}, {14, "3"}}});
    // Without a name of its own a monster is called after its model; monster 11 has neither, so
    // its name is empty.
    EXPECT_EQ(data->GetMonsterData(9)->GetName(), "Beetle");
    EXPECT_EQ(data->GetMonsterData(10)->GetName(), "Digger");
    EXPECT_EQ(data->GetMonsterData(11)->GetName(), "");
    // Both name set 2, which stands in the row of monster 10, so they share one object.
    EXPECT_EQ(data->GetMonsterData(9)->skilldata, data->GetMonsterData(10)->skilldata);
    // The 0 in "0;12" is no status and is left out.
    EXPECT_EQ(data->GetMonsterData(9)->skilldata->arrBornStatus, std::vector<int>{12});
    EXPECT_EQ(data->GetMonsterData(9)->skilldata->arrSkillID[1], 51001u);
    EXPECT_TRUE(data->GetMonsterData(11)->skilldata->arrBornStatus.empty());

    Read("cfg/maplevel", 37, {{{0, "7"}, {8, "30"}, {9, "7"}, {12, "1"}, {22, "3"}, {27, "2"}, {36, "3546"}}});
    // Monsters of a map level have ids made from its number: 200000 + 3 * 7 + 2 is the third of
    // level 7, with its model in column 12. 200024 would belong to level 8. The boss is 100000 +
    // 7.
    EXPECT_EQ(data->GetMonsterData(200023)->GetName(), "Beetle");
    const auto boss = data->GetMonsterData(100007);
    EXPECT_EQ(boss->uType, 1u);
    EXPECT_EQ(boss->skilldata->arrSkillID[1], 51001u);
    EXPECT_FALSE(data->GetMonsterData(200024) || data->GetMonsterData(100008) || data->GetMonsterData(0));

    Read("cfg/pet", 89, {{{0, "1"}, {1, "x"}, {80, "0"}}, {{0, ""}, {80, "20"}}, {{0, ""}, {80, "120"}}});
    const auto level = data->GetMapLevelData(7);  // an Abyss boss
    // Just race 2 has an edge over this boss of race 3. One companion takes off 20 percent, 3546 *
    // .8 = 2836.8, cut to 2836. 120 percent off ends at 0 instead of wrapping, and a number beyond
    // the list takes off nothing.
    const struct {
        uint race, comb, limit;
    } cases[] = {{2, 1, 2836}, {2, 0, 3546}, {2, 2, 0}, {2, 9, 3546}, {1, 1, 3546}, {3, 1, 3546}};
    for (auto& c : cases) EXPECT_EQ(level->GetLevelLimitPower(c.race, c.comb), c.limit) << c.race << c.comb;
    VipData vip;
    vip.uMaplevelMonsterLess = 50;
    // 50 fewer than 30 is 0, not a huge unsigned number.
    EXPECT_EQ(level->GetLevelBossLimitMonster(&vip), 0u);
    EXPECT_EQ(level->GetLevelBossLimitMonster({}), 30u);
}

TEST_F(TablesTest, GiveEachMonsterOfALevelItsOwnColumns) {
    TableRow row;
    // Each cell holds its column's number plus one, so a value tells where it was read: 24 comes
    // from column 23.
    for (int column = 0; column < 37; ++column) row.push_back({column, std::to_string(column + 1)});
    Read("cfg/maplevel", 37, {row});
    const auto level = data->GetMapLevelData(1);
    const auto words = [](const MonsterData& m) {
        return Ids{m.uLevel, m.uRace, m.idModel, m.idAttr, m.idAttrAddon, uint(m.fAttrAddonPX), m.uKillExpMin, m.uKillExpMax, m.uCoinMin,
            m.uCoinMax, m.idDropTable, m.uFightValue};
    };
    // An ordinary monster has no columns for race and drop table, hence the zeros; its level is
    // the same cell as the boss's.
    EXPECT_EQ(words(level->arrMonster[0]), (Ids{10, 0, 11, 14, 15, 16, 19, 20, 21, 22, 0, 35}));
    EXPECT_EQ(words(level->arrMonster[MapLevelData::eMLIBoss]), (Ids{10, 23, 24, 25, 26, 27, 29, 30, 31, 32, 33, 36}));
}

TEST_F(TablesTest, HoldThePetsAndTheirSettings) {
    std::vector<TableRow> rows(21, {{0, ""}, {1, "x"}, {31, "1;2;3;4"}, {32, "1;2;3;4"}, {33, "40;2;3;4"}, {74, ""}, {50, "2"}, {86, "7"}});
    rows[0] = {{0, "1"}, {1, "x"}, {4, "1"}, {31, "10;2;3;4"}, {32, "1;2;3;4"}, {33, "40;2;3;4"}, {37, "26"}, {48, "5"}, {74, "5;0"},
        {76, "7"}, {81, "10"}};
    // Rows are counted from 1 here. The cells are added at the end, where they win over those
    // given above.
    const auto set = [&](int row, TableRow cells) { rows[row - 1].insert(rows[row - 1].end(), cells.begin(), cells.end()); };
    set(2, {{0, "2"}, {4, "1"}, {50, "0"}});
    set(3, {{0, "3"}, {4, "1"}, {50, "0"}});
    set(4, {{0, "4"}, {1, "0"}, {50, "1"}});  // the end of the pets, not of the settings
    Read("cfg/pet", 89, rows);
    EXPECT_EQ(log, std::vector<std::string>{});
    EXPECT_EQ(data->GetPetDataAmount(), 3u);
    const PetConfig& pets = data->GetPetConfig();
    // Columns 31 to 33 belong to qualities 1 to 3, and the first number of each is asked for.
    // Quality 4 has no column and falls back to the 10 of quality 1.
    for (auto [quality, pieces] : {std::pair(0u, 0u), {1u, 10u}, {3u, 40u}, {4u, 10u}})
        EXPECT_EQ(pets.GetPetSummonNeedPieceAmount(quality), pieces);
    EXPECT_EQ(pets.arrFightingSlotOpenLevelLimit, (std::array<uint, 5>{0, 0, 0, 0, 26}));
    EXPECT_EQ(pets.listGeniusSkillOpenLevel, (Ids{0, 0, 0, 1, 2}));
    // The place in the list, counted from 1, is the friendly level: the first 1 stands fourth and
    // the 2 fifth. There is nothing after level 2, so the next one needs 0.
    EXPECT_EQ(pets.GetGeniusSkillOpenLimtFriendlyLevel(), 4u);
    EXPECT_EQ(pets.GetGeniusSkillNextLevelNeddFriendlyLevel(1), 5u);
    EXPECT_EQ(pets.GetGeniusSkillNextLevelNeddFriendlyLevel(2), 0u);
    EXPECT_EQ(pets.GetGeniusSkillMaxLevel(), 2u);
    EXPECT_EQ(pets.listRaceCompStatusId[1][1], (Ids{5, 0}));
    // An empty cell still makes a list, with a single 0 in it.
    EXPECT_EQ(pets.listRaceCompStatusId[2][2], (Ids{0}));
    EXPECT_FLOAT_EQ(pets.fMonsterRepressFac, .1f);

    // If pet 3 could come with a chance of one in three, thirty draws would miss it about five
    // times in a million. It is given once the other two are excluded.
    for (int i = 0; i < 30; ++i) EXPECT_NE(data->GetRandomPetDataByQuality(1, {})->id, 3u);  // the last one never comes
    EXPECT_EQ(data->GetRandomPetDataByQuality(1, Ids{1, 2})->id, 3u);
    EXPECT_FALSE(data->GetRandomPetDataByQuality(1, Ids{1, 2, 3}));

    Read("cfg/petcomb", 10,
        {{{0, "1"}, {1, "8"}, {3, "1"}}, {{0, "2"}, {1, "5"}, {3, "2"}}, {{0, "3"}, {1, "8"}}, {{0, "4"}, {1, "6"}, {3, "1"}}});
    // A group belongs to the type in its first row's column 3, so 8 and 6 are of type 1. Row 3
    // joins group 8 though that cell is empty. Groups are numbered in the order they appear, so 6
    // comes second.
    EXPECT_EQ(data->GetPetCombGroupAmount(1), 2u);
    EXPECT_EQ(data->GetPetCombGroupByIdx(1, 0).size(), 2u);
    EXPECT_EQ(data->GetPetCombGroupByIdx(1, 1)[0].id, 4u);
    EXPECT_TRUE(data->GetPetCombGroupByIdx(1, 2).empty());
    Read("cfg/petmission", 13, {{{0, "1"}, {7, "2~6"}, {8, "0~0"}, {9, "0~0"}}, {{0, "2"}}});
    EXPECT_EQ(data->GetPetMissionData(1)->arrFixMissionStars[0], 6u);
    EXPECT_FALSE(data->GetPetMissionData(2));
}

TEST_F(TablesTest, KnowSkillsRunesAndStatuses) {
    Read("cfg/aiskill", 66,
        {{{0, "31001"}, {17, "2"}, {27, "10"}, {28, "2"}, {41, "3"}, {65, "9"}},
            {{0, "31002"}, {17, "1"}, {29, "11100"}, {40, "21206"}, {41, "6"}, {42, "4"}}, {{0, "31001"}, {41, "x"}}});
    const SkillConfig& skills = data->GetSkillConfig();
    EXPECT_FALSE(data->GetAISkillDataById(31001)->isTargetMaster);
    EXPECT_TRUE(data->GetAISkillDataById(31002)->isTargetMaster);
    EXPECT_EQ(skills.arrSkillRuneID[1][0], 11100u);
    EXPECT_EQ(skills.arrSkillRuneUpgradeMaterial[1][3], 21206u);
    // The "x" in the third row ends this list.
    EXPECT_EQ(skills.listRuneUpgradeMaterialNeedCnt, (Ids{3, 6}));
    // Column 42 + 4 * 5 + 3 = 65 holds the power for [5][3]. Each row adds one entry, so the
    // second row's empty cell gives the 0.
    EXPECT_EQ(skills.arrListRunePower[5][3], (Ids{9, 0}));
    EXPECT_EQ(skills.arrListRunePower[0][0], (Ids{0, 4}));

    Read("cfg/status", 31, {{{0, "1"}, {16, "3"}, {17, "1"}, {20, "5"}}, {{0, "2"}, {24, "5"}, {6, "-1"}}, {{0, "3"}, {24, "5"}}});
    const auto status = data->GetStatusData(1);
    EXPECT_EQ(status->arrRemoveCondition, (std::array<float, 8>{0, 0, 0, 0, 3, 0, 0, 5}));
    EXPECT_EQ(status->arrRemoveAll, (std::array<bool, 8>{0, 0, 0, 0, 1, 1, 1, 1}));
    // Without a number in column 6 the count is 1 if column 24 is filled and 0 if not; the -1
    // given for status 2 stands.
    EXPECT_EQ(status->nInitCount, 0);
    EXPECT_EQ(data->GetStatusData(2)->nInitCount, -1);
    EXPECT_EQ(data->GetStatusData(3)->nInitCount, 1);
    std::string buffs;
    // The place in the text is the type, so one comparison covers 58 types and a difference points
    // at the one that changed.
    for (uint type = 0; type < 58; ++type) buffs += StatusData::isBuff(type) ? '+' : '-';
    EXPECT_EQ(buffs, "+++++++++++++++++++-------++-++++++-++++++++-++---+++++---");
    EXPECT_TRUE(StatusData::isNotSkillRuneBuff(25) && !StatusData::isNotSkillRuneBuff(26) && !StatusData::isNotSkillRuneBuff(49) &&
                StatusData::isNotSkillRuneBuff(50));
}

TEST_F(TablesTest, GrantTheBestMasteryThatIsReached) {
    const auto row = [](const char* id, const char* level, const char* amount) {
        return TableRow{{0, id}, {1, "1"}, {2, level}, {5, amount}, {6, "10"}, {7, "3"}};
    };
    Read("cfg/suitmaster", 10,
        {row("103", "3", "6"), row("101", "1", "2"), row("102", "2", "4"), {{0, "701"}, {1, "7"}, {5, "1"}, {6, "10"}, {7, "9"}}});
    // The lowest is chosen by level, not by its place in the table, where 103 comes first.
    EXPECT_EQ(data->GetLowestSuitMasterData(1)->id, 101u);
    EXPECT_FALSE(data->GetLowestSuitMasterData(2));
    // Four of these six have at least 10 and at least 3: {9, 5} fails on the first number and {30,
    // 2} on the second. Four are enough for 102, while 103 asks for six.
    const std::vector<SuitMasterEntry> worn = {{10, 3}, {11, 3}, {20, 5}, {10, 4}, {9, 5}, {30, 2}};
    EXPECT_EQ(data->GetBestSuitMasterData(1, worn)->id, 102u);
    EXPECT_EQ(data->GetBestSuitMasterData(7, worn)->id, 701u);  // levels of refining have no quality
    EXPECT_FALSE(data->GetBestSuitMasterData(1, std::span(worn).first(1)));
    Read("cfg/refine", 12, {{{0, "1"}, {2, "4"}, {5, "2500.9"}, {11, "20"}}});
    // Cut, not rounded: 2500.9 becomes 2500.
    EXPECT_EQ(data->GetRefineData(0, 4)->uSuccessRate10000, 2500u);
    EXPECT_EQ(data->GetRefineMaxLevel(), 20u);
}

TEST_F(TablesTest, JoinSkinsToSuits) {
    Read("cfg/skin", 60,
        {{{0, "1"}, {6, "2"}, {7, "5"}, {10, "2"}, {11, "2"}, {12, "3"}, {13, "5"}, {14, "81"}, {15, "91"}, {16, "3"}, {18, "甲"}},
            {{0, "2"}, {7, "0"}, {9, "x"}, {13, "10"}, {16, "6"}, {18, "乙"}}, {{0, "3"}, {7, "5"}, {13, "20"}}});
    const SkinConfig& skins = data->GetSkinConfig();
    // Skin 2 needs no piece and so ends the skins, but its other columns still count for the
    // settings checked below.
    EXPECT_TRUE(data->GetSkinData(0, 2) && !data->GetSkinDataById(3));  // a skin without a piece is the end
    // Level 0 costs nothing, levels 1 and 2 cost 3 and 6, and there is no further one. A suit
    // without skins gives 0 as well.
    for (auto [suit, level, pieces] : {std::tuple(0u, 0u, 0u), {0u, 1u, 3u}, {0u, 2u, 6u}, {0u, 3u, 0u}, {1u, 1u, 0u}})
        EXPECT_EQ(skins.GetUpgradeNeedPieceAmount(suit, level), pieces);
    EXPECT_EQ(skins.GetCompAttrId(1, 1), 91u);
    EXPECT_EQ(skins.listSuitName[1].GetOrgText(), "乙");
    uint level = 0;
    // The lowest of the three decides: 11 reaches the steps 5 and 10 but not 20, so it is step 2,
    // and level is set to 10.
    EXPECT_EQ(skins.GetCompLev(Ids{12, 25, 11}, level), 2u);
    EXPECT_EQ(level, 10u);
    EXPECT_EQ(skins.GetCompLev(Ids{3, 25, 11}, level), 0u);
    // With no step reached, level names the first one still ahead.
    EXPECT_EQ(level, 5u);
    EXPECT_EQ(SkinConfig().GetCompLev(Ids{3}, level), 0u);
    Read("cfg/face", 8, {{{0, "5"}}, {{0, "6"}}, {{0, "7"}}});
    // As with the pets, the last row is left out of the draw.
    for (int i = 0; i < 30; ++i) EXPECT_NE(data->GetRandomFaceId(), 7u);
}

TEST_F(TablesTest, RankTheArenasAndBosses) {
    Read("cfg/wpvp", 32,
        {{{0, "1"}, {2, "2"}, {3, "1"}, {4, "3"}, {12, "5"}, {17, "77"}, {18, "6"}, {30, "10"}}, {{0, ""}, {30, "20"}},
            {{0, ""}, {30, ""}}});
    const WPvpConfig& ladder = data->GetWPvpConfig();
    // The columns 2 to 4 are the leading digits, 2, 1 and 3, so 21399999 is the highest score that
    // still finds this row.
    EXPECT_TRUE(ladder.GetWPVPLevelData(21399999));
    EXPECT_FALSE(ladder.GetWPVPLevelData(21400000));
    EXPECT_EQ(ladder.vecPVPLevelRewardDropTable, (Ids{0, 0, 0, 0, 77}));
    EXPECT_EQ(ladder.uWeekBeginDay, 6u);
    // The empty cell in the third row ends the prices.
    EXPECT_EQ(ladder.vecTicketDiamondPrice, (Ids{10, 20}));
    Read("cfg/pvp", 22, {{{0, "1"}, {18, "2"}, {19, "1~10"}, {21, "10"}}, {{0, ""}, {19, "11"}, {20, "8"}, {21, ""}}});
    EXPECT_EQ(data->GetPvpConfig().vecRankDayRewardRange[0].uMax, 10u);
    // A bad range costs a line in the log but not the row, whose reward 8 is kept beside the empty
    // cell of the first.
    EXPECT_EQ(data->GetPvpConfig().vecRankDayRewardDropTable, (Ids{0, 8}));
    EXPECT_EQ(log.size(), 1u);  // "11" is no range

    Read("cfg/boss", 45, {{{0, "7"}, {1, "3001"}, {2, "4"}, {5, "1"}}, {{0, "8"}, {1, "3001"}, {2, "1"}, {5, "2"}}});
    const BossConfig& bosses = data->GetBossConfig();
    // Both rows have 3001 in column 1, and the one with kind 1 is found, not the one with kind 4.
    // Column 0 is no key, so 7 finds nothing.
    EXPECT_EQ(bosses.GetBossData(3001)->idMonsterData, 2u);
    EXPECT_FALSE(bosses.GetBossData(7) || bosses.GetWorldBossData());
}

TEST_F(TablesTest, LeadThroughAdventuresAndStories) {
    std::vector<TableRow> rows(100, {{0, ""}, {31, "4301"}, {38, "11-20"}});
    rows[0] = {{0, "1"}, {1, "3"}, {2, "2"}, {38, "5"}, {48, "1"}, {50, "1;3;5"}};
    rows[1][0] = {0, "2"};  // without a kind: the end
    Read("cfg/adventure", 59, rows);
    const AdventureConfig& adventure = data->GetAdventureConfig();
    EXPECT_EQ(adventure.vecMaterialCopymapData.size(), 1u);
    EXPECT_TRUE(adventure.GetMaterialCopymapData(3, 2));
    // "5" is no range and counts as {0, 0}, here without a line in the log.
    EXPECT_EQ(adventure.arrUnderWorldLevelRankRange[1][0], (std::array<uint, 2>{0, 0}));
    EXPECT_EQ(adventure.arrUnderWorldLevelRankRange[1][9], (std::array<uint, 2>{11, 20}));
    // The list of bosses runs on through the rows after the dungeons have ended.
    EXPECT_EQ(adventure.vecExpeditionBoss.size(), 100u);
    EXPECT_EQ(adventure.vecTrialTowerOpenWeekday[0], (Ids{1, 3, 5}));
    EXPECT_EQ(log, std::vector<std::string>{});

    std::vector<TableRow> missions(13, {{0, "1"}, {1, "1"}, {2, "1"}, {3, "2"}, {5, "7"}, {8, "12"}});
    // The fifth mission's fifth cell, which is column 5. As the thirteen rows are otherwise alike,
    // the 8 proves that the right one is found.
    missions[4][4] = {5, "8"};
    Read("cfg/mission_plus", 15, missions);
    const StoryMissionConfig& story = data->GetStoryMissionConfig();
    EXPECT_EQ(story.GetMissionData(1, 1, 2, 4)->uMissionTagValue, 8u);
    // Index 12 would be the last of the thirteen. The second question fails because column 3 is 2
    // in every row.
    EXPECT_FALSE(story.GetMissionData(1, 1, 2, 13) || story.GetMissionData(1, 1, 1, 0));
    EXPECT_TRUE(story.GetMissionDataExt(12));
    EXPECT_EQ(story.listPetData[2].size(), 5u);
}

TEST_F(TablesTest, RunActivitiesInTheirTime) {
    const auto row = [](const char* id, const char* type, const char* week, const char* day) {
        return TableRow{{0, id}, {1, id}, {2, week}, {3, day}, {4, type}, {23, "1"}, {24, "7"}};
    };
    Read("cfg/activity", 48,
        {row("1", "10", "1", "7"), row("2", "10", "4", "7"), row("3", "16", "0", "1"), row("4", "18", "2", "3"), row("5", "14", "4", "7")});
    const auto running = [&](uint type, uint serverDays, uint weekday, bool bless) {
        // The number of the row is also in column 1, which this field returns, so the result tells
        // which row was chosen, and 0 that none was.
        const auto activity = data->GetSpecialActivityConfig().GetSpecialActivityData(type, serverDays, 0, weekday, bless, 6);
        return activity ? activity->uNewServerOrNewPlayerFlag : 0;
    };
    // Day 7 of the server is the turning point: type 16 runs on day 6 and no more on day 7, type
    // 10 the other way round. For type 18 the blessing stops it on day 6 but makes no difference
    // on day 7, when weekday 3 passes and 4 doesn't.
    const struct {
        uint type, serverDays, weekday;
        bool bless;
        uint id;
    } cases[] = {{10, 7, 3, false, 2}, {10, 6, 3, false, 0}, {16, 6, 5, false, 3}, {16, 7, 1, false, 0}, {18, 6, 1, false, 4},
        {18, 6, 3, true, 0}, {18, 7, 3, false, 4}, {18, 7, 3, true, 4}, {18, 7, 4, false, 0}, {14, 7, 3, false, 0}};
    for (auto& c : cases)
        EXPECT_EQ(running(c.type, c.serverDays, c.weekday, c.bless), c.id) << c.type << " " << c.serverDays << " " << c.bless;
}
