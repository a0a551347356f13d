// The client's end of the link, however the server behaves.
#include "helpers.h"
#include "net/Enumerations.h"
#include "net/SocialCache.h"
#include "net/actions/Gear.h"
#include "net/actions/Growth.h"
#include "net/actions/Link.h"
#include "net/actions/Pets.h"
#include "net/actions/Social.h"
#include "server/Rivals.h"
#include <filesystem>
#include <netinet/in.h>
#include <sys/socket.h>

// Drives the real client against servers that refuse, hang up, fall silent, answer nonsense or
// talk without end, and checks what the player is shown and whether he can go on. A test either
// opens a bare port of its own through Listen and lists it as a further server, or bends the
// fixture's practice server with scripts that withhold or replace an answer. Within lets the game
// run until its condition holds or the time is up, so an expected false means that nothing
// happened in all that time.
struct LinkTest : ClientTest {
    int listener = -1;

    // Port 0 lets the system choose a free port, which getsockname then reads back. The system
    // completes connections into the queue although nobody calls accept. One call for each test,
    // since the destructor closes only the last listener.
    int Listen(int waiting) {  // a port where nobody answers for the time being
        listener = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
        socklen_t size = sizeof address;
        EXPECT_EQ(bind(listener, reinterpret_cast<sockaddr*>(&address), size), 0);
        EXPECT_EQ(listen(listener, waiting), 0);
        EXPECT_EQ(getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size), 0);
        return ntohs(address.sin_port);
    }
    ~LinkTest() override {
        if (listener >= 0) close(listener);
    }
};

TEST_F(LinkTest, ConnectsAgainAfterAServerThatClosesAtOnceOrIsNotThere) {
    const int port = Listen(5);
    List(2, port);
    for (int i = 0; i < 3; i++) {
        Net().Connect(2);
        EXPECT_TRUE(s_seen.isWaiting);
        const int client = accept(listener, nullptr, nullptr);
        close(client);
        EXPECT_TRUE(Within(5, [] { return TakeLog().find("需要重新链接") != std::string::npos; }));
        EXPECT_FALSE(SocketManager::Instance().IsConnected());
    }
    EXPECT_EQ(s_seen.lost, 0);  // there was no hero yet
    EXPECT_EQ(s_seen.loginLost, 3);
    EXPECT_FALSE(s_seen.isWaiting);

    // Setting it to -1 keeps the destructor from closing the same number again, when it might
    // belong to another socket. From here on the port refuses connections.
    close(std::exchange(listener, -1));
    const uint language = Tables().GetLanguageCode();
    // The language in force before comes second, so it is set again when the loop ends.
    for (const auto& [code, said] : {std::pair(2u, "995]\n[更换网络或尝试重启手机]\n[客服邮箱："),
             {language, "995]\n[Change your Wi-Fi or restart your phone!]\n[Support e-mail: "}}) {
        Tables().SwitchLanguage(code);
        s_seen.connectFailed.clear();
        Net().Connect(2);
        EXPECT_TRUE(Within(5, [] { return !s_seen.connectFailed.empty(); }));
        EXPECT_EQ(s_seen.connectFailed, said + Settings::Text("link.supportMail"));
    }
    EXPECT_FALSE(s_seen.isWaiting);
    // After all these failures a working server must still let him in.
    Login();
}

TEST_F(LinkTest, GivesUpAfterFiveSecondsAndIsSilentWhenClosed) {
    const int port = Listen(0);
    List(2, port);
    std::vector<int> waiting;  // they fill the queue, so that the next one isn't even refused
    for (int i = 0; i < 3; i++) {
        waiting.push_back(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0));
        const sockaddr_in address{AF_INET, htons(uint16_t(port)), {htonl(INADDR_LOOPBACK)}, {}};
        connect(waiting.back(), reinterpret_cast<const sockaddr*>(&address), sizeof address);
    }
    Net().Connect(2);
    // The attempt must still be running after a tenth of a second: it was neither refused nor
    // accepted.
    EXPECT_FALSE(Within(.1, [] { return !SocketManager::Instance().IsConnecting(); }));
    Net().Request_Action(actionC2SXPMode);  // nobody listens, and the attempt goes on
    EXPECT_FALSE(Within(.1, [] { return !SocketManager::Instance().IsConnecting(); }));
    const double before = Clock::RealTime();
    SocketManager::Instance().Close();
    // Closing must not sit out the five seconds that the attempt would have taken.
    EXPECT_LT(Clock::RealTime() - before, 2);

    Net().Connect(2);
    EXPECT_TRUE(Within(10, [] { return !s_seen.connectFailed.empty(); }));
    // Another text than for the refused port above, which gave 995.
    EXPECT_EQ(s_seen.connectFailed, "404");
    EXPECT_GT(Clock::RealTime() - before, 4.9);
    for (const int client : waiting) close(client);
}

TEST_F(LinkTest, HearsNothingOfALinkThatItClosed) {
    Enter();
    // These tips are sent before the link is closed and would be waiting for the client. Closing
    // has to drop them, and must not itself be told as a loss.
    for (int i = 0; i < 200; i++) Here().SendTip("late");
    server->Process();
    SocketManager::Instance().Close();
    s_seen.notices.clear();
    EXPECT_FALSE(Within(.1, [] { return s_seen.lost || !s_seen.notices.empty(); }));

    Net().Request_Action(actionC2SXPMode);  // now he learns of it
    EXPECT_TRUE(Within(1, [] { return s_seen.lost == 1; }));
    Net().AutoReconnect();
    EXPECT_TRUE(Within(5, [] { return s_seen.entered == 2; }));
}

TEST_F(LinkTest, WhoIsRefusedWhenHeComesBackCanTryAgain) {
    Enter();
    // The script replaces one answer only, so the second attempt below is treated normally.
    server->Script(MSG_CONNECT, [](Session& session) { session.Kick(actionKickWaitingMoment); });
    Here().connection.Close();
    ASSERT_TRUE(Within(5, [] { return s_seen.lost == 1; }));
    Net().AutoReconnect();
    EXPECT_TRUE(s_seen.isWaiting);
    ASSERT_TRUE(Within(5, [] { return s_seen.lost == 2; }));
    EXPECT_EQ(s_seen.notices.back().first, uint(actionKickWaitingMoment));
    EXPECT_FALSE(s_seen.isWaiting);  // the mask would lie over the reason
    Net().AutoReconnect();
    EXPECT_TRUE(Within(5, [] { return s_seen.entered == 2; }));
}

TEST_F(LinkTest, WhoComesBackWaitsUntilTheServerHasHim) {  // it would not hear what he asks for before
    Enter();
    Here().connection.Close();
    ASSERT_TRUE(Within(5, [] { return s_seen.lost == 1; }));
    // Counted before the reconnect, because entering has already sent such a request. Only a
    // higher count shows that the new one has reached the server.
    const size_t heroes = server->Count(MSG_ROLE);
    server->Script(MSG_ROLE, {});  // withheld
    Net().AutoReconnect();
    ASSERT_TRUE(Within(5, [&] { return server->Count(MSG_ROLE) > heroes; }));
    // The link and the login are done here, but the answer about the hero is still missing, so the
    // waiting mask has to stay.
    EXPECT_TRUE(s_seen.isWaiting);
    Net().AutoReconnect();
    EXPECT_TRUE(Within(5, [] { return s_seen.entered == 2 && !s_seen.isWaiting; }));
}

TEST_F(LinkTest, WhoReconnectsThoughTheLinkStandsLosesNothing) {  // a dialog was left open
    Enter();
    Net().AutoReconnect();
    EXPECT_TRUE(Within(5, [] { return s_seen.entered == 2; }));
}

TEST_F(LinkTest, ALoginThatWaitedEndsWithItsLink) {
    Login();
    Net().Delay_Request_Login();
    Here().connection.Close();
    ASSERT_TRUE(Within(5, [] { return s_seen.loginLost == 1; }));
    // The delayed login falls due without a link. It must neither go out nor report a second loss.
    for (int step = 0; step < 200; step++) Engine::Step(.02f), Net().Process();  // 4 seconds of the game
    EXPECT_EQ(s_seen.loginLost, 1);
}

TEST_F(LinkTest, AnAnswerThatNeverComesOrIsWrongHarmsNothing) {
    server->Script(MSG_CONNECT, {});  // withheld
    Net().Connect(1);
    EXPECT_TRUE(Within(5, [&] { return server->Count(MSG_CONNECT) == 1; }));
    EXPECT_FALSE(Within(.05, [] { return s_seen.roleLists; }));
    Net().Connect(1);  // is refused, and frees the way for the next attempt
    EXPECT_FALSE(SocketManager::Instance().IsConnected());
    Enter();

    // One byte is no whole message for these commands. The client has to drop each of them and go
    // on reading, which the tip at the end proves.
    server->ScriptAction(MSG_ACTION, actionIdelSNS, [](Session& session) {
        for (const uint command : std::initializer_list<uint>{MSG_ACTION, MSG_ROUND, MSG_ROLELIST, MSG_RANK, 4711})
            session.connection.Send(uint16_t(command), "\x12");
        MSG_INFO_ACTION message;  // an empty bag, unasked
        message.usAction = actionRoleEnterMapII;
        message.stPlayerData = std::make_shared<_stPlayerData>();
        session.Send(MSG_ACTION, message);
        session.SendTip("still here");
    });
    Net().Request_Action(actionIdelSNS);
    EXPECT_TRUE(Within(5, [] { return !s_seen.notices.empty(); }));
    EXPECT_EQ(s_seen.notices.back().second, "still here");
    EXPECT_NE(TakeLog().find("message 1105"), std::string::npos);
}

TEST_F(ClientTest, ASilentServerIsALostOne) {
    Enter();
    HearSign();
    // Nothing here closes the link. The stopped server just says no more, and that silence has to
    // be noticed.
    Scenes::FindActive("practice server")->SetActive(false);
    EXPECT_TRUE(Within(20, [] { return s_seen.lost; }));
}

TEST_F(ClientTest, SoIsOneThatFallsSilentAsHeComesBack) {
    Enter();
    HearSign();
    Net().AutoReconnect();
    // Withholds the answer on the new link, so what HearSign heard before the reconnect must be
    // enough to judge the silence by.
    server->ScriptAction(MSG_WACTION, actionWCMoorBossInfo, {});
    ASSERT_TRUE(Within(5, [] { return s_seen.entered == 2 && !s_seen.isWaiting; }));
    Scenes::FindActive("practice server")->SetActive(false);
    EXPECT_TRUE(Within(20, [] { return s_seen.lost; }));
}

TEST_F(ClientTest, ASecondTapDoesntAskForTheSameHeroAgain) {
    Login();
    Net().Request_NewRole("<", 1, 1, 0);
    ASSERT_TRUE(Within(5, [] { return !s_seen.notices.empty(); }));  // a refusal lets him try another name
    s_seen.notices.clear();
    // If both taps went out, the second would be refused because the first has just taken the
    // name.
    for (int tap = 0; tap < 2; tap++) Net().Request_NewRole("Brand", 1, 1, 0);
    ASSERT_TRUE(Within(5, [] { return s_seen.idNewRole; }));
    EXPECT_FALSE(Within(.5, [] { return !s_seen.notices.empty(); }));  // that the name is taken
}

TEST_F(LinkTest, SoIsOneThatIsSilentBeforeTheGame) {
    Enter();
    const uint idRole = Kernel().GetPlayerData()->idRole;
    // The three points at which a login can get stuck: the login itself, choosing a hero and
    // creating one. The first needs no further question, as Connect already asks.
    const std::pair<uint, std::function<void()>> cases[] = {{MSG_CONNECT, [] {}}, {MSG_ROLE, [&] { Net().Request_SelectRole(idRole); }},
        {MSG_ROLE, [&] { Net().Request_NewRole("Second", 1, 1, 0); }}};
    for (const auto& [request, ask] : cases) {
        Leave();
        s_seen.loginLost = 0;
        server->Script(request, {});
        Net().Connect(1);
        // A hero can only be asked for once the list is there; for MSG_CONNECT it never comes.
        if (request == MSG_ROLE) {
            ASSERT_TRUE(Within(5, [] { return s_seen.roleLists > 0; }));
        }
        ask();
        EXPECT_TRUE(Within(20, [] { return s_seen.loginLost; })) << request;
    }
}

TEST_F(ClientTest, ButNotOneThatNeverAnswersHeartbeats) {
    // A hundred heartbeats stay unanswered, enough for both rounds, so the client can't take a
    // missing reply to them for a dead server.
    server->Script(MSG_FEEL, {}, 100);
    for (const bool hasSign : {true, false}) {  // of life
        if (!hasSign) server->ScriptAction(MSG_WACTION, actionWCMoorBossInfo, {}, 100);
        Enter();
        for (const bool isTap : {false, true}) {
            isTap ? Net().Request_Action(actionItemExpireNow, 1, 2) : Kernel().Feel();
            EXPECT_FALSE(Within(3, [] { return s_seen.lost; })) << hasSign;  // 18 seconds of the game
        }
        // The count is taken here, once, after the taps above. Each poll taps again and asks
        // whether any tap has got through since.
        const auto isAskedAgain = [&, taps = server->Count(MSG_ACTION, actionItemExpireNow)] {
            Net().Request_Action(actionItemExpireNow, 1, 2);
            return server->Count(MSG_ACTION, actionItemExpireNow) > taps;
        };
        if (!hasSign) {
            EXPECT_FALSE(Within(.5, isAskedAgain));  // it may be silent, and would take his money for each
            // Any word from the server shows that it is alive, and the same request may go out
            // again.
            Here().SendTip("");
        }
        EXPECT_TRUE(Within(1, isAskedAgain)) << hasSign;
        Leave();
    }
}

TEST_F(ClientTest, NorOneThatIsSlow) {
    Enter();
    HearSign();
    const auto server = Scenes::FindActive("practice server");
    for (const uint request : {actionItemExpireNow, actionDiamondBuyItem, actionItemExpireNow}) {
        server->SetActive(false);
        Net().Request_Action(request, 1, 2);
        // 650 steps of .02 are 13 seconds of the game, and the sleeps stretch them over at least
        // 2.6 real seconds. The server then wakes and answers before the client may give it up.
        for (int step = 0; step < 650; step++)
            Engine::Step(.02f), Net().Process(), std::this_thread::sleep_for(std::chrono::milliseconds(4));
        server->SetActive(true);
        HearServer(*this->server);
        EXPECT_FALSE(Within(.5, [] { return s_seen.lost; }));  // after 13 seconds of the game
    }
}

TEST_F(ClientTest, ASlowServerIsAskedOnceHoweverOftenHeTaps) {  // or he would pay for each
    Enter();
    const auto server = Scenes::FindActive("practice server");
    const auto tap = [&] { Net().Request_Action(actionDiamondBuyItem, 21201, 5); };
    const auto taps = [&] { return this->server->Count(MSG_ACTION, actionDiamondBuyItem); };
    server->SetActive(false);
    // Eight taps a second of the game apart, each followed by 50 steps of .02, all while the
    // server sleeps. They may reach it as one request.
    for (int second = 0; second < 8; second++) {
        tap();
        for (int step = 0; step < 50; step++) Engine::Step(.02f), Net().Process();
    }
    server->SetActive(true);
    EXPECT_TRUE(Within(5, [&] { return taps() == 1; }));
    // The comma taps at each poll and then counts, so it goes on until the refusal has freed the
    // request.
    EXPECT_TRUE(Within(5, [&] { return tap(), taps() == 2; }));  // it was refused without a word
    EXPECT_EQ(s_seen.lost, 0);
}

TEST_F(ClientTest, WhatIsAnsweredIsStored) {  // or a kill would take it back
    const std::string file = Application::DataFolder() + "/stored", copy = file + ".copy";
    StartWith(file);
    Enter();
    const uint idRole = Kernel().GetPlayerData()->idRole;
    for (uint asked = 1; asked <= 50; asked++) {
        Net().Request_World_Action(actionC2WFriendFriendAdd, FIRST_RIVAL + asked);
        ASSERT_TRUE(Within(5, [&] { return bool(SocialCache::Instance().GetFriend(FIRST_RIVAL + asked)); }));
        // Copied the moment the client knows of the friend, with no further step for the server to
        // store him in. The copy leaves the file of the running server untouched.
        std::filesystem::copy_file(file, copy, std::filesystem::copy_options::overwrite_existing);
        RoleStore stored(copy);
        ASSERT_TRUE(stored.Find(idRole));
        ASSERT_EQ(stored.Find(idRole)->friends.size(), asked);
    }
}

TEST_F(LinkTest, AServerThatNeverStopsTalkingHoldsNoFrameAndFillsNoMemory) {
    List(2, Listen(1));
    Net().Connect(2);
    const int client = accept(listener, nullptr, nullptr);
    std::thread flood([client] {
        Encrypt cipher = Encrypt::Link();
        for (ssize_t sent = 0; sent >= 0;) {  // until the client closes
            std::string bytes;
            while (bytes.size() < 60000) bytes += DataToBytes(4711, "");
            cipher.EncryptBuff(bytes);
            // A send may take only part of the bytes, so the rest is offered again. MSG_NOSIGNAL
            // turns a closed link into -1, which ends both loops, instead of a signal that would
            // end the whole test.
            for (std::string_view rest = bytes; !rest.empty() && (sent = send(client, rest.data(), rest.size(), MSG_NOSIGNAL)) >= 0;)
                rest.remove_prefix(size_t(sent));
        }
    });
    double longest = 0;
    for (int step = 0; step < 5; step++) {
        const double before = Clock::RealTime();
        Net().Process();
        longest = std::max(longest, Clock::RealTime() - before);
    }
    std::this_thread::sleep_for(std::chrono::milliseconds(500));  // the game rests
    // Fetched before the link is closed, so that what piled up can still be counted afterwards.
    const auto waiting = MessageCenter::Instance().Queue();
    // Must come before the join: only the closed link makes the sending thread stop.
    SocketManager::Instance().Close();
    flood.join();
    close(client);
    size_t bytes = 0;
    for (sEvent_NetMessageData message; waiting->Take(message);) bytes += sizeof message;
    EXPECT_LT(longest, 2);
    // At least 1 MB shows that the flood did arrive, and less than 20 MB that reading stops at
    // some point. Only the message structs are counted, as the frames carry no content.
    EXPECT_GT(bytes, 1u << 20);
    EXPECT_LT(bytes, 20u << 20);
}

// 5 leads to 6 and 6 to 7, the only one with a real port. 4 isn't listed, and 8 and 9 point at
// each other, which must end in a message and not in an endless search.
TEST_F(LinkTest, FollowsMergedServersAndSaysWhyItCanNot) {
    Tables().ReadTable("cfg/gametext", "id\r\n9024,No such server,没有,沒有\r\n");
    List(5, 1, 6);
    List(6, 1, 7);
    List(7, server->Port());
    List(8, 1, 9);
    List(9, 1, 8);
    for (const uint id : {4u, 8u}) {
        s_seen.tip.clear();
        Net().Connect(id);
        EXPECT_EQ(s_seen.tip, "No such server") << id;
    }
    s_seen.tip.clear();
    Net().AutoReconnect();  // without a server to go back to
    EXPECT_EQ(s_seen.tip, "No such server");

    ServerList::Instance().SetWorldMaxOnline(10);
    // 11 players against a limit of 10 are too many; with the limit at 11 the same number is let
    // in. Number 6 stands in the middle of the chain.
    ServerList::Instance().GetServerInfoById(6)->uOnlineNum = 11;
    Net().Connect(5);
    EXPECT_EQ(s_seen.tip, "Too many players are online. Please wait a while!");
    ServerList::Instance().SetWorldMaxOnline(11);
    Net().Connect(5);
    ASSERT_TRUE(Within(5, [] { return s_seen.roleLists; }));
    EXPECT_EQ(Here().idServer, 7u);
    EXPECT_EQ(Net().GetServerId(), 7u);
    s_seen.tip.clear();
    Net().Connect(5);
    EXPECT_EQ(s_seen.tip, "No such server");  // one link at a time
}

TEST_F(LinkTest, ARefusedLoginIsToldAndAMissingOneNotSent) {
    StoredAccount::SaveAccount("tester01", "wrong");
    Net().Connect(1);
    ASSERT_TRUE(Within(5, [] { return !s_seen.notices.empty(); }));
    EXPECT_EQ(s_seen.notices[0].first, uint(actionLoginErrorPWD));
    EXPECT_TRUE(Within(5, [] { return !SocketManager::Instance().IsConnected(); }));

    Preferences::DeleteAll();
    Net().Connect(1);
    EXPECT_TRUE(Within(5, [] { return SocketManager::Instance().IsConnected(); }));
    // The one login counted is that with the wrong password. Without a stored account the link
    // stands, but no second one may follow.
    EXPECT_FALSE(Within(.2, [&] { return server->Count(MSG_CONNECT) > 1; }));
    EXPECT_TRUE(SocketManager::Instance().IsConnected());
}

TEST_F(LinkTest, TellsTheRoundBeforeOtherActionsNotTooOften) {
    Enter();
    const size_t before = server->Count(MSG_ACTION, actionC2SFinishRound);
    // Sends one action, waits until the server has counted another one and returns how many round
    // reports it got since the start of the test.
    const auto send = [&](uint action, uint idRole = 4) {
        const size_t sent = server->Count(MSG_ACTION);
        Net().Request_Action(action, 1, 2, 3, idRole);
        EXPECT_TRUE(Within(1, [&] { return server->Count(MSG_ACTION) > sent; }));
        return server->Count(MSG_ACTION, actionC2SFinishRound) - before;
    };
    TellRound();
    EXPECT_EQ(send(actionItemExpireNow), 1u);
    // The action itself is the last request, so the report went ahead of it.
    const ActionHeader last = server->Requests().back().action;
    EXPECT_EQ(std::tie(last.usAction, last.idRole, last.uData1, last.uData2, last.uData3),
        std::make_tuple(actionItemExpireNow, 4, 1, 2, 3));
    const size_t taps = server->Count(MSG_ACTION, actionItemExpireNow);
    Net().Request_Action(actionItemExpireNow, 1, 2, 3, 5);
    // The same action for role 5 was asked for just before and no step ran in between, so that
    // first request ends the wait. The tap adds neither a request nor a report.
    EXPECT_EQ(send(actionItemExpireNow, 5), 1u);  // a second tap
    EXPECT_EQ(send(actionC2SFinishRound), 2u);
    EXPECT_EQ(server->Count(MSG_ACTION, actionItemExpireNow), taps + 1);
    // The same list twice goes out once, while the two different lists below are both sent. The 3
    // expected there is the length of 7, 9, 11.
    for (int tap = 0; tap < 2; tap++) Net().Request_Action(actionPetUpgradeStar, std::vector<uint>{19801, 6}, 0, 0, 1);
    Net().Request_Action(actionEquipDecomposeV2, std::vector<uint>{8});
    Net().Request_Action(actionEquipDecomposeV2, std::vector<uint>{7, 9, 11});
    HearServer(*server);
    EXPECT_EQ(server->Requests().end()[-2].action.uData1, 3u);
    EXPECT_EQ(server->Count(MSG_ACTION, actionPetUpgradeStar), 1u);
    for (const uint portrait : {1, 4, 1}) Net().Request_Action(actionChangeFace, portrait);  // which has no answer; the last one counts
    EXPECT_TRUE(Within(1, [&] { return server->Count(MSG_ACTION, actionChangeFace) == 3; }));
}

TEST_F(LinkTest, HeartbeatsFollowTheServers) {
    // A second hero with some power, so that the answer to a heartbeat has an average above zero
    // to report.
    const auto strong = std::make_shared<_stPlayerData>();
    strong->MakeRecords();
    strong->uPower = 3000;
    server->Roles().Add("tester02", 1, strong);
    Enter();
    EXPECT_EQ(server->Count(MSG_FEEL), 0u);
    for (int step = 0; step < 1499; step++) Kernel().Process();  // 30 seconds are 1500 steps
    // The condition never holds; the call only gives messages on their way time to arrive.
    Within(.05, [] { return false; });
    const size_t early = server->Count(MSG_FEEL);
    EXPECT_TRUE(Within(1, [&] { return server->Count(MSG_FEEL) == 1; }));
    EXPECT_LE(early, 1u);
    EXPECT_TRUE(Within(1, [&] { return Kernel().GetTopAveragePower() > 0; }));  // his answer
    s_seen.hasHero = false;
    // More than two full periods of 1500 steps, so a heartbeat sent without a hero would surely
    // show.
    for (int step = 0; step < 3001; step++) Kernel().Process();
    EXPECT_FALSE(Within(.05, [&] { return server->Count(MSG_FEEL) > 1; }));
}

TEST_F(ClientTest, WhoWasAwayForMinutesKnowsTheTimeAtOnce) {  // or his pets' errands would seem done before they are
    Enter();
    HearSign();
    server->SetClock(server->Now() + 300);
    Engine::SetPaused(true), Engine::SetFocus(true);
    // He may be up to three seconds behind. Without a fresh time from the server he would be 300
    // behind.
    EXPECT_TRUE(Within(.5, [&] { return ServerClock::Instance().GetServerTime() + 3 > server->Now(); }));
}
