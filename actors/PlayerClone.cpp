/*
 * Lets a copy of a hero fight for a limited time with a share of his strength. Create must come
 * first and succeed, because the model, the search for targets and the damage all draw on the
 * owner. Ready2Attack starts the fight, and each blow may heal the owner, put a status on the
 * target and look for the next one. Update and OnDead end it through Vanish.
 */
#include "PlayerClone.h"
#include "PlayerController.h"
#include "Strength.h"
#include "app/AudioManager.h"
#include "app/Number.h"
#include "data/AISkillData.h"
#include "data/ProfessionData.h"

namespace game {

bool PlayerClone::Create(Ref<IPlayer> owner, const CloneOrder& order) {
    if (!owner) return false;
    _owner = owner;
    _gameManager = owner->GetGameManager();
    _order = order;
    _roleAttr = owner->GetAttr();
    CalculateMaxHP();
    _nHp = _maxHP;
    _curFightValue = CalculateFightValue(_roleAttr);
    return true;
}

void PlayerClone::CreateModel(Ref<SceneObject> parent, Point position) {
    static constexpr const char* Models[] = {"prefabs/HeroClone", "prefabs/HeroClone2", "prefabs/HeroClone3"};  // by profession
    const uint profession = _owner->GetProfessionData() ? _owner->GetProfessionData()->ucProfession : 1;
    // A missing profession counts as 1, and numbers out of range go to the nearest model: 0 takes
    // the first, 7 the third.
    _model = Resources::Load<Template>(Models[std::clamp<uint>(profession, 1, std::size(Models)) - 1])->Instantiate(position, {}, parent);
    if (!_model) return;
    _playerCtrl = _model->Get<SplineMoveController>();
    if (!_playerCtrl) _playerCtrl = _model->Add<SplineMoveController>();
    _playerCtrl->SetRole(this);
    _playerCtrl->InitAttackInfo({"Attack1", "Attack2", "Attack3", "Attack4"});
    if (_owner->Controller()) _playerCtrl->_attackRange = _owner->Controller()->_attackRange;
    _roleRadius = _playerCtrl->GetRoleRadius();
    _roleHeight = _playerCtrl->GetRoleHeight();
}

void PlayerClone::SetLevelInfo(Ref<LevelEditor> level, int waypointIdx) {
    if (!_playerCtrl) return;
    _playerCtrl->SetWaypointIndex(waypointIdx);
    _playerCtrl->SetLevelInfo(level);
}

void PlayerClone::StartMove() {
    if (_playerCtrl) _playerCtrl->StartMove(false);
}

void PlayerClone::Ready2Attack() {
    const Ref<Role> target = _owner->GetGameManager()->GetNearestTarget(this);
    // Set even when nobody was found, so that an old target is dropped before the return.
    SetAttackTarget(target);
    if (!target || !_playerCtrl) return;
    _playerCtrl->SetWaypointIndex(_owner->GetCurWaypointIdx());
    _playerCtrl->StartAttack();
    _newTarget = {};
}

void PlayerClone::SetAttackTarget(Ref<Role> target) {
    Role::SetAttackTarget(target);
    if (_playerCtrl) _playerCtrl->SetTarget(target);
}

bool PlayerClone::CheckNewTarget() {
    const Ref<Role> next = _newTarget && _newTarget->IsNotDead() ? _newTarget : _owner->GetGameManager()->GetNearestTarget(this);
    if (next) SetAttackTarget(next);
    return bool(next);
}

float PlayerClone::GetDamageFac(Ref<Role> target, bool physical) {
    // An owner's factor of 1.2 and an order of 0.5 give 0.6.
    return (_owner ? _owner->GetDamageFac(target, physical) : 1) * _order.fCloneDamagePercentFromMain;
}

void PlayerClone::OnAttack() {
    static constexpr const char* Sounds[] = {"player_sword_attack01", "player_sword_attack02", "player_sword_attack03_dunt",
        "player_sword_attack03_dunt"};
    if (const Ref<Role> target = _attackTarget) {
        // Taken before the blow to tell afterwards whether this clone still exists; no member may
        // be touched until that is checked.
        const Ref<PlayerClone> self = this;
        const int change = target->OnPhysicDamage(this, false);
        if (!self) return;  // a hero's death takes all clones away
        const Ref<Status> thirst = _roleStatus.GetStatusByType(eStatusCloneSuckBlood);
        if (thirst && _owner)
            _owner->AddHp(Whole(thirst->GetData().fEffectData * float(std::abs(int64_t(change)) * thirst->GetOverlayNum())));
        if (_order.statusToTarget) target->GetRoleStatus().AddStatus(_order.statusToTarget, this);
        if (target->IsDead()) {
            _newTarget = _owner->GetGameManager()->GetNearestTarget(this);
            if (!_newTarget) SetAttackTarget({});
        }
    }
    // A heavy blow takes the last sound, whatever the attack index is.
    if (const int blow = _isAttackDunt ? 3 : _playerCtrl->GetCurAttackIndex(); Has(Sounds, blow)) AudioManager::PlayEffect(Sounds[blow]);
    Role::OnAttack();
}

void PlayerClone::Update(float dt) {
    if (IsDead()) return;
    Role::Update(dt);
    if (!_owner || _owner->IsDead()) return Vanish(false);  // the world takes all of them away then
    if (_playerCtrl) _playerCtrl->OnUpdate(dt);
    // The frame that would use up the remaining time ends the clone, so lifeSec doesn't fall below
    // 0 here.
    if (_order.lifeSec > dt) _order.lifeSec -= dt;
    else Vanish(true);
}

void PlayerClone::OnDead(bool now) {
    Role::OnDead(now);
    Vanish(true);
}

void PlayerClone::Vanish(bool isOver) {
    _isDead = true;
    // Once set, the mark stays, even if a later call passes false. With _isDead set, Update
    // returns at its first line.
    _isReady2Destroy |= isOver;
    _model->SetActive(false);
}

}
