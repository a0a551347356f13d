/*
 * Drives the loading of the tables by hand, one Engine::Step per frame, with an empty package,
 * with none and with the real one. The folder is a static setting, so each case sets it before
 * StartLoading. Counts of frames and log lines show that no table is left out or stops the others.
 */
#include "data/GameTables.h"
#include "tables.h"
#include "tests/folders.h"
#include <filesystem>

using namespace game;

static void LoadNothing(DataManager& data, const std::vector<std::string>& log) {
    DataManager::programFolder = RunFolder() + "/empty";
    // The package's folder exists but is empty, unlike in the test with /nowhere, so it opens and
    // the tables are what is missing.
    std::filesystem::create_directories(DataManager::programFolder + "/StreamingAssets/ANDROID/webundle");
    EXPECT_FALSE(data.Load<Text>("cfg/item"));
    data.StartLoading();
    while (!data.IsAssetBundleLoaded()) Engine::Step(0);
    int frames = 1;  // the package opens at the start of a frame
    for (; data.IsLoading(); ++frames) {
        // The last round has frames at 42, so the share checked there is 42 / 41, a little above
        // 1.
        EXPECT_FLOAT_EQ(data.GetLoadingPercent(), float(frames) / 41);
        Engine::Step(0);
    }
    EXPECT_EQ(frames, 43);
    EXPECT_EQ(std::ranges::count(log, "LoadShopData()!"), 1);
    EXPECT_EQ(std::ranges::count_if(log, [](auto& line) { return line.starts_with("Load"); }), 43);
    EXPECT_FALSE(data.GetMonsterData(0) || data.GetItemData(0));
}

// Every table may be missing, and loading ends all the same. In a program of its own, where no test has opened a package before.
TEST_F(TablesTest, MayAllBeMissing) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    // Failed expectations in the child process would go unseen here, so HasFailure() carries them
    // out as its exit code.
    EXPECT_EXIT(
        {
            LoadNothing(*data, log);
            _exit(HasFailure());
        },
        testing::ExitedWithCode(0), "");
}

TEST_F(TablesTest, NameThePackageThatIsNotThere) {
    DataManager::programFolder = "/nowhere";
    data->StartLoading();
    for (int i = 0; i < 5; ++i) Engine::Step(0);
    EXPECT_FALSE(data->IsAssetBundleLoaded());
    // Five frames, but one complaint.
    ASSERT_EQ(log.size(), 1u);
    EXPECT_TRUE(log[0].starts_with("/nowhere/StreamingAssets/")) << log[0];
}

// The package as it is built.
TEST_F(TablesTest, LoadAllWithoutALineInTheLog) {
    DataManager::programFolder = InBuild("game");
    data->StartLoading();
    // More than the 43 frames that loading takes.
    for (int i = 0; i < 50; ++i) Engine::Step(0);
    EXPECT_FALSE(data->IsLoading());
    EXPECT_EQ(log, std::vector<std::string>{});
    EXPECT_EQ(data->GetMonsterData(100001)->GetName(), "Broodmother");
    for (const ItemData& item : data->Rows().items)
        if (item.isEquipment()) {  // as its description promises
            EXPECT_TRUE(item.idDecomposeItem && item.uDecomposeAmount) << item.id << " can be broken up for nothing";
            EXPECT_EQ(item.uDecomposeCoin, item.uSellMoney) << item.id;
        }

    // In UTF-8 a Chinese character begins with a byte whose top bit is set, an English letter
    // doesn't.
    const auto isChinese = [](const std::string& name) { return name[0] & 0x80; };
    EXPECT_FALSE(isChinese(data->GetRandomName()));
    data->SwitchLanguage(2);
    EXPECT_TRUE(isChinese(data->GetMonsterData(100001)->GetName()) && isChinese(data->GetRandomName()));
}
