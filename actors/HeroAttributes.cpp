// What a hero fights with: the sum of all that his record gives him, and what his companions, looks and statuses add.
#include "Pet.h"
#include "Player.h"
#include "app/Number.h"
#include "data/AdvancedConfig.h"
#include "data/DataManager.h"
#include "data/MissionData.h"
#include "data/ProfessionData.h"
#include "data/eLockType.h"

namespace game {

static const DataManager& Tables() { return *DataManager::Instance(); }
static void Add(RoleAttr& sum, uint id) { sum.Equip(Tables().GetAttrData(id)); }

void IPlayer::RecalculateRoleAttrs() {
    Kinds kinds;
    _roleAttr.Clear();
    AddWhoHeIs();
    AddEquipment();
    const RoleAttr pets = GetPetTotalAttr();
    _uPetTotalPower = CalculateFightValue(pets);
    _roleAttr.Equip(pets);
    AddAdvances(kinds);
    AddSkins(kinds);
    std::ranges::transform(kinds, _arrTotalPower.begin(), CalculateFightValue);
    _atkSpeedAttrVal = 1 + GetAttrPercent(eRAAttackSpeed);
    _uLastTimeCalculateFightValue = Limit<uint>(uint64_t(CalculateFightValue(_roleAttr)) + GetPlayerSkillPower());

    // Statuses count for the fight alone.
    _roleAttr.ucPowerFlag = RoleAttr::POWER_FLAG_ALL;
    for (uint i = 0; i < _roleStatus.GetStatusAmount(); ++i) {
        const Ref<Status> status = _roleStatus.GetStatusByIdx(i);
        const Row<const RoleAttr> row = Tables().GetAttrData(status->GetData().idAttr);
        if (!row) continue;
        RoleAttr layers = *row;
        layers.Multiply(float(status->GetOverlayNum()));
        _roleAttr.Equip(layers);
    }
    if (IsRobot()) {
        for (uint slot = 0; slot < eRABASE; ++slot) _roleAttr.arrVal[slot] = Limit(_info->arrEquip[0][slot]->uExpireTime);
        _currentRace = _info->ucHead < eRaceMax ? eRace(_info->ucHead) : eRaceUnknow;
        _currentRaceComp = _info->uCredit < eRaceCompMax ? eRaceCompType(_info->uCredit) : eRaceCompUnknow;
    }
    CalculateMaxHP();
}

void IPlayer::AddWhoHeIs() {
    if (_professionData) {
        Add(_roleAttr, _professionData->idBaseAttr);
        if (const auto perLevel = Tables().GetAttrData(_professionData->idBaseAttrRatio)) {
            RoleAttr grown = *perLevel;
            for (uint slot = 0; slot < eRABASE; ++slot) grown.arrVal[slot] = Limit(int64_t(grown.arrVal[slot]) * _info->uLevel);
            _roleAttr.Equip(grown);
        }
    }
    if (const auto title = Tables().GetTitleData(_info->idTitle)) Add(_roleAttr, title->idAttr);
    for (uint type = 0; type < _info->arrFaceBits.size(); ++type)
        for (uint bit = 0; bit < 32; ++bit)
            if (_info->arrFaceBits[type] >> bit & 1)
                if (const auto face = Tables().GetFaceDataByIdx(type, bit)) Add(_roleAttr, face->idAttr);
}

// One level of forging or refining of one place
template <class Level> static void AddLevel(RoleAttr& sum, Row<const Level> level, const char* lost) {
    if (!level) return;
    if (!Tables().GetAttrData(level->idAttr) && level->uLevel) Log::Error(lost + std::to_string(level->idAttr));
    Add(sum, level->idAttr);
}

void IPlayer::AddEquipment() {
    const ItemPackage& bag = GetEquipBackpack();
    std::map<uint, uint> whole, half;  // pieces of each suit
    for (int met : {eMETNormal, eMETRed})
        for (uint type = 0; type < eEquipTypeMax; ++type) {
            const Shared<Item> item = bag.GetEquipItem(met, type);
            if (!item) continue;
            _roleAttr.Equip(item->GetItemAttr());
            if (met != eMETNormal || !item->GetItemData()) continue;
            ++whole[item->GetItemData()->idEquipSuitAttr];
            ++half[item->GetItemData()->idEquipSuitAttrHalf];
        }
    for (const auto& [id, pieces] : whole)
        if (pieces >= 6) Add(_roleAttr, id);
    for (const auto& [id, pieces] : half)
        if (pieces >= 2) Add(_roleAttr, id);

    for (uint type = 0; type < eEquipTypeMax; ++type) {
        AddLevel(_roleAttr, Tables().GetStrengthenData(type, _info->arrEquipStrength[type]), "LOST STRENGTHEN ATTR");
        AddLevel(_roleAttr, Tables().GetRefineData(type, _info->arrEquipRefine[type]), "LOST REFINE ATTR");
        for (const uint idGem : _info->arrEquipGem[type])
            if (idGem) _roleAttr.Equip(Item::New(idGem)->GetItemAttr());
    }
    for (const uint id : {_info->idSuitMaster, uint(_info->idStrengthenMaster), uint(_info->idGemMaster), uint(_info->idRefineMaster)})
        if (const auto master = Tables().GetSuitMasterData(id)) Add(_roleAttr, master->idAttribute);
}

void IPlayer::AddAdvances(Kinds& kinds) {
    for (uint type = 0; type < eAdvancedTypeMax; ++type) {
        if (!Player::Self() || !Player::Self()->IsOpen(eLockType(eLTMount + type))) continue;  // others aren't ahead of him
        const _stAdvanced& advance = *_info->arrAdvanced[type];
        float share = 1;
        if (const auto master = Tables().GetSuitMasterData(advance.idSuitMaster)) {
            Add(_roleAttr, master->idAttribute);
            share += master->fWingMountGodWPAddon;
        }
        const AdvancedConfig& rules = Tables().GetAdvancedConfig(type);
        if (!rules.GetAdvancedData(advance.usLevel)) continue;
        rules.AddTotalAttr(kinds[type], advance.usLevel, advance.uGrowupEat, advance.arrSkillLev);
        for (uint place = 0; place < advance.arrEquip.size(); ++place)
            if (const auto item = GetEquipBackpack().GetAdvancedEquipment(int(type), place)) kinds[type].Equip(item->GetItemAttr());
        kinds[type].Multiply(share);
        _roleAttr.Equip(kinds[type]);
    }
}

void IPlayer::AddSkins(Kinds& kinds) {
    const SkinConfig& skins = Tables().GetSkinConfig();
    for (uint suit = 0; suit < skins.uOpenSuitAmount; ++suit) {
        std::array<uint, eSkinTypeMax> levels;
        for (uint type = 0; type < eSkinTypeMax; ++type) {
            levels[type] = _info->arrSkin[type]->arrLevel[suit];
            const auto skin = Tables().GetSkinData(type, suit);
            if (!skin || !levels[type]) continue;
            const RoleAttr attr = Tables().GetAttrFunData(skin->idAttrFun, float(levels[type]));
            _roleAttr.Equip(attr);
            kinds[type].Equip(attr);
        }
        uint goal = 0;
        Add(_roleAttr, skins.GetCompAttrId(suit, skins.GetCompLev(levels, goal)));
    }
}

void IPlayer::ResetHP() {
    CalculateMaxHP();
    SetMaxHP(_maxHP);
    UpdateHealthBar();
}

// Fight value

uint IPlayer::GetFightValue() const { return IsRobot() ? _info->uPower : _uLastTimeCalculateFightValue; }

uint IPlayer::GetCurrentPower() const {
    return IsRobot() ? _info->uPower : Limit<uint>(uint64_t(CalculateFightValue(_roleAttr)) + GetPlayerSkillPower());
}

uint IPlayer::GetPlayerSkillPower() const {
    uint64_t power = 0;
    const auto add = [&](uint idSkill) {
        if (const auto skill = Tables().GetAISkillDataById(idSkill)) power += skill->uPower;
    };
    for (const auto& skill : _info->arrSkill) add(skill->idSkill);
    for (const auto& pet : _listPet)
        if (pet->IsInBattleTeam()) add(pet->GetSoulSkillId());
    return Limit<uint>(power);
}

RoleAttr IPlayer::GetPetTotalAttr() const {
    RoleAttr total;
    total.ucPowerFlag = RoleAttr::POWER_FLAG_ALL;
    for (const auto& pet : _listPet)
        if (pet->IsInBattleTeam()) total.Equip(pet->GetAttr());
    total.ucPowerFlag = RoleAttr().ucPowerFlag;  // they count for his power
    return total;
}

// Against others

float IPlayer::GetTitleDamageAddon() const {
    const auto title = Tables().GetTitleData(_info->idTitle);
    return title ? float(title->uAttackDamageAddon) / 10000 : 0;
}

float IPlayer::GetDamageFac(Ref<Role> target, bool physical) {
    const float base = Role::GetDamageFac(target, physical);
    if (!target) return base;
    const int64_t gap = int64_t(GetFightValue()) - target->GetFightValue();
    float factor = 1 + std::clamp(float(gap) / 500'000, -.5f, .5f);
    if (target->roleType() == RT_PLAYER) {
        factor += GetTitleDamageAddon() - target->GetTitleDamageAddon();
        if (_gameManager->IsPlaying()) factor *= .4f;
    }
    return base * (factor + GetRaceDamageFac(target));
}

// The kin of his team

TeamRace GetTeamRace(const _stRoleInfo& role) {
    std::array<uint, eRaceMax> counts{};
    for (const auto& pet : role.arrPet)
        if (const auto row = pet->ucPositionFlag >= 1 && pet->ucPositionFlag <= 5 ? Tables().GetPetData(pet->id) : nullptr; row && row->uRace && Has(counts, row->uRace)) ++counts[row->uRace];
    const auto most = std::ranges::max_element(counts);
    const eRace race = eRace(most - counts.begin());
    const uint count = std::exchange(*most, 0), second = *std::ranges::max_element(counts);
    if (count < 3) return {};
    return {race, count >= 5 ? eRaceComp5 : count == 4 ? eRaceComp4 : second == 2 ? eRaceComp32 : eRaceComp3};
}

void IPlayer::OnChangeRace() {
    const TeamRace team = GetTeamRace(*_info);
    _currentRace = team.race, _currentRaceComp = team.comp;
    _roleStatus.ClearAllRaceStatus();
    OnStatusesCleared();
}

void IPlayer::OnStatusesCleared() {
    if (!_currentRace) return;
    for (const uint id : Tables().GetPetConfig().listRaceCompStatusId[_currentRace][_currentRaceComp]) _roleStatus.AddStatus(id, this, 0, true);
}

}
