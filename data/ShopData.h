#pragma once
// Goods of the ten shops, and the privileges of the VIP levels.
#include "GameText.h"
#include "Table.h"

namespace game {

enum eShopType {
    eShopDiamond,
    eShopExpedition,
    eShopPVP,
    eShopBless,
    eShopTemp,
    eShopMystery,
    eShopDiscountW14,
    eShopDiscountW25,
    eShopDiscountW36,
    eShopDiscountW7,
    eShopTypeMax
};

struct ShopData {
    uint idShop = 0, idItem = 0, eType = 0;
    uint uItemCnt = 0;  // daily limit
    uint idxDataRecord = 0;
    uint uLevelMin = 0, uLevelMax = 0;  // map levels
    uint uLimitMapLev = 0, uLimitPlayerLev = 0, uLimitGuildLev = 0;
    uint uPriceType = 0;            // 0 diamonds, 1 coins
    std::vector<uint> listPrices;   // of the first, second ... purchase; the last one goes on
    uint uOldPrice = 0;

    void Read(Cells& row);
    bool isRescourceShop() const { return eType > eShopTemp; }
    uint GetPrice(uint idx) const;
    uint GetPrices(uint idx, uint amount) const;
};

struct VipData {
    uint uLevel = 0, uPointsNeed = 0;
    uint idRewardDropTable = 0, uRewardDiamondPrice = 0;
    uint idSuperGiftBoxDropTable = 0, uSuperGiftBoxDiamondPrice = 0, uSuperGiftBoxDiamondPriceNow = 0;
    uint uOfflineTime = 0, uPVPTimes = 0, uWPVPTimes = 0, uPetMissionCnt = 0, uTrialCopyBuyTimes = 0, uSweepTimes = 0, uShopTimes = 0;
    uint uFreeBlessTime = 0, uGuildKillBossDiamondTimes = 0, uLuckTreeAddTimes = 0;
    uint uMaplevelMonsterLess = 0, uMoorBossBuyLimit = 0, uBackpackSlotSize = 0;
    uint uDescLine = 0;
    GameText gtDesc;

    void Read(Cells& row);
};

}
