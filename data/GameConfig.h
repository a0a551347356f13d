/*
 * Holds the rules of the game as one record, whose numbers are zero until Read fills them in a
 * single pass. Fixed arrays set how many numbers are taken from the table, while the vectors get
 * their length from it. Lists that belong together are kept as separate arrays and matched by
 * index.
 */
#pragma once
// Settings of the game's rules.
#include "Table.h"

namespace game {

struct GameConfig {
    uint uMaxMapLevel = 0;
    uint uEquipPackageStartSize = 0, uEquipPackageExtendSizePerTime = 0;
    std::array<uint, 6> arrEquipPackageExtendCost{};
    uint uAdRewardDiamonds = 0, uADRewardPerDayMax = 0, uSetAccountInfoRewardDiamonds = 0;
    uint uInitCoin = 0, uInitDiamonds = 0;
    uint uXpSkillSeconds = 0;
    // Room for 60 features; the index of a feature is the place of its cell in the table, so cells
    // must not be reordered.
    Grid<uint, 60, 2> arrLock_Condition{};  // [feature]: hero level, map level
    std::array<uint, 4> arrDayMissionScoreStep{};
    // A single id in spite of its prefix: Read takes one number for it.
    uint arrDayMissionRewardBeginID = 0;
    // An index has to be held to the last entry: with three entries, the fifth sweep of the day
    // uses index 2.
    std::vector<uint> listSweepCostDiamond, listSweepMinutes;  // by today's number of sweeps; the last entry goes on
    std::array<uint, 6> arrRouletteFreeTime{};
    uint uPlayerSkillGlobalCDSec = 0, uPetSkillGlobalCDSec = 0, uMonsterSkillGlobalCDSec = 0;
    uint idSharedRewardDroptable = 0;
    std::array<uint, 5> arrSharedRewardStep{};
    uint idSharedRewardStepDroptableBegin = 0;
    uint uOfflineEquipmentProductSec = 0;
    // Three entries, as many as the chest numbers 0 to 2 that MapLevelData::GetGhostChest can
    // give.
    std::array<uint, 3> arrGhostChestScores{}, arrGhostChestDroptable{};
    std::array<uint, 4> arrGhostChestStepRewardScores{}, arrGhostChestStepRewardDroptable{};
    std::vector<uint> listGodEquipmentStepReward;
    uint idGodEquipSkinSuitView = 0;
    uint idExpeditionTeamRewardBegin = 0, idExpeditionTeamFirstReward = 0;
    uint idChestActivityShareTypeReeward = 0, idChestActivityPkTypeReward = 0, idChestActivityVideoTypeReward = 0;

    TableText szHunterLvPrefab;
    uint uHunterBossID = 0, uHunterWiveMonsterAmount = 0, uHunterWiveBuyDiamonds = 0, uHunterWiveBuyMyKillAmount = 0,
         uHunterWiveBuySystemAmount = 0;
    uint idHunterRankDropTableBegin = 0;
    std::array<uint, 4> arrHunterMissionStepScore{}, arrHunterMissionStepReward{};

    uint uGuildCreateCostDiamonds = 0;
    uint uGuildFreeKillBossTimes = 0, uGuildKillBossCostDiamonds = 0;
    uint uGuildFreeGiftTimes = 0, uGuildDiamondGiftCost = 0, uGuildSuperGiftCost = 0;
    std::array<uint, 3> arrSendGiftGetRewardDropTableID{}, arrGetGiftRewardDropTableID{};
    uint uGuildFreeMineTimes = 0, uGuildDiamonMineCost = 0, uGuildDiamondMineTimes = 0;
    uint uGuildRaidedFreeTimes = 0, uGuildRaidedDiamondCost = 0, idGuildRaidedReward = 0;
    std::array<uint, 10> arrGuildMineLeaveTimes{};
    // Read takes the 20 ids first and the 20 amounts after them, not pair by pair.
    std::array<uint, 20> arrGuildBossID{}, arrGuildBossHP{};
    uint uGuildBossRewardLevelStep = 0, idGuildBossRewardDropTableIdBegin = 0;
    uint uGuildMineMinutesIdleCoins = 0;
    // The one array of fractions among whole numbers, so it must stay float.
    std::array<float, 10> arrGuildMineLevelCoinsAddon{};
    uint uGuildKillBossExp = 0, uGuildMobaiExp = 0, uGUildMineExp = 0;
    std::array<uint, 10> arrGuildLevelExpNeed{};
    std::array<uint, 16> arrGuildRaidedRankRewardExp{}, arrGuildRaidedRankRewardDropTableID{}, arrGuildPKRankRewardDropTableID{};

    // One entry a step of the campaign supply, side by side
    std::vector<uint> vecCampaignSupplyReward, vecCampaignSupplyRewardUnlockMarketFlag, vecCampaignSupplyValue;

    // The reading order is that of the argument lists in Read, not of the fields above. Moving a
    // field here leaves the reading as it is, but resizing a fixed array moves the settings read
    // after it.
    void Read(const CsvReader& table);
};

}
