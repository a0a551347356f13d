// What a hero fights with: his strength, what statuses add, and what counts against others.
#include "IPlayer.h"
#include "Pet.h"
#include "Strength.h"
#include "app/Number.h"
#include "data/AISkillData.h"
#include "data/DataManager.h"
#include "data/MissionData.h"
#include "data/PetConfig.h"

namespace game {

// Rebuilds all fighting values from the hero's record, then adds statuses, so repeated calls do
// not pile up.
void IPlayer::RecalculateRoleAttrs() {
    const Strength strength = StrengthOf(*_info);
    _roleAttr = strength.attr;
    // Power is taken before statuses are added, so they never raise the fight value.
    _uLastTimeCalculateFightValue = strength.power;

    // Statuses count for the fight alone.
    _roleAttr.ucPowerFlag = RoleAttr::POWER_FLAG_ALL;
    for (uint i = 0; i < _roleStatus.GetStatusAmount(); ++i) {
        const Ref<Status> status = _roleStatus.GetStatusByIdx(i);
        const Row<const RoleAttr> row = Tables().GetAttrData(status->GetData().idAttr);
        if (!row) continue;
        // A copy is multiplied, as the table row is shared: three layers of a row with 50 add 150.
        RoleAttr layers = *row;
        layers.Multiply(float(status->GetOverlayNum()));
        _roleAttr.Equip(layers);
    }
    _atkSpeedAttrVal = 1 + GetAttrPercent(eRAAttackSpeed);
    if (IsRobot()) {
        // This comes after the statuses and overwrites the base slots. A robot's record carries
        // them in uExpireTime, and its kin in ucHead and uCredit.
        for (uint slot = 0; slot < eRABASE; ++slot) _roleAttr.arrVal[slot] = Limit(_info->arrEquip[0][slot]->uExpireTime);
        _currentRace = _info->ucHead < eRaceMax ? eRace(_info->ucHead) : eRaceUnknow;
        _currentRaceComp = _info->uCredit < eRaceCompMax ? eRaceCompType(_info->uCredit) : eRaceCompUnknow;
    }
    CalculateMaxHP();
    for (const Ref<Pet>& pet : _listPetJoinFight) pet->GetAttr();  // they may have grown, too
}

void IPlayer::ResetHP() {
    CalculateMaxHP();
    SetMaxHP(_maxHP);
    UpdateHealthBar();
}

// Fight value

uint IPlayer::GetFightValue() const { return IsRobot() ? _info->uPower : _uLastTimeCalculateFightValue; }

// Works out the power afresh without storing it, while GetFightValue returns that of the last
// recalculation.
uint IPlayer::GetCurrentPower() const { return IsRobot() ? _info->uPower : StrengthOf(*_info).power; }

// Against others

float IPlayer::GetTitleDamageAddon() const {
    const auto title = Tables().GetTitleData(_info->idTitle);
    return title ? float(title->uAttackDamageAddon) / 10000 : 0;
}

float IPlayer::GetDamageFac(Ref<Role> target, bool physical) {
    const float base = Role::GetDamageFac(target, physical);
    if (!target) return base;
    // Signed 64 bits, since a weaker hero would make an unsigned difference wrap.
    const int64_t gap = int64_t(GetFightValue()) - target->GetFightValue();
    // A lead of 100000 gives 1.2; from 250000 on it stays at 1.5, and at 0.5 the other way.
    float factor = 1 + std::clamp(float(gap) / 500'000, -.5f, .5f);
    if (target->roleType() == RT_PLAYER) {
        factor += GetTitleDamageAddon() - target->GetTitleDamageAddon();
        if (_gameManager->IsPlaying()) factor *= .4f;
    }
    // The kin bonus is added after the cut to 0.4, so that cut does not shrink it.
    return base * (factor + GetRaceDamageFac(target));
}

// The kin of his team

TeamRace GetTeamRace(const _stRoleInfo& role) {
    std::array<uint, eRaceMax> counts{};
    for (const auto& pet : role.arrPet)
        if (const auto row = IsInBattleTeam(*pet) ? Tables().GetPetData(pet->id) : nullptr; row && row->uRace && Has(counts, row->uRace))
            ++counts[row->uRace];
    const auto most = std::ranges::max_element(counts);
    const eRace race = eRace(most - counts.begin());
    // The largest count is cleared so that the next search finds the second. Three of one kin and
    // two of another give eRaceComp32, three and one eRaceComp3; below three there is no bonus.
    const uint count = std::exchange(*most, 0), second = *std::ranges::max_element(counts);
    if (count < 3) return {};
    if (count >= 5) return {race, eRaceComp5};
    if (count == 4) return {race, eRaceComp4};
    return {race, second == 2 ? eRaceComp32 : eRaceComp3};
}

void IPlayer::OnChangeRace() {
    const TeamRace team = GetTeamRace(*_info);
    // Both must be set before OnStatusesCleared, which reads them to add the new statuses. The old
    // ones are cleared first so that they don't remain beside these.
    _currentRace = team.race, _currentRaceComp = team.comp;
    _roleStatus.ClearAllRaceStatus();
    OnStatusesCleared();
}

void IPlayer::OnStatusesCleared() {
    if (!_currentRace) return;
    for (const uint id : Tables().GetPetConfig().listRaceCompStatusId[_currentRace][_currentRaceComp])
        _roleStatus.AddStatus(id, this, 0, true);
}

}
