/*
 * Checks friendships between heroes and what remains of them after a deletion. The tests send
 * world actions through the client, wait until the server has counted them, and then compare the
 * client's friend list or the server's live records. As one client plays both sides, a hero has to
 * leave before the other enters. The last test also stops the server and starts it again from the
 * same file.
 */
#include "helpers.h"
#include "net/Enumerations.h"
#include "net/SocialCache.h"
#include "net/actions/Duels.h"
#include "net/actions/Social.h"
#include "server/Rivals.h"

// He plays both heroes, one after the other.
TEST_F(ClientTest, WhoIsAskedWhileHeIsAwayFindsTheRequestAndFriendsStay) {
    // Returns how many friends he has asked, how many have asked him and how many are mutual, in
    // this order.
    const auto relations = [&] {
        HearServer(*server);  // the list follows the account
        return std::array{SocialCache::Instance().GetFriendAmount(eFriendSNSAdd), SocialCache::Instance().GetFriendAmount(eFriendSNSInvite),
            SocialCache::Instance().GetFriendAmount(eFriendSNSTogether)};
    };
    using Relations = std::array<uint, 3>;
    // Waits until the server has counted one more of this action, not for its effect on the
    // client. That is why relations() listens to the server before it counts.
    const auto ask = [&](uint action, uint idRole) {
        const size_t before = server->Count(MSG_WACTION, action);
        Net().Request_World_Action(action, idRole);
        EXPECT_TRUE(Within(5, [&] { return server->Count(MSG_WACTION, action) > before; }));
    };
    // Both ways of agreeing must lead to the same friendship. The second round depends on the
    // first having deleted it on both sides.
    for (const uint answer : {uint(actionW2CFriendInviteOk), uint(actionC2WFriendFriendAdd)}) {  // or he asks, too
        Enter();
        const uint idFirst = Kernel().GetRoleInfoInRoleListByIDX(0)->idRole, idSecond = Kernel().GetRoleInfoInRoleListByIDX(1)->idRole;
        // Once, and neither himself nor nobody.
        for (const uint id : {idSecond, idSecond, idFirst, 4711u}) ask(actionC2WFriendFriendAdd, id);
        EXPECT_EQ(relations(), (Relations{1, 0, 0}));
        // The second hero is away while he is asked, and must find the request at his own login.
        Leave();
        Enter(1);
        EXPECT_EQ(relations(), (Relations{0, 1, 0}));
        ask(answer, idFirst);
        EXPECT_FALSE(SocialCache::Instance().GetFriend(idFirst)->ucOnline);
        Leave();
        Enter();
        EXPECT_EQ(relations(), (Relations{0, 0, 1}));
        ask(actionC2WFriendDelete, idSecond);
        Leave();
        // Just the first hero deleted the friendship; both lists have to be empty afterwards.
        for (const int hero : {0, 1}) {
            Enter(hero);
            EXPECT_EQ(relations(), Relations()) << hero;
            Leave();
        }
    }
}

TEST_F(ClientTest, AFriendBringsOneGiftADayHoweverOftenHeIsMade) {
    Enter();
    constexpr uint id = FIRST_RIVAL + 7;
    const auto& friends = Here().role->friends;
    const auto ask = [&](uint action) {
        const size_t before = server->Count(MSG_WACTION, action);
        Net().Request_World_Action(action, id);
        EXPECT_TRUE(Within(5, [&] { return server->Count(MSG_WACTION, action) > before; }));
    };
    // In the second round the friend has been deleted and made again on the same day. The gift
    // flag must then stay 0, so that deleting is no way to a second gift.
    for (const bool isFirst : {true, false}) {
        ask(actionC2WFriendFriendAdd);
        // A rival does not answer the request here, so the mutual state is set by hand before the
        // gift is asked for.
        friends.at(0)->ucSNS = eFriendSNSTogether;
        ask(actionW2CFriendSendGift);
        EXPECT_EQ(friends.at(0)->ucFlag, isFirst);
        ask(actionC2WFriendDelete);
    }
    constexpr uint gift = 8031;
    EXPECT_EQ(std::ranges::count(Here().role->mails, gift, [](const auto& mail) { return mail->idDropTable; }), 1);  // that he hadn't taken
}

TEST_F(ClientTest, WhoDeletesHisAccountLeavesNothingBehind) {
    const std::string file = Application::DataFolder() + "/left";
    // Replaces the server made by the constructor with one that keeps its state in this file, so
    // it has to come before Enter.
    StartWith(file);
    Enter();
    const auto other = std::make_shared<_stPlayerData>();
    other->MakeRecords();
    accounts.Add("other", "password");
    const uint id = server->Roles().Add("other", 1, other).data->idRole;
    Net().Request_World_Action(actionC2WFriendFriendAdd, id);
    ASSERT_TRUE(Within(5, [&] { return bool(SocialCache::Instance().GetFriend(id)); }));
    _stPlayerData& me = Here().Player();
    // From here on the other hero's number is spread over the records that refer to him: targets,
    // the owner of a boss, a place in the arena and a duel that is already granted.
    me.arrPVPTarget[0] = me.arrUnderWorldTodayTarget[0] = id;
    const auto boss = server->ChangeWorld().fieldBosses.emplace_back(std::make_shared<_stMoorBoss>());
    boss->idOwner = id, boss->uHp = 5;
    other->uPVPRank = 500, me.uPVPRank = 501;
    Here().role->fights.Grant({actionPVPChallenge, id});

    // The checks that follow do not wait, so the removal must have cleaned the live records when
    // it returns. The targets need not be empty, they just must not name him any more.
    accounts.Remove("other");
    EXPECT_TRUE(Here().role->friends.empty());
    EXPECT_NE(me.arrPVPTarget[0], id);
    EXPECT_NE(me.arrUnderWorldTodayTarget[0], id);
    EXPECT_FALSE(boss->idOwner);
    // The duel outlives its opponent: winning moves the hero from 501 to the place 500 of the one
    // who is gone.
    Net().Request_Action(actionPVPChallengeFinish, id, 1);  // he was in the middle of a duel with him
    EXPECT_TRUE(Within(5, [&] { return me.uPVPRank == 500; }));
    StartWith(file);
    // Even after a restart a new role gets a higher number than the deleted one, so an old
    // reference cannot come to mean someone else.
    EXPECT_GT(server->Roles().Add("new", 1, std::make_shared<_stPlayerData>()).data->idRole, id);
}
