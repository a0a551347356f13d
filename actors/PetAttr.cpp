/*
 * Adds up a companion's attributes from the tables, anew on each call. GetPetAttr takes the base
 * set and equips four more parts; the parts that grow go through Grown, which picks a function
 * from the companion's row and evaluates it at a level. An id without a row gives an empty set
 * throughout.
 */
#include "PetAttr.h"
#include "data/DataManager.h"
#include "data/PetConfig.h"

namespace game {

static const DataManager& Tables() { return *DataManager::Instance(); }
static const PetConfig& Config() { return Tables().GetPetConfig(); }

static RoleAttr Grown(const _stPet& pet, uint PetData::*function, uint level, uint most, bool isNext) {
    const auto row = Tables().GetPetData(pet.id);
    // At level 3 of 5 the values are those of 3, or of 4 with isNext. Level 0 has nothing now, and
    // level 5 has no next.
    if (!row || (isNext ? level >= most : !level)) return {};
    return Tables().GetAttrFunData((*row).*function, float(level + isNext));
}
static uint Top(const std::vector<uint>& levels) { return levels.empty() ? 0 : levels.back(); }

// This level isn't stored but follows from affection, where 0 is looked up as 1.
uint GetGeniusSkillLevel(const _stPet& pet) { return OfLevel(Config().listGeniusSkillOpenLevel, std::max<uint>(pet.ucFriendlyLev, 1)); }

RoleAttr GetStarAttr(const _stPet& pet, bool isNext) { return Grown(pet, &PetData::idStarBaseAttrFun, pet.ucStarLev, PetConfig::Stars, isNext); }
RoleAttr GetFriendlyAttr(const _stPet& pet, bool isNext) { return Grown(pet, &PetData::idFriendlyAttrFun, pet.ucFriendlyLev, Config().uMaxFriendlyLevel, isNext); }
RoleAttr GetGeniusSkillAttr(const _stPet& pet, bool isNext) { return Grown(pet, &PetData::idGeniusSkillAttrFun, GetGeniusSkillLevel(pet), Config().uGeniusSkillMaxLevel, isNext); }
RoleAttr GetBloodAttr(const _stPet& pet, bool isNext) { return Grown(pet, &PetData::idBloodAttrFun, pet.ucBloodFromLev, Top(Config().listBloodMaxLevelEveryStars), isNext); }
RoleAttr GetVariationAttr(const _stPet& pet, bool isNext) { return Grown(pet, &PetData::idVariationAttrFun, pet.ucVariationLev, Top(Config().listVariationMaxLevelEveryStars), isNext); }

RoleAttr GetPassiveSkillAttr(const _stPet& pet, bool isNext) {
    RoleAttr attr;
    // All skills share one function, but each keeps only the value at its own index: skill 2
    // raises arrVal[2] and the rest of its set is dropped.
    for (uint skill = 0; skill < pet.arrPassiveSkillLev.size(); ++skill)  // each adds to one of the first five
        attr.arrVal[skill] = Grown(pet, &PetData::idPassiveSkillAttrFun, pet.arrPassiveSkillLev[skill], Config().uPassiveSkillMaxLevel, isNext).arrVal[skill];
    return attr;
}

RoleAttr GetPetBaseAttr(const _stPet& pet) {
    RoleAttr attr;
    const auto row = Tables().GetPetData(pet.id);
    if (!row) return attr;
    attr.Equip(Tables().GetAttrData(row->idBaseAttr));
    attr.Equip(Tables().GetAttrFunData(row->idLevelBaseAttrFun, float(pet.usLevel)));
    attr.Equip(GetStarAttr(pet));
    attr.Equip(GetFriendlyAttr(pet));
    return attr;
}

RoleAttr GetPetAttr(const _stPet& pet) {
    RoleAttr attr = GetPetBaseAttr(pet);
    // Called through a pointer, the parts lose their default argument, so isNext is passed.
    for (const auto part : {GetGeniusSkillAttr, GetPassiveSkillAttr, GetBloodAttr, GetVariationAttr}) attr.Equip(part(pet, false));
    return attr;
}

}
