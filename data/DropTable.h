#pragma once
// Rewards as they are shown; what is really given the server decides.
#include "Table.h"

namespace game {

struct DropGroupData {  // a pool that stands in a drop table in place of one thing
    uint id = 0, ucSame = 0;
    std::array<uint, 20> arrItem{};  // 0: empty
    TableText szName;

    void Read(Cells& row);
};

struct DropTable {
    static constexpr uint GroupBegin = 100000;  // from here on an entry names a group

    uint id = 0;
    std::array<uint, 10> arrDropRate{}, arrMixID{}, arrCnt{};  // out of 10000; thing or group, 0: empty; amount
    uint uTimeCoinFlag = 0;

    void Read(Cells& row);
    bool isRandomReward() const;
    const std::vector<uint>& GetNotRepeatItemList() const;  // all that may come, each kind once
    uint GetViewItemIdByIndex(int idx) const;               // 0: none
    uint GetViewItemOverlayByIndex(int idx, bool bShowRandomCnt) const;

private:
    mutable std::vector<uint> _listFilterView, _listFilterCnt;  // side by side
    mutable bool _isFiltered = false;
};

}
