#pragma once
// The pass of a season, with a free row and a paid one. Its window, red points and the practice server ask the same.
#include "Gift.h"
#include "net/RoleRecords.h"

namespace game {

struct PassSeason {  // each hero has his own
    uint number = 0;
    uint left = 0;             // seconds
    bool isScoreSold = false;  // in its last days
};
PassSeason GetPassSeason(const _stPlayerData& data, uint now);

Gift GetPassStep(const _stPlayerData& data, uint step, bool isPaid);
const std::vector<uint>& GetPassRewards(bool isPaid);  // a drop table for each step
uint GetPassScoreLeft(const _stPlayerData& data);  // to the last step, beyond which points open nothing

}
