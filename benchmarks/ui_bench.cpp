// What the windows cost: all of them built, one shown and redrawn, a list scrolled; the main screen at rest, and its red points.
#include "actors/Player.h"
#include "app/ChannelInterface.h"
#include "data/GameTables.h"
#include "net/Enumerations.h"
#include "net/GameKernel.h"
#include "net/actions/Social.h"
#include "painted.h"
#include "tests/folders.h"
#include "ui/activities/guiMail.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "workshop/views/Road.h"
#include "world/GameMapManager.h"
#include <benchmark/benchmark.h>
#include <ctime>

using namespace game;

// Each benchmark calls this, since any of them may be run alone; only the first call does the
// work.
static void Start() {
    static bool isStarted = false;
    if (std::exchange(isStarted, true)) return;
    Resources::SetFolder(InSource("package/resources"));
    Resources::AddFolder(InArt());
    DataManager::programFolder = InBuild("game");
    // The callback moves the engine on by one step and, by the comma, returns true whatever the
    // step gives.
    StartGame([] { return Engine::Step(.02f), true; });

    MSG_INFO_MAIL list;
    list.ucAction = actionMailList;
    for (uint id = 1; id <= 100; ++id) {
        const auto header = std::make_shared<_stMailHeader>();
        header->idMail = id, header->ucType = 4, header->idDropTable = 2001;
        list.listMailHeader.push_back(header);
    }
    // The hundred mails go in by the way a message of the server takes, after the game has
    // started. They are what the mail window shows and scrolls.
    GameKernel::Instance().OnMsgCallback(MSG_MAIL, list);
}

static void BuildAllWindows(benchmark::State& state) {  // for the first time files are read, too
    Start();
    for (auto _ : state) {
        for (const auto& layout : Resources::All<Template>("ui"))
            if (layout->Name() != "ui/UI") layout->Instantiate()->Destroy();
        // A step in which no time passes: what the engine does after the windows are destroyed is
        // measured, but no animation moves on.
        Engine::Step(0);
    }
}
BENCHMARK(BuildAllWindows)->Unit(benchmark::kMillisecond);

static void ShowMail(benchmark::State& state) {
    Start();
    for (auto _ : state) {
        guiManager::ShowWnd(eDlgMail);
        // One step between showing and hiding, so that the round includes a frame with the window
        // open.
        Engine::Step(.02f);
        guiManager::HideWnd(eDlgMail);
    }
}
BENCHMARK(ShowMail)->Unit(benchmark::kMicrosecond);

static void ScrollMail(benchmark::State& state) {
    Start();
    guiManager::ShowWnd(eDlgMail);
    const Ref<ListView> list = guiManager::GetWnd(eDlgMail)->Bind("List");
    float way = 130;
    int passed = 0;
    for (auto _ : state) {
        // Turns round before the list is scrolled in one direction for too long: passes 1 to 89 go
        // forward by 89 * 130 = 11570, passes 90 to 179 back by 11700, and so on.
        if (++passed % 90 == 0) way = -way;
        list->ScrollBy(way);
    }
    state.counters["rows"] = list->Object()->ChildCount();
    guiManager::HideWnd(eDlgMail);
}
BENCHMARK(ScrollMail)->Unit(benchmark::kMicrosecond);

static void ShowMainScreen() {
    Start();
    // A hero that an earlier benchmark created is used again, together with the screen shown for
    // him.
    if (Player::Self()) return;
    GameMapManager::Instance()->CreateSelfPlayer(TestHero());
    guiManager::ShowWnd(eUIFight);
    // Four seconds of game time, so that what moves when the screen opens can come to an end
    // before anything is measured.
    for (int i = 0; i < 200; ++i) Engine::Step(.02f);
}

// Keeps the smallest time of all calls: 7, 5 and 9 ms leave 5. The start value is so high that the
// first call replaces it.
struct Cheapest {  // milliseconds of this thread, of many runs: what others do on the machine doesn't count
    double milliseconds = 1e9;
    template <class F> void operator()(F call) {
        const auto now = [] {
            timespec time;
            clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
            return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
        };
        const double start = now();
        call();
        milliseconds = std::min(milliseconds, now() - start);
    }
};

static void MainScreenAtRest(benchmark::State& state) {
    OnePicture pictures;
    Painter painter(pictures);
    ShowMainScreen();
    // The first takes have to write everything; they are done here so that they don't count below.
    for (int i = 0; i < 5; ++i) painter.Take(1080, 1920);
    size_t vertices = 0;
    Cheapest second;  // with the hand that points and the light of the boss
    for (auto _ : state) {
        // No engine step lies between the two sums, so nothing on the screen has changed, and each
        // vertex counted here was written for no reason. The wanted result is 0.
        const size_t before = VerticesWritten(painter);
        painter.Take(1080, 1920);
        vertices += VerticesWritten(painter) - before;
        second([&] {
            // Sixty steps of a 60th make one second of the game; 20 ms of it are the two percent.
            for (int i = 0; i < 60; ++i) Engine::Step(1 / 60.f), painter.Take(1080, 1920);
        });
    }
    state.counters["vertices_when_nothing_changed"] = double(vertices);
    state.counters["ms_of_a_second_at_most_20"] = second.milliseconds;  // two percent
}
BENCHMARK(MainScreenAtRest)->Unit(benchmark::kMicrosecond);

static void RedPoints(benchmark::State& state) {  // of the main screen, with 600 things in the bags
    ShowMainScreen();
    const Ref<Player> hero = Player::Self();
    hero->GetBackpack().SetOpenSize(300), hero->GetEquipBackpack().SetOpenSize(300);
    const auto& items = Tables().Rows().items;
    // left counts the free places, [0] for ordinary items and [1] for equipment, indexed by
    // isEquipment(). The table is gone through again and again until both are 0; the limit of
    // 100000 ends the loop if one kind has no rows.
    for (size_t i = 0, left[2] = {300, 300}; left[0] + left[1] && i < 100'000; ++i) {
        const ItemData& row = items[i % items.size()];
        if (!left[row.isEquipment()]) continue;
        --left[row.isEquipment()];
        (row.isEquipment() ? hero->GetEquipBackpack() : hero->GetBackpack()).AddItem(Item::New(row.id));
    }
    const Ref<uiGameWnd> screen = guiManager::GetWnd(eUIFight);
    Cheapest all;
    for (auto _ : state) all([&] { screen->UpdateHelpRedPoint(); });
    // Counted from the bags themselves and not from the loop, so it shows if fewer went in: 10
    // empty places give 590.
    state.counters["things"] =
        600 - double(hero->GetBackpack().GetEmptySlotAmount()) - double(hero->GetEquipBackpack().GetEmptySlotAmount());
    state.counters["ms_at_most_0.2"] = all.milliseconds;
}
BENCHMARK(RedPoints)->Unit(benchmark::kMicrosecond);
