/*
 * Takes GameMapManager through changes of scene while a recorder notes which windows it asks for.
 * The steps build on each other, since what a call shows depends on the scene loaded before it.
 * Frames are stepped by hand up to a limit, so a load that never ends fails instead of hanging.
 */
#include "actors/IGameWindows.h"
#include "engine/assets.h"
#include "world/GameMapManager.h"
#include <gtest/gtest.h>

using namespace game;

// Writes calls down in order: a window as its number, a page as window:page, a tip as its bare
// text.
struct SeenWindows : IGameWindows {
    std::string seen;
    void ShowTip(const std::string& text, Color) override { seen += text; }
    void ShowWnd(uint window, bool) override { seen += std::to_string(window) + " "; }
    void ShowPage(uint window, int page) override { seen += std::to_string(window) + ":" + std::to_string(page) + " "; }
    // Empties the record as it returns it, so each check sees only the calls since the last one.
    std::string Take() { return std::exchange(seen, {}); }
};

TEST(GameMapManager, ChangesScenes) {
    SeenWindows windows;
    IGameWindows::Use(windows);
    for (const char* scene : {"login", "a1", "a2"})
        Resources::Put(std::string("scenes/") + scene, "<scene> <object name='Root'/> </scene>");
    const Ref<GameMapManager> map = GameMapManager::Instance();
    const auto load = [&](const char* name) {
        map->StartLoadScene(name);
        EXPECT_TRUE(map->IsLoading()) << name;  // from the call on
        EXPECT_EQ(map->GetLoadingPercent(), 0);
        int frames = 0;
        while (map->IsLoading() && ++frames < 100) Engine::Step(.02f);
        EXPECT_LT(frames, 100);
        EXPECT_EQ(map->GetLoadingPercent(), 1);
        EXPECT_TRUE(Scenes::Named(name));
        // Two scenes: the one just loaded and one that stays throughout.
        EXPECT_EQ(Scenes::Count(), 2);  // the one before is gone
        return windows.Take();
    };
    EXPECT_EQ(load("login"), "50:2 ");
    EXPECT_EQ(load("a1"), "50 50:3 ");
    EXPECT_EQ(load("a2"), "50 50:3 ");

    // a2 is already the current scene, so window 51 is shown and no load begins.
    map->StartLoadScene("a2");  // behind the clouds nothing is loaded
    EXPECT_FALSE(map->IsLoading());
    EXPECT_EQ(windows.Take(), "51 51:0 ");
    map->StartLoadScene("");
    EXPECT_EQ(windows.Take(), "Scene do not exist!");

    map->StartLoadScene("no such scene");  // nobody waits for ever
    for (int i = 0; i < 10; ++i) Engine::Step(.02f);
    EXPECT_FALSE(map->IsLoading());
    // The three names join to b3: 2 gives the letter b and 3 its number, while the other two pairs
    // add nothing.
    EXPECT_EQ(GameMapManager::GenerateSceneName(2, 3) + GameMapManager::GenerateSceneName(5, 1) + GameMapManager::GenerateSceneName(1, 0),
        "b3");
}
