// Companions and their errands.
#include "Account.h"
#include "data/DataManager.h"
#include "data/MarketConfig.h"
#include "data/PetConfig.h"
#include "data/SpecialActivityConfig.h"
#include "data/StoryMissionConfig.h"
#include "net/actions/Pets.h"

namespace game {

static const PetConfig& Config() { return DataManager::Instance()->GetPetConfig(); }

Shared<_stPet> Account::GetPetInfo(uint idPet) const {
    const auto found = std::ranges::find_if(_data->arrPet, [&](auto& pet) { return idPet && pet->id == idPet; });
    return found == _data->arrPet.end() ? nullptr : *found;
}

void Account::PetSummon(uint idPet) {
    const auto place = std::ranges::find_if(_data->arrPet, [](auto& pet) { return !pet->id; });
    if (place != _data->arrPet.end()) {
        _stPet& pet = **place;
        pet.id = uint8_t(idPet);
        pet.usLevel = pet.ucStarLev = pet.ucFriendlyLev = pet.ucPVPSoulSkillLev = 1;
        pet.arrPassiveSkillLev.fill(1);
        OnPetSummoned(*place);
        if (const auto row = DataManager::Instance()->GetPetData(idPet)) {
            TakeItem(row->idPieces, Config().GetPetSummonNeedPieceAmount(row->uQuality));
            if (row->uQuality == ePetQualitySSSR) CheckConditionLimitPackActive(eGCLTLegendPet, idPet);
        }
    }
    CheckPetAchievement();
}

void Account::PetUpgradeLevel(uint idPet, uint uLev, uint uExp) {
    if (const auto pet = GetPetInfo(idPet)) pet->uExp = uExp, pet->usLevel = Limit<uint16_t>(uLev);
    AddDayMissionTimes(eMTPetUpgrade, 1);
}

void Account::PetFeed(uint idPet, uint lev, uint exp, uint idFoodItem, uint uAmont) {
    TakeItem(idFoodItem, uAmont);
    AddSpecialActivity(eSUATPetFeelMaterial, uAmont);
    const auto pet = GetPetInfo(idPet);
    OnNews(News::Fed, !exp || lev > pet->usLevel);
    pet->usLevel = Limit<uint16_t>(lev);
    pet->uExp = exp;
    CheckPetAchievement();
}

void Account::PetBreak(uint idPet, uint lev, uint exp) {
    const auto pet = GetPetInfo(idPet);
    TakeItem(Config().idLevelBreakMaterial, At(Config().listLevelBreakMaterialCnt, pet->usLevel - 1));
    pet->usLevelBreak = pet->usLevel;
    pet->usLevel = Limit<uint16_t>(lev);
    pet->uExp = exp;
    CheckPetAchievement();
}

void Account::PetFriendlyFeed(uint idPet, uint lev, uint exp, uint idFoodItem, uint amount) {
    TakeItem(idFoodItem, amount);
    if (const auto food = DataManager::Instance()->GetItemData(idFoodItem)) AddSpecialActivity(eSUATPetFriendValue, Limit<uint>(uint64_t(amount) * food->uEffectData0));
    const auto pet = GetPetInfo(idPet);
    pet->ucFriendlyLev = Limit<uint8_t>(lev);
    pet->uFriendlyExp = exp;
    AddDayMissionTimes(eMTPetFeed, 1);
    CheckPetAchievement();
}

void Account::PetUpgradeStar(uint idPet, uint lev, const List<uint>& listMaterial) {
    const auto pet = GetPetInfo(idPet);
    const auto opens = [lev](const std::vector<uint>& levels) { return Has(levels, lev - 1) && levels[lev - 1]; };
    pet->ucStarLev = Limit<uint8_t>(lev);
    if (!pet->ucBloodFromLev) pet->ucBloodFromLev = opens(Config().listBloodMaxLevelEveryStars);
    if (!pet->ucVariationLev) pet->ucVariationLev = opens(Config().listVariationMaxLevelEveryStars);
    for (size_t i = 0; i + 1 < listMaterial.size(); i += 2) {  // which, how many
        TakeItem(listMaterial[i], listMaterial[i + 1]);
        AddSpecialActivity(eSUATPetUpgradeStarMaterial, listMaterial[i + 1]);
    }
    if (pet->ucPositionFlag) OnPetSkillsChange();
    CheckPetAchievement();
}

void Account::PetAddBloodExp(uint idPet, uint lev, uint exp, uint idMaterial, uint amount) {
    TakeItem(idMaterial, amount);
    const auto pet = GetPetInfo(idPet);
    pet->ucBloodFromLev = Limit<uint8_t>(lev);
    pet->uBloodExp = exp;
    CheckPetAchievement();
}

void Account::PetVariationExp(uint idPet, uint lev, uint exp, uint idMaterial, uint amount) {
    TakeItem(idMaterial, amount);
    const auto pet = GetPetInfo(idPet);
    pet->ucVariationLev = Limit<uint8_t>(lev);
    pet->uVariationExp = exp;
    CheckPetAchievement();
}

void Account::PetUpgradePVPSoulSkill(uint idPet) {
    const auto pet = GetPetInfo(idPet);
    TakeItem(Config().idPvpSoulMaterial, At(Config().listPvpSoulItemConsumeNeedLimit, pet->ucPVPSoulSkillLev - 1));
    Raise(pet->ucPVPSoulSkillLev, 1);
    if (pet->ucPositionFlag) OnPetSkillsChange();
    CheckPetAchievement();
}

void Account::PetUpgradePassiveSkill(uint idPet, uint type, uint lev, uint uCoinConsume) {
    SetCoin(GetCoin() - std::min(GetCoin(), uCoinConsume));
    GetPetInfo(idPet)->arrPassiveSkillLev[type] = Limit<uint16_t>(lev);
}

void Account::PetPassiveSkillBreak(uint idPet, uint type) {
    const auto pet = GetPetInfo(idPet);
    const uint level = pet->arrPassiveSkillLev[type];
    TakeItem(Config().idPassiveSkillBreakMaterial, At(Config().listPassiveSkillNeedBreakMaterialCnt, level - 1));
    pet->arrPassiveSkillBreak[type] = level;
}

void Account::PetSetSkin(uint idPet, uint ucSkin) {
    GetPetInfo(idPet)->ucSkin = uint8_t(ucSkin);
    OnPetLooksChange(idPet);
}

void Account::PetForBattle(uint idPet, uint uPosition) {
    const auto pet = GetPetInfo(idPet);
    if (uPosition) {
        for (const auto& other : _data->arrPet)
            if (other->id && other->ucPositionFlag == uPosition) other->ucPositionFlag = pet->ucPositionFlag;  // they change places
        OnPetPlaced(idPet);
    }
    pet->ucPositionFlag = Limit<uint8_t>(uPosition);
    OnTeamChange();
}

void Account::PetReset(uint idPet) {
    const auto pet = GetPetInfo(idPet);
    if (!pet) return;
    _stPet fresh;
    fresh.id = pet->id, fresh.ucSkin = pet->ucSkin, fresh.ucAwakenLev = pet->ucAwakenLev, fresh.ucPositionFlag = pet->ucPositionFlag, fresh.ucMission = pet->ucMission;
    fresh.usLevel = fresh.ucStarLev = fresh.ucFriendlyLev = fresh.ucPVPSoulSkillLev = 1;
    fresh.arrPassiveSkillLev.fill(1);
    *pet = fresh;
    if (pet->ucPositionFlag) OnPetSkillsChange();
}

void Account::CheckPetAchievement() {
    std::array<uint, eATPetSoulSkillTotalLevel + 1> sums{};
    for (const auto& pet : _data->arrPet) {
        const auto row = pet->id ? DataManager::Instance()->GetPetData(pet->id) : nullptr;
        if (!row) continue;
        ++sums[eATPetAmount];
        sums[eATSSRUpPetAmount] += row->uQuality > ePetQualitySR;
        sums[eATPetTotalLevel] += pet->usLevel;
        sums[eATPetTotalFriendlyLevel] += pet->ucFriendlyLev;
        sums[eATPetTotalAwaken] += pet->ucAwakenLev;
        sums[eATPetTotalStars] += pet->ucStarLev;
        sums[eATPetTotalBloody] += pet->ucBloodFromLev;
        sums[eATPetTotalVariation] += pet->ucVariationLev;
        sums[eATPetSoulSkillTotalLevel] += pet->ucPVPSoulSkillLev;
    }
    for (uint type = eATPetAmount; type < sums.size(); ++type) SetAchievementData(type, sums[type]);
}

// Errands

void Account::PetMissionReflash(uint index, uint idPetMission, uint uFinishTime) {
    _data->arrPetMission[index]->idMission = Limit<uint8_t>(idPetMission);
    _data->arrPetMission[index]->uMissionFinishTime = uFinishTime;
}

void Account::PetMissionAssign(uint index, uint idPet1, uint idPet2, uint idPet3) {
    for (const uint id : {idPet1, idPet2, idPet3})
        if (const auto pet = GetPetInfo(id)) pet->ucMission = uint8_t(index + 1);
    _stPetMission& line = *_data->arrPetMission[index];
    line.uMissionFinishTime = Now() + DataManager::Instance()->GetPetMissionData(line.idMission)->uMissionTime;
}

static void ComeBack(_stPlayerData& data, uint index) {
    for (const auto& pet : data.arrPet)
        if (pet->ucMission == index + 1) pet->ucMission = 0;
}

void Account::PetFinishMission(uint index, uint idNewMission, uint uFinishTime) {
    ComeBack(*_data, index);
    const auto done = DataManager::Instance()->GetPetMissionData(_data->arrPetMission[index]->idMission);
    PetMissionReflash(index, idNewMission, uFinishTime);
    AddDayMissionTimes(eMTPetMission, 1);
    RaiseStoryMission(eSMTypePetMissionTimes);
    const uint quality = done ? done->uQuality : 0;
    if (quality >= 2 && quality <= 5) AddSpecialActivity(quality - 2 + eSUATPetMissionStar3, 1);
    if (quality >= 5) RaiseAchievement(eATPetMission5StarsTime);
}

void Account::PetMissionCancel(uint index) {
    ComeBack(*_data, index);
    _data->arrPetMission[index]->uMissionFinishTime = 0;
}

static const Account::Rules pets{
    {actionPetSummon, [](Account& a, MSG_INFO_ACTION& m) { a.PetSummon(m.idRole); }},
    {actionPetUpgradeStar, [](Account& a, MSG_INFO_ACTION& m) { a.PetUpgradeStar(m.idRole, m.uData2, m.listUInt); }},
    {actionPetFeed, [](Account& a, MSG_INFO_ACTION& m) { a.PetFeed(m.idRole >> 16, m.idRole & 0xffff, m.uData1, m.uData2, m.uData3); }},
    {actionPetBreak, [](Account& a, MSG_INFO_ACTION& m) { a.PetBreak(m.idRole, m.uData1, m.uData2); }},
    {actionPetAddFriendly, [](Account& a, MSG_INFO_ACTION& m) { a.PetFriendlyFeed(m.idRole >> 16, m.idRole & 0xffff, m.uData1, m.uData2, m.uData3); }},
    {actionPetUpgradePassiveSkill, [](Account& a, MSG_INFO_ACTION& m) { a.PetUpgradePassiveSkill(m.idRole, m.uData1, m.uData2, m.uData3); }},
    {actionPetForBattle, [](Account& a, MSG_INFO_ACTION& m) { a.PetForBattle(m.idRole, m.uData1); }},
    {actionPetPassiveSkillBreak, [](Account& a, MSG_INFO_ACTION& m) { a.PetPassiveSkillBreak(m.idRole, m.uData1); }},
    {actionPetAddBloodExp, [](Account& a, MSG_INFO_ACTION& m) { a.PetAddBloodExp(m.idRole >> 16, m.idRole & 0xffff, m.uData1, m.uData2, m.uData3); }},
    {actionPetAddVariationExp, [](Account& a, MSG_INFO_ACTION& m) { a.PetVariationExp(m.idRole >> 16, m.idRole & 0xffff, m.uData1, m.uData2, m.uData3); }},
    {actionPetUpgradePVPSoulSkill, [](Account& a, MSG_INFO_ACTION& m) { a.PetUpgradePVPSoulSkill(m.idRole); }},
    {actionPetSetSkin, [](Account& a, MSG_INFO_ACTION& m) { a.PetSetSkin(m.idRole, m.uData1); }},
    {actionPetUpgradeLevel, [](Account& a, MSG_INFO_ACTION& m) { a.PetUpgradeLevel(m.idRole, m.uData1, m.uData2); }},
    {actionResetPet, [](Account& a, MSG_INFO_ACTION& m) { a.SetDiamond(m.uData2), a.PetReset(m.idRole); }},
    {actionPetMissionReflash, [](Account& a, MSG_INFO_ACTION& m) { a.SetDiamond(m.uData2), a.PetMissionReflash(m.idRole, m.uData1, m.uData3); }},
    {actionPetMissionAssign, [](Account& a, MSG_INFO_ACTION& m) { a.PetMissionAssign(m.idRole, m.uData1, m.uData2, m.uData3); }},
    {actionPetMissionFinish, [](Account& a, MSG_INFO_ACTION& m) { a.PetFinishMission(m.idRole, m.uData2, m.uData3); }},
    {actionPetMissionCancel, [](Account& a, MSG_INFO_ACTION& m) { a.PetMissionCancel(m.idRole); }},
};

}
