/*
 * Keeps the statuses on an actor: lets them in, stacks them, ages them and has them soften hits.
 * AddStatus either tops up a living status of the same id or puts a new one on the list; Update
 * later takes out those that have died, so a dead one can still be listed for a while. _kinds
 * holds a bit for each type on the list and _effects one visual for each prefab, so both have to
 * follow when the list changes. ClearAllStatus is the one way out that does not wait for Update.
 */
#include "GameTipManager.h"
#include "Monster.h"
#include "SfxManager.h"
#include "app/Number.h"
#include "data/AISkillData.h"
#include "data/DataManager.h"
#include "data/PetConfig.h"

namespace game {

// What may come upon the carrier

bool RoleStatus::Refuses(const StatusData& row) {
    if (StatusData::isBuff(row.uType)) return false;
    if (HasStatus(eStatusInvincible, eStatusImmuneAll)) return true;
    // Immunity to debuffs does not cover stun, palsy and repel; those are held off by the control
    // immunities below, and repel and stun also by one of their own.
    if (row.uType != eStatusStun && row.uType != eStatusPalsy && row.uType != eStatusRepel) return HasStatus(eStatusImmuneDebuffer);
    if (HasStatus(eStatusImmuneControl, eStatusRollNoCtrl) || (row.uType == eStatusRepel && HasStatus(eStatusImmuneRepel)) ||
        (row.uType == eStatusStun && HasStatus(eStatusImmuneStun)))
        return true;
    const Ref<Monster> monster = Ref<Role>(&_owner).As<Monster>();
    return monster && monster->CanSkillImmuneCtrlStatus();  // last, since it may suspend the skill
}

void RoleStatus::ShowTip(const StatusData& row) {
    const Ref<SceneObject> model = _owner.transform();
    if (!model || !StatusData::isNotSkillRuneBuff(row.uType)) return;
    GameTipManager::ShowStatusTip(model->Position() + model->Up() * (_owner.GetRoleHeight() + 1), row.GetIcon(), row.gtName.GetText());
}

void RoleStatus::AddStatus(uint id, Ref<Role> source, float skillDamage, bool isBornStatus) {
    const auto row = Tables().GetStatusData(id);
    if (!row || Refuses(*row)) return;
    if (!isBornStatus) {
        ShowTip(*row);
        AddStatusGainCount(row->uType, uint(std::max(row->nInitCount, 0)));
    }
    // A dead status of this id may still wait for removal; it is passed over, and a fresh one is
    // made beside it.
    const auto found = std::ranges::find_if(_listStatus, [&](auto& one) { return one->GetData().id == id && !one->IsDead(); });
    Ref<Status> status = found == _listStatus.end() ? nullptr : found->get();
    if (status) {
        // Layers only fill up to the maximum: with 4 of 5 and 3 to add, 1 is added. At the maximum
        // none is, but the time still starts again.
        status->AddOverlayNum(std::clamp(row->nLayerMax - status->GetOverlayNum(), 0, std::max(row->nInitCount, 0)));
        status->ResetLiftTime(row->fContinueSecond);
    } else {
        Owned<Status> added(new Status(_owner, isBornStatus));
        status = added.get();
        added->Create(id);
        added->SetSource(source);
        _listStatus.push_back(std::move(added));
        _kinds |= Bit(row->uType);
        ShowEffects();
    }
    // The latest damage counts for a topped-up status too, though its source stays the first one.
    status->SetSkillDamage(skillDamage);
    if (row->idAttr) _owner.SetAttrNeedCalculate();
    if (row->uType == eStatusStun) {
        BreakStatus(eStatusRemoveByStun, float(row->nInitCount));
        if (const Ref<Monster> monster = Ref<Role>(&_owner).As<Monster>()) monster->BreakAISkill(eSkillBreakByStun, row->nInitCount);
    } else if (row->nLayerMax > 1) {
        // Passes the layers reached after this addition, not the number added.
        BreakStatus(eStatusRemoveByOverlap, float(status->GetOverlayNum()));
    }
}

// Time

void RoleStatus::Update(float dt) {
    bool isAttrChanged = false, isTakenOut = false;
    int steps = 0;
    for (size_t i = 0; i < _listStatus.size();) {
        // Each pass updates one status, so beyond 100 the rest get no time in this frame.
        if (++steps > 100) {
            Log::Error("RoleStatus DeadLoop");
            break;
        }
        Status* const status = _listStatus[i].get();
        const size_t count = _listStatus.size();
        status->Update(dt);
        // An update may add statuses or clear them all, this one included, so the size is compared
        // before the pointer is used again.
        if (_listStatus.size() != count) break;  // the others wait for the next frame
        if (!status->IsDead()) {
            ++i;
            continue;
        }
        status->Destroy();
        // Destroy may change the list as well, so the slot is erased only if it still holds this
        // status. Either way the index stays, as another status may now be in that slot.
        if (!Has(_listStatus, i) || _listStatus[i].get() != status) continue;
        isAttrChanged |= status->GetData().idAttr != 0;
        isTakenOut = true;
        _listStatus.erase(_listStatus.begin() + i);
    }
    if (isTakenOut) CountKinds();
    if (isAttrChanged) _owner.SetAttrNeedCalculate();
}

void RoleStatus::CountKinds() {
    // Counted afresh, because two statuses can share a type and the bit must stay until the last
    // of them is gone.
    _kinds = 0;
    for (const auto& status : _listStatus) _kinds |= Bit(status->GetData().uType);
    ShowEffects();
}

void RoleStatus::ShowEffects() {
    if (!_owner.transform()) return;
    // First drops the visuals that no listed status uses, then adds the missing ones. Statuses
    // with the same prefab share one visual, which stays until the last of them leaves; a dead
    // actor shows none.
    std::erase_if(_effects, [this](auto& effect) {
        const bool isOver =
            _owner.IsDead() || std::ranges::none_of(_listStatus, [&](auto& status) { return status->GetData().szPrefab == effect.first; });
        if (isOver) effect.second->Destroy();
        return isOver;
    });
    for (const auto& status : _listStatus) {
        const TableText prefab = status->GetData().szPrefab;
        if (prefab.empty() || _owner.IsDead()) continue;
        Ref<SceneObject>& effect = _effects[prefab];
        if (!effect) effect = Resources::Load<Template>(prefab)->Instantiate(_owner.transform());
    }
}

// What they take of a hit

int RoleStatus::AbsorbByLayers(eStatusType type, int damage) {
    // Each status of the type gets what the one before it let through, in list order, until
    // nothing is left.
    for (size_t i = 0; i < _listStatus.size() && damage > 0; ++i)
        if (_listStatus[i]->GetData().uType == type) damage = _listStatus[i]->CostEffectValue(damage);
    return damage;
}

int RoleStatus::OnDecHp(int hp, bool fromPhysical) {
    if (HasStatus(eStatusInvincible, eStatusSeniorReflect, eStatusHolyShield, eStatusDanceBrave)) return 0;
    // Doubled before the shields, so they have to absorb the greater hit. The sum is done in 64
    // bits, since an int above 1073741823 would overflow.
    if (HasStatus(eStatusRageDamage)) hp = Limit(int64_t(hp) * 2);
    if (HasStatus(eStatusBaseAttrDamageWithTheShieldByHpPercentWhoMake, eStatusBaseAttrCreateShieldWithShieldBomb)) {
        for (size_t i = 0; i < _listStatus.size() && hp > 0; ++i) {
            const uint type = _listStatus[i]->GetData().uType;
            if (type == eStatusBaseAttrDamageWithTheShieldByHpPercentWhoMake || type == eStatusBaseAttrCreateShieldWithShieldBomb)
                hp = _listStatus[i]->OnDecHp(hp);
        }
    }
    if (HasStatus(eStatusShield)) {
        const int rest = AbsorbByLayers(eStatusShield, hp);
        // Shows the absorbed part as a negative number: a hit of 100 with 30 left shows -70.
        if (rest < hp) fromPhysical ? _owner.ShowPhysicalDamageEffect(rest - hp, false) : _owner.ShowMagicalDamageEffect(rest - hp, false);
        // Only a hit stopped completely makes the sound; one that was already 0 on arrival does
        // not.
        if (hp > 0 && !rest) SfxManager::Play("block", &_owner);
        hp = rest;
    }
    if (HasStatus(eStatusRageShield)) hp = AbsorbByLayers(eStatusRageShield, hp);
    const float share = GetGreatestEffect(eStatusSuckupDamage);
    // Only the strongest such status counts, they do not add up, and a share outside 0 to 1 is
    // ignored.
    if (share > 0 && share <= 1) hp = WithoutShare(hp, share);
    return std::max(hp, 0);
}

// When they go

void RoleStatus::BreakStatus(eStatusRemoveType type, float value) {
    for (size_t i = 0; i < _listStatus.size(); ++i)
        if (!_listStatus[i]->IsDead()) _listStatus[i]->CheckRemoveCondition(type, value);
}

// Takes buffs when isGood is true and debuffs otherwise. Each status is only asked, with its
// remove condition, whereas End below does not ask.
void RoleStatus::Strip(bool isGood) {
    for (size_t i = 0; i < _listStatus.size(); ++i)
        if (!_listStatus[i]->IsDead() && StatusData::isBuff(_listStatus[i]->GetData().uType) == isGood)
            _listStatus[i]->CheckRemoveCondition(eStatusRemoveByDisperseOrPurify, 1);
}

template <class Fits> void RoleStatus::End(Fits fits) {
    // Only the layers are set to 0. Nothing is erased here, so the walk over the list stays valid
    // and Update does the removal.
    for (const auto& status : _listStatus)
        if (fits(*status)) status->SetOverlayNum(0);
}

void RoleStatus::RemoveStatusById(uint id) {
    End([id](const Status& s) { return s.GetData().id == id; });
}
void RoleStatus::ClearAllBadStatus() {
    End([](const Status& s) { return !StatusData::isBuff(s.GetData().uType); });
}
void RoleStatus::ClearAllGoodStatus() {
    // Good statuses the actor was born with stay; ClearAllBadStatus makes no such exception.
    End([](const Status& s) { return StatusData::isBuff(s.GetData().uType) && !s.IsBornStatus(); });
}
void RoleStatus::ClearAllRaceStatus() {
    const auto& races = Tables().GetPetConfig().listRaceCompStatusId;
    End([&](const Status& s) {
        return std::ranges::any_of(races, [&](auto& ofRace) {
            return std::ranges::any_of(ofRace, [&](auto& ids) { return std::ranges::find(ids, s.GetData().id) != ids.end(); });
        });
    });
}

void RoleStatus::ClearAllStatus() {
    for (size_t i = 0; i < _listStatus.size(); ++i) {
        // Noted before the list is emptied, since afterwards nobody knows which statuses carried
        // attributes.
        if (_listStatus[i]->GetData().idAttr) _owner.SetAttrNeedCalculate();
        _listStatus[i]->Destroy();
    }
    _listStatus.clear();
    CountKinds();
    _dicStatusGainNum.clear();
    _dicStatusLostNum.clear();
    // Comes last, because statuses that the actor puts back here would otherwise be wiped along
    // with their counts.
    _owner.OnStatusesCleared();
}

// Lookups

Ref<Status> RoleStatus::GetStatusByType(eStatusType type) const {
    if (!HasStatus(type)) return {};
    // Answers the first of the type in list order, even if it is dead and still waiting for
    // removal.
    const auto found = std::ranges::find_if(_listStatus, [type](auto& status) { return status->GetData().uType == type; });
    return found == _listStatus.end() ? nullptr : found->get();
}

Ref<Status> RoleStatus::GetStatusById(uint id) const {
    const auto found = std::ranges::find_if(_listStatus, [id](auto& status) { return status->GetData().id == id; });
    return found == _listStatus.end() ? nullptr : found->get();
}

float RoleStatus::GetGreatestEffect(eStatusType type) const {
    // Starting at 0 means that no status, or only negative effects, gives 0. Layers are not
    // counted in, just the value from the table.
    float most = 0;
    if (HasStatus(type))
        for (const auto& status : _listStatus)
            if (status->GetData().uType == type) most = std::max(most, status->GetData().fEffectData);
    return most;
}

static uint CountOf(const std::map<uint, uint>& counts, uint type) {
    // Uses find, as indexing would add an entry for each type asked about; a type never counted
    // gives 0.
    const auto found = counts.find(type);
    return found == counts.end() ? 0 : found->second;
}
uint RoleStatus::GetStatusGainCount(uint type) const { return CountOf(_dicStatusGainNum, type); }
uint RoleStatus::GetStatusLostCount(uint type) const { return CountOf(_dicStatusLostNum, type); }

}
