/*
 * Answers questions about arena rewards, duel tickets and access to the underworld from the
 * player's record and the config tables, and changes neither.
 */
#include "Duels.h"
#include "Account.h"
#include "app/Number.h"
#include "data/AdventureConfig.h"
#include "data/DataManager.h"
#include "data/PvpConfig.h"
#include "data/ShopData.h"
#include "data/eLockType.h"

namespace game {

static const PvpConfig& Arena() { return Tables().GetPvpConfig(); }

// Doubled in 64 bits, as a large power would overflow 32. 200 wins at once against 100, 199 does
// not.
bool WinsAtOnce(uint uPower, uint uOther) { return uPower >= uint64_t(uOther) * 2; }

// Rank 0 is looked up as UNRANKED. If no range holds the rank, the index equals the number of
// ranges and Has normally turns it into 0.
uint GetArenaDayReward(uint uPVPRank) {
    const uint rank = uPVPRank ? uPVPRank : UNRANKED;
    const auto& ranges = Arena().vecRankDayRewardRange;
    const auto range = std::ranges::find_if(ranges, [rank](const RangeData& r) { return r.uMin <= rank && rank <= r.uMax; });
    const auto i = range - ranges.begin();
    return Has(Arena().vecRankDayRewardDropTable, i) ? Arena().vecRankDayRewardDropTable[size_t(i)] : 0;
}

// A smaller rank is better: a best of 80 opens the step for 100 but not the one for 50. A best of
// 0 is no rank and opens nothing.
Gift GetBestRank(const _stPlayerData& data, uint step) {
    const auto& ranks = Arena().vecRankMaxRewardRankCondition;
    if (!data.usPVPRankMax || !Has(ranks, step) || ranks[step] < data.usPVPRankMax) return Gift::Closed;
    return IsSet(data.uPVPRewardMask, step) ? Gift::Taken : Gift::Due;
}

bool IsBestRankDue(const _stPlayerData& data) {
    for (uint step = 0; step < Arena().vecRankMaxRewardRankCondition.size(); ++step)
        if (GetBestRank(data, step) == Gift::Due) return true;
    return false;
}

DuelTicket GetDuelTicket(const _stPlayerData& data, bool isWorld) {
    const auto vip = Tables().GetVipData(data.ucVipLevel);
    const auto& prices = isWorld ? Tables().GetWPvpConfig().vecTicketDiamondPrice : Arena().vecTicketDiamondPrice;
    const uint bought = isWorld ? data.usTodayWPVPBuyTimes : data.usTodayPVPBuyTimes;
    return {OfToday(prices, bought), bought, !vip ? 0 : isWorld ? vip->uWPVPTimes : vip->uPVPTimes};
}

// An unlock value of 0 counts as 1. The lock types must follow the same order as the underworld
// types, since one is reckoned from the other.
bool IsUnderworldOpen(const Account& account, uint type) {
    return type >= eUWTEasy && type < eUnderWorldTypeMax && type <= std::max(account.GetPlayerData()->uUnderWorldTypeUnlock, 1u) &&
           account.IsOpen(eLockType(eLTUnderWorldEasy + type - eUWTEasy));
}

}
