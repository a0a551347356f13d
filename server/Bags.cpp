/*
 * Carries a hero's things between his account record and two packages, one for equipment and one
 * for all else. The constructor fills the packages from the record, and Pack writes them back.
 * Give only adds to a package, so the record lists what it added after the next Pack.
 */
#include "Bags.h"
#include "app/Number.h"
#include "data/DataManager.h"

namespace game {

// The argument is moved from, so the body has to read the member.
Bags::Bags(Shared<_stPlayerData> player) : _player(std::move(player)) {
    equipment.UnpackEquipment(*_player);
    items.UnpackItems(*_player);
}

// An empty place gets a blank record instead of a null pointer.
static Shared<_stEquipItem> Worn(const Shared<Item>& item) { return item ? item->GetInfo() : std::make_shared<_stEquipItem>(); }

void Bags::Pack() const {
    _player->vecEquipBackpackItem.clear();
    for (uint i = 0; i < equipment.GetItemAmount(); i++) _player->vecEquipBackpackItem.push_back(equipment.GetItemByIdx(i)->GetInfo());
    _player->vecBackpackItem.clear();
    for (uint i = 0; i < items.GetItemAmount(); i++) {
        const _stEquipItem& record = *items.GetItemByIdx(i)->GetInfo();
        const auto stack = std::make_shared<_stItem>();
        // Copies only the part both kinds of record share; the count is set apart, since usOverlay
        // has 16 bits.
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

// An id without item data is dropped silently. Equipment keeps its whole record, other things only
// id, count and expiry.
void Bags::Give(const Shared<_stEquipItem>& item) {
    const Row<const ItemData> row = DataManager::Instance()->GetItemData(item->idData);
    if (!row) return;
    if (row->isEquipment()) equipment.AddItem(Item::New(item));
    else items.AddItem(item->idData, Limit(item->GetOverlayNum()), item->uExpireTime, false);
}

}
