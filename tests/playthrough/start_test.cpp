#include "Gamer.h"

using namespace game;

TEST(Playthrough, ShowsTheLogoThenTheWayIn) {
    Device device;
    device.Play([](Gamer& gamer) {
        gamer.See("LOGO");
        gamer.Picture("01_logo");
        gamer.See("Window(Loading)");
        gamer.Picture("02_loading");
    });
}
