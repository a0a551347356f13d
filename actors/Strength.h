#pragma once
// How strong a hero and his companions are: sums over their records and the tables. Client and server ask the same; what statuses
// add is known to his body alone.
#include "data/RoleAttr.h"
#include "data/SkinConfig.h"
#include "net/RoleRecords.h"

namespace game {

uint CalculateFightValue(const RoleAttr& attr);  // of the attributes alone

struct Strength {
    RoleAttr attr;
    uint power = 0;                          // his fight value: of the attributes and of his skills
    uint pets = 0;                           // what his companions add to it
    std::array<uint, eSkinTypeMax> kinds{};  // what mount, wings, weapon, clothes and head do
};
Strength StrengthOf(const _stRoleInfo& hero);           // a whole record (MakeRecords)
uint GetRankKey(uint type, const _stPlayerData& hero);  // what he is ranked by; eRankType
RoleAttr GetEquipGemAttr(const _stRoleInfo& hero, uint type);  // of the gems in one place of his gear

// Companions
inline bool IsInBattleTeam(const _stPet& pet) { return pet.ucPositionFlag >= 1 && pet.ucPositionFlag <= 5; }
uint GetSoulSkillId(const _stPet& pet);                 // 0: it has none
uint GetGeniusSkillLevel(const _stPet& pet);
RoleAttr GetPetAttr(const _stPet& pet);                 // all of it
RoleAttr GetPetTotalAttr(const _stRoleInfo& hero);      // of his team
// Its parts, now or at their next level; empty beyond the last
RoleAttr GetPetBaseAttr(const _stPet& pet);
RoleAttr GetStarAttr(const _stPet& pet, bool bNext);
RoleAttr GetFriendlyAttr(const _stPet& pet, bool bNext);
RoleAttr GetGeniusSkillAttr(const _stPet& pet, bool bNext);
RoleAttr GetPassiveSkillAttr(const _stPet& pet, bool bNext);
RoleAttr GetBloodAttr(const _stPet& pet, bool bNext);
RoleAttr GetVariationAttr(const _stPet& pet, bool bNext);

}
