/*
 * Holds the item on show together with the window it came from, which decides what is offered.
 * Both are set in one call of ShowItemInfo and are read by the redraw, the timer and the click
 * handlers. The rows of the list are friends, as they read _lines directly.
 */
#pragma once
// Describes one item, wherever the player touches its slot. From his bag it can be used here, too.
#include "ItemLines.h"
#include "languageSwitch.h"
#include "uiGameWnd.h"

namespace game {

class guiItemDesc : public uiGameWnd {
public:
    void ShowItemInfo(const Shared<Item>& item, eUIGameWndType eFromUI);  // guiManager::ShowItem

private:
    friend class uiItemLine;
    void OnLoad() override;
    void OnUpdateUI() override;
    // Needs an item that is gear.
    void UpdateEquip();
    // Also called by the timer, without the rest of the redraw.
    void UpdatePrice();
    void UpdateOptions();
    // option is an index into _arrOption, 0 to 2, and is not checked.
    void Offer(int option, uint idText, void (guiItemDesc::*action)());

    void OnClickEquip();
    void OnClickDecomposeEquip();
    void OnClickComposeGem();
    void OnClickSellItem();
    void OnClickUseItemAll();
    void OnClickUseItemOne();
    void Use(uint count, uint room);  // room: places that must be free
    void OnClickAdvancedEquipmentExchange();
    void OnClickAdvancedEquipmentUpgrade();

    // Null until the first ShowItemInfo; redraw and timer test for it.
    Shared<Item> _item;
    // The starting value is a window that brings no options.
    eUIGameWndType _eFromUI = eDlgItemDesc;
    std::vector<ItemLine> _lines;

    Ref<Button> _uiEquipSlot = Bind("uiEquipSlot");
    Ref<Label> _txtName = Bind("text(Name)"), _txtType = Bind("text(Type)"), _txtSkill = Bind("text(Skill)");
    Ref<languageSwitch> _txtEquipLevel = Bind("text(Level)");
    Ref<Label> _txtEquipPower = Bind("power/text(Power)"), _txtEffect = Bind("text(Effect)"), _txtInfo = Bind("text(Info)");
    Ref<SceneObject> _tfPower = Bind("power"), _tfBetter = Bind("better"), _tfLine = Bind("line");
    Ref<ListView> _lvLines = Bind("lines");
    Ref<SceneObject> _tfPrice = Bind("ItemPrice"), _tfOptions = Bind("options");
    std::array<Ref<Button>, 3> _arrOption = {Bind("Button(Option0)"), Bind("Button(Option1)"), Bind("Button(Option2)")};
};

}
