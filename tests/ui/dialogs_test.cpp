// The common dialog and the small dialogs around it.
#include "actors/Challenges.h"
#include "data/GameTables.h"
#include "data/Pages.h"
#include "helpers.h"
#include "net/ServerList.h"
#include "requests.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiCommonTip.h"
#include "ui/framework/guiReconnect.h"
#include "ui/framework/uiAccountTip.h"
#include "ui/framework/uiLoginStreak.h"
#include "ui/framework/uiReader.h"
#include "world/GameActivityManager.h"

namespace game {

struct Device : Host {  // nothing leaves the test
    // Static, because Host takes over the object itself and the tests still have to read what was
    // opened or copied.
    static inline std::string opened, copied;
    static inline bool isSensitive = false;
    void OpenUrl(const std::string& address) override { opened = address; }
    void SetClipboard(const std::string& text, bool sensitive) override { copied = text, isSensitive = sensitive; }
};

struct Fight : GameActivityManager {  // a running one
    void OnCreate() override { s_instance = this; }
    void Stop() override { calls += "stop "; }
    void StopActivity(bool isExit, bool bExitByHand) override {
        calls += Format("leave {0} {1} ", {isExit, bExitByHand});
        // A second question comes up while the first is being confirmed, so a test can check that
        // closing the first does not take this one along.
        guiManager::Open(eDlgCommon, eCommonTipDecomposeAllLowPower);
    }
    static inline std::string calls;
};

// The tables are changed once for the whole suite, with prices that the tests can name. SetUp
// removes the hero, and a test that needs one calls MakeHero, since some dialogs have to work
// without him. TearDown expects an empty log, so a test that causes an entry there fails.
struct Dialogs : Windows {
    static void SetUpTestSuite() {
        Windows::SetUpTestSuite();
        Host::Use(std::make_unique<Device>());
        GameTables& tables = Tables().Rows();
        // The last of the five prices holds from then on: after one purchase the next costs 20,
        // after seven it costs 50.
        tables.pvp.vecTicketDiamondPrice = {10, 20, 30, 40, 50};
        tables.wpvp.vecTicketDiamondPrice = {7};
        tables.adventure.vecPetMissionLineSpecCondition[3] = 0;
        ShopData goods;
        goods.idShop = 991, goods.idItem = 1, goods.eType = eShopMystery, goods.uItemCnt = 20, goods.uPriceType = 0, goods.uLevelMax = 99,
        goods.listPrices = {15};
        tables.shops[eShopMystery].push_back(goods);
    }
    static void TearDownTestSuite() { Host::Use(nullptr); }
    void SetUp() override {
        GameMapManager::Instance()->DestoryPlayer();
        TakeLog();
    }
    void TearDown() override {
        Dialog()->ShowCommonTip(eCommonTipUnknow);
        guiManager::HideWnd(eDlgCommon);
        EXPECT_EQ(TakeLog(), "");
    }

    static Ref<guiCommonTip> Dialog() { return guiManager::GetWnd<guiCommonTip>(); }
    // The order matters: the waiting ends first, then the window opens, then it gets its content.
    // The step at the end gives the dialog 0.3 s to come in before a test taps on it.
    static void Show(eCommonTipType kind, uint data = 0, uint data2 = 0, const std::string& message = "") {
        Network::onWaiting(false);  // for the link that the dialog before has asked for
        guiManager::ShowWnd(eDlgCommon);
        Dialog()->ShowCommonTip(kind, data, data2, message);
        Engine::Step(.3f);
    }
    static void Give(uint idItem, uint amount) {
        const auto item = Item::New(idItem);
        item->SetOverlayNum(int(amount));
        Player::Self()->AddItem(item->GetInfo());
    }
    static Ref<SceneObject> Page(const char* name = "image(Common)") { return Dialog()->Find(name); }
    static std::string Text(const char* label = "text(Desc)") { return Page()->Bind(label)->GetBelow<Label>()[0]->Text(); }
    // The names come in this fixed order, each with a blank after it; the constants below have to
    // match that down to the last blank.
    static std::string Buttons() {
        std::string seen;
        for (const char* name : {"Button (Close)", "Button (Confrim)", "Button (Confrim2)", "Button (Warning2)", "Button (Cancel2)"})
            if (const Ref<SceneObject> button = Page()->Bind(name); button->IsActive()) (seen += name) += ' ';
        return seen;
    }
    static void Tap(const std::string& path) {
        EXPECT_TRUE(Input::Tap("Dialog(Common)/" + path)) << path;
        Engine::Step(.02f);
    }
    // Taps whichever of the three confirming buttons is shown and does nothing where there is
    // none. What is shown is read once beforehand, since a tap can close the dialog or fill it
    // anew.
    static void Confirm() {
        const std::string seen = Buttons();
        for (const char* name : {"Button (Confrim)", "Button (Confrim2)", "Button (Warning2)"})
            if (seen.find(name) != seen.npos) Tap(std::string("image(Common)/") + name);
    }
};

static const char *s_close = "Button (Close) ", *s_confirm = "Button (Close) Button (Confrim) ", *s_must = "Button (Confrim) ",
                  *s_pair = "Button (Close) Button (Confrim2) Button (Cancel2) ",
                  *s_warning = "Button (Close) Button (Warning2) Button (Cancel2) ";

TEST_F(Dialogs, WhoHasFallenIsLedToHisCompanions) {
    MakeHero();
    guiManager::ShowWnd(eDlgRelive);
    EXPECT_TRUE(Input::Tap("Dialog(Relive)/Button (Confrim)"));
    EXPECT_TRUE(guiManager::IsOpen(eDlgPet));
    EXPECT_FALSE(guiManager::IsOpen(eDlgRelive));
    guiManager::HideAllSystemWnd();
}

// The account is prepared so that the questions have something to be about: goods 991 lie in the
// mystery shop, mission 3 is under way, and two of item 1201 are in the bag.
TEST_F(Dialogs, SayOfferAndAsk) {
    MakeHero();
    const auto account = Player::Self()->GetPlayerData();
    account->uDiamonds = 50;
    account->ucVipLevel = 1;
    account->usTodayPVPBuyTimes = 7;
    account->ucUnderWorldTodayType = 3;
    account->uMapLevel = 20;
    account->arrMysteryShopItems[0] = 991;
    // NONE stands for no mission, so one less is a mission whose end is far off.
    account->arrPetMission[3]->uMissionFinishTime = NONE - 1;
    Give(1201, 2);
    const GoBack back = GetGoBack(account->uMapLevel, Player::Self()->GetCurrentPower());
    const auto vip = Tables().GetVipData(1);
    const auto text = [](uint id, auto... values) { return guiManager::GetGameText(id, values...); };
    const GameTables& tables = Tables().Rows();
    const auto writ = Tables().GetItemData(tables.bosses.idTimeTicketItem);

    // A row with ? as its request is shown but not confirmed. Ten of goods 991 at 15 make the 150,
    // and seven purchases lead to the price of 50. Going back 1200 levels names 10000 and not
    // 12000, so that amount is capped. Kind 12 carries a tag and a placeholder in its message,
    // which must appear as they were written.
    const struct Case {
        int kind;
        uint data, data2;
        std::string message;
        uint title;
        std::string text, buttons, request;
    } cases[] = {
        {1, 0, 0, "", 187, text(174), s_must, "?"},  // leads to signing in anew
        {9, 0, 0, "", 187, text(182), s_confirm, ""},
        {13, 0, 0, "", 187, text(186), s_confirm, ""},
        {10, 15, 0, "", 187, text(183, 15), s_confirm, ""},
        {12, 0, 0, "<#ff0000>{0}", 187, Label::Escape("<#ff0000>{0}"), s_confirm, ""},
        {14, 0, 0, "again", 187, "again", s_close, ""},
        {15, 0, 200, "", 191, text(192, 200, tables.game.uEquipPackageExtendSizePerTime), s_confirm, ""},
        {17, 3, 0, "", 195, text(196), s_pair, "72: 0 0 0, 3"},
        {19, 0, 0, "", 199, text(379, 50, 7, vip->uPVPTimes), s_pair, "?"},
        {20, 0, 0, "", 199, text(200, 7, 0, vip->uWPVPTimes), s_pair, "120: 0 0 0, 0"},
        {23, 0, 0, "", 187, text(190), s_must, ""},
        {24, 0, 0, "", 201, text(202, writ->gtName.GetText(), writ->uEffectData0, vip->uMoorBossBuyLimit), s_pair, "205: 0 0 0, 0"},
        {25, 0, 0, "", 187, text(203, tables.welfare.uDiceDiamond), s_pair, "90: 50 0 0, 0"},
        {26, 991, 0, "", 204, text(205, "<sprite=0>150", 10), s_pair, "50: 5 991 10, 0"},
        {26, 990, 0, "", 204, "", s_pair, "?"},
        {29, 1201, 2, "", 187, text(329, 2, "<sprite=1>40"), s_warning, "40: 1201 2 0, 0"},
        {32, 4, 0, "", 187, text(333), s_pair, "224: 4 0 0, 0"},
        {34, back.levels, back.target, "", 187, text(344, back.target, 10 * back.levels), s_pair, "227: 0 0 0, 0"},
        {34, 1200, 20, "", 187, text(344, 20, 10000), s_pair, "?"},
        {36, 5, 0, "", 187, text(378, tables.pets.uResetPetCostDiamond), s_pair, "229: 5 0 0, 0"},
        {37, 0, 0, "", 187, "是否刷新当前挑战？", s_pair, "224: 3 1 0, 0"},
    };
    Requests requests;
    guiManager::Open(eDlgWelfareInfo, eWelfareDice);  // whose dice one of them rolls
    for (const Case& c : cases) {
        SCOPED_TRACE(c.kind);
        Show(eCommonTipType(c.kind), c.data, c.data2, c.message);
        EXPECT_EQ(Text("title"), text(c.title));
        EXPECT_EQ(Text(), c.text);
        EXPECT_EQ(Buttons(), c.buttons);
        if (c.buttons == s_close) continue;
        if (c.request == "?") continue;
        Confirm();
        EXPECT_EQ(requests.Take(), c.request);
        EXPECT_FALSE(Dialog()->IsActive());
    }
}

// Each question loses its ground while it is open. Without a tap the dialog closes by itself
// within 0.3 s; with one it closes as well and sends nothing, so nobody confirms what is no longer
// true.
TEST_F(Dialogs, ConfirmWhatWasRead) {
    MakeHero();
    const auto account = Player::Self()->GetPlayerData();
    account->uMapLevel = 20;
    account->ucVipLevel = 1;
    // Plenty of diamonds, so that a lack of them cannot be the reason why nothing is sent.
    account->uDiamonds = 1000;
    const GoBack back = GetGoBack(account->uMapLevel, Player::Self()->GetCurrentPower());
    Requests requests;

    const struct {  // what a question is about, and how that ends while it is open
        eCommonTipType kind;
        uint data, data2;
        std::function<void()> begin, end;
    } cases[] = {
        {eCommonTipPetMissionCancel, 3, 0, [&] { account->arrPetMission[3]->uMissionFinishTime = NONE - 1; },
            [&] { account->arrPetMission[3]->uMissionFinishTime = NONE; }},
        {eCommonTipExitActivity, 0, 0, [] { GameMapManager::Instance()->_bInCopymap = true; },
            [] { GameMapManager::Instance()->_bInCopymap = false; }},
        {eCommonTipDiscountShopBuy, 991, 0, [&] { account->arrMysteryShopItems[0] = 991; },
            [&] { account->arrMysteryShopItems[0] = 5001; }},
        {eCommonTipConfirmSellItem, 21201, 2, [] { Give(21201, 2); }, [] { Mine().TakeItem(21201, 2); }},
        {eCommonTipGotoLev, back.levels, back.target, [] {}, [&] { account->uMapLevel++; }},
        {eCOmmonTipReflashUnderwordType, 0, 0, [&] { account->ucUnderWorldTodayType = 3; }, [&] { account->ucUnderWorldTodayType = 0; }},
    };
    for (const auto& c : cases)
        for (const bool isTapped : {false, true}) {
            SCOPED_TRACE(Format("{0} {1}", {int(c.kind), isTapped}));
            // One row raises the map level and each row runs twice, so the levels are put back
            // from this copy.
            const _stPlayerData before = *account;
            c.begin();
            Show(c.kind, c.data, c.data2);
            EXPECT_TRUE(Dialog()->IsActive());
            c.end();
            isTapped ? Confirm() : Engine::Step(.3f);
            EXPECT_FALSE(Dialog()->IsActive());
            EXPECT_EQ(requests.Take(), "");
            account->uMapLevel = before.uMapLevel, account->uLevel = before.uLevel;
        }

    account->usTodayPVPBuyTimes = 0;
    Show(eCommonTipPVPBuyTickets);
    // The price rises from 10 to 20 after it was read. The first tap sends nothing and leaves the
    // dialog open with the 20; the second agrees to that and sends the request.
    account->usTodayPVPBuyTimes = 1;
    Confirm();  // at the old price
    EXPECT_EQ(requests.Take(), "");
    EXPECT_NE(Text().find("20"), std::string::npos);
    Engine::Step(.3f);
    Confirm();
    EXPECT_EQ(requests.Take(), "125: 0 0 0, 0");
}

// Level 200 allows eight purchases. After seven the price is 50, so 49 diamonds are too few and 50
// are enough; after eight the limit refuses the same 50. The dialog closes in all three cases.
TEST_F(Dialogs, SellTicketsWhileThereAreSomeAndDiamondsLast) {
    MakeHero();
    VipData vip;
    vip.uLevel = 200, vip.uPVPTimes = 8, vip.uPointsNeed = NONE;  // nobody else gets there
    Tables().Rows().vips.push_back(vip);
    const auto account = Player::Self()->GetPlayerData();
    account->ucVipLevel = 200;
    account->usTodayPVPBuyTimes = 7;
    Requests requests;
    const auto buy = [&](uint diamonds) {
        account->uDiamonds = diamonds;
        Show(eCommonTipPVPBuyTickets);
        Confirm();
        EXPECT_FALSE(Dialog()->IsActive());
        return requests.Take();
    };
    EXPECT_EQ(buy(49), "");
    EXPECT_EQ(buy(50), "125: 0 0 0, 0");
    account->usTodayPVPBuyTimes = 8;
    EXPECT_EQ(buy(50), "");
}

// There is no hero in this test. The first dialog stays open when confirmed and goes away with its
// Close button, while the two after it close on confirmation even so.
TEST_F(Dialogs, WaitForAHeroButWithoutHimStillDoWhatNeedsNone) {
    Show(eCommonTip_actionLoginErrorPWD);
    Confirm();
    EXPECT_TRUE(Dialog()->IsActive());
    Tap("image(Common)/Button (Close)");
    EXPECT_FALSE(Dialog()->IsActive());

    Show(eCommonTipLoginAccountPasswordError);
    Confirm();
    EXPECT_FALSE(Dialog()->IsActive());

    Show(eCommonTipSocketConnectFailed, 0, 0, "404");
    EXPECT_EQ(Text(), guiManager::GetGameText(188) + "[404]");
    Confirm();
    EXPECT_FALSE(Dialog()->IsActive());

    // Of these three the https address alone reaches the device. The field is emptied before each,
    // or the first address would still be found there for the later ones.
    for (const auto& [address, opened] :
        {std::pair("https://example.com/a", "https://example.com/a"), {"market://details", ""}, {"file:///etc/passwd", ""}}) {
        Device::opened.clear();
        Show(eCommonTipNewVersionUpdateNeed, 0, 0, address);
        Confirm();
        EXPECT_EQ(Device::opened, opened);
    }

    Show(eCommonTip_actionLoginSuccess);
    EXPECT_FALSE(Dialog()->IsActive());  // nothing to tell
}

// A break at every 40th of 3000 characters makes 75 breaks, a very tall text. The button below it
// must nevertheless keep a height above 0.
TEST_F(Dialogs, KeepTheirButtonsOnTheScreenWhateverTheServerSays) {
    MakeHero();
    std::string text;
    for (int i = 0; i < 3000; ++i) text += i % 40 ? "雾" : "\n";
    Show(eCommonTip_actionServerMessageDlg, 0, 0, text);
    EXPECT_GT(Page()->Bind("Button (Close)")->Position().y, 0);
}

// These run in a copy of the program, since its end is the expected result. A kick because of
// another login ends it even through the Close button; the one for a disconnection does not end it
// when confirmed.
TEST_F(Dialogs, EndTheProgramForWhoIsThrownOut) {
    for (const int kind : {4, 21, 22}) EXPECT_TRUE(Ends([&] { Show(eCommonTipType(kind)), Confirm(); })) << kind;
    EXPECT_TRUE(Ends([] { Show(eCommonTip_actionKickOtherLogin), Tap("image(Common)/Button (Close)"); }));
    EXPECT_FALSE(Ends([] { Show(eCommonTip_actionKickDisconnect), Confirm(); }));
}

TEST_F(Dialogs, LeaveAFight) {
    MakeHero();
    // This fight just records what is called. Confirming to leave must call StopActivity once with
    // both flags set, while confirming a lost link must call Stop instead.
    SceneObject::Create("Fight")->Add<Fight>();
    GameMapManager::Instance()->_bInCopymap = true;
    Show(eCommonTipExitActivity);
    Confirm();
    GameMapManager::Instance()->_bInCopymap = false;
    // The record is emptied as it is read, so the next check sees new calls alone.
    EXPECT_EQ(std::exchange(Fight::calls, {}), "leave 1 1 ");
    EXPECT_EQ(Text(), guiManager::GetGameText(332));  // the next question stays
    EXPECT_TRUE(Dialog()->IsActive());
    guiManager::HideWnd(eDlgCommon);

    guiManager::ShowWnd(eDlgReconnect);
    Engine::Step(.3f);
    EXPECT_TRUE(Input::Tap("Dialog(Reconnect)/image(Widget)/Button (Confrim)"));
    EXPECT_EQ(Fight::calls, "");
    GameMapManager::Instance()->_bInCopymap = true;
    Show(eCommonTipDisconnect);
    Confirm();
    EXPECT_EQ(std::exchange(Fight::calls, {}), "stop ");
    GameMapManager::Instance()->_bInCopymap = false;
    Scenes::At(0)->Find("Fight")->Destroy();
}

// The name changes while another window covers the settings, and closing that one must fill them
// again. In the second part the counter is reset before onNewDay is called, because the dialog has
// to find the new value at that moment.
TEST_F(Dialogs, ShowWhatHasChangedMeanwhile) {
    MakeHero();
    const auto account = Player::Self()->GetPlayerData();
    guiManager::ShowWnd(eDlgSetting);
    guiManager::ShowItem(21201);
    account->szName = "新名";
    guiManager::HideWnd(eDlgItemDesc);
    Engine::Step(.02f);
    EXPECT_EQ(guiManager::GetWnd(eDlgSetting)->Bind<Label>("Button(Name)/text")->Text(), "新名");  // below the one that closed
    guiManager::HideWnd(eDlgSetting);

    account->uMapLevel = 3;
    account->usTodaySweepTimes = 1;
    guiManager::Open(eDlgCommon, eCommonSweepFight);
    const Ref<Label> left = Dialog()->Bind("image(SweepTip)/text(Left)");
    const std::string yesterday = left->Text();
    account->usTodaySweepTimes = 0;
    GameKernel::onNewDay();
    EXPECT_NE(left->Text(), yesterday);
    guiManager::HideWnd(eDlgCommon);
}

// The points and the level given to the page are a floor. Opening it raises the account to 120
// points, later to level 3, but an account that already has 6000 points and level 6 keeps both.
TEST_F(Dialogs, CountDownBeforeALoginStreakIsClosed) {
    const auto page = Dialog()->GetPage<uiLoginStreak>();
    page->SetContinueLoginRewardVipPoint(120, 0, 0);
    MakeHero();
    const auto account = Player::Self()->GetPlayerData();
    account->uContinueLoginDays = 5;
    EXPECT_TRUE(page->IsNeedShowOfflineInfo());
    guiManager::Open(eDlgCommon, eCommonLoginStreak);
    EXPECT_FALSE(page->IsNeedShowOfflineInfo());
    EXPECT_EQ(account->uVipPoints, 120u);

    const Ref<Label> label = page->Bind("Button(Comfirm)/text");
    const std::string plain = Tables().GetGameTextByORG("确定{0}");
    for (const char* seconds : {"(3)", "(2)", "(1)"}) {
        EXPECT_EQ(label->Text(), Format(plain, {seconds}));
        Input::Tap("image(VipLoginReward)/Button(Comfirm)");
        EXPECT_TRUE(page->IsActive() && Dialog()->IsActive());
        // These steps add up to 1.02 s, a little more than one second, so the next round finds the
        // next lower number.
        Engine::Step(.3f), Engine::Step(.3f), Engine::Step(.3f), Engine::Step(.12f);
    }
    EXPECT_EQ(label->Text(), Format(plain, {""}));
    Tap("image(VipLoginReward)/Button(Comfirm)");
    EXPECT_FALSE(Dialog()->IsActive());

    page->SetContinueLoginRewardVipPoint(520, 2, 3);
    guiManager::Open(eDlgCommon, eCommonLoginStreak);
    EXPECT_EQ(account->ucVipLevel, 3);
    EXPECT_EQ(account->arrAchievementData[eATVipLevel], 3u);
    // After a rise from level 2 to 3 the page offers the way to the welfare window in place of its
    // two other buttons.
    EXPECT_TRUE(page->Bind("Button(Welfare)")->IsActive() && page->Bind("image (1)")->IsActive());
    EXPECT_FALSE(page->Bind("Button(Comfirm)")->IsActive() || page->Bind("Button(GetPoint)")->IsActive());

    account->uVipPoints = 6000, account->ucVipLevel = 6;  // bought since
    page->SetContinueLoginRewardVipPoint(120, 3, 3);
    guiManager::Open(eDlgCommon, eCommonLoginStreak);
    EXPECT_EQ(account->uVipPoints, 6000u);
    EXPECT_EQ(account->ucVipLevel, 6);
}

TEST_F(Dialogs, ShowRulesNoticeAndAccount) {
    guiManager::Open(eDlgCommon, eCommonHelp, eDlgBoss, 1);
    EXPECT_EQ(Page("image(HelpTip)")->Bind<uiReader>("text(Desc)")->Text(), Tables().GetBossConfig().gtMoorBossDesc.GetText());

    // The colour tag stays and the bold one goes, while the lone smaller-than sign between two
    // numbers is kept as text and not taken for the start of a tag.
    ServerList::Instance().SetNotice("<b>News</b> 1 < 2 <#ff0000>red</color>");
    guiManager::Open(eDlgCommon, eCommonNotice);
    EXPECT_EQ(Page("image(Notice)")->Bind("text(Notice)")->GetBelow<Label>()[0]->Text(), "News 1 < 2 <#ff0000>red</color>");
    ServerList::Instance().SetNotice(std::string(100000, '<') + std::string(100000, 'a'));  // a bad one ends nothing
    guiManager::Open(eDlgCommon, eCommonNotice);

    const auto page = Dialog()->GetPage<uiAccountTip>();
    // The braces belong to the name: they have to reach the clipboard as typed and must not be
    // filled in like a placeholder.
    page->ShowAccountTip("name{1}", "secret");
    Engine::Step(.3f);
    const Ref<Label> password = page->Bind("text(AccountPassword)");
    // The password is readable only after a tap on Show. The copied text is marked as sensitive
    // for the device, and just its start is compared because the mail follows.
    EXPECT_EQ(password->Text().find("secret"), std::string::npos);
    Tap("image(account)/Button(Show)");
    EXPECT_NE(password->Text().find("secret"), std::string::npos);
    Tap("image(account)/Button(Copy)");
    EXPECT_TRUE(Device::copied.starts_with("账号:name{1}    密码:secret    邮箱:")) << Device::copied;
    EXPECT_TRUE(Device::isSensitive);
}

}
