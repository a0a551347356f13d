/*
 * Takes the world boss's state out of a ranking message, works out his full life from the number
 * of his deaths, and finds field bosses by id.
 */
#include "BossCache.h"
#include "app/Number.h"
#include "data/BossConfig.h"
#include "data/DataManager.h"
#include "eRankType.h"

namespace game {

void BossCache::TakeWorldBossRank(const MSG_INFO_RANK_LIST& message) {
    if (message.ucRankType != eRTWorldBossRank) return;
    const auto& players = std::get<Records<_stRankPlayerBase>>(message.listRankInfo);
    if (!players.empty()) _strWorldBossLastKiller = players[0]->szName;  // the others are ranked by their damage
    _bWorldBossInfoGet = true;
    _uWorldBossDeadTimes = message.uData1;
    SetWorldBossHP(message.uData2);
}

uint BossCache::GetWorldBossLife(uint uDeadTimes) {
    const BossConfig& config = Tables().GetBossConfig();
    uint hp = config.uWorldBossHPInit;
    for (uint i = 0; i < uDeadTimes && hp < MAX_HP; ++i) {
        // With 1000 at first and an addon of 0.5, two deaths give 1500, then 2250.
        const uint next = Whole<uint>((config.fWorldBossDeadAddonPercent + 1) * float(hp));
        if (next == hp) break;  // nor will it grow later
        hp = next;
    }
    // The last step may have gone past the cap.
    return std::min(hp, MAX_HP);
}

Shared<_stMoorBoss> BossCache::GetMoorBoss(uint idBoss) const { return ByField(_listMoorBossData, &_stMoorBoss::idBossMoor, idBoss); }

}
