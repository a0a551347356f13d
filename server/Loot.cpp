/*
 * Draws rewards from the game tables and makes them into item records. Draw rolls each entry of a
 * drop table, OneOf turns a group into one of its items, and MakeItem fills the record. There
 * arrRandomAttr serves two ends: attributes for equipment, and in its first place the amount for
 * all else. Ids count up in the player's uItemSpawnID, so making an item changes the player.
 */
#include "Loot.h"
#include "actors/Item.h"
#include "app/GameApplication.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/DropTable.h"
#include "data/GameTables.h"
#include "data/ItemData.h"
#include "data/MapLevelData.h"
#include "net/eMoneyType.h"
#include <numeric>

namespace game {

// The + 1 takes in high; a high below low gives low.
uint Between(uint low, uint high) { return high > low ? low + uint(GameApplication::GetRandom().Range(0, int(high - low + 1))) : low; }
// 2500 of 10000 hits on 1 to 2500, a quarter of the numbers; a share of 0 can't hit.
bool Chance(uint share, uint of) { return Between(1, of) <= share; }

// For 3, 0, 2 the draw is 1 to 5: 1 to 3 give place 0, 4 and 5 go past the zero to place 2. If all
// weights are 0 it is the last place; an empty list gives 0, which isn't a place in it.
size_t Weighted(const std::vector<uint>& weights) {
    uint left = Between(1, std::accumulate(weights.begin(), weights.end(), 0u));
    size_t place = 0;
    while (place + 1 < weights.size() && left > weights[place]) left -= weights[place++];
    return place;
}

constexpr int MostAttributes = 100;  // as many as the row allows
constexpr size_t MostThings = 600;  // at once: a bag has no more places

Shared<_stEquipItem> MakeItem(_stPlayerData& player, uint idData, uint amount, int randomAttributes) {
    const auto item = std::make_shared<_stEquipItem>();
    item->idItem = ++player.uItemSpawnID;
    item->idData = idData;
    const Row<const ItemData> row = Tables().GetItemData(idData);
    if (!row || !row->isEquipment()) {
        item->arrRandomAttr[0] = amount;
        return item;
    }
    // What he can't wear yet is good enough to stay when gear is broken up by quality.
    const uint least = player.uLevel < row->uLimitPlayerLevel ? std::max<uint>(row->uRandomAttrMinCnt, eIQPurple) : row->uRandomAttrMinCnt;
    // least may exceed uRandomAttrMaxCnt; the loop's bound then brings it down, as it does
    // MostAttributes.
    const uint most = randomAttributes < 0 ? Between(least, row->uRandomAttrMaxCnt) : uint(randomAttributes);
    for (uint i = 0; i < std::min<uint>(most, row->uRandomAttrMaxCnt) && i < item->arrRandomAttr.size(); i++)
        item->arrRandomAttr[i] = Between(row->idRandomAttrMin, row->idRandomAttrMax);
    return item;
}

std::vector<uint> GearUpTo(uint level) {
    std::vector<uint> gear;
    for (const ItemData& item : Tables().Rows().items)
        if (item.isEquipment() && item.uMetType == eMETNormal && item.uSubType < eEquipTypeMax && item.uLimitPlayerLevel <= level)
            gear.push_back(item.id);
    return gear;
}

uint8_t FaceOf(uint profession) {
    // Counts down only at faces with uAutoActive, so 2 finds the second of them.
    const auto face = First(Tables().Rows().faces, [&](const FaceData& face) { return face.uAutoActive && --profession == 0; });
    return face ? uint8_t(face->id) : 0;
}

uint OneOf(uint idMix) {
    if (idMix < DropTable::GroupBegin) return idMix;
    const Row<const DropGroupData> group = Tables().GetDropGroupData(idMix);
    if (!group) return 0;
    // The items end at the first 0: 7, 9, 0, 0 draws between places 0 and 1. An empty group must
    // not reach the - 1, which would wrap.
    const auto end = std::ranges::find(group->arrItem, 0u);
    return end == group->arrItem.begin() ? 0 : group->arrItem[Between(0, uint(end - group->arrItem.begin()) - 1)];
}

static bool IsEquipment(uint idData) {
    const Row<const ItemData> row = Tables().GetItemData(idData);
    return row && row->isEquipment();
}

Records<_stEquipItem> Draw(_stPlayerData& player, uint idDropTable) {
    Records<_stEquipItem> items;
    const Row<const DropTable> table = Tables().GetDropTableData(idDropTable);
    if (!table) return items;
    for (size_t i = 0; i < table->arrMixID.size(); i++) {
        const uint idMix = table->arrMixID[i];
        uint left = table->arrCnt[i];
        if (!idMix || !Chance(table->arrDropRate[i], 10000)) continue;
        if (idMix == eMoneyCoin && table->uTimeCoinFlag) {  // minutes of income
            const Row<const MapLevelData> level = Tables().GetMapLevelData(player.uMapLevel);
            // 30 minutes at a uCoinPerMin of 200 are 6000; without a row there is nothing to hand
            // out.
            left *= level ? level->uCoinPerMin : 0;
        }
        // Equipment takes one of left at a time, anything else all of it. With 3 left, a group may
        // give a piece of gear and then, drawn anew, a stack of 2.
        while (left && items.size() < MostThings) {
            const uint id = OneOf(idMix);
            if (!id) break;
            const uint amount = IsEquipment(id) ? 1 : left;  // which has no stacks
            items.push_back(MakeItem(player, id, amount, id == idMix ? MostAttributes : -1));  // what a reward names is of the best kind
            left -= amount;
        }
    }
    return items;
}

void Add(Records<_stEquipItem>& items, Records<_stEquipItem> more) {
    for (auto& item : more) {
        const auto stack =
            std::ranges::find_if(items, [&](const auto& other) { return other->idData == item->idData && !IsEquipment(item->idData); });
        // The first stack keeps its idItem, and the merged record is dropped. The sum has 64 bits,
        // so it can't wrap before Limit.
        if (stack == items.end()) items.push_back(std::move(item));
        else (*stack)->arrRandomAttr[0] = Limit<uint>(uint64_t((*stack)->GetOverlayNum()) + item->GetOverlayNum());
    }
}

Shared<Item> GetLoose(const ItemPackage& bag, uint idItem) {
    for (uint i = 0; i < bag.GetItemAmount(); i++)
        if (const auto item = bag.GetItemByIdx(i); item->GetID() == idItem) return item;
    return {};
}

}
