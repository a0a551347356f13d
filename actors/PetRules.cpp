/*
 * Answers what a player can do with his companions: how the list is sorted, what is due, how to
 * pay for growth, whom to send on errands and when a wheel can be spun. The functions only read
 * the account and the tables; plans are made on copies and returned. The costs come as a Step,
 * whose kind tells a raise from a break, and the due checks build on each other up to IsPetDue,
 * which also feeds the sorting.
 */
#include "PetRules.h"
#include "Account.h"
#include "Role.h"
#include "Steps.h"
#include "Strength.h"
#include "app/Calendar.h"
#include "app/ExchangeSort.h"
#include "data/AdventureConfig.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "data/PetConfig.h"
#include "data/RouletteConfig.h"
#include "data/eLockType.h"
#include "net/Enumerations.h"
#include <set>

namespace game {

static const PetConfig& Config() { return Tables().GetPetConfig(); }

// Leaves out empty slots and records without a row, so what is returned can have its row read
// unchecked.
static std::vector<Shared<_stPet>> Owned(const Account& account) {
    std::vector<Shared<_stPet>> pets;
    for (const auto& pet : account.GetPlayerData()->arrPet)
        if (pet->id && Tables().GetPetData(pet->id)) pets.push_back(pet);
    return pets;
}

// The list

static int64_t Weight(const Account& account, const PetData& row) {
    constexpr int64_t fights = 150'000'000, inTeam = 120'000'000, rests = 100'000'000, due = 10'000'000;
    // Quality leads and the lower id wins among equals: quality 4 and id 101 give 3,999,899.
    const int64_t weight = int64_t(row.uQuality) * 1'000'000 - row.id;
    const auto pet = account.GetPetInfo(row.id);
    // One that isn't owned gets no weight for duty; if it can be summoned, it rises by as much as
    // ten grades of quality would give.
    if (!pet) return weight + IsDue(account, SummonStep(row)) * due;
    const uint place = pet->ucPositionFlag;
    // Places 1 to 3 fight and higher ones only belong to the team. The 30 million between them
    // exceed the 10 million of something due, so a due mark alone doesn't lift a team member above
    // a fighter.
    const int64_t duty = place > 3 ? inTeam : place ? fights : rests;
    return weight + duty + IsPetDue(account, *pet) * due + CalculateFightValue(GetPetAttr(*pet)) / 1000;
}

std::vector<Row<const PetData>> SortPets(const Account& account) {
    // The weights are reckoned once for each row before the sort, not in its comparisons.
    std::vector<std::pair<int64_t, Row<const PetData>>> pets;
    for (const PetData& row : Config().listPetData) pets.emplace_back(Weight(account, row), &row);
    ExchangeSort(pets, [](auto& a, auto& b) { return a.first > b.first; });
    std::vector<Row<const PetData>> rows;
    for (const auto& [weight, row] : pets) rows.push_back(row);
    return rows;
}

bool IsEmptyFightSlot(const Account& account) {
    const auto pets = Owned(account);
    const auto open =
        std::ranges::count_if(Config().arrFightingSlotOpenLevelLimit, [&](uint level) { return account.GetLevel() >= level; });
    const auto placed = std::ranges::count_if(pets, [](auto& pet) { return pet->ucPositionFlag != 0; });
    // With 4 slots open and all of 3 companions placed there is room but nobody to fill it, so the
    // answer is false.
    return placed < open && placed < std::ssize(pets);
}

// Level 1 counts as untouched, but points gathered towards level 2 are already something to give
// back.
bool CanReset(const _stPet& pet) { return pet.ucStarLev > 1 || pet.usLevel > 1 || pet.ucFriendlyLev > 1 || pet.uExp || pet.uFriendlyExp; }

// What waits

bool IsFeedDue(const Account& account, const _stPet& pet) {
    const Step step = LevelStep(account, pet);
    // A companion at its hero's level isn't due, however much food there is.
    return step.kind == Step::Raise && pet.usLevel < account.GetLevel() && CanPay(account, step);
}

bool IsPetSkillDue(const Account& account, const _stPet& pet) {
    for (uint skill = 0; skill < pet.arrPassiveSkillLev.size(); ++skill) {
        const Step step = PetSkillStep(pet, skill);
        const bool isOpen = pet.ucStarLev >= Config().arrPassiveOpenStarsLevel[skill];
        // A raise stops at the companion's own level, a break doesn't: at skill level 10 and
        // companion level 10 only a break is due.
        if (isOpen && IsDue(account, step) && (step.kind == Step::Break || pet.arrPassiveSkillLev[skill] < pet.usLevel)) return true;
    }
    return false;
}

bool IsStarDue(const Account& account, const _stPet& pet) {
    if (pet.ucStarLev < PetConfig::Stars) return CanRaiseStar(account, pet);
    // Reached only with all stars. Blood and variation at level 0 haven't begun, so they aren't
    // reported.
    return (pet.ucBloodFromLev && IsDue(account, BloodStep(pet))) || (pet.ucVariationLev && IsDue(account, VariationStep(pet)));
}

bool IsPetDue(const Account& account, const _stPet& pet) {
    const Step level = LevelStep(account, pet);
    // IsFeedDue covers only raises, so a break of the level is asked for separately, without the
    // limit of the hero's level.
    return IsFeedDue(account, pet) || IsStarDue(account, pet) || (level.kind == Step::Break && CanPay(account, level)) ||
           IsDue(account, AffectionStep(account, pet)) || IsDue(account, SoulStep(pet)) || IsPetSkillDue(account, pet);
}

// Stars

std::array<uint, 4> GetStarNeed(const _stPet& pet) {
    const auto row = Tables().GetPetData(pet.id);
    // Entry 0 is the need of its own pieces, entries 1 to 3 that of pieces of these qualities. All
    // zeros mean that there is no further star, or no row.
    return row && pet.ucStarLev < PetConfig::Stars ? At(Config().arrStarsPiecesNeed, row->uQuality)[pet.ucStarLev] : std::array<uint, 4>{};
}

std::vector<Pieces> GetStarPieces(const Account& account, const _stPet& pet, uint quality) {
    std::vector<Pieces> pieces;
    const auto own = Tables().GetPetData(pet.id);
    if (!own) return pieces;
    // Its own pieces serve entry 0 first and only the surplus is offered here: of 50 held with 30
    // needed, 20 remain. Otherwise they would count twice.
    const auto add = [&](uint idItem, uint spent) {
        const uint have = account.GetBackpack().QueryItemAmount(idItem);
        if (have > spent) pieces.push_back({idItem, have - spent});
    };
    for (const PetData& row : Config().listPetData)
        if (row.uRace == own->uRace && row.uQuality == quality) add(row.idPieces, row.id == own->id ? GetStarNeed(pet)[0] : 0);
    // The token of this race and quality stands in for any of its pieces.
    add(GetToken(own->uRace, quality), 0);
    return pieces;
}

// Takes pieces in the given order until the need is met: a need of 10 with stacks of 6 and 9 takes
// 6 and 4. The sum may fall short of the need.
std::vector<Pieces> Choose(const std::vector<Pieces>& pieces, const std::vector<uint>& order, uint need) {
    std::vector<Pieces> chosen;
    for (const uint id : order) {
        const auto found = std::ranges::find(pieces, id, &Pieces::idItem);
        if (!need || found == pieces.end()) continue;
        chosen.push_back({id, std::min(need, found->amount)});
        need -= chosen.back().amount;
    }
    return chosen;
}

bool CanRaiseStar(const Account& account, const _stPet& pet) {
    const auto need = GetStarNeed(pet);
    const auto row = Tables().GetPetData(pet.id);
    // Without the test for zeros, a companion with all its stars would meet every need. It also
    // comes before the row is read, which may be null only when the need is all zeros.
    if (need == std::array<uint, 4>{} || account.GetBackpack().QueryItemAmount(row->idPieces) < need[0]) return false;
    for (uint quality = 1; quality < need.size(); ++quality) {
        // Summed in 64 bits, as many stacks together could wrap a uint.
        uint64_t have = 0;
        for (const Pieces& one : GetStarPieces(account, pet, quality)) have += one.amount;
        if (have < need[quality]) return false;
    }
    return true;
}

// Plans

std::vector<Pieces> PlanAffection(const Account& account, const _stPet& pet) {
    std::vector<Pieces> plan;
    // Nothing is planned while the step has a need of its own or when the top level is reached.
    if (AffectionStep(account, pet).needs || pet.ucFriendlyLev >= Config().uMaxFriendlyLevel) return plan;
    const uint need = OfLevel(Config().listFriendlyLevelExp, std::max<uint>(pet.ucFriendlyLev, 1));
    uint missing = need - std::min(need, pet.uFriendlyExp);
    for (uint i = 0; missing && i < Tables().GetPetFriendlyItemAmount(); ++i) {
        const auto food = Tables().GetPetFriendlyItem(i);
        const uint have = account.GetBackpack().QueryItemAmount(food->id), each = food->uEffectData0;
        if (!have || !each) continue;
        // Rounded up: 250 missing at 100 each takes 3, or as many as are held. Foods are used up
        // in the order of their table.
        const uint amount = std::min(have, missing / each + (missing % each != 0));
        plan.push_back({food->id, amount});
        // The last item may overshoot, as 300 against 250, so the subtraction is capped and ends
        // at 0.
        missing -= Limit<uint>(std::min<uint64_t>(missing, uint64_t(amount) * each));
    }
    return plan;
}

SkillPlan PlanPetSkills(const _stPet& pet, uint uCoin) {
    SkillPlan plan;
    // The copy's levels rise with the plan, so each round prices the level after the ones already
    // planned.
    _stPet planned = pet;
    for (;;) {  // the cheapest level of all, again and again
        Step cheapest;
        uint which = 0;
        for (uint skill = 0; skill < plan.levels.size(); ++skill) {
            const Step step = PetSkillStep(planned, skill);
            // Strictly cheaper, so at equal prices the first skill wins.
            const bool isCheaper = !cheapest.kind || step.coins < cheapest.coins;
            if (step.kind == Step::Raise && !step.needs && isCheaper) cheapest = step, which = skill;
        }
        // The subtraction can't wrap, since coins are added to the plan only when they were there.
        // isShort tells a lack of coins from having nothing left to raise.
        plan.isShort = cheapest.kind && uCoin - plan.coins < cheapest.coins;
        if (!cheapest.kind || plan.isShort) return plan;
        plan.coins += cheapest.coins;
        // Holds the level reached, not the number of levels gained.
        plan.levels[which] = ++planned.arrPassiveSkillLev[which];
    }
}

SkillPlan PlanPetBreaks(const _stPet& pet, uint held) {
    SkillPlan plan;
    std::vector<std::pair<uint, uint>> due;  // pieces, skill
    for (uint skill = 0; skill < plan.levels.size(); ++skill)
        if (const Step step = PetSkillStep(pet, skill); step.kind == Step::Break) due.emplace_back(step.amount, skill);
    // Cheapest first serves the most skills: 50 pieces against 40, 10 and 20 pay for 10 and 20,
    // and the 20 left are short of 40.
    std::ranges::sort(due);
    for (const auto& [amount, skill] : due) {
        plan.isShort = held < amount;
        if (plan.isShort) break;
        held -= amount;
        // A break doesn't raise the level, so the entry is the present one.
        plan.levels[skill] = pet.arrPassiveSkillLev[skill];
    }
    return plan;
}

// Errands

Errand GetErrand(const Account& account, uint line, uint now) {
    constexpr uint bySuperCard = 1000;
    const _stPlayerData& data = *account.GetPlayerData();
    const uint condition = At(Tables().GetAdventureConfig().vecPetMissionLineSpecCondition, line),
               end = data.arrPetMission[line]->uMissionFinishTime;
    // A condition of 1000 can also be met by the super card, whatever the VIP level.
    if (data.ucVipLevel < condition && !(condition == bySuperCard && data.uSuperCardTime)) return Errand::Closed;
    if (!end) return Errand::Idle;
    // NONE is a mark and not a time, so it is sorted out before the comparison with now.
    if (end == NONE) return Errand::Done;
    return now < end ? Errand::Away : Errand::Ready;
}

static bool IsWeaker(const Shared<_stPet>& a, const Shared<_stPet>& b) { return a->ucStarLev < b->ucStarLev; }

// The weakest of these that meets a demand, which it then leaves. None: nobody does.
static Shared<_stPet> TakeFor(std::vector<Shared<_stPet>>& pets, const PetMissionData& errand, uint demand) {
    std::vector<Shared<_stPet>> fit;
    for (const auto& pet : pets)
        if (Tables().GetPetData(pet->id)->uRace == errand.arrFixMissionRaceType[demand] &&
            pet->ucStarLev >= errand.arrFixMissionStars[demand])
            fit.push_back(pet);
    if (fit.empty()) return nullptr;
    // Among equally weak ones the first in the list is taken.
    const Shared<_stPet> found = *std::ranges::min_element(fit, IsWeaker);
    std::erase(pets, found);
    return found;
}
// A race outside the valid range means that the demand isn't made: GetMetDemands counts it as met,
// ChoosePets passes over it.
static bool IsAsked(const PetMissionData& errand, uint demand) {
    const uint race = errand.arrFixMissionRaceType[demand];
    return race > eRaceUnknow && race < eRaceMax;
}

std::array<bool, 3> GetMetDemands(const Account& account, const PetMissionData& errand, std::span<const uint> ids) {
    std::vector<Shared<_stPet>> pets;
    for (const uint id : ids)
        if (const auto pet = account.GetPetInfo(id); pet && Tables().GetPetData(id)) pets.push_back(pet);
    std::array<bool, 3> met{};
    // Each companion serves one demand. For 3 and 5 stars of one race, the weaker goes to the
    // first and leaves the stronger for the second.
    for (uint demand = 0; demand < met.size(); ++demand) met[demand] = !IsAsked(errand, demand) || TakeFor(pets, errand, demand);
    return met;
}

std::vector<uint> ChoosePets(const Account& account, const PetMissionData& errand) {
    auto free = Owned(account);
    std::erase_if(free, [](auto& pet) { return pet->ucMission != 0; });
    // An incomplete party is never proposed; the list is empty instead.
    if (free.size() < errand.uMissionPetCnt) return {};
    std::ranges::stable_sort(free, IsWeaker);
    // TakeFor removes from free, so the full list is kept in case a demand can't be met.
    const auto all = free;
    std::vector<uint> chosen;
    for (uint demand = 0; demand < 3 && chosen.size() < errand.uMissionPetCnt; ++demand) {
        if (!IsAsked(errand, demand)) continue;
        const auto pet = TakeFor(free, errand, demand);
        if (!pet) {  // there is nothing to gain, so the strong ones stay
            chosen.clear(), free = all;
            break;
        }
        chosen.push_back(pet->id);
    }
    // The weakest that remain fill up the party. The index stays in range, as free held enough at
    // the start and lost only those already chosen.
    for (uint i = 0; chosen.size() < errand.uMissionPetCnt; ++i) chosen.push_back(free[i]->id);
    return chosen;
}

// Wheels

uint GetFreeSpinTime(const Account& account, uint type) {
    // A moment, not a duration: CanSpin compares it with now.
    return account.GetPlayerData()->arrLastFreeRouletteTime[type] + At(Tables().GetGameConfig().arrRouletteFreeTime, type);
}

RateUp GetRateUp(const _stPlayerData& player, uint now) {
    const RouletteConfig& config = Tables().GetRouletteConfig();
    // Periods count from the hero's creation, and a length of 0 days is taken as 1 to avoid
    // dividing by zero. With 7 days and an age of 16 the period is 2 and ends on day 21.
    const uint length = std::max(config.uUPDayLoops, 1u) * Calendar::Day, period = (now - player.uRoleCreateTime) / length;
    RateUp shown{.until = player.uRoleCreateTime + (period + 1) * length};
    if (const auto& pairs = config.listSSSR; !pairs.empty())
        shown.pets = {pairs[period % pairs.size()].uKey1, pairs[period % pairs.size()].uKey2};
    return shown;
}

bool CanSpin(const Account& account, uint type, uint now) {
    const RouletteConfig& config = Tables().GetRouletteConfig();
    const auto hasTicket = [&](uint idTicket) { return account.GetBackpack().QueryItemAmount(idTicket) != 0; };
    const auto wheel = Tables().GetRouletteData(type, account.GetLevel(), 7);
    switch (type) {
    // Only this wheel depends on its row, which may be missing for the hero's level; the others
    // take their tickets from the config.
    case eRouletteTypeGodEquip: return account.IsOpen(eLTSummonGodEquipment) && wheel && hasTicket(wheel->idTicket);
    case eRouletteTypeCard:
        // The one wheel here with a free spin; the others need a ticket.
        return account.IsOpen(eLTSummonPet) && (now >= GetFreeSpinTime(account, type) || hasTicket(config.idPetSpinTicket));
    case eRouletteTypeCardUP: return account.IsOpen(eLTSummonPet) && hasTicket(config.idUPSpinTicket);
    default: return false;
    }
}

}
