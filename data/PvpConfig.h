#pragma once
// The arena and the ladder of world PvP.
#include "GameText.h"
#include "Table.h"

namespace game {

struct PvpConfig {
    uint idWinRewardDropTable = 0, uWinExpRewardBase = 0, idLoseRewardDropTable = 0, uLoseExpRewardBase = 0;
    uint uNewRankRecordDiamondRewardBase = 0;
    uint uPerdayFreeTickets = 0, uReflashCoolTimeSec = 0;
    uint uNewRankRangeBCFlag = 0, uTopRankWinBCFlag = 0;
    std::vector<uint> vecRankMaxRewardRankCondition, vecRankMaxRewardDropTable;
    std::vector<RangeData> vecRankDayRewardRange;
    std::vector<uint> vecRankDayRewardDropTable;
    std::vector<uint> vecTicketDiamondPrice;  // of the first, second ... today; the last one goes on

    void Read(const CsvReader& table);
};

constexpr uint WPVP_POINTS = 100'000;  // a score is a row of the ladder, and less than so many points behind it
constexpr uint WPVP_START = 110 * WPVP_POINTS;  // where each week begins, although the score is 0 until the first fight
struct WPVPLevelData {
    uint id = 0;
    GameText gtName;
    uint uLevel = 0, uStep = 0, uStar = 0, uTotalStars = 0;
    bool bContinueWinDoublStars = false, bLoseDecStars = false;
    uint idWinRewardDropTable = 0, uWinExpRewardBase = 0, idLoseRewardDropTable = 0, uLoseExpRewardBase = 0;

    uint GetScore(uint points) const { return (100 * uLevel + 10 * uStep + uStar) * WPVP_POINTS + points; }
    void Read(Cells& row);
};

struct WPvpConfig {
    std::vector<WPVPLevelData> vecPVPLevel;
    uint uPVPTotalLevel = 0;
    std::vector<uint> vecPVPLevelRewardDropTable;
    uint uWeekBeginDay = 0, uWeekBeginHour = 0, uWeekBeginMin = 0;  // day 1 is Monday
    uint uWeekEndDay = 0, uWeekEndHour = 0, uWeekEndMin = 0;
    uint uJoinLibraryPlayerLevelLimit = 0, uJoinLibraryPlayerMapLevelLimit = 0;
    uint uPerdayFreeTickets = 0, uTicketAddNeedMinutes = 0;
    uint uWeekRankRewardAmount = 0, idWeekRankRewardDropTableBegin = 0;
    std::vector<uint> vecTicketDiamondPrice;

    void Read(const CsvReader& table);
    Row<const WPVPLevelData> GetWPVPLevelData(uint uWPvpScore) const;
};

}
