#include "Gamer.h"

using namespace game;

TEST(Playthrough, ShowsTheLogoThenTheWayIn) {
    Device device;
    device.Play([](Gamer& gamer) {
        gamer.See("Window(Login)");
        std::cout << "login window after " << Clock::RealTime() << " s, of which 6 are fixed" << std::endl;
    });
    device.Play([](Gamer& gamer) {
        gamer.See("LOGO");
        gamer.Picture("01_logo");
        gamer.See("Window(Loading)");
        gamer.Picture("02_loading");
    });
}
