/*
 * Works out the next improvement of each thing a player can raise: its kind, its price, and what
 * is still lacking for it. The functions only read the account and the tables. An empty Step means
 * that there is nothing further, because the top is reached or a row is missing. A step with needs
 * set exists but is closed as yet, and IsDue is true once it is open and can be paid.
 */
#include "Steps.h"
#include "Account.h"
#include "app/Number.h"
#include "data/AISkillData.h"
#include "data/AdvancedConfig.h"
#include "data/DataManager.h"
#include "data/PetConfig.h"
#include "data/SkinConfig.h"

namespace game {

static const PetConfig& Pets() { return Tables().GetPetConfig(); }
// Gives the requirement itself, not the gap: 12 against 20 gives 20, and 0 means that it is met.
static uint Missing(uint have, uint need) { return have < need ? need : 0; }

// Looks at the price alone; whether the step exists or is open is for IsDue. Without an amount the
// backpack isn't asked.
bool CanPay(const Account& account, const Step& step) {
    return account.GetCoin() >= step.coins && (!step.amount || account.GetBackpack().QueryItemAmount(step.idItem) >= step.amount);
}
bool IsDue(const Account& account, const Step& step) { return step.kind && !step.needs && CanPay(account, step); }

// The hero's

Step SkillStep(const Account& account, uint skill) {
    const _stSkill& now = *account.GetPlayerData()->arrSkill[skill];
    if (!now.idSkill) {
        const auto profession = Tables().GetProfessionData(account.GetPlayerData()->ucProfession);
        // An unlearned skill has no row of its own yet, so its first one is found from the
        // profession's entry plus 1. Learning it has no price, just a level to reach.
        const auto first = profession ? Tables().GetAISkillDataById(profession->arrSkill[skill] + 1) : nullptr;
        return first ? Step{.kind = Step::Raise, .needs = Missing(account.GetLevel(), first->uLearnLevel)} : Step{};
    }
    const auto row = Tables().GetAISkillDataById(now.idSkill);
    // Successive levels have successive ids, so a missing row at the next id ends the skill even
    // below the greatest level.
    if (!row || now.usLevel >= Tables().GetSkillConfig().uSkillMaxLevel || !Tables().GetAISkillDataById(now.idSkill + 1)) return {};
    return {.kind = Step::Raise, .coins = row->uUpgradeConsumeCoin, .needs = Missing(account.GetLevel(), row->uUpgradeNeedLevel)};
}

Step RuneStep(const Account& account, uint skill, uint rune) {
    const SkillConfig& config = Tables().GetSkillConfig();
    const uint level = account.GetPlayerData()->arrSkill[skill]->arrRuneLevel[rune];
    // Opening a rune depends on the hero's level and costs nothing; materials are asked from level
    // 1 on.
    if (!level) return {.kind = Step::Raise, .needs = Missing(account.GetLevel(), At(config.arrSkillRuneUnlock[skill], rune))};
    if (level >= config.uSkillRuneMaxLevel) return {};
    return {.kind = Step::Raise,
        .idItem = At(config.arrSkillRuneUpgradeMaterial[skill], rune),
        .amount = OfLevel(config.listRuneUpgradeMaterialNeedCnt, level)};
}

Step FaceStep(const Account& account, const FaceData& face) {
    if (IsSet(account.GetPlayerData()->arrFaceBits[face.eType], face.uTypeIdx)) return {};
    return {.kind = Step::Raise, .idItem = face.idMaterial, .amount = face.uMaterialCnt};
}

Step SkinStep(const Account& account, const SkinData& skin) {
    const SkinConfig& config = Tables().GetSkinConfig();
    const uint level = account.GetPlayerData()->arrSkin[skin.eType]->arrLevel[skin.uIdx];
    if (level >= config.uMaxLevel) return {};
    // The same piece pays for both, but level 0 asks the amount for activation and later levels
    // that for the upgrade.
    return {.kind = Step::Raise,
        .idItem = skin.idPiece,
        .amount = level ? config.GetUpgradeNeedPieceAmount(skin.uIdx, level) : skin.uActiveNeedPieceAmount};
}

Step ForgeStep(const Account& account, uint place) {
    const uint level = account.GetPlayerData()->arrEquipStrength[place];
    const auto row = Tables().GetStrengthenData(place, level);
    // The price stands in the row of the present level, yet the next row must exist too, or the
    // last level would offer a step to nowhere.
    if (!row || !Tables().GetNextStrengthenData(place, level)) return {};
    return {.kind = Step::Raise, .idItem = row->idUpgradeConsumeItem, .amount = row->uUpgradeConsumeAmount};
}

Step RefineStep(const Account& account, uint place) {
    const uint level = account.GetPlayerData()->arrEquipRefine[place];
    const auto row = Tables().GetRefineData(place, level), next = Tables().GetNextRefineData(place, level);
    if (!row || !next) return {};
    // A row with a price for breaking must be broken before it can be raised. At row level 10 with
    // a break mark of 0 the step is Break; once the mark is 10 it is Raise. The hero's level is
    // asked only for the raise.
    if (row->uBreakConsumeItem && row->uBreakConsumeItemAmount && account.GetPlayerData()->arrEquipRefineBreak[place] < row->uLevel)
        return {.kind = Step::Break, .idItem = row->uBreakConsumeItem, .amount = row->uBreakConsumeItemAmount};
    return {.kind = Step::Raise,
        .idItem = row->idUpgradeConsumeItem,
        .amount = row->uUpgradeConsumeAmount,
        .needs = Missing(account.GetLevel(), next->uPlayerLevelLimit)};
}

Step RedGearStep(const Account& account, uint place) {
    const auto worn = account.GetEquipBackpack().GetEquipItem(eMETRed, place);
    // With nothing worn the first level is sought, with level 3 worn the fourth. Here price and
    // limit come from the row to be reached, and needs holds a title id, not a level.
    const auto next = Tables().GetMetEquipmentData(eMETRed, place, worn ? worn->GetItemData()->GetEquipmentLevel() + 1 : 1);
    if (!next) return {};
    return {.kind = Step::Raise,
        .idItem = next->idComposeMaterial,
        .amount = next->uNeedComposeMaterialAmount,
        .needs = Missing(account.GetPlayerData()->idTitle, next->idTitleLimit)};
}

// Mount, wing and weapon

static Row<const AdvancedData> LineRow(const Account& account, uint line) {
    return Tables().GetAdvancedConfig(line).GetAdvancedData(account.GetPlayerData()->arrAdvanced[line]->usLevel);
}
static uint StepWith(uint line, auto fits) {  // the first step of which this is true; 0: none
    const auto row = First(Tables().GetAdvancedConfig(line).arrAdvancedData, fits);
    return row ? row->uStep : 0;
}

Step FeedStep(const Account& account, uint line) {
    const AdvancedConfig& config = Tables().GetAdvancedConfig(line);
    const uint level = account.GetPlayerData()->arrAdvanced[line]->usLevel;
    const auto row = config.GetAdvancedData(level);
    // The line is added to the first food type, so the lines must be numbered in the order of
    // those types.
    const auto food = Tables().GetItemDataByAdvancedTypeFood(line + eItemFoodAdavancedMount);
    // The last step is only reached.
    if (!row || !food || row->uStep >= config.uAdvancedStepMax || !config.GetAdvancedData(level + 1)) return {};
    return {.kind = Step::Raise, .idItem = food->id, .amount = row->uFeedNeed};
}

Step MedicineStep(const Account& account, uint line) {
    const auto row = LineRow(account, line);
    const uint eaten = account.GetPlayerData()->arrAdvanced[line]->uGrowupEat;
    // Finds the step that allows one more. With 10 eaten, a present limit of 10 and 15 from step 3
    // on, needs is 3; with 8 eaten it is 0. If no step allows more, there is nothing left to eat.
    const uint step = StepWith(line, [eaten](const AdvancedData& other) { return other.uGrowupMedicineMax > eaten; });
    if (!row || !step) return {};
    return {.kind = Step::Raise,
        .idItem = Tables().GetAdvancedConfig(line).idGrowupMedicine,
        .amount = 1,
        .needs = eaten < row->uGrowupMedicineMax ? 0 : step};
}

Step LineSkillStep(const Account& account, uint line, uint skill) {
    const AdvancedConfig& config = Tables().GetAdvancedConfig(line);
    const auto row = LineRow(account, line);
    const uint level = account.GetPlayerData()->arrAdvanced[line]->arrSkillLev[skill];
    const uint step = StepWith(line, [&](const AdvancedData& other) { return other.arrPassiveSkillOpenMax[skill] > level; });
    if (!row || !step || level >= config.uPassiveSkillLevelMax) return {};
    // As with the medicine, needs names the step of the line, not a level of the hero.
    const uint needs = level < row->arrPassiveSkillOpenMax[skill] ? 0 : step;
    if (!level) return {.kind = Step::Raise, .needs = needs};
    return {.kind = Step::Raise,
        .idItem = config.arrPassiveSkillUpgradeConsumeItemID[skill],
        .amount = OfLevel(config.arrPassiveSkillUpgradeConsumeCount[skill], level),
        .needs = needs};
}

// A companion's

static Row<const PetData> RowOf(const _stPet& pet) { return Tables().GetPetData(pet.id); }

// A step with the stars that it takes, by a list of the highest level that each number of stars allows.
static Step Capped(Step step, const _stPet& pet, const std::vector<uint>& caps, uint level) {
    // The position in the list plus 1 is the number of stars. With caps of 10, 20 and 30, level 10
    // needs 2 stars, and level 30 has no further step. A greater need that the step already
    // carries is kept.
    const auto opens = std::ranges::find_if(caps, [level](uint cap) { return cap > level; });
    if (opens == caps.end()) return {};
    step.needs = std::max(step.needs, Missing(pet.ucStarLev, uint(opens - caps.begin()) + 1));
    return step;
}

Step SummonStep(const PetData& pet) {
    return {.kind = Step::Raise, .idItem = pet.idPieces, .amount = Pets().GetPetSummonNeedPieceAmount(pet.uQuality)};
}

Step LevelStep(const Account& account, const _stPet& pet) {
    const auto row = RowOf(pet);
    if (!row || pet.usLevel >= Pets().uMaxLevel) return {};
    const bool isFull = pet.uExp >= OfLevel(At(Pets().listLevelExpPerQuality, row->uQuality), pet.usLevel);
    const uint material = OfLevel(Pets().listLevelBreakMaterialCnt, pet.usLevel);
    // The break comes only when the experience of this level is full, and no longer once
    // usLevelBreak has reached the level.
    if (isFull && material && pet.usLevelBreak < pet.usLevel)
        return {.kind = Step::Break, .idItem = Pets().idLevelBreakMaterial, .amount = material};
    // At level 30 under a hero of 30 it may be fed until its experience is full; then needs is 31,
    // the level the hero must reach.
    const bool isAhead = pet.usLevel > account.GetLevel() || (pet.usLevel == account.GetLevel() && isFull);  // never beyond the hero
    return {.kind = Step::Raise, .idItem = Pets().idLevelMaterial, .amount = 1, .needs = isAhead ? pet.usLevel + 1u : 0};
}

Step AffectionStep(const Account& account, const _stPet& pet) {
    if (pet.ucFriendlyLev >= Pets().uMaxFriendlyLevel || !Tables().GetPetFriendlyItemAmount()) return {};
    uint food = 0;
    // Picks the first food that the player has. The search stops at the last one, so with none in
    // the backpack that one is named and CanPay fails.
    while (food + 1 < Tables().GetPetFriendlyItemAmount() && !account.GetBackpack().QueryItemAmount(Tables().GetPetFriendlyItem(food)->id))
        ++food;
    return Capped({.kind = Step::Raise, .idItem = Tables().GetPetFriendlyItem(food)->id, .amount = 1}, pet,
        Pets().vecFriendlyMaxLevelEveryStars, pet.ucFriendlyLev);
}

Step PetSkillStep(const _stPet& pet, uint skill) {
    const uint level = pet.arrPassiveSkillLev[skill], material = OfLevel(Pets().listPassiveSkillNeedBreakMaterialCnt, level);
    if (level >= Pets().uPassiveSkillMaxLevel) return {};
    if (material && pet.arrPassiveSkillBreak[skill] < level)
        return {.kind = Step::Break, .idItem = Pets().idPassiveSkillBreakMaterial, .amount = material};
    // Two demands on the stars meet here, one for opening the skill and one for its level. With 1
    // star, 3 to open and 2 for the level, Capped leaves 3.
    const Step step{.kind = Step::Raise,
        .coins = OfLevel(Pets().listPassiveSkillNeedCoin, level),
        .needs = Missing(pet.ucStarLev, At(Pets().arrPassiveOpenStarsLevel, skill))};
    return Capped(step, pet, Pets().vecPassiveSkillMaxLevelEveryStars, level);
}

Step SoulStep(const _stPet& pet) {
    const auto row = RowOf(pet);
    // A soul skill still at level 0 gets no step here; this raises only one that is already open.
    if (!row || row->uQuality != ePetQualitySSSR || !row->idSoulSkillBegin || !pet.ucPVPSoulSkillLev ||
        pet.ucPVPSoulSkillLev >= Pets().uPvpSoulSkillMaxLevel)
        return {};
    return {.kind = Step::Raise,
        .idItem = Pets().idPvpSoulMaterial,
        .amount = OfLevel(Pets().listPvpSoulItemConsumeNeedLimit, pet.ucPVPSoulSkillLev)};
}

static Step TrackStep(const _stPet& pet, uint level, uint exp, uint needExp, const std::vector<uint>& caps, uint idMaterial, uint expEach) {
    // Cut to the need before subtracting, since unsigned numbers would wrap if the experience
    // exceeded it.
    const uint missing = needExp - std::min(needExp, exp);
    // Rounded up: 70 missing at 20 each take 4. Full experience or a material worth 0 still gives
    // an amount of 1, so the step is not free.
    const uint amount = expEach ? missing / expEach + (missing % expEach != 0) : 1;
    return Capped({.kind = Step::Raise, .idItem = idMaterial, .amount = std::max(amount, 1u)}, pet, caps, level);
}
// Without a row the need counts as 0, which gives an amount of 1. There is no greatest level
// besides the last cap of the stars.
Step BloodStep(const _stPet& pet) {
    const auto row = RowOf(pet);
    const uint need = row ? OfLevel(At(Pets().listBloodLevelExpPerQuality, row->uQuality), pet.ucBloodFromLev) : 0;
    return TrackStep(pet, pet.ucBloodFromLev, pet.uBloodExp, need, Pets().listBloodMaxLevelEveryStars, Pets().idBloodMaterial,
        Pets().uExpPerBloodMaterial);
}
Step VariationStep(const _stPet& pet) {
    const auto row = RowOf(pet);
    const uint need = row ? OfLevel(At(Pets().listVariationLevelExpPerQuality, row->uQuality), pet.ucVariationLev) : 0;
    return TrackStep(pet, pet.ucVariationLev, pet.uVariationExp, need, Pets().listVariationMaxLevelEveryStars, Pets().idVariationMaterial,
        Pets().uExpPerVariationMaterial);
}

}
