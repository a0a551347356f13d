/*
 * Keeps a row of toggles, tells the owner which one went on, and locks those that can't be used
 * yet. A uiTab is open only if it has no reason against it and its system, if it names one, is
 * open. uiTabs works by place in the row and passes reasons on to the uiTab beside the toggle.
 */
#include "uiTabs.h"
#include "app/Pace.h"
#include "app/Row.h"
#include "data/eLockType.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include "guiManager.h"
#include "uiColorSelecter.h"

namespace game {

static Registered<uiTab, uiTabs> registered;

void uiTab::Describe(Class& c) { c.Field("lock", &uiTab::_eLock); }

void uiTab::OnLoad() {
    // Reads the toggle and not the argument, so the call at load paints the true state.
    const auto color = [this](bool) { _txt->Get<uiColorSelecter>()->ChangeColor(Get<Toggle>()->IsOn() ? 0 : 1); };
    Get<Toggle>()->OnChange(color);
    color(true);
    _btnLock->OnClick([this] {
        // A given reason goes before the system's lock and ends the tap.
        if (!_why.empty()) return guiManager::ShowTip(Red, _why);
        if (guiManager::CheckSystemOpen(eLockType(_eLock), true)) UpdateLock();
    });
}

void uiTab::UpdateLock() {
    const bool isOpen = _why.empty() && (_eLock < 0 || guiManager::CheckSystemOpen(eLockType(_eLock), false));
    Get<Toggle>()->SetInteractable(isOpen);
    _btnLock->SetActive(!isOpen);
}

void uiTab::OnFrame() {
    // A system may open while the tab is visible, so its lock is asked again at intervals.
    if (_eLock >= 0 && Each(.33)) UpdateLock();
}

void uiTabs::OnLoad() {
    for (size_t i = 0; i < _arrTab.size(); ++i)
        _arrTab[i]->OnChange([this, i](bool on) {
            // Toggles also report going off; that is dropped, so a switch calls the owner once.
            if (on && _onSelect) _onSelect(int(i));
        });
}

void uiTabs::Select(int idx) {
    // A place outside the row is ignored, which ShowTabs relies on when it finds none to show and
    // passes -1.
    if (Has(_arrTab, idx)) _arrTab[size_t(idx)]->SetOn(true);
}
int uiTabs::GetSelected() const {
    for (size_t i = 0; i < _arrTab.size(); ++i)
        if (_arrTab[i]->IsOn()) return int(i);
    return -1;
}

void uiTabs::ShowTabs(const std::function<bool(int)>& isShown) {
    int first = -1;
    for (int i = 0; i < int(_arrTab.size()); ++i) {
        _arrTab[size_t(i)]->SetActive(isShown(i));
        if (first < 0 && isShown(i)) first = i;
    }
    if (!Has(_arrTab, GetSelected()) || !_arrTab[size_t(GetSelected())]->IsActive()) Select(first);
}

void uiTabs::Close(int idx, const std::string& why) { _arrTab[size_t(idx)]->Get<uiTab>()->Close(why); }

void uiTabs::ShowRedPoints(const std::function<bool(int)>& isDue) {
    for (size_t i = 0; i < _arrTab.size(); ++i) _arrTab[i]->Find("red")->SetActive(isDue(int(i)));
}

}
