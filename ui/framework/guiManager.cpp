#include "guiManager.h"

namespace game {

static Registered<guiManager> registered;

Ref<uiGameWnd> guiManager::GetWnd(eUIGameWndType type) {
    return IsCreate() && Has(Instance()->_arrWnd, int(type)) ? Instance()->_arrWnd[type] : nullptr;
}

void guiManager::ShowWnd(eUIGameWndType type, bool bShow) {
    if (const auto wnd = GetWnd(type)) bShow ? wnd->Show() : wnd->Hide();
    UpdateFullWndRender();
}

void guiManager::Open(eUIGameWndType type, int page, uint a, uint b) {
    ShowWnd(type);
    if (const auto wnd = GetWnd(type)) wnd->ShowPage(page, a, b);
}

void guiManager::HideAllSystemWnd() {}
void guiManager::HideAllWnd() {}
bool guiManager::isOnlyFightingShow() { return true; }
void guiManager::UpdateFullWndRender() {}
void guiManager::ShowTip(Color, std::string_view tip) { Log::Info(tip); }
void guiManager::OnEquipmentSlotLess() {}
std::string guiManager::GetTimeTextByPass(int seconds) { return Clock::ShortDate(Clock::UnixTime() - seconds); }
void guiManager::Initialize() {}
void guiManager::SwitchLanguage() {}

}
