/*
 * Plays the client against servers that run in the same process, so that a test gets real answers
 * to what it taps. Begin makes the account and both servers, logs in, creates a role, enters the
 * game with it and returns once hero and round are there. From then on time passes only through
 * Frame, directly or by way of Pass and Until, and each frame lets client and server catch up with
 * each other. The servers are static, so Begin has to come before their use and TearDown releases
 * them for the next test.
 */
#pragma once
// A hero who has something of everything, at a practice server in the same process.
#include "../hear_server.h"
#include "../noon.h"
#include "app/StoredAccount.h"
#include "data/Pages.h"
#include "helpers.h"
#include "net/GameRounds.h"
#include "net/HttpClient.h"
#include "net/ServerList.h"
#include "net/SocketManager.h"
#include "server/PracticeServer.h"
#include "server/RichHero.h"
#include "server/web/PracticeWeb.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include <thread>

namespace game {

struct Played : Windows {
    static inline std::unique_ptr<Accounts> accounts;
    static inline std::unique_ptr<PracticeServer> server;
    static inline std::unique_ptr<PracticeWeb> web;

    // Whatever else this machine does: a frame ends when both servers have answered all that was asked in it.
    static void Frame() {
        // Game time moves by .05 here alone: the steps of the wait below add 0, so a slow answer
        // does not change how much time a test has passed.
        Engine::Step(.05f);
        while (HttpClient::Unanswered()) Engine::Step(0), std::this_thread::sleep_for(std::chrono::milliseconds(1));
        // There is no server before Begin has made one, nor after TearDown.
        if (server) HearServer(*server);
        Server().Process();
        GameKernel::Instance().Process();
    }
    static bool Until(const std::function<bool()>& isSo) {
        // Gives up after 2000 frames, which are 100 seconds of game time. The condition is asked
        // once more at the end, so it must bear being called repeatedly.
        for (int i = 0; i < 2000 && !isSo(); ++i) Frame();
        return isSo();
    }
    void SetUp() override { Begin(); }
    static void Begin(void (*more)(_stPlayerData&) = [](auto&) {}) {
        // Stored before any role can be created, since the newcomers callback captures nothing and
        // reads it from here.
        s_more = more;
        accounts = std::make_unique<Accounts>();
        accounts->Add("tester01", "practice");
        StoredAccount::SaveAccount("tester01", "practice");
        server = std::make_unique<PracticeServer>(*accounts);
        BeginAtNoon(*server);
        // A static local is initialised once per process. Connecting at each Begin would count
        // every answer several times.
        static const bool counts = (GameKernel::onActionDone.Connect([](bool) { ++s_answers; }), true);
        ASSERT_TRUE(counts);
        web = std::make_unique<PracticeWeb>(*accounts, 0, server->Port());
        StoredAccount::SetUrlRoot(web->Root());
        server->newcomers = [](_stPlayerData& player) {
            MakeRich(player);
            player.uCoin = 300'000;
            player.vecEquipBackpackItem.resize(60);
            // Capped before s_more runs, so that a test can still raise the stacks for itself.
            for (const auto& stack : player.vecBackpackItem) stack->usOverlay = std::min<uint16_t>(stack->usOverlay, 12);
            s_more(player);
        };
        ServerList::ReleaseInstance();  // the one before has another port
        QVServerInfo info;
        info.idserver = info.idunion = 1, info.szIP = "127.0.0.1", info.uPort = uint(server->Port());
        ServerList::Instance().AddServerInfo(info);
        Server().Connect(1);
        // Each request waits for what the one before brings: the window for roles, then a list
        // with a role in it, then the hero and his round. Sent at once, the later ones would have
        // nothing to refer to.
        ASSERT_TRUE(Until([] { return guiManager::IsOpen(eUISOCRoleType); }));
        Server().Request_NewRole("Brand", 1, 1, 0);
        ASSERT_TRUE(Until([] { return GameKernel::Instance().GetRoleListAmount() > 0; }));
        Server().Request_SelectRole(GameKernel::Instance().GetRoleInfoInRoleListByIDX(0)->idRole);
        ASSERT_TRUE(Until([] { return Hero() && GameRounds::Instance()._stGameRoundInfo; }));
        for (const auto window : {eUISOCRoleType, eUILoadingType}) guiManager::HideWnd(window);
        Until([] { return !guiManager::IsOpen(eUICloud); });
    }
    void TearDown() override {
        web.reset();
        server.reset();
        StoredAccount::SetUrlRoot("");
    }

    static void Pass(int frames = 15) {
        for (int i = 0; i < frames; ++i) Frame();
    }
    // Goes up with each finished action, whatever its flag says, and is not reset between tests:
    // compare it with an earlier value instead of with zero.
    static inline int s_answers = 0;
    static inline void (*s_more)(_stPlayerData&);
};

}
