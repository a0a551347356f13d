// Some pieces of a thing become the next better one: once, or as often as they last.
#include "Managers.h"
#include "actors/Account.h"
#include "actors/Trades.h"
#include "languageSwitch.h"
#include "net/actions/Gear.h"
#include "net/actions/Growth.h"
#include "uiCommonPage.h"

namespace game {

// ShowPage looks up the item and its recipe, and the other methods rely on both. The two buttons
// differ only in the amount they pass to Compose, which makes the last checks and sends the
// request.
class uiComposeTip : public uiCommonPage {
    void OnLoad() override {
        Bind<Button>("Button (Close)")->OnClick(Close);
        Bind<Button>("Button Compose")->OnClick([this] { OnClickUpgradeOne(); });
        Bind<Button>("Button Compose All")->OnClick([this] { OnClickUpgradeALL(); });
    }

    void ShowPage(uint idItem, uint) override {
        _composeItemData = Tables().GetItemData(idItem);
        _recipe = _composeItemData ? GetRecipe(*_composeItemData) : Recipe();
        if (!_recipe.idResult || !Me()) return Close();  // nothing better is made of it
        ShowSlot(_arrSlot[0], idItem);
        ShowSlot(_arrSlot[1], _recipe.idResult);
        _txtComposeOneNeed->SetText(Format("×{0}", {_recipe.need}));
        UpdatePage();
    }
    void UpdatePage() override {
        // A recipe with a result implies that the item's data was found, which GetHeld needs.
        // Without one there is nothing to count.
        if (Me() && _recipe.idResult)
            _txtComposeSlotNum->FormatFill(guiManager::GetOverlayColorString(std::to_string(GetHeld()), GetHeld() >= _recipe.need));
    }

    static void ShowSlot(Ref<SceneObject> slot, uint idItem) {
        const auto item = Item::New(idItem);
        item->SetOverlayNum(0);
        uiGameWnd::Of(slot)->UpdateItemSlot(slot->Find("slot"), item);
        uiGameWnd::SetClick(slot->Find("slot"), [idItem] { guiManager::ShowItem(idItem); });
        const Ref<Label> name = slot->Find("text(Name)");
        name->SetText(item->GetItemData()->gtName.GetText());
        name->SetColor(Item::GetItemQualityLevColor(item->GetItemQualityLev()));
    }

    // Advanced equipment is counted in the bag for gear, other items in the ordinary one.
    uint GetHeld() const {
        return (_composeItemData->isAdvancedEquipment() ? Mine().GetEquipBackpack() : Mine().GetBackpack())
            .QueryItemAmount(_composeItemData->id);
    }

    void OnClickUpgradeOne() { Compose(1); }
    void OnClickUpgradeALL() {
        if (!Me()) return Close();
        // 17 pieces at 5 each make 3, and 2 are left over. A recipe without a need gives 0 instead
        // of a division by zero.
        const uint most = _recipe.need ? GetHeld() / _recipe.need : 0, room = Mine().GetEquipBackpack().GetEmptySlotAmount();
        if (!room) return guiManager::ShowTip(Red, guiManager::GetGameText(241));  // for gems, too, although they take no place there
        if (!_composeItemData->isAdvancedPiece()) return Compose(most);
        // With 3 places and pieces for 5, 2 are made. With a single place, 1 is made.
        Compose(room < most ? std::max(room, 2u) - 1 : most);  // one place stays free, unless it is the last
    }
    void Compose(uint amount) {
        // Checked here as well, because composing just one comes here directly. Only advanced
        // pieces need a free place at this point.
        if (Me() && _composeItemData->isAdvancedPiece() && !Mine().GetEquipBackpack().GetEmptySlotAmount())
            return guiManager::ShowTip(Red, guiManager::GetGameText(241));
        // The page closes whether the request is sent or the pieces turn out to be too few.
        Close();
        if (!Me()) return;
        const uint id = _composeItemData->id;
        // Too few pieces lead to the purchase dialog for this item instead of a request. That also
        // covers the amount of 0 that composing all yields then.
        if (GetHeld() < _recipe.need) guiManager::Open(eDlgDiamondBuy, 0, id);
        else if (_composeItemData->isAdvancedPiece())
            Server().Request_Action(actionAdvancedEquipCompose, uint(_recipe.advancedType), id, amount);
        else Server().Request_Action(actionItemCompose, id, amount);
    }

    Row<const ItemData> _composeItemData;
    Recipe _recipe;
    std::array<Ref<SceneObject>, 2> _arrSlot = {Bind("GemSlot (0)"), Bind("GemSlot (1)")};
    Ref<languageSwitch> _txtComposeSlotNum = Bind("GemSlot (0)/text(Held)");
    Ref<Label> _txtComposeOneNeed = Bind("text(Need)");
};

static Registered<uiComposeTip> registered;

}
