#include "Gamer.h"
#include "net/GameKernel.h"

using namespace game;

static bool HasRound() { return GameKernel::Instance().HasHero() && bool(GameKernel::Instance()._stGameRoundInfo); }

static void SignInAsGuest(Gamer& gamer) {
    gamer.Tap("Page(SignIn)/Toggle(Agree)");
    gamer.Tap("Page(SignIn)/Main/Button(GUEST)");
    gamer.Tap("Dialog(QVAccount)/Dialog/Button(Ok)");  // his account is shown once
}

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
        gamer.Picture("06_create");
        CreateHero(gamer, "Ada");
        gamer.Until("the first round", HasRound);
        gamer.Picture("07_entering");
    });
    device.Play([](Gamer& gamer) {  // his account is stored
        gamer.Tap("Window(Login)/Button(Start)");
        gamer.See("Page(Select)/RoleList/Cell 2");
        gamer.Picture("08_roles");
        gamer.Tap("Page(Select)/RoleList/Cell 1");
        gamer.Wait(1);
        gamer.Picture("09_role");
        gamer.Tap("Page(Select)/Button(Enter)");
        gamer.Until("the round", HasRound);
    });
}
