/*
 * Choosing a tab asks for an update of the window, and an update fills just the selected page
 * before it renews the red points. Pages that are hidden are still asked whether something is due.
 */
#include "uiPage.h"
#include "Managers.h"

namespace game {

void uiPagesWnd::OnLoad() {
    _tabs->OnSelect([this](int) { UpdateUIInfo(); });
}

void uiPagesWnd::ShowPage(int page, uint, uint) { _tabs->Select(page); }

void uiPagesWnd::OnUpdateUI() {
    if (!Me()) return;
    // A tab may have no page, so the index is checked before use.
    if (Has(_arrPage, _tabs->GetSelected())) _arrPage[size_t(_tabs->GetSelected())]->UpdatePage();
    UpdateHelpRedPoint();
}

bool uiPagesWnd::IsRedPointLogic(uint index) {
    if (!Me()) return false;
    if (index == AnyRedPoint) return std::ranges::any_of(_arrPage, [](const auto& page) { return page->IsDue(); });
    return Has(_arrPage, index) && _arrPage[index]->IsDue();
}

void uiPagesWnd::UpdateHelpRedPoint() {
    if (!IsActive()) return;
    _tabs->ShowRedPoints([this](int tab) { return IsRedPointLogic(uint(tab)); });
    if (Me() && Has(_arrPage, _tabs->GetSelected())) _arrPage[size_t(_tabs->GetSelected())]->UpdateRedPoints();
}

}
