/*
 * Keeps the life, shield and hit counts of a fighter and works out what blows cost. The victim's
 * OnPhysicDamage asks the attacker for damage and rates, passes the result through its own
 * statuses and ends in AddHp, where life changes and death is noticed; CountHit then tells the
 * statuses. The attacker must have called PreCalculatePhysicDamageDunt before, as the victim reads
 * its result. Losses are negative in AddHp and in what the damage methods return.
 */
#include "GameTipManager.h"
#include "HealthBar.h"
#include "Player.h"
#include "SfxManager.h"
#include "app/GameApplication.h"
#include "app/Number.h"
#include "data/AISkillData.h"
#include "data/DataManager.h"
#include "data/PetConfig.h"
#include "net/ServerClock.h"
#include <algorithm>

namespace game {

Role::Role() = default;
Role::~Role() = default;

// Its life

void Role::Update(float dt) { _roleStatus.Update(dt); }

void Role::Destory() { _model->Destroy(); }

void Role::SetMaxHP(int hp) { _nHp = _maxHP = hp; }

void Role::CalculateMaxHP() {
    _maxHP = Whole(GetAttrValue(eRAHP) * (1 + GetAttrPercent(eRAHPAP)));
    _nHp = std::min(_nHp, _maxHP);  // or the next healing would take the rest away
}

// Returns what really changed, not what was asked: a loss of 50 with 30 life left gives -30, and
// healing by 20 at 90 of 100 gives 10. The dead get 0.
int Role::AddHp(int hp) {
    if (_isDead) return 0;
    if (hp > 0) {
        if (_roleStatus.HasStatus(eStatusBleeding) || _roleStatus.HasStatus(eStatusInvincibleBlood)) return 0;
        // The share is held at 1, so that the status can cancel healing but not turn it into harm.
        if (_roleStatus.HasStatus(eStatusHpEffectDec))
            hp = WithoutShare(hp, std::min(_roleStatus.GetGreatestEffect(eStatusHpEffectDec), 1.f));
    }
    const int before = _nHp;
    // Added in 64 bits, because life and a large change could exceed an int. The upper bound is
    // kept from going below 0, which clamp doesn't allow.
    const int after = int(std::clamp<int64_t>(int64_t(before) + hp, 0, std::max(_maxHP, 0)));
    _nHp = after;
    if (!after && before > 0) OnDead(false);
    UpdateHealthBar();
    return after - before;
}

void Role::OnDead(bool) {
    _nHp = 0;
    _isDead = true;
    _roleStatus.ShowEffects();
    SetAttackTarget({});
}

// Life isn't filled here. The caller can do it with AddHp afterwards, which refuses as long as
// _isDead is set.
void Role::Revive() {
    _isDead = _isReady2Destroy = false;
    ResetBattleTime();
    _uNormalAttackCount = 0;
    _roleStatus.ClearAllStatus();
}

void Role::AddShield(float value) {
    // The maximum grows with each gain and not with losses, so the bar can show a share: 100
    // gained and 40 lost give 60 of 100, and 50 more give 110 of 150.
    if (value > 0) _maxShieldVal += value;
    _curShieldVal = std::max(_curShieldVal + value, 0.f);
    UpdateHealthBar();
}

void Role::ClearShield() {
    _curShieldVal = _maxShieldVal = 0;
    UpdateHealthBar();
}

// Fighting

void Role::SetAttackTarget(Ref<Role> target) {
    _attackTarget = target;
    _bFightingStatus = bool(target);
    // The first blow at a new target needs no waiting.
    if (target) _fNextPhysicAttackLeaveTimeSecond = 0;
    else _uBeAttackCount = 0;
}

void Role::OnAttack() { _roleStatus.BreakStatus(eStatusRemoveByAttackNum, 1); }
void Role::OnSkillAttack() { _roleStatus.BreakStatus(eStatusRemoveByAttackNum, 1); }

void Role::BeginCountdownBattleTime() { _uBattleStartTime = ServerClock::Instance().GetServerTime(); }
uint Role::GetBattleTime() const {
    const uint now = ServerClock::Instance().GetServerTime();
    // If the server's clock stands before the start, the difference is 0 instead of wrapping round
    // to a huge unsigned number.
    return _uBattleStartTime ? now - std::min(now, _uBattleStartTime) : 0;
}

static int Count(const std::map<uint, int>& counts, uint id) {
    const auto found = counts.find(id);
    return found == counts.end() ? 0 : found->second;
}
int Role::GetSkillUsedCount(uint id) const { return Count(_usedSkillIds, id); }
int Role::GetSkillBreakedCount(uint id) const { return Count(_brakedSkillIds, id); }

// What it deals. All of it is counted in single precision, as the server does.

float Role::GetPhysicDamage(bool bStatusAddon) {
    // The percentages are added before they multiply: 0.1, 0.2 and 0.3 make 1.6 times the attack.
    // The statuses below multiply one after the other.
    const float damage = GetAttrValue(eRAPhysicAttack) *
                         (1 + GetAttrPercent(eRAPhysicAttackAP) + GetAttrPercent(eRAPhysicDamageAP) + GetAttrPercent(eRADamageAP));
    if (!bStatusAddon) return damage;
    return damage * GetDamageFacByStatus(eStatusRage) * GetDamageFacByStatus(eStatusCloneCurse) * GetDamageFacByStatus(eStatusRageDamage);
}

float Role::GetMagicDamage(bool bStatusAddon) {
    const float damage = GetAttrValue(eRAMagicAttack) *
                         (1 + GetAttrPercent(eRAMagicAttackAP) + GetAttrPercent(eRAMagicDamageAP) + GetAttrPercent(eRADamageAP));
    return bStatusAddon ? damage * GetDamageFacByStatus(eStatusRage) : damage;
}

float Role::GetDamageFacByStatus(eStatusType type) const {
    const Ref<Status> status = _roleStatus.GetStatusByType(type);
    // An effect of 0.5 gives 1.5; without the status the factor is 1 and changes nothing.
    return status ? 1 + status->GetEffect() : 1;
}

float Role::GetPhysicDamageDP() const {
    return GetAttrValue(eRAPhysicDefense) *
           (1 + GetAttrPercent(eRAPhysicDefenseAP) + GetAttrPercent(eRAPhysicDamageDP) + GetAttrPercent(eRADamageDP));
}
float Role::GetMagicDamageDP() const {
    return GetAttrValue(eRAMagicDefense) *
           (1 + GetAttrPercent(eRAMagicDefenseAP) + GetAttrPercent(eRAMagicDamageDP) + GetAttrPercent(eRADamageDP));
}

float Role::GetPhysicDamageDPRate(Ref<Role> target, float damage) {
    if (!target || damage < 1) return 1;
    // The result is a share that the caller multiplies with the damage again. 1000 against a
    // defence of 300 is 20 + 700, so 0.72; against 2000 it is 20 + 1, so 0.021. Some damage thus
    // gets through each defence. Damage below 1 has left above, so the division can't meet 0.
    return std::max(damage / 50 + std::max(damage - target->GetPhysicDamageDP(), 1.f), 0.f) / damage;
}
float Role::GetMagicDamageDPRate(Ref<Role> target, float damage) {
    if (!target || damage < 1) return 1;
    // As above, but with a thirtieth and rounded before the division: 100 against 70 is 33.33, so
    // 33 and a share of 0.33.
    return std::max(float(HalfToEven(damage / 30 + std::max(damage - target->GetMagicDamageDP(), 1.f))), 0.f) / damage;
}

float Role::GetRaceDamageFac(Ref<Role> target) {
    if (!target || !IsRaceBeating(GetRace(), target->GetRace())) return 0;
    const PetConfig& pets = Tables().GetPetConfig();
    return _roleType == RT_MONSTER ? pets.fMonsterRepressFac : At(pets.arrPlayerRepressFac, GetRaceComp());
}

bool Role::PreCalculatePhysicDamageDunt() {
    // A rate of 0.25 becomes 25 and wins against a draw below it; a rate of 0 can't win. The
    // result is kept for the blow that follows.
    return _isAttackDunt = GetAttrPercent(eRADuntRate) * 100 > float(GameApplication::GetRandom().Range(0, 100));
}

void Role::CheckBloodSuckStatus(int damage) {
    float blood = 0;
    const auto add = [&](eStatusType type, int64_t amount) {
        const Ref<Status> status = _roleStatus.GetStatusByType(type);
        if (status) blood += status->GetData().fEffectData * float(amount * status->GetOverlayNum());
    };
    // Damage comes in as a negative change of life. A loss of 200 with an effect of 0.1 and two
    // layers gives back 40.
    if (damage < 0) {
        add(eStatusSuckBloodByDamage, -int64_t(damage));
        add(eStatusRageSuckBlood, -int64_t(damage));
    }
    // Counts from the full life of the attacker, so it heals even if the blow took nothing.
    add(eStatusSuckBloodByAttack, _maxHP);
    if (blood > 0) ShowHPAddedTip(AddHp(Whole(blood)));
}

// What it takes

float Role::GetStatusDamageAddmon(Ref<Role> from) const {
    if (!from || !_roleStatus.HasStatus(eStatusInvincibleCut)) return 0;
    const float life = float(_nHp) / float(_maxHP);
    float most = 0;
    for (uint i = 0; i < _roleStatus.GetStatusAmount(); ++i) {
        const StatusData& status = _roleStatus.GetStatusByIdx(i)->GetData();
        // The status works while life is at or below its threshold: 0.3 covers 25 of 100. If
        // several apply, the greatest counts and they aren't added. The result is a factor for the
        // damage, and 0 means none.
        if (status.uType == eStatusInvincibleCut && status.fEffectData >= life) most = std::max(most, status.fBaseAttrPercent);
    }
    return most;
}

int Role::CalculatePhysicDamage(Ref<Role> from, bool& isDunt) {
    float damage = from->GetPhysicDamage(true);
    isDunt = from->IsAttackDunt();
    // Raised before the defence is taken off, which makes more than half as much again: against a
    // defence of 50, a damage of 100 gives 2 + 50 = 52, but 150 gives 3 + 100 = 103.
    if (isDunt) damage *= 1.5f;
    damage = damage * from->GetPhysicDamageDPRate(this, damage) * from->GetDamageFac(this, true);
    if (const float addon = GetStatusDamageAddmon(from)) damage *= addon;
    return Whole(damage);
}

float Role::CalculateMagicDamage(Ref<Role> from, float damage) {
    damage = damage * from->GetMagicDamageDPRate(this, damage) * from->GetDamageFac(this, false);
    const float addon = GetStatusDamageAddmon(from);
    return addon ? damage * addon : damage;
}

int Role::OnPhysicDamage(Ref<Role> from, bool isSpurting) {
    bool isDunt = false;
    int damage = CalculatePhysicDamage(from, isDunt);
    // A spurting blow deals a share of the damage, rounded down: 0.3 of 55 is 16.
    if (isSpurting) damage = Whole(std::floor(from->GetAttrValue(eRAAttackSpurting) * float(damage)));
    damage = _roleStatus.OnDecHp(damage, true);
    int change = 0;
    if (damage && !_roleStatus.HasStatus(eStatusImmunePhysical)) {
        change = -damage;
        // Strengthens the loss by a status of the attacker: -100 with an effect of 0.5 becomes
        // -150.
        if (const Ref<Status> strong = from->GetRoleStatus().GetStatusByType(eStatusCloneDamage))
            change = Whole(HalfToEven(float(change) * (1 + strong->GetEffect())));
        // From here on it is the real loss, which the remaining life limits, and this is what is
        // shown and returned.
        change = AddHp(change);
        if (change) ShowPhysicalDamageEffect(change, isDunt);
    }
    CountHit(change);
    return change;
}

int Role::OnMagicDamage(int damage) {
    int change = 0;
    if (damage && !_roleStatus.HasStatus(eStatusImmuneMagic)) {
        // Goes into AddHp as it is, so the caller must pass harm as a negative number.
        change = AddHp(damage);
        if (change) ShowMagicalDamageEffect(change, false);
    }
    CountHit(change);
    return change;
}

void Role::CountHit(int change) {
    if (change < 0 && IsLocalHero()) SfxManager::Play("hurt", this);
    if (change) _roleStatus.BreakStatus(eStatusRemoveByHP, std::abs(float(change)));
    // A hit that took nothing, through immunity for example, counts as well and uses up statuses
    // that last for a number of hits.
    ++_uBeAttackCount;
    _roleStatus.BreakStatus(eStatusRemoveByHitNum, 1);
}

void Role::CheckReflectStatus(int damage) {
    if (!_attackTarget) return;
    if (const Ref<Status> status = _roleStatus.GetStatusByType(eStatusJuniorReflect))
        _attackTarget->AddHp(Whole(status->GetEffect() * float(damage)));
    const Ref<Status> status = _roleStatus.GetStatusByType(eStatusJuniorReflectByAttr);
    // Asked again, since the first reflection may have killed the target and ended the fight.
    if (!_attackTarget || !status || !status->GetSource()) return;
    const float value = status->GetBaseAttr(status->GetData().uBaseType == 0);
    _attackTarget->AddHp(Whole(value * float(status->GetOverlayNum())));
}

// What is seen

void Role::OnStatusRepel() { _model->MoveBy(Forward * -1); }

void Role::SetLayerRecursively(Ref<SceneObject> parent, const std::string& layer) {
    const auto lower = [](unsigned char c) { return std::tolower(c); };
    // A shadow, in whatever case its name is written, keeps its own layer together with its
    // children. It is hidden for "UI3D", but not for "UI3DShow".
    if (std::ranges::equal(parent->Name(), std::string_view("shadow"), {}, lower)) {
        if (layer == "UI3D") parent->SetActive(false);
        return;
    }
    parent->SetLayer(layer);
    for (const auto& child : parent->Children()) SetLayerRecursively(child, layer);
}
void Role::SetAsUIModel(bool show) { SetLayerRecursively(_model, show ? "UI3DShow" : "UI3D"); }

void Role::InitHPAndSingBar() {
    _healthBar = Resources::Load<Template>("prefabs/HealthBar")->Instantiate()->Get<HealthBar>();
    if (_healthBar) _healthBar->UpdateHealthBar(1);
    _singBar = Resources::Load<Template>("prefabs/SingBar")->Instantiate()->Get<SingBar>();
}

void Role::UpdateHealthBar() {
    if (!_healthBar || !_gameManager || !_gameManager->IsNeedShowHealthBar(this)) return;
    const bool isShield = _curShieldVal > 0;
    _healthBar->ShowShield(isShield);
    // While a shield holds, the bar shows the shield in place of the life.
    _healthBar->UpdateHealthBar(isShield ? _curShieldVal / GetMaxShieldValue() : float(_nHp) / float(_maxHP));
}

bool Role::IsLocalHero() { return _gameManager && Ref<Role>(_gameManager->GetPlayer()) == this; }

Point Role::GetTipPosition() {
    Point position = _model->Position() + Up * _roleHeight;
    // In a copy the numbers move aside by his radius, to the right of the local hero and to the
    // left of others.
    if (_gameManager && _gameManager->IsInGameCopy()) position = position + _model->Right() * (IsLocalHero() ? _roleRadius : -_roleRadius);
    return position;
}

void Role::ShowPhysicalDamageEffect(int value, bool isDunt) {
    // Without a model there is no place for the number.
    if (!_model) return;
    if (IsLocalHero()) GameTipManager::ShowHeroDamageTip(GetTipPosition(), value);
    else GameTipManager::ShowMonsterPhysicalDamageTip(GetTipPosition(), value, isDunt);
}

void Role::ShowMagicalDamageEffect(int value, bool isDunt) {
    if (!_model) return;
    if (IsLocalHero()) GameTipManager::ShowHeroDamageTip(GetTipPosition(), value);
    else GameTipManager::ShowMonsterMagicalDamageTip(GetTipPosition(), value, isDunt);
}

void Role::ShowHPAddedTip(int value) {
    if (_model) GameTipManager::ShowHPAddedText(GetTipPosition(), value);
}

}
