#include "Gamer.h"
#include "world/GameMapManager.h"

using namespace game;

TEST(Playthrough, TheHeroWalksTheRoad) {
    Device device;
    device.Play([](Gamer& gamer) {
        gamer.EnterAsNewcomer();
        gamer.Picture("road_1_begin");
        gamer.Wait(3);
        gamer.Picture("road_2_later");
    });
}
