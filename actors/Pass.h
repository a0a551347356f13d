#pragma once
// The pass of a season, with a free row and a paid one. Its window, red points and the practice server ask the same.
#include "Gift.h"
#include "net/RoleRecords.h"

namespace game {

// Each hero has his own; seconds; in its last days.
struct PassSeason {
    uint number = 0, left = 0;
    bool isScoreSold = false;
};
PassSeason GetPassSeason(const _stPlayerData& data, uint now);

Gift GetPassStep(const _stPlayerData& data, uint step, bool isPaid);
const std::vector<uint>& GetPassRewards(bool isPaid);  // a drop table for each step
uint GetPassScoreLeft(const _stPlayerData& data);  // to the last step, beyond which points open nothing

}
