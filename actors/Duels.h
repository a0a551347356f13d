#pragma once
// The arena and the underworld: what windows, red points and the practice server ask alike.
#include "Gift.h"
#include "net/RoleRecords.h"

namespace game {

class Account;

bool WinsAtOnce(uint uPower, uint uOther);                            // against half his power nobody has to fight
constexpr uint UNRANKED = 1001;  // who has fought in the arena and holds no place; 0: who has not fought
uint GetArenaDayReward(uint uPVPRank);  // a drop table, 0: none; without a rank that of the last ones
Gift GetBestRank(const _stPlayerData& data, uint step);  // the reward for having once come that far
bool IsBestRankDue(const _stPlayerData& data);  // any of them
// The next one: diamonds, how many he has bought today, how many he may.
struct DuelTicket {
    uint price = 0, bought = 0, most = 0;
};
DuelTicket GetDuelTicket(const _stPlayerData& data, bool isWorld);  // of the arena, or of the world's duels
bool IsUnderworldOpen(const Account& account, uint type);  // an eUnderWorldType
constexpr uint UNDERWORLD_BOSS = 9, UNDERWORLD_PLACES = 10;  // before him stand players, of whom others can be met for diamonds

}
