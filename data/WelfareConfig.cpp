/*
 * Reads the gift settings as one run of values, each taken where the one before ended. The order
 * of the names is therefore the layout of the table, and counts met on the way size the lists
 * behind them.
 */
#include "WelfareConfig.h"
#include "CsvReader.h"

namespace game {

void WelfareConfig::Read(const CsvReader& table) {
    Cells rows = table.Positional();
    uint loopSteps = 0;
    rows(uLoginRewardLevelStep, idLoginRewardBegin, arrContinueLoginLevelStep, idContinueRewardBegin, uPerdayLoginRewardServerKeepDay,
        arrPerdayLoginServerReward, arrPerdayLoginNormalReward, arrOnlineTime, idOnlineRewardDroptableBegin, uLuckTreeFreeTimesPerdayNormal,
        uLuckTreeFreeTimesPerdayMonthCard, uLuckTreePerdayTimesLimit, uLuckTreeCostDiamonds, uLuckTreeTimesStep, uLuckTreeStepAddDiamonds,
        vecLuckTreeRewardCoin, uLuckTreeGiftboxLoopTimes, idLuckTreeGiftboxDroptableBegin, uEquipPackageSuperCardSize,
        fSweepFightMonthCardAddon, fSweepFightSuperCardAddon, fOfflineIdleMonthCardAddon, fOfflineIdleSuperCardAddon,
        arrLoginFundGetLoginDay, arrLoginFundDroptableID, arrMapFundGetMapLev, arrMapFundDroptableID, uDiceDiamond, loopSteps);
    // The number of boards stands behind both lists, so a wrong loopSteps would misplace it too.
    rows.Next(loopSteps, vecDiceLoopStep).Next(loopSteps, vecDiceLoopRewardDroptable)(uDiceRewardConfigLoops);

    std::vector<DataPair> squares;
    // IsThere ends the loop when the cells run out before the stated number of boards.
    for (uint board = 0; board < uDiceRewardConfigLoops && rows.IsThere(); ++board) rows.Next(DiceSquares, squares);
    for (const DataPair& square : squares) {
        // This appends, so Read expects a fresh config.
        vecDiceReward.push_back(square.uKey1);
        vecDiceRewardAmount.push_back(square.uKey2);
    }
}

}
