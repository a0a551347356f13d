/*
 * Reads models, skill sets and monsters, and turns to the model for what a monster does not carry
 * itself: the icon, and the name if it has none of its own.
 */
#include "MonsterData.h"
#include "CsvReader.h"
#include "DataManager.h"

namespace game {

// Monsters without a skill set refer to this one, so skilldata can be used without a check for
// null.
const MonsterSkillData MonsterSkillData::None;

void ModelData::Read(Cells& row) { row(id, szPrefab, fScale, fAttackRange, fMoveSpeed, szIcon, gtName, bornAfx, deadAfx, hitAfx, atkAfx); }

void MonsterSkillData::Read(Cells& row) {
    row(id, NoZeros(arrBornStatus));
    // The columns go slot by slot, with condition, count and id together, while the struct keeps
    // one array for each.
    for (size_t slot = 0; slot < arrSkillID.size(); ++slot) row(arrSkillCondition[slot], arrSkillCount[slot], arrSkillID[slot]);
}

void MonsterData::Read(Cells& row, const Table<MonsterSkillData>& skills) {
    uint idSkills = 0;
    row(id, idModel, gtName, gtDesc, gtTitle, uRace, uType, uLevel, uKillExpMin, uKillExpMax, uCoinMin, uCoinMax, idDropTable, idAttr,
        idSkills, uFightValue);
    // The set is looked up right here, so the skills have to be loaded before the monsters.
    SetSkills(skills.Find(idSkills));
}

std::string MonsterData::GetName() const {
    // A name that the game texts lack comes back empty too, and then the model's is used.
    if (std::string name = gtName.GetText(); !name.empty()) return name;
    const Row<const ModelData> model = Tables().GetModelData(idModel);
    return model ? model->gtName.GetText() : "";
}

Ref<Sprite> MonsterData::GetIcon() const {
    // An unknown model gives a null icon, which callers have to expect.
    const Row<const ModelData> model = Tables().GetModelData(idModel);
    return model ? model->GetIcon() : nullptr;
}
Ref<Sprite> ModelData::GetIcon() const { return Resources::Load<Sprite>(szIcon); }

}
