// The pages that a player meets only now and then: terms, a forgotten account, the legal name, the end of an account.
#include "Gamer.h"
#include "app/StoredAccount.h"
#include "engine/device.h"
#include "net/ServerList.h"
#include "ui/framework/guiManager.h"

using namespace game;

// Starts from the phone page, which is closed first to get to the small account button, and uses
// an account that the test must have added to the server before.
static void SignIn(Gamer& gamer) {
    gamer.Tap("Page(Phone)/Button(Close)");
    gamer.Tap("Page(SignIn)/Small/Button(Account)");
    gamer.Write("Page(Account)/Input(Account)", "winterking");
    gamer.Write("Page(Account)/Input(Password)", "greyford1");
    gamer.Tap("Page(Account)/Button(Login)");
}

static constexpr std::string_view Ok = "Dialog(QVAccount)/Dialog/Button(Ok)";

// The three runs share one Device, so what the first leaves behind is what the others find: it
// ends with the account given up, the second checks that the account is gone, and the third that
// the sign-in page stays.
TEST(Playthrough, FromTheTermsToTheEndOfAnAccount) {
    Device device;
    device.Play([](Gamer& gamer) {
        gamer.Tap("Page(SignIn)/Small/Button(Account)");
        gamer.Picture("page_1_account");
        gamer.Tap("Page(Account)/Button(Forget)");
        gamer.Picture("page_2_forgotten");
        gamer.Write("Page(Forget)/Input(Forget)", "nobody@example.com");
        gamer.Tap("Page(Forget)/Button(Get)");
        gamer.See(Ok);
        gamer.Picture("page_3_unknown");
        gamer.Tap(Ok);
        gamer.Tap("Page(Forget)/Button(Cancel)");

        gamer.Tap("Page(SignIn)/Main/Button(GUEST)");  // without having agreed
        gamer.See("Page(Terms)");
        gamer.Picture("page_4_terms");
        // Agreeing carries on with the guest sign-in that was held back: the dialog tapped next
        // comes without GUEST being pressed again.
        gamer.Tap("Page(Terms)/Button(Ok)");
        gamer.Tap(Ok);
        gamer.Tap("Window(Login)/Button(Service)");
        gamer.Picture("page_5_support");
        gamer.Tap("image(Service)/Button(Close)");

        gamer.Tap("Window(Login)/Button(Account)");
        gamer.Picture("page_6_signed_in");
        gamer.Tap("Page(Info)/Button(Show)");
        gamer.Tap("image(account)/Button(Show)");
        // The guest never typed a password, so the test takes it from the store. The text on the
        // page may hold more than the password, hence a search and no comparison.
        std::string account, password;
        StoredAccount::GetAccount(account, password);
        EXPECT_NE(gamer.Read("image(account)/text(AccountPassword)").find(password), std::string::npos);
        gamer.Picture("page_6_password");
        gamer.Tap("image(account)/Button (Close)");
        gamer.Tap("Window(Login)/Button(Account)");
        gamer.Tap("Page(Info)/Button(Unregister)");
        gamer.Picture("page_7_warning");
        gamer.Tap(Ok);
        // The first press brought the warning, these are the second to ninth, and the tenth below
        // sets off the end of the account.
        for (int press = 2; press <= 9; ++press) gamer.Tap("Page(Info)/Button(Unregister)");
        gamer.Picture("page_8_last_press");
        gamer.Tap("Page(Info)/Button(Unregister)");
        gamer.Wait(60);  // or until it ends, once the service has answered
        EXPECT_FALSE(Application::IsRunning());
    });
    device.Play([](Gamer& gamer) {
        gamer.See("Page(SignIn)");  // as on a new device
        EXPECT_FALSE(Preferences::Has("QVGAME_ZELPH_ACCOUNT"));
    });
    device.Play([](Gamer& gamer) {  // the region is known by now: nothing has to be asked first
        gamer.See("Page(SignIn)");
        // See is content as soon as the page is there, so the second look catches another page
        // that takes its place a moment later.
        gamer.Wait(1);
        EXPECT_TRUE(gamer.Sees("Page(SignIn)"));
    });
}

TEST(Playthrough, AChineseRegionAsksWhoPlays) {
    Device device;
    device.Play([](Gamer& gamer) {
        gamer.web.SetChinese(true);
        gamer.server.Players().Add("winterking", "greyford1");
        gamer.See("Page(Phone)");
        gamer.Picture("region_1_phone");
        gamer.Write("Page(Phone)/Input(Phone)", "138 0000 0000");
        gamer.Tap("Page(Phone)/Button(SMS)");
        gamer.Wait(1);
        gamer.Picture("region_2_code_sent");
        SignIn(gamer);
        gamer.See("Page(RealName)");
        // A logout told by the host while the legal name is being asked for has to lead back to
        // the phone page.
        HostActivity::Tell("AccountLogout", "");
        gamer.See("Page(Phone)");
        EXPECT_FALSE(gamer.Sees("Page(RealName)"));  // whoever comes next has his own name

        SignIn(gamer);
        gamer.See("Page(RealName)");
        gamer.Picture("region_3_legal_name");
        gamer.Tap("Page(RealName)/Button(Service)");
        gamer.See("Dialog(QVAccount)/text(Tip)");
        gamer.Picture("region_6_support");
        gamer.Write("Page(RealName)/Input(Name)", "张三");
        // This is not accepted: the page stays, and the same field is filled again with a longer
        // number, which leads to the page for minors.
        gamer.Write("Page(RealName)/Input(PeopleId)", "123");
        gamer.Tap("Page(RealName)/Button(Ok)");
        gamer.Picture("region_4_no_number");
        gamer.Write("Page(RealName)/Input(PeopleId)", "110105201501010010");
        gamer.Tap("Page(RealName)/Button(Ok)");
        gamer.See("Page(Under18)");
        gamer.Picture("region_5_minor");
        gamer.Tap("Page(Under18)/Button(Quit)");
        EXPECT_FALSE(Application::IsRunning());
    });
}

TEST(Playthrough, ADistributorSignsThePlayerIn) {
    Device device;
    device.Play([](Gamer& gamer) {
        std::string page;
        HostActivity::Answer("IsChinaChannel", [](auto&) { return "1"; });
        // Keeps the first text of each call in page and, through the comma, answers with an empty
        // string. The game asks for 1 on its own at the start and for 2 when Account is tapped
        // once signed in.
        HostActivity::Answer("ChinaChannelShowAccountWnd", [&](auto& texts) { return page = texts.at(0), ""; });
        gamer.See("Window(Login)/Button(Start)");
        gamer.Picture("channel_1_waiting");
        EXPECT_EQ(page, "1");
        HostActivity::Tell("OnPlatformLoginSuccess", "distributor-7");
        gamer.Until("the servers", [] { return ServerList::Instance().GetServerAmount() > 0; });
        gamer.Picture("channel_2_signed_in");
        gamer.Tap("Window(Login)/Button(Account)");
        EXPECT_EQ(page, "2");
        gamer.Tap("Window(Login)/Button(Start)");
        gamer.See("Page(Create)");
    });
}
