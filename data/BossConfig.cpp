/*
 * Reads the bosses, deals them out into one table a type and takes the settings from the columns
 * to the right of the records. Rows are checked before they are dealt out, and counts are read
 * before the lists they measure.
 */
#include "BossConfig.h"
#include "CsvReader.h"

namespace game {

void BossData::Read(Cells& row) {
    row.Skip()(id, Kind(uType, eBossTypeMax), uOpenLimitLevelOrMapLevel, uSpecailVipLimit, idMonsterData, uReflashTimeSecond,
        uLiveTimeSecond, uPersonalBossIdx, uSweepFightNeedVipLev, idRewardForView, idRewardForOwnerForMoorBoss);
    // Column 12 lies between these two rewards and is passed over.
    row.Skip()(idRewardForJoinForMoorBoss);
}

void BossConfig::Read(const CsvReader& table) {
    std::vector<BossData> bosses;
    table.ReadAll(bosses);
    // Kind() has let only types below eBossTypeMax through, so the index stays inside the array.
    for (const BossData& boss : bosses) arrBossData[boss.uType].push_back(boss);
    if (!table.IsRecord(1)) return;

    // Each stays 0 if its cell can't be read, which leaves the lists it measures empty.
    uint tips = 0, ranks = 0;
    table.Across(1, 14)(uBossPersonalPerdayLimitTimes, uBossMeetPerdayLimitTimes, uBossMoorPerdayLimitTimes, uBossMoorRecoveryOneNeedSecond,
        uBossMoorOwnerWaitingSecond, idTimeTicketItem, uBossMoorChallengeLimitSecond, uBossWorldBeginHourInDay, uBossWorldEndHourInDay,
        uBossWorldBeginTipOffsetSecond, uBossWorldChallengeLimitSecond, uWorldBossHPInit, fWorldBossDeadAddonPercent,
        uWorldBossAddPowerDiamonds, uWorldBossAddPowerMaxTimes, uWorldBossReviveDiamonds, idWorldBossJoinReward,
        idRewardForLastKillForWorldBoss, uBossWorldPerdayMaxTimes, tips);
    table.Down(34, tips, vecWorldBossTipHPPercent);
    table.Across(1, 35)(ranks);
    table.Down(36, ranks, vecWorldBossRewardRange);
    table.Down(37, ranks, vecWorldBossRewardDropTable);
    table.Down(39, ranks, vecWorldBossRewardDropTableDouble);
    table.Across(1, 41)(gtWorldBossDesc, gtMoorBossDesc, strWorldBossPrefab, strMoorBossPrefab);
}

Row<const BossData> BossConfig::GetBossData(uint idBoss) const {
    // An id doesn't tell the type, so the tables are searched in the order of eBossType.
    for (const auto& bosses : arrBossData)
        if (const auto boss = bosses.Find(idBoss)) return boss;
    return {};
}

}
