// What a frame costs, each beside a plain loop that does as much.
#include "engine/engine.h"
#include <benchmark/benchmark.h>
#include <chrono>
#include <memory>

using namespace engine;

// Wall time of one call in seconds, by a clock that is never set back.
template <class F> static double Seconds(F call) {
    const auto start = std::chrono::steady_clock::now();
    call();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// Both loops add to it, so the counting has a result outside the objects.
static int s_sum = 0;
struct Plain {
    virtual ~Plain() = default;
    virtual void OnFrame() = 0;
};
// Does the same work as Counter through a virtual call, but without the engine around it.
struct PlainCounter : Plain {
    int count = 0;
    void OnFrame() override { s_sum += ++count; }
};
struct Counter : Component {
    int count = 0;
    void OnFrame() override { s_sum += ++count; }
};

static void FrameOfObjects(benchmark::State& state) {
    std::vector<std::unique_ptr<Plain>> plain;
    const auto root = SceneObject::Create("counters");
    for (int i = 0; i < 5000; ++i) {
        plain.push_back(std::make_unique<PlainCounter>());
        SceneObject::Create("one", root)->Add<Counter>();
    }
    // One step before the timing, so that what it does for new objects isn't counted as a usual
    // frame.
    Engine::Step(0);
    double calls = 0, frames = 0;
    for (auto _ : state) {
        calls += Seconds([&] { for (auto& p : plain) p->OnFrame(); });
        frames += Seconds([] { Engine::Step(.001f); });
    }
    // Both sums cover the same number of passes, so their number cancels out.
    state.counters["times_plain_loop"] = frames / calls;  // at most 5
    root->Destroy();
    Engine::Step(0);
}
BENCHMARK(FrameOfObjects);
