// What the drawn fight costs beside the empty road, and its longest frames. Needs a display.
#include "actors/Player.h"
#include "data/DataManager.h"
#include "data/MapLevelData.h"
#include "data/ProfessionData.h"
#include "engine/device.h"
#include "engine/render/display.h"
#include "tests/folders.h"
#include "ui/framework/guiManager.h"
#include "workshop/views/Road.h"
#include "world/GameMapManager.h"
#include <algorithm>
#include <benchmark/benchmark.h>
#include <cstdlib>
#include <ctime>

using namespace game;

// Opened by Start and shared by all benchmarks here; Frame needs it to be open.
static std::unique_ptr<Display> s_display;

// Milliseconds of the processor: in all threads, in this one, and of the logic by the clock.
struct Cost {
    double all, own, step;
};

// Processor time in milliseconds: 1 second and 500,000,000 nanoseconds give 1500. Waiting for the
// screen isn't in it.
static double Spent(clockid_t clock) {  // other programs don't disturb it
    timespec time;
    clock_gettime(clock, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}
static Cost Frame() {
    // Both clocks are read before and after the frame, and the differences are its cost.
    const double all = Spent(CLOCK_PROCESS_CPUTIME_ID), own = Spent(CLOCK_THREAD_CPUTIME_ID);
    TellTime();
    s_display->Frame(.02f);
    return {Spent(CLOCK_PROCESS_CPUTIME_ID) - all, Spent(CLOCK_THREAD_CPUTIME_ID) - own, s_display->Measured().step};
}

struct Frames {
    std::vector<Cost> all;
    // Draws the frames while it is being made. A nameless Frames{80} is thus a way to let 80
    // frames pass.
    explicit Frames(int count) {
        while (count--) all.push_back(Frame());
    }
    // Sorts by the chosen part and takes the frame a fifth of the way up: of 30 frames the seventh
    // cheapest. A few slow frames don't move it. Needs at least one frame.
    double Usual(double Cost::* part) {  // what one in five frames is below
        std::ranges::sort(all, {}, part);
        return all[all.size() / 5].*part;
    }
    // Judged by this thread alone, since it is this thread that holds a frame up.
    double Longest() { return std::ranges::max(all, {}, &Cost::own).own; }
};

static Ref<GameMapManager> Map() { return GameMapManager::Instance(); }
static Ref<Player> Hero() { return Player::Self(); }

static Shared<_stPlayerData> Fighter() {  // with two companions and three skills
    const auto account = TestHero();
    for (uint i = 0; i < 2; ++i)
        account->arrPet[i]->id = uint8_t(i + 1), account->arrPet[i]->ucPositionFlag = uint8_t(i + 1),
        account->arrPet[i]->usLevel = account->arrPet[i]->ucStarLev = 1;
    for (uint skill = 0; skill < 3; ++skill) {
        account->arrSkill[skill]->idSkill = Tables().GetProfessionData(1)->arrSkill[skill] + 1;
        // Slots count from 1, as 0 would be the first index and not a slot.
        account->arrSkill[skill]->ucInstall = uint8_t(skill + 1);
    }
    return account;
}

static void Start() {
    // The game is started once per process. A later benchmark goes on in the world that the one
    // before has left.
    if (s_display) return;
    Application::SetName("mistridge-bench");
    Resources::SetFolder(InSource("package/resources"));
    Resources::AddFolder(InArt());
    DataManager::programFolder = InBuild("game");
    s_display = Display::Open("Bench", 1080, 1920);
    if (!s_display) std::exit(1);
    // Handlers run in reverse order of their registration, so this one comes before the destructor
    // of s_display. The scene objects go first, while the display they were drawn with still
    // exists.
    std::atexit([] {
        Scenes::At(0)->DestroyChildren();
        s_display.reset();
    });
    StartGame([] { return s_display->Frame(.02f); });
    OpenRoad("a1", Fighter(), [] { return s_display->Frame(.02f); });
    guiManager::ShowWnd(eUIFight);
    // 80 frames of .02 seconds are 1.6 seconds of the game.
    Frames{80};  // he stands up, and all that is seen has been drawn
}

static Ref<Role> Spawn(int count) {  // returns the last one
    const Row<const MapLevelData> level = Tables().GetMapLevelData(1);
    // Counts on over all calls, so later monsters take new places instead of standing on the
    // earlier ones.
    static int i = 0;
    Ref<Role> last;
    while (count--) {
        // Each is turned 2.4 radians further than the last, at 6 to 15.5 from the hero, which
        // spreads them around him. The first has i = 1: 137.5 degrees, 6.5 away. The factor 57.3
        // turns radians into degrees.
        const float angle = float(++i) * 2.4f, away = 6 + float(i % 20) * .5f;
        const Point at = Hero()->GetPosition() + Rotation::Euler({0, angle * 57.3f, 0}) * Forward * away;
        last = Map()->AddMonster(0, level->arrMonster[size_t(i) % 2].id, at, false, .01f);
        // With this many hit points none dies of blows, and the number of monsters stays as
        // spawned.
        last->SetMaxHP(1'000'000'000);
    }
    Map()->Ready2Attack(0, 0);
    return last;
}

static void Fight(benchmark::State& state) {
    Start();
    for (auto _ : state) {
        Hero()->SetPauseUpdate(true);
        // The yardstick for all that follows: the road with the hero paused and no monster spawned
        // yet.
        Frames empty(30);
        Hero()->SetPauseUpdate(false);
        double first = 0;
        // Five waves of four make the 20 monsters. Eight frames after each wave catch the one in
        // which the new ones first appear.
        for (int wave = 0; wave < 5; ++wave) {
            Spawn(4);
            first = std::max(first, Frames(8).Longest());
        }
        Frames blows(30);
        double skill = 0;
        for (int slot = 0; slot < 3; ++slot) {
            // Without the reset a skill still cooling down could refuse, and the frames would show
            // no skill.
            Hero()->ResetSKillCoolTime();
            Hero()->UsePlayerSkillByIndex(uint(slot), 0);
            skill = std::max(skill, Frames(30).Longest());
        }
        Frames fight(30);
        // Taken after the fight has been measured, so neither the picture nor its extra frame
        // counts.
        if (const char* picture = std::getenv("PICTURE")) Screen::Capture(picture), Frame();  // the crowd
        // Killed by a direct call, as blows would never use up its hit points. The 150 frames
        // after it cover 3 seconds.
        Spawn(1)->OnDead(false);
        const double death = Frames(150).Longest();
        // Subtracted below, so the limits apply to what the event adds and not to the whole frame.
        const double road = empty.Usual(&Cost::own);
        state.counters["of_the_empty_road_at_most_1.5"] = fight.Usual(&Cost::all) / empty.Usual(&Cost::all);
        state.counters["first_monster_ms_at_most_50"] = first - road;
        state.counters["first_blows_ms_at_most_50"] = blows.Longest() - road;
        state.counters["first_skills_ms_at_most_50"] = skill - road;
        state.counters["first_death_ms_at_most_50"] = death - road;
        state.counters["logic_of_the_fight_ms"] = fight.Usual(&Cost::step);
        state.counters["frame_ms"] = fight.Usual(&Cost::all);
        Map()->KillAllMonster();
        Frames{5};
    }
}
// One pass only: in a second one the first monster, blow and skill would no longer be the first,
// and their cost would be gone.
BENCHMARK(Fight)->Iterations(1);

// What a phone's graphics chip has to do: 20 monsters and a skill, on each road, on the first one also at low quality.
static void Drawn(benchmark::State& state) {
    Start();
    for (auto _ : state) {
        const std::string road = std::array{"a1", "a2", "b1", "b2", "c1"}[size_t(state.range(0))];
        Quality::Select(int(state.range(1)));
        // The first road is not opened again, so its runs must come before those of the other
        // roads.
        if (road != "a1") OpenRoad(road, Fighter(), [] { return s_display->Frame(.02f); });  // which is open
        Frames{60};
        Spawn(20);
        Frames{60};
        Hero()->ResetSKillCoolTime();
        Hero()->UsePlayerSkillByIndex(0, 0);
        Frames{10};
        // Weighed ten frames after the cast, while the skill is meant to be seen among the 20
        // monsters.
        const Display::Load load = s_display->Weigh();
        state.SetLabel(road + ", " + Quality::Names()[size_t(Quality::Index())]);
        state.counters["draws_at_most_120"] = load.draws;
        state.counters["triangles"] = load.triangles;
        state.counters["screens"] = load.screens;
        state.counters["textures_mb"] = load.textures;
        Map()->KillAllMonster();
    }
}
// Six runs: the first road at quality 1, then all five at quality 3. This order keeps both runs on
// the first road ahead of the others.
BENCHMARK(Drawn)->Args({0, 1})->ArgsProduct({{0, 1, 2, 3, 4}, {3}})->Iterations(1);

static void NextLevel(benchmark::State& state) {
    Start();
    for (auto _ : state) {
        const double usual = Frames(20).Usual(&Cost::own);
        double longest = 0;
        // Draws frames until the level is loaded and keeps the longest. The call that starts the
        // loading lies outside the frames and isn't measured.
        for (Map()->StartLoadLevel(); Map()->IsLoading();) longest = std::max(longest, Frame().own);
        Map()->EnterGame();
        // The first frames on the new road count too, as things seen for the first time can hold
        // them up.
        longest = std::max(longest, Frames(30).Longest());
        state.counters["longest_frame_ms_at_most_50"] = longest - usual;
    }
}
BENCHMARK(NextLevel)->Iterations(3);
