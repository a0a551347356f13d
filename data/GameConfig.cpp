/*
 * Fills GameConfig from one table in two ways: a cursor runs through the settings in a fixed
 * order, then three columns are read downwards for the campaign supply. The cursor carries on from
 * one call to the next, so the order of the arguments is the layout of the table. A field added or
 * moved here shifts the ones after it.
 */
#include "GameConfig.h"
#include "CsvReader.h"

namespace game {

void GameConfig::Read(const CsvReader& table) {
    Cells rows = table.Positional();
    rows(uMaxMapLevel, uEquipPackageStartSize, uEquipPackageExtendSizePerTime, arrEquipPackageExtendCost, uAdRewardDiamonds,
        uADRewardPerDayMax, uSetAccountInfoRewardDiamonds, uInitCoin, uInitDiamonds, uXpSkillSeconds);
    // One cell holds both levels of a feature: 30;45 gives hero level 30 and map level 45.
    for (auto& [playerLevel, mapLevel] : arrLock_Condition) rows.SplitIfExactly(';', {&playerLevel, &mapLevel});
    rows(arrDayMissionScoreStep, arrDayMissionRewardBeginID, listSweepCostDiamond, listSweepMinutes, arrRouletteFreeTime,
        uPlayerSkillGlobalCDSec, uPetSkillGlobalCDSec, uMonsterSkillGlobalCDSec, idSharedRewardDroptable, arrSharedRewardStep,
        idSharedRewardStepDroptableBegin, uOfflineEquipmentProductSec);
    // No field takes these two cells; without the skip the settings below would be read two cells
    // early.
    rows.Skip(2);
    rows(arrGhostChestScores, arrGhostChestDroptable, arrGhostChestStepRewardScores, arrGhostChestStepRewardDroptable,
        listGodEquipmentStepReward, idGodEquipSkinSuitView, idExpeditionTeamRewardBegin, idExpeditionTeamFirstReward,
        idChestActivityShareTypeReeward, idChestActivityPkTypeReward, idChestActivityVideoTypeReward, szHunterLvPrefab, uHunterBossID,
        uHunterWiveMonsterAmount, uHunterWiveBuyDiamonds, uHunterWiveBuyMyKillAmount, uHunterWiveBuySystemAmount,
        idHunterRankDropTableBegin, arrHunterMissionStepScore, arrHunterMissionStepReward);
    rows(uGuildCreateCostDiamonds, uGuildFreeKillBossTimes, uGuildKillBossCostDiamonds, uGuildFreeGiftTimes, uGuildDiamondGiftCost,
        uGuildSuperGiftCost, arrSendGiftGetRewardDropTableID, arrGetGiftRewardDropTableID, uGuildFreeMineTimes, uGuildDiamonMineCost,
        uGuildDiamondMineTimes, uGuildRaidedFreeTimes, uGuildRaidedDiamondCost, idGuildRaidedReward, arrGuildMineLeaveTimes, arrGuildBossID,
        arrGuildBossHP, uGuildBossRewardLevelStep, idGuildBossRewardDropTableIdBegin, uGuildMineMinutesIdleCoins,
        arrGuildMineLevelCoinsAddon, uGuildKillBossExp, uGuildMobaiExp, uGUildMineExp, arrGuildLevelExpNeed, arrGuildRaidedRankRewardExp,
        arrGuildRaidedRankRewardDropTableID, arrGuildPKRankRewardDropTableID);

    // The columns are read apart, so the lists stay side by side only while all three are filled
    // down to the same row.
    table.DownToEmpty(3, vecCampaignSupplyReward);
    table.DownToEmpty(4, vecCampaignSupplyRewardUnlockMarketFlag);
    table.DownToEmpty(5, vecCampaignSupplyValue);
}

}
