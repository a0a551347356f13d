// The road from the loading window to the hero, without a display, against the practice service.
#include "account/AccountRules.h"
#include "account/SignIn.h"
#include "account/guiLogin.h"
#include "app/StoredAccount.h"
#include "data/DataManager.h"
#include "data/eCommonTipType.h"
#include "helpers.h"
#include "server/web/PracticeWeb.h"
#include "tests/folders.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/guiScreenTip.h"
#include <nlohmann/json.hpp>

// Plays the game from the loading window to a chosen server with simulated taps, naming windows
// and buttons by their paths in the scene. The suite's setup passes the loading window once and
// keeps what it measured. Before each test the setup makes a new web service, clears the stored
// data and rebuilds the windows, while the accounts live on through the whole suite. A test then
// scripts answers for the service, taps or calls the sign-in directly, waits on conditions while
// game time runs, and checks what is seen, stored and requested. An answer must be scripted before
// the request that is to receive it.
static bool IsSeen(const std::string& path) {  // names may be left out in between
    Ref<SceneObject> at = Scenes::At(0);
    // For "Window(Loading)/text(Tip)" the first name is 0 to 15 and the second 16 to 25; then from
    // is 26, past the end, and the loop stops.
    for (size_t from = 0, to; at && from < path.size(); from = to + 1) {
        // After the last slash find gives npos, which min turns into the end of the path.
        to = std::min(path.find('/', from), path.size());
        // Hidden objects are skipped, so a hidden parent ends the search with null and the whole
        // path counts as not seen.
        at = at->FindBelow(path.substr(from, to - from), Inactive::Skip);
    }
    return bool(at);
}
// A miss is only recorded and the test runs on, so the path in the message tells which tap of many
// failed first.
static void Tap(const std::string& path) {
    Within(.4, [] { return false; });  // what pops up can't be hit at once
    EXPECT_TRUE(Input::Tap(path)) << path;
}
// Sets the text directly, without a tap or keyboard, and so also fills fields on pages that are
// not shown at the time.
static void Write(const std::string& path, const char* text) { Scenes::At(0)->Bind<TextField>(path)->SetText(text); }

// The members are static because the loading window is passed only once for all tests, while
// googletest makes a new fixture object for each one.
class WindowsTest : public testing::Test {
protected:
    // Shared with web, so an account that a test adds after SetUp can sign in at once. It also
    // stays for later tests.
    static inline std::unique_ptr<Accounts> accounts;
    static inline std::unique_ptr<PracticeWeb> web;
    static inline double loginAfter = 0;  // seconds of the game that the loading window was seen
    // Kept from the suite's setup, since the loading window is gone when the first test begins.
    static inline std::string firstTip;

    // The handler for the opened package is connected before loading starts, and Start() needs web
    // to exist. Both must be done before the first Within, which lets the game run.
    static void SetUpTestSuite() {
        accounts = std::make_unique<Accounts>();
        accounts->Add("tester01", "practice");
        web = std::make_unique<PracticeWeb>(*accounts, 0, 1);
        Resources::SetFolder(InBuild("game/resources"));
        DataManager::programFolder = InBuild("game");
        DataManager::onPackageOpen.Connect([] { guiManager::Instance()->Initialize(); });
        Resources::Load<Template>("start")->Instantiate();
        Tables().StartLoading();
        // Only guests are offered by this host; the empty answer for other names keeps buttons
        // such as GOOGLE hidden.
        HostActivity::Answer("IsPlatformLoginSupport", [](auto& texts) { return texts.at(0) == "GUEST" ? "1" : ""; });
        Start();
        EXPECT_TRUE(Within(20, [] { return IsSeen("Window(Loading)"); }));
        // Taken before the wait for the tip, so that this wait counts as part of the window's
        // time.
        const double since = Clock::Time();
        const auto tip = Scenes::At(0)->Bind<Label>("Window(Loading)/text(Tip)");
        // The label may still be empty when the window appears. The condition stores the text
        // itself, so firstTip is the first one that is not empty.
        EXPECT_TRUE(Within(2, [&] { return !(firstTip = tip->Text()).empty(); }));
        EXPECT_TRUE(Within(20, [] { return IsSeen("Window(Login)"); }));
        loginAfter = Clock::Time() - since;
    }
    // Ends the service here instead of at the destruction of statics, and before the accounts it
    // works on.
    static void TearDownTestSuite() { web.reset(); }

    // Needs web, whose address it enters. The empty root makes the next sign-in ask for its region
    // again instead of using one from an earlier test.
    static void Start() {  // as on a new device
        Preferences::DeleteAll();
        StoredAccount::SetUrlRoot("");
        Settings::Set("web.global", web->Root());
    }
    // The order matters: Start() reads the address of the new web, and the windows are rebuilt
    // only after the stored account is gone. TakeLog() empties the log, so a test that reads it
    // finds only its own lines.
    void SetUp() override {
        web = std::make_unique<PracticeWeb>(*accounts, 0, 1);  // which still had answers for the test before
        Start();
        guiManager::MakeAnew();
        game::SignIn::Instance()->ForgetPlayer();
        TakeLog();
    }
    // Returns when the sign-in has come to rest: at a page, at a message, or with the window
    // closed again because a stored account went through by itself.
    void SignIn() {
        guiManager::ShowWnd(eUILoginType);
        EXPECT_TRUE(Within(5, [] {
            return IsSeen("Page(SignIn)") || IsSeen("Page(Phone)") || IsSeen("Dialog(QVAccount)/Dialog") || !IsSeen("Dialog(QVAccount)");
        }));
    }
    // A dialog that is already open is returned at once, with its old text. Whoever expects a new
    // one must close or hide the old one first.
    std::string Dialog() {  // its text; "" when none comes
        return Within(3, [] { return IsSeen("Dialog(QVAccount)/Dialog"); })
                   ? Scenes::At(0)->Bind<Label>("Dialog(QVAccount)/text(Dialog)")->Text()
                   : "";
    }
    // A closed window alone is no proof, as it is also closed after some failures; there must be
    // servers as well.
    static bool IsThrough() {
        return Within(5, [] { return !IsSeen("Dialog(QVAccount)") && ServerList::Instance().GetServerAmount(); });
    }
};

// Checks only what the suite's setup has measured, because SetUp has rebuilt the windows by now.
TEST_F(WindowsTest, TheLoadingWindowIsSeenForItsTime) {
    EXPECT_GT(loginAfter, 4);  // three seconds, then half a second for each of its two ends
    EXPECT_LT(loginAfter, 4.5);
    EXPECT_EQ(firstTip, guiManager::GetGameText(1));
}

TEST_F(WindowsTest, ANewGuestAgreesAndSeesHisAccountOnce) {
    SignIn();
    EXPECT_FALSE(IsSeen("Button(GOOGLE)"));
    const size_t before = web->Requests("capplogin").size();
    Tap("Page(SignIn)/Main/Button(GUEST)");
    EXPECT_EQ(web->Requests("capplogin").size(), before);  // not before he agrees
    Tap("Page(Terms)/Button(Ok)");
    // The account is read after the dialog has come, since it is stored by then. Both must show
    // the same name and password.
    const std::string shown = Dialog();
    std::string account, password;
    EXPECT_TRUE(StoredAccount::GetAccount(account, password));
    EXPECT_EQ(shown, guiManager::GetGameText(9020, account, password));
    Tap("Dialog(QVAccount)/Dialog/Button(Ok)");
    // Closing the dialog also copies the password, so that the guest can keep it.
    EXPECT_NE(TestHost::clipboard.find(password), std::string::npos);
    EXPECT_TRUE(IsThrough());
    EXPECT_EQ(guiManager::GetWnd<guiLogin>()->GetServerName(), guiManager::GetGameText(7002));
    // The ping is measured after the list has come, so it is waited for and not read at once.
    EXPECT_TRUE(Within(2, [] { return ServerList::Instance().GetServerInfoByIdx(0)->uPingTime > 0; }));

    // Without Start() the stored data stay, as on a phone where the game was closed. IsThrough()
    // would fail if the account were shown a second time, as the dialog would hold the window
    // open.
    guiManager::MakeAnew();  // the next start of the game
    SignIn();
    EXPECT_TRUE(IsThrough());
    EXPECT_EQ(web->Requests("capplogin").back().at("action"), "autologin");
    EXPECT_EQ(TakeLog().find(password), std::string::npos);
    // Eight Base64 characters stand for the first six bytes alone, so they stay the same whatever
    // follows the password; a merely encoded password would be found.
    EXPECT_EQ(Preferences::Text("QV_ACCOUNT_LAST_SLINFO").find(EncodeBase64(password).substr(0, 8)), std::string::npos);
}

TEST_F(WindowsTest, ANewPhoneBeginsOnTheNewestServer) {
    // Added here although another test adds it too, so that either can run alone.
    accounts->Add("wanderer", "practice");
    accounts->SetRoles("wanderer", {{1, 20, "Ada"}});
    SignIn();
    Tap("Small/Button(Account)");
    Write("Input(Account)", "wanderer");
    Write("Input(Password)", "practice");
    Tap("Page(Account)/Button(Login)");
    EXPECT_TRUE(IsThrough());
    // The account already has a role, but this phone remembers no server, so the one with id 2 is
    // chosen.
    EXPECT_EQ(ServerList::Instance().GetSelectServerId(), 2u);
    EXPECT_EQ(guiManager::GetWnd<guiLogin>()->GetServerName(), guiManager::GetGameText(7002));

    Tap("Window(Login)/Button(Server)");
    game::SignIn::onPing();  // how busy they are comes while he chooses
    EXPECT_TRUE(IsSeen("image(ServerList)"));
}

TEST_F(WindowsTest, AnAccountIsFoundAsKeyboardsWriteIt) {
    const std::string guest = accounts->SignInGuest("a device").name;
    accounts->Add("wanderer", "practice");
    // Each name is typed as on a new device; with the stored account of the round before, the
    // sign-in would go through without showing the page.
    const auto type = [&](const std::string& name) {
        guiManager::MakeAnew();
        game::SignIn::Instance()->ForgetPlayer();
        Start();
        SignIn();
        Tap("Small/Button(Account)");
        Write("Input(Account)", name.c_str());
        Write("Input(Password)", "practice");
        Tap("Page(Account)/Button(Login)");
    };
    type("wanderer ");  // with a blank behind the word
    EXPECT_TRUE(IsThrough());
    // The request itself must carry the name without the blank, whatever the field still shows.
    EXPECT_EQ(web->Requests("capplogin").back().at("openid"), "wanderer");
    // One letter more than a guest's name is a name that nobody has. The answer has to be the same
    // as for a wrong password.
    type(guest + "x");  // mistyped: no new account
    EXPECT_EQ(Dialog(), guiManager::GetGameText(9003));
}

TEST_F(WindowsTest, AWrongPasswordLeadsBackToTheWaysIn) {
    SignIn();
    Tap("Small/Button(Account)");
    const size_t before = web->Requests("capplogin").size();
    // The game server would never know these.
    for (const auto& [account, password] : {std::pair("tester01", "short"), {"tester01", "Привет12"}, {"张三张三张三", "practice"}}) {
        // One password is too short, one has letters outside ASCII, and the last pair has them in
        // the account.
        Write("Input(Account)", account);
        Write("Input(Password)", password);
        Tap("Page(Account)/Button(Login)");
        EXPECT_EQ(Dialog(), guiManager::GetGameText(9021));
        Tap("Dialog(QVAccount)/Dialog/Button(Ok)");
    }
    // None of the three was sent; they were refused on the phone.
    EXPECT_EQ(web->Requests("capplogin").size(), before);
    Write("Input(Account)", "tester01");
    Write("Input(Password)", "not the one");
    Tap("Page(Account)/Button(Login)");
    EXPECT_EQ(Dialog(), guiManager::GetGameText(9003));
    // A refused account must not be stored, or the next start would try it again.
    EXPECT_FALSE(Preferences::Has("QVGAME_ZELPH_ACCOUNT"));
    Tap("Dialog(QVAccount)/Dialog/Button(Ok)");
    // Only the password is written anew, so this also checks that the account's name was left in
    // its field.
    Write("Input(Password)", "practice");
    Tap("Page(Account)/Button(Login)");
    EXPECT_TRUE(IsThrough());
}

TEST_F(WindowsTest, EveryRefusalIsASentence) {
    SignIn();
    const auto error = [](const char* message) { return PracticeWeb::Wrap({{"result", "error"}, {"message", message}}); };
    // The second server has two values where the first has ten, so the list can't be read. The
    // password beside it must not get into the message or the log.
    const Json broken{{"result", "success"}, {"password", "topsecret"},
        {"serverlist", R"([[1,7001,"",0,0,1,"127.0.0.1",3000,5,0],[1,2]])"}};
    // Known messages are found within longer ones, as in "ip too more, sorry", and where two fit,
    // the wrong password wins. A message counts only with the result "error", not with "odd". A
    // tip may be plain text or one text for each language, of which "en" is taken here.
    const std::pair<WebAnswer, std::string> cases[] = {
        {error("ip too more, sorry"), guiManager::GetGameText(9004)},
        {error("register failed"), guiManager::GetGameText(9005)},
        {error("phonereg-waiting"), guiManager::GetGameText(9007)},
        {error("phonereg-codeerror3"), guiManager::GetGameText(9027)},
        {error("login error too more"), guiManager::GetGameText(9011)},
        {error("one that nobody foresaw"), guiManager::GetGameText(9013)},
        {PracticeWeb::Wrap({{"result", "odd"}, {"message", "accountorpassworderror"}}), guiManager::GetGameText(9013)},
        {error("accountorpassworderror ip too more"), guiManager::GetGameText(9003)},
        {PracticeWeb::Wrap({{"result", "stop"}}), guiManager::GetGameText(9001)},
        {PracticeWeb::Wrap({{"result", "stop"}, {"updatetip", "see http://games.cn"}}),
            guiManager::GetGameText(9001) + "see http://games.cn"},
        {PracticeWeb::Wrap({{"result", "stop"}, {"updatetip", R"({"cn":"六点","en":"at six"})"}}),
            guiManager::GetGameText(9001) + "at six"},
        {PracticeWeb::Wrap({{"result", "version"}, {"updateurl", "https://example.com"}}), guiManager::GetGameText(9002, "1.1.111")},
        {{"<html>"}, guiManager::GetGameText(9012) + Label::Escape("<html>")},
        {{""}, guiManager::GetGameText(9012)},
        {{"", 500}, guiManager::GetGameText(9000)},
    };
    for (const auto& [answer, text] : cases) {
        web->Script("capplogin", answer);
        SignIn::Instance()->Request_LoginAccount("login", "tester01", "practice");
        // Hides the message of the case before, which Dialog() would otherwise return at once; the
        // answer to this request comes later.
        Scenes::At(0)->Bind("Dialog(QVAccount)/Dialog")->SetActive(false);
        EXPECT_EQ(Dialog(), text);
    }
    // 100,000 brackets deep, which would exhaust the stack of a reader that calls itself for each
    // level. It must end in a message like other unreadable answers.
    const std::string deep = "{\"result\":" + std::string(100'000, '[') + std::string(100'000, ']') + "}";
    for (const WebAnswer& answer : {WebAnswer{EncodeBase64(deep)}, PracticeWeb::Wrap(broken)}) {
        web->Script("capplogin", answer);
        SignIn::Instance()->Request_LoginAccount("login", "tester01", "practice");
        Scenes::At(0)->Bind("Dialog(QVAccount)/Dialog")->SetActive(false);
        EXPECT_TRUE(Dialog().starts_with(guiManager::GetGameText(9012)));
    }
    // The last message is still open and the log reaches back to SetUp, so this covers all the
    // cases above.
    EXPECT_EQ((Dialog() + TakeLog()).find("topsecret"), std::string::npos);
    Tap("Dialog(QVAccount)/Dialog/Button(Ok)");
    EXPECT_TRUE(IsSeen("Page(SignIn)"));
}

TEST_F(WindowsTest, WithoutTheServiceTheLastServersRemain) {
    web->Script("cappregion", {"nonsense"});
    // Whom nothing is told.
    web->Script("cappregion", PracticeWeb::Wrap({{"result", "success"}, {"regionbest", "http://example.com"}, {"anti", 0}}));
    SignIn();
    // Two rounds for the two scripted answers: neither may leave a root behind. After the second
    // Ok the service answers by itself, and the sign-in page comes.
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(Dialog(), guiManager::GetGameText(9000));
        EXPECT_EQ(StoredAccount::GetUrlRoot(), "");
        Tap("Dialog(QVAccount)/Dialog/Button(Ok)");  // asks again
    }
    EXPECT_TRUE(Within(5, [] { return IsSeen("Page(SignIn)"); }));
    // This success stores the servers that the failures below must fall back on.
    SignIn::Instance()->Request_LoginAccount("autologin", "tester01", "practice");
    EXPECT_TRUE(IsThrough());

    // Empties the list in memory first, so that servers found afterwards can only come from what
    // was stored.
    const auto fail = [&](const char* action) {
        ServerList::Instance().ClearServerListInfo();
        web->Script("capplogin", {"", 503});
        guiManager::ShowWnd(eUIQVAccountType);
        SignIn::Instance()->Request_LoginAccount(action, "tester01", "practice");
    };
    // With the service down, a known account still gets in with the servers of the last time.
    fail("autologin");
    EXPECT_TRUE(IsThrough());
    for (const char* action : {"guestlogin", "deleteaccount"}) {  // must not look as if it had worked
        fail(action);
        EXPECT_EQ(Dialog(), guiManager::GetGameText(9000));
        EXPECT_EQ(ServerList::Instance().GetServerAmount(), 0u);
        Scenes::At(0)->Bind("Dialog(QVAccount)/Dialog")->SetActive(false);
    }
    // The failed requests left the window open over the login, where it would catch the tap.
    guiManager::HideWnd(eUIQVAccountType);
    Tap("Window(Login)/Button(Start)");  // without servers it leads to signing in
    EXPECT_TRUE(IsSeen("Page(SignIn)"));
}

TEST_F(WindowsTest, AChineseRegionAsksForPhoneAndAge) {
    // Must come before SignIn(), whose question for the region learns of it.
    web->SetChinese(true);
    SignIn();
    EXPECT_TRUE(IsSeen("Page(Phone)"));
    Write("Input(Phone)", "138 0000 0000");
    Tap("Page(Phone)/Button(SMS)");
    const auto asked = [] { return web->Requests("capplogin"); };
    EXPECT_TRUE(Within(2, [&] { return !asked().empty() && asked().back().at("action") == "phoneregister"; }));
    // The button stays locked after sending, so that no second message is asked for at once.
    EXPECT_FALSE(Scenes::At(0)->Bind<Button>("Button(SMS)")->IsInteractable());
    EXPECT_EQ(asked().back().at("openid"), "13800000000");
    // Scripted only after "phoneregister" has gone out, as that request would have taken this
    // answer. The birthday 0 means that the age is still unknown and leads to the page for the
    // real name.
    web->Script("capplogin", PracticeWeb::Wrap({{"result", "success"}, {"serverlist", ""}, {"servertime", 1'700'000'000},
                                 {"rolelist", Json::array()}, {"account", "phone001"}, {"password", "practice"}, {"brithday", 0}}));
    Write("Input(SMS)", "1234 ");
    Tap("Page(Phone)/Button(Login)");
    Tap("Page(Terms)/Button(Ok)");
    EXPECT_TRUE(Within(3, [] { return IsSeen("Page(RealName)"); }));
    EXPECT_FALSE(IsSeen("Dialog(QVAccount)/Dialog"));  // who signs in by phone needs no password

    // By the servertime above, in November 2023, the first is 13 years old and gets the page; the
    // second is 33 and the window closes, which the empty name stands for.
    for (const auto& [birthday, page] : {std::pair(20101010, "Page(Under18)"), {19900101, ""}}) {
        web->Script("cappanti", PracticeWeb::Wrap({{"result", "success"}, {"brithday", std::to_string(birthday)}}));
        SignIn::Instance()->RequestProtected18("phone001", "practice", "张三", "11010519900101001X", "");
        EXPECT_TRUE(Within(3, [&] { return *page ? IsSeen(page) : !IsSeen("Dialog(QVAccount)"); }));
        Scenes::At(0)->Bind("Page(Under18)")->SetActive(false);
    }
    web->SetChinese(false);
    // Start() does not set this value, so it is put back here for the tests that follow.
    StoredAccount::SetAnti(0);
    Preferences::DeleteAll();
}

// One player leaves, by the phone's account menu, and the next one comes.

static void LogOut() {
    // Which page comes depends on the region, so either will do.
    HostActivity::Tell("AccountLogout", "");
    EXPECT_TRUE(Within(10, [] { return IsSeen("Page(SignIn)") || IsSeen("Page(Phone)"); }));
}
static std::string Typed() {
    // All fields in one string: it is empty only when each of them is.
    std::string all;
    for (auto& input : Scenes::At(0)->Bind("Dialog(QVAccount)")->GetBelow<TextField>()) all += input->Text();
    return all;
}

TEST_F(WindowsTest, TheNextPlayerFindsNothingOfTheLastOne) {
    SignIn();
    Tap("Small/Button(Account)");
    Write("Input(Account)", "tester01");
    Write("Input(Password)", "practice");
    Tap("Page(Account)/Button(Login)");
    EXPECT_TRUE(IsThrough());
    // The password must leave its field as soon as the sign-in is through, not only at logging
    // out.
    EXPECT_EQ(Typed().find("practice"), std::string::npos);
    for (const char* input : {"Input(Name)", "Input(PeopleId)", "Input(Phone)", "Input(SMS)", "Input(Forget)"}) Write(input, "his own");

    guiManager::Open(eDlgCommon, eCommonTip_actionKickOtherLogin);  // whose end is the game's
    WebAnswer login = PracticeWeb::Wrap({{"result", "success"}, {"serverlist", ""}, {"servertime", 1}, {"rolelist", Json::array()},
        {"account", "tester01"}, {"password", "practice"}});
    login.delay = 2;  // comes when he has left
    web->Script("capplogin", login);
    SignIn::Instance()->Request_LoginAccount("login", "tester01", "practice");
    // Lets the request go out before he leaves; otherwise there would be no late answer to test.
    Within(.2, [] { return false; });
    LogOut();
    // Logging out closes the open dialog too, and that must not count as its button, which ends
    // the game.
    EXPECT_TRUE(Application::IsRunning());
    EXPECT_EQ(Typed(), "");
    // Watches for four seconds, longer than the answer's delay of two, so the late success has
    // arrived and must not have stored the account.
    EXPECT_FALSE(Within(4, [] { return Preferences::Has("QVGAME_ZELPH_ACCOUNT"); }));
    EXPECT_TRUE(IsSeen("Page(SignIn)"));
}

TEST_F(WindowsTest, ADistributorIsAskedAgainAfterARefusal) {
    std::vector<std::string> asked;
    HostActivity::Answer("IsChinaChannel", [](auto&) { return "1"; });
    // Notes each call for the distributor's window; the empty string is what the game gets back.
    HostActivity::Answer("ChinaChannelShowAccountWnd", [&](auto& texts) { return asked.push_back(texts.at(0)), ""; });
    Settings::Set("web.china", web->Root());
    web->Script("capplogin", PracticeWeb::Wrap({{"result", "error"}, {"message", "register failed"}}));
    HostActivity::Tell("AccountSwitch", "distributor-8");
    EXPECT_EQ(Dialog(), guiManager::GetGameText(9005));
    EXPECT_TRUE(Within(10, [] { return IsSeen("Window(Login)") && !IsSeen("Window(Loading)"); }));
    // The message has to be read first; the distributor's window is asked for only when it is
    // closed.
    EXPECT_TRUE(asked.empty());
    Tap("Dialog(QVAccount)/Dialog/Button(Ok)");
    EXPECT_EQ(asked.size(), 1u);
    EXPECT_FALSE(IsSeen("Page(SignIn)") || IsSeen("Page(Phone)"));
    Tap("Window(Login)/Button(Start)");
    // Once after the message and once more by the start button, both times with the same text.
    EXPECT_EQ(asked, std::vector<std::string>(2, "1"));

    const size_t before = web->Requests("capplogin").size();
    const std::string device = StoredAccount::GetUUID();
    HostActivity::Tell("OnPlatformLoginSuccess", "");  // all who have no key would be one player
    // Time in which a request could go out; without it the count below would prove nothing.
    Within(.3, [] { return false; });
    EXPECT_EQ(StoredAccount::GetUUID(), device);
    EXPECT_EQ(web->Requests("capplogin").size(), before);
    // The host's answers outlast the test, and SetUp does not set them back.
    HostActivity::Answer("IsChinaChannel", [](auto&) { return ""; });
}

TEST_F(WindowsTest, ARegionThatMovedIsFoundAgain) {
    for (const char* old : {"http://127.0.0.1:1", "http://old.example.com"}) {
        StoredAccount::SetUrlRoot(old);
        StoredAccount::SaveAccount("tester01", "practice");
        guiManager::MakeAnew();
        guiManager::ShowWnd(eUILoginType);
        // Nothing listens at the first address, so a message comes, and the new root is found
        // while it is open. The second must go through without any message or tap.
        if (old == std::string_view("http://127.0.0.1:1")) {
            EXPECT_EQ(Dialog(), guiManager::GetGameText(9000));
            EXPECT_TRUE(Within(3, [] { return StoredAccount::GetUrlRoot() == web->Root(); }));
            Tap("Dialog(QVAccount)/Dialog/Button(Ok)");
        }
        EXPECT_TRUE(IsThrough()) << old;
        // The next round must find neither servers nor an account of this one, or it could pass
        // without signing in.
        ServerList::Instance().ClearServerListInfo();
        Preferences::DeleteAll();
    }
}

TEST_F(WindowsTest, AFailureCostsNobodyTheAccountThatHeHas) {
    for (const WebAnswer& answer : {WebAnswer{"<html>"}, PracticeWeb::Wrap({{"result", "error"}, {"message", "ip too more"}})}) {
        // The root is given, so the scripted answer meets the sign-in with the stored account.
        StoredAccount::SetUrlRoot(web->Root());
        StoredAccount::SaveAccount("tester01", "practice");
        ServerList::Instance().ClearServerListInfo();
        web->Script("capplogin", answer);
        guiManager::MakeAnew();
        guiManager::ShowWnd(eUILoginType);
        EXPECT_NE(Dialog(), "");
        Tap("Dialog(QVAccount)/Dialog/Button(Ok)");
        EXPECT_FALSE(IsSeen("Page(SignIn)"));  // where a guest would get a new account
        // The scripted answer is used up, so the stored account now gets a true one. The list was
        // emptied, so the servers can only come from this second try.
        Tap("Window(Login)/Button(Start)");
        EXPECT_TRUE(IsThrough());
    }
}

TEST_F(WindowsTest, StartWithoutServersAsksOnceAndShowsIt) {
    // The first answer succeeds without any server, which closes the window; the second never
    // comes, so the loading sign stays for the checks.
    web->Script("capplogin",
        PracticeWeb::Wrap({{"result", "success"}, {"serverlist", ""}, {"servertime", 1}, {"rolelist", Json::array()}, {"account", ""}}));
    web->Script("capplogin", {.body = "", .isNever = true});
    StoredAccount::SetUrlRoot(web->Root());
    StoredAccount::SaveAccount("tester01", "practice");
    SignIn();
    EXPECT_TRUE(Within(3, [] { return !IsSeen("Dialog(QVAccount)"); }));
    const size_t before = web->Requests("capplogin").size();
    Tap("Window(Login)/Button(Start)");
    EXPECT_TRUE(IsSeen("Dialog(QVAccount)/Loading"));
    EXPECT_TRUE(Within(5, [&] { return web->Requests("capplogin").size() > before; }));
    Within(.6, [] { return false; });
    // Not Tap(), which expects a hit: here the loading sign must catch the finger, or a second
    // request would follow.
    EXPECT_FALSE(Input::Tap("Window(Login)/Button(Start)"));
    EXPECT_EQ(web->Requests("capplogin").size(), before + 1);
}

TEST_F(WindowsTest, WhoseAccountIsNotDeletedKeepsHisServers) {
    StoredAccount::SetUrlRoot(web->Root());
    SignIn::Instance()->Request_LoginAccount("login", "tester01", "practice");
    EXPECT_TRUE(Within(3, [] { return ServerList::Instance().GetServerAmount() > 0; }));
    // A refusal, a failed service and an unreadable page: after none of them is the account known
    // to be deleted, so its servers must stay in the list.
    for (const WebAnswer& answer :
        {PracticeWeb::Wrap({{"result", "error"}, {"message", "later"}}), WebAnswer{"", 503}, WebAnswer{"<html>"}}) {
        web->Script("capplogin", answer);
        SignIn::Instance()->Request_LoginAccount("deleteaccount", "tester01", "practice");
        EXPECT_NE(Dialog(), "");
        EXPECT_GT(ServerList::Instance().GetServerAmount(), 0u);
        Scenes::At(0)->Bind("Dialog(QVAccount)/Dialog")->SetActive(false);
    }
}

TEST(AccountRules, TellGoodEntriesFromBadOnes) {
    for (const char* mail : {"ann@mail.com", "a.b-c_d@sub.mail.co", "x@[10.0.0.1]", "x@1.2.3.4"}) EXPECT_TRUE(IsMailAddress(mail)) << mail;
    // The last part of a name may be neither one letter nor as long as "community", and an address
    // in brackets needs all four numbers.
    for (const char* none : {"", "ann", "ann@mail", "ann@.com", "@mail.com", "ann@mail..com", "ann@mail.c", "ann@mail.community",
             "a b@mail.com", "a@b@mail.com", "x@[10.0.1]"})
        EXPECT_FALSE(IsMailAddress(none)) << none;
    // A good number has eleven digits and begins with 1, but not with 12.
    for (const auto& [number, isGood] :
        {std::pair("13800000000", true), {"12800000000", false}, {"1380000000", false}, {"1380000000x", false}, {"23800000000", false}})
        EXPECT_EQ(IsPhoneNumber(number), isGood) << number;
    // Identity numbers have 18 places, of which the last may be X, or 15 in the older form; 16 are
    // refused.
    for (const auto& [number, isGood] : {std::pair("110105199001010011", true), {"110105900101001", true}, {"11010519900101001X", true},
             {"1101051990010100", false}, {"", false}})
        EXPECT_EQ(IsIdentityNumber(number), isGood) << number;
    // Line breaks go wherever they stand, while TypedWord below cuts only the ends and keeps the
    // blank in "Ann Lee".
    EXPECT_EQ(Typed("ab\r\nc\r\n"), "abc");
    for (const auto& [typed, word] : {std::pair(" Ann Lee ", "Ann Lee"), {"Ann\r\n", "Ann"}, {"  ", ""}}) EXPECT_EQ(TypedWord(typed), word);
    constexpr uint32_t noon = 1'700'049'600;  // 15 November 2023, 20:00 there
    // The day itself counts: who was born on 15 November 2005 is 18 on this date, and who was born
    // a day later is still 17.
    EXPECT_EQ(AgeOn(noon, 20051115), 18u);
    EXPECT_EQ(AgeOn(noon, 20051116), 17u);
    // A birthday still to come gives a number below zero, which is huge when compared as unsigned.
    EXPECT_GT(AgeOn(noon, 20240101), 1000u);
}

TEST_F(WindowsTest, WhoLogsOutWhileTheGameConnectsFindsNoMaskOverTheLogin) {
    guiManager::GetWnd<guiScreenTip>()->ShowLoadingMask(true, true);
    HostActivity::Tell("AccountLogout", "");  // the phone's menu lies above the mask
    EXPECT_TRUE(Within(10, [] { return IsSeen("Page(SignIn)"); }));
    // The mask has a window of its own, and IsSeen() doesn't notice what lies above a page, so its
    // absence is checked separately.
    EXPECT_FALSE(IsSeen("Window(ScreenTip)/image(loading)"));
}
