/*
 * Adds up a hero's attributes from his record and the tables, and weighs the sum into one number,
 * his fight value. StrengthOf runs the steps in order on one RoleAttr: person, gear, companions,
 * pairs, advances, skins. Beside it, Kinds gathers the share of each skin type, which AddAdvances
 * has to scale before AddSkins adds to it. The companion functions further down build one
 * companion from parts, with Part choosing between the present and the next level. Nothing is
 * cached here, so figures are worked out anew on each call.
 */
#include "Strength.h"
#include "Account.h"
#include "Challenges.h"
#include "Role.h"
#include "app/Number.h"
#include "data/AISkillData.h"
#include "data/AdvancedConfig.h"
#include "data/DataManager.h"
#include "data/MissionData.h"
#include "data/PetConfig.h"
#include "data/SpecialActivityConfig.h"
#include "data/eLockType.h"
#include "net/Enumerations.h"
#include "net/Robots.h"
#include "net/eRankType.h"
#include <map>

namespace game {

// Slots below eRABASE count by their value, the others by their percentage, each times its score.
// The sum stays in double until the end, so that fractions add up first: two slots worth 0.5 each
// make 1.
uint CalculateFightValue(const RoleAttr& attr) {
    const auto& score = Tables().GetAttrScore();
    double sum = 0;
    for (uint slot = 0; slot < eRAMax; ++slot) sum += double(slot < eRABASE ? attr.GetVal(slot) : attr.GetPercent(slot)) * score[slot];
    return Whole<uint>(sum);
}

static void Add(RoleAttr& sum, uint id) { sum.Equip(Tables().GetAttrData(id)); }

// Who he is

static void AddWhoHeIs(RoleAttr& sum, const _stRoleInfo& hero) {
    // Profession 0 is looked up as 1, so that a record without one still gets base values.
    if (const auto profession = Tables().GetProfessionData(std::max<uint>(hero.ucProfession, 1))) {
        Add(sum, profession->idBaseAttr);
        if (const auto perLevel = Tables().GetAttrData(profession->idBaseAttrRatio)) {
            // A copy, because the row belongs to the table and has to stay as it is. Only the
            // slots below eRABASE grow with the level; the rest are added once, as the row gives
            // them.
            RoleAttr grown = *perLevel;
            // Multiplied in 64 bits before Limit narrows it: 300000 a level at level 10000 is
            // 3000000000, more than a signed 32-bit value holds.
            for (uint slot = 0; slot < eRABASE; ++slot) grown.arrVal[slot] = Limit(int64_t(grown.arrVal[slot]) * hero.uLevel);
            sum.Equip(grown);
        }
    }
    if (const auto title = Tables().GetTitleData(hero.idTitle)) Add(sum, title->idAttr);
    // Each type has one word of 32 bits, and the bit's number is the face's index within the type:
    // bit 3 of word 1 asks for face (1, 3). Bits without a row add nothing.
    for (uint type = 0; type < hero.arrFaceBits.size(); ++type)
        for (uint bit = 0; bit < 32; ++bit)
            if (IsSet(hero.arrFaceBits[type], bit))
                if (const auto face = Tables().GetFaceDataByIdx(type, bit)) Add(sum, face->idAttr);
}

// What he wears

static Row<const ItemData> AddPiece(RoleAttr& sum, const Shared<_stEquipItem>& piece) {
    // idData 0 marks an empty place. It gives back a null row, by which AddEquipment knows not to
    // count it towards a suit.
    const Shared<Item> item = piece->idData ? Item::New(piece) : nullptr;
    if (item) sum.Equip(item->GetItemAttr());
    return item ? item->GetItemData() : nullptr;
}

// One level of forging or refining of one place
template <class Level> static void AddLevel(RoleAttr& sum, Row<const Level> level, const char* lost) {
    // A level without a row adds nothing and is not reported. A row whose attributes are missing
    // is logged, except at level 0, where that is accepted.
    if (!level) return;
    if (!Tables().GetAttrData(level->idAttr) && level->uLevel) Log::Error(lost + std::to_string(level->idAttr));
    Add(sum, level->idAttr);
}

RoleAttr GetEquipGemAttr(const _stRoleInfo& hero, uint type) {
    RoleAttr sum;
    for (const uint idGem : hero.arrEquipGem[type])
        if (idGem) sum.Equip(Item::New(idGem)->GetItemAttr());
    return sum;
}

// Suits are counted by the id of the attributes they grant, and each bonus is added once. Four
// pieces of one suit and two of another give both half bonuses but no whole one; six of one suit
// give its half and its whole bonus.
static void AddEquipment(RoleAttr& sum, const _stRoleInfo& hero) {
    std::map<uint, uint> whole, half;  // pieces of each suit
    for (const auto& piece : hero.arrEquip[eMETNormal])
        if (const auto row = AddPiece(sum, piece)) ++whole[row->idEquipSuitAttr], ++half[row->idEquipSuitAttrHalf];
    // Red pieces add their own values only; the returned row is dropped, so they never complete a
    // suit.
    for (const auto& piece : hero.arrEquip[eMETRed]) AddPiece(sum, piece);
    for (const auto& [id, pieces] : whole)
        if (pieces >= 6) Add(sum, id);
    for (const auto& [id, pieces] : half)
        if (pieces >= 2) Add(sum, id);

    // Forging, refining and gems belong to the place and not to the piece: they count even while
    // nothing is worn there.
    for (uint type = 0; type < eEquipTypeMax; ++type) {
        AddLevel(sum, Tables().GetStrengthenData(type, hero.arrEquipStrength[type]), "LOST STRENGTHEN ATTR");
        AddLevel(sum, Tables().GetRefineData(type, hero.arrEquipRefine[type]), "LOST REFINE ATTR");
        sum.Equip(GetEquipGemAttr(hero, type));
    }
    // The casts give the list a single element type, which a braced list in a loop needs.
    for (const uint id : {hero.idSuitMaster, uint(hero.idStrengthenMaster), uint(hero.idGemMaster), uint(hero.idRefineMaster)})
        if (const auto master = Tables().GetSuitMasterData(id)) Add(sum, master->idAttribute);
}

// Mount, wings, weapon, and looks

using Kinds = std::array<RoleAttr, eSkinTypeMax>;

// Fills kinds[type] with what one line gives, scales it, then adds it to the whole. Advanced types
// index both the lock types from eLTMount on and the skin types in Kinds, so the three
// enumerations have to keep the same order.
static void AddAdvances(RoleAttr& sum, Kinds& kinds, const _stRoleInfo& hero) {
    for (uint type = 0; type < eAdvancedTypeMax; ++type) {
        if (Account::GetLack(hero, eLockType(eLTMount + type))) continue;
        const _stAdvanced& advance = *hero.arrAdvanced[type];
        // The master's addon raises only what the line itself gives: 0.1 makes the share 1.1. The
        // master's own attributes go into the sum unscaled, and they count even if the line's
        // level has no row.
        float share = 1;
        if (const auto master = Tables().GetSuitMasterData(advance.idSuitMaster)) {
            Add(sum, master->idAttribute);
            share += master->fWingMountGodWPAddon;
        }
        const AdvancedConfig& rules = Tables().GetAdvancedConfig(type);
        if (!rules.GetAdvancedData(advance.usLevel)) continue;
        rules.AddTotalAttr(kinds[type], advance.usLevel, advance.uGrowupEat, advance.arrSkillLev);
        for (const auto& piece : advance.arrEquip) AddPiece(kinds[type], piece);
        // Only after level and pieces are in, and before the sum takes it; otherwise a part would
        // miss the share.
        kinds[type].Multiply(share);
        sum.Equip(kinds[type]);
    }
}

// Runs after AddAdvances. The other way round, skins would be scaled by the master's share and
// reach the sum twice.
static void AddSkins(RoleAttr& sum, Kinds& kinds, const _stRoleInfo& hero) {
    const SkinConfig& skins = Tables().GetSkinConfig();
    for (uint suit = 0; suit < skins.uOpenSuitAmount; ++suit) {
        std::array<uint, eSkinTypeMax> levels;
        for (uint type = 0; type < eSkinTypeMax; ++type) {
            // Stored before the check below can skip the type, since GetCompLev reads the levels
            // of all types and the array starts without values.
            levels[type] = hero.arrSkin[type]->arrLevel[suit];
            const auto skin = Tables().GetSkinData(type, suit);
            if (!skin || !levels[type]) continue;
            const RoleAttr attr = Tables().GetAttrFunData(skin->idAttrFun, float(levels[type]));
            sum.Equip(attr);
            kinds[type].Equip(attr);
        }
        uint goal = 0;
        // The bonus for the suit as a whole goes to the sum alone, so it does not show in any
        // single kind.
        Add(sum, skins.GetCompAttrId(suit, skins.GetCompLev(levels, goal)));
    }
}

// Pairs of companions: each step that both have reached, whether they are in his team or not
static void AddPairs(RoleAttr& sum, const _stRoleInfo& hero) {
    const auto hasReached = [&](uint idPet, uint type, uint level) {
        return std::ranges::any_of(hero.arrPet,
            [=](auto& pet) { return pet->id == idPet && (type == ePetCombLevel ? pet->usLevel : pet->ucAwakenLev) >= level; });
    };
    // Steps add up. If a pair has steps at 10, 20 and 30 for both, companions at 25 and 28 get the
    // first two, while 25 and 12 get only the first.
    for (const uint type : {ePetCombLevel, ePetCombAwakenLev})
        for (uint pair = 0; pair < Tables().GetPetCombGroupAmount(type); ++pair)
            for (const PetCombData& step : Tables().GetPetCombGroupByIdx(type, pair))
                if (hasReached(step.arrPetID[0], type, step.arrPetValue[0]) && hasReached(step.arrPetID[1], type, step.arrPetValue[1]))
                    Add(sum, step.idAttr);
}

// All of it

static uint64_t GetPlayerSkillPower(const _stRoleInfo& hero) {
    // Skills carry a power of their own in the table and are not part of the attributes. All of
    // the hero's skills count, but soul skills only for companions in the team.
    uint64_t power = 0;
    const auto add = [&](uint idSkill) {
        if (const auto skill = Tables().GetAISkillDataById(idSkill)) power += skill->uPower;
    };
    for (const auto& skill : hero.arrSkill) add(skill->idSkill);
    for (const auto& pet : hero.arrPet)
        if (IsInBattleTeam(*pet)) add(GetSoulSkillId(*pet));
    return power;
}

Strength StrengthOf(const _stRoleInfo& hero) {
    Strength strength;
    RoleAttr& sum = strength.attr;
    AddWhoHeIs(sum, hero);
    AddEquipment(sum, hero);
    RoleAttr pets = IsRobot(hero.idRole) ? RoleAttr() : GetPetTotalAttr(hero);  // a robot's own values count them
    pets.ucPowerFlag = sum.ucPowerFlag;  // they count for his power
    sum.Equip(pets);
    AddPairs(sum, hero);
    // Passed through both calls below, in this order: advances scale their kind, skins then add to
    // it unscaled.
    Kinds kinds;
    AddAdvances(sum, kinds, hero);
    AddSkins(sum, kinds, hero);
    // The skill power is 64 bits wide, so the addition is too, and Limit brings it back to uint.
    strength.power = Limit<uint>(CalculateFightValue(sum) + GetPlayerSkillPower(hero));
    // Without the bonuses of AddPairs, which count only in the hero's whole power.
    strength.pets = CalculateFightValue(pets);
    std::ranges::transform(kinds, strength.kinds.begin(), CalculateFightValue);
    return strength;
}

// The ranks by power, companions or one kind each run StrengthOf in full. When sorting many
// heroes, take the key once for each and compare the keys. An unlisted type gives 0.
uint GetRankKey(uint type, const _stPlayerData& hero) {
    switch (type) {
    case eRTPowerRank: return StrengthOf(hero).power;
    case eRTLevelRank: return hero.uLevel;
    case eRTPetRank: return StrengthOf(hero).pets;
    case eRTWingRank: return StrengthOf(hero).kinds[eSkinWing];
    case eRTMountRank: return StrengthOf(hero).kinds[eSkinMount];
    case eRTWeaponRank: return StrengthOf(hero).kinds[eSkinWeapon];
    case eRTClothRank: return StrengthOf(hero).kinds[eSkinCloth];
    case eRTHeadRank: return StrengthOf(hero).kinds[eSkinHead];
    case eRTMapLevelRank: return GetMapLevelReached(hero);
    case eRTWPVPRank:
    case eRTRankWPVPRankPreweek: return hero.uWPVPScore;
    case eRTPVPRank: return hero.uPVPRank;
    case eRTWorldBossRank: return hero.uWorldBossMaxDamage;
    case eRTTodayIAPDiamondRank: return hero.uTodayIAPDiamond;
    case eRTTodayConsumeDiamondRank: return hero.arrSpecialActivity[eSUATDiamondConsume];
    default: return 0;
    }
}

// Companions

static const PetConfig& Config() { return Tables().GetPetConfig(); }
static uint Last(const std::vector<uint>& list) { return list.empty() ? 0 : list.back(); }

// Ids follow the beginning one by one. With 500 as the beginning, a companion without stars has
// 501, and one with stars and soul skill level 3 has 503.
uint GetSoulSkillId(const _stPet& pet) {
    const auto row = Tables().GetPetData(pet.id);
    return row && row->idSoulSkillBegin ? row->idSoulSkillBegin + (pet.ucStarLev ? pet.ucPVPSoulSkillLev : 1) : 0;
}
uint GetGeniusSkillLevel(const _stPet& pet) { return OfLevel(Config().listGeniusSkillOpenLevel, std::max<uint>(pet.ucFriendlyLev, 1)); }

// idFun picks the column of PetData that names the function. With first 1 and last 10, level 0
// gives nothing now and the value of 1 as next; level 10 gives its value now and nothing as next.
// The end is tested for equality, so level must not lie above last.
static RoleAttr Part(const _stPet& pet, uint PetData::* idFun, uint level, uint first, uint last, bool bNext) {
    const auto row = Tables().GetPetData(pet.id);
    if (!row || (bNext ? level == last : level < first)) return {};
    return Tables().GetAttrFunData((*row).*idFun, float(level + bNext));
}
RoleAttr GetStarAttr(const _stPet& pet, bool bNext) {
    return Part(pet, &PetData::idStarBaseAttrFun, pet.ucStarLev, 0, PetConfig::Stars, bNext);
}
RoleAttr GetFriendlyAttr(const _stPet& pet, bool bNext) {
    return Part(pet, &PetData::idFriendlyAttrFun, pet.ucFriendlyLev, 0, Config().uMaxFriendlyLevel, bNext);
}
RoleAttr GetGeniusSkillAttr(const _stPet& pet, bool bNext) {
    return Part(pet, &PetData::idGeniusSkillAttrFun, GetGeniusSkillLevel(pet), 1, Config().uGeniusSkillMaxLevel, bNext);
}
// The end is the last entry of the list, whatever stars the companion has now.
RoleAttr GetBloodAttr(const _stPet& pet, bool bNext) {
    return Part(pet, &PetData::idBloodAttrFun, pet.ucBloodFromLev, 1, Last(Config().listBloodMaxLevelEveryStars), bNext);
}
RoleAttr GetVariationAttr(const _stPet& pet, bool bNext) {
    return Part(pet, &PetData::idVariationAttrFun, pet.ucVariationLev, 1, Last(Config().listVariationMaxLevelEveryStars), bNext);
}

// Skill i takes only slot i of its function's result, so the order of the levels in the record is
// the order of the slots.
RoleAttr GetPassiveSkillAttr(const _stPet& pet, bool bNext) {  // each raises one value
    RoleAttr total;
    for (uint i = 0; i < pet.arrPassiveSkillLev.size(); ++i)
        total.arrVal[i] = Part(pet, &PetData::idPassiveSkillAttrFun, pet.arrPassiveSkillLev[i], 0, NONE, bNext).arrVal[i];
    return total;
}

RoleAttr GetPetBaseAttr(const _stPet& pet) {
    RoleAttr total;
    total.ucPowerFlag = RoleAttr::POWER_FLAG_ALL;
    const auto row = Tables().GetPetData(pet.id);
    if (!row) return total;
    Add(total, row->idBaseAttr);
    // The braces hold finished values that live until the loop ends, so the references stay valid.
    for (const RoleAttr& part :
        {Tables().GetAttrFunData(row->idLevelBaseAttrFun, pet.usLevel), GetStarAttr(pet, false), GetFriendlyAttr(pet, false)})
        total.Equip(part);
    return total;
}

// Stars and friendliness are already in the base and must not be added here again.
RoleAttr GetPetAttr(const _stPet& pet) {
    RoleAttr total = GetPetBaseAttr(pet);
    for (const RoleAttr& part :
        {GetGeniusSkillAttr(pet, false), GetPassiveSkillAttr(pet, false), GetBloodAttr(pet, false), GetVariationAttr(pet, false)})
        total.Equip(part);
    return total;
}

RoleAttr GetPetTotalAttr(const _stRoleInfo& hero) {
    RoleAttr total;
    total.ucPowerFlag = RoleAttr::POWER_FLAG_ALL;
    for (const auto& pet : hero.arrPet)
        if (IsInBattleTeam(*pet)) total.Equip(GetPetAttr(*pet));
    return total;
}

}
