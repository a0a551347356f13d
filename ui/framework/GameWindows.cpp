#include "GameWindows.h"
#include "guiManager.h"

namespace game {

void GameWindows::ShowTip(const std::string& text, Color color) { guiManager::ShowTip(color, text); }
void GameWindows::ShowWnd(uint window, bool show) { guiManager::ShowWnd(eUIGameWndType(window), show); }
void GameWindows::Open(uint window, int page, uint a, uint b) { guiManager::Open(eUIGameWndType(window), page, a, b); }
void GameWindows::ShowPage(uint window, int page) {
    if (const auto wnd = guiManager::GetWnd(eUIGameWndType(window))) wnd->ShowPage(page, 0, 0);
}

Ref<SceneObject> GameWindows::GetBossNameControls() {
    const auto screen = guiManager::GetWnd(eUIFight);
    if (!screen) return {};
    return screen->Object()->FindBelow("BossShowInfo");
}

}
