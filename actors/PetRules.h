#pragma once
// Companions as their windows and the practice server see them: order, places, what pays for a star, plans, errands, wheels.
// No plan changes the account.
#include "net/RoleRecords.h"
#include <span>

namespace game {

class Account;
struct PetData;
struct PetMissionData;

std::vector<Row<const PetData>> SortPets(const Account& account);  // all there are, as the list shows them
bool IsEmptyFightSlot(const Account& account);                     // a place is open, and somebody rests
bool CanReset(const _stPet& pet);

// What waits for the player: everything of one companion, and its pages
bool IsPetDue(const Account& account, const _stPet& pet);
bool IsFeedDue(const Account& account, const _stPet& pet);
bool IsPetSkillDue(const Account& account, const _stPet& pet);
bool IsStarDue(const Account& account, const _stPet& pet);  // at the last star: blood or variation

struct Pieces {
    uint idItem = 0, amount = 0;
};
std::array<uint, 4> GetStarNeed(const _stPet& pet);  // its own pieces, then those of its kin by quality; all 0: this is the last star
constexpr uint GetToken(uint race, uint quality) { return 19900 + 10 * race + quality; }  // stands for a piece of any companion of that kin
std::vector<Pieces> GetStarPieces(const Account& account, const _stPet& pet, uint quality);  // what may be spent of one quality
// By numbers of items, the first ones first.
std::vector<Pieces> Choose(const std::vector<Pieces>& pieces, const std::vector<uint>& order, uint need);
bool CanRaiseStar(const Account& account, const _stPet& pet);

std::vector<Pieces> PlanAffection(const Account& account, const _stPet& pet);  // one request each
struct SkillPlan {
    std::array<uint, 5> levels{};  // 0: stays as it is
    uint coins = 0;
    bool isShort = false;  // there was more to raise than money
};
SkillPlan PlanPetSkills(const _stPet& pet, uint uCoin);
SkillPlan PlanPetBreaks(const _stPet& pet, uint held);  // levels: those that are broken now; held: pieces of the material

enum class Errand { Closed, Idle, Away, Ready, Done };
Errand GetErrand(const Account& account, uint line, uint now);
// True where nothing is asked, too.
std::array<bool, 3> GetMetDemands(const Account& account, const PetMissionData& errand, std::span<const uint> pets);
std::vector<uint> ChoosePets(const Account& account, const PetMissionData& errand);  // empty: too few are free

uint GetFreeSpinTime(const Account& account, uint type);  // eRouletteType; from when on
// Whom the wheel of the days brings more often, until others follow; 0: nobody.
struct RateUp {
    std::array<uint, 2> pets{};
    uint until = 0;
};
RateUp GetRateUp(const _stPlayerData& player, uint now);
bool CanSpin(const Account& account, uint type, uint now);  // for nothing or with a ticket

}
