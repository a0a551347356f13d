// What is composed, broken up and swept; the ways into the mist, the dungeons of materials, the expedition.
#include "actors/Challenges.h"
#include "data/AdvancedConfig.h"
#include "data/GameConfig.h"
#include "data/Pages.h"
#include "data/ShopData.h"
#include "data/eLockType.h"
#include "engine/device.h"
#include "helpers.h"
#include "net/Enumerations.h"
#include "net/SocialCache.h"
#include "requests.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"

namespace game {

// Checks the windows for composing, breaking up, sweeping, the material dungeons and the
// expedition by what they show and what they send. The tests write counters straight into the
// account, redraw or reopen a window, tap a button and compare the request. Many of them run
// through a table of cases whose rows differ in one or two values, so that a row shows which value
// decides. Each test begins with a new hero and ends with a check that nothing was logged.
struct DungeonWindows : Windows {
    Requests requests;
    Shared<_stPlayerData> account;
    // The server's clock is set to the device's, so both agree on the current day. Emptying the
    // log comes last, so that the destructor judges the test and not this setup.
    DungeonWindows() {
        GameKernel::Instance().OnReconnectBegin();
        MakeAnother();
        account = Hero()->GetPlayerData();
        account->uMapLevel = 40;
        account->uDiamonds = 100;
        Hero()->SetMaxHP(1000);
        MSG_INFO_FEEL clock;
        clock.uTime = uint(Clock::UnixTime());
        GameKernel::Instance().OnMsgCallback(MSG_FEEL, clock);
        for (uint kind = eMCMount; kind <= eMCGodEquipment; ++kind) account->arrMaterialCopymapStars[kind] = 1;
        TakeLog();
    }
    // The log is read after the windows are hidden and the hero is gone, so a message logged while
    // they are put away fails the test too.
    ~DungeonWindows() override {
        guiManager::HideAllSystemWnd();
        for (const auto window : {eDlgCommon, eDlgDiamondBuy}) guiManager::HideWnd(window);
        GameMapManager::Instance()->DestoryPlayer();
        EXPECT_EQ(TakeLog(), "");
    }
    // The old hero has to go first. The new one doesn't carry what the last case put into the bag.
    static void MakeAnother() {
        GameMapManager::Instance()->DestoryPlayer();
        MakeHero();
    }
    // Gives the hero one stack of this amount, not as many single items.
    static void Own(uint idData, int amount) {
        const auto items = Item::New(idData);
        items->SetOverlayNum(amount);
        Hero()->AddItem(items->GetInfo());
    }
    // Half a second passes before the tap, so a window just opened or still moving has time to
    // settle. Where that time would spoil the test, Input::Tap is called directly.
    static bool Tap(const std::string& path) { return Engine::Step(.5f), Input::Tap(path); }
    static bool Sees(eUIGameWndType window, const char* path) { return guiManager::GetWnd(window)->Bind(path)->IsActiveInTree(); }
    static std::string Read(eUIGameWndType window, const char* path) { return guiManager::GetWnd(window)->Bind<Label>(path)->Text(); }
};

// Composing is limited by the pieces held and, for equipment, by the free places in the bag as
// well.
TEST_F(DungeonWindows, ComposeOnceOrAsOftenAsThePiecesLast) {
    const uint piece = Tables().GetAdvancedConfig(1).arrEquipPiecesID[0],
               need = Tables().GetAdvancedConfig(1).uEquipPiecesComposeNeedAmount;
    const struct {
        uint id;
        int held;
        uint room;
        const char* button;
        std::string request;
        // isOpen tells whether the compose window stays, isSold whether the one for buying with
        // diamonds has opened instead. A request closes the window, a full bag leaves it open, and
        // too few pieces lead to the shop.
        bool isOpen, isSold;
    } cases[] = {
        {1203, 7, 9, "Button Compose", "39: 1203 1 0, 0", false, false},
        {1203, 7, 9, "Button Compose All", "39: 1203 2 0, 0", false, false},
        {1203, 7, 0, "Button Compose", "39: 1203 1 0, 0", false, false},
        {1203, 7, 0, "Button Compose All", "", true, false},
        {1203, 2, 9, "Button Compose", "", false, true},
        {1203, 2, 9, "Button Compose All", "", false, true},
        {piece, int(4 * need), 4, "Button Compose All", Format("83: 1 {0} 4, 0", {piece}), false, false},
        {piece, int(4 * need), 3, "Button Compose All", Format("83: 1 {0} 2, 0", {piece}), false, false},  // one place stays free
        {piece, int(4 * need), 1, "Button Compose All", Format("83: 1 {0} 1, 0", {piece}), false, false},
        {piece, int(4 * need), 0, "Button Compose All", "", true, false},
        {piece, int(4 * need), 0, "Button Compose", "", true, false},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(Format("{0} {1} {2} {3}", {c.id, c.held, c.room, c.button}));
        // Without a new hero the pieces of one case would add to the next: 7 and then 2 of item
        // 1203 would be 9 and no longer too few.
        MakeAnother();
        Own(c.id, c.held);
        // Room is counted in equipment places. At 0 it stops Compose All for both kinds, but a
        // single Compose of 1203 still goes out. Seven of these make two and two make none, so
        // three are needed for each.
        Hero()->GetEquipBackpack().SetOpenSize(c.room);
        guiManager::Open(eDlgCommon, eCommonCompose, c.id);
        EXPECT_TRUE(Tap(std::string("Dialog(Common)/") + c.button));
        EXPECT_EQ(requests.Take(), c.request);
        EXPECT_EQ(guiManager::IsOpen(eDlgCommon), c.isOpen);
        EXPECT_EQ(guiManager::IsOpen(eDlgDiamondBuy), c.isSold);
        guiManager::HideWnd(eDlgDiamondBuy);
    }
    // The last case has left the window open, so this also shows that asking for something that
    // can't be composed closes it.
    guiManager::Open(eDlgCommon, eCommonCompose, 1208);  // the best of its kind
    EXPECT_FALSE(guiManager::IsOpen(eDlgCommon));
}

// The choice is kept in the preferences, one flag for each quality. It is written on confirming
// and read back when the page is opened again.
TEST_F(DungeonWindows, BreakUpTheQualitiesThatWereChosen) {
    // The default of 9 is never written as a flag, so a 9 in the text means that nothing has been
    // saved for that quality.
    const auto flags = [] {
        std::string all;
        for (int quality = 0; quality < 6; ++quality)
            all += std::to_string(Preferences::Int("QVGAME_DECOMPOSEFLAG" + std::to_string(quality), 9));
        return all;
    };
    account->uLevel = 1;
    const auto gear = Item::New(31045);  // which he can't wear yet
    gear->GetInfo()->idItem = 700;
    Hero()->AddItem(gear->GetInfo());
    guiManager::OnEquipmentSlotLess();  // what players with a full bag meet
    EXPECT_TRUE(Tap("image(Quality)/Button (1)"));
    EXPECT_TRUE(Tap("image(Quality)/Button (2)"));
    EXPECT_TRUE(Tap("image(Quality)/Button (5)"));
    EXPECT_EQ(flags(), "999999");
    EXPECT_TRUE(Tap("image(Decompose)/Button (Confrim)"));
    // Each tap turns a quality over. Qualities 0 and 1 start out chosen: the taps on 1, 2 and 5
    // take away 1 and add the other two, which leaves 0, 2 and 5.
    EXPECT_EQ(flags(), "101001");
    EXPECT_TRUE(requests.Take().starts_with("35:"));
    EXPECT_FALSE(guiManager::IsOpen(eDlgCommon));

    // There has to be gear in the bag, so that the missing request below is due to the empty
    // choice and not to an empty bag.
    Hero()->AddItem(gear->GetInfo());
    guiManager::Open(eDlgCommon, eCommonDecompose);
    // Tapping exactly the three saved qualities clears them all, which works only if the page has
    // loaded what was saved.
    for (const char* quality : {"0", "2", "5"}) EXPECT_TRUE(Tap(Format("image(Quality)/Button ({0})", {quality})));
    EXPECT_TRUE(Tap("image(Decompose)/Button (Confrim)"));
    EXPECT_EQ(flags(), "000000");
    EXPECT_EQ(requests.Take(), "");
}

// The price list is indexed by the sweeps already made today, and its first entry must be 0 for
// the free one.
TEST_F(DungeonWindows, SellASweepWhileThereAreSome) {
    const auto& cost = Tables().GetGameConfig().listSweepCostDiamond;
    const uint most = Tables().GetVipData(0)->uSweepTimes;
    ASSERT_EQ(cost[0], 0u);
    const struct {
        uint times, diamonds;
        std::string request;
        bool isOpen;
    } cases[] = {{0, 0, "47: 0 0 0, 0", true}, {1, cost[1], "47: 1 0 0, 0", true}, {1, cost[1] - 1, "", false}, {most, 10000, "", true}};
    for (const auto& [times, diamonds, request, isOpen] : cases) {
        account->usTodaySweepTimes = uint16_t(times);
        account->uDiamonds = diamonds;
        guiManager::Open(eDlgCommon, eCommonSweepFight);
        EXPECT_EQ(Sees(eDlgCommon, "cost/image"), times > 0);
        EXPECT_TRUE(Tap("image(SweepTip)/answers/Button(Buy)"));
        EXPECT_EQ(requests.Take(), request) << times;
        EXPECT_EQ(guiManager::IsOpen(eDlgCommon), isOpen) << times;
    }
    account->usTodaySweepTimes = 1;
    guiManager::Open(eDlgCommon, eCommonSweepFight, true);  // the first one has been paid, and a second tap follows
    guiManager::UpdateWnds();  // it has raised his level
    // Whether this tap still finds the button doesn't matter, so its result isn't checked. What
    // counts is that no second sweep is sent.
    Tap("image(SweepTip)/answers/Button(Buy)");
    EXPECT_EQ(requests.Take(), "");
}

// The first tap on a card only turns it to the middle, where x is 0. A tap on the card in the
// middle enters it, if it isn't locked.
TEST_F(DungeonWindows, TurnTheWaysIntoTheMistUntilTheChosenOneIsInTheMiddle) {
    const auto x = [](const char* card) { return guiManager::GetWnd(eDlgDungeon)->Bind(card)->AnchoredPosition().x; };
    guiManager::ShowWnd(eDlgDungeon);
    EXPECT_TRUE(Tap("Dialog(Dungeon)/Button(Underworld)"));
    // Sent without the half second of the fixture's Tap, which would give the cards time to turn.
    // It lands but is ignored, as the positions below show.
    EXPECT_TRUE(Input::Tap("Dialog(Dungeon)/Button(PetMission)"));  // not while they turn
    Engine::Step(.3f), Engine::Step(.3f), Engine::Step(.3f);
    EXPECT_EQ(x("Button(Underworld)"), 0);
    EXPECT_EQ(x("Button(MaterialCopy)"), 250);
    EXPECT_TRUE(guiManager::IsOpen(eDlgDungeon));
    guiManager::HideWnd(eDlgDungeon);
    guiManager::ShowWnd(eDlgDungeon);
    EXPECT_TRUE(Tap("Dialog(Dungeon)/Button(MaterialCopy)"));
    Engine::Step(.3f), Engine::Step(.3f);
    account->uMapLevel = 1;
    // The card is in the middle by now, so the map level is all that keeps the window from
    // changing.
    EXPECT_TRUE(Tap("Dialog(Dungeon)/Button(MaterialCopy)"));  // locked
    EXPECT_TRUE(guiManager::IsOpen(eDlgDungeon));
    account->uMapLevel = 40;
    EXPECT_TRUE(Tap("Dialog(Dungeon)/Button(MaterialCopy)"));
    EXPECT_TRUE(guiManager::IsOpen(eDlgMaterialCopy) && !guiManager::IsOpen(eDlgDungeon));
    EXPECT_TRUE(Tap("Dialog(MaterialCopy)/Button(Close)"));
    EXPECT_TRUE(guiManager::IsOpen(eDlgDungeon) && !guiManager::IsOpen(eDlgMaterialCopy));
}

// Exactly one of three buttons is offered. An upgrade goes before a sweep, and a sweep before a
// challenge.
TEST_F(DungeonWindows, OfferAFightASweepOrAStar) {
    const auto wnd = guiManager::GetWnd(eDlgMaterialCopy);
    // The fixture gives each dungeon one star, so the conditions for the next come from the entry
    // for 2.
    const auto next = Tables().GetAdventureConfig().GetMaterialCopymapData(eMCMount, 2);
    const uint perDay = Tables().GetAdventureConfig().uMaterialCopyPerdayTimes;
    const struct {
        uint vip, passed, times, level, today;
        const char* button;
        std::string request;
        // isDue is the dot on the first row of the list, isAnyDue the one for the whole window.
        // They part in the fifth row: an upgrade lights its own row, but with no runs left the
        // window stays dark.
        bool isDue, isAnyDue;
    } cases[] = {
        {0, 0, 0, 30, 0, "Button(Challenge)", "", true, true},
        {0, 2, 1, 30, 0, "Button(Challenge)", "", true, true},  // his VIP level is too low for a sweep
        {1, 2, 1, 30, 0, "Button(Sweep)", "118: 1 1 0, 0", true, true},
        {1, 2, 1, 30, perDay, "Button(Sweep)", "", false, false},
        {1, 2, next->uUpgradeNeedTimes, next->uUpgradeNeedPlayerLevel, perDay, "Button(Upgrade)", "119: 1 0 0, 0", true, false},
        {1, 2, next->uUpgradeNeedTimes, next->uUpgradeNeedPlayerLevel - 1, 0, "Button(Sweep)", "118: 1 1 0, 0", true, true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(Format("{0} {1} {2} {3}", {c.vip, c.passed, c.times, c.today}));
        account->ucVipLevel = uint8_t(c.vip);
        account->uMaterialCurrentPassFlag = c.passed;
        account->arrMaterialCopymapChallengeTimes[eMCMount] = uint16_t(c.times);
        account->uLevel = c.level;
        // All dungeons get the same count, or runs left in another would light the window's dot
        // when the first has none.
        for (uint kind = eMCMount; kind <= eMCGodEquipment; ++kind) account->arrMaterialCopymapTodayTimes[kind] = uint16_t(c.today);
        guiManager::ShowWnd(eDlgMaterialCopy);
        EXPECT_EQ(int(Sees(eDlgMaterialCopy, "Button(Challenge)")) + Sees(eDlgMaterialCopy, "Button(Sweep)") +
                      Sees(eDlgMaterialCopy, "Button(Upgrade)"),
            1);
        EXPECT_TRUE(Sees(eDlgMaterialCopy, c.button));
        // Challenge is only looked at and never tapped, so for those rows the empty request shows
        // that opening the window sends nothing.
        if (std::string_view(c.button) != "Button(Challenge)") Tap(std::string("Dialog(MaterialCopy)/") + c.button);
        EXPECT_EQ(requests.Take(), c.request);
        EXPECT_EQ(wnd->Bind("List")->Child(0)->Bind("red")->IsActive(), c.isDue);
        EXPECT_EQ(wnd->IsRedPointLogic(uiGameWnd::AnyRedPoint), c.isAnyDue);
    }

    // This dungeon asks for worn equipment instead of a level: 999 runs at level 300 aren't
    // enough, but a full set of six at level 1 is.
    account->uLevel = 300;  // which doesn't count there
    account->arrMaterialCopymapChallengeTimes[eMCGodEquipment] = 999;
    EXPECT_FALSE(CanRaiseDungeon(*Hero(), eMCGodEquipment));
    account->uLevel = 1;
    for (uint place = 0; place < 6; ++place)
        Hero()->GetEquipBackpack().SetEquipItem(eMETRed, place, Item::New(Tables().GetMetEquipmentData(eMETRed, place, 1)->id));
    EXPECT_TRUE(CanRaiseDungeon(*Hero(), eMCGodEquipment));
}

// If the chosen entry becomes locked while the window is open, the next update must fall back to
// the first.
TEST_F(DungeonWindows, ForgetAChoiceThatIsLocked) {  // another hero plays
    account->uLevel = 300;
    const struct {
        eUIGameWndType window;
        const char* list;
        // The lock of the first entry. Its map level is used below, so that this entry is just
        // open while the last one is not.
        eLockType first;
    } cases[] = {{eDlgMaterialCopy, "List", eLTMCMount}, {eDlgTrial, "Layer(Tower)/Menu", eLTTrialTowerMount}};
    for (const auto& [window, list, first] : cases) {
        // The case before has lowered the map level, and the last entry must be open before it can
        // be chosen.
        account->uMapLevel = 40;
        guiManager::Open(window, 1);
        const auto all = guiManager::GetWnd(window)->Bind(list)->Children();
        const auto isChosen = [](const Ref<SceneObject>& one) { return one->Find("select")->IsActive(); };
        all.back()->Get<Button>()->Click();
        EXPECT_TRUE(isChosen(all.back())) << list;
        account->uMapLevel = Tables().GetGameConfig().arrLock_Condition[first][1];
        guiManager::GetWnd(window)->UpdateUIInfo();
        EXPECT_TRUE(isChosen(all.front())) << list;
    }
}

// First how often the group is asked for, then what the window makes of the day's step, score and
// life.
TEST_F(DungeonWindows, ShowHowFarTheExpeditionHasCome) {
    const auto wnd = guiManager::GetWnd(eDlgExpedition);
    guiManager::ShowWnd(eDlgExpedition);
    EXPECT_FALSE(Sees(eDlgExpedition, "Button(Challenge)"));  // the group isn't there yet
    guiManager::ShowWnd(eDlgExpedition);
    requests.Take();
    EXPECT_EQ(requests.worldActions, 1);  // a minute
    // The reconnect lifts the wait, so the very next showing asks again. The counter goes on
    // across Take, hence 2 and not 1.
    GameKernel::Instance().OnReconnectBegin();
    guiManager::ShowWnd(eDlgExpedition);
    requests.Take();
    EXPECT_EQ(requests.worldActions, 2);
    const auto group = std::make_shared<_stExpeditionGroup>();
    // Members and scores are parallel lists, and the equal scores are there for the rank. A hero
    // with 500 has only the 900 above him and is 2nd, sharing the place, while one with 0 has
    // three above him and is 4th.
    for (const uint score : {900, 500, 500}) {
        group->vecMember.push_back(std::make_shared<_stRankPlayerBase>());
        group->vecMember.back()->idRole = 5000 + score;
        group->vecScores.push_back(score);
    }
    SocialCache::Instance().SetExpeditionGroup(group);
    // A chest belongs to every second step, from 2 to 10. Only the next unclaimed one glows: at
    // step 6 with 2 claimed it is the second, and the third waits although its step has been
    // reached. Life is out of 1000, rounded down and capped, so 199 gives 19% and 5000 gives 100%.
    // The dot is due for a possible fight or a chest to claim.
    const struct {
        uint step, got, score, life;
        const char* chests;
        const char* percent;
        bool canFight, isDue;
    } cases[] = {
        {0, 0, 0, 0, ".....", "100%", true, true},   // a new day, whatever is left of the last
        {6, 2, 500, 200, "o!...", "20%", true, true},
        {6, 6, 500, 199, "ooo..", "19%", true, true},
        {7, 6, 500, 0, "ooo..", "0%", false, false},
        {8, 6, 500, 0, "ooo!.", "0%", false, true},
        {10, 10, 500, 5000, "ooooo", "100%", false, false},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.chests);
        account->ucExpeditionTodayStep = uint8_t(c.step), account->ucExpeditionTodayStepRewardGet = uint8_t(c.got);
        account->uExpeditionTodayScore = c.score, account->uExpeditionTodayHPLeave = c.life;
        wnd->UpdateUIInfo();
        std::string chests;
        // An opened chest counts as opened whether or not it glows, so that is asked first.
        for (const auto& chest : wnd->Bind("chests")->Children())
            chests += chest->Find("open")->IsActive() ? 'o' : chest->Find("glow")->IsActive() ? '!' : '.';
        EXPECT_EQ(chests, c.chests);
        EXPECT_NE(Read(eDlgExpedition, "life/text").find(c.percent), std::string::npos);
        EXPECT_EQ(wnd->Bind<Button>("Button(Challenge)")->IsInteractable(), c.canFight);
        EXPECT_EQ(wnd->IsRedPointLogic(0), c.isDue);
        EXPECT_EQ(Read(eDlgExpedition, "text(Rank)"), Format(Tables().GetGameTextByORG("今日第 {0} 名"), {c.score ? 2 : 4}));
    }
    account->ucExpeditionTodayStep = 6, account->ucExpeditionTodayStepRewardGet = 2;
    wnd->UpdateUIInfo();
    // The second chest is claimed by its step, 4, and not by its place in the row.
    wnd->Bind("chests")->Child(1)->Find<Button>("close")->Click();
    EXPECT_EQ(requests.Take(), "106: 4 0 0, 0");
}

}
