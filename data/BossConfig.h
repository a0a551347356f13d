/*
 * Holds the bosses by type together with their settings, and finds one by its id or by its place
 * within its type. BossConfig::Read has to run first; until then the tables are empty and the
 * numbers 0.
 */
#pragma once
// Bosses outside the main map.
#include "PvpConfig.h"

namespace game {

enum eBossType { eBTBossLevel, eBTBossPersonal, eBTBossMoor, eBTBossWorld, eBTBossMeet, eBossTypeMax };

struct BossData {
    // For a row that was kept, uType is below eBossTypeMax, as it picks the table in arrBossData.
    uint id = 0, uType = 0;
    uint uOpenLimitLevelOrMapLevel = 0, uSpecailVipLimit = 0;
    uint idMonsterData = 0;
    uint uReflashTimeSecond = 0, uLiveTimeSecond = 0;
    uint uPersonalBossIdx = 0, uSweepFightNeedVipLev = 0;
    uint idRewardForView = 0, idRewardForOwnerForMoorBoss = 0, idRewardForJoinForMoorBoss = 0;

    void Read(Cells& row);
};

struct BossConfig {
    std::array<Table<BossData>, eBossTypeMax> arrBossData;
    uint uBossPersonalPerdayLimitTimes = 0, uBossMeetPerdayLimitTimes = 0, uBossMoorPerdayLimitTimes = 0;
    uint uBossMoorRecoveryOneNeedSecond = 0, uBossMoorOwnerWaitingSecond = 0, idTimeTicketItem = 0, uBossMoorChallengeLimitSecond = 0;
    uint uBossWorldBeginHourInDay = 0, uBossWorldEndHourInDay = 0, uBossWorldBeginTipOffsetSecond = 0, uBossWorldChallengeLimitSecond = 0;
    uint uWorldBossHPInit = 0;
    float fWorldBossDeadAddonPercent = 0;
    uint uWorldBossAddPowerDiamonds = 0, uWorldBossAddPowerMaxTimes = 0, uWorldBossReviveDiamonds = 0;
    uint idWorldBossJoinReward = 0, idRewardForLastKillForWorldBoss = 0;
    uint uBossWorldPerdayMaxTimes = 0;
    // As long as a count in the table says, or shorter if the rows run out.
    std::vector<float> vecWorldBossTipHPPercent;
    std::vector<RangeData> vecWorldBossRewardRange;
    // Entry i of either list belongs to range i in vecWorldBossRewardRange.
    std::vector<uint> vecWorldBossRewardDropTable, vecWorldBossRewardDropTableDouble;
    GameText gtWorldBossDesc, gtMoorBossDesc;
    TableText strWorldBossPrefab, strMoorBossPrefab;

    void Read(const CsvReader& table);
    Row<const BossData> GetBossData(uint idBoss) const;
    uint GetBossDataAmountByType(uint type) const { return uint(At(arrBossData, type).size()); }
    // idx counts within the type, not over all bosses.
    Row<const BossData> GetBossDataByIdx(uint type, uint idx) const { return At(arrBossData, type).ByIndex(idx); }
    // The type is a table like the others, but just its first row is used here.
    Row<const BossData> GetWorldBossData() const { return GetBossDataByIdx(eBTBossWorld, 0); }
};

}
