/*
 * Checks the friends window in two ways. The first test feeds hand-made messages into GameKernel
 * and reads the outgoing requests as text. The other two play against a running server and use
 * Until to wait for what the client or the server should come to hold. SocialCache keeps the
 * friend entries that messages change and that the red points follow, so the tests change it or
 * wait for it before they look at the window.
 */
#include "net/Enumerations.h"
#include "net/SocialCache.h"
#include "net/actions/Social.h"
#include "played.h"
#include "requests.h"
#include "server/Rivals.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"

namespace game {

struct Friends : Windows {};

TEST_F(Friends, AreAskedOnce) {
    GameKernel::Instance().OnReconnectBegin();
    MakeHero();
    Requests server;
    MSG_INFO_WACTION found = ActionHeader{actionWCPlayerSearch, 0, 2};
    Records<_stRankPlayerBase> players;
    // The order fixes the rows: 77 becomes CELL 100 and the hero's own id CELL 101, which is how
    // the checks below tell a stranger from himself.
    for (const uint id : {77u, Hero()->GetRoleId()}) players.emplace_back(std::make_shared<_stRankPlayerBase>())->idRole = id;
    found.listData = players;
    GameKernel::Instance().OnMsgCallback(MSG_WACTION, found);
    guiManager::ShowWnd(eDlgFriend);
    Engine::Step(.3f);
    const Ref<uiGameWnd> wnd = guiManager::GetWnd(eDlgFriend);
    Input::Tap(wnd->Bind("Tab Menu")->Child(3)->Position());
    Engine::Step(.1f);
    const auto isOffered = [&](const char* row) { return wnd->Bind(std::string(row) + "/Button(Add)")->IsActiveInTree(); };
    EXPECT_FALSE(isOffered("CELL 101"));  // himself
    EXPECT_TRUE(Input::Tap("Dialog(Friend)/CELL 100/Button(Add)"));
    EXPECT_EQ(server.TakeWorld(), "166: 77");
    EXPECT_FALSE(isOffered("CELL 100"));

    wnd->Bind<TextField>("search/field")->SetText("4294967373");  // nobody's number, though its last 32 bits are 77
    EXPECT_TRUE(Input::Tap("Dialog(Friend)/search/Button(Search)"));
    // 4294967373 is 4294967296 + 77. A number too big for a uint goes out as the largest uint, so
    // that it can't turn into a search for player 77.
    EXPECT_EQ(server.TakeWorld(), "197: 4294967295");

    MSG_INFO_FRIEND_LIST list;
    list.listFriends.emplace_back(std::make_shared<_stPlatformFriend>())->idRole = 77;
    list.listFriends[0]->ucSNS = eFriendSNSAdd;
    Input::Tap(wnd->Bind("Tab Menu")->Child(2)->Position());
    Engine::Step(.1f);
    EXPECT_TRUE(wnd->Bind("image(Empty)")->IsActiveInTree());
    // No Engine::Step comes between this message and the check, so the open tab has to change
    // within the call itself.
    GameKernel::Instance().OnMsgCallback(MSG_FRIENDLIST, list);  // seen at once
    EXPECT_FALSE(wnd->Bind("image(Empty)")->IsActiveInTree());
    Input::Tap(wnd->Bind("Tab Menu")->Child(3)->Position());
    Engine::Step(.1f);
    // Neither the change of tabs nor the list that has arrived may bring the button back for 77.
    EXPECT_FALSE(isOffered("CELL 100"));
    guiManager::HideWnd(eDlgFriend);

    list.listFriends[0]->ucSNS = eFriendSNSInvite;  // he asks, too, while the old entry is still known here
    GameKernel::Instance().OnMsgCallback(MSG_FRIENDLIST, list);
    EXPECT_TRUE(wnd->IsRedPointLogic(uiGameWnd::AnyRedPoint));
    // One call has to be enough: afterwards neither the lookup nor the red point may find anything
    // of 77, though he was known both as asked and as asking.
    SocialCache::Instance().DeleteFriend(77);
    EXPECT_FALSE(SocialCache::Instance().GetFriend(77));
    EXPECT_FALSE(wnd->IsRedPointLogic(uiGameWnd::AnyRedPoint));
}

struct FriendsPlayed : Played {};

TEST_F(FriendsPlayed, GiftsWaitUntilTheyAreTaken) {
    constexpr uint id = FIRST_RIVAL + 7, berries = 21221;
    Server().Request_World_Action(actionC2WFriendFriendAdd, id);
    ASSERT_TRUE(Until([] { return bool(SocialCache::Instance().GetFriend(id)); }));
    Session& session = *server->Sessions().at(0);
    // The other player's consent is made by hand. The server's record is changed first and the
    // client told second, so both sides agree before gifts are tried.
    session.role->friends.at(0)->ucSNS = eFriendSNSTogether;
    session.Send(MSG_WACTION, MSG_INFO_WACTION(ActionHeader{actionW2CFriendInviteOk, 0, id}));
    ASSERT_TRUE(Until([] { return SocialCache::Instance().GetFriendAmount(eFriendSNSTogether) == 1; }));
    const Ref<uiGameWnd> wnd = guiManager::GetWnd(eDlgFriend);
    const Ref<SceneObject> red = wnd->Bind("Tab Menu")->Child(0)->Bind("red");
    EXPECT_FALSE(wnd->IsRedPointLogic(uiGameWnd::AnyRedPoint));
    // The clock moves by 0 and then by 86400 seconds, so the second gift falls a day after the
    // first. That makes two gifts, the + 2 expected below.
    for (const uint day : {0u, 1u}) {  // he returns each at once
        server->SetClock(server->Now() + day * 86400);
        Server().Request_World_Action(actionW2CFriendSendGift, id);
        Pass();
    }
    // Counted after both gifts were sent, so the rise can only come from the button. A single tap
    // on it has to take both.
    const uint before = Mine().GetBackpack().QueryItemAmount(berries);
    guiManager::HideWnd(eDlgCommon);  // the login streak
    guiManager::ShowWnd(eDlgFriend);
    Pass();
    EXPECT_TRUE(red->IsActive());
    EXPECT_TRUE(Input::Tap("Dialog(Friend)/CELL 100/Button(Get)"));
    EXPECT_TRUE(Until([&] { return Mine().GetBackpack().QueryItemAmount(berries) == before + 2; }));
    EXPECT_FALSE(red->IsActive());
    guiManager::HideWnd(eDlgFriend);
}

TEST_F(FriendsPlayed, WhomHeDeclinesDoesNotAskAgainAtHisNextLogin) {
    const auto asks = [] { return SocialCache::Instance().GetFriendAmount(eFriendSNSInvite); };
    server->SetClock(server->Now() + 86400);
    ASSERT_TRUE(Until([&] { return asks() == 2; }));  // rivals, on his second day
    // Index 0 is right each time because DeleteFriend takes the entry out of the cache. Without
    // that the loop would get the same one forever. The server has to be told separately.
    while (const auto one = SocialCache::Instance().GetFriendByIdx(eFriendSNSInvite, 0)) {
        SocialCache::Instance().DeleteFriend(one->idRole);
        Server().Request_World_Action(actionC2WFriendDelete, one->idRole);
    }
    // The deletions must have reached the server before the link is closed, or the next login
    // could still find the invitations there.
    ASSERT_TRUE(Until([&] { return server->Sessions().at(0)->role->friends.empty(); }));
    SocketManager::Instance().Close();
    // The old session has to be gone first, as it could otherwise satisfy the wait after
    // AutoReconnect.
    ASSERT_TRUE(Until([] { return server->Sessions().empty(); }));
    Server().AutoReconnect();
    ASSERT_TRUE(Until([] { return !server->Sessions().empty() && server->Sessions()[0]->isPlaying; }));
    // A count of 0 taken right after the login would prove little, so invitations get time to
    // arrive.
    Pass();
    EXPECT_EQ(asks(), 0u);
}

}
