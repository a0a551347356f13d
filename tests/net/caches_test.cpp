/*
 * Sends messages into the game kernel as a server would and checks what the caches answer
 * afterwards. CachesTest clears the shared server state before each test, and its helpers build a
 * message and pass it to OnMsgCallback, from where the records reach the rank, guild, boss, social
 * or mail cache. The caches are single instances read through Instance(), so a test depends on the
 * order of its own messages, and several need AddHero first. The last test floods the same path
 * with random data and then checks that normal play still works.
 */
#include "../actors/tables.h"
#include "app/ExchangeSort.h"
#include "data/BossConfig.h"
#include "data/MonsterData.h"
#include "data/SpecialActivityConfig.h"
#include "engine/device.h"
#include "helpers.h"
#include "net/Enumerations.h"
#include "net/MessageCenter.h"
#include "net/Network.h"
#include "net/actions/Link.h"
#include "net/actions/Social.h"
#include "net/eRankType.h"
#include "tests/server_state.h"

// Base of the tests here. WithTables supplies the config tables, which a test fills or changes
// directly before it asks a cache.
struct CachesTest : WithTables {
    struct Hero : IHeroState {
        bool HasHero() override { return true; }
        uint CalculateFightValue() override { return 0; }
    };
    static constexpr uint ME = 7;

    static void SetUpTestSuite() { Preferences::SetInt("LanguageCode", 1); }
    // The caches live as long as the program, while gtest builds a new fixture for each test.
    // Clearing them here keeps one test's lists out of the next, and in MailTest it happens before
    // the texts are loaded.
    CachesTest() { ReleaseServerState(); }
    GameKernel& Kernel() { return GameKernel::Instance(); }
    // Enters the map as role ME by way of a message, then gives the kernel a hero state. The
    // record returned is the one the kernel works with, not a copy: tests write to it to change
    // later answers, as with uPVPRank = 3 or uLevel = 33.
    Shared<_stPlayerData> AddHero() {
        MSG_INFO_ACTION account;
        account.usAction = actionRoleEnterMapI;
        account.stPlayerData = std::make_shared<_stPlayerData>();
        account.stPlayerData->idRole = ME;
        Kernel().OnMsgCallback(MSG_ACTION, account);
        Kernel().SetHeroState(std::make_unique<Hero>());
        return Kernel().GetHeroData();
    }
    // Wraps the records in a rank message of the given type. The meaning of the three data words
    // depends on that type.
    template <class T> void SendRank(uint type, Records<T> records, uint uData1 = 0, uint uData2 = 0, uint uData3 = 0) {
        MSG_INFO_RANK_LIST message;
        message.ucRankType = uint8_t(type);
        message.uData1 = uData1;
        message.uData2 = uData2;
        message.uData3 = uData3;
        // Has to come before the move below, which leaves nothing to count.
        message.uAmount = uint(records.size());
        message.listRankInfo = std::move(records);
        Kernel().OnMsgCallback(MSG_RANK, message);
    }
};

// The name is made from the id, so a test can tell which record a name came from: role 5 is
// "player 5".
static Shared<_stRankPlayerBase> Ranked(uint idRole, uint uKeyValue, uint uPower = 0, uint uLevel = 0) {
    const Shared<_stRankPlayerBase> player = std::make_shared<_stRankPlayerBase>();
    player->idRole = idRole;
    player->szName = "player " + std::to_string(idRole);
    player->uKeyValue = uKeyValue;
    player->uPower = uPower;
    player->uLevel = uLevel;
    return player;
}
static Shared<_stGuildInfo> Guild(uint idGuild, uint uRaidedScore = 0) {
    const Shared<_stGuildInfo> guild = std::make_shared<_stGuildInfo>();
    guild->idGuild = idGuild;
    guild->uRaidedScore = uRaidedScore;
    return guild;
}
// Ids in list order with a blank after each, the last one too, so an expectation reads "2 1 7 ".
static std::string Roles(const auto& list) {
    std::string ids;
    for (const auto& player : list) ids += std::to_string(player->idRole) + " ";
    return ids;
}

// The order of equal items is part of the contract. From 1a, 1b, 2c the exchange of first and last
// gives 2c, 1b, 1a, while a stable sort would give 2c, 1a, 1b.
TEST(ExchangeSort, LeavesTiesWhereExchangesPutThem) {
    const auto isBefore = [](const auto& a, const auto& b) { return a.first > b.first; };
    std::vector<std::pair<int, char>> list{{1, 'a'}, {1, 'b'}, {2, 'c'}};
    ExchangeSort(list, isBefore);
    EXPECT_EQ(list, (std::vector<std::pair<int, char>>{{2, 'c'}, {1, 'b'}, {1, 'a'}}));

    // Inserting an item must give the same list as appending it and sorting again, ties included.
    // With 25 items and five possible keys ties are certain, and the fixed seed repeats the same
    // run.
    std::mt19937 random(1);
    std::vector<std::pair<int, char>> inserted, sorted;
    for (char name = 'A'; name < 'Z'; ++name) {
        const std::pair<int, char> item(int(random() % 5), name);
        ExchangeInsert(inserted, item, isBefore);
        sorted.push_back(item);
        ExchangeSort(sorted, isBefore);
        ASSERT_EQ(inserted, sorted);
    }
}

// Adds a small text table and counts mail ids from 1 in each test, so the third mail received has
// id 3.
struct MailTest : CachesTest {
    uint last = 0;
    MailTest() {
        // Each row is an id and one text in three languages, and the expected results use the
        // first. Row 2015 is the farewell after most texts, and {0} is where a name goes in.
        std::string texts = "id\r\n938,System,系统,系\r\n2015,Bye.,再见。,再\r\n963,<#ff0000>Holiday.,节日。,节\r\n";
        for (const char* line : {"920,Gift,礼,礼", "921,A gift.,礼。,礼", "922,From a friend,友,友", "923,{0} thinks of you.,{0},{0}",
                 "926,Boss,王,王", "927,{0} fell.,{0},{0}"})
            texts += line + std::string("\r\n");
        Tables().ReadTable("cfg/gametext", texts);
    }
    // Delivers a header without a text and returns the cache's own record, so a later ReceiveText
    // shows through the same pointer.
    Shared<_stMailInfo> Receive(uint type, const char* title, uint uCreateTime = 0) {
        MSG_INFO_MAIL message;
        message.ucAction = actionMailNew;
        message.listMailHeader.push_back(std::make_shared<_stMailHeader>());
        message.listMailHeader[0]->idMail = ++last;
        message.listMailHeader[0]->ucType = uint8_t(type);
        message.listMailHeader[0]->szTitle = title;
        message.listMailHeader[0]->uCreateTime = uCreateTime;
        Kernel().OnMsgCallback(MSG_MAIL, message);
        return MailCache::Instance().GetMail(last);
    }
    void ReceiveText(uint idMail, const char* text) {
        MSG_INFO_MAIL message;
        message.ucAction = actionMailGetContext;
        // This field carries the id of the mail when the action is about a single one.
        message.idMailUnionAmount = idMail;
        message.szContext = text;
        Kernel().OnMsgCallback(MSG_MAIL, message);
    }
};

TEST_F(MailTest, WritesTitlesAndTextsByKind) {
    // Boss 1 leads to monster 50, whose name is stored as 礼 and found in the text table as "Gift".
    // That is how a title of "1" becomes "Gift fell."
    tables.bosses.arrBossData[eBTBossMoor].push_back({.id = 1, .uType = eBTBossMoor, .idMonsterData = 50});
    MonsterData wolf;
    wolf.id = 50;
    wolf.gtName.SetOrgText("礼");
    tables.monsters.push_back(wolf);
    const struct {
        uint type;
        const char *received, *title, *text;
    } cases[] = {
        {0, "x", "System", ""},
        {10, "x", "Gift", "A gift. Bye."},
        {11, "<b>Ann", "From a friend",
            "<\u200b"
            "b>Ann thinks of you. Bye."},
        {13, "1", "Boss", "Gift fell. Bye."},
        {13, "", "Boss", "Gift fell. Bye."},
        {13, "2", "2", " Bye."},
        {13, "1 and more", "1 and more", " Bye."},
    };
    // Kind 11 receives the sender's name as its title. A zero-width space after the "<" keeps that
    // name from being read as markup. Kind 13 receives a boss id: "1" and an empty title lead to
    // boss 1, while "2", which no boss has, and "1 and more", which is not a plain number, stay as
    // they are and get just the farewell.
    for (const auto& c : cases) {
        const auto mail = Receive(c.type, c.received);
        EXPECT_EQ(mail->szTitle, c.title);
        EXPECT_EQ(mail->szContext, c.text);
    }
    // On this channel the farewell is left out. The answer is kept outside the fixture, so it is
    // set back to "0" below for the tests that follow.
    HostActivity::Answer("IsChinaChannel", [](auto&) { return "1"; });
    EXPECT_EQ(Receive(10, "x")->szContext, "A gift.");
    HostActivity::Answer("IsChinaChannel", [](auto&) { return "0"; });
}

// A text may be JSON with a title and a body for two languages, of which ent and enc are taken
// here.
TEST_F(MailTest, TakesTheTextOfThePlayersLanguage) {
    const auto mail = Receive(eMailCooHolidaySmall, "");
    const struct {
        const char *received, *title, *text;
    } cases[] = {
        {"plain", "System", "plain Bye."},
        {R"({"cnt":"A","cnc":"B","ent":"C","enc":"\u003cD"})", "C",
            "<\u200b"
            "D<#ff0000>Holiday. Bye."},
        {R"({"cnt":"A","cnc":"B","ent":"C","en)", "C", R"({"cnt":"A","cnc":"B","ent":"C","en Bye.)"},  // cut by its 256 bytes
        {R"({"cnt":1,"ent":[],"enc":"D"})", "C", R"({"cnt":1,"ent":[],"enc":"D"} Bye.)"},
    };
    for (const auto& c : cases) {
        ReceiveText(mail->idMail, c.received);
        EXPECT_EQ(mail->szTitle, c.title);
        EXPECT_EQ(mail->szContext, c.text);
    }
    // Has no expectation of its own: a text for an unknown mail just must not throw.
    ReceiveText(99, "of no mail");
}

TEST_F(MailTest, KeepsTheNewestFirstAndDeletesOnTheServer) {
    // Drops observers that earlier tests registered, so the count below starts from a center
    // without them.
    MessageCenter::ReleaseInstance();
    int sent = 0;  // without a link every request says so
    MessageCenter::Instance().addObsever(MSGSCK_CLIENT_CONNECT_RECONNECTCALL, [&](auto&) { ++sent; });
    const Ref<SceneObject> network = SceneObject::Create("Network");
    network->Add<Network>();

    // The ids 1, 2 and 3 get the times 5, 9 and 7, which the cache lists as 9, 7, 5.
    for (const uint time : {5, 9, 7}) Receive(10, "", time);
    EXPECT_EQ(MailCache::Instance().GetMailByIdx(0)->uCreateTime, 9u);
    EXPECT_EQ(MailCache::Instance().GetMailByIdx(2)->uCreateTime, 5u);
    EXPECT_FALSE(MailCache::Instance().GetMailByIdx(3));
    MailCache::Instance().DeleteMail(99);
    // Notices wait in a queue until Process runs, so without this step the count would be 0
    // whatever had been sent.
    MessageCenter::Instance().Process();
    EXPECT_EQ(sent, 0);
    // Id 2 is the newest mail, with time 9. Once it is gone, the one with time 7 moves to the
    // front.
    MailCache::Instance().DeleteMail(2);
    MessageCenter::Instance().Process();
    EXPECT_EQ(sent, 1);
    EXPECT_EQ(MailCache::Instance().GetMailAmount(), 2u);
    EXPECT_EQ(MailCache::Instance().GetMailByIdx(0)->uCreateTime, 7u);
    network->Destroy();
}

// The second and third part of an account may arrive before the first. They have no player to
// belong to then, and must neither throw nor create one.
TEST_F(CachesTest, BagsWithoutAnAccountAreDropped) {
    for (const uint action : {actionRoleEnterMapII, actionRoleEnterMapIII}) {
        MSG_INFO_ACTION bag;
        bag.usAction = uint16_t(action);
        bag.stPlayerData = std::make_shared<_stPlayerData>();
        EXPECT_NO_THROW(Kernel().OnMsgCallback(MSG_ACTION, bag));
    }
    EXPECT_FALSE(Kernel().GetPlayerData());
}

// The flag chooses whose age counts: 1 the server's, 0 the player's. Server days start at 1 and
// player days at 0, so with 7 days set the server's period ends six midnights after its first day
// began and the player's seven.
TEST_F(CachesTest, TheOpeningPeriodCountsDaysOfServerOrPlayer) {
    constexpr uint midnight = 1798041600, noon = midnight + 43200, day = 86400;  // of the server's zone
    MSG_INFO_FEEL heartbeat;
    heartbeat.uTime = noon;
    Kernel().OnMsgCallback(MSG_FEEL, heartbeat);
    const auto hero = AddHero();
    tables.activities.uNewServerDays = 7;
    const struct {
        uint flag, serverDay, playerDay, left;
    } cases[] = {
        {1, 1, 100, 5 * day + day / 2},
        {1, 6, 100, day / 2},
        {1, 7, 0, 0},
        {0, 100, 0, 6 * day + day / 2},
        {0, 100, 6, day / 2},
        {0, 1, 7, 0},
    };
    // It is noon, hence the half days: on server day 1 there are 5.5 days left, on day 6 half a
    // day, on day 7 none. The column that the flag does not choose holds values that would change
    // the result if it were read.
    for (const auto& c : cases) {
        tables.activities.uNewServerFlag = c.flag;
        ServerClock::Instance()._uServerBornTime = noon - (c.serverDay - 1) * day;
        hero->uRoleCreateTime = noon - c.playerDay * day;
        EXPECT_EQ(Kernel().GetServerActivityLeaveTime(), c.left) << c.flag << ", " << c.serverDay << ", " << c.playerDay;
    }
}

TEST_F(CachesTest, RankListsKeepTheirOrder) {
    SendRank(eRTWPVPRank, Records<_stRankPlayerBase>{Ranked(1, 50), Ranked(2, 40), Ranked(3, 30)});
    // Role 3 rises from 30 to 45 and passes role 2 with 40, which puts it at index 1. Role 99 is
    // not in the list and is not added by an update, so index 3 stays empty.
    RankCache::Instance().UpdateRankListInfo(eRTWPVPRank, 3, 45);
    RankCache::Instance().UpdateRankListInfo(eRTWPVPRank, 99, 60);
    EXPECT_EQ(RankCache::Instance().GetRankMemberByIdx(eRTWPVPRank, 1)->idRole, 3u);
    EXPECT_FALSE(RankCache::Instance().GetRankMemberByIdx(eRTWPVPRank, 3));
    EXPECT_EQ(RankCache::Instance().GetRankListCnt(16), 0u);
    // A type far beyond the known ones answers with nothing and does not throw.
    EXPECT_FALSE(RankCache::Instance().GetRankMemberById(4000000000, 1));
    EXPECT_EQ(RankCache::Instance().GetMyRankInRankList(eRTWPVPRank), NONE);

    const auto hero = AddHero();
    hero->uPVPRank = 3;
    EXPECT_EQ(RankCache::Instance().GetMyRankInRankList(eRTPVPRank), 3u);  // without a list too
    // In this list uKeyValue is a place, not a score. Our own entry goes by the hero's uPVPRank of
    // 3 and not by the 50 that was sent, so it stands between the places 2 and 4.
    SendRank(eRTPVPRank, Records<_stRankPlayerBase>{Ranked(1, 2), Ranked(2, 4), Ranked(ME, 50)});
    EXPECT_EQ(RankCache::Instance().GetRankMemberByIdx(eRTPVPRank, 1)->idRole, ME);
    EXPECT_EQ(RankCache::Instance().GetMyRankInRankList(eRTWPVPRank), NONE);
    // A reconnect empties the lists, as the server will send them again.
    Kernel().OnReconnectBegin();
    EXPECT_EQ(RankCache::Instance().GetRankListCnt(eRTPVPRank), 0u);
}

// The record in this message names the last killer and is not kept as a rank list. The first data
// word counts the boss's deaths, so 2 means level 3. The second is his health, held at the highest
// signed 32-bit value when it is larger.
TEST_F(CachesTest, WorldBossRankBeginsWithWhoKilledHimLast) {
    SendRank(eRTWorldBossRank, Records<_stRankPlayerBase>{Ranked(5, 0)}, 2, 3000000000);
    EXPECT_EQ(RankCache::Instance().GetRankListCnt(eRTWorldBossRank), 0u);
    EXPECT_EQ(BossCache::Instance().GetWorldBossLastKiller(), "player 5");
    EXPECT_EQ(BossCache::Instance().GetWorldBossLevel(), 3u);
    EXPECT_EQ(BossCache::Instance().GetWorldBossHP(), 2147483647u);
    EXPECT_TRUE(BossCache::Instance().IsWorldBossInfoGet());

    const struct {
        uint init;
        float addon;
        uint deaths, hp;
    } cases[] = {
        {101, .5f, 2, 226},
        {1000, .1f, 1, 1100},
        {1000, .5f, 4000000000, 2147483647},
        {1000, 0, 4000000000, 1000},
        {1, .5f, 4000000000, 1},
        {0, 1, 9, 0},
    };
    // Health grows by the addon once per death and loses its fraction at each step: 101 becomes
    // 151, then 226, where rounding down just at the end would give 227. The rows with 4000000000
    // deaths must still finish quickly, both at the upper limit and where nothing grows: 1 times
    // 1.5 is cut back to 1.
    for (const auto& c : cases) {
        tables.bosses.uWorldBossHPInit = c.init;
        tables.bosses.fWorldBossDeadAddonPercent = c.addon;
        SendRank(eRTWorldBossRank, Records<_stRankPlayerBase>{}, c.deaths);
        EXPECT_EQ(BossCache::Instance().GetWorldBossTotalHP(), c.hp) << c.init;
    }
}

TEST_F(CachesTest, GuildListsAndTheBattleOfGuilds) {
    // Our guild has 15 points and the list sent holds 10 and 20, so it takes second place between
    // them. With 30 points it moves to the first.
    GuildCache::Instance().SetGuildInfo(Guild(3, 15));
    SendRank(eRTGuildRaidedRank, Records<_stGuildInfo>{Guild(1, 10), Guild(2, 20)});
    EXPECT_EQ(GuildCache::Instance().GetGuildRaidedRankMyRankOrder(), 2u);  // it was not among them
    GuildCache::Instance().SetGuildRaidedScore(3, 30);
    EXPECT_EQ(GuildCache::Instance().GetGuildRaidedRankMyRankOrder(), 1u);

    SendRank(eRTGuildMemberListResult, Records<_stRankPlayerBase>{Ranked(1, 0), Ranked(2, 0)});
    // The numbers are pairs of role and damage. Two usable pairs remain, with role 2 and its 200
    // in front.
    GuildCache::Instance().SetGuildBossDamageRank({1, 100, 9, 500, 2, 200, 1});  // 9 is no member, the last pair is half
    EXPECT_EQ(GuildCache::Instance().GetGuildBossDamageListAmount(), 2u);
    EXPECT_EQ(GuildCache::Instance().GetGuildBossDamageListByIDX(0)->idRole, 2u);
    // Adding to the 100 stops at the highest value instead of wrapping around to 99. The member's
    // own uKeyValue stays 0, which shows that the damage list works on copies of the members.
    GuildCache::Instance().AddGuildBossDamage(1, 0xffffffff);
    EXPECT_EQ(GuildCache::Instance().GetGuildBossDamageListByIDX(0)->uKeyValue, 0xffffffff);
    EXPECT_EQ(GuildCache::Instance().GetGuildMember(1)->uKeyValue, 0u);
    for (const uint idRole : {1, 9}) GuildCache::Instance().AddGuildMemberRaided(idRole, 5);
    EXPECT_EQ(GuildCache::Instance().GetGuildMemberRaidedRankListAmount(), 1u);

    // Lists of applies add up, unlike rank lists: two messages with one each leave two.
    for (int i = 0; i < 2; ++i) SendRank(eRTGuildApplyListResult, Records<_stGuildApply>{std::make_shared<_stGuildApply>()});
    EXPECT_EQ(GuildCache::Instance().GetGuildApplyAmount(), 2u);
    GuildCache::Instance().DeleteGuildApply(0);
    EXPECT_EQ(GuildCache::Instance().GetGuildApplyAmount(), 1u);
    // NONE is no position in the list, yet it empties what is left.
    GuildCache::Instance().DeleteGuildApply(NONE);
    EXPECT_EQ(GuildCache::Instance().GetGuildApplyAmount(), 0u);

    SendRank(eRTGuildPKRoundList, Records<_stGuildInfo>{Guild(1)}, 5, 1, 1);  // something else
    EXPECT_EQ(GuildCache::Instance().GetPKRoundIDX(), 3u);
    // Four guilds arrive but three are kept as targets, so index 3 gives nothing. The last data
    // word is the end time as it stands.
    SendRank(eRTGuildPKRoundList, Records<_stGuildInfo>{Guild(1), Guild(2), Guild(3), Guild(4)}, NONE, 1, 1000);
    EXPECT_EQ(GuildCache::Instance().GetPKRoundEndTime(), 1000u);
    EXPECT_EQ(GuildCache::Instance().GetPKRoundTarget(2)->idGuild, 3u);
    EXPECT_FALSE(GuildCache::Instance().GetPKRoundTarget(3));
    // With NONE in the second word as well, the third is a delay in seconds from the current
    // server time.
    SendRank(eRTGuildPKRoundList, Records<_stGuildInfo>{}, NONE, NONE, 60);
    EXPECT_EQ(GuildCache::Instance().GetPKStartTime(), ServerClock::Instance().GetServerTime() + 60);

    Kernel().OnReconnectBegin();
    EXPECT_FALSE(GuildCache::Instance().GetGuildInfo());
    EXPECT_FALSE(GuildCache::Instance().GetPKRoundTarget(0));
    // The three counts are unsigned, so a sum of 0 means that each list is empty.
    EXPECT_EQ(GuildCache::Instance().GetGuildMemberAmount() + GuildCache::Instance().GetGuildBossDamageListAmount() +
                  GuildCache::Instance().GetGuildRaidedRankListAmount(),
        0u);
}

TEST_F(CachesTest, FriendsByKind) {
    MSG_INFO_FRIEND_LIST message;
    for (const uint8_t kind : {2, 0, 2, 2}) {
        message.listFriends.push_back(std::make_shared<_stPlatformFriend>());
        message.listFriends.back()->ucSNS = kind;
        // Taken after the push, so the ids run from 1 to 4. The kind 2 friends are 1, 3 and 4, and
        // once 3 is deleted, 4 moves up to index 1.
        message.listFriends.back()->idRole = uint(message.listFriends.size());
    }
    Kernel().OnMsgCallback(MSG_FRIENDLIST, message);
    EXPECT_EQ(SocialCache::Instance().GetFriendAmount(eFriendSNSTogether), 3u);
    EXPECT_EQ(SocialCache::Instance().GetFriendByIdx(eFriendSNSTogether, 1)->idRole, 3u);
    EXPECT_FALSE(SocialCache::Instance().GetFriendByIdx(eFriendSNSTogether, 3));
    SocialCache::Instance().DeleteFriend(3);
    SocialCache::Instance().DeleteFriend(99);
    EXPECT_EQ(SocialCache::Instance().GetFriendByIdx(eFriendSNSTogether, 1)->idRole, 4u);
}

TEST_F(CachesTest, ChatKeepsAbout200Lines) {
    // Static because the handler is not disconnected here and may be called after this test has
    // returned.
    static int told = 0;
    SocialCache::onTalk.Connect([](auto&) { ++told; });
    MSG_INFO_TALK message;
    const auto say = [&](uint8_t channel, size_t lines) {
        message.ucChannel = channel;
        // The same message serves all calls, so lines of the previous one have to go first.
        message.listTalkInfo.clear();
        for (size_t i = 0; i < lines; ++i) {
            message.listTalkInfo.push_back(std::make_shared<_stTalkInfo>());
            message.listTalkInfo[i]->idTalker = uint(i);
            message.listTalkInfo[i]->szContext = "text";
        }
        Kernel().OnMsgCallback(MSG_TALK, message);
    };
    say(eCCGuild, 1);
    EXPECT_EQ(SocialCache::Instance().GetChatListAmount(eCCGuild), 0u);  // nobody to hear it yet
    AddHero();
    say(eCCGuild, 200);
    // These three lines leave 202 and not 203 or 200: a message pushes out one old line in all,
    // not one for each line it brings. Listeners are told once per message too, and not at all for
    // eCCGuildBBS.
    say(eCCGuild, 3);
    EXPECT_EQ(SocialCache::Instance().GetChatListAmount(eCCGuild), 202u);
    EXPECT_EQ(told, 2);
    say(eCCGuildBBS, 3);
    EXPECT_EQ(told, 2);
    EXPECT_THROW(say(eCCMAX, 1), std::out_of_range);

    // Line i was said by talker i. The text of talker 2 is blanked but his line stays, so the
    // indices of the others do not shift.
    SocialCache::Instance().RemoveChatByTalkerId(2);
    EXPECT_EQ(SocialCache::Instance().GetChatInfoByIDX(eCCGuildBBS, 2)->szContext, "");
    EXPECT_EQ(SocialCache::Instance().GetChatInfoByIDX(eCCGuildBBS, 1)->szContext, "text");
    EXPECT_EQ(SocialCache::Instance().GetChatListAmount(eCCGuildBBS), 3u);
    // Reading a channel out of range gives nothing, whereas a message for it throws.
    EXPECT_FALSE(SocialCache::Instance().GetChatInfoByIDX(eCCMAX, 0));
}

TEST_F(CachesTest, ExpeditionAndRecordsOfPlayers) {
    EXPECT_EQ(SocialCache::Instance().GetLowestLevelValueOfExpedition(), 0u);
    const auto hero = AddHero();
    hero->uLevel = 33;
    EXPECT_EQ(SocialCache::Instance().GetLowestLevelValueOfExpedition(), 33u);

    // The group is shared with the cache, which sorts members and scores together in place,
    // highest score first. Scores of 10, 5 and 20 put role 2 in front, then 1, then ME.
    const Shared<_stExpeditionGroup> group = std::make_shared<_stExpeditionGroup>();
    group->vecMember = {Ranked(1, 0, 500, 20), Ranked(ME, 0, 0, 10), Ranked(2, 0, 300, 15)};
    group->vecScores = {10, 5, 20};
    SocialCache::Instance().SetExpeditionGroup(group);
    EXPECT_EQ(Roles(group->vecMember), "2 1 7 ");
    EXPECT_EQ(SocialCache::Instance().GetLowestFightValueOfExpedition(), 0u);
    EXPECT_EQ(SocialCache::Instance().GetLowestLevelValueOfExpedition(), 10u);
    // Changes our own score from 5 to 15, which moves ME past role 1 with 10. The powers in list
    // order are now 300, 0, 500.
    SocialCache::Instance().SetExpeditionScore(15);
    EXPECT_EQ(Roles(group->vecMember), "2 7 1 ");
    EXPECT_EQ(group->vecScores, (List<uint>{20, 15, 10}));
    EXPECT_EQ(SocialCache::Instance().GetLowestFightValueOfExpedition(), 500u);  // a 0 counts only at the end

    // Both records are for role 5, and the later one replaces the earlier.
    for (const uint level : {1, 2}) {
        const Shared<_stRoleInfo> info = std::make_shared<_stRoleInfo>();
        info->idRole = 5;
        info->uLevel = level;
        SocialCache::Instance().AddPlayerInfoPool(info);
    }
    EXPECT_EQ(SocialCache::Instance().GetPlayerInfoFromPool(5)->uLevel, 2u);
    // Compares pointers: for our own role the pool hands out the live hero record.
    EXPECT_EQ(SocialCache::Instance().GetPlayerInfoFromPool(ME).get(), hero.get());
    EXPECT_FALSE(SocialCache::Instance().GetPlayerInfoFromPool(6));
}

// Hostile messages reach the kernel as far as they can be read; what they leave can be asked and played on.
TEST_F(CachesTest, GoesOnWhateverAServerSays) {
    // Fills the map levels up to 3, the range that number() gives most of the time.
    for (MapLevelData level; level.uLevel < 4; ++level.uLevel) tables.mapLevels.push_back(level);
    std::mt19937 random(5);
    // Seven of eight values are from 0 to 3, small enough to pass as counts, ids and kinds. The
    // others are our own id and values at or beyond typical limits.
    const auto number = [&] { return random() % 8 ? random() % 4 : std::array{31u, 32u, ME, 0x7fffffffu, NONE}[random() % 5]; };
    // Standard exceptions are an accepted outcome, so what fails the test is a crash, a hang or
    // another kind of throw.
    const auto attempt = [](auto call) {
        try {
            call();
        } catch (const std::exception&) {}  // logged by whoever steps the game
    };
    // Appends up to 599 random words after the given first bytes. Reading and handling share one
    // attempt, so a message that fails to decode is not handed to the kernel.
    const auto tell = [&]<class M>(uint command, std::string payload, M message) {
        for (uint left = random() % 600; left--;) {
            const uint value = number();
            payload.append(reinterpret_cast<const char*>(&value), 4);
        }
        attempt([&] {
            message.Debuff(payload);
            Kernel().OnMsgCallback(command, message);
        });
    };
    AddHero();
    for (int i = 0; i < 1000; ++i) {
        // The kind is a single byte. The action is two, low byte first, and the list form keeps
        // the zero, which would end a plain C string.
        const std::string kind(1, char(random() % 24)), action{char(random() % 240), 0};
        tell(MSG_ROLELIST, "", MSG_INFO_ROLELIST());
        tell(MSG_RANK, kind, MSG_INFO_RANK_LIST());
        tell(MSG_FRIENDLIST, kind, MSG_INFO_FRIEND_LIST());
        tell(MSG_MAIL, kind, MSG_INFO_MAIL());
        tell(MSG_TALK, kind, MSG_INFO_TALK());
        tell(MSG_FEEL, "", MSG_INFO_FEEL());
        tell(MSG_ACTION, action, MSG_INFO_ACTION());
        tell(MSG_WACTION, action, MSG_INFO_WACTION());
        tell(MSG_ROUND, "", MSG_INFO_ROUND());
        // Between the messages the game itself acts on whatever state they left, as it would
        // during play.
        attempt([&] { GameRounds::Instance().OnKillAreaMonster(number()); });
        attempt([&] { random() % 2 ? GameRounds::Instance().GoOn() : GameRounds::Instance().TellAndGoOn(); });
        attempt([&] { GameRounds::Instance().RequestNewRound(); });
        attempt([&] { GameRounds::Instance().SendReviveAction(); });
        attempt([&] { GameRounds::Instance().EnterGameMap(random() % 2); });
        attempt([&] { GameRounds::Instance().CheckGameProgressWhenFirstEnterGame(); });
        attempt([&] { BossCache::Instance().GetWorldBossTotalHP(); });
        attempt([&] { RankCache::Instance().GetMyRankInRankList(number()); });
        attempt([&] { SocialCache::Instance().SetExpeditionScore(number()); });
        attempt([&] { Kernel().Process(); });
        // Resets the server state every 200 rounds, the last time at i = 999, right before the
        // closing check.
        if (i % 200 == 199) Kernel().OnReconnectBegin();
    }
    AddHero();  // and from then on as ever
    SendRank(eRTWPVPRank, Records<_stRankPlayerBase>{Ranked(1, 50), Ranked(ME, 40)});
    EXPECT_EQ(RankCache::Instance().GetMyRankInRankList(eRTWPVPRank), 2u);
}
