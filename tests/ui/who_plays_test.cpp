// Who plays after a lost link, who after a logout, and who the next morning.
#include "account/SignIn.h"
#include "net/actions/Welfare.h"
#include "played.h"
#include "ui/framework/uiTabs.h"
#include "ui/screen/guiFight.h"
#include "ui/screen/guiHelp.h"
#include "world/Battles.h"
#include "world/GameActivityManager.h"

namespace game {

// Signs one player out and another in within the same program, and compares each window with how
// it looked before anybody played.
struct NextPlayer : Played {
    std::array<std::string, eUITypeMAX> fresh;
    void SetUp() override {
        // Has to run before Begin, which lets the first player in; afterwards the windows may
        // already carry his traces.
        for (int type = 0; type < eUITypeMAX; ++type) fresh[size_t(type)] = LooksOf(eUIGameWndType(type));
        Begin();
    }
    // Writes the state as one string: a digit for each toggle, each field's text with a bar behind
    // it, then plus or minus for each component. A toggle that is on, a field with "ab" and two
    // components, the second inactive, give "1ab|+-". A type without a window gives an empty
    // string both times and so compares equal.
    static std::string LooksOf(eUIGameWndType type) {  // what players leave behind in a window
        std::string looks;
        const auto wnd = guiManager::GetWnd(type);
        if (!wnd) return looks;
        for (const auto& toggle : wnd->GetBelow<Toggle>()) looks += toggle->IsOn() ? '1' : '0';
        for (const auto& field : wnd->GetBelow<TextField>()) looks += field->Text() + '|';
        for (const auto& part : wnd->GetBelow<Component>()) looks += part->IsActive() ? '+' : '-';
        return looks;
    }
    // Leaves as many traces as possible: windows open, tabs off their first page, words in the
    // text fields and an item on show.
    static void OpenAll() {
        for (int type = 0; type < eUITypeMAX; ++type)
            if (type != eUIQVADType) guiManager::ShowWnd(eUIGameWndType(type));
        for (const auto& tabs : guiManager::Instance()->GetBelow<uiTabs>()) tabs->Select(1);
        for (const auto& field : guiManager::Instance()->GetBelow<TextField>()) field->SetText("his own");
        guiManager::ShowItem(1);
        Pass();
    }
};

TEST_F(NextPlayer, FindsNothingOfTheLastOne) {
    guiManager::ShowWnd(eUIFight);
    // This page, the automatic fight below and the running battle are what the next player must
    // not inherit; the end of the test asks for each of them.
    guiManager::Open(eUIFight, eFightHome);
    guiManager::GetWnd<guiHelp>()->ShowHelp(eHelpTypeChallengeBoss);
    GameKernel::Instance().SetAutoEnable(true);
    Hero()->AddHp(-Hero()->GetMaxHp());
    ASSERT_TRUE(GameActivityManager::Instance()->Start(MaterialBattle(1, 1)));
    ASSERT_TRUE(Until([] { return GameMapManager::Instance()->IsInGameCopy() && !GameMapManager::Instance()->IsLoading(); }));
    OpenAll();
    // Kept now, because after the logout there is no hero left to ask.
    const uint idRich = Hero()->GetRoleId();

    HostActivity::Tell("AccountLogout", "");
    ASSERT_TRUE(Until([] { return !Hero() && guiManager::IsOpen(eUILoginType); }));
    EXPECT_FALSE(GameMapManager::Instance()->IsInGameCopy() || GameActivityManager::Instance()->IsPlaying() || Hero());
    for (int type = 0; type < eUITypeMAX; ++type) {
        // These windows belong to the way in and may be open or changed. The loading window must
        // be closed too, but its looks are not compared.
        const bool isSeen = type == eUILoginType || type == eUIQVAccountType || type == eDlgScreenTip;
        EXPECT_TRUE(isSeen || !guiManager::IsOpen(eUIGameWndType(type))) << type;
        EXPECT_TRUE(isSeen || type == eUILoadingType || LooksOf(eUIGameWndType(type)) == fresh[size_t(type)]) << type;
    }

    server->newcomers = nullptr;
    // The second account has no role yet, so it takes the long way: server list, connection, new
    // role, role list, choice of role. Each request needs what the one before has brought, hence
    // the wait after each step.
    SignIn::Instance()->Request_LoginAccount("login", "tester02", "practice");
    ASSERT_TRUE(Until([] { return ServerList::Instance().GetServerAmount() > 0; }));
    Server().Connect(1);
    ASSERT_TRUE(Until([] { return guiManager::IsOpen(eUISOCRoleType); }));
    Server().Request_NewRole("Ashen", 1, 1, 0);
    ASSERT_TRUE(Until([] { return GameKernel::Instance().GetRoleListAmount() > 0; }));
    Server().Request_SelectRole(GameKernel::Instance().GetRoleInfoInRoleListByIDX(0)->idRole);
    ASSERT_TRUE(Until([] { return guiManager::IsOpen(eUIFight); }));
    EXPECT_NE(Hero()->GetRoleId(), idRich);
    EXPECT_FALSE(GameKernel::Instance().IsAutoEnable());
    EXPECT_FALSE(guiManager::GetWnd<guiFight>()->isHomeStatus());
    EXPECT_EQ(Hero()->GetPlayerData()->ucVipLevel, 0);
    EXPECT_EQ(GameKernel::Instance().listWon.size(), 0u);
}

struct LostLink : Played {};

TEST_F(LostLink, OverMidnightShowsTheStreakOfToday) {
    // Copied as a number, since signing in again replaces the record that Me() returns.
    const uint days = Me()->uContinueLoginDays;
    server->Sessions()[0]->connection.Close();
    ASSERT_TRUE(Until([] { return guiManager::IsOpen(eDlgReconnect); }));
    // Midnight has to pass while the link is down, so that the reconnect is the first login of the
    // new day.
    server->SetClock(server->Now() + 86400);
    Input::Tap("Dialog(Reconnect)/Button (Confrim)");
    const auto page = guiManager::GetWnd(eDlgCommon)->Bind("image(VipLoginReward)");
    // Asks for the whole branch: a page that is active inside a closed window does not count.
    ASSERT_TRUE(Until([&] { return page->IsActiveInTree(); }));
    EXPECT_EQ(Me()->uContinueLoginDays, days + 1);
    EXPECT_EQ(page->Bind<Label>("days/text(Value)")->Text(), std::to_string(days + 1));
}

TEST_F(LostLink, LeavesOpenWindowsOnTheirPage) {
    const std::pair<eUIGameWndType, int> pages[] = {{eDlgShop, eShopPagePvp}, {eDlgWelfareInfo, eWelfareLuckTree}, {eDlgAdvanced, 1}};
    for (const auto& [window, page] : pages) guiManager::Open(window, page);
    server->Sessions()[0]->connection.Close();
    ASSERT_TRUE(Until([] { return guiManager::IsOpen(eDlgReconnect); }));
    // Holding the old record keeps its memory in use, so the new one cannot get the same address.
    // A different pointer is then a sure sign that the player's data has arrived again.
    const Shared<_stPlayerData> before = Me();
    Input::Tap("Dialog(Reconnect)/Button (Confrim)");
    ASSERT_TRUE(Until([&] { return Hero() && Me() != before; }));
    Pass();
    for (const auto& [window, page] : pages) EXPECT_EQ(guiManager::GetWnd(window)->GetBelow<uiTabs>().at(0)->GetSelected(), page) << window;
}

struct NextMorning : Played {
    void SetUp() override {
        // Changes the player before he comes in: last seen a day ago, with the last idle reward
        // put back by 7200 seconds, two hours. Without this there would be neither a new day nor
        // anything earned to show.
        Begin([](_stPlayerData& player) { player.uLastOnlineTime -= 86400, player.uLastIdleRewardTime -= 7200; });
    }
};

TEST_F(NextMorning, ShowsWhatTheCampEarnedBelowTheStreak) {
    guiManager::ShowWnd(eUIFight);
    ASSERT_TRUE(Until([] { return guiManager::IsOpen(eDlgOfflineInfo); }));
    EXPECT_TRUE(guiManager::IsOpen(eDlgCommon));
    // Of two siblings the one with the higher index is drawn on top, so the streak covers the
    // earnings until it is closed.
    EXPECT_LT(guiManager::GetWnd(eDlgOfflineInfo)->Object()->SiblingIndex(), guiManager::GetWnd(eDlgCommon)->Object()->SiblingIndex());
}

TEST_F(NextMorning, TellsItsLoginStreakOnceTheFightIsOver) {
    ASSERT_TRUE(GameActivityManager::Instance()->Start(MaterialBattle(1, 1)));
    ASSERT_TRUE(Until([] { return GameMapManager::Instance()->IsInGameCopy() && !GameMapManager::Instance()->IsLoading(); }));
    // Closed first, so that an open window further down can only come from the message sent next.
    guiManager::HideWnd(eDlgCommon);
    server->Sessions().at(0)->SendAction(actionVipContinueLogin, 120);
    Pass();
    // During the battle the message is held back. It must not be lost either: once the activity
    // has stopped, the window opens without a second message.
    EXPECT_FALSE(guiManager::IsOpen(eDlgCommon));
    GameActivityManager::Instance()->StopActivity(true, false);
    EXPECT_TRUE(Until([] { return guiManager::IsOpen(eDlgCommon); }));
}

}
