#pragma once
// Monsters, their sets of skills and their models.
#include "GameText.h"
#include "Race.h"
#include "Table.h"

namespace game {

struct ModelData {
    uint id = 0;
    TableText szPrefab;
    float fScale = 1, fAttackRange = 0, fMoveSpeed = 0;
    TableText szIcon;
    GameText gtName;
    TableText bornAfx, deadAfx, hitAfx;  // sounds
    std::array<TableText, 2> atkAfx;

    void Read(Cells& row);
    Ref<Sprite> GetIcon() const;
};

struct MonsterSkillData {
    uint id = 0;
    std::vector<int> arrBornStatus;
    std::array<uint, 3> arrSkillCondition{}, arrSkillCount{}, arrSkillID{};  // by skill slot; 0 casts: no limit
    static const MonsterSkillData None;

    void Read(Cells& row);
};

struct MonsterData {
    uint id = 0, idModel = 0;
    GameText gtName, gtDesc, gtTitle;
    uint uRace = 0, uType = 0, uLevel = 0;  // type of a level's monsters: 0 normal, 1 its boss
    uint uKillExpMin = 0, uKillExpMax = 0, uCoinMin = 0, uCoinMax = 0;
    uint idDropTable = 0, idAttr = 0;
    uint idAttrAddon = 0;  // only of a level's monsters
    float fAttrAddonPX = 0;
    Row<const MonsterSkillData> skilldata = &MonsterSkillData::None;  // always there
    uint uFightValue = 0;

    void SetSkills(Row<const MonsterSkillData> skills) { skilldata = skills ? skills : &MonsterSkillData::None; }
    void Read(Cells& row, const Table<MonsterSkillData>& skills);
    std::string GetName() const;  // its own, else its model's
    Ref<Sprite> GetIcon() const;
};

}
