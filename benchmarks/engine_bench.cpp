// What a frame costs, each beside a plain loop that does as much.
#include "engine/engine.h"
#include "painted.h"
#include <benchmark/benchmark.h>
#include <chrono>
#include <memory>

using namespace engine;

// Keeps the shortest time of all calls. It starts at 1, so a call that takes longer than a second
// is reported as one second.
struct Fastest {  // of many runs: what others do on the machine doesn't count
    double seconds = 1;
    template <class F> void operator()(F call) {
        const auto start = std::chrono::steady_clock::now();
        call();
        seconds = std::min(seconds, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    }
};
// The step after Destroy lets the engine deal with the removal before the next benchmark starts.
static void End(const Ref<SceneObject>& object) {
    object->Destroy();
    Engine::Step(0);
}

static int s_sum = 0;
struct Plain {
    virtual ~Plain() = default;
    virtual void OnFrame() = 0;
};
struct PlainCounter : Plain {
    int count = 0;
    void OnFrame() override { s_sum += ++count; }
};
// The engine's counterpart of PlainCounter, with the same body, so the difference is what the
// engine adds per object.
struct Counter : Component {
    int count = 0;
    void OnFrame() override { s_sum += ++count; }
};

static void FrameOf5000Objects(benchmark::State& state) {
    std::vector<std::unique_ptr<Plain>> plain;
    const auto root = SceneObject::Create("counters");
    for (int i = 0; i < 5000; ++i) {
        plain.push_back(std::make_unique<PlainCounter>());
        SceneObject::Create("one", root)->Add<Counter>();
    }
    // Taken before the timing, so the first step with 5000 new components isn't among the measured
    // ones.
    Engine::Step(0);
    Fastest calls, frames;
    for (auto _ : state) {
        calls([&] {
            for (auto& p : plain) p->OnFrame();
        });
        frames([] { Engine::Step(.001f); });
    }
    state.counters["of_a_plain_loop_at_most_5"] = frames.seconds / calls.seconds;
    End(root);
}
BENCHMARK(FrameOf5000Objects);

static void FrameWith10000Timers(benchmark::State& state) {
    const auto few = SceneObject::Create("few"), many = SceneObject::Create("many");
    const Ref<Counter> owner = few->Add<Counter>();
    // Due in a billion seconds, while a measured run moves the clock by a tenth of one: no timer
    // fires, and only the cost of waiting ones is seen.
    for (int i = 0; i < 100; ++i) owner->After("later", 1e9f, [] {});
    Fastest with100, with10000;
    for (auto _ : state)
        with100([] {
            for (int i = 0; i < 100; ++i) Engine::Step(.001f);
        });
    // Added only after the first loop, which must see 100 timers; with these there are 10000.
    for (int i = 0; i < 9900; ++i) owner->After("later", 1e9f, [] {});
    // The benchmark's own loop can be run through only once, so the second half repeats its number
    // of passes by hand.
    for (int64_t i = 0; i < state.iterations(); ++i)
        with10000([] {
            for (int k = 0; k < 100; ++k) Engine::Step(.001f);
        });
    // Near 1 a waiting timer costs a frame nothing; with a look at each timer the ratio would rise
    // with their number.
    state.counters["of_100_timers_at_most_1.5"] = with10000.seconds / with100.seconds;
    End(few), End(many);
}
BENCHMARK(FrameWith10000Timers);

static void WindowOf1000Elements(benchmark::State& state) {
    OnePicture pictures;
    Painter painter(pictures);
    // 25 columns and 1000 cells make 40 rows.
    Resources::Put("elements", R"(<object name="window" size="screen"> <object name="page"> <object layout="grid" columns="25" gap="2">
        <repeat count="1000"> <object size="40 40"> <Image sprite="white" color="#8090a0"/> </object> </repeat> </object> </object> </object>)");
    const auto root = Resources::Load<Template>("elements")->Instantiate();
    const auto changed = root->Find("page")->Child(0);

    struct Element {
        Rect place, part;
        Shade color;
    };
    const std::vector<Element> elements(1000, {{1, 2, 40, 40}, {0, 0, .1f, .1f}, {}});
    std::vector<Canvas::Vertex> vertices;
    Fastest plain, painted;
    size_t whenStill = 0;
    for (auto _ : state) {
        plain([&] {
            // Clearing keeps the memory, so only the first pass allocates, and the shortest time
            // leaves that pass out.
            vertices.clear();
            for (const Element& e : elements)
                for (const auto& [x, y] : {std::pair{0, 0}, {1, 0}, {1, 1}, {0, 1}})
                    vertices.push_back({e.place.x + x * e.place.width, e.place.y + y * e.place.height, e.part.x + x * e.part.width,
                        e.part.y + y * e.part.height, e.color, 0});
            benchmark::DoNotOptimize(vertices.data());
        });
        // Goes between 1 and .5, so there is a real change in each pass and the painter can't
        // reuse the whole last picture.
        changed->SetAlpha(changed->Alpha() == 1 ? .5f : 1);
        painted([&] { painter.Take(540, 960); });
        const size_t before = VerticesWritten(painter);
        // A second picture with no change between. Only the vertices written by this one are added
        // up, so 0 is the best result.
        painter.Take(540, 960);
        whenStill += VerticesWritten(painter) - before;
    }
    state.counters["of_a_plain_loop_at_most_5"] = painted.seconds / plain.seconds;
    state.counters["vertices_when_nothing_changed"] = double(whenStill);
    End(root);
}
BENCHMARK(WindowOf1000Elements);
