// Reading tables of the size of a live game, and finding rows in them.
#include "data/DataManager.h"
#include <benchmark/benchmark.h>
#include <chrono>
#include <csv.h>
#include <malloc.h>

using namespace game;

// Wall time of one call; what the caller prepares before it isn't counted.
template <class F> static double Seconds(F call) {
    const auto start = std::chrono::steady_clock::now();
    call();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// A row is written as a pattern: # the row's number, t a text of the game, s the name of a picture, 0 and others themselves.
static std::string Rows(int count, std::string_view pattern) {
    // The heading names one column only, though the rows have as many as the pattern has signs.
    std::string text = "id\r\n";
    for (int row = 1; row <= count; ++row) {
        for (char sign : pattern) {
            if (sign == '#') text += std::to_string(row);
            else if (sign == 't') text += "灰渡村旧剑" + std::to_string(row);
            else if (sign == 's') text += "icon/broadsword_" + std::to_string(row % 300);
            else if (sign == 'f') text += std::to_string(row % 100) + ".25";
            else text += sign;
            // A comma follows each value, and the last one is then turned into the carriage
            // return: "7,0," becomes "7,0" and the line end. The pattern must not be empty, or the
            // line break before the row would be overwritten.
            text += ',';
        }
        text.back() = '\r';
        text += '\n';
    }
    return text;
}

// Made once, before main. FindRows takes the items by their place, so the second entry must stay
// the item table.
static const std::pair<const char*, std::string> Samples[] = {
    {"cfg/gametext", Rows(20000, "#ttt")},
    {"cfg/item", Rows(10000, "#11ttttss##00000900000#0000t000000000")},
    {"cfg/monster", Rows(5000, "##ttt10######0#00")},
    {"cfg/aiskill", Rows(3000, "#tttssf100ff0ff00100#f####s000000000000000000000000000000000000000")},
};

static double SecondsToRead(Ref<SceneObject> object) {
    const auto data = object->Add<DataManager>();
    double seconds = 0;
    for (auto& [path, text] : Samples) {
        // ReadTable is given the text to keep, so each pass needs its own copy, made outside the
        // timing.
        std::string copy = text;
        seconds += Seconds([&] { data->ReadTable(path, std::move(copy)); });
    }
    // A new manager for each pass: none finds the rows of the pass before.
    data->Destroy();
    Engine::Step(0);
    return seconds;
}
// The yardstick: libcsv finds the fields of the same texts, and the callback merely adds up their
// sizes. No rows are built.
static double SecondsToSplit() {
    return Seconds([] {
        for (auto& [path, text] : Samples) {
            csv_parser parser;
            size_t bytes = 0;
            csv_init(&parser, 0);
            csv_parse(
                &parser, text.data(), text.size(), [](void*, size_t size, void* sum) { *static_cast<size_t*>(sum) += size; }, nullptr,
                &bytes);
            csv_free(&parser);
            benchmark::DoNotOptimize(bytes);
        }
    });
}

static void ReadTables(benchmark::State& state) {
    mallopt(M_MMAP_THRESHOLD, 1 << 30);  // what a fresh page costs is the system's business, and differs a hundredfold
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    const auto object = SceneObject::Create("Data");
    // An unmeasured first pass, so that costs which arise only once, such as the first growth of
    // the heap, stay out of the sums.
    SecondsToRead(object);
    double read = 0, split = 0;
    for (auto _ : state) {
        read += SecondsToRead(object);
        split += SecondsToSplit();
    }
    // Below 1, reading into finished rows is quicker than the mere splitting by libcsv.
    state.counters["times_libcsv_split"] = read / split;  // at most 1
    object->Destroy();
}
BENCHMARK(ReadTables)->Unit(benchmark::kMillisecond);

static void FindRows(benchmark::State& state) {
    const auto few = SceneObject::Create("Few")->Add<DataManager>(), many = SceneObject::Create("Many")->Add<DataManager>();
    few->ReadTable("cfg/item", Rows(100, "#11ttttss##00000900000#0000t000000000"));
    many->ReadTable("cfg/item", Samples[1].second);
    // A fixed seed: each run looks up the same ids.
    Random random(1);
    // As many lookups in the small table as in the large one, so the ratio compares the cost of a
    // single lookup.
    std::vector<uint> fewIds(10000), manyIds(10000);
    for (uint& id : fewIds) id = uint(random.Range(1, 101));
    for (uint& id : manyIds) id = uint(random.Range(1, 10001));
    const auto find = [](Ref<DataManager> data, const std::vector<uint>& ids) {
        return Seconds([&] {
            for (uint id : ids) benchmark::DoNotOptimize(data->GetItemData(id));
        });
    };
    double inFew = 0, inMany = 0;
    for (auto _ : state) {
        inFew += find(few, fewIds);
        inMany += find(many, manyIds);
    }
    // The large table has 100 times the rows. A search from row to row would show in a ratio near
    // 100, a direct one stays near 1, apart from what the processor's caches add.
    state.counters["times_of_100_rows"] = inMany / inFew;  // at most 2
    few->Object()->Destroy();
    many->Object()->Destroy();
}
BENCHMARK(FindRows);
