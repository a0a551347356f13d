#include "Bags.h"
#include "app/Number.h"
#include "data/DataManager.h"

namespace game {

constexpr uint ITEM_PLACES = 600;

Bags::Bags(Shared<_stPlayerData> player) : _player(std::move(player)) {
    equipment.SetOpenSize(_player->usEquipPkgExtendSize);
    items.SetOpenSize(ITEM_PLACES);
    for (const auto& record : _player->vecEquipBackpackItem) equipment.UnpackAdd(Item::New(record));
    for (const auto& record : _player->vecBackpackItem) items.UnpackAdd(Item::New(*record));
    for (uint set = 0; set < _player->arrEquip.size(); set++)
        for (uint place = 0; place < _player->arrEquip[set].size(); place++)
            if (const auto& record = _player->arrEquip[set][place]; record->idData) equipment.SetEquipItem(int(set), place, Item::New(record));
    for (uint line = 0; line < _player->arrAdvanced.size(); line++)
        for (uint place = 0; place < _player->arrAdvanced[line]->arrEquip.size(); place++)
            if (const auto& record = _player->arrAdvanced[line]->arrEquip[place]; record->idData) equipment.SetAdvancedEquipItem(int(line), place, Item::New(record));
}

static Shared<_stEquipItem> Worn(const Shared<Item>& item) { return item ? item->GetInfo() : std::make_shared<_stEquipItem>(); }

void Bags::Pack() const {
    _player->vecEquipBackpackItem.clear();
    for (uint i = 0; i < equipment.GetItemAmount(); i++) _player->vecEquipBackpackItem.push_back(equipment.GetItemByIdx(i)->GetInfo());
    _player->vecBackpackItem.clear();
    for (uint i = 0; i < items.GetItemAmount(); i++) {
        const _stEquipItem& record = *items.GetItemByIdx(i)->GetInfo();
        const auto stack = std::make_shared<_stItem>();
        static_cast<_stItemBase&>(*stack) = record;
        stack->usOverlay = Limit<uint16_t>(record.GetOverlayNum());
        _player->vecBackpackItem.push_back(stack);
    }
    for (uint set = 0; set < _player->arrEquip.size(); set++)
        for (uint place = 0; place < _player->arrEquip[set].size(); place++) _player->arrEquip[set][place] = Worn(equipment.GetEquipItem(int(set), place));
    for (uint line = 0; line < _player->arrAdvanced.size(); line++)
        for (uint place = 0; place < _player->arrAdvanced[line]->arrEquip.size(); place++)
            _player->arrAdvanced[line]->arrEquip[place] = Worn(equipment.GetAdvancedEquipment(int(line), place));
}

void Bags::Give(const Shared<_stEquipItem>& item) {
    const Row<const ItemData> row = DataManager::Instance()->GetItemData(item->idData);
    if (!row) return;
    if (row->isEquipment()) equipment.AddItem(Item::New(item));
    else items.AddItem(item->idData, Limit(item->GetOverlayNum()), item->uExpireTime, false);
}

}
