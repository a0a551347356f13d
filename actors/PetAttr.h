#pragma once
// What a companion's attributes are made of. Of what grows, isNext asks for one level more; an empty set where there is none.
#include "data/RoleAttr.h"
#include "net/ItemRecords.h"

namespace game {

RoleAttr GetPetAttr(const _stPet& pet);      // all of it
RoleAttr GetPetBaseAttr(const _stPet& pet);  // row, level, stars and affection
RoleAttr GetStarAttr(const _stPet& pet, bool isNext = false);
RoleAttr GetFriendlyAttr(const _stPet& pet, bool isNext = false);
RoleAttr GetGeniusSkillAttr(const _stPet& pet, bool isNext = false);
RoleAttr GetPassiveSkillAttr(const _stPet& pet, bool isNext = false);
RoleAttr GetBloodAttr(const _stPet& pet, bool isNext = false);
RoleAttr GetVariationAttr(const _stPet& pet, bool isNext = false);
uint GetGeniusSkillLevel(const _stPet& pet);

}
