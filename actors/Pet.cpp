/*
 * Runs a companion from its record and table row. Create ties it to its hero and makes its skills;
 * the body comes later, when Show first needs it. From then on Update drives the controller and
 * the skills, and the clips report back through OnAttack, OnSkillAttack and the controller's
 * StopSkill. _castSkill is the shared state of all casting: it points to one of the two owned
 * skills and has to be cleared before that skill goes. Damage and its rates lean on the hero's
 * values.
 */
#include "IPlayer.h"
#include "PetController.h"
#include "SfxManager.h"
#include "Strength.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "engine/physics.h"

namespace game {

static const PetConfig& Config() { return Tables().GetPetConfig(); }

Pet::Pet() { _roleType = RT_PET; }
Pet::~Pet() = default;

bool Pet::Create(Ref<IPlayer> owner, Shared<_stPet> info) {
    _owner = owner;
    _gameManager = owner->GetGameManager();
    _info = std::move(info);
    _data = Tables().GetPetData(_info->id);
    // UpdateSkills reads the row without a check, so a missing one has to end it here.
    if (!_data) return false;
    UpdateSkills();
    GetAttr();
    CalculateMaxHP();
    _nHp = _maxHP;
    return true;
}

void Pet::UpdateSkills() {
    const auto update = [this](Owned<Skill>& skill, uint id, uint condition) {
        // A skill that already has the wanted id stays as it is, and so does its cooldown; if none
        // is held and none is wanted, nothing happens.
        if (skill ? skill->GetData().id == id : !id) return;
        // If the old skill couldn't be cast, the new one begins with a cooldown, so the exchange
        // doesn't make it ready at once.
        const bool isCooling = skill && !skill->CanCast();
        // _castSkill points into the skill that reset is about to destroy, so the cast ends first.
        if (skill && _castSkill == skill.get()) OnSkillFinished();
        skill.reset(id ? new Skill(*this) : nullptr);
        // One that can't be created is dropped, so the others need to ask only whether there is a
        // skill.
        if (skill && !skill->Create(id, condition)) skill.reset();
        if (skill && isCooling) skill->StartCoolDown();
    };
    update(_activSkill, GetActiveSkillId(), 0);
    update(_soulSkill, GetSoulSkillId(*_info), _data->idSoulSkillCondition);
}

// What it is

Ref<Role> Pet::GetOwner() { return _owner; }
std::string Pet::GetName() const { return _data ? _data->gtName.GetText() : Role::GetName(); }
Ref<Sprite> Pet::GetIcon() const { return _data ? _data->GetIcon() : Role::GetIcon(); }
uint Pet::GetFightValue() const { return _owner ? _owner->GetFightValue() : 0; }

// The ids follow the stars: with a begin of 100, three stars give 103, and no stars count as one.
uint Pet::GetActiveSkillId() const { return _data ? _data->idActiveSkillBegin + std::max(GetStars(), 1u) : 0; }

// What it fights with

RoleAttr& Pet::GetAttr() {
    // A robot's companion gets nothing from the growth tables; its set starts empty and is filled
    // from the record alone. As the set is rebuilt here, changes made through the returned
    // reference last only until the next call.
    const bool isRobots = _owner && _owner->IsRobot();
    _roleAttr = isRobots ? RoleAttr() : GetPetAttr(*_info);
    // The server packs its values there.
    for (uint i = 0; isRobots && i < _info->arrPassiveSkillBreak.size(); ++i)
        _roleAttr.arrVal[i] = Limit(int64_t(_info->arrPassiveSkillBreak[i]));
    return _roleAttr;
}

// Its damage grows with its hero's

float Pet::WithOwner(float own, float owners) const {
    static constexpr uint Kinds[] = {2, 0, 1};  // help, attack, defence: their place among the attributes
    // Attack types 0, 1 and 2 go to places 2, 0 and 1; any other type takes the place of its race,
    // behind them.
    const uint kind = Has(Kinds, _data->uAttackType) ? Kinds[_data->uAttackType] : 2 + GetRace();
    const RoleAttr& attr = _owner->GetAttr();
    // With 100 of its own, an addon of 50, 1000 of its hero's and percents that sum up to 0.4, the
    // result is 100 + 1050 * 0.4 = 520.
    return own + (attr.GetVal(ePetAttackTypeDamageAddon + kind) + owners) *
                     (attr.GetPercent(ePetAttackTypeDamageAP + kind) + Config()._fOwnerPercent +
                         Config()._fOwnerPercentLevelAddon * float(_info->usLevel));
}
// The argument is ignored: its own part is asked for with true and its hero's with false. Without
// a hero its own part is all.
float Pet::GetPhysicDamage(bool) {
    const float own = Role::GetPhysicDamage(true);
    return _owner && _data ? WithOwner(own, _owner->GetPhysicDamage(false)) : own;
}
float Pet::GetMagicDamage(bool) {
    const float own = Role::GetMagicDamage(true);
    return _owner && _data ? WithOwner(own, _owner->GetMagicDamage(false)) : own;
}
// The rate is reckoned from its hero's damage; the damage passed in counts only when there is no
// hero.
float Pet::GetPhysicDamageDPRate(Ref<Role> target, float damage) {
    return _owner ? _owner->GetPhysicDamageDPRate(target, _owner->GetPhysicDamage(true)) : Role::GetPhysicDamageDPRate(target, damage);
}
float Pet::GetMagicDamageDPRate(Ref<Role> target, float damage) {
    return _owner ? _owner->GetMagicDamageDPRate(target, _owner->GetMagicDamage(true)) : Role::GetMagicDamageDPRate(target, damage);
}
float Pet::GetDamageFac(Ref<Role> target, bool physical) { return _owner ? _owner->GetDamageFac(target, physical) : 1; }

// Its body

static uint LookOf(const _stPet& info) { return std::min<uint>(info.ucSkin, 2); }

void Pet::CreateModel(Ref<SceneObject> parent) {
    _model->Destroy();
    // Kept so that UpdateModel can tell later whether the skin in the record has changed.
    _curViewIdx = LookOf(*_info);
    _model = Resources::Load<Template>(At(_data->arrPrefab, _curViewIdx))->Instantiate(parent);
    if (!_model) return;
    _aiCtrl = _model->Get<PetController>();
    if (!_aiCtrl) _aiCtrl = _model->Add<PetController>();
    _aiCtrl->SetRole(this);
    _aiCtrl->_moveUpdInteval = .8f;
    _aiCtrl->_attackRange = 6;
    if (_data->fMoveSpeedFac > 0) _aiCtrl->SetMoveAnimSpeed(_data->fMoveSpeedFac);
    _roleHeight = _aiCtrl->GetRoleHeight();
    _roleRadius = _aiCtrl->GetRoleRadius();
    InitControlInfo();
    // Hidden and with its collider off until Show turns on both.
    _model->SetActive(false);
    _model->SetTag("Pet");
    SetLayerRecursively(_model, "Pet");
    _physicalCollider = _model->Get<CapsuleCollider>();
    _physicalCollider->SetEnabled(false);
}

bool Pet::UpdateModel() {
    // Without a body there is nothing to exchange: Show builds it with the look of that moment.
    if (!_model || LookOf(*_info) == _curViewIdx) return false;
    CreateModel(_model->Parent());
    return true;
}

void Pet::InitControlInfo() {
    if (!_aiCtrl) return;
    // In a copy map the controller gets no level info, only the distance to the side.
    _aiCtrl->SetLevelInfo(_gameManager && !_gameManager->IsInGameCopy() ? _gameManager->CurLevelInfo() : nullptr, _right);
    _aiCtrl->InitAttackInfo({"AttackTrigger"});
}

void Pet::Show(bool show, Point position) {
    // The first show builds the body; hiding one that was never built does nothing.
    if (!_model && show) CreateModel(_gameManager->GetRoot());
    if (!_model) return;
    _model->SetPosition(position);
    _model->SetActive(show);
    _physicalCollider->SetEnabled(show);
    if (!show) OnSkillFinished(), _aiCtrl->Rest();  // no clip will tell how its skill ends
}

// Beside its hero

void Pet::Update(float dt) {
    if (_aiCtrl) _aiCtrl->OnUpdate(dt);
    if (_activSkill) _activSkill->Update(dt);
    // Without a target of its hero the soul skill is neither cast nor updated, while the active
    // one above is updated regardless.
    if (!_soulSkill || !_aiCtrl || !_owner || !_owner->GetAttackTarget()) return;
    // A skill left in _castSkill blocks this one only while the controller is still in its skill
    // state.
    if ((!_castSkill || !_aiCtrl->IsSkillState()) && _soulSkill->CanCast() && _soulSkill->StartCast(true)) {
        StartSkillState(_soulSkill.get());
        _castSkill = _soulSkill.get();
    }
    _soulSkill->Update(dt);
}

void Pet::StartMove(float delaySec) {
    if (!_aiCtrl) return;
    // Waypoint and speed are its hero's at the time of the call, not at the end of the delay.
    _aiCtrl->SetWaypointIndex(_owner->GetCurWaypointIdx());
    _aiCtrl->SetSpeed(_owner->GetCurMoveSpeed());
    _aiCtrl->DelayStartMove(delaySec);
}
void Pet::StopMove() {
    if (_aiCtrl) _aiCtrl->StartIdle();
}

void Pet::Ready2Attack() {
    const Ref<Role> target = _aiCtrl ? _gameManager->GetFarestTargetForPet(this) : nullptr;
    if (!target) return;
    SetAttackTarget(target);
    _aiCtrl->SetWaypointIndex(_owner->GetCurWaypointIdx());
}

void Pet::SetAttackTarget(Ref<Role> target) {
    Role::SetAttackTarget(target);
    // The end of a fight forgets which skills were used in it.
    if (!target) _usedSkillIds.clear(), _brakedSkillIds.clear();
    if (!_aiCtrl) return;
    _aiCtrl->SetTarget(target);
    if (target) _aiCtrl->StartAttack();
}

void Pet::StopAttack() {
    if (!_aiCtrl) return;
    // Role's version is called directly, past the override and its clearing of the skill lists.
    Role::SetAttackTarget({});
    _aiCtrl->SetTarget({});
    // Outside a copy map it walks on; inside one it gives up its level info and stands.
    if (!_gameManager->IsInGameCopy()) return _aiCtrl->StartMove(true);
    _aiCtrl->SetLevelInfo({});
    _aiCtrl->StartIdle();
}

bool Pet::CheckNewTarget() {
    const Ref<Role> target = _gameManager->GetFarestTargetForPet(this);
    if (!target) return false;
    // Role's version again, as the override would start the attack afresh.
    Role::SetAttackTarget(target);  // or its next blows would fall on the dead
    _aiCtrl->SetTarget(target);
    return true;
}

void Pet::OnAttack() {
    if (_attackTarget) {
        _attackTarget->OnPhysicDamage(this, false);
        SfxManager::Play("hit", this, {_attackTarget});
    }
    // The blow above may have killed the target, so the next one is sought at once.
    if (!_attackTarget || _attackTarget->IsDead()) CheckNewTarget();
}

void Pet::EnterXPMode(bool enable) {
    if (!_aiCtrl) return;
    _aiCtrl->OnStatusChangeMoveSpeed(enable, 1.5f);
    _aiCtrl->OnStatusChangeAttackSpeed(enable, 1.5f);
}

// Its skills

bool Pet::UseSkill() {
    // This only begins the cast; the body enters its skill state through StartSkill, which is a
    // separate call.
    if (!CanUseSkill() || !_activSkill->StartCast(false)) return false;
    _castSkill = _activSkill.get();
    SaveUsedSkillId(_castSkill->GetData().id);
    return true;
}

void Pet::StartSkillState(Ref<Skill> skill) {
    if (!_aiCtrl) return;
    _aiCtrl->StartSkill();
    // A continued skill is also ended by a timer, which leads to the same OnSkillFinish that the
    // clips call.
    if (skill && skill->GetData().uCastType == eSkillCastContinue) _aiCtrl->StopSkillAfterSec(skill->SkillLiveTime());
}

void Pet::OnSkillAttack() {
    Role::OnSkillAttack();
    // A clip can still report its blow after the cast was stopped, hence the check.
    if (_castSkill) _castSkill->CastSKillResult();
}

// Harmless to call twice, since the first call clears _castSkill; both Show and the controller end
// skills through it.
void Pet::OnSkillFinished() {
    if (_castSkill) _castSkill->StopCast();
    _castSkill = {};
}

// The name passed in is ignored here and below: the bodies know two fixed triggers, one for each
// way to cast.
void Pet::TriggerSingSkillAnim(const std::string&) {
    if (_aiCtrl) _aiCtrl->TriggerAnimation("SkillLoop");
}
void Pet::TriggerNormalSkillAnim(const std::string&) {
    if (_aiCtrl) _aiCtrl->TriggerAnimation("SkillTrigger");
}

}
