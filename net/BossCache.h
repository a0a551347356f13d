#pragma once
// The world's boss, the bosses of the fields and the hunt for a bounty.
#include "Messages.h"
#include "ServerState.h"

namespace game {

class BossCache : public Area<BossCache> {
public:
    void TakeWorldBossRank(const MSG_INFO_RANK_LIST& message);
    bool IsWorldBossInfoGet() const { return _bWorldBossInfoGet; }
    static uint GetWorldBossLife(uint uDeadTimes);  // all of it: it grows with every death
    uint GetWorldBossTotalHP() const { return GetWorldBossLife(_uWorldBossDeadTimes); }
    uint GetWorldBossHP() const { return _uWorldBossLeaveHP; }
    void SetWorldBossHP(uint hp) { _uWorldBossLeaveHP = std::min(hp, MAX_HP); }
    uint GetWorldBossLevel() const { return _uWorldBossDeadTimes + 1; }
    const std::string& GetWorldBossLastKiller() const { return _strWorldBossLastKiller; }
    void SetWorldBossLastKiller(std::string name) { _strWorldBossLastKiller = std::move(name); }

    Shared<_stMoorBoss> GetMoorBoss(uint idBoss) const;
    void SetMoorBosses(Records<_stMoorBoss> bosses) { _listMoorBossData = std::move(bosses); }

    uint _uLeaveHunterMonsterAmount = 0;  // of the bounty that is running
    uint _uMoorBossesAskedAt = 0;         // for one that wasn't in the list

private:
    void Forget() override { _uLeaveHunterMonsterAmount = _uMoorBossesAskedAt = 0; }
    static constexpr uint MAX_HP = 0x7fffffff;

    uint _uWorldBossDeadTimes = 0, _uWorldBossLeaveHP = 0;
    bool _bWorldBossInfoGet = false;
    std::string _strWorldBossLastKiller;
    Records<_stMoorBoss> _listMoorBossData;
};

}
