#include "IPlayer.h"
#include "PetController.h"
#include "SfxManager.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "engine/physics.h"

namespace game {

static const PetConfig& Config() { return DataManager::Instance()->GetPetConfig(); }
static uint Last(const std::vector<uint>& list) { return list.empty() ? 0 : list.back(); }

Pet::Pet() { _roleType = RT_PET; }
Pet::~Pet() = default;

bool Pet::Create(Shared<_stPet> info) {
    _info = std::move(info);
    _data = DataManager::Instance()->GetPetData(_info->id);
    if (!_data) return false;
    UpdateSkills();
    GetAttr();
    CalculateMaxHP();
    _nHp = _maxHP;
    return true;
}

void Pet::UpdateSkills() {
    const auto update = [this](Owned<Skill>& skill, uint id, uint condition) {
        if (skill ? skill->GetData().id == id : !id) return;
        const bool isCooling = skill && !skill->CanCast();
        if (skill && _castSkill == skill.get()) OnSkillFinished();
        skill.reset(id ? new Skill(*this) : nullptr);
        if (skill && !skill->Create(id, condition)) skill.reset();
        if (skill && isCooling) skill->StartCoolDown();
    };
    update(_activSkill, GetActiveSkillId(), 0);
    update(_soulSkill, GetSoulSkillId(), _data->idSoulSkillCondition);
}

// What it is

Ref<Role> Pet::GetOwner() { return _owner; }
std::string Pet::GetName() const { return _data ? _data->gtName.GetText() : Role::GetName(); }
Ref<Sprite> Pet::GetIcon() const { return _data ? _data->GetIcon() : Role::GetIcon(); }
uint Pet::GetFightValue() const { return _owner ? _owner->GetFightValue() : 0; }

uint Pet::GetActiveSkillId() const { return _data ? _data->idActiveSkillBegin + std::max(GetStars(), 1u) : 0; }
uint Pet::GetSoulSkillId() const { return !_data || !_data->idSoulSkillBegin ? 0 : _data->idSoulSkillBegin + (GetStars() ? _info->ucPVPSoulSkillLev : 1); }

uint Pet::GetGeniusSkillLevel() const { return OfLevel(Config().listGeniusSkillOpenLevel, std::max<uint>(_info->ucFriendlyLev, 1)); }

// What makes it strong

RoleAttr Pet::Part(uint idFun, uint level, uint last, bool bNext) const {
    return bNext && level == last ? RoleAttr{} : DataManager::Instance()->GetAttrFunData(idFun, float(level + bNext));
}
RoleAttr Pet::GetStarAttr(bool bNext) const { return Part(_data->idStarBaseAttrFun, GetStars(), PetConfig::Stars, bNext); }
RoleAttr Pet::GetFriendlyAttr(bool bNext) const { return Part(_data->idFriendlyAttrFun, _info->ucFriendlyLev, Config().uMaxFriendlyLevel, bNext); }

// These three begin with their first level
static bool IsClosed(uint level, bool bNext) { return !level && !bNext; }
RoleAttr Pet::GetGeniusSkillAttr(bool bNext) const {
    const uint level = GetGeniusSkillLevel();
    return IsClosed(level, bNext) ? RoleAttr{} : Part(_data->idGeniusSkillAttrFun, level, Config().uGeniusSkillMaxLevel, bNext);
}
RoleAttr Pet::GetBloodAttr(bool bNext) const {
    return IsClosed(_info->ucBloodFromLev, bNext) ? RoleAttr{} : Part(_data->idBloodAttrFun, _info->ucBloodFromLev, Last(Config().listBloodMaxLevelEveryStars), bNext);
}
RoleAttr Pet::GetVariationAttr(bool bNext) const {
    return IsClosed(_info->ucVariationLev, bNext) ? RoleAttr{} : Part(_data->idVariationAttrFun, _info->ucVariationLev, Last(Config().listVariationMaxLevelEveryStars), bNext);
}

RoleAttr Pet::GetPassiveSkillAttr(bool bNext) const {  // each raises one value
    RoleAttr total;
    for (uint i = 0; i < _info->arrPassiveSkillLev.size(); ++i)
        total.arrVal[i] = DataManager::Instance()->GetAttrFunData(_data->idPassiveSkillAttrFun, float(_info->arrPassiveSkillLev[i] + bNext)).arrVal[i];
    return total;
}

RoleAttr Pet::GetPetBaseAttr() const {
    const DataManager& tables = *DataManager::Instance();
    RoleAttr total;
    total.ucPowerFlag = RoleAttr::POWER_FLAG_ALL;
    total.Equip(tables.GetAttrData(_data->idBaseAttr));
    total.Equip(tables.GetAttrFunData(_data->idLevelBaseAttrFun, _info->usLevel));
    total.Equip(GetStarAttr(false));
    total.Equip(GetFriendlyAttr(false));
    return total;
}

RoleAttr& Pet::GetAttr() {
    _roleAttr.Clear();
    if (!_data) return _roleAttr;
    if (_owner && _owner->IsRobot()) {  // the server packs its values there
        for (uint i = 0; i < _info->arrPassiveSkillBreak.size(); ++i) _roleAttr.arrVal[i] = Limit(int64_t(_info->arrPassiveSkillBreak[i]));
        return _roleAttr;
    }
    _roleAttr.ucPowerFlag = RoleAttr::POWER_FLAG_ALL;
    for (const RoleAttr& part : {GetPetBaseAttr(), GetGeniusSkillAttr(false), GetPassiveSkillAttr(false), GetBloodAttr(false), GetVariationAttr(false)}) _roleAttr.Equip(part);
    return _roleAttr;
}

// Its damage grows with its hero's

float Pet::WithOwner(float own, float owners) const {
    static constexpr uint Kinds[] = {2, 0, 1};  // help, attack, defence: their place among the attributes
    const uint kind = Has(Kinds, _data->uAttackType) ? Kinds[_data->uAttackType] : 2 + GetRace();
    const RoleAttr& attr = _owner->GetAttr();
    return own + (attr.GetVal(ePetAttackTypeDamageAddon + kind) + owners) *
                     (attr.GetPercent(ePetAttackTypeDamageAP + kind) + Config()._fOwnerPercent + Config()._fOwnerPercentLevelAddon * float(_info->usLevel));
}
float Pet::GetPhysicDamage(bool) {
    const float own = Role::GetPhysicDamage(true);
    return _owner && _data ? WithOwner(own, _owner->GetPhysicDamage(false)) : own;
}
float Pet::GetMagicDamage(bool) {
    const float own = Role::GetMagicDamage(true);
    return _owner && _data ? WithOwner(own, _owner->GetMagicDamage(false)) : own;
}
float Pet::GetPhysicDamageDPRate(Ref<Role> target, float damage) {
    return _owner ? _owner->GetPhysicDamageDPRate(target, _owner->GetPhysicDamage(true)) : Role::GetPhysicDamageDPRate(target, damage);
}
float Pet::GetMagicDamageDPRate(Ref<Role> target, float damage) {
    return _owner ? _owner->GetMagicDamageDPRate(target, _owner->GetMagicDamage(true)) : Role::GetMagicDamageDPRate(target, damage);
}
float Pet::GetDamageFac(Ref<Role> target, bool physical) { return _owner ? _owner->GetDamageFac(target, physical) : 1; }

// Its body

static uint LookOf(const _stPet& info) { return std::min<uint>(info.ucSkin, 2); }

void Pet::CreateModel(Ref<SceneObject> parent, Point) {
    if (_data) CreateModelByViewIdx(LookOf(*_info), parent);
}

void Pet::CreateModelByViewIdx(uint view, Ref<SceneObject> parent) {
    _model->Destroy();
    _curViewIdx = view;
    _model = Resources::Load<Template>(At(_data->arrPrefab, view))->Instantiate(parent);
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
    _model->SetActive(false);
    _model->SetTag("Pet");
    SetLayerRecursively(_model, "Pet");
    _physicalCollider = _model->Get<CapsuleCollider>();
    _physicalCollider->SetEnabled(false);
}

bool Pet::UpdateModel() {
    if (!_model || LookOf(*_info) == _curViewIdx) return false;
    CreateModelByViewIdx(LookOf(*_info), _model->Parent());
    return true;
}

void Pet::InitControlInfo() {
    if (!_aiCtrl) return;
    _aiCtrl->SetLevelInfo(_gameManager && !_gameManager->IsInGameCopy() ? _gameManager->CurLevelInfo() : nullptr);
    _aiCtrl->InitAttackInfo({"AttackTrigger"});
}

void Pet::Show(bool show, Point position) {
    if (!_model && show) CreateModel(_gameManager->GetRoot(), position);
    if (!_model) return;
    _model->SetPosition(position);
    _model->SetActive(show);
    _physicalCollider->SetEnabled(show);
}

// Beside its hero

void Pet::Update(float dt) {
    if (_aiCtrl) _aiCtrl->OnUpdate(dt);
    if (_activSkill) _activSkill->Update(dt);
    if (!_soulSkill || !_aiCtrl || !_owner || !_owner->GetAttackTarget()) return;
    if ((!_castSkill || !_aiCtrl->IsSkillState()) && _soulSkill->CanCast() && _soulSkill->StartCast(true)) {
        StartSkillState(_soulSkill.get());
        _castSkill = _soulSkill.get();
    }
    _soulSkill->Update(dt);
}

void Pet::StartMove(float delaySec) {
    if (!_aiCtrl) return;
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
    if (!target) _usedSkillIds.clear(), _brakedSkillIds.clear();
    if (!_aiCtrl) return;
    _aiCtrl->SetTarget(target);
    if (target) _aiCtrl->StartAttack();
}

void Pet::StopAttack() {
    if (!_aiCtrl) return;
    Role::SetAttackTarget({});
    _aiCtrl->SetTarget({});
    if (!_gameManager->IsInGameCopy()) return _aiCtrl->StartMove(true);
    _aiCtrl->SetLevelInfo({});
    _aiCtrl->StartIdle();
}

bool Pet::CheckNewTarget() {
    const Ref<Role> target = _gameManager->GetFarestTargetForPet(this);
    if (!target) return false;
    Role::SetAttackTarget(target);  // or its next blows would fall on the dead
    _aiCtrl->SetTarget(target);
    return true;
}

void Pet::OnAttack() {
    if (_attackTarget) {
        _attackTarget->OnPhysicDamage(this, false);
        SfxManager::Play("hit", this, {_attackTarget});
    }
    if (!_attackTarget || _attackTarget->IsDead()) CheckNewTarget();
}

void Pet::EnterXPMode(bool enable) {
    if (!_aiCtrl) return;
    _aiCtrl->OnStatusChangeMoveSpeed(enable, 1.5f);
    _aiCtrl->OnStatusChangeAttackSpeed(enable, 1.5f);
}

// Its skills

bool Pet::UseSkill() {
    if (!CanUseSkill() || !_activSkill->StartCast(false)) return false;
    _castSkill = _activSkill.get();
    SaveUsedSkillId(_castSkill->GetData().id);
    return true;
}

void Pet::StartSkillState(Ref<Skill> skill) {
    if (!_aiCtrl) return;
    _aiCtrl->StartSkill();
    if (skill && skill->GetData().uCastType == eSkillCastContinue) _aiCtrl->StopSkillAfterSec(skill->SkillLiveTime());
}

void Pet::OnSkillAttack() {
    Role::OnSkillAttack();
    if (_castSkill) _castSkill->CastSKillResult();
}

void Pet::OnSkillFinished() {
    if (isSoulSkillNow()) _soulSkill->CastSKillResult();
    else if (_castSkill) _castSkill->StopCast();
    _castSkill = {};
}

void Pet::TriggerSingSkillAnim(const std::string&) {
    if (_aiCtrl) _aiCtrl->TriggerAnimation("SkillLoop");
}
void Pet::TriggerNormalSkillAnim(const std::string&) {
    if (_aiCtrl) _aiCtrl->TriggerAnimation("SkillTrigger");
}

}
