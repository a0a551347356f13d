// A player who taps whatever he sees, while links are lost and days go by.
#include "../record_bytes.h"
#include "engine/device.h"
#include "net/GameRounds.h"
#include "played.h"
#include "ui/framework/Hero.h"
#include <random>

namespace game {

struct AnyTaps : Played {
    // Later children lie above earlier ones, so the search runs from the end and stops at the
    // first active window. Screen tips and help are passed over. If nothing else is open, the
    // fight screen is shown, so there is a window to tap in any case.
    static Ref<SceneObject> Top() {
        const auto windows = guiManager::Instance()->Object()->Children();
        for (size_t i = windows.size(); i--;)
            if (const auto wnd = windows[i]->Get<uiGameWnd>();
                wnd && wnd->IsActive() && wnd->GetUIType() != eDlgScreenTip && wnd->GetUIType() != eDlgHelp)
                return windows[i];
        guiManager::ShowWnd(eUIFight);
        return guiManager::GetWnd(eUIFight)->Object();
    }
    static Session* Here() { return server->Sessions().empty() ? nullptr : server->Sessions()[0]; }
    // False as well while either side has no hero or the session is not playing, so it can be
    // asked in the middle of a reconnect.
    static bool IsSame() { return Hero() && Here() && Here()->isPlaying && Bytes(*Hero(), false) == Bytes(Here()->Hero(), false); }
    static void Tap(Ref<SceneObject> window, uint draw) {
        std::vector<Ref<SceneObject>> all;
        for (const auto& control : window->GetBelow<Control>(Inactive::Skip))
            if (const std::string& name = control->Object()->Name();
                control->IsInteractable() && name != "Button(Exit)" && name != "Button(Account)" && name != "Button(Service)")
                all.push_back(control->Object());
        const Ref<uiGameWnd> wnd = window->Get<uiGameWnd>();
        const bool canClose = wnd->GetUIType() != eUIFight && wnd->GetUIType() != eDlgReconnect;  // else there is no button for it
        // One draw decides both things: its remainder by 12 whether to close, one time in twelve,
        // and its quotient which control to tap. 30 leaves 6 and taps number 30 / 12 = 2, the
        // third of three or more.
        if (!all.empty() && draw % 12) Input::Tap(all[draw / 12 % all.size()]->Position());
        else if (canClose) wnd->OnClickClose();
    }
};

TEST_F(AnyTaps, LeaveTheSameAccountOnBothSides) {
    std::mt19937 random(7);
    accounts->AddDevice("tester01", StoredAccount::GetUUID());  // or the web refuses what his client takes as done
    for (int i = 0; i < 700; ++i) {
        guiManager::GetWnd(eDlgScreenTip)->Find("image(Recommend)")->SetActive(false);  // its picture is never taken here
        // Of 40 events one cuts the link, one moves the server's clock on by a day, and the other
        // 38 are taps. The two rare ones get more time to take effect.
        const uint event = uint(random() % 40);
        if (event == 0 && Here()) Here()->connection.Close();
        else if (event == 1) server->SetClock(server->Now() + 86400);
        else Tap(Top(), uint(random()));
        Pass(event > 1 ? 4 : 30);
    }
    // The last taps may have left the link down or a report unsent. Both sides get up to 50 rounds
    // to agree, and each round confirms the reconnect window if it is open.
    for (int i = 0; i < 50 && !IsSame(); ++i) {
        if (guiManager::IsOpen(eDlgReconnect)) Input::Tap("Dialog(Reconnect)/Button (Confrim)");
        GameRounds::Instance().TellKills();
        Pass(10);
    }
    ASSERT_TRUE(IsSame());
    EXPECT_EQ(Hero()->GetCurrentPower(), Here()->Player().uPower);
}

}
