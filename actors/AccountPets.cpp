// Companions and their errands.
#include "AccountRules.h"
#include "data/DataManager.h"
#include "data/MarketConfig.h"
#include "data/PetConfig.h"
#include "data/SpecialActivityConfig.h"
#include "data/StoryMissionConfig.h"
#include "net/actions/Pets.h"

namespace game {

// The tables are asked anew at each call, so the rules below hold no copy of the configuration.
static const PetConfig& Config() { return Tables().GetPetConfig(); }

// An id of 0 marks a free place, so asking for 0 finds nobody instead of the first free place. The
// rules below change a companion through the pointer returned here.
Shared<_stPet> Account::GetPetInfo(uint idPet) const {
    const auto found = std::ranges::find_if(_data->arrPet, [&](auto& pet) { return idPet && pet->id == idPet; });
    return found == _data->arrPet.end() ? nullptr : *found;
}

// Free places are passed over even if their flag matches. Position 0 gives the first companion who
// has no place in the team.
Shared<_stPet> Account::GetPetByPosition(uint position) const {
    const auto found = std::ranges::find_if(_data->arrPet, [&](auto& pet) { return pet->id && pet->ucPositionFlag == position; });
    return found == _data->arrPet.end() ? nullptr : *found;
}

static uint CountPets(const D& d, auto fits) {
    return uint(std::ranges::count_if(d.arrPet, [&](auto& pet) { return pet->id && fits(*pet); }));
}
uint Account::GetPetCntFilterByLevel(uint lev) const {
    return CountPets(*_data, [lev](const _stPet& pet) { return pet.usLevel >= lev; });
}
uint Account::QueryPetAmountByStarUp(uint stars) const {
    return CountPets(*_data, [stars](const _stPet& pet) { return pet.ucStarLev >= stars; });
}
uint Account::GetPetNotMissionAmount() const {
    return CountPets(*_data, [](const _stPet& pet) { return !pet.ucMission; });
}

// Recounts everything from the record instead of adding the last change, so calling it twice does
// no harm. A rule has to change the record first and call this afterwards.
static void CheckAchievements(Account& a) {
    // Indexed by the achievement number itself; the entries below eATPetAmount stay unused. Each
    // number counted here has to lie between eATPetAmount and eATPetSoulSkillTotalLevel, or it
    // would miss the array or the loop that hands the sums on.
    std::array<uint, eATPetSoulSkillTotalLevel + 1> sums{};
    for (const auto& pet : a.GetPlayerData()->arrPet) {
        const auto row = pet->id ? Tables().GetPetData(pet->id) : nullptr;
        // A companion without a row in the tables counts for nothing, not even with his levels.
        if (!row) continue;
        ++sums[eATPetAmount];
        // The comparison adds 1 or 0.
        sums[eATSSRUpPetAmount] += row->uQuality > ePetQualitySR;
        sums[eATPetTotalLevel] += pet->usLevel;
        sums[eATPetTotalFriendlyLevel] += pet->ucFriendlyLev;
        sums[eATPetTotalAwaken] += pet->ucAwakenLev;
        sums[eATPetTotalStars] += pet->ucStarLev;
        sums[eATPetTotalBloody] += pet->ucBloodFromLev;
        sums[eATPetTotalVariation] += pet->ucVariationLev;
        sums[eATPetSoulSkillTotalLevel] += pet->ucPVPSoulSkillLev;
    }
    // Goes through the whole range, so a number in it without a sum above is set to 0.
    for (uint type = eATPetAmount; type < sums.size(); ++type) a.SetAchievementData(type, sums[type]);
}

void Account::PetAwaken(uint, uint) { CheckAchievements(*this); }  // which count it

// In all answers about one companion idRole is its id; where he eats, the upper half of it, and the lower half is his new level.

static void PetSummon(Account& a, D& d, const M& m) {
    // With no free place left nothing is created and no pieces are taken; only the achievements
    // are recounted.
    const auto place = std::ranges::find_if(d.arrPet, [](auto& pet) { return !pet->id; });
    if (place != d.arrPet.end()) {
        _stPet& pet = **place;
        pet.id = uint8_t(m.idRole);
        pet.usLevel = pet.ucStarLev = pet.ucFriendlyLev = pet.ucPVPSoulSkillLev = 1;
        pet.arrPassiveSkillLev.fill(1);
        a.OnPetSummoned(*place);
        // The price depends on the quality, so without a row the companion joins but no pieces are
        // taken.
        if (const auto row = Tables().GetPetData(m.idRole)) {
            a.TakeItem(row->idPieces, Config().GetPetSummonNeedPieceAmount(row->uQuality));
            if (row->uQuality == ePetQualitySSSR) a.CheckConditionLimitPackActive(eGCLTLegendPet, m.idRole);
        }
    }
    CheckAchievements(a);
}

// uData1, uData2: his level and points
static void PetUpgradeLevel(Account& a, D&, const M& m) {
    // The comma keeps both assignments under the one condition. The day mission below counts even
    // if the companion is not found.
    if (const auto pet = a.GetPetInfo(m.idRole)) pet->uExp = m.uData2, pet->usLevel = Limit<uint16_t>(m.uData1);
    a.AddDayMissionTimes(eMTPetUpgrade, 1);
}

// uData1: his points; uData2, uData3: what he ate and how much
template <auto level, auto points> static void PetEat(Account& a, D&, const M& m) {
    a.TakeItem(m.uData2, m.uData3);
    // An idRole of 458764 is 7 * 65536 + 12: companion 7, now at level 12. Which level and points
    // are written is fixed by the template arguments, and the level is narrowed to the type of its
    // own field.
    const auto pet = a.GetPetInfo(m.idRole >> 16);
    (*pet).*level = Limit<std::remove_reference_t<decltype((*pet).*level)>>(m.idRole & 0xffff);
    (*pet).*points = m.uData1;
    CheckAchievements(a);
}
static void PetFeed(Account& a, D& d, const M& m) {
    a.AddSpecialActivity(eSUATPetFeelMaterial, m.uData3);
    // Has to run before PetEat, which overwrites the level compared here. From level 11, an answer
    // with level 12 gives true; one with level 11 and 300 points gives false, with 0 points true.
    a.OnNews(News::Fed, !m.uData1 || (m.idRole & 0xffff) > a.GetPetInfo(m.idRole >> 16)->usLevel);
    PetEat<&_stPet::usLevel, &_stPet::uExp>(a, d, m);
}
static void PetFriendlyFeed(Account& a, D& d, const M& m) {
    // The product is formed in 64 bits: 100000 pieces worth 50000 each make 5000000000, which
    // would wrap in 32 bits before Limit could see it.
    if (const auto food = Tables().GetItemData(m.uData2))
        a.AddSpecialActivity(eSUATPetFriendValue, Limit<uint>(uint64_t(m.uData3) * food->uEffectData0));
    // Counts one feeding for each answer, however many pieces were eaten.
    a.AddDayMissionTimes(eMTPetFeed, 1);
    PetEat<&_stPet::ucFriendlyLev, &_stPet::uFriendlyExp>(a, d, m);
}

// uData1, uData2: his level and points
static void PetBreak(Account& a, D&, const M& m) {
    const auto pet = a.GetPetInfo(m.idRole);
    // The price and usLevelBreak both come from the level before the break, so they stand ahead of
    // the new level. Going from 20 to 21 costs the amount for 20 and leaves 20 in usLevelBreak.
    a.TakeItem(Config().idLevelBreakMaterial, OfLevel(Config().listLevelBreakMaterialCnt, pet->usLevel));
    pet->usLevelBreak = pet->usLevel;
    pet->usLevel = Limit<uint16_t>(m.uData1);
    pet->uExp = m.uData2;
    CheckAchievements(a);
}

// uData2: his stars; listUInt: which things were used up, each with its amount behind it
static void PetUpgradeStar(Account& a, D&, const M& m) {
    const auto pet = a.GetPetInfo(m.idRole);
    const uint stars = m.uData2;
    // The lists begin with one star at index 0, so 3 stars look at entry 2. An entry of 0 opens
    // nothing.
    const auto opens = [&](const std::vector<uint>& levels) { return Has(levels, stars - 1) && levels[stars - 1]; };
    pet->ucStarLev = Limit<uint8_t>(stars);
    // The bool becomes the level: 1 if these stars open it, otherwise still 0. A level already
    // gained is left alone, and the same holds for the variation below.
    if (!pet->ucBloodFromLev) pet->ucBloodFromLev = opens(Config().listBloodMaxLevelEveryStars);
    if (!pet->ucVariationLev) pet->ucVariationLev = opens(Config().listVariationMaxLevelEveryStars);
    // Reads pairs of item and amount. A last word without a partner is ignored: five words make
    // two pairs.
    for (size_t i = 0; i + 1 < m.listUInt.size(); i += 2) {
        a.TakeItem(m.listUInt[i], m.listUInt[i + 1]);
        a.AddSpecialActivity(eSUATPetUpgradeStarMaterial, m.listUInt[i + 1]);
    }
    // Only a companion with a place in the team calls for this.
    if (pet->ucPositionFlag) a.OnPetSkillsChange();
    CheckAchievements(a);
}

static void PetUpgradePVPSoulSkill(Account& a, D&, const M& m) {
    const auto pet = a.GetPetInfo(m.idRole);
    // Paid by the level he still has; after Raise the amount for the next level would be taken.
    a.TakeItem(Config().idPvpSoulMaterial, OfLevel(Config().listPvpSoulItemConsumeNeedLimit, pet->ucPVPSoulSkillLev));
    Raise(pet->ucPVPSoulSkillLev, 1);
    if (pet->ucPositionFlag) a.OnPetSkillsChange();
    CheckAchievements(a);
}

// uData1: which talent; uData2: its level; uData3: coins that it cost
static void PetUpgradePassiveSkill(Account& a, D&, const M& m) {
    a.PayCoin(m.uData3);
    a.GetPetInfo(m.idRole)->arrPassiveSkillLev[m.uData1] = Limit<uint16_t>(m.uData2);
}

// uData1: which talent
static void PetPassiveSkillBreak(Account& a, D&, const M& m) {
    const auto pet = a.GetPetInfo(m.idRole);
    // A break leaves the talent's level as it is. It only notes at which level it happened, and
    // that level also sets the price.
    const uint level = pet->arrPassiveSkillLev[m.uData1];
    a.TakeItem(Config().idPassiveSkillBreakMaterial, OfLevel(Config().listPassiveSkillNeedBreakMaterialCnt, level));
    pet->arrPassiveSkillBreak[m.uData1] = level;
}

// uData1: his look
static void PetSetSkin(Account& a, D&, const M& m) {
    a.GetPetInfo(m.idRole)->ucSkin = uint8_t(m.uData1);
    a.OnPetLooksChange(m.idRole);
}

// uData1: his place in the team, from 1; 0: none
static void PetForBattle(Account& a, D& d, const M& m) {
    const auto pet = a.GetPetInfo(m.idRole);
    if (m.uData1) {
        // Whoever holds the wanted place gets the newcomer's old one, or 0 if he comes from
        // outside the team. Moving from 3 to 1 sends the companion at 1 to 3. The newcomer's own
        // flag must therefore change only after the loop.
        for (const auto& other : d.arrPet)
            if (other->id && other->ucPositionFlag == m.uData1) other->ucPositionFlag = pet->ucPositionFlag;  // they change places
        a.OnPetPlaced(m.idRole);
    }
    pet->ucPositionFlag = Limit<uint8_t>(m.uData1);
    a.OnTeamChange();
}

// uData2: the hero's diamonds
static void PetReset(Account& a, D&, const M& m) {
    // Comes before the search, so the diamonds are right even if the companion is not found.
    a.SetDiamond(m.uData2);
    const auto pet = a.GetPetInfo(m.idRole);
    if (!pet) return;
    // Whatever is not copied below falls back to the state of a new _stPet, so a field that has to
    // outlive a reset must join that list. The result is written into the same object, which keeps
    // pointers to it valid.
    _stPet fresh;
    fresh.id = pet->id, fresh.ucSkin = pet->ucSkin, fresh.ucAwakenLev = pet->ucAwakenLev, fresh.ucPositionFlag = pet->ucPositionFlag,
    fresh.ucMission = pet->ucMission;
    // The same starting levels as in PetSummon; the two have to change together.
    fresh.usLevel = fresh.ucStarLev = fresh.ucFriendlyLev = fresh.ucPVPSoulSkillLev = 1;
    fresh.arrPassiveSkillLev.fill(1);
    *pet = fresh;
    if (pet->ucPositionFlag) a.OnPetSkillsChange();
}

// Errands: idRole is the line of the list.

static void Offer(D& d, uint line, uint idMission, uint finishTime) {
    d.arrPetMission[line]->idMission = Limit<uint8_t>(idMission);
    d.arrPetMission[line]->uMissionFinishTime = finishTime;
}
static void ComeBack(D& d, uint line) {
    for (const auto& pet : d.arrPet)
        if (pet->ucMission == line + 1) pet->ucMission = 0;
}

// uData1: the new errand; uData2: the hero's diamonds; uData3: when it is done
static void PetMissionReflash(Account& a, D& d, const M& m) {
    a.SetDiamond(m.uData2);
    Offer(d, m.idRole, m.uData1, m.uData3);
}

// uData1 to uData3: who goes
static void PetMissionAssign(Account& a, D& d, const M& m) {
    // Unused words are 0, for which GetPetInfo finds nobody, so fewer than three can go.
    for (const uint id : {m.uData1, m.uData2, m.uData3})
        if (const auto pet = a.GetPetInfo(id)) pet->ucMission = uint8_t(m.idRole + 1);
    _stPetMission& line = *d.arrPetMission[m.idRole];
    // Here the end is reckoned from the present time and the errand's duration; in the other
    // errand rules it comes with the answer or is 0.
    line.uMissionFinishTime = a.Now() + Tables().GetPetMissionData(line.idMission)->uMissionTime;
}

// uData2, uData3: the next errand, and when it is done
static void PetFinishMission(Account& a, D& d, const M& m) {
    ComeBack(d, m.idRole);
    // Read before Offer puts the next errand into the same line.
    const auto done = Tables().GetPetMissionData(d.arrPetMission[m.idRole]->idMission);
    Offer(d, m.idRole, m.uData2, m.uData3);
    a.AddDayMissionTimes(eMTPetMission, 1);
    a.RaiseStoryMission(eSMTypePetMissionTimes);
    const uint quality = done ? done->uQuality : 0;
    // Relies on four activity numbers in a row: quality 2 counts for eSUATPetMissionStar3, quality
    // 5 for the third one after it. Quality 5 also raises the achievement below. An errand without
    // a row has quality 0 and counts for neither.
    if (quality >= 2 && quality <= 5) a.AddSpecialActivity(quality - 2 + eSUATPetMissionStar3, 1);
    if (quality >= 5) a.RaiseAchievement(eATPetMission5StarsTime);
}

static void PetMissionCancel(Account&, D& d, const M& m) {
    ComeBack(d, m.idRole);
    // The errand itself stays in its line.
    d.arrPetMission[m.idRole]->uMissionFinishTime = 0;
}

// Blood and variation use PetEat directly; feeding and friendship have rules of their own because
// they count something before he eats.
static const Rules pets{
    {actionPetSummon, PetSummon},
    {actionPetUpgradeStar, PetUpgradeStar},
    {actionPetFeed, PetFeed},
    {actionPetBreak, PetBreak},
    {actionPetAddFriendly, PetFriendlyFeed},
    {actionPetUpgradePassiveSkill, PetUpgradePassiveSkill},
    {actionPetForBattle, PetForBattle},
    {actionPetPassiveSkillBreak, PetPassiveSkillBreak},
    {actionPetAddBloodExp, PetEat<&_stPet::ucBloodFromLev, &_stPet::uBloodExp>},
    {actionPetAddVariationExp, PetEat<&_stPet::ucVariationLev, &_stPet::uVariationExp>},
    {actionPetUpgradePVPSoulSkill, PetUpgradePVPSoulSkill},
    {actionPetSetSkin, PetSetSkin},
    {actionPetUpgradeLevel, PetUpgradeLevel},
    {actionResetPet, PetReset},
    {actionPetMissionReflash, PetMissionReflash},
    {actionPetMissionAssign, PetMissionAssign},
    {actionPetMissionFinish, PetFinishMission},
    {actionPetMissionCancel, PetMissionCancel},
};

}
