/*
 * Fills the settings of several game modes from one table, with the material dungeons as records
 * on the left and the settings in the columns to their right. Read takes the records down to the
 * end mark and goes on to ReadSettings only if row 1 was among them. There a maximum is read
 * before the columns whose length it gives.
 */
#include "AdventureConfig.h"
#include "CsvReader.h"

namespace game {

void MaterialCopymapData::Read(Cells& row) {
    row.Skip()(uType, uStar, gtName, uUpgradeNeedPlayerLevel, uUpgradeNeedTimes, idDroptable, uSweepLimitVipLevel, idMonster);
}

void AdventureConfig::Read(const CsvReader& table) {
    const auto isEnd = [&](int r) { return table.IsZero(r, 1); };  // a dungeon without a kind
    if (table.ReadUntil(isEnd, vecMaterialCopymapData)) ReadSettings(table);
}

void AdventureConfig::ReadSettings(const CsvReader& table) {
    table.Across(1, 9)(arrMaterialCopyDropView, szMaterialScenePrefab, uMaterialCopyChallengeLimitSecond, uMaterialCopyPerdayTimes,
        arrTrialDropView, szTrialScenePrefab, uTrialChallengeLimitSecond, uTrialLevelMax);
    // Needs uTrialLevelMax from the line before: at 0 the list stays empty, and a table with fewer
    // rows ends it early.
    table.Down(19, uTrialLevelMax, vecTrialLevelLimitPlayerLevel);
    table.Across(1, 20)(uTrialPerdayTimes, idTrialBossBegin, idTrialBossDropFirstTime, idTrialBossDropNotFirstTime,
        uTrialSweepLimitVipLevel, arrExpeditionDropView, szExpeditionPrefab);
    table.Down(28, 10, vecExpeditionLevelReward);
    table.Down(29, 10, vecExpeditionRankReward);
    table.Down(30, 10, vecExpeditionLevelScore);
    table.Down(31, 100, vecExpeditionBoss);
    table.Across(1, 32)(arrPetMissionDropView, uPetMissionReflashDiamond);
    table.Down(35, 8, vecPetMissionLineSpecCondition);

    table.Across(1, 36)(uUnderWorldMaxLevel, uUnderWorldReflashTargetCostDiamond);
    for (int type = eUWTEasy; type < eUnderWorldTypeMax; ++type) {
        // Kind 1 has its ranges in column 38 and its rewards in 39, kind 5 in 46 and 47. "4-10"
        // fills first with 4 and last with 10; a cell that hasn't exactly two pieces leaves both
        // as they were.
        Cells down = table.Down(36 + 2 * type);
        for (auto& [first, last] : arrUnderWorldLevelRankRange[type]) down.SplitIfExactly('-', {&first, &last});
        table.Down(37 + 2 * type)(arrUnderWorldLevelReward[type]);
    }

    table.Across(1, 48)(uTrialTowerMaxlLevel);
    table.Down(49, uTrialTowerMaxlLevel, vecTrialTowerCondition);
    for (int tower = 0; tower < 3; ++tower) {
        // One cell with a whole list, while the two columns below are read downwards, one number a
        // row.
        table.Across(1, 50 + 3 * tower)(vecTrialTowerOpenWeekday[tower]);
        table.Down(51 + 3 * tower, uTrialTowerMaxlLevel, vecTrialTowerBoss[tower]);
        table.Down(52 + 3 * tower, uTrialTowerMaxlLevel, vecTrialTowerReward[tower]);
    }
}

Row<const MaterialCopymapData> AdventureConfig::GetMaterialCopymapData(uint type, uint star) const {
    return First(vecMaterialCopymapData, [&](const MaterialCopymapData& row) { return row.uType == type && row.uStar == star; });
}

}
