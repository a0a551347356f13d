// What the game link costs.
#include "engine/assets.h"
#include "net/Enumerations.h"
#include "net/GameKernel.h"
#include "net/MessageCenter.h"
#include "net/Network.h"
#include "net/actions/Duels.h"
#include "net/actions/Market.h"
#include "net/actions/Social.h"
#include "tests/folders.h"
#include <benchmark/benchmark.h>
#include <chrono>

using namespace game;

// Divisible by the five kinds of messages, so a round holds exactly 2000 of each; the check at the
// end of the benchmark depends on that.
constexpr int WAITING = 10000;
constexpr double FRAME = 1. / 60;

struct Hero : IHeroState {
    bool HasHero() override { return true; }
    uint CalculateFightValue() override { return 1; }
};

// The message becomes bytes here, before any clock runs. What waits in the queue therefore still
// has to be decoded, and that work falls into the measured time.
template <class Message> static sEvent_NetMessageData Packed(uint command, const Message& message) {
    return {command, message.Answer().ToArray()};
}

static std::vector<sEvent_NetMessageData> MixedMessages() {
    std::vector<sEvent_NetMessageData> kinds;
    MSG_INFO_ACTION reward;
    reward.usAction = actionShopBuy;
    reward.uData1 = 3;
    // The list must have as many items as uData1 says. These three are also what the handler
    // counts later.
    for (uint i = 0; i < reward.uData1; i++) reward.arrItemList.push_back(std::make_shared<_stEquipItem>());
    kinds.push_back(Packed(MSG_ACTION, reward));

    MSG_INFO_TALK talk;
    talk.ucChannel = eCCWorldGobal;
    talk.uData1 = 1;
    talk.listTalkInfo.push_back(std::make_shared<_stTalkInfo>(1, 2, "English", "Brand", "Who comes to the beacon?"));
    kinds.push_back(Packed(MSG_TALK, talk));

    MSG_INFO_RANK_LIST ranks;
    ranks.uAmount = 50;
    // The rank list can hold several types of records; std::get chooses the one for players by its
    // type.
    auto& players = std::get<Records<_stRankPlayerBase>>(ranks.listRankInfo);
    for (uint i = 0; i < ranks.uAmount; i++) players.push_back(std::make_shared<_stRankPlayerBase>());
    kinds.push_back(Packed(MSG_RANK, ranks));

    MSG_INFO_WACTION broadcast;
    broadcast.usAction = actionPVPTopBC;
    broadcast.stRoleCommon = std::make_shared<_stRankPlayerBase>();
    kinds.push_back(Packed(MSG_WACTION, broadcast));
    kinds.push_back(Packed(MSG_FEEL, MSG_INFO_FEEL()));
    return kinds;
}

static void WaitingMessages(benchmark::State& state) {
    Resources::SetFolder(InSource("package/resources"));
    const Ref<SceneObject> root = SceneObject::Create("network");
    const Ref<Network> network = root->Add<Network>();
    GameKernel::Instance().SetHeroState(std::make_unique<Hero>());
    size_t handled = 0;
    // It counts items and not calls, so a reward that arrives with an incomplete list is noticed,
    // too.
    GameKernel::actions.Set(actionShopBuy, [&](MSG_INFO_ACTION& message) { handled += message.arrItemList.size(); });
    const std::vector<sEvent_NetMessageData> kinds = MixedMessages();
    double seconds = 0;
    for (auto _ : state) {
        // Filling the queue stays outside the clock. The kinds take turns: messages 0, 5, 10 and
        // so on are rewards.
        for (int i = 0; i < WAITING; i++) MessageCenter::Instance().Queue()->Add(kinds[size_t(i) % kinds.size()]);
        const auto start = std::chrono::steady_clock::now();
        network->Process();
        const double taken = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
        state.SetIterationTime(taken);
        seconds += taken;
    }
    // An average of 8 ms in a round gives .008 * 60 = .48 of a frame.
    state.counters["frames"] = seconds / double(state.iterations()) / FRAME;  // of a 60th of a second; to be below 1
    // In 50 rounds, 50 * 10000 / 5 = 100000 rewards with three items each make 300000.
    if (handled != state.iterations() * WAITING / kinds.size() * 3) state.SkipWithError("not all were handled");
    root->Destroy();
}
BENCHMARK(WaitingMessages)->Iterations(50)->UseManualTime()->Unit(benchmark::kMillisecond);
