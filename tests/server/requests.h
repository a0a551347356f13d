#pragma once
// A hero without a body on the practice server: what he asks for, and whether both sides hold the same account then.
#include "../record_bytes.h"
#include "actors/Idle.h"
#include "data/GameTables.h"
#include "helpers.h"
#include "net/Enumerations.h"
#include "server/RichHero.h"
#include <set>

struct ClientAccount : Account {  // the client's hero, without a body
    void Request(uint action, uint a, uint b, uint c, uint idRole) override {
        Network::Instance()->Request_Action(action, a, b, c, idRole);
    }
};
inline ClientAccount s_hero;
inline std::set<uint> s_heard, s_compared;  // answers that changed him, and those after which both sides were held against each other
struct AccountHero : TestHero {
    bool Apply(MSG_INFO_ACTION& message) override {
        if (message.usAction == actionIdelReward) TakeIdleReward(s_hero, message, 0, 0);  // as its window does
        s_heard.insert(message.usAction);
        return s_hero.Apply(message);
    }
};

struct Ask {
    ActionHeader words;
    List<uint> numbers = {};
    enum Again { Granted, Refused } again = Granted;  // the same once more
    std::function<void()> before = {};                // what the player's own side does
};

struct RequestsTest : ClientTest {
    static void SetUpTestSuite() { s_compared.clear(); }  // what other suites compared counts for none
    static void TearDownTestSuite();
    void SetUp() override {
        s_heard.clear();  // by another test's hero, who was not compared after it
        Settings::Set("account.developers", "");
        LoadGameTables();
        Kernel().SetHeroState(std::make_unique<AccountHero>());
        static const bool connected = (GameKernel::onEnterGame.Connect([] { s_hero.Open(GameKernel::Instance().GetPlayerData()); }), true);
        ASSERT_TRUE(connected);
        server->newcomers = [](_stPlayerData& player) {
            MakeRich(player);
            player.uDayMissionFlag = ~0u;  // or missions would pay at any moment
        };
        Enter();
        Settle();
    }

    void Settle() {  // all that was sent has been heard, on both sides
        const size_t before = s_seen.notices.size();
        server->ScriptAction(MSG_ACTION, actionIdelSNS, [](Session& session) { session.SendTip("end"); });
        Net().Request_Action(actionIdelSNS);
        EXPECT_TRUE(Within(5, [&] { return s_seen.notices.size() > before && s_seen.notices.back().second == "end"; }));
    }
    std::function<void()> After(uint seconds) {
        return [this, seconds] {
            MSG_INFO_FEEL message;
            server->SetClock(message.uTime = server->Now() + seconds);
            Here().Send(MSG_FEEL, message);
            Settle();
        };
    }
    void Send(const Ask& ask, bool isAgain = false) {
        const ActionHeader& words = ask.words;
        if (ask.before && !isAgain) ask.before();
        if (ask.numbers.empty()) Net().Request_Action(words.usAction, words.uData1, words.uData2, words.uData3, words.idRole);
        else Net().Request_Action(words.usAction, ask.numbers, words.uData2, words.uData3, words.idRole);
        Settle();
    }

    void ExpectSame(const std::string& after) {
        if (Bytes(s_hero) != Bytes(Here().Hero())) Settle();  // the server may have said something by itself
        const std::string client = Bytes(s_hero), held = Bytes(Here().Hero());
        ASSERT_EQ(client.size(), held.size()) << after << ": " << s_hero.GetPlayerData()->vecBackpackItem.size() << " stacks, held "
                                              << Here().Player().vecBackpackItem.size();
        const size_t at = size_t(std::ranges::mismatch(client, held).in1 - client.begin());
        EXPECT_EQ(at, client.size()) << after << ": byte " << at << " is " << int(uint8_t(client[at])) << ", held "
                                     << int(uint8_t(held[at]));
        s_compared.merge(s_heard);
    }
    void Play(const std::vector<Ask>& asks) {
        ExpectSame("login");
        for (const Ask& ask : asks) {
            const std::string name = "request " + std::to_string(ask.words.usAction), before = Bytes(Here().Hero());
            TakeLog();
            Send(ask);
            EXPECT_TRUE(Bytes(Here().Hero()) != before) << name << " changes nothing: " << s_log << s_seen.notices.end()[-2].second;
            ExpectSame(name);
            if (ask.again != Ask::Refused) continue;
            After(1)();  // what he has reached by it is paid with the next second
            const std::string now = Bytes(Here().Hero());
            Send(ask, true);
            EXPECT_TRUE(Bytes(Here().Hero()) == now) << name << " is granted twice";
            ExpectSame(name + " again");
        }
    }
    void ExpectRefused(const std::string& why, const std::vector<ActionHeader>& asks) {
        for (const ActionHeader& words : asks) {
            const std::string name = why + ": request " + std::to_string(words.usAction), before = Bytes(Here().Hero());
            Send({words});
            EXPECT_TRUE(Bytes(Here().Hero()) == before) << name << " is granted";
            ExpectSame(name);
        }
    }
    void Both(const std::function<void(_stPlayerData&)>& change) { change(*s_hero.GetPlayerData()), change(Here().Player()); }
    static uint Loose(uint idData) { return s_hero.GetEquipBackpack().GetItemByDataID(idData)->GetID(); }
    static uint Pieces(uint idPet) { return Tables().GetPetData(idPet)->idPieces; }
};
