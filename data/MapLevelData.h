#pragma once
// The numbered levels of the main map, each with three monsters and a boss of its own.
#include "MonsterData.h"

namespace game {

struct VipData;

struct MapLevelData {
    enum { eMLIBoss = 3 };
    static constexpr uint BossBegin = 100000, MonsterBegin = 200000;  // ids: + level; + 3 x level + slot

    uint uLevel = 0, idScene = 0, idArea = 0, idEnvSet = 0;
    uint uCoinPerMin = 0, uExpPerMin = 0;
    uint idPer2MinuteDropTable = 0, idPerHourDropTable = 0;
    uint uBossLimitKill = 0;
    std::array<MonsterData, 4> arrMonster;
    uint uAreaMonsterMin = 0, uAreaMonsterMax = 0;
    uint idBossFixLevelReward = 0;
    uint uLevelLimitPower = 0;

    static uint GetGhostChest(uint uLevel) { return uLevel % 10 == 0 ? 2 : uLevel % 5 == 0 ? 1 : 0; }  // that its boss leaves

    void Read(Cells& row, const Table<MonsterSkillData>& skills);
    uint GetLevelBossLimitMonster(Row<const VipData> vp) const;  // kills that open the boss
    uint GetLevelLimitPower(uint uRace, uint comptype) const;    // for a team of that race and eRaceCompType
};

}
