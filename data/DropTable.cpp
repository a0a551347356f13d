/*
 * Loads drop tables and their groups, and works out how a reward is shown. A fixed reward is shown
 * entry by entry from arrMixID and arrCnt. A random one goes through a list that is built once,
 * without look-alikes, and that both view getters share.
 */
#include "DropTable.h"
#include "CsvReader.h"
#include "DataManager.h"
#include "ItemData.h"

namespace game {

void DropGroupData::Read(Cells& row) { row(id, ucSame, arrItem, szName); }

void DropTable::Read(Cells& row) {
    row(id);
    for (size_t i = 0; i < arrMixID.size(); ++i) row(arrDropRate[i], arrMixID[i], arrCnt[i]);
    row(uTimeCoinFlag);
}

bool DropTable::isRandomReward() const {
    // A group, or a thing with a rate below 10000, makes the whole table random; empty entries do
    // not count.
    for (size_t i = 0; i < arrMixID.size(); ++i)
        if (arrMixID[i] >= GroupBegin || (arrMixID[i] && arrDropRate[i] < 10000)) return true;
    return false;
}

// Worn pieces that differ in grade only look alike: same thousands, same last digit.
static bool IsSameInView(uint id, uint other) {
    if (id == other) return true;
    const Row<const ItemData> item = Tables().GetItemData(id);
    // Only id is looked up, other is judged by its number: 12341 and 12391 match, 12341 and 12342
    // do not.
    return item && item->isEquipment() && !item->isAdvancedEquipment() && item->uMetType == eMETNormal && id / 1000 == other / 1000 &&
           id % 10 == other % 10;
}

const std::vector<uint>& DropTable::GetNotRepeatItemList() const {
    // Marks the list as built before the loop runs, so later calls return the stored one, even if
    // it is empty.
    if (std::exchange(_isFiltered, true)) return _listFilterView;
    for (size_t i = 0; i < arrMixID.size(); ++i) {
        const auto offer = [this, i](uint idItem) {
            const auto repeats = [idItem](uint other) { return IsSameInView(idItem, other); };
            if (!idItem || std::ranges::any_of(_listFilterView, repeats)) return;
            // Id and amount are pushed together to keep the indexes equal. Of several look-alikes
            // the first stays, with its amount.
            _listFilterView.push_back(idItem);
            _listFilterCnt.push_back(arrCnt[i]);
        };
        if (arrMixID[i] < GroupBegin) offer(arrMixID[i]);
        else if (const auto group = Tables().GetDropGroupData(arrMixID[i])) std::ranges::for_each(group->arrItem, offer);
    }
    return _listFilterView;
}

uint DropTable::GetViewItemIdByIndex(int idx) const {
    if (!isRandomReward()) return Has(arrMixID, idx) ? arrMixID[idx] : 0;
    const std::vector<uint>& items = GetNotRepeatItemList();
    return Has(items, idx) ? items[idx] : 0;
}
uint DropTable::GetViewItemOverlayByIndex(int idx, bool bShowRandomCnt) const {
    if (!isRandomReward()) return Has(arrCnt, idx) ? arrCnt[idx] : 0;
    // The call inside Has builds the list first; before that _listFilterCnt may still be empty.
    return bShowRandomCnt && Has(GetNotRepeatItemList(), idx) ? _listFilterCnt[size_t(idx)] : 0;
}

}
