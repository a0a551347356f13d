// What the operator's web service offers beside the game.
#include "account/NotificationManager.h"
#include "account/guiCooActivity.h"
#include "account/guiQVAd.h"
#include "app/ChannelInterface.h"
#include "app/StoredAccount.h"
#include "data/GameConfig.h"
#include "data/Pages.h"
#include "engine/device.h"
#include "helpers.h"
#include "net/Enumerations.h"
#include "net/eMyRoleMask.h"
#include "requests.h"
#include "server/web/PracticeWeb.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include <thread>

namespace game {

// Runs the web service within the test, so that both what the client asks and what the accounts
// hold afterwards can be checked. The accounts are declared before the service that is built on
// them, and so are destroyed after it. Name, device and role 10001 must agree on both sides.
struct Operator : Windows {
    Accounts accounts;
    PracticeWeb web{accounts, 0, 1};
    Requests requests;
    Operator() {
        accounts.Add("tester01", "practice");
        accounts.AddDevice("tester01", StoredAccount::GetUUID());
        accounts.SetRoles("tester01", {{1, 1, "Me", 10001}});
        StoredAccount::SaveAccount("tester01", "practice");
        StoredAccount::SetUrlRoot(web.Root());
        StoredAccount::SetAnti(0);
        MakeHero();
        Hero()->GetPlayerData()->idRole = 10001;
        Hero()->GetPlayerData()->uMapLevel = 20;
        MSG_INFO_FEEL clock;
        clock.uTime = 1'800'000'000;
        GameKernel::Instance().OnMsgCallback(MSG_FEEL, clock);
        TakeLog();
    }
    // The address, the windows and the hero are held outside the fixture and would reach the next
    // test, with an address at which nobody answers any more.
    ~Operator() override {
        StoredAccount::SetUrlRoot("");
        for (const auto window : {eDlgCooAcitivy, eDlgSnsActivity, eDlgSetting, eUIQVADType}) guiManager::HideWnd(window);
        GameMapManager::Instance()->DestoryPlayer();
    }
    // Each round moves the game by .02 s and sleeps 5 ms, as the web's answer comes in real time.
    // It gives up after 500 rounds, which are 10 s of game time and at least 2.5 s on the clock.
    // The condition is asked once more at the end.
    static bool Until(const std::function<bool()>& isSo) {
        for (int i = 0; i < 500 && !isSo(); ++i) Engine::Step(.02f), std::this_thread::sleep_for(std::chrono::milliseconds(5));
        return isSo();
    }
    bool Tap(std::string_view path) {
        Engine::Step(.4f);
        return Input::Tap(path);
    }
    static std::string Tip() {
        return guiManager::GetWnd(eDlgScreenTip)->Bind<Label>("text(Tip0)")->Text() +
               guiManager::GetWnd(eDlgScreenTip)->Bind<Label>("text(Tip1)")->Text();
    }
};

TEST_F(Operator, AGiftCodeBringsALetterOnce) {
    guiManager::ShowWnd(eDlgSetting);
    // Enters a code and waits until the mask is gone and the expected tip is there, then hands
    // over what was sent to the world meanwhile.
    const auto redeem = [&](const char* code, const std::string& tip) {
        EXPECT_TRUE(Tap("Dialog(Setting)/Button(Code)"));
        guiManager::GetWnd(eDlgSetting)->Bind<TextField>("Input(Code)")->SetText(code);
        EXPECT_TRUE(Tap("Dialog(Setting)/Button(GetCode)"));
        const auto mask = guiManager::GetWnd(eDlgScreenTip)->Bind("image(loading)");  // an older tip may say the same
        EXPECT_TRUE(Until([&] { return !mask->IsActive() && Tip().find(tip) != std::string::npos; })) << code << ": " << Tip();
        return requests.TakeWorld();
    };
    const std::string nobodyAnswered = guiManager::GetGameText(193);
    // The scripted failure stands for one answer only. The same code succeeds on the next try, so
    // a failed request doesn't use it up.
    web.Script("cappcoo", {"", 500});
    EXPECT_EQ(redeem("BEACON", nobodyAnswered), "");
    EXPECT_EQ(redeem("BEACON", guiManager::GetGameText(2012)), "232: 80403");
    // The service has promised the letter that the client asks for with 232. Redeeming takes the
    // promise away, so the check at the end shows that no later code promised it again.
    EXPECT_TRUE(accounts.Redeem("tester01", 80403));
    for (const char* same : {"BEACON", "beacon "}) EXPECT_EQ(redeem(same, "该兑换码已领取"), "");
    web.Script("cappcoo", {"eyJyZXN1b"});  // cut off
    EXPECT_EQ(redeem("SNOWFALL", nobodyAnswered), "");
    EXPECT_EQ(redeem("SNOWFALL", "该兑换码已过期"), "");
    EXPECT_EQ(redeem("<b>", "祝你生活愉快"), "");
    EXPECT_FALSE(accounts.Redeem("tester01", 80403));
}

// Five chests make a round of 20 shares. Step 10 means that two rounds are taken, so the third
// begins at 40 and its chests stand at 42, 45, 49, 54 and 60. With 47 shares the first two are
// reached.
TEST_F(Operator, SharingOpensChestsOverManyRounds) {
    _stPlayerData& data = *Hero()->GetPlayerData();
    data.uSharedTimes = 47, data.uSharedRewardStep = 10;  // rounds of 2, 5, 9, 14, 20
    guiManager::ShowWnd(eDlgCooAcitivy);
    guiManager::GetWnd(eDlgCooAcitivy)->Bind<uiTabs>("Tab Menu")->Select(3);
    const auto page = guiManager::GetWnd(eDlgCooAcitivy)->Bind("image(Month)");
    std::string shown;
    for (const auto& chest : page->Bind("track/chests")->Children())
        shown += chest->Bind<Label>("text")->Text() + (chest->Bind("glow")->IsActive()      ? "! "
                                                          : chest->Bind("open")->IsActive() ? "- "
                                                                                            : " ");
    EXPECT_EQ(shown, "42! 45! 49 54 60 ");
    // The track gives each chest a fifth, however many shares it takes: two are reached and 47 is
    // halfway from 45 to 49, so 2.5 / 5 = .5.
    EXPECT_NEAR(page->Bind<Image>("track/fill")->Fill(), .5f, .001f);
    Hero()->GetEquipBackpack().SetOpenSize(0);  // they hold no gear
    // The size counts on from the items he already holds, so exactly four or five places are free.
    // With four the tap on the second chest sends nothing, with five it sends the request.
    for (const auto& [places, request] : {std::pair(4u, ""), {5u, "231: 0 0 0, 0"}}) {
        Hero()->GetBackpack().SetOpenSize(Hero()->GetBackpack().GetItemAmount() + places);
        Engine::Step(.4f);
        Input::Tap(page->Bind("track/chests")->Children()[1]->Bind("close")->Position());
        EXPECT_EQ(requests.Take(), request) << places;
    }
    const auto red = guiManager::GetWnd(eDlgCooAcitivy)->Bind("Tab Menu")->Child(3)->Bind("red");
    EXPECT_TRUE(red->IsActive());
    // Step 12 has 42 and 45 taken, and the next chest needs 49. With the daily share marked as
    // well, nothing is left for the red point to call him to.
    data.uSharedRewardStep = 12, data.uMyFlag |= 1u << eMRPerdayShared;
    guiManager::GetWnd(eDlgCooAcitivy)->UpdateUIInfo();
    EXPECT_FALSE(red->IsActive());
}

// A code is the role's id as eight hexadecimal digits, so the friend 0xabcd is 0000ABCD.
TEST_F(Operator, AFriendIsNamedByHisCode) {
    accounts.Add("friend", "practice");
    accounts.AddDevice("friend", StoredAccount::GetUUID());
    accounts.SetRoles("friend", {{1, 30, "Ada", 0xabcd}});
    const auto wnd = guiManager::GetWnd<guiCooActivity>();
    guiManager::ShowWnd(eDlgCooAcitivy);
    wnd->Bind<uiTabs>("Tab Menu")->Select(4);
    const auto name = [&](const char* code) {
        wnd->Bind<TextField>("Referral/Input(Code)")->SetText(code);
        EXPECT_TRUE(Tap("Dialog(CooActivity)/Button(Bind)"));
    };
    // None of these is exactly eight hexadecimal digits: nothing at all, seven, a g, a sign, and
    // words before a good code. They are refused on the spot, like his own code after them, and
    // the service gets no request.
    for (const char* wrong : {"", "0000abc", "0000abcg", "-000abcd", "is 0000abcd"}) {
        name(wrong);
        EXPECT_NE(Tip().find("输入八位邀请码"), std::string::npos) << wrong;
    }
    name(wnd->GetCode().c_str());
    EXPECT_NE(Tip().find(guiManager::GetGameText(2004)), std::string::npos);
    EXPECT_TRUE(web.Requests("cappcoo").empty());
    EXPECT_TRUE(wnd->Bind("Tab Menu")->Child(4)->Bind("red")->IsActive());
    EXPECT_TRUE(wnd->Bind("Tab Menu (Other)")->Child(0)->Bind("red")->IsActive());
    name("0000BEEF");
    EXPECT_TRUE(Until([] { return Tip().find(guiManager::GetGameText(314)) != std::string::npos; }));
    name("0000ABCD");
    EXPECT_TRUE(Until([] { return guiCooActivity::HasFlag(eRecommendGetReward); }));
    EXPECT_EQ(requests.Take(), "233: 28 0 0, 0");
    EXPECT_EQ(requests.TakeWorld(), "232: 80201");
    EXPECT_TRUE(accounts.Redeem("tester01", 80201));
    EXPECT_TRUE(Tap("Dialog(CooActivity)/Button(Day)"));
    EXPECT_EQ(requests.Take(), "233: 29 0 0, 0");

    // Now the other side: the role that named him has grown from 1 to 20 at the service, and the
    // client signs in as the friend. Role id and stored account must both be his before he asks.
    accounts.SetRoles("tester01", {{1, 20, "Me", 10001}});  // who sees it grow is the friend
    Hero()->GetPlayerData()->idRole = 0xabcd;
    StoredAccount::SaveAccount("friend", "practice");
    wnd->RequestOnLogin();
    EXPECT_TRUE(Until([&] { return wnd->GetForusScores() == 250; })) << wnd->GetForusScores();
    EXPECT_EQ(requests.TakeWorld(), "232: 80301232: 80302");
}

TEST_F(Operator, AnAdvertIsPaidWhenItWasWatched) {
    const auto ads = guiManager::GetWnd<guiQVAd>();
    const auto channel = ChannelInterface::Instance();
    const auto text = [&] { return ads->Bind<Label>("text(AD)")->Text(); };
    EXPECT_FALSE(channel->IsRewardVideoReady());
    ads->Show();
    EXPECT_FALSE(ads->IsActive());
    web.Script("cappad",
        {R"({"result":"success","adcontextlist":"[[\"a.b\",\"https://a.b\",\"one\"],[\"a.c\",\"https://a.c\",\"two\"]]","forceshow":"1"})"});
    ads->RequestAD();
    EXPECT_TRUE(Until([&] { return ads->IsActive(); }));
    EXPECT_EQ(text(), "one");
    EXPECT_TRUE(Tap("Dialog(QVAD)/Button(Close)"));
    EXPECT_EQ(requests.Take(), "");  // it wasn't for a reward, and stays
    // Each advert serves one reward, in the order of the list, and closing it sends 217. After the
    // second none is ready.
    for (const char* ad : {"one", "two"}) {
        EXPECT_TRUE(channel->IsRewardVideoReady());
        channel->ShowRewardVideo();
        EXPECT_EQ(text(), ad);
        EXPECT_TRUE(Tap("Dialog(QVAD)/Button(Close)"));
        EXPECT_EQ(requests.Take(), "217: 0 0 0, 0");
    }
    EXPECT_FALSE(channel->IsRewardVideoReady());
    ads->RequestAD();  // one a day
    Engine::Step(.1f);
    EXPECT_EQ(web.Requests("cappad").size(), 1u);
    TakeLog();  // those games have no pictures
}

// The answer that brings the red point is kept: opening the page clears the point but sends no
// second request, though the role has changed at the service meanwhile.
TEST_F(Operator, TheExpeditionTeamIsAskedForOnceAnHour) {
    const auto wnd = guiManager::GetWnd(eDlgSnsActivity);
    EXPECT_FALSE(wnd->IsRedPointLogic(eRedSnsExpeditionTeam));
    EXPECT_TRUE(Until([&] { return wnd->IsRedPointLogic(eRedSnsExpeditionTeam); }));
    accounts.SetRoles("tester01", {{1, 12, "Me<", 10001, 1, 15, 300}});
    guiManager::Open(eDlgSnsActivity, eSnsExpeditionTeam);
    EXPECT_FALSE(wnd->IsRedPointLogic(eRedSnsExpeditionTeam));
    EXPECT_EQ(web.Requests("cappbattleteam").size(), 1u);
    EXPECT_EQ(wnd->Bind("List")->ChildCount(), 6);
    EXPECT_TRUE(accounts.Get("tester01").promised.empty());
    accounts.SetRoles("tester01", {{1, 40, "Me<", 10001, 1, 30, 45'000}});
    // The count goes on from the one request above. The new windows don't hold the earlier answer,
    // so each opening asks again, and the second of them adds no chest to those already promised.
    for (const size_t times : {2, 3}) {
        guiManager::MakeAnew();  // who plays next has a team of his own
        guiManager::Open(eDlgSnsActivity, eSnsExpeditionTeam);
        EXPECT_TRUE(Until([&] { return web.Requests("cappbattleteam").size() == times; }));
        EXPECT_EQ(accounts.Get("tester01").promised, (std::vector<uint>{8011, 8012, 8013, 8021}));  // its chests, once
    }
}

struct Reminders : Windows {};

// In these cases a time from nine in the evening on moves by eleven hours, so 22:30 becomes 9:30
// and 21:00 becomes 8:00. Before eight in the morning the hour is raised to 8: 23:45 and four
// hours give 3:45, which becomes 8:45.
TEST_F(Reminders, NeverComeAtNight) {
    const auto at = [](int day, int hour, int minute) {
        std::tm time{};
        // Months count from 0 and years from 1900, so this is June 2024. Day 33 is carried over by
        // mktime to 3 July.
        time.tm_year = 124, time.tm_mon = 5, time.tm_mday = day, time.tm_hour = hour, time.tm_min = minute;
        return time;
    };
    struct Case {
        std::tm left;
        int day, hour;
        std::tm comes;
    };
    for (const Case& c : {Case{at(3, 18, 30), 0, 4, at(4, 9, 30)}, {at(3, 18, 30), 1, 0, at(4, 18, 30)}, {at(3, 17, 0), 0, 4, at(4, 8, 0)},
             {at(3, 5, 10), 0, 4, at(3, 9, 10)}, {at(3, 5, 10), 1, 0, at(4, 8, 10)}, {at(3, 23, 45), 0, 4, at(4, 8, 45)},
             {at(29, 22, 0), 3, 0, at(33, 9, 0)}}) {
        std::tm comes = c.comes;
        // Lets mktime find out whether summer time holds on that day, whatever the zone of the
        // machine.
        comes.tm_isdst = -1;
        EXPECT_EQ(NotificationSender::GetNotificationTime(c.left, {.title = {}, .text = {}, .day = c.day, .hour = c.hour}),
            std::mktime(&comes))
            << c.left.tm_hour;
    }
}

TEST_F(Reminders, ComeUntilThePlayerIsBack) {
    struct Phone : Host {
        std::string& told;
        explicit Phone(std::string& told) : told(told) {}
        void Schedule(const Notification& n) override { told += std::to_string(n.id) + " "; }
        void CancelNotifications() override { told += "none "; }
    };
    std::string told;
    Host::Use(std::make_unique<Phone>(told));
    Engine::SetFocus(false), Engine::SetFocus(true);
    EXPECT_EQ(told, "");  // there was nothing to take back
    for (int i = 0; i < 2; ++i) Engine::SetPaused(true), Engine::SetFocus(true);
    EXPECT_EQ(told, "19991 19992 19993 none 19991 19992 19993 none ");
    // The phone refers to a local string, so it must be gone before the test returns.
    Host::Use({});
}

}
