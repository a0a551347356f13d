// The world's duels from one week to the next, and who is met there.
#include "data/PvpConfig.h"
#include "helpers.h"
#include "net/RankCache.h"
#include "net/actions/Duels.h"
#include "net/eRankType.h"
#include "server/Rivals.h"
#include "server/World.h"
#include <set>

// Loads the tables before Enter, so that rivals and ranks can be worked out from them once the
// hero is in.
struct DuelsServerTest : ClientTest {
    void SetUp() override {
        LoadGameTables();
        Enter();
    }
};

TEST_F(DuelsServerTest, AWeekEndsWithItsListAndLetters) {
    constexpr uint WEEK = Calendar::Week;
    _stPlayerData& me = Here().Player();
    // Written straight into the server's live record, which the turn of the week will read.
    me.uWPVPScore = 41'499'999;  // nobody has more
    Here().role->mails.clear();
    // Moves the clock to 5 seconds past the next weekly border. The borders lie 316800 seconds
    // behind multiples of WEEK, so the remainder is the time since the last one: 100 seconds into
    // a week, the jump is WEEK - 100 + 5.
    server->SetClock(server->Now() + WEEK - (server->Now() - 316800) % WEEK + 5);
    EXPECT_TRUE(Within(5, [&] { return !me.uWPVPScore; }));
    std::set<uint> letters;
    for (const auto& mail : Here().role->mails) letters.insert(mail->ucType);
    EXPECT_TRUE(letters.contains(3) && letters.contains(4));  // league and place
    // The set above would hide a second letter of the same kind, so the one for the place is
    // counted by itself.
    EXPECT_EQ(std::ranges::count(Here().role->mails, 4, [](const auto& mail) { return mail->ucType; }), 1);
    // A high score from a week in which he was last online does not count in the running list.
    // Both values are put back afterwards.
    me.uWPVPScore = 41'499'999, me.uLastOnlineTime -= WEEK;  // as if he had been away since
    EXPECT_NE(GetRanks(*server, eRTWPVPRank)[0]->idRole, me.idRole);
    me.uWPVPScore = 0, me.uLastOnlineTime += WEEK;
    // The score is 0 by now, but last week's list was kept from before the reset and still has him
    // first.
    RankCache::Instance().AskForRanks(eRTRankWPVPRankPreweek);
    EXPECT_TRUE(Within(5, [&] { return RankCache::Instance().GetRankListCnt(eRTRankWPVPRankPreweek) == 100; }));
    EXPECT_EQ(RankCache::Instance().GetRankMemberByIdx(eRTRankWPVPRankPreweek, 0)->idRole, me.idRole);

    // Writes the world out and reads it into a fresh state, to show that the list and the week
    // survive being saved.
    WorldState read;
    read.Read(server->world.ToArray());
    EXPECT_EQ(read.lastDuels.size(), 100u);
    EXPECT_EQ(read.week, server->world.week);
}

TEST_F(DuelsServerTest, RanksShowWhatHasChangedSinceTheyWereLastAskedFor) {
    _stPlayerData& me = Here().Player();
    // Counts from the end of the list: 100 is the first place, 1 the last, and 0 means he is not
    // in it, because find then returns the end.
    const auto place = [&](uint type) {
        const auto ranks = GetRanks(*server, type);
        EXPECT_EQ(ranks.size(), 100u);
        return ranks.end() - std::ranges::find(ranks, me.idRole, &_stRankPlayerBase::idRole);
    };
    EXPECT_EQ(place(eRTLevelRank), 0);
    me.uLevel = GetRivalCard(1)->uLevel + 1;
    EXPECT_EQ(place(eRTLevelRank), 100);
    EXPECT_EQ(place(eRTPVPRank), 0);
    // Place 7 is index 6, and 100 - 6 gives the 94 expected below.
    me.uPVPRank = 7;  // whose rival left it to him
    EXPECT_EQ(place(eRTPVPRank), 94);

    // Asks for the ranks anew at each call, so the wait below sees the first one's power rise
    // after the clock has moved on a day.
    const auto first = [&] { return GetRanks(*server, eRTPowerRank)[0]->uPower; };
    const uint today = first();
    server->SetClock(server->Now() + 86400);
    EXPECT_TRUE(Within(5, [&] { return first() > today; }));
}

TEST_F(DuelsServerTest, EachMidnightPaysThePlacesOfTheArena) {
    constexpr uint nights = 3;
    // The clock may jump only after the server has set its arena day.
    ASSERT_TRUE(Within(3, [&] { return server->world.arenaDay; }));
    const auto letters = [&] { return std::ranges::count(Here().role->mails, 1, [](const auto& mail) { return mail->ucType; }); };
    Here().Player().uPVPRank = 1;
    // One jump across three midnights has to bring three letters, not a single one for the whole
    // gap. The wait accepts three or more, and the exact check after it catches a surplus.
    server->SetClock(server->Now() + nights * Calendar::Day);
    EXPECT_TRUE(Within(5, [&] { return letters() >= nights; }));
    EXPECT_EQ(letters(), nights);
}

TEST_F(DuelsServerTest, WhoBeatsARivalWhosePlaceWasJustTakenGetsTheNextOne) {
    const auto data = std::make_shared<_stPlayerData>();
    data->MakeRecords();
    const StoredRole& other = server->Roles().Add("other", 1, data);
    _stPlayerData& me = Here().Player();
    for (const auto& [mine, his, rival, place] : {std::tuple(10u, 0u, 8u, 8u), {10, 7, 7, 8}, {10, 9, 9, 10}, {1, 3, 2, 1}}) {
        me.uPVPRank = mine, other.data->uPVPRank = his;
        const uint wins = me.uPVPWin;
        // Grants the duel directly, so no request has to pass its conditions first.
        Here().role->fights.Grant({actionPVPChallenge, FIRST_RIVAL + rival});
        Network::Instance()->Request_Action(actionPVPChallengeFinish, FIRST_RIVAL + rival, 1);
        EXPECT_TRUE(Within(5, [&] { return me.uPVPWin > wins; }));
        EXPECT_EQ(me.uPVPRank, place) << mine << " " << his;
        EXPECT_EQ(other.data->uPVPRank, his);
    }
}

TEST_F(DuelsServerTest, WhoBeatsAHeroWhoHasJustLostHisPlaceGetsTheNextOne) {
    const auto data = std::make_shared<_stPlayerData>();
    data->MakeRecords();
    StoredRole& other = server->Roles().Add("other", 1, data);
    _stPlayerData& me = Here().Player();
    other.data->uPVPRank = 667;
    // This duel goes through a real request, so level, ticket and target are prepared for it.
    me.uMapLevel = 35, me.usPVPTickets = 1, me.arrPVPTarget[0] = other.data->idRole;
    Network::Instance()->Request_Action(actionPVPChallenge, other.data->idRole);
    ASSERT_TRUE(Within(5, [&] { return Here().role->fights.IsFighting(); }));
    // Changed after the fight has begun, which the wait above makes sure of. The winner still gets
    // 667, the place the other held at the start, and the loser keeps his new 1001.
    other.data->uPVPRank = 1001;
    Network::Instance()->Request_Action(actionPVPChallengeFinish, other.data->idRole, 1);
    EXPECT_TRUE(Within(5, [&] { return me.uPVPWin != 0; }));
    EXPECT_EQ(me.uPVPRank, 667u);
    EXPECT_EQ(other.data->uPVPRank, 1001u);
}

TEST_F(DuelsServerTest, AllHearWhoComesAmongTheFirstOfTheWeek) {
    // Static, as the handler has no captures and reaches it by name. It is reset on entry in case
    // the test is repeated.
    static uint s_place;
    s_place = 0;
    GameKernel::worldActions.Set(actionWPVPTop50BC, [](MSG_INFO_WACTION& m) { s_place = m.uData2; });
    // The row that expects silence must come first, since s_place is not reset between the rows.
    // In that row the wait of one second has to run out.
    for (const auto& [score, isTold] : {std::pair(11'000'000u, false), {41'118'000u, true}}) {
        Here().Player().uWPVPScore = score;
        Here().role->fights.Grant({actionWPVPChallengeReq, 1});
        Network::Instance()->Request_Action(actionWPVPChallengeFinish, 1);
        EXPECT_TRUE(Within(5, [&] { return Here().Player().uWPVPScore != score; }));
        EXPECT_EQ(Within(1, [] { return s_place != 0; }), isTold) << score;
    }
    EXPECT_LE(s_place, 50u);
}

TEST_F(DuelsServerTest, RobotsAreAsStrongAsTheirRivals) {
    for (const uint place : {1u, 500u}) {
        const auto robot = GetRobot(place);
        EXPECT_EQ(robot->idRole, place);
        EXPECT_EQ(robot->uPower, PowerOfRival(place));
        // In a robot's first piece uExpireTime carries a 38th of its power rather than a time.
        EXPECT_EQ(robot->arrEquip[0][0]->uExpireTime, PowerOfRival(place) / 38);
        EXPECT_FALSE(robot->arrPet[0]->id);
    }
}
