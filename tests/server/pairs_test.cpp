// Requests of all kinds in any order, with whatever can come between a player and his server: both hold the same account after each.
#include "net/actions/Challenges.h"
#include "net/actions/Gear.h"
#include "net/actions/Growth.h"
#include "net/actions/Guild.h"
#include "net/actions/Pets.h"
#include "requests.h"
#include "server/Feature.h"
#include <random>

struct PairsTest : RequestsTest {
    // Hides the check of RequestsTest that an answer of every rule was compared: which requests a
    // random walk gets granted is left to chance.
    static void TearDownTestSuite() {}
    // A fixed seed, and a modulo instead of a library distribution, give the same row of draws in
    // each run, so a failure can be repeated. An end of 0 would divide by zero; Word looks first
    // whether a bag is empty.
    std::mt19937 random{7};
    uint Draw(size_t end) { return uint(random() % end); }

    static std::vector<uint> Actions() {  // but those that the road tells, and those of which the player's own side does a part
        constexpr uint others[] = {actionC2SFinishRound, actionC2SBossLevelVS, actionC2SNextLevel, actionC2SRelive, actionC2SBossMeetVS,
            actionC2SBossPersonalVS, actionGotoLevelForReward, actionChangeName, actionGuildCreate, actionChangeFace,
            actionEquipDecomposeV2, actionPetUpgradeStar};
        std::vector<uint> actions;
        for (const FeatureCalls& feature : Feature::All())
            for (const auto& [action, call] : feature.actions)
                if (std::ranges::find(others, action) == std::end(others)) actions.push_back(action);
        return actions;
    }
    // Six equally likely sources mix zero, small numbers and the ids of things, gear and rivals
    // that he has at this moment, so that part of the requests make sense.
    uint Word() {
        const auto &things = s_hero.GetBackpack(), &gear = s_hero.GetEquipBackpack();
        switch (Draw(6)) {
        case 0: return 0;
        case 1: return Draw(6);
        case 2: return 1 + Draw(30);
        case 3: return things.GetItemAmount() ? things.GetItemByIdx(Draw(things.GetItemAmount()))->GetDataID() : 0;
        case 4: return gear.GetItemAmount() ? gear.GetItemByIdx(Draw(gear.GetItemAmount()))->GetID() : 0;
        default: return s_hero.GetPlayerData()->arrPVPTarget[Draw(3)];
        }
    }
};

TEST_F(PairsTest, NothingThatComesBetweenPartsTheTwoSides) {
    const std::string file = Application::DataFolder() + "/pairs";
    const auto restart = [&, newcomers = server->newcomers] { StartWith(file), server->newcomers = newcomers; };
    Leave();
    restart();
    Enter();
    const auto actions = Actions();
    // About 20 of the 600 turns fall to each of the events 0, 1 and 2; the rest are plain
    // requests. The walk ends with the first failure, since later differences would follow from
    // it.
    for (int i = 0; i < 600 && !HasFailure(); ++i) {
        const ActionHeader words{uint16_t(actions[Draw(actions.size())]), Word(), Word(), Word(), Word()};
        const uint event = Draw(30);
        const std::string name = Format("request {0}: {1} {2} {3}, {4}; event {5}",
            {words.usAction, words.uData1, words.uData2, words.uData3, words.idRole, event});
        if (event == 0) server->SetClock(server->Now() + 3600 * (1 + Draw(30)));  // midnight, mostly
        if (event == 1) restart(), ComeBack();
        if (event == 2) Here().connection.CutNext(7);
        Net().Request_Action(words.usAction, words.uData1, words.uData2, words.uData3, words.idRole);
        if (event == 2) {  // the answer is lost
            // A condition that stays false lets both sides run for the full .02 seconds. If the
            // server answered nothing, the cut is still waiting, and the tip uses it up.
            Within(.02, [] { return false; });
            if (!server->Sessions().empty()) Here().SendTip("there was none");
            ComeBack();
        }
        Settle();
        ExpectSame(name);
    }
}
