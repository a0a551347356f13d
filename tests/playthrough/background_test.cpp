// A phone puts the program away and brings it back at any moment, perhaps in another network.
#include "Gamer.h"
#include "engine/widgets.h"
#include "ui/framework/Hero.h"
#include "ui/framework/guiManager.h"
#include <SDL.h>
#include <ctime>

using namespace game;

static void Tell(uint32_t type) {
    SDL_Event event{};
    event.type = type;
    SDL_PushEvent(&event);
}

static void PutAway(Gamer& gamer) {
    SCOPED_TRACE(Clock::RealTime());
    Tell(SDL_APP_WILLENTERBACKGROUND), Tell(SDL_APP_DIDENTERBACKGROUND);
    EXPECT_TRUE(Engine::IsPaused());  // the system may not wait for another frame
    const unsigned frame = Clock::Frame();
    const double start = Clock::RealTime();
    const Operation picture = Screen::Capture("/dev/null");
    gamer.Until("the processor to rest", [&] {  // once the pictures are there that were on their way
        const std::clock_t before = std::clock();
        gamer.Wait(.5);
        return std::clock() - before < CLOCKS_PER_SEC / 10;
    }, 20);
    EXPECT_LE(Clock::Frame() - frame, 12 * (Clock::RealTime() - start) + 1);
    EXPECT_FALSE(picture.IsDone());  // nothing was drawn
    Tell(SDL_APP_WILLENTERFOREGROUND), Tell(SDL_APP_DIDENTERFOREGROUND);
    gamer.Wait(.1);
    EXPECT_FALSE(Engine::IsPaused());
}

static void Fight(Gamer& gamer) {
    const uint coins = Hero()->GetCoin();
    gamer.Until("a fight", [=] { return Hero()->GetCoin() > coins; });
}

TEST(Playthrough, WhoPutsThePhoneAwayGoesOnWhereHeWas) {
    Device device;
    device.Play([](Gamer& gamer) {
        gamer.See("LOGO");
        PutAway(gamer);
        gamer.See("Window(Loading)");
        PutAway(gamer);
        gamer.EnterAsNewcomer();
        gamer.Until("the first enemies", [] { return bool(Hero()->GetAttackTarget()); });
        PutAway(gamer);
        Fight(gamer);
        gamer.Picture("background_1_fight");

        guiManager::ShowWnd(eDlgRole);
        PutAway(gamer);
        gamer.Picture("background_2_window");
        EXPECT_TRUE(guiManager::IsOpen(eDlgRole));
        guiManager::HideWnd(eDlgRole);
        Fight(gamer);

        gamer.server.Sessions().at(0)->connection.Close();  // another network
        PutAway(gamer);
        gamer.See("Dialog(Reconnect)");
        PutAway(gamer);
        gamer.Tap("Dialog(Reconnect)/Button (Confrim)");
        PutAway(gamer);
        gamer.StandOnTheRoad();
        Fight(gamer);
        gamer.Picture("background_3_another_network");
    });
}
