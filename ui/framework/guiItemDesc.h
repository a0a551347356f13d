#pragma once
// Describes one item, wherever the player touches its slot.
#include "uiGameWnd.h"

namespace game {

class guiItemDesc : public uiGameWnd {
public:
    void ShowItemInfo(const Shared<Item>& item, eUIGameWndType eFromUI);

private:
    Ref<Label> _txtName = Bind("title");
    Ref<Button> _uiEquipSlot = Bind("uiEquipSlot");
    Ref<Label> _txtType = Bind("text(Type)"), _txtDesc = Bind("text(Desc)"), _txtHistory = Bind("text(History)");
};

}
