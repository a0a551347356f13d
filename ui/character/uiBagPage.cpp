// Both bags in one grid, or one of them.
#include "actors/Account.h"
#include "actors/Gear.h"
#include "data/Pages.h"
#include "guiRole.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiSlots.h"

namespace game {

// The tabs choose a filter and the list shows what passes it. Choosing a tab redraws the page at
// once, and UpdatePage reads the chosen tab anew on each call, so no copy of the filter has to be
// kept in step.
class uiBagPage : public uiPage {
    void OnLoad() override {
        // The list goes back to its top before it is filled, since the new tab may have fewer rows
        // than the old one was scrolled to.
        _tabs->OnSelect([this](int) { _slots->Get<ListView>()->ScrollToTop(), UpdatePage(); });
        Bind<Button>("Button(Decompose)")->OnClick([] { guiManager::Open(eDlgCommon, eCommonDecompose); });
    }
    void UpdatePage() override;
    void UpdateRedPoints() override {
        _tabs->ShowRedPoints([](int tab) { return s_filters[tab] == eBagThings && HasThingsToUse(); });
    }
    bool IsDue() override {  // something better to wear lies in it
        return AnyBelow(eEquipTypeMax, [](uint place) { return bool(Mine().GetEquipBackpack().GetBetterEquipment(eMETNormal, place)); });
    }

    static constexpr uint s_filters[] = {eBagAll, eBagGear, eBagThings};  // by tab

    Ref<uiTabs> _tabs = Bind("Tab Filter");
    Ref<uiSlots> _slots = Bind("List");
    Ref<languageSwitch> _txtCap = Bind("text(Capacity)");
};

static Registered<uiBagPage> registered;

void uiBagPage::UpdatePage() {
    if (!Me()) return;
    // A negative selection counts as the first tab, so the index into s_filters never falls below
    // 0.
    const uint filter = At(s_filters, std::max(_tabs->GetSelected(), 0)), open = Me()->usEquipPkgExtendSize;
    const Items items = GetBagView(Mine(), filter);
    // The gear tab shows as many places as are open, the other tabs at least one page. More items
    // than that still get a place each: 53 pieces with 50 places open give 53.
    const int places = std::max(int(items.size()), filter == eBagGear ? int(open) : uiSlots::Page);
    // The callback holds its own copy of the items, so it does not lean on a local of this
    // function. Places past the end of the list get a null item.
    _slots->Show(places, [items](int idx, Ref<Button> btn) {
        const auto item = Has(items, idx) ? items[size_t(idx)] : nullptr;
        const Ref<uiGameWnd> wnd = guiManager::GetWnd(eDlgRole);
        wnd->UpdateItemSlot(btn, item, eSlotBetter);
        uiGameWnd::SetClick(btn, [wnd, item] { wnd->OnClickItem(item); });
    });
    _txtCap->FormatFill(Mine().GetEquipBackpack().GetItemAmount(), open);
}

}
