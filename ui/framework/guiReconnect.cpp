#include "guiReconnect.h"
#include "Managers.h"
#include "guiCommonTip.h"
#include "guiManager.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

namespace game {

static Registered<guiReconnect> registered;

void guiReconnect::Reconnect() {
    if (GameMapManager::Instance()->IsInGameCopy()) GameActivityManager::Instance()->Stop();
    for (const auto above : {eDlgRelive, eDlgCommonShow}) guiManager::HideWnd(above);  // they would cover why the link fails
    Server().AutoReconnect();
}

void guiReconnect::ShowAfterReason() {
    Cancel(&guiReconnect::ShowAfterReason);  // the link and the road both notice the loss
    const auto dialog = guiManager::GetWnd<guiCommonTip>();
    if (!dialog || !Me()) return;  // the player has left
    if (!dialog->IsToldByServer()) return guiManager::ShowWnd(eDlgReconnect);
    guiManager::HideWnd(eUILoadingType);  // it would cover the reason, and waits for a server that is gone
    After(.2f, &guiReconnect::ShowAfterReason);
}

void guiReconnect::OnClickReconnect() {
    Reconnect();
    OnClickClose();
}

}
