// What the windows cost: all of them built, one shown and redrawn, a list scrolled.
#include "app/ChannelInterface.h"
#include "engine/assets.h"
#include "ui/activities/guiMail.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include <benchmark/benchmark.h>

using namespace game;

static void Start() {
    static bool isStarted = false;
    if (std::exchange(isStarted, true)) return;
    Resources::SetFolder(SOURCE "/package/resources");
    Resources::AddFolder(ART);
    DataManager::programFolder = BUILD "/game";
    Resources::Load<Template>("start")->Instantiate();
    DataManager::Instance()->StartLoading();
    while (DataManager::Instance()->IsLoading()) Engine::Step(.02f);
    guiManager::Instance()->Initialize();
    guiManager::HideWnd(eUILoadingType);

    MSG_INFO_MAIL list;
    list.ucAction = actionMailList;
    for (uint id = 1; id <= 100; ++id) {
        const auto header = std::make_shared<_stMailHeader>();
        header->idMail = id, header->ucType = 4, header->idDropTable = 2001;
        list.listMailHeader.push_back(header);
    }
    Kernel().OnMsgCallback(MSG_MAIL, list);
}

static void BuildAllWindows(benchmark::State& state) {  // for the first time files are read, too
    Start();
    for (auto _ : state) {
        for (const auto& layout : Resources::All<Template>("ui"))
            if (layout->Name() != "ui/UI") layout->Instantiate()->Destroy();
        Engine::Step(0);
    }
}
BENCHMARK(BuildAllWindows)->Unit(benchmark::kMillisecond);

static void ShowMail(benchmark::State& state) {
    Start();
    for (auto _ : state) {
        guiManager::ShowWnd(eDlgMail);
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
        if (++passed % 90 == 0) way = -way;
        list->ScrollBy(way);
    }
    state.counters["rows"] = list->Object()->ChildCount();
    guiManager::HideWnd(eDlgMail);
}
BENCHMARK(ScrollMail)->Unit(benchmark::kMicrosecond);
