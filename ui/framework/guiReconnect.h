#pragma once
// The link to the server is lost.
#include "uiGameWnd.h"

namespace game {

class guiReconnect : public uiGameWnd {
public:
    static void Reconnect();  // leaves an instanced fight, and enters with the last role again
    void ShowAfterReason();   // once the player has read why, if the server told him

private:
    void OnLoad() override {
        Bind<Button>("image(Widget)/Button (Confrim)")->OnClick([this] { OnClickReconnect(); });
    }
    void OnClickReconnect();
};

}
