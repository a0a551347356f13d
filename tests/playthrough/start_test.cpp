/*
 * Starts the game with its data and without it. The first test goes twice through the start on one
 * device, for the time it takes and for its pictures; the second must end with a readable message
 * and a game that has stopped running.
 */
#include "Gamer.h"
#include "data/DataManager.h"
#include "engine/device.h"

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

TEST(Playthrough, WithoutItsDataTheGameSaysSoAndCanBeLeft) {
    Device device;
    device.Play([](Gamer& gamer) {
        DataManager::programFolder = "nowhere";
        EXPECT_EQ(gamer.Read("damage"), "The game's files are damaged. Please install it again.");
        gamer.Picture("03_damaged");
        gamer.Tap("damage/leave");
        EXPECT_FALSE(Application::IsRunning());
    });
}
