/*
 * Takes a player through signing in, making a hero, losing the link, logging out and leaving, by
 * tapping what is on the screen and waiting for what each step brings. Each test makes its own
 * Device, and two runs on the same one share what is stored, which is how the guest is known when
 * he comes back. The helpers only write and tap, so the test that calls them has to wait for the
 * outcome with See or Until. HasRound is the usual sign that a hero has entered the world.
 */
#include "Gamer.h"
#include "engine/device.h"
#include "engine/widgets.h"
#include "net/Enumerations.h"
#include "net/GameKernel.h"
#include "net/GameRounds.h"
#include "net/actions/Link.h"

using namespace game;

static bool HasRound() { return GameKernel::Instance().HasHero() && bool(GameRounds::Instance()._stGameRoundInfo); }

// Agrees first; without that the GUEST button leads to the terms page instead.
static void SignInAsGuest(Gamer& gamer) {
    gamer.Tap("Page(SignIn)/Toggle(Agree)");
    gamer.Tap("Page(SignIn)/Main/Button(GUEST)");
    gamer.Tap("Dialog(QVAccount)/Dialog/Button(Ok)");  // his account is shown once
}

// Does not wait for the outcome. A refused name leaves the page open, so this can be called again
// with another one, as a test below does.
static void CreateHero(Gamer& gamer, std::string_view name) {
    gamer.Write("Page(Create)/Input(RoleName)", name);
    gamer.Tap("Page(Create)/Button(New)");
}

TEST(Playthrough, ANewcomerPlaysAsAGuestAndComesBack) {
    Device device;
    device.Play([](Gamer& gamer) {
        gamer.See("Page(SignIn)");
        gamer.Picture("03_sign_in");
        SignInAsGuest(gamer);
        gamer.See("Window(Login)/Button(Start)");
        gamer.Picture("04_login");
        gamer.Tap("Window(Login)/Button(Server)");
        gamer.See("image(ServerList)/List");
        gamer.Wait(1);
        gamer.Picture("05_servers");
        gamer.Tap("image(ServerList)/Button(Close)");
        gamer.Tap("Window(Login)/Button(Start)");
        gamer.See("Page(Create)");
        gamer.Wait(1.5);  // until the camera has arrived
        gamer.Picture("06_create");
        CreateHero(gamer, "Ada");
        gamer.Until("the first round", HasRound);
        gamer.Picture("07_entering");
    });
    device.Play([](Gamer& gamer) {  // his account is stored
        gamer.AwaitServers();
        gamer.Tap("Window(Login)/Button(Server)");
        gamer.Wait(1);
        gamer.Picture("05_servers_with_hero");
        gamer.Tap("image(ServerList)/Button(Close)");
        gamer.Tap("Window(Login)/Button(Start)");
        gamer.See("Page(Select)/RoleList/Cell 2");
        gamer.Wait(1.5);
        gamer.Picture("08_roles");
        gamer.Tap("Page(Select)/RoleList/Cell 1");
        gamer.Wait(1);
        gamer.Picture("09_role");
        gamer.Tap("Page(Select)/Button(Enter)");
        gamer.Until("the round", HasRound);
    });
}

// Needs the account page to be open already. A wrong password leaves it open, so the next try only
// has to fill it in again.
static void SignIn(Gamer& gamer, std::string_view account, std::string_view password) {
    gamer.Write("Page(Account)/Input(Account)", account);
    gamer.Write("Page(Account)/Input(Password)", password);
    gamer.Tap("Page(Account)/Button(Login)");
}

TEST(Playthrough, AnOwnAccountAndWhatCanGoWrong) {
    Device device;
    device.Play([](Gamer& gamer) {
        gamer.server.Players().Add("winterking", "greyford1");
        gamer.Tap("Page(SignIn)/Toggle(Agree)");
        gamer.Tap("Page(SignIn)/Small/Button(Account)");
        SignIn(gamer, "winterking", "greyford2");
        gamer.See("Dialog(QVAccount)/Dialog/Button(Ok)");
        gamer.Picture("10_wrong_password");
        gamer.Tap("Dialog(QVAccount)/Dialog/Button(Ok)");
        SignIn(gamer, "winterking", "greyford1");
        gamer.Until("the login window alone", [&] { return !gamer.Sees("Dialog(QVAccount)"); });
        gamer.Tap("Window(Login)/Button(Start)");

        CreateHero(gamer, "A<b>");
        gamer.See("Window(ScreenTip)");
        gamer.Picture("11_refused_name");
        CreateHero(gamer, "Winter");
        gamer.Until("the first round", HasRound);

        gamer.server.Sessions().at(0)->connection.Close();
        gamer.See("Dialog(Reconnect)");
        gamer.Picture("12_lost_link");
        // Meant for the first try to reconnect, which ends in a refusal; the second press of the
        // same button is expected to get through.
        gamer.server.Script(MSG_CONNECT, [](Session& session) { session.Kick(actionKickWaitingMoment); });
        gamer.Tap("Dialog(Reconnect)/Button (Confrim)");
        gamer.See("Dialog(Common)");
        gamer.Picture("12_refused_when_back");
        gamer.Tap("Dialog(Common)/Button (Confrim)");
        gamer.Tap("Dialog(Reconnect)/Button (Confrim)");
        // HasRound alone could still be true from before the link was lost, so a session with a
        // role on the server is asked for too. The list is checked for being empty before its
        // first entry is read.
        gamer.Until("the round again", [&] { return !gamer.server.Sessions().empty() && gamer.server.Sessions()[0]->role && HasRound(); });

        HostActivity::Tell("AccountLogout", "");  // as the phone's account menu does
        gamer.See("Page(SignIn)");
        gamer.Picture("13_logged_out");
        EXPECT_FALSE(GameKernel::Instance().HasHero());
    });
}

TEST(Playthrough, TheWayBack) {
    Device device;
    device.Play([](Gamer& gamer) {
        SignInAsGuest(gamer);
        gamer.Tap("Window(Login)/Button(Start)");
        gamer.Tap("Window(SOCRole)/Button(Back)");
        gamer.See("Window(Login)/Button(Start)");
        gamer.Tap("Window(Login)/Button(Notice)");
        gamer.Wait(1);
        gamer.Picture("14_notice");
        // One press only brings a tip. Ending the program takes another soon after, so the loop
        // below presses up to 20 times with .1 between, about two seconds in all.
        Input::PressBack();
        gamer.See("Window(ScreenTip)");
        gamer.Picture("15_back_key");
        EXPECT_TRUE(Application::IsRunning());
        // Frames may take too long for the one before to count.
        for (int press = 0; press < 20 && Application::IsRunning(); ++press) Input::PressBack(), gamer.Wait(.1);
        EXPECT_FALSE(Application::IsRunning());
    });
}
