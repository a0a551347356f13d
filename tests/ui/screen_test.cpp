// The main screen: what it shows of the hero, and where its buttons lead.
#include "app/GameApplication.h"
#include "data/GameConfig.h"
#include "data/eLockType.h"
#include "helpers.h"
#include "net/Enumerations.h"
#include "net/ServerClock.h"
#include "requests.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/screen/guiFight.h"
#include "ui/screen/guiHelp.h"

namespace game {

// Tests write to account, which is the hero's own data, and call Refresh so that the screen reads
// it again.
struct MainScreen : Windows {
    Ref<guiFight> wnd = guiManager::GetWnd<guiFight>();
    Shared<_stPlayerData> account;
    MainScreen() {
        // A player left by an earlier test is taken away before MakeHero makes the new one;
        // account must be fetched after that, or it would point to the old data.
        GameKernel::Instance().OnReconnectBegin();
        GameMapManager::Instance()->DestoryPlayer();
        MakeHero();
        account = Hero()->GetPlayerData();
        // High enough for what most tests look at. Those about a locked feature lower it
        // themselves.
        account->uMapLevel = 40;
        MSG_INFO_FEEL clock;
        // The server's clock is set by message to this machine's time, so that tests can count
        // back from it.
        clock.uTime = uint(Clock::UnixTime());
        GameKernel::Instance().OnMsgCallback(MSG_FEEL, clock);
        guiManager::ShowWnd(eUIFight);
        Engine::Step(.4f);
        TakeLog();
    }
    ~MainScreen() override {
        // The window remembers its page while hidden, so the town has to be left here, or the next
        // test would begin in it.
        wnd->OnClickGoFighting();
        guiManager::HideAllSystemWnd();
        guiManager::HideWnd(eUIFight);
    }

    // Both updates are needed: one is for what the screen shows, the other for its red points.
    void Refresh() {
        wnd->UpdateUIInfo();
        wnd->UpdateHelpRedPoint();
        Engine::Step(.02f);
    }
    bool Sees(std::string_view path) { return wnd->Bind(path)->IsActiveInTree(); }
    std::string Read(std::string_view path) { return wnd->Bind<Label>(path)->Text(); }
    bool Tap(std::string_view path) { return Input::Tap("Window(Fight)/" + std::string(path)); }
};

// Which button is seen depends on step and chapter together: at step 1, chapter 4 still shows the
// first and chapter 5 the second; at step 2, chapter 4 shows the second and chapter 5 none.
TEST_F(MainScreen, StoryButtonsFollowTheChapters) {
    const struct {
        int step, chapter;
        bool first, second;
    } cases[] = {{0, 3, true, false}, {1, 4, true, false}, {1, 5, false, true}, {2, 4, false, true}, {2, 5, false, false}};
    for (auto& [step, chapter, first, second] : cases) {
        account->ucStoryMissionStep = uint8_t(step);
        account->ucChapterStep = uint8_t(chapter);
        Refresh();
        EXPECT_EQ(Sees("Button (StoryMission)"), first) << step << " " << chapter;
        EXPECT_EQ(Sees("Button (StoryMission2)"), second) << step << " " << chapter;
    }
    // At a low level the story is not offered, whatever its step.
    account->uMapLevel = 4;
    account->ucStoryMissionStep = account->ucChapterStep = 0;
    Refresh();
    EXPECT_FALSE(Sees("Button (StoryMission)"));
}

TEST_F(MainScreen, TheTownIsLockedForNewcomers) {
    // The table is constant and shared by all tests, so the lock is changed through a cast and the
    // old one kept to be put back.
    auto& lock = const_cast<GameConfig&>(Tables().GetGameConfig()).arrLock_Condition[eLTHome];
    const auto before = lock;
    lock = {0, 9};
    account->uMapLevel = 8;
    Refresh();
    // The tap itself succeeds on a locked button; what must not happen is the change to the town.
    EXPECT_TRUE(Tap("Button (Home)"));
    EXPECT_FALSE(wnd->isHomeStatus());
    account->uMapLevel = 9;
    Refresh();
    // Put back as soon as the last refresh that needs it is done.
    lock = before;
    EXPECT_TRUE(Tap("Button (Home)"));
    EXPECT_TRUE(wnd->isHomeStatus());
    EXPECT_FALSE(Sees("Button (1)/Image (lock)"));
    EXPECT_TRUE(Sees("Button (4)/Image (lock)"));  // ranks
    guiManager::HideWnd(eUIFight);
    guiManager::ShowWnd(eUIFight);
    EXPECT_TRUE(wnd->isHomeStatus());  // it is remembered
    EXPECT_TRUE(Tap("Button (Fight)"));
    EXPECT_TRUE(Sees("PVE(IDLE)"));
}

TEST_F(MainScreen, TheIdleRewardWaitsForItsTimeAndForRoom) {
    // Takes over the link, so that what a tap asks of the server can be read as text.
    Requests requests;
    const uint now = ServerClock::Instance().GetServerTime(), period = Tables().GetGameConfig().uOfflineEquipmentProductSec;
    // Exactly one period is not yet enough. With four seconds more the level decides: 20 hides the
    // button and 21 shows it.
    account->uLastIdleRewardTime = now - period;
    Refresh();
    EXPECT_FALSE(Sees("Button(Idle)"));
    account->uLastIdleRewardTime = now - period - 4;
    account->uMapLevel = 20;
    Refresh();
    EXPECT_FALSE(Sees("Button(Idle)"));
    account->uMapLevel = 21;
    Refresh();
    EXPECT_TRUE(Tap("Button(Idle)"));
    EXPECT_EQ(requests.Take(), "184: 0 0 0, 0");
    // Asking hides the button at once, without waiting for new data from the server.
    EXPECT_FALSE(Sees("Button(Idle)"));

    account->uLastIdleRewardTime = now - 6 * period;
    Refresh();
    EXPECT_TRUE(Tap("Button(Idle)"));
    EXPECT_EQ(requests.Take(), "184: 0 0 0, 0");  // his bag is empty
    // With something in the bag the waiting time matters: after four periods the tap still asks
    // the server directly, after six it opens a question first and sends nothing.
    Hero()->AddItem(Item::New(30013)->GetInfo());
    account->uLastIdleRewardTime = now - 4 * period;
    Refresh();
    EXPECT_TRUE(Tap("Button(Idle)"));
    EXPECT_EQ(requests.Take(), "184: 0 0 0, 0");
    account->uLastIdleRewardTime = now - 6 * period;
    Refresh();
    EXPECT_TRUE(Tap("Button(Idle)"));
    EXPECT_TRUE(guiManager::IsOpen(eDlgCommon));  // break up what lies in the bag first?
    EXPECT_EQ(requests.Take(), "");
    guiManager::HideWnd(eDlgCommon);
    // With no more than five places open, the tap sends nothing either.
    Hero()->GetEquipBackpack().SetOpenSize(5);
    EXPECT_TRUE(Tap("Button(Idle)"));
    EXPECT_EQ(requests.Take(), "");
}

// The two buttons exclude each other, so they are always compared as a pair.
TEST_F(MainScreen, GiftsForTodaysPurchasesStandWhereTheFirstOnesWaited) {
    const auto seen = [&] { return std::pair(Sees("Grid Menu(Tip)/Button 2"), Sees("Grid Menu(Tip)/Button 10")); };
    const std::pair first(true, false), today(false, true);
    Refresh();
    EXPECT_EQ(seen(), first);
    // Bought today but nothing in total: the day's gifts are shown, with a red point.
    account->uTodayIAPDiamond = 100'000;
    Refresh();
    EXPECT_EQ(seen(), today);
    EXPECT_TRUE(Sees("Grid Menu(Tip)/Button 10/red"));
    // A first purchase that is still to be rewarded brings the first button back, although today's
    // number is unchanged.
    account->uTotalIAP = 1;  // which comes before
    Refresh();
    EXPECT_EQ(seen(), first);
    account->uTodayIAPDiamond = account->uTotalIAP = 0;
    // Sets every bit, so that all gift boxes count as bought. Then the day's gifts are shown even
    // without a purchase.
    account->uGiftBoxBuyFlag = ~0u;
    Refresh();
    EXPECT_EQ(seen(), today);
    EXPECT_TRUE(Tap("Grid Menu(Tip)/Button 10"));
    EXPECT_TRUE(guiManager::GetWnd(eDlgGiftBox)->Bind("image(GiftboxPerdayIAP)")->IsActiveInTree());
}

// Points follow the data at each refresh. ShowNewMail shows its button at once, but the next
// refresh finds no new mail and hides it again.
TEST_F(MainScreen, RedPointsAreThoseOfTheWindows) {
    Refresh();
    EXPECT_TRUE(Sees("Button(Sweep)/red"));  // none today
    EXPECT_FALSE(Sees("Button(Mail)"));
    wnd->ShowNewMail();
    EXPECT_TRUE(Sees("Button(Mail)"));
    Refresh();
    EXPECT_FALSE(Sees("Button(Mail)"));  // nothing new in the end
    account->usTodaySweepTimes = 1;
    Refresh();
    EXPECT_FALSE(Sees("Button(Sweep)/red"));

    account->ucVipLevel = 1;
    for (const uint level : {3, 4}) {  // which opens the page of the gift
        account->uMapLevel = level;
        Refresh();
        EXPECT_EQ(Sees("image(Face)/red"), level == 4);
    }
}

TEST_F(MainScreen, KeepsAsManyNewsAsFit) {
    // Counts line breaks between messages and adds one. A message that wraps still counts once,
    // and an empty text gives 1 as well.
    const auto lines = [&] { return std::ranges::count(Read("Image (MiniMessage)/text"), '\n') + 1; };
    wnd->ClearMiniMessage();
    for (int i = 1; i <= 12; ++i) {
        wnd->ShowMiniMessage("line");
        EXPECT_EQ(lines(), std::min(i, 4));
    }
    // This one takes two of the four rows, which leaves room for two short ones: three messages in
    // all.
    wnd->ShowMiniMessage("a line that takes two, since somebody has found so much");
    EXPECT_EQ(lines(), 3);
    // Clearing leaves the text as it is; it is the next message that replaces it, so that one line
    // remains after ShowTV.
    wnd->ClearMiniMessage();
    EXPECT_EQ(lines(), 3);
    guiManager::ShowTV("somebody won", 1);
    EXPECT_TRUE(Read("Image (MiniMessage)/text").ends_with("somebody won"));
    EXPECT_EQ(lines(), 1);
    // Twelve seconds without news must not remove the last message.
    for (int i = 0; i < 40; ++i) Engine::Step(.3f);
    wnd->ShowMiniMessage("somebody else did");
    EXPECT_EQ(lines(), 2);  // the last ones stay
    std::string endless;
    // 520 characters in one message, more than the box can hold. The text has to be cut until its
    // height fits.
    for (int i = 0; i < 40; ++i) endless += "a long story ";
    wnd->ShowMiniMessage(endless);
    Engine::Step(.1f);
    EXPECT_LE(wnd->Bind<Label>("Image (MiniMessage)/text")->TextHeight(), wnd->Bind("Image (MiniMessage)")->Height());
}

// The number shown is on its way after .3 seconds and has to stand exactly at its goal after 1.2,
// without running past it.
TEST_F(MainScreen, CoinsRollToTheirNewNumber) {
    account->uCoin = 1000;
    Engine::Step(.3f);
    const int half = std::stoi(Read("image(coin)/text"));
    EXPECT_TRUE(half > 100 && half < 900) << half;
    for (int i = 0; i < 3; ++i) Engine::Step(.3f);
    EXPECT_EQ(Read("image(coin)/text"), "1000");
}

// Walks through all guides between the two enum values and looks up each step's control, so that a
// renamed control is noticed here and not by a hand that points nowhere.
TEST_F(MainScreen, EachHandOfAGuideHasAControl) {
    for (int type = eHelpTypePetSystem; type <= eHelpTypeStoreyMission; ++type)
        for (const GuideStep& step : guiHelp::StepsOf(eHelpType(type))) {
            const auto window = guiManager::GetWnd(step.window);
            // A window without children has not been built yet, so its controls cannot be looked
            // up.
            const bool isThere = window->Object()->ChildCount();  // some come later
            EXPECT_TRUE(!isThere || window->Bind(step.control)) << type << " " << step.control;
        }
}

// A guide waits while another window is open, then puts its hand on the control of the current
// step. Tapping the hand taps that control and leads to the next step.
TEST_F(MainScreen, AGuideBeginsOnceTheRoadIsFreeAndLeadsOn) {
    const auto guide = guiManager::GetWnd<guiHelp>();
    const auto run = [](float seconds) {
        for (float t = 0; t < seconds; t += .2f) Engine::Step(.2f);
    };
    const auto hand = [&] { return guide->Bind("Button(Hand)")->IsActiveInTree(); };
    guiManager::ShowWnd(eDlgMail);
    guide->ShowHelp(eHelpTypePetMission);
    run(3);
    EXPECT_FALSE(guiManager::IsOpen(eDlgHelp));
    guiManager::HideWnd(eDlgMail);
    run(2);
    EXPECT_TRUE(hand());
    const Ref<SceneObject> home = wnd->Bind("Button (Home)");
    // Less than one unit apart: the hand lies on the button itself.
    EXPECT_LT((guide->Bind("Button(Hand)")->Position() - home->Position()).Length(), 1);
    EXPECT_TRUE(Input::Tap("Window(Help)/Button(Hand)"));
    EXPECT_TRUE(wnd->isHomeStatus());
    EXPECT_FALSE(Input::Tap("Window(Help)/Button(Hand)"));  // it rests a moment
    run(.8f);
    EXPECT_TRUE(hand());
    // Each of these windows must hide the hand. Mail comes last and stays open, so that the next
    // guide is asked for while the way is blocked.
    for (const eUIGameWndType above : {eDlgRelive, eDlgReconnect, eDlgMail}) {
        guiManager::ShowWnd(above);
        run(.4f);
        EXPECT_FALSE(hand()) << above;
        if (above != eDlgMail) guiManager::HideWnd(above);
    }
    TakeLog();
    guide->ShowHelp(eHelpTypeSweep);
    guiManager::HideWnd(eDlgMail);
    wnd->OnClickGoFighting();
    run(2);
    EXPECT_TRUE(Input::Tap("Window(Help)/Button(Hand)"));
    EXPECT_TRUE(guiManager::IsOpen(eDlgCommon) || !guiManager::IsOpen(eDlgHelp));
    EXPECT_FALSE(guiManager::IsOpen(eDlgHelp));  // that was all
}

// The guide looks at the hero's data and not just at its own taps: a companion that appears by
// another way ends the part about summoning.
TEST_F(MainScreen, WhoHasSummonedByHimselfIsLedToHisCompanionAndNotToASecondOne) {
    const auto guide = guiManager::GetWnd<guiHelp>();
    const auto run = [] {
        for (int i = 0; i < 10; ++i) Engine::Step(.2f);
    };
    guide->ShowHelp(eHelpTypePetSystem);
    // The first two hands lead from the main screen to the window where companions are summoned.
    for (int i = 0; i < 2; ++i) {
        run();
        EXPECT_TRUE(Input::Tap("Window(Help)/Button(Hand)"));
    }
    EXPECT_TRUE(guiManager::IsOpen(eDlgRoulette));
    // Stands for a companion he got without the guide. The hand must vanish there and lead to the
    // companion window next.
    account->arrPet[0]->id = 1;
    run();
    EXPECT_FALSE(guide->Bind("Button(Hand)")->IsActiveInTree());
    guiManager::HideWnd(eDlgRoulette);
    wnd->OnClickGoFighting();
    run();
    EXPECT_TRUE(Input::Tap("Window(Help)/Button(Hand)"));
    EXPECT_TRUE(guiManager::IsOpen(eDlgPet));
    // The guide's window is shared with the tests that follow, so an unfinished guide is put away.
    guide->SetActive(false);
    TakeLog();
}

// Two taps bring the guide to its third step. The layer with the odds then covers the control, and
// the hand has to go for as long as it is open and come back afterwards.
TEST_F(MainScreen, NoHandLiesOverWhatItsWindowTells) {  // or a tap beside the odds would pay for ten companions
    const auto guide = guiManager::GetWnd<guiHelp>();
    const auto hand = [&] {
        for (int i = 0; i < 10; ++i) Engine::Step(.2f);
        return guide->Bind("Button(Hand)")->IsActiveInTree();
    };
    guide->ShowHelp(eHelpTypePetSummonTen);
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(hand() && Input::Tap("Window(Help)/Button(Hand)"));
    EXPECT_TRUE(hand());
    const Ref<SceneObject> odds = guiManager::GetWnd(eDlgRoulette)->Bind("Layer(Rates)");
    odds->SetActive(true);
    EXPECT_FALSE(hand());
    odds->SetActive(false);
    EXPECT_TRUE(hand());
    guide->SetActive(false);
    guiManager::HideWnd(eDlgRoulette);
    wnd->OnClickGoFighting();
    TakeLog();
}

TEST_F(MainScreen, AStandstillEndsWithANewLinkUnlessThePlayerLeaves) {
    int links = 0;
    const auto listener = SceneObject::Create("listener");
    // The connection is tied to a component of this object, which is destroyed at the end, because
    // the callback writes to a local variable of this test.
    GameKernel::onReconnect.Connect(listener->Add<Light>(), [&] { ++links; });
    // Brings about a standstill: with 31 passed the button for it appears, is tapped, and the
    // reconnect window opens besides.
    const auto press = [&] {
        GameApplication::UpdateLastKillLevelMonsterPassTime(31);
        Refresh();
        EXPECT_TRUE(Tap("Button(lockevent)"));
        guiManager::ShowWnd(eDlgReconnect);  // the road has noticed as well
    };
    const auto wait = [] {
        for (int i = 0; i < 30; ++i) Engine::Step(.2f);
    };
    press();
    wait();
    // Both the button and the window were at work for six seconds, yet just one new link may come
    // of it.
    EXPECT_EQ(links, 1);
    EXPECT_FALSE(guiManager::IsOpen(eDlgReconnect));
    Network::onWaiting(false);  // nobody has answered
    press();
    // The player leaves while the new link is pending, so the count has to stay where it was.
    GameMapManager::Instance()->DestoryPlayer();
    wait();
    EXPECT_EQ(links, 1);
    guiManager::HideWnd(eDlgReconnect);
    listener->Destroy();
}

// The standstill is measured in time and not in updates: a hundred updates without a step of the
// engine must not bring it closer.
TEST_F(MainScreen, TheWayOutOfAStandstillComesNoSoonerHoweverMuchIsAnswered) {
    GameApplication::ClearLastKillLevelMonsterPassTime();
    Engine::Step(.4f);
    for (int i = 0; i < 100; ++i) guiManager::UpdateWnds();
    EXPECT_FALSE(GameApplication::IsLock());
}

// Only the change of level from 4 to 5 starts the guide, and one tap finishes it. Each run gives
// it six seconds to appear.
TEST_F(MainScreen, AFeatureThatOpensBringsItsGuide) {
    const auto guide = guiManager::GetWnd<guiHelp>();
    const auto run = [] {
        for (int i = 0; i < 30; ++i) Engine::Step(.2f);
    };
    account->uMapLevel = 4;
    run();
    EXPECT_FALSE(guiManager::IsOpen(eDlgHelp));
    account->uMapLevel = 5;
    run();
    EXPECT_TRUE(guiManager::IsOpen(eDlgHelp));
    EXPECT_TRUE(Input::Tap("Window(Help)/Button(Hand)"));
    EXPECT_FALSE(guiManager::IsOpen(eDlgHelp));
    account->uMapLevel = 6;
    run();
    guide->SetActive(false);
}

}
