/*
 * Checks the way from CSV text to typed records: first a bare CsvReader, then whole tables handed
 * to DataManager and asked for by id or setting. Small tables go through the fixture's Read, which
 * fills the cells not named, while the two long settings tables are joined here line by line.
 * Refused cells leave a line in the fixture's log, so the tests look at what was kept as well as
 * at what was said. The log lasts through a test unless it is cleared, and the expected sizes
 * count on that.
 */
#include "data/AISkillData.h"
#include "data/CsvReader.h"
#include "data/GameConfig.h"
#include "data/ItemData.h"
#include "data/ProfessionData.h"
#include "data/SkinConfig.h"
#include "data/WelfareConfig.h"
#include "tables.h"

using namespace game;

TEST(CsvReader, CutsAtCarriageReturnsAndCommas) {
    // The last return opens one more, empty row and the last comma one more, empty cell, so two
    // lines give 3 rows and row 1 has 3 cells.
    const CsvReader table("t", "id,n\r\n7, 12 ,\r\n");
    EXPECT_EQ(table.getRowCount(), 3);
    EXPECT_EQ(table.getColCount(1), 3);
    EXPECT_EQ(table.getData(1, 0), "7");
    EXPECT_EQ(table.getData(1, 1), " 12 ");
    // A place outside the table, even a negative one, reads as an empty cell. Row 2 does exist,
    // but is empty.
    for (auto [row, column] : {std::pair(1, 5), {-1, 0}, {9, 0}, {2, 0}, {1, -1}}) EXPECT_EQ(table.getData(row, column), "");
    // Only a return parts rows. A lone newline stays in its cell, so a text may hold line breaks.
    EXPECT_EQ(CsvReader("t", "a\nb").getRowCount(), 1);
    EXPECT_EQ(CsvReader("t", "").getRowCount(), 1);
    uint number = 0;
    // getData keeps the blanks of " 12 ", while the record skips them and reads 12.
    EXPECT_TRUE(table.Record(1, 1)(number).IsGood());
    EXPECT_EQ(number, 12u);
}

// One bad row costs that row and one line, which says where to look.
TEST_F(TablesTest, LeaveOutWhatCantBeRead) {
    const struct {
        std::string cell, fault;
    } cases[] = {
        {"x", "cfg/face, line 3, column 6 (): \"x\" is not the number that belongs here"},
        {"", "cfg/face, line 3, column 6 (): \"\" is not the number that belongs here"},
        {"-1", "cfg/face, line 3, column 6 (): \"-1\" is not the number that belongs here"},
        {"4294967296", "cfg/face, line 3, column 6 (): \"4294967296\" is not the number that belongs here"},
    };
    for (auto& c : cases) {
        log.clear();
        // Each case needs a new manager, or face 1 and 3 of the case before would answer the
        // lookups.
        DataManager::ReleaseInstance();
        data = SceneObject::Create("Data")->Add<DataManager>();
        // The rows with an empty id and with id 0 are passed over without a word, even though the
        // latter holds a "z" in a number's place.
        Read("cfg/face", 8, {{{0, "1"}}, {{0, "2"}, {5, c.cell}, {6, "y"}}, {{0, "3"}}, {{0, ""}}, {{0, "0"}, {5, "z"}}});
        EXPECT_TRUE(data->GetFaceData(1) && !data->GetFaceData(2) && data->GetFaceData(3));
        EXPECT_EQ(log, std::vector{c.fault});
    }
    data->ReadTable("cfg/embed", "id\r\n1,2\r\n2,5,6,7,8\r\n");  // a short row
    // The record is found by its second and third cell, 5 and 6, not by its first.
    EXPECT_EQ(data->GetEmbedData(5, 6)->uMapLevelLimit, 7u);
    // One line is left from the last case above, the other comes from the short row.
    EXPECT_EQ(log.size(), 2u);
}

TEST_F(TablesTest, LeaveOutKindsThatDontExist) {
    // The values lie on both sides of a limit: 9 is taken and 10 refused here, 7 is taken and 8
    // refused in the next table.
    Read("cfg/shop", 15, {{{0, "1"}, {2, "9"}}, {{0, "2"}, {2, "10"}}});
    Read("cfg/suitmaster", 10, {{{0, "1"}, {1, "8"}}, {{0, "2"}, {1, "7"}}});
    Read("cfg/boss", 45, {{{0, "1"}, {2, "5"}}});
    EXPECT_EQ(log.size(), 3u);
    EXPECT_TRUE(data->GetShopData(1) && !data->GetShopData(2));
    EXPECT_TRUE(data->GetSuitMasterData(2) && !data->GetSuitMasterData(1));
}

TEST_F(TablesTest, KeepTheDefaultOfABadSetting) {
    // Unlike a record, which falls as a whole, a settings row loses just the bad cell: the 30
    // behind "often" is still read.
    Read("cfg/shop", 15, {{{0, "1"}, {13, "often"}, {14, "30"}}});
    EXPECT_EQ(data->GetShopAutoReflashSecond(), 7200u);
    EXPECT_EQ(data->GetShopReflashNeedDiamond(), 30u);
    EXPECT_EQ(log.size(), 1u);

    // A list that says it is longer than the table, and one entry that is no number: the others keep their places.
    Read("cfg/skin", 60,
        {{{0, "1"}, {7, "5"}, {10, "4000000000"}, {11, "1"}, {12, "3"}, {13, "5"}}, {{0, ""}, {13, "bad"}}, {{0, ""}, {13, "20"}}});
    // Column 13 is read downwards as 5, bad, 20. The bad entry becomes 0, since leaving it out
    // would move 20 to the second place.
    EXPECT_EQ(data->GetSkinConfig().listCompLimitLev, (std::vector<uint>{5, 0, 20}));
}

TEST_F(TablesTest, ReadSettingsByTheirRow) {
    // These texts have no header, so an index here is the row's place in the table.
    std::vector<std::string> config(279, "x,0\r\n"), welfare(111, "x,1;2\r\n");
    // The cell lands in column 1, behind the x. Commas inside it open further columns.
    const auto set = [](auto& rows, int row, std::string cell) { rows[row] = "x," + cell + "\r\n"; };
    set(config, 0, "40,,1,2,3");
    config[1] = "x,100,,8141,0,1\r\n";
    config[2] = "x,20,,0,102,\r\n";
    set(config, 15, "5;0");
    set(config, 16, "");
    set(config, 81, "120;90");
    config[80] = config[81];
    set(config, 99, "anything");
    config[100] = config[99];
    set(config, 101, "10");
    set(config, 115, "0;6001");
    set(config, 217, "0.5");
    set(config, 278, "8136");
    std::string text;
    for (auto& row : config) text += row;
    data->ReadTable("cfg/config", text);
    const GameConfig& game = data->GetGameConfig();
    // Settings far down show that no row was lost on the way: row 101 gives 10, row 217 gives 0.5
    // and row 278, the last, gives 8136.
    EXPECT_EQ(game.arrLock_Condition[0], (std::array<uint, 2>{5, 0}));
    EXPECT_EQ(game.listSweepMinutes, (std::vector<uint>{120, 90}));
    EXPECT_EQ(game.arrGhostChestScores[0], 10u);
    EXPECT_EQ(game.arrGuildMineLevelCoinsAddon[9], .5f);
    EXPECT_EQ(game.arrGuildPKRankRewardDropTableID[15], 8136u);
    EXPECT_EQ(game.vecCampaignSupplyReward, (std::vector<uint>{8141, 0}));
    EXPECT_EQ(game.vecCampaignSupplyValue, (std::vector<uint>{1}));

    for (int row = 0; row < 78; ++row) set(welfare, row, "0");
    set(welfare, 26, "6;9");
    for (auto [row, cell] : {std::pair(78, "20"), {79, "2"}, {80, "1"}, {81, "3"}, {82, "2331"}, {83, "2332"}, {84, "1"}})
        set(welfare, row, cell);
    set(welfare, 110, "21211;4");
    text.clear();
    for (auto& row : welfare) text += row;
    data->ReadTable("cfg/welfare", text);
    const WelfareConfig& gifts = data->GetWelfareConfig();
    EXPECT_EQ(gifts.vecDiceLoopRewardDroptable, (std::vector<uint>{2331, 2332}));
    // The 26 entries are rows 85 to 110, so entry 25 is the last row. Its cell "21211;4" is cut
    // into reward and amount.
    ASSERT_EQ(gifts.vecDiceReward.size(), 26u);
    EXPECT_EQ(gifts.vecDiceReward[25], 21211u);
    EXPECT_EQ(gifts.vecDiceRewardAmount[25], 4u);
    // No complaint at all, although rows 99 and 100 hold a word and row 16 holds nothing.
    EXPECT_EQ(log, std::vector<std::string>{});
}

TEST_F(TablesTest, CutLists) {
    Read("cfg/aicondition", 19, {{{0, "1"}, {5, "5;0;7"}}, {{0, "2"}, {5, "5;;7"}}, {{0, "3"}, {5, ""}}});
    // Zeros are dropped from a list, so "5;0;7" gives 5 and 7, and a cell of just "0" gives an
    // empty list. An empty part or an empty cell costs the row here.
    EXPECT_EQ(data->GetAISkillConditionById(1)->lsHPValueFix, (std::vector<uint>{5, 7}));
    EXPECT_TRUE(data->GetAISkillConditionById(1)->lsBattleTimeFix.empty());
    EXPECT_FALSE(data->GetAISkillConditionById(2) || data->GetAISkillConditionById(3));
    // In this column an empty cell is allowed and means an empty list.
    Read("cfg/airesult", 16, {{{0, "1"}, {14, ""}}, {{0, "2"}, {14, "9"}}});
    EXPECT_TRUE(data->GetAISkillResultById(1)->arrStatusIDs.empty());
    EXPECT_EQ(data->GetAISkillResultById(2)->arrStatusIDs, std::vector<uint>{9});
}
