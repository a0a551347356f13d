/*
 * Reads the state of a hero's pass from his record and the market table, and changes neither.
 */
#include "Pass.h"
#include "app/Calendar.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/MarketConfig.h"

namespace game {

PassSeason GetPassSeason(const _stPlayerData& data, uint now) {
    constexpr uint length = 30 * Calendar::Day, sale = 3 * Calendar::Day;
    // Seasons count from the hero's creation: at an age of 65 days the number is 2 and 25 days are
    // left. On a boundary a full season is left, not 0.
    const uint age = now - data.uRoleCreateTime, left = length - age % length;
    return {age / length, left, left < sale};
}

Gift GetPassStep(const _stPlayerData& data, uint step, bool isPaid) {
    const auto& needs = Tables().GetMarketConfig().vecPasscardStepScoreNeed;
    // A step outside the table is closed too, and the paid row needs its purchase besides the
    // score.
    if (!Has(needs, step) || data.uPasscardScore < needs[step] || (isPaid && !IsSet(data.uGiftBoxBuyFlag, eGiftBoxPassdcard)))
        return Gift::Closed;
    return IsSet(isPaid ? data.uPasscardIAPStepMask : data.uPasscardFreeStepMask, step) ? Gift::Taken : Gift::Due;
}

const std::vector<uint>& GetPassRewards(bool isPaid) {
    return isPaid ? Tables().GetMarketConfig().vecVipPasscardStepReward : Tables().GetMarketConfig().vecPasscardStepReward;
}

uint GetPassScoreLeft(const _stPlayerData& data) {
    const auto& needs = Tables().GetMarketConfig().vecPasscardStepScoreNeed;
    // The min keeps the unsigned difference from wrapping once the score has passed the last need.
    return needs.empty() ? 0 : needs.back() - std::min(needs.back(), data.uPasscardScore);
}

}
