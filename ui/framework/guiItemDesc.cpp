#include "guiItemDesc.h"

namespace game {

static Registered<guiItemDesc> registered;

void guiItemDesc::ShowItemInfo(const Shared<Item>& item, eUIGameWndType) {
    const auto& data = *item->GetItemData();
    UpdateItemSlot(_uiEquipSlot, item);
    _txtName->SetText(data.gtName.GetText());
    _txtName->SetGradient(White, White);
    _txtName->SetColor(Item::GetItemQualityLevColor(item->GetItemQualityLev()));
    _txtType->SetText(data.gtTypeDesc.GetText());
    _txtDesc->SetText(data.gtDesc.GetText());
    _txtHistory->SetText(data.gtHistroy.GetText());
}

}
