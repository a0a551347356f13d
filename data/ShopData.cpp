/*
 * Reads goods and VIP levels from table rows, and works out the price of a good by its place in
 * the price list.
 */
#include "ShopData.h"
#include "CsvReader.h"
#include "app/Number.h"

namespace game {

void ShopData::Read(Cells& row) {
    row(idShop, idItem, Kind(eType, eShopTypeMax), uItemCnt, idxDataRecord, uLevelMin, uLevelMax, uLimitMapLev, uLimitPlayerLev,
        uLimitGuildLev, uPriceType, listPrices, uOldPrice);
}

// Past the end the last price goes on; with an empty list the price is 0.
uint ShopData::GetPrice(uint idx) const { return listPrices.empty() ? 0 : listPrices[std::min<size_t>(idx, listPrices.size() - 1)]; }
uint ShopData::GetPrices(uint idx, uint amount) const {
    uint64_t sum = 0, listed = 0;  // beyond the list each costs the same
    for (; listed < amount && idx + listed < listPrices.size(); ++listed) sum += listPrices[idx + listed];
    return Limit<uint>(sum + (amount - listed) * GetPrice(~0u));
}

void VipData::Read(Cells& row) {
    row.Skip()(uLevel, uPointsNeed, idRewardDropTable, uRewardDiamondPrice, idSuperGiftBoxDropTable, uSuperGiftBoxDiamondPrice,
        uSuperGiftBoxDiamondPriceNow, uOfflineTime, uPVPTimes, uWPVPTimes, uPetMissionCnt, uTrialCopyBuyTimes, uSweepTimes, uShopTimes,
        uFreeBlessTime, uGuildKillBossDiamondTimes, uLuckTreeAddTimes, uMaplevelMonsterLess, uMoorBossBuyLimit, uBackpackSlotSize,
        uDescLine, gtDesc);
}

}
