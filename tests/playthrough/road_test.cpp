#include "Gamer.h"
#include "net/GameKernel.h"
#include "world/GameMapManager.h"

using namespace game;

static _stPlayerData& Record() { return *Player::Self()->GetPlayerData(); }

TEST(Playthrough, TheHeroWalksTheRoad) {
    Device device;
    device.Play([](Gamer& gamer) {
        gamer.EnterAsNewcomer();
        gamer.Picture("road_1_begin");
        gamer.Until("the first coins", [] { return Record().uCoin > 500; });
        gamer.Picture("road_2_fight");
        gamer.Tap("Window(Fight)/Button(Boss)");
        gamer.Wait(1);
        gamer.Picture("road_3_boss");
        gamer.Wait(1);
        gamer.Picture("road_4_boss");
        gamer.Wait(1);
        gamer.Picture("road_5_boss");
        gamer.Until("the next level", [] { return Record().uMapLevel == 2; }, 90);
        gamer.StandOnTheRoad();
        gamer.Picture("road_6_level_2");
    });
}
