/*
 * Works out what a hero's camp earned while he was away, and books the answer to his claim.
 * GetIdleReport only calculates, so it can be asked as often as needed. TakeIdleReward writes to
 * the account and calls GetIdleReport once more, because the experience is taken from the report
 * while the coins come from the message.
 */
#include "Idle.h"
#include "Account.h"
#include "Challenges.h"
#include "data/DataManager.h"
#include "data/MapLevelData.h"
#include "data/ShopData.h"
#include "data/WelfareConfig.h"
#include "net/Messages.h"

namespace game {

bool DoesCampEarn(const _stRoleInfo& hero) { return GetMapLevelReached(hero) >= CAMP_EARNS_FROM; }

static Income Share(const Income& base, float share) {
    return {Whole<uint>(float(base.coins) * share), Whole<uint>(float(base.exp) * share)};
}

// Time beyond the limit of the VIP row earns nothing, and a begun minute is dropped: 3,700 seconds
// under a higher limit make 61 minutes. Each addition is a share of the base alone, so they add up
// and don't multiply. Without a stage or VIP row the report is empty.
IdleReport GetIdleReport(const _stPlayerData& account, uint uMapLevel, uint seconds, uint now, uint uPower, uint uTopAveragePower) {
    constexpr uint strong = 1'000'000;
    const auto map = Tables().GetMapLevelData(uMapLevel);
    const auto vip = Tables().GetVipData(account.ucVipLevel);
    if (!map || !vip) return {};
    const WelfareConfig& cards = Tables().GetWelfareConfig();
    IdleReport report{.minutes = std::min(seconds, vip->uOfflineTime) / 60, .isFull = seconds >= vip->uOfflineTime};
    report.base = {map->uCoinPerMin * report.minutes, map->uExpPerMin * report.minutes};
    if (account.uMonthCardExpireTime >= now) report.monthCard = Share(report.base, cards.fOfflineIdleMonthCardAddon);
    if (account.uSuperCardTime) report.superCard = Share(report.base, cards.fOfflineIdleSuperCardAddon);
    if (uPower < uTopAveragePower && uTopAveragePower >= strong) report.lowPower = Share(report.base, 0.5f);
    for (const Income& part : {report.base, report.monthCard, report.superCard, report.lowPower})
        report.total.coins += part.coins, report.total.exp += part.exp;
    return report;
}

IdleReport TakeIdleReward(Account& account, const MSG_INFO_ACTION& message, uint uPower, uint uTopAveragePower) {
    _stPlayerData& data = *account.GetPlayerData();
    for (const auto& item : message.arrItemList) account.AddItem(item);
    // The larger number wins, so dice are neither added up nor lowered: 5 here and 8 in the
    // message make 8.
    data.usDice = std::max(data.usDice, Limit<uint16_t>(message.uDice));
    data.uLastIdleRewardTime = message.uData3;
    // The message's general fields serve here as stage (uData2) and seconds away (idRole).
    const IdleReport report = GetIdleReport(data, message.uData2, message.idRole, account.Now(), uPower, uTopAveragePower);
    // Without a row for the stage neither coins nor experience are added, though things, dice and
    // time are already set.
    if (!Tables().GetMapLevelData(message.uData2)) return report;
    account.AddCoin(message.uCoin);
    account.AddExp(report.total.exp);
    return report;
}

}
