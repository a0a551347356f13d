/*
 * Describes the offers for sale and the settings around them. A GiftBoxData row holds the price,
 * the limits and the drop table of one offer, along with fields that matter to special kinds only.
 * MarketConfig keeps these rows in a table, next to the lists of the pass, the pet fund and the
 * first purchases, where entries of the same step share an index.
 */
#pragma once
// The offers of the market.
#include "GameText.h"
#include "Table.h"

namespace game {

enum eGiftBoxType {
    // The values follow from the order, so a kind put in the middle would renumber those after it.
    eGiftBoxNormal,
    eGiftBoxMonthCard,
    eGiftBoxSuperCard,
    eGiftBoxEquipment,
    eGiftBoxDoubleCoin,
    eGiftBoxFirstIAP1,
    eGiftBoxFund,
    eGiftBoxDay1,
    eGiftBoxDay2,
    eGiftBoxDay3,
    eGiftDiamond,
    eGiftBoxFundLoginDay,
    eGiftBoxPerdayFirstIAPSmall,
    eGiftBoxPerdayFirstIAPBig,
    eGiftBoxZeroType0,
    eGiftBoxZeroType1,
    eGiftBoxZeroType2,
    eGiftBoxZeroType3,
    eGiftBoxZeroType4,
    eGiftBoxPassdcard,
    eGiftBoxFundPet,
    eGiftboxPerdayInOne,
    eGiftboxConditionLimit,
    eGiftboxSpecailLimit,
    eGiftboxFirstIAP2,
    eGiftboxFirstIAP3,
    eGiftBoxTypeMax
};
// For all that he has ever bought, step by step.
constexpr eGiftBoxType FIRST_THANKS[] = {eGiftBoxFirstIAP1, eGiftboxFirstIAP2, eGiftboxFirstIAP3};
// This enum and the next start at 1, which leaves 0, the default of the fields for them, without a
// name.
enum eGiftboxConditionLimitType { eGCLTLevel = 1, eGCLTMapLevel, eGCLTVipLevel, eGCLTLegendPet };
enum eGiftSpecailLimitType { eGiftSpecailLimitDay = 1, eGiftSpecailLimitWeek, eGiftSpecailLimitForever };
// The last name is the size of arrPerdayFreeGiftboxDroptable and so the number of cells read for
// it; one more kind shifts the columns that follow.
enum eFreeGiftboxType { eFreeGiftboxPerday, eFreeGiftboxFund, eFreeGiftboxSpecailLimit, eFreeGiftboxMax };

struct GiftBoxData {
    uint id = 0, eType = 0;
    GameText gtName, gtDesc;
    float uDollarCost = 0;
    TableText szProductId, szIconMain;
    uint uLimitLevLow = 0, uLimitLevHigh = 0, uPriority = 0;
    uint idDropTable = 0;
    uint uVIPDays = 0, idVipKeepDropTable = 0;
    uint uDiamondGiftboxAddon = 0, uVipPoints = 0;
    std::vector<uint> vecWeekdayLimit;
    uint uPerdayGiftboxLimitDiamond = 0;
    uint uZeroGiftboxNeedDays = 0, idxZeroGiftbox = 0;
    uint uSpecailLimitType = 0, uSpecailLimitIndex = 0, uSpecailLimitTimes = 0;
    uint uConditionGiftboxType = 0;
    std::vector<uint> vecConditionGiftboxData;
    uint uConditionGiftboxLifeTime = 0;

    void Read(Cells& row);
};

struct MarketConfig {
    Table<GiftBoxData> listGiftboxData;
    std::array<uint, eFreeGiftboxMax> arrPerdayFreeGiftboxDroptable{};
    uint uPasscardBuyScoreLeaveDays = 0, uPasscardScoreCostDiamond = 0;
    std::vector<uint> vecPasscardStepScoreNeed, vecPasscardStepReward, vecVipPasscardStepReward;  // one entry a step
    // Both lists are read with one step count; the same holds for the two lists of first purchases
    // below.
    std::vector<uint> vecPetFundStepTimesNeed, vecPetFundStepReward;
    uint uGiftboxLegendPetPieceAmount = 0;
    std::vector<uint> vecFirstIAPValue, vecFirstIAPDroptable;

    void Read(const CsvReader& table);
};

}
