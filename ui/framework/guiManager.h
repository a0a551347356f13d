#pragma once
// Owner of all windows: shows and hides them by number, and does what all of them need.
#include "uiGameWnd.h"
#include <array>

namespace game {

class guiManager : public SceneSingleton<guiManager> {
public:
    static void ShowWnd(eUIGameWndType type, bool bShow = true);
    static void HideWnd(eUIGameWndType type) { ShowWnd(type, false); }
    static void Open(eUIGameWndType type, int page = 0, uint a = 0, uint b = 0);  // ShowWnd, then its ShowPage
    static void HideAllSystemWnd();  // all but login, role choice, main screen and what lies over every window
    static void HideAllWnd();        // the main screen too
    static Ref<uiGameWnd> GetWnd(eUIGameWndType type);
    template <class T> static Ref<T> GetWnd();  // the window of that class: GetWnd<guiMail>()
    static bool isOnlyFightingShow();
    static void UpdateFullWndRender();  // the terrain is not drawn behind a window that covers the screen

    static void ShowTip(Color color, std::string_view tip);  // a line for two seconds: Red for refusals, Green for hints
    static void OnEquipmentSlotLess();                       // the bag is nearly full
    static std::string GetTimeTextByPass(int seconds);       // the date so many seconds ago, as the device writes it

    void Initialize();  // the data package is open
    void SwitchLanguage();

private:
    std::array<Ref<uiGameWnd>, eUITypeMAX> _arrWnd;
};

template <class T> Ref<T> guiManager::GetWnd() {
    if (const auto manager = Instance())
        for (auto& wnd : manager->_arrWnd)
            if (Ref<T> wanted = wnd ? wnd->template Get<T>() : nullptr) return wanted;
    return {};
}

}
