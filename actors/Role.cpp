#include "Role.h"
#include "app/Number.h"
#include "data/DataManager.h"

namespace game {

Role::Role() = default;
Role::~Role() = default;

uint Role::CalculateFightValue(const RoleAttr& attr) {
    const auto& score = DataManager::Instance()->GetAttrScore();
    double sum = 0;
    for (uint slot = 0; slot < eRAMax; ++slot) sum += double(slot < eRABASE ? attr.GetVal(slot) : attr.GetPercent(slot)) * score[slot];
    return Whole<uint>(sum);
}

void Role::Destory() { _model->Destroy(); }
void Role::SetAsUIModel(bool) {}
void Role::Update(float dt) { _roleStatus.Update(dt); }
void Role::SetMaxHP(int hp) { _nHp = _maxHP = hp; }
void Role::CalculateMaxHP() {}
int Role::AddHp(int) { return 0; }
void Role::OnDead(bool) { _isDead = true; }
void Role::Revive() { _isDead = _isReady2Destroy = false; }
void Role::AddShield(float) {}
void Role::SetAttackTarget(Ref<Role> target) { _attackTarget = target; }
void Role::OnAttack() {}
void Role::OnSkillAttack() {}
void Role::BeginCountdownBattleTime() {}
uint Role::GetBattleTime() const { return 0; }
int Role::GetSkillUsedCount(uint) const { return 0; }
int Role::GetSkillBreakedCount(uint) const { return 0; }
float Role::GetPhysicDamage(bool) { return 0; }
float Role::GetMagicDamage(bool) { return 0; }
float Role::GetPhysicDamageDPRate(Ref<Role>, float) { return 1; }
float Role::GetMagicDamageDPRate(Ref<Role>, float) { return 1; }
float Role::GetRaceDamageFac(Ref<Role>) { return 0; }
float Role::GetDamageFacByStatus(eStatusType) { return 1; }
bool Role::PreCalculatePhysicDamageDunt() { return false; }
void Role::CheckBloodSuckStatus(int) {}
int Role::OnPhysicDamage(Ref<Role>, bool) { return 0; }
int Role::OnMagicDamage(int) { return 0; }
int Role::CalculatePhysicDamage(Ref<Role>, bool&) { return 0; }
float Role::CalculateMagicDamage(Ref<Role>, float) { return 0; }
float Role::GetStatusDamageAddmon(Ref<Role>) { return 0; }
float Role::GetPhysicDamageDP() const { return 0; }
float Role::GetMagicDamageDP() const { return 0; }
void Role::CheckReflectStatus(int) {}
void Role::OnStatusRepel() {}
void Role::InitHPAndSingBar() {}
void Role::UpdateHealthBar() {}
void Role::ShowPhysicalDamageEffect(int, bool) {}
void Role::ShowMagicalDamageEffect(int, bool) {}
void Role::ShowHPAddedTip(int) {}

}
