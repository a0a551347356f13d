/*
 * Reads the settings of the arena and the ladder from fixed columns, and finds the ladder row of a
 * score. Counts read on the way decide how many cells follow, and for the ladder also where later
 * columns stand, so the reads can't be reordered.
 */
#include "PvpConfig.h"
#include "CsvReader.h"

namespace game {

void PvpConfig::Read(const CsvReader& table) {
    uint bestRanks = 0, dayRanks = 0;
    table.Across(1, 1)(idWinRewardDropTable, uWinExpRewardBase, idLoseRewardDropTable, uLoseExpRewardBase, uNewRankRecordDiamondRewardBase,
        uPerdayFreeTickets, uReflashCoolTimeSec, uNewRankRangeBCFlag, uTopRankWinBCFlag);
    table.Across(1, 15)(bestRanks);
    table.Down(16, bestRanks, vecRankMaxRewardRankCondition);
    table.Down(17, bestRanks, vecRankMaxRewardDropTable);
    table.Across(1, 18)(dayRanks);
    table.Down(19, dayRanks, vecRankDayRewardRange);
    table.Down(20, dayRanks, vecRankDayRewardDropTable);
    table.DownToEmpty(21, vecTicketDiamondPrice);
}

void WPVPLevelData::Read(Cells& row) {
    row(id, gtName, uLevel, uStep, uStar, uTotalStars, bContinueWinDoublStars, bLoseDecStars, idWinRewardDropTable, uWinExpRewardBase,
        idLoseRewardDropTable, uLoseExpRewardBase);
}

void WPvpConfig::Read(const CsvReader& table) {
    table.ReadAll(vecPVPLevel);
    if (!table.IsRecord(1)) return;
    Cells row = table.Across(1, 12);
    row(uPVPTotalLevel).Next(uPVPTotalLevel, vecPVPLevelRewardDropTable);
    row(uWeekBeginDay, uWeekBeginHour, uWeekBeginMin, uWeekEndDay, uWeekEndHour, uWeekEndMin, uJoinLibraryPlayerLevelLimit,
        uJoinLibraryPlayerMapLevelLimit, uPerdayFreeTickets, uTicketAddNeedMinutes, uWeekRankRewardAmount, idWeekRankRewardDropTableBegin);
    // The count stands in column 12, the drop tables follow from 13, then twelve settings. With 7
    // drop tables these take 13 to 19, the settings 20 to 31, and the prices stand in 32.
    table.DownToEmpty(25 + int(vecPVPLevelRewardDropTable.size()), vecTicketDiamondPrice);
}

Row<const WPVPLevelData> WPvpConfig::GetWPVPLevelData(uint uWPvpScore) const {
    // The remainder is the points, so a row fits if 100 * level + 10 * step + star equals the
    // rest: 11,100,250 is 111 with 250 points, thus level 1, step 1, star 1.
    return First(vecPVPLevel, [&](const WPVPLevelData& row) { return row.GetScore(uWPvpScore % WPVP_POINTS) == uWPvpScore; });
}

}
