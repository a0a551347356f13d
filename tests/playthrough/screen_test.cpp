/*
 * Leads a newcomer past the first guide, into the town and back, and then through his settings to
 * a new name. The name is awaited on the server while the dialog is still open, and on the main
 * screen once it is closed.
 */
#include "Gamer.h"
#include "actors/Player.h"
#include "ui/framework/guiManager.h"

using namespace game;

// A newcomer's first minutes on the main screen: the hand of the first guide, the town, his settings.
TEST(Playthrough, TheMainScreenLeadsANewcomer) {
    Device device;
    device.Play([](Gamer& gamer) {
        gamer.EnterAsNewcomer();
        gamer.See("Window(Fight)/PVE(IDLE)");
        gamer.See("Window(Help)/Button(Hand)");
        gamer.Picture("screen_1_first_guide");
        gamer.Wait(5);
        gamer.Picture("screen_2_fight");
        gamer.Tap("Window(Fight)/Button (Home)");
        gamer.Wait(1);
        gamer.Picture("screen_3_town");
        gamer.Tap("Window(Fight)/Button (Fight)");
        gamer.Tap("Window(Fight)/Button(Setting)");
        gamer.Tap("Dialog(Setting)/Button(Name)");
        gamer.Write("Dialog(Setting)/Input(Name)", "Brona");
        gamer.Tap("Dialog(Setting)/Button(SaveName)");
        // The name has to travel to the server first, so a plain comparison right after the tap
        // could still find the old one.
        gamer.Until("the new name on the server", [&] { return gamer.server.Sessions().at(0)->Player().szName == "Brona"; });
        gamer.Picture("screen_4_settings");
        gamer.Tap("Dialog(Setting)/Button(Close)");
        gamer.Until("the new name on the screen", [&] { return gamer.Read("Window(Fight)/txtName") == "Brona"; });
    });
}
