/*
 * Reads the activity rows and, from the columns to their right, the settings of the opening
 * period, the two rankings and the continued purchases; then picks the row of a kind that runs
 * now. IsNewServerDays decides how: in the opening period the week columns are ignored, afterwards
 * they must fit.
 */
#include "SpecialActivityConfig.h"
#include "CsvReader.h"

namespace game {

void SpecialActivityData::Read(Cells& row) {
    row.Skip()(uNewServerOrNewPlayerFlag, uWeekMod, uWeekDay, uActivityType, gtTitle, gtDesc, gtStepDesc, uStep, arrStepConditionData,
        arrStepReward);
}

void SpecialActivityConfig::Read(const CsvReader& table) {
    table.ReadAll(vecSpecialActivityData);
    if (!table.IsRecord(1)) return;

    uint purchaseRanks = 0, consumeRanks = 0;
    // An activity row takes columns 0 to 22, so the settings start at 23. A cell more in
    // SpecialActivityData::Read moves every column number below.
    table.Across(1, 23)(uNewServerFlag, uNewServerDays, uIAPRankLimitDiamond, purchaseRanks);
    table.Down(27, purchaseRanks, vecIAPRankRewardRange);
    for (int list = 0; list < 7; ++list) table.Down(28 + list, purchaseRanks, vecListIAPRankRewardDroptable[list]);
    table.Across(1, 35)(uDiamondConsumeRankLimitDiamond, consumeRanks);
    table.Down(37, consumeRanks, vecDiamondConsumeRankRewardRange);
    table.Down(38, consumeRanks, vecDiamondConsumeRankRewardDroptable);

    Cells row = table.Across(1, 39);
    row(uContinueIAPGiftboxDayLimit);
    for (size_t tier = 0; tier < 3; ++tier) row(arrContinueIAPPerdayLimitCondition[tier], arrContinueIAPPerdayReward[tier]);
    row(idContinueIAPSuitView, uContinueIAPSuitPower);
}

Row<const SpecialActivityData> SpecialActivityConfig::GetSpecialActivityData(uint type, uint uServerDays, uint uPlayerDays, uint uWeekday,
    bool bBless, uint uOpenWeeks) const {
    if (type == eSUATPetRateSRUPDouble || type == eSUATDiamondConsume) return {};  // these two never run
    // Bless belongs to both periods. Mind the order: IsNewServerDays takes the player's days
    // first, this method the server's.
    const bool isRotated = type < eSUATContinueIAP || type == eSUATBless, isOpening = IsNewServerDays(uPlayerDays, uServerDays);
    if (isOpening) {
        const bool isShown = type >= eSUATContinueIAP && !(type == eSUATBless && bBless);
        return First(vecSpecialActivityData, [&](const SpecialActivityData& row) { return isShown && row.uActivityType == type; });
    }
    return First(vecSpecialActivityData, [&](const SpecialActivityData& row) {
        // With uOpenWeeks 6 the remainder is 2, so uWeekMod must be 2 or 4. If several rows fit,
        // the first in the file wins.
        return isRotated && row.uActivityType == type && (row.uWeekMod == uOpenWeeks % 4 || row.uWeekMod == 4) &&
               (row.uWeekDay == uWeekday || row.uWeekDay == 7);
    });
}

}
