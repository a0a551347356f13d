/*
 * Loads the gift boxes row by row, then the settings and step lists that stand in the same table
 * from column 25 on.
 */
#include "MarketConfig.h"
#include "CsvReader.h"

namespace game {

void GiftBoxData::Read(Cells& row) {
    row(id, eType, gtName, gtDesc, uDollarCost, szProductId, szIconMain, uLimitLevLow, uLimitLevHigh, uPriority, idDropTable, uVIPDays,
        idVipKeepDropTable, uDiamondGiftboxAddon, uVipPoints, vecWeekdayLimit, uPerdayGiftboxLimitDiamond, uZeroGiftboxNeedDays,
        idxZeroGiftbox, uSpecailLimitType, uSpecailLimitIndex, uSpecailLimitTimes, uConditionGiftboxType, vecConditionGiftboxData,
        uConditionGiftboxLifeTime);
}

void MarketConfig::Read(const CsvReader& table) {
    table.ReadAll(listGiftboxData);
    // Without this record the settings below keep their defaults.
    if (!table.IsRecord(1)) return;

    uint passSteps = 0, fundSteps = 0, purchaseSteps = 0;
    // The array takes columns 25 to 27 and the single numbers 28 to 30, so the lists start at 31.
    // The step count has to be read before Down uses it as a length.
    table.Across(1, 25)(arrPerdayFreeGiftboxDroptable, uPasscardBuyScoreLeaveDays, uPasscardScoreCostDiamond, passSteps);
    table.Down(31, passSteps, vecPasscardStepScoreNeed);
    table.Down(32, passSteps, vecPasscardStepReward);
    table.Down(33, passSteps, vecVipPasscardStepReward);
    table.Across(1, 34)(fundSteps);
    table.Down(35, fundSteps, vecPetFundStepTimesNeed);
    table.Down(36, fundSteps, vecPetFundStepReward);
    // Columns 37 and 38, just ahead of the two lists that purchaseSteps measures.
    table.Across(1, 37)(uGiftboxLegendPetPieceAmount, purchaseSteps);
    table.Down(39, purchaseSteps, vecFirstIAPValue);
    table.Down(40, purchaseSteps, vecFirstIAPDroptable);
}

}
