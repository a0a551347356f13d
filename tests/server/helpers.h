/*
 * Lets a test act as the player and look into the server's live records at the same time. Static
 * initialisers prepare host, resources, log and data folder, and connect the client's signals to
 * s_seen. ClientTest then builds a new server and client for each test, and Enter leads from the
 * connection through the role list to the data of the round. The client moves on while Within
 * steps it, so a test sends something and then waits with a condition. What those conditions look
 * at has to be reset before the next login.
 */
#pragma once
// A client without windows and the practice server it plays on, in one process.
#include "../hear_server.h"
#include "../noon.h"
#include "../run_folder.h"
#include "app/Format.h"
#include "app/Settings.h"
#include "app/StoredAccount.h"
#include "data/DataManager.h"
#include "engine/device.h"
#include "net/Enumerations.h"
#include "net/MessageCenter.h"
#include "net/Network.h"
#include "net/ServerList.h"
#include "net/SocketManager.h"
#include "net/actions/Challenges.h"
#include "net/actions/Road.h"
#include "server/PracticeServer.h"
#include "tests/game_tables.h"
#include "tests/server_state.h"
#include <chrono>
#include <gtest/gtest.h>
#include <thread>

using namespace game;

// A fixed locale, so that the texts do not depend on the machine.
struct TestHost : Host {
    std::string Locale() override { return "en_GB"; }
};

inline std::string s_log;
// An inline variable, so this runs once for the program although several files include the header.
// s_log is defined above it and therefore exists when the first line is logged.
inline const bool s_isReady = [] {
    Resources::SetFolder(InSource("package/resources"));
    Host::Use(std::make_unique<TestHost>());
    HostActivity::Answer("GetDownloadChannelInfo", [](auto&) { return "googleplay"; });
    Log::Listen([](auto, auto text, auto) { (s_log += text) += '\n'; });
    Application::SetDataFolder(RunFolder());
    return true;
}();
inline std::string TakeLog() { return std::exchange(s_log, {}); }

// Steps in real time until `test` is true; false after `most` seconds, and as many steps as an idle machine makes in them.
template <class Test> bool Within(double most, Test test) {
    const double end = Clock::RealTime() + most;
    // Goes on while either limit is unmet. Within(5) makes at least 1500 steps, so a busy machine
    // may take longer than 5 seconds but does not give up after a few steps.
    for (int step = 0; step < most * 300 || Clock::RealTime() < end; ++step) {
        Engine::Step(Clock::FixedDelta());
        // There may be no Network at the moment, for example after its scene object was destroyed.
        if (Ref<Network> network = Network::Instance()) network->Process();
        GameKernel::Instance().Process();
        // Tested after the step, so even a condition that already holds costs one step.
        if (test()) return true;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return false;
}

// Rows of a table with as many cells as it has; those behind the given ones are 0.
inline void ReadRows(std::string_view path, size_t width, std::initializer_list<std::string> rows) {
    std::string text = "id";
    for (std::string row : rows) {
        // Counts the commas to know the cells: "7,2" with a width of 4 becomes "7,2,0,0". A row
        // that is already wide enough stays as it is.
        for (size_t cells = 1 + size_t(std::ranges::count(row, ',')); cells < width; cells++) row += ",0";
        text += "\r\n" + row;
    }
    Tables().ReadTable(path, text + "\r\n");
}

// What a player would see, as the last words of each kind.
struct Seen {
    std::string tip, connectFailed;
    bool isWaiting = false, hasHero = false;
    int lost = 0, loginLost = 0, entered = 0, reconnects = 0, roleLists = 0;
    uint idNewRole = 0;
    std::vector<std::pair<uint, std::string>> notices;
    std::vector<std::string> world;  // what the rounds asked for
};
// Replaced as a whole for each test. The handlers below reach it by name and keep no reference
// into its parts.
inline Seen s_seen;
struct TestHero : IHeroState {
    // Follows a flag the tests may set, so that they can play with and without a hero on the same
    // connection.
    bool HasHero() override { return s_seen.hasHero; }
    uint CalculateFightValue() override { return 1234; }
};
inline const bool s_isConnected = [] {
    Network::onTip.Connect([](auto text) { s_seen.tip = text; });
    Network::onWaiting.Connect([](bool on) { s_seen.isWaiting = on; });
    Network::onConnectFailed.Connect([](auto text) { s_seen.connectFailed = text; });
    Network::onLoginLost.Connect([] { s_seen.loginLost++; });
    Network::onLinkLost.Connect([] { s_seen.lost++; });
    GameKernel::onRoleList.Connect([](uint id) { s_seen.roleLists++, s_seen.idNewRole = id; });
    GameKernel::onServerNotice.Connect([](uint action, auto text) { s_seen.notices.emplace_back(action, text); });
    GameKernel::onEnterGame.Connect([] { s_seen.entered++, s_seen.hasHero = true; });
    GameKernel::onReconnect.Connect([] { s_seen.reconnects++; });
    const auto note = [](std::string what) { s_seen.world.push_back(std::move(what)); };
    // Does more than note: it also writes the new level into the player data, as the rounds just
    // announce it.
    GameRounds::onLevelChange.Connect([note](uint level) {
        note("level " + std::to_string(level));
        GameKernel::Instance().GetPlayerData()->uMapLevel = level;
    });
    GameRounds::onLoadScene.Connect([note](uint scene, uint area) { note("scene " + std::to_string(scene) + "-" + std::to_string(area)); });
    GameRounds::onReady4Boss.Connect([note](bool on) { note(on ? "boss due" : "no boss"); });
    GameRounds::onBossKilled.Connect([note](uint type, auto items, uint chest) {
        note("boss " + std::to_string(type) + " left " + std::to_string(items.size()) + " and " + std::to_string(chest));
    });
    GameRounds::onReadyForNextLevel.Connect([note] { note("next level"); });
    return true;
}();

// The server is given the accounts and is declared after them. Members are destroyed in reverse
// order, so the accounts outlive it.
struct ClientTest : testing::Test {
    Accounts accounts;
    std::unique_ptr<PracticeServer> server;
    Ref<SceneObject> root = SceneObject::Create("client");

    // Singletons left by the previous test are released before anything new is made. The client's
    // components exist before the server starts, and the log is emptied last, so that a test does
    // not find the lines of its own setup.
    ClientTest() {
        s_seen = {};
        ReleaseServerState();
        ServerList::ReleaseInstance();
        MessageCenter::ReleaseInstance();
        accounts.Add("tester01", "practice");
        StoredAccount::SaveAccount("tester01", "practice");
        root->Add<DataManager>();
        root->Add<Network>();
        GameKernel::Instance().SetHeroState(std::make_unique<TestHero>());
        StartWith({});
        TakeLog();
    }
    ~ClientTest() override {
        // Handlers set by a test must not answer in the next one. The socket is closed here while
        // the server still exists, since members go after this body.
        GameKernel::actions = {}, GameKernel::worldActions = {};
        SocketManager::Instance().Close();
        root->Destroy();
    }

    void List(uint id, int port, uint idunion = 0) {
        QVServerInfo info;
        info.idserver = id;
        // Without a union of its own the server forms one under its own id.
        info.idunion = idunion ? idunion : id;
        info.szIP = "127.0.0.1";
        info.uPort = uint(port);
        ServerList::Instance().AddServerInfo(info);
    }
    void StartWith(const std::string& file) {  // what runs is stopped first
        // Stopped before the new one is made: a plain assignment would build the new server while
        // the old one still ran on the same file. The list is then filled again with the new
        // server's port.
        server.reset();
        server = std::make_unique<PracticeServer>(accounts, 0, file);
        BeginAtNoon(*server);
        ServerList::Instance().ClearServerListInfo();
        List(1, server->Port());
    }
    void ComeBack() {  // to a server that was stopped
        ASSERT_TRUE(Within(5, [] { return s_seen.lost > 0; }));
        // Set back so that a later call waits for a new loss and not for this one.
        s_seen.lost = 0;
        Net().AutoReconnect();
        ASSERT_TRUE(Within(5, [&] { return !server->Sessions().empty() && Here().isPlaying; }));
    }
    GameKernel& Kernel() { return GameKernel::Instance(); }
    Network& Net() { return *Network::Instance(); }
    // Needs a session; after a disconnect it may be used again once the next one is there.
    Session& Here() { return *server->Sessions().at(0); }

    void TellRound() {  // no other action does it within the next 5 seconds; before the first 5 none does
        while (Clock::RealTime() < 5.1) Within(.1, [] { return false; });
        Net().Request_Action(actionC2SXPMode);
    }

    void Login() {
        Net().Connect(1);
        ASSERT_TRUE(Within(5, [] { return s_seen.roleLists > 0; })) << s_log;
    }
    void HearSign() {  // of life, which each login asks for: from now on the client knows that this server gives it
        bool isHeard = false;
        const int observer = MessageCenter::Instance().addObsever(MSG_WACTION, [&](auto&) { isHeard = true; });
        Net().Request_World_Action(actionWCMoorBossInfo);
        ASSERT_TRUE(Within(5, [&] { return isHeard; }));
        MessageCenter::Instance().removeObserver(MSG_WACTION, observer);
    }
    // Waits until the server has dropped the session, so that Here() means the next one. Role
    // lists and round data are cleared because Login and Enter wait for exactly these and would
    // otherwise go on with the old ones.
    void Leave() {
        SocketManager::Instance().Close();
        ASSERT_TRUE(Within(5, [&] { return server->Sessions().empty(); }));
        s_seen.hasHero = false, s_seen.roleLists = 0;
        Kernel().OnReconnectBegin();
        GameRounds::Instance()._stGameRoundInfo = nullptr;
    }
    // The number is an index into the role list. A hero is made if the list is empty, so Enter(1)
    // needs an account that already has two. A failing ASSERT in Login leaves Login alone, and
    // this function goes on.
    void Enter(int hero = 0) {  // with a hero of his own
        Login();
        if (!Kernel().GetRoleListAmount()) {
            Net().Request_NewRole("Brand", 1, 1, 0);
            ASSERT_TRUE(Within(5, [&] { return Kernel().GetRoleListAmount() > 0; })) << s_log;
        }
        Net().Request_SelectRole(Kernel().GetRoleInfoInRoleListByIDX(hero)->idRole);
        ASSERT_TRUE(Within(5, [&] { return bool(GameRounds::Instance()._stGameRoundInfo); })) << s_log;
    }
};
