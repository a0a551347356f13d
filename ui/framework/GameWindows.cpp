/*
 * Passes requests on to guiManager, casting plain window numbers to eUIGameWndType on the way.
 * Where a call first has to find a window, it does nothing or returns null if the manager has
 * none.
 */
#include "GameWindows.h"
#include "guiCommonTip.h"
#include "guiManager.h"

namespace game {

void GameWindows::ShowTip(const std::string& text, Color color) { guiManager::ShowTip(color, text); }
void GameWindows::ShowWnd(uint window, bool show) {
    // The guard holds for one case: hiding eDlgCommon while it is told by the server. Showing it,
    // or hiding another window, goes straight on.
    const auto dialog = guiManager::GetWnd<guiCommonTip>();
    // The end of a fight answers questions; this he has still to read.
    if (!show && window == eDlgCommon && dialog && dialog->IsToldByServer()) return;
    guiManager::ShowWnd(eUIGameWndType(window), show);
}
void GameWindows::Open(uint window, int page, uint a, uint b) { guiManager::Open(eUIGameWndType(window), page, a, b); }
void GameWindows::ShowPage(uint window, int page) {
    if (const auto wnd = guiManager::GetWnd(eUIGameWndType(window))) wnd->ShowPage(page, 0, 0);
}

// Null without the main screen, so callers have to check the result.
static Ref<SceneObject> OnMainScreen(std::string_view path) {
    const auto screen = guiManager::GetWnd(eUIFight);
    return screen ? screen->Bind<SceneObject>(path) : nullptr;
}
Ref<SceneObject> GameWindows::GetBossNameControls() { return OnMainScreen("BossShowInfo"); }
Ref<SceneObject> GameWindows::GetPosOfCoinDestination() { return OnMainScreen("image(coin)/image"); }
void GameWindows::ShowCoinEffect() {
    if (const auto screen = guiManager::GetWnd(eUIFight)) screen->Object()->Call("ShowCoinEffect");
}

}
