// What can be composed or exchanged: all gems, or the gear of one place of mount, wing or weapon.
#include "actors/Account.h"
#include "actors/Gear.h"
#include "data/AdvancedConfig.h"
#include "data/Pages.h"
#include "net/actions/Gear.h"
#include "net/actions/Growth.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/uiSlots.h"

namespace game {

// ShowPage stores which list is wanted and refreshes, and OnUpdateUI builds that list from the bag
// each time.
class guiCompose : public uiGameWnd {
    void ShowPage(int page, uint a, uint b) override;  // an eComposePage
    void OnLoad() override;
    void OnUpdateUI() override;
    void OnClickEquipBest();

    int _page = eComposeGem;
    // Read only for the gear page; there they choose the line and the place on it.
    uint _uLine = 0, _uPosition = 0;
    Ref<uiSlots> _slots = Bind("List");
    Ref<SceneObject> _tfGem = Bind("text(Gem)"), _tfGear = Bind("text(Gear)"), _tfNone = Bind("text(None)"),
                     _btnExchange = Bind("Button(Exchange)");
};

static Registered<guiCompose> registered;

void guiCompose::ShowPage(int page, uint a, uint b) {
    _page = page, _uLine = a, _uPosition = b;
    UpdateUIInfo();
}

void guiCompose::OnLoad() {
    Bind<Button>("Button(Exchange)")->OnClick([this] { OnClickEquipBest(); });
    Bind<Button>("Button(Compose)")->OnClick([this] {
        // Composes everything of the kind at once: the gem page all gems, any other page all
        // pieces of the three lines, not just those of the place on show.
        Server().Request_Action(actionItemCompose, _page == eComposeGem ? ItemPackage::ComposeAllGems : ItemPackage::ComposeAllAdvanced);
    });
}

void guiCompose::OnUpdateUI() {
    if (!Me()) return;
    const bool isGear = _page == eComposeLineGear;
    _tfGear->SetActive(isGear);
    _btnExchange->SetActive(isGear);
    Items items;
    if (isGear) {  // its pieces first, even if there are none
        const auto pieces = Item::New(At(Tables().GetAdvancedConfig(_uLine).arrEquipPiecesID, _uPosition));
        // The stack is made for display and gets the amount in the bag, so 0 pieces still take the
        // first slot. The gear list is therefore not empty, and the text for nothing found can
        // appear only for gems.
        pieces->SetOverlayNum(int(Mine().GetBackpack().QueryItemAmount(pieces->GetDataID())));
        items = GetLineGear(Mine(), _uLine, _uPosition);
        items.insert(items.begin(), pieces);
    } else {
        items = GetBagView(Mine(), eBagThings);
        // An item without data is dropped before isGem is asked, which needs that data.
        std::erase_if(items, [](auto& item) { return !item->GetItemData() || !item->GetItemData()->isGem(); });
    }
    _tfGem->SetActive(!isGear && !items.empty());
    _tfNone->SetActive(items.empty());
    // At least one page of slots is drawn, so a short list ends in empty ones. These hold no item,
    // and a tap on them does nothing. The list is copied into the callback, which may fill rows
    // after this method has returned.
    _slots->Show(std::max(int(items.size()), uiSlots::Page), [this, items](int idx, Ref<Button> btn) {
        const auto item = Has(items, idx) ? items[size_t(idx)] : nullptr;
        UpdateItemSlot(btn, item, eSlotBetter);
        SetClick(btn, [item] {
            if (item) guiManager::Open(eDlgCommon, eCommonCompose, item->GetDataID());
        });
    });
}

void guiCompose::OnClickEquipBest() {
    // Passes false where guiAdvanced passes whether the place is taken. If nothing better is
    // found, no request is sent.
    if (const auto better = GetBetterLineGear(Mine(), _uLine, _uPosition, false))
        Server().Request_Action(actionAdvancedEquipMount, _uLine, better->GetID());
}

}
