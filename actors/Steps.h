#pragma once
// Whatever of a hero has a level, and what its next one costs. Windows, red points and the practice server ask the same.
// Locks of whole features stay outside.
#include "net/RoleRecords.h"

namespace game {

class Account;
struct FaceData;
struct PetData;
struct SkinData;

struct Step {
    enum Kind { None, Raise, Break } kind = None;  // None: this is the last
    uint idItem = 0, amount = 0, coins = 0;
    uint needs = 0;                                // hero level, stars, step or title that is still missing
};
bool CanPay(const Account& account, const Step& step);
bool IsDue(const Account& account, const Step& step);  // there is one, nothing is missing, he can pay

// The hero's
Step SkillStep(const Account& account, uint skill);  // 0 to 5; the first one costs nothing
Step RuneStep(const Account& account, uint skill, uint rune);
Step FaceStep(const Account& account, const FaceData& face);
Step SkinStep(const Account& account, const SkinData& skin);
Step ForgeStep(const Account& account, uint place);
Step RefineStep(const Account& account, uint place);
Step RedGearStep(const Account& account, uint place);  // of the worn piece, or the first one
Step FeedStep(const Account& account, uint line);       // eAdvancedType
Step MedicineStep(const Account& account, uint line);
Step LineSkillStep(const Account& account, uint line, uint skill);

// A companion's
Step SummonStep(const PetData& pet);
Step LevelStep(const Account& account, const _stPet& pet);
Step AffectionStep(const Account& account, const _stPet& pet);  // any food pays: one that he has
Step PetSkillStep(const _stPet& pet, uint skill);
Step SoulStep(const _stPet& pet);
Step BloodStep(const _stPet& pet);
Step VariationStep(const _stPet& pet);

}
