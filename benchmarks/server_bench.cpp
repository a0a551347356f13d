// What it costs that the practice server stores what it answers: beside one that stores nothing.
#include "net/actions/Social.h"
#include "server/RichHero.h"
#include "server/Rivals.h"
#include "tests/server/raw_client.h"
#include <benchmark/benchmark.h>

static double SecondsOfARequest(const std::string& file, bool isRich) {  // the median of one for a friend
    Accounts accounts;
    accounts.Add("tester01", "practice");
    PracticeServer server(accounts, 0, file);
    // Must be set before the role is created below.
    if (isRich) server.newcomers = MakeRich;
    RawClient client(server.Port());
    client.Login("tester01", "practice");
    MSG_INFO_ROLE role;
    role.uAction = eNewRole, role.stRoleRegInfo.szName = "Brand";
    client.Send(MSG_ROLE, role.Buff());
    // The id comes from the server's own list, so the new role must already be there: front()
    // needs at least one.
    role.uAction = eSelectRole, role.stRoleRegInfo.idRole = server.Roles().All().front().data->idRole;
    client.Send(MSG_ROLE, role.Buff());
    client.Receive();
    std::vector<double> seconds(4000);
    for (size_t i = 0; i < seconds.size(); i++) {
        MSG_INFO_WACTION request;
        // Even requests add the friend and odd ones delete the same friend, so the list doesn't
        // grow over the 4000 requests and each deletion has something to delete.
        static_cast<ActionHeader&>(request) = {uint16_t(i % 2 ? actionC2WFriendDelete : actionC2WFriendFriendAdd), 0, FIRST_RIVAL + 1};
        client.Write(client.Covered(DataToBytes(MSG_WACTION, request.Buff().ToArray())));
        // The request is packed and written before the clock starts and its answer is received
        // after it stops; only the server's work lies between.
        const double before = Clock::RealTime();
        server.Process(1000);
        seconds[i] = Clock::RealTime() - before;
        client.Receive();
    }
    // Puts in place 2000 what a full sort would put there, without sorting the rest. Unlike an
    // average, it is hardly moved by a few slow requests.
    std::ranges::nth_element(seconds, seconds.begin() + 2000);
    return seconds[2000];
}

static void StoredAnswers(benchmark::State& state) {
    static const Ref<DataManager> tables = SceneObject::Create("data")->Add<DataManager>();
    // Must be set before loading starts.
    DataManager::programFolder = InBuild("game");
    tables->StartLoading();
    while (tables->IsLoading()) Engine::Step(.02f);
    double with = 0, without = 0;
    for (auto _ : state) {
        without += SecondsOfARequest("", state.range(0));
        // The last digit of the name is 0 or 1 for the kind of hero, so the two cases never share
        // a file.
        with += SecondsOfARequest(Application::DataFolder() + "/" + std::to_string(state.iterations()) + std::to_string(state.range(0)),
            state.range(0));
    }
    state.counters["us"] = 1e6 * with / double(state.iterations());
    state.counters["ratio"] = with / without;  // at most 2
}
BENCHMARK(StoredAnswers)->ArgName("rich")->Arg(0)->Arg(1)->Iterations(5)->Unit(benchmark::kMillisecond);
