#include "Loot.h"
#include "app/GameApplication.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/DropTable.h"
#include "data/ItemData.h"
#include "data/MapLevelData.h"

namespace game {

uint Between(uint low, uint high) { return high > low ? low + uint(GameApplication::GetRandom().Range(0, int(high - low + 1))) : low; }

Shared<_stEquipItem> MakeItem(_stPlayerData& player, uint idData, uint amount, int randomAttributes) {
    const auto item = std::make_shared<_stEquipItem>();
    item->idItem = ++player.uItemSpawnID;
    item->idData = idData;
    const Row<const ItemData> row = DataManager::Instance()->GetItemData(idData);
    if (!row || !row->isEquipment()) {
        item->arrRandomAttr[0] = amount;
        return item;
    }
    const uint most = randomAttributes < 0 ? Between(row->uRandomAttrMinCnt, row->uRandomAttrMaxCnt) : uint(randomAttributes);
    for (uint i = 0; i < std::min<uint>(most, row->uRandomAttrMaxCnt) && i < item->arrRandomAttr.size(); i++)
        item->arrRandomAttr[i] = Between(row->idRandomAttrMin, row->idRandomAttrMax);
    return item;
}

Records<_stEquipItem> Draw(_stPlayerData& player, uint idDropTable) {
    Records<_stEquipItem> items;
    const Row<const DropTable> table = DataManager::Instance()->GetDropTableData(idDropTable);
    if (!table) return items;
    for (size_t i = 0; i < table->arrMixID.size(); i++) {
        uint id = table->arrMixID[i], amount = table->arrCnt[i];
        if (!id || Between(1, 10000) > table->arrDropRate[i]) continue;
        if (id >= DropTable::GroupBegin) {
            const Row<const DropGroupData> group = DataManager::Instance()->GetDropGroupData(id);
            if (!group) continue;
            const auto end = std::ranges::find(group->arrItem, 0u);
            if (end == group->arrItem.begin()) continue;
            id = group->arrItem[Between(0, uint(end - group->arrItem.begin()) - 1)];
        }
        if (id == 2 && table->uTimeCoinFlag) {  // minutes of income
            const Row<const MapLevelData> level = DataManager::Instance()->GetMapLevelData(player.uMapLevel);
            amount *= level ? level->uCoinPerMin : 0;
        }
        items.push_back(MakeItem(player, id, amount));
    }
    return items;
}

}
