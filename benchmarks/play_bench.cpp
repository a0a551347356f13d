// A player goes from place to place and opens all windows, twice: his longest frames, and what the client holds. Needs a display.
#include "app/GameApplication.h"
#include "app/Settings.h"
#include "engine/device.h"
#include "server/RichHero.h"
#include "tests/folders.h"
#include "tests/playthrough/Gamer.h"
#include "ui/framework/guiManager.h"
#include "world/GameMapManager.h"
#include <algorithm>
#include <benchmark/benchmark.h>
#include <ctime>
#include <fstream>
#include <iostream>

using namespace game;

static std::string s_where;
// Milliseconds of the processor in the main thread: other programs don't disturb it.
static std::vector<std::pair<double, std::string>> s_frames;

// Runs at each step of the application and notes the time since the last noted call, with the
// place that s_where names at that moment.
static void Measure() {
    static double last = 0;
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    const double now = double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6, step = .4;
    // The last time stays as it was, so this short step is added to the next frame: after 100 ms,
    // a call at 100.3 is passed over and one at 112 gives a frame of 12.
    if (now - last < step) return;  // another step of the same frame
    const double frame = now - std::exchange(last, now);
    // At the first call the last time is 0 and the frame equals now: that is the whole past of the
    // thread, not a frame, and is left out. Frames under the loading window are dropped as well,
    // but they still move the last time on.
    if (frame < now && !guiManager::IsOpen(eUILoadingType)) s_frames.push_back({frame, s_where});
}
// Sorts the frames by time and takes the middle one as the usual: with 5 ms there and 17 ms at the
// end the result is 12. At least ten frames must be there, or the start of the loop wraps below
// zero.
static double LongestFrame() {  // beside the usual one, which a graphics card would draw
    std::ranges::sort(s_frames);
    const double usual = s_frames[s_frames.size() / 2].first;
    for (size_t i = s_frames.size() - 10; i < s_frames.size(); ++i)
        std::cout << s_frames[i].second << ": " << s_frames[i].first - usual << " ms\n";
    return s_frames.back().first - usual;
}

// The kind is a name in the status file without its colon. The number after it is in kilobytes, so
// 204800 gives 200; a name that isn't found gives 0.
static double Megabytes(std::string_view kind) {  // RssAnon: its own; RssFile: of the programs and libraries
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;)
        if (word == std::string(kind) + ":" && status >> word) return std::stod(word) / 1024;
    return 0;
}

static void OpenAll(Gamer& gamer) {
    for (const char* place : {"a1", "b1", "a2", "b2", "c1"}) {
        s_where = place;
        GameMapManager::Instance()->StartLoadScene(place);
        gamer.Wait(.3);
        gamer.StandOnTheRoad();
        gamer.Wait(1);
    }
    for (int window = eDlgRole; window < eUILoadingType; ++window) {
        s_where = "window " + std::to_string(window);
        guiManager::ShowWnd(eUIGameWndType(window));
        gamer.Wait(.7);
        guiManager::HideWnd(eUIGameWndType(window));
        gamer.Wait(.3);
    }
}

static void Play(benchmark::State& state) {
    for (auto _ : state) {
        std::string folder = "/tmp/play.XXXXXX";
        // mkdtemp writes the name it has made over the six X, so it needs the string's own buffer.
        // The folder must be set before the client starts, which then finds no data of earlier
        // runs.
        Application::SetDataFolder(mkdtemp(folder.data()));
        Client client(InBuild("game"));
        Accounts accounts;
        PracticeServer server(accounts, 0);
        PracticeWeb web(accounts, 0, server.Port());
        for (const char* root : {"web.global", "web.china"}) Settings::Set(root, web.Root());
        // Must stand before the gamer enters, since the hero is made then.
        server.newcomers = MakeRich;
        Gamer gamer(client, server, web);
        gamer.EnterAsNewcomer();
        // Connected only now, so that starting and entering don't count as frames.
        GameApplication::onStep.Connect(Measure);
        gamer.Wait(2);
        OpenAll(gamer);
        state.counters["first_longest_frame_ms"] = LongestFrame();
        const double held = Megabytes("RssAnon");
        // Without this the second round would report the slow first visits again.
        s_frames.clear();
        OpenAll(gamer);
        state.counters["longest_frame_ms"] = LongestFrame();
        const Display::Load load = client.GetDisplay()->Weigh();  // of the main screen
        state.counters["draws"] = load.draws, state.counters["triangles"] = load.triangles;
        state.counters["screens"] = load.screens, state.counters["textures_mb"] = load.textures;
        state.counters["memory_mb"] = Megabytes("RssAnon");
        // 308 MB after the second round and 280 after the first give 1.1; more means that memory
        // grows with each visit.
        state.counters["of_the_first_round_at_most_1.1"] = Megabytes("RssAnon") / held;
    }
}
BENCHMARK(Play)->Iterations(1);
