/*
 * Lets the server speak first and checks how the client's windows answer: a login streak with a
 * locked button, a death and its new round, and two kicks. After the first kick the hero
 * reconnects, and the expedition window, still open, must ask for its list a second time. The
 * second kick has to come last, because it ends the application.
 */
#include "Gamer.h"
#include "actors/Player.h"
#include "engine/device.h"
#include "engine/widgets.h"
#include "net/Enumerations.h"
#include "net/GameRounds.h"
#include "net/actions/Challenges.h"
#include "net/actions/Link.h"
#include "net/actions/Welfare.h"
#include "ui/framework/Hero.h"
#include "ui/framework/guiManager.h"

using namespace game;

TEST(Playthrough, TheServerTellsWhatItGivesAndWhenItIsOver) {
    Device device;
    device.Play([](Gamer& gamer) {
        Session& session = gamer.EnterAsNewcomer();
        session.SendAction(actionVipContinueLogin, 120, 0, 1);
        gamer.See("image(VipLoginReward)/Button(Welfare)");
        gamer.Wait(.5);
        gamer.Picture("dialogs_1_streak");
        gamer.Tap("image(VipLoginReward)/Button(Welfare)");  // which is locked for him
        gamer.Wait(.3);
        gamer.Picture("dialogs_2_locked");
        // Each try taps and then looks whether the message is gone, so taps that come too early do
        // no harm.
        gamer.Until("it is gone", [] { return Input::Tap({540, 100, 0}), !Gamer::Sees("Dialog(Common)"); });  // once he could read it

        // A copy, not a reference, as it is compared below with the value that replaces it.
        const auto round = GameRounds::Instance()._stGameRoundInfo;
        // Takes exactly what he has: 300 points less 300 leaves 0.
        Hero()->AddHp(-Hero()->GetHp());
        gamer.Tap("Dialog(Relive)/Button (Confrim)");
        EXPECT_FALSE(guiManager::IsOpen(eDlgRelive));
        gamer.Until("a new round", [&] { return GameRounds::Instance()._stGameRoundInfo != round; });
        guiManager::HideWnd(eDlgPet);

        guiManager::ShowWnd(eDlgExpedition);
        // Counted on the server's side: 1 after the window opens, 2 after the reconnect.
        const auto asked = [&] { return gamer.server.Count(MSG_WACTION, actionW2CExpeditionList); };
        gamer.Until("his group", [&] { return asked() == 1; });
        session.Kick(actionKickFeelTimeOver);
        gamer.See("Dialog(Common)/Button (Confrim)");
        gamer.Wait(1);
        gamer.Picture("dialogs_3_time_over");
        gamer.Tap("Dialog(Common)/Button (Confrim)");
        gamer.Tap("Dialog(Reconnect)/Button (Confrim)");
        gamer.Until("the way back", [] { return guiManager::IsOpen(eUICloud); });
        gamer.StandOnTheRoad();
        EXPECT_EQ(asked(), 2) << "the open window asks for what the lost link has emptied";
        guiManager::HideAllSystemWnd();

        // Looked up again, since the reference from the beginning belongs to the link that the
        // first kick ended.
        gamer.server.Sessions()[0]->Kick(actionKickOtherLogin);
        gamer.See("Dialog(Common)/Button (Close)");
        gamer.Wait(1);
        gamer.Picture("dialogs_4_other_login");
        gamer.Tap("Dialog(Common)/Button (Close)");
        gamer.Wait(60);  // or until it ends
        EXPECT_FALSE(Application::IsRunning());
    });
}
