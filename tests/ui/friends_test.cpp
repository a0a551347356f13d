#include "helpers.h"
#include "net/Enumerations.h"
#include "net/SocialCache.h"
#include "net/actions/Social.h"
#include "requests.h"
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

    MSG_INFO_FRIEND_LIST list;
    list.listFriends.emplace_back(std::make_shared<_stPlatformFriend>())->idRole = 77;
    list.listFriends[0]->ucSNS = eFriendSNSAdd;
    Input::Tap(wnd->Bind("Tab Menu")->Child(2)->Position());
    Engine::Step(.1f);
    EXPECT_TRUE(wnd->Bind("image(Empty)")->IsActiveInTree());
    GameKernel::Instance().OnMsgCallback(MSG_FRIENDLIST, list);  // seen at once
    EXPECT_FALSE(wnd->Bind("image(Empty)")->IsActiveInTree());
    Input::Tap(wnd->Bind("Tab Menu")->Child(3)->Position());
    Engine::Step(.1f);
    EXPECT_FALSE(isOffered("CELL 100"));
    guiManager::HideWnd(eDlgFriend);

    list.listFriends[0]->ucSNS = eFriendSNSInvite;  // he asks, too, while the old entry is still known here
    GameKernel::Instance().OnMsgCallback(MSG_FRIENDLIST, list);
    SocialCache::Instance().DeleteFriend(77);
    EXPECT_FALSE(SocialCache::Instance().GetFriend(77));
}

}
