// The practice server, however its clients behave.
#include "actors/Account.h"
#include "net/Enumerations.h"
#include "net/GameRounds.h"
#include "net/SocialCache.h"
#include "net/actions/Duels.h"
#include "net/actions/Road.h"
#include "net/actions/Social.h"
#include "raw_client.h"
#include "server/Loot.h"
#include "server/Rivals.h"
#include <filesystem>
#include <random>
#include <sys/syscall.h>

// Sets ordinary, rude and unlucky clients on the practice server and checks that it goes on, keeps
// accounts apart and pays what is due. RawClient speaks the protocol by hand and can send what a
// proper client would not, while the client brought in by Enter often plays the honest player
// beside it. The tests also reach into the server's own objects, to arrange a case or to see what
// came of it. Time has to pass before a result is looked at, which HearServer, Within and
// Engine::Step provide. For logins and new heroes the command of the answer tells the outcome:
// MSG_ROLELIST is a yes, MSG_ACTION a refusal.
struct ServerTest : ClientTest {
    static ByteStreamBuff Role(uint action, uint idRole, const std::string& name = "") {
        MSG_INFO_ROLE message;
        message.uAction = action;
        message.stRoleRegInfo.idRole = idRole;
        message.stRoleRegInfo.szName = name;
        return message.Buff();
    }
    static ByteStreamBuff Action(uint action, uint uData1 = 0, uint uData2 = 0, uint uData3 = 0) {
        MSG_INFO_ACTION message = ActionHeader{uint16_t(action), 0, uData1, uData2, uData3};
        return message.Buff();
    }
};

// A password in the wrong case, an unknown account and a wrong client version are all answered
// with the same command, MSG_ACTION.
TEST_F(ServerTest, LetsNobodyInWithoutHisPassword) {
    const std::tuple<const char*, const char*, uint, std::vector<uint>> cases[] = {
        {"tester01", "practice", 20200315, {MSG_ROLELIST}},
        {"tester01", "Practice", 20200315, {MSG_ACTION}},
        {"nobody", "", 20200315, {MSG_ACTION}},
        {"tester01", "practice", 1, {MSG_ACTION}},
    };
    for (const auto& [account, password, version, answer] : cases) {
        RawClient client(server->Port());
        EXPECT_EQ(client.Login(account, password, version), answer) << account << password;
    }
    RawClient stranger(server->Port());
    // Whatever the server says of its own accord is taken out first, so that the last Receive
    // shows nothing but answers to the three messages sent without a login.
    stranger.Receive();
    stranger.Send(MSG_ROLE, Role(eNewRole, 0, "Stranger"));
    stranger.Send(MSG_ACTION, Action(actionC2SFinishRound));
    stranger.Send(MSG_FEEL, MSG_INFO_FEEL().Buff());
    EXPECT_TRUE(stranger.Receive().empty());

    accounts.Add("other", "secret");
    RawClient other(server->Port());
    other.Login("other", "secret");
    other.Send(MSG_ROLE, Role(eNewRole, 0, "Mine"));
    const uint id = server->Roles().Of("other", 1).at(0)->data->idRole;
    RawClient thief(server->Port());
    thief.Login("tester01", "practice");
    // The hero exists but belongs to another account and nobody plays him, so a session for his id
    // could only be the thief's.
    thief.Send(MSG_ROLE, Role(eSelectRole, id));
    EXPECT_EQ(server->SessionOf(id), nullptr);
    EXPECT_EQ(thief.Commands(), std::vector<uint>{MSG_ACTION});

    RawClient again(server->Port());  // the same player on another device
    again.Login("other", "secret");
    other.Receive();
    // The step gives the server its turn to drop the older connection, and the Receive after it
    // lets the client notice the end.
    Engine::Step(.02f);
    other.Receive();
    EXPECT_TRUE(other.isClosed);
}

TEST_F(ServerTest, ALineReachesWhomItIsFor) {
    Enter();
    accounts.Add("other", "secret");
    const uint idMe = Here().Player().idRole;
    // Language decides just for a private line that names nobody. One aimed at this player arrives
    // in a foreign language too, and one aimed at somebody else stays away though the language
    // fits.
    constexpr struct {
        const char* language;
        eChatChannel channel;
        bool isToMe, isToSomebody, isHeard;
    } cases[] = {{"ChineseSimplified", eCCServer, false, false, true}, {"English", eCCPrivate, false, false, true},
        {"ChineseSimplified", eCCPrivate, false, false, false}, {"ChineseSimplified", eCCPrivate, true, false, true},
        {"English", eCCPrivate, false, true, false}};
    for (const auto& [language, channel, isToMe, isToSomebody, isHeard] : cases) {
        RawClient other(server->Port());
        other.Login("other", "secret", 20200315, language);
        // The account is the same in every case, so the hero is made the first time and merely
        // chosen afterwards.
        if (server->Roles().Of("other", 1).empty()) other.Send(MSG_ROLE, Role(eNewRole, 0, "Ada"));
        other.Send(MSG_ROLE, Role(eSelectRole, server->Roles().Of("other", 1).at(0)->data->idRole));
        MSG_INFO_TALK line;
        line.ucChannel = channel;
        line.listTalkInfo.push_back(std::make_shared<_stTalkInfo>(0,
            isToMe         ? idMe
            : isToSomebody ? 4711
                           : 0,
            language, "", "Good evening"));
        const uint before = SocialCache::Instance().GetChatListAmount(channel);
        other.Send(MSG_WTALK, line.Buff());
        HearServer(*server);
        std::string more;  // at once, since after 2 seconds he may speak again
        // The twenty copies must add nothing: the list grows by 1 if the first line is heard and
        // by 0 if not, which is what isHeard comes to as a number.
        for (int i = 0; i < 20; i++) more += DataToBytes(MSG_WTALK, line.Buff().ToArray());
        other.Send(more);
        HearServer(*server);
        EXPECT_EQ(SocialCache::Instance().GetChatListAmount(channel) - before, isHeard) << language << channel << isToMe;
    }
}

TEST_F(ServerTest, NamesAreChecked) {
    Tables().ReadTable("cfg/badname", "words\r\ndamn\r\n");
    RawClient client(server->Port());
    client.Login("tester01", "practice");
    const auto make = [&](const std::string& name) {
        client.Send(MSG_ROLE, Role(eNewRole, 0, name));
        return client.Commands();
    };
    // Refused are nothing, a lone blank, angle brackets, a control character, bytes that are no
    // UTF-8, and a bad word even inside a longer one.
    for (const char* name : {"", " ", "a<b>", "tab\t", "\xff\xfe", "goddamn"}) EXPECT_EQ(make(name), std::vector<uint>{MSG_ACTION}) << name;
    EXPECT_EQ(make("守夜人守夜人守夜人守"), std::vector<uint>{MSG_ROLELIST});  // 30 bytes
    EXPECT_EQ(make("守夜人守夜人守夜人守"), std::vector<uint>{MSG_ACTION});
    const auto roles = server->Roles().Of("tester01", 1);
    ASSERT_EQ(roles.size(), 3u);
    EXPECT_EQ(accounts.Get("tester01").roles.size(), 3u);
    // One name makes three heroes, and the second gets \" II\" behind it. Ten characters of 3
    // bytes and those 3 would be 33 bytes, so the last character goes: 27 + 3 = 30. It is cut
    // between characters, never within one.
    EXPECT_EQ(roles[1]->data->szName, "守夜人守夜人守夜人 II"); // no more than 32 bytes
    // No \"Ann Lee\" has been made here, so the double blank and the no-break space are refused
    // for themselves and not as duplicates.
    for (const char* alike : {"守夜人守夜人守夜人\u200B", "Ann  Lee", "Ann\u00A0Lee", "Rival 7"})
        EXPECT_EQ(make(alike), std::vector<uint>{MSG_ACTION}) << alike;
    accounts.Add("other", "secret");
    RawClient other(server->Port());
    other.Login("other", "secret");
    make("Wren II");
    other.Send(MSG_ROLE, Role(eNewRole, 0, "Wren"));  // his second hero would have that name
    EXPECT_EQ(other.Commands(), std::vector<uint>{MSG_ACTION});
    // With the first long name and Wren II these are six names for one account; the seventh is
    // refused, though nobody has it.
    for (int i = 0; i < 4; i++) EXPECT_EQ(make("Hero" + std::to_string(i)), std::vector<uint>{MSG_ROLELIST});
    EXPECT_EQ(make("Hero9"), std::vector<uint>{MSG_ACTION});
}

TEST_F(ServerTest, GoesOnWhateverAClientSends) {
    Enter();
    // A fixed seed makes the same noise in every run, so a failure can be repeated.
    std::mt19937 random(7);
    const auto noise = [&](size_t size) {
        std::string bytes(size, 0);
        for (char& byte : bytes) byte = char(random());
        return bytes;
    };
    for (int i = 0; i < 40; i++) RawClient(server->Port()).SendPlain(noise(random() % 3000));
    for (int i = 0; i < 20; i++) {
        accounts.Add("rude", "x");
        RawClient client(server->Port());
        // Of every four clients one stays a stranger, one just logs in and two go on to choose a
        // hero, so the noise meets the server in each of these states.
        if (i % 4) client.Login("rude", "x");
        if (i % 4 > 1) {
            client.Send(MSG_ROLE, Role(eNewRole, 0, "Rude"));
            client.Send(MSG_ROLE, Role(eSelectRole, server->Roles().Of("rude", 1).at(0)->data->idRole));
        }
        const auto say = [&client](std::string bytes) {
            client.Write(client.Covered(std::move(bytes)));
            Engine::Step(.02f);
        };
        constexpr uint commands[] = {MSG_CONNECT, MSG_ROLE, MSG_WACTION, MSG_WTALK, MSG_MAIL, MSG_FEEL, MSG_ACTION, 0, 65535};
        for (int frame = 0; frame < 60; frame++) {
            // Even frames are noise throughout. In odd ones the first two bytes, low byte first,
            // make a number below 240, so that the noise gets past the choice of action and into
            // what handles it.
            std::string payload = noise(random() % 400);
            if (payload.size() > 1 && frame % 2) payload[0] = char(random() % 240), payload[1] = 0;  // a known action
            say(DataToBytes(uint16_t(commands[random() % std::size(commands)]), payload));
        }
        // These are the edges for areas, masks and spawn times: 31 and 32 lie on both sides of a
        // 32-bit mask's last bit, the last two are the greatest signed and unsigned numbers.
        for (const uint words : {0u, 1u, 31u, 32u, 0x7fffffffu, 0xffffffffu})
            for (const uint action : {actionC2SFinishRound, actionC2SBossLevelVS, actionC2SRelive, actionC2SNextLevel})
                say(DataToBytes(MSG_ACTION, Action(action, words, words, words).ToArray()));
        // The length is given because a string made from the literal alone would end at its first
        // zero byte.
        say(std::string("\x03\x00\x00\x00", 4));  // a frame shorter than its head
    }
    // The proof that the server still works: the honest player asks for a round and gets one with
    // another spawn time.
    const uint first = GameRounds::Instance().GetGameRoundSpawnTime();
    GameRounds::Instance().SendReviveAction();
    EXPECT_TRUE(Within(5, [&] { return GameRounds::Instance().GetGameRoundSpawnTime() != first; }));
}

TEST_F(ServerTest, WhoSaysNothingGivesWayToPlayers) {
    accounts.Add("early", "x");
    accounts.Add("late", "x");
    RawClient early(server->Port());
    early.Login("early", "x");
    std::vector<std::unique_ptr<RawClient>> silent;
    // Together with the two players that makes 302 connections where 250 are kept. Those who have
    // not logged in must go first, so the early player stays though he came before them.
    for (int i = 0; i < 300; i++) silent.push_back(std::make_unique<RawClient>(server->Port()));
    RawClient late(server->Port());
    EXPECT_EQ(late.Login("late", "x"), std::vector<uint>{MSG_ROLELIST});
    EXPECT_EQ(server->Sessions().size(), 250u);
    early.Receive();
    EXPECT_FALSE(early.isClosed);

    std::string broken;
    for (int i = 0; i < 100; i++) broken += DataToBytes(MSG_ACTION, "");
    late.Send(broken);  // enough is enough
    // Receive comes before the look at isClosed, so that each try takes in the news from the
    // connection.
    EXPECT_TRUE(Within(5, [&] { return late.Receive(), late.isClosed; }));
}

TEST_F(ServerTest, WhoAsksForMuchAtOnceLeavesOthersTheirTurn) {
    constexpr uint slow = 9999;
    constexpr int requests = 20;
    int answered = 0;
    // Twenty answers of 10 ms take 200 ms in a row. Fewer than half may be done when Send returns,
    // so the rest must wait for later turns, yet none may be lost.
    server->Script(slow, [&](Session&) { answered++, std::this_thread::sleep_for(std::chrono::milliseconds(10)); }, requests);
    std::string all;
    for (int i = 0; i < requests; i++) all += DataToBytes(slow, "");
    RawClient greedy(server->Port());
    greedy.Send(all);
    EXPECT_LT(answered, requests / 2);
    EXPECT_TRUE(Within(5, [&] { return answered == requests; }));
}

TEST_F(ServerTest, AFullServerSaysSoButLetsItsPlayersBackIn) {
    // The clients are kept here because a connection must stay open to fill its place; one
    // destroyed at the end of come would not.
    std::vector<std::unique_ptr<RawClient>> players;
    const auto come = [&](int number) {
        const std::string name = "player" + std::to_string(number);
        accounts.Add(name, "x");
        return players.emplace_back(std::make_unique<RawClient>(server->Port()))->Login(name, "x");
    };
    for (int i = 0; i < 200; i++) ASSERT_EQ(come(i), std::vector<uint>{MSG_ROLELIST});
    EXPECT_EQ(come(200), std::vector<uint>{MSG_ACTION});
    // His earlier connection still holds a place, so he comes in as one of the 200 and not as one
    // more.
    EXPECT_EQ(come(0), std::vector<uint>{MSG_ROLELIST});
}

TEST_F(ServerTest, WhateverOthersOrHisLuckHaveGivenHimHeComesIn) {
    ReadRows("cfg/item", 37, {"30013,1"});
    Enter();
    StoredRole& role = *Here().role;
    for (uint i = 0; i < 900; i++) {
        const auto entry = role.friends.emplace_back(std::make_shared<_stPlatformFriend>());
        // The first ten are friends already. The other 890 are split evenly, 445 invitations and
        // 445 requests, by odd and even i.
        entry->idRole = FIRST_RIVAL + 1 + i, entry->ucSNS = i < 10 ? eFriendSNSTogether : i % 2 ? eFriendSNSInvite : eFriendSNSAdd;
    }
    for (uint i = 0; i < 4000; i++) role.account->AddItem(MakeItem(*role.data, 30013));
    Leave();
    Enter();
    EXPECT_GE(SocialCache::Instance().GetFriendAmount(eFriendSNSTogether), 10u);  // some rivals accept meanwhile
    // The bound is below the 4000 put in: the test asks that a huge bag gets through, not that its
    // size is exact.
    EXPECT_GT(Kernel().GetPlayerData()->vecEquipBackpackItem.size(), 3000u);
}

// In seconds: a positive number puts the clock back, a negative one puts it forward. It holds for
// the whole test program, so whoever changes it must return it to 0.
static double s_setBack = 0;  // this machine's clock
// A definition in the program itself is found before the C library's, so calls by this name end
// here. The time comes from the bare system call, since calling clock_gettime would call this
// function again. Clocks other than CLOCK_REALTIME are left alone, so what is measured by the
// monotonic one runs on evenly.
extern "C" int clock_gettime(clockid_t clock, timespec* time) {  // stands before the system's
    const int result = int(syscall(SYS_clock_gettime, clock, time));
    if (clock == CLOCK_REALTIME) time->tv_sec -= time_t(s_setBack);
    return result;
}

TEST_F(ServerTest, AClockThatIsSetBackAndForwardBeginsNoDay) {
    Enter();
    // Midnight is where a clock put back would do harm: the day before would return, and the same
    // day could begin twice.
    server->SetClock(Calendar::BeginOf(Calendar::DayOf(server->Now()) + 1));  // midnight
    ASSERT_TRUE(Within(3, [&] { return Here().Player().uLoginDays == 2; }));
    const uint now = server->Now();
    // The clock itself is the loop's variable: 60, 120 and 180 seconds back, and each time the
    // server's time must not fall below what it was.
    for (s_setBack = 60; s_setBack <= 180; s_setBack += 60) {
        Within(.1, [] { return false; });
        EXPECT_GE(server->Now(), now);
    }
    // 200,000 seconds are more than two days. The server must follow neither the leap forward nor
    // the return, so its time stays within a minute of where it was.
    for (const double setBack : {0., -200'000., 0.}) {
        s_setBack = setBack;
        Within(1.1, [] { return false; });
        EXPECT_LT(server->Now(), now + 60);
    }
    EXPECT_EQ(Here().Player().uLoginDays, 2u);
}

TEST_F(ServerTest, EachMonsterPaysOnce) {
    Enter();
    _stPlayerData& player = Here().Player();
    // Holding the old round keeps its address from being used again, so the comparisons below do
    // tell a new round from this one.
    const Shared<_stRoundInfo> round = Here().role->round;
    const uint time = round->uSpawnTime, last = uint(round->listAreaInfo.size()) - 1, coins = player.uCoin;
    // Returns the coins earned since the test began, not those of this report; a report that pays
    // nothing gives the same number again.
    const auto tell = [&](uint idx, uint mask, uint spawnTime) {
        const size_t before = server->Count(MSG_ACTION);
        Net().Request_Action(actionC2SFinishRound, idx, mask, spawnTime);
        EXPECT_TRUE(Within(1, [&] { return server->Count(MSG_ACTION) > before; }));
        return player.uCoin - coins;
    };
    EXPECT_EQ(tell(0, 1, time), 6u);
    EXPECT_EQ(tell(0, 1, time), 6u);
    EXPECT_EQ(tell(0, 3, time + 99), 6u);      // another round
    EXPECT_EQ(tell(0, 0xffffffff, time), 12u);  // two monsters are there
    EXPECT_EQ(Here().role->round, round);
    // A report from the last wave settles those before it. With last = 2 that is 2 * 2 monsters
    // and one more, 5 in all, or 30 coins.
    EXPECT_EQ(tell(last, 1, time), 6 * (2 * last + 1));  // the waves before are done
    EXPECT_EQ(Here().role->round, round);
    EXPECT_EQ(tell(last, 3, time), 6 * (2 * last + 2));
    EXPECT_NE(Here().role->round, round);
    EXPECT_EQ(player.uCMLKillMonster, 4u);  // as many as bring the boss
    // The round told of is over by now, and its spawn time no longer fits, so the same words pay
    // nothing.
    EXPECT_EQ(tell(last, 3, time), 6 * (2 * last + 2));
    // The old spawn time spoils only the pay: the boss still comes, and the coins stay where they
    // were.
    Net().Request_Action_VSBOSS(actionC2SBossLevelVS, player.idRole, 0, 3, time);  // said before the new round had come
    EXPECT_TRUE(Within(1, [&] { return Here().role->round->uType == eRTBossLevel; }));
    EXPECT_EQ(player.uCoin - coins, 6 * (2 * last + 2));
}

TEST_F(ServerTest, AFullBagGetsNoMorePieces) {
    ReadRows("cfg/item", 37, {"700,1"});
    Enter();
    // Counts what the rounds hold ready, not what lies in the bag. The piece is looked for with
    // the last monster of each wave.
    const auto pieces = [&] {  // in 40 rounds, where each wave brings one by a chance of 30 %
        uint count = 0;
        for (int i = 0; i < 40; i++) {
            const Shared<_stRoundInfo> before = Here().role->round;
            Net().Request_Action(actionC2SRelive);
            EXPECT_TRUE(Within(1, [&] { return Here().role->round != before; }));
            for (const auto& area : Here().role->round->listAreaInfo)
                for (const auto& item : area->listSpawnInfo.back()->listItemData) count += item->idData == 700;
        }
        return count;
    };
    Here().role->account->GetEquipBackpack().SetOpenSize(0);
    EXPECT_EQ(pieces(), 0u);
    Here().role->account->GetEquipBackpack().SetOpenSize(1);
    // Even with a single wave in a round, the chance of finding none in 40 rounds is 0.7 to the
    // 40th, less than one in a million.
    EXPECT_GT(pieces(), 0u);
}

TEST_F(ServerTest, GoesOnWhereItWasStopped) {
    const std::string file = Application::DataFolder() + "/stopped";
    StartWith(file);
    Enter();
    server->SetClock(server->Now() + Calendar::Day);
    const uint born = server->ChangeWorld().born -= Calendar::Day, now = server->Now(), coins = Here().Player().uCoin;
    GameRounds::Instance().OnKillAreaMonster(0);  // which he hasn't told yet
    // The server starts anew from the same file while the client lives on and still knows of the
    // kill, so it can tell it after coming back.
    StartWith(file);
    ComeBack();
    EXPECT_TRUE(Within(5, [&] { return Here().Player().uCoin > coins; }));
    EXPECT_EQ(server->world.born, born);
    EXPECT_GE(server->Now(), now);
    // The old server is ended before the clock moves, so the day falls into the time when none is
    // running. The next one must count it: its time is at least a day further on.
    server.reset();
    s_setBack = -double(Calendar::Day);  // it is started a day later
    StartWith(file);
    s_setBack = 0;
    EXPECT_GE(server->Now(), now + Calendar::Day);
}

TEST_F(ServerTest, KeepsHeroesInAFileOfTheirOwn) {
    const std::string file = Application::DataFolder() + "/heroes";
    StartWith(file);
    Enter();
    ReadRows("cfg/item", 37, {"21201,2,0,0,0,0,0,0,0,0,0,0,0,0,0,0,9999", "30013,1"});
    Here().Player().uCoin = 4711;
    // The two lots of six share one place in the bag and make 12, while 30013 goes to the bag for
    // equipment.
    for (const uint id : {21201u, 21201u, 30013u}) Here().role->account->AddItem(MakeItem(Here().Player(), id, 6));
    // The server has to be gone before the file is looked at, so that its last state is written
    // and the store below has the file to itself.
    server.reset();
    using std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(file).permissions(), perms::owner_read | perms::owner_write);

    RoleStore store(file);
    const auto roles = store.Of("tester01", 1);
    ASSERT_EQ(roles.size(), 3u);
    EXPECT_EQ(roles[0]->data->szName, "Brand");
    EXPECT_EQ(roles[0]->data->uCoin, 4711u);
    ASSERT_EQ(roles[0]->data->vecBackpackItem.size(), 1u);
    EXPECT_EQ(roles[0]->data->vecBackpackItem[0]->usOverlay, 12);
    EXPECT_EQ(roles[0]->data->vecEquipBackpackItem.size(), 1u);
    // A hero added after loading gets an id above those already in the file, so no two share one.
    EXPECT_GT(store.Add("x", 1, std::make_shared<_stPlayerData>()).data->idRole, roles[2]->data->idRole);

    // The cut goes through the end of the file and costs one of the three heroes. The other two
    // are read, and the damaged file is kept under another name.
    std::filesystem::resize_file(file, std::filesystem::file_size(file) - 100);
    EXPECT_EQ(RoleStore(file).Of("tester01", 1).size(), 2u);  // what is whole is there
    EXPECT_TRUE(std::filesystem::exists(file + ".broken"));
}

TEST_F(ClientTest, ADeletedAccountTakesItsHeroesAlong) {
    Enter();
    accounts.Remove("tester01");
    EXPECT_TRUE(Within(2, [&] { return s_seen.lost == 1; }));
    EXPECT_TRUE(server->Roles().Of("tester01").empty());
    accounts.Add("tester01", "practice");  // whoever takes the name next
    // The loss counted above is wiped, so that the new login is seen on its own.
    s_seen = {};
    Login();
    EXPECT_EQ(Kernel().GetRoleListAmount(), 0u);
}

TEST_F(ServerTest, WhoIsOvertakenHearsOfIt) {
    Enter();
    // This is the client's copy of the player. The ranks are set and checked on the server's,
    // reached through mine and his.
    const auto me = Kernel().GetPlayerData();
    accounts.Add("other", "secret");
    RawClient other(server->Port());
    other.Login("other", "secret");
    other.Send(MSG_ROLE, Role(eNewRole, 0, "Wren"));
    StoredRole& his = *server->Roles().Of("other", 1).at(0);
    other.Send(MSG_ROLE, Role(eSelectRole, his.data->idRole));
    StoredRole& mine = *server->Roles().Find(me->idRole);
    // Ranks, target and ticket are written straight into the server's data, so that the challenge
    // can begin without the steps that would lead there.
    mine.data->uPVPRank = 500, his.data->uPVPRank = 501;
    his.data->arrPVPTarget[0] = me->idRole, his.data->usPVPTickets = 1;
    static uint s_place;
    GameKernel::worldActions.Set(actionPVPTopBC, [](MSG_INFO_WACTION& m) { s_place = m.stRoleCommon->uKeyExt1; });
    other.Send(MSG_ACTION, Action(actionPVPChallenge, me->idRole));
    // The 1 says that he won, so the two change places: he gets 500 and the loser 501. The loser
    // learns it twice, by a mail titled with the winner's name and by a message that carries his
    // new place.
    other.Send(MSG_ACTION, Action(actionPVPChallengeFinish, me->idRole, 1));
    EXPECT_EQ(his.data->uPVPRank, 500u);
    EXPECT_EQ(mine.data->uPVPRank, 501u);
    EXPECT_EQ(mine.mails.back()->szTitle, "Wren");
    EXPECT_TRUE(Within(3, [] { return s_place == 501; }));
}
