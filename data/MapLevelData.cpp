/*
 * Builds a map level and its four monsters from one row, and works out the kills and the power
 * that the level asks for. The three normal monsters differ only in id and model, while the boss
 * has columns of its own. The ids are derived from the level and not read.
 */
#include "MapLevelData.h"
#include "CsvReader.h"
#include "DataManager.h"
#include "PetConfig.h"
#include "ShopData.h"
#include "app/Number.h"

namespace game {

void MapLevelData::Read(Cells& row, const Table<MonsterSkillData>& skills) {
    MonsterData normal, boss;
    std::array<uint, 3> arrModel{};
    uint idBossSkills = 0;
    row(uLevel, idScene, idArea, idEnvSet, uCoinPerMin, uExpPerMin, idPer2MinuteDropTable, idPerHourDropTable, uBossLimitKill,
        normal.uLevel, arrModel, normal.idAttr, normal.idAttrAddon, normal.fAttrAddonPX, uAreaMonsterMin, uAreaMonsterMax,
        normal.uKillExpMin, normal.uKillExpMax, normal.uCoinMin, normal.uCoinMax, boss.uRace, boss.idModel, boss.idAttr, boss.idAttrAddon,
        boss.fAttrAddonPX, idBossSkills, boss.uKillExpMin, boss.uKillExpMax, boss.uCoinMin, boss.uCoinMax, boss.idDropTable,
        idBossFixLevelReward, normal.uFightValue, boss.uFightValue, uLevelLimitPower);

    // The copies are made after the whole row is read, as the fight value stands near its end.
    // Level 7 gets the ids 200021 to 200023, and level 8 goes on at 200024.
    for (uint slot = 0; slot < arrModel.size(); ++slot) {
        normal.id = MonsterBegin + 3 * uLevel + slot;
        normal.idModel = arrModel[slot];
        arrMonster[slot] = normal;
    }
    boss.id = BossBegin + uLevel;
    // The row has one level column for all four, read into normal.
    boss.uLevel = normal.uLevel;
    boss.uType = 1;
    // The skills must be loaded by now; a set that is not found becomes MonsterSkillData::None.
    boss.SetSkills(skills.Find(idBossSkills));
    arrMonster[eMLIBoss] = std::move(boss);
}

uint MapLevelData::GetLevelBossLimitMonster(Row<const VipData> vp) const {
    const uint less = vp ? vp->uMaplevelMonsterLess : 0;
    // The comparison keeps the unsigned difference from wrapping round: 10 kills with 12 less give
    // 0.
    return uBossLimitKill > less ? uBossLimitKill - less : 0;
}

uint MapLevelData::GetLevelLimitPower(uint uRace, uint comptype) const {
    const Row<const MonsterData> boss = Tables().GetMonsterData(arrMonster[eMLIBoss].id);
    // Less is asked only of a race that beats the boss's. With 25 percent off, 20000 becomes
    // 15000; a comptype outside the array takes nothing off.
    if (!boss || !IsRaceBeating(uRace, boss->uRace)) return uLevelLimitPower;
    const auto& arrDecPercent = Tables().GetPetConfig().arrRaceCompMapLevelDecPercent;
    const float decrease = Has(arrDecPercent, comptype) ? float(arrDecPercent[comptype]) / 100 : 0;
    return Whole<uint>(float(uLevelLimitPower) * (1 - decrease));
}

}
