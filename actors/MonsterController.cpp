/*
 * Moves and animates a monster as its state asks. A target leads to a chase or, within range,
 * straight to blows; UpdateMove and UpdateAttack pass between the two, and the end of a blow's
 * clip decides whether to chase again. Events in the clips call the attack and skill operations,
 * and timers stand in for them on models without attack clips. Stun and palsy hold it in idle with
 * its target remembered, and death cancels whatever is pending.
 */
#include "MonsterController.h"
#include "LevelEditor.h"
#include "Player.h"
#include "app/Encoding.h"
#include "app/Number.h"
#include "engine/describe.h"
#include "engine/engine.h"

namespace game {

static Registered<MonsterController> registered;

void MonsterController::Describe(Class& c) {
    // These names must match the events in the clips, including the two that OnAwake adds itself.
    c.Operation("OnAttack", &MonsterController::OnAttack).Operation("OnSkillAttack", &MonsterController::OnSkillAttack);
    c.Operation("OnAttackAnimClipFinish", &MonsterController::OnAttackAnimClipFinish)
        .Operation("OnSkillAnimClipFinish", &MonsterController::OnSkillAnimClipFinish);
}

void MonsterController::SetRole(Ref<Monster> monster) {
    _monster = monster;
    RoleController::SetRole(monster);
}

void MonsterController::OnAwake() {
    _attackOrderName = {"Attack1", "Attack2"};
    const int idle = Random::Looks().Range(0, 2);
    _animCtrl->SetNumber("IdelType", float(idle));
    _animCtrl->SetFlag("isRestless", idle == 1);
    _animCtrl->SetFlag("isMoving", true);  // it stands by "IdleTrigger"
    const auto tellEnd = [](Ref<Clip> clip, const char* event) {
        // Placed .1 before the end, so a clip 1.2 long reports at 1.1.
        if (!clip->HasEvent(event)) clip->AddEvent(clip->Length() - .1f, event);  // all models of a kind share their clips
    };
    for (const Ref<Clip>& clip : _animCtrl->Clips()) {
        const auto is = [&](auto... names) { return (EqualNoCase(clip->Name(), names) || ...); };
        if (is("skillspec", "skill1", "skill2")) tellEnd(clip, "OnSkillAnimClipFinish");
        if (is("attack1", "attack2", "thump")) tellEnd(clip, "OnAttackAnimClipFinish");
        if (is("attack1")) _atkUpdIntevals[0] = clip->Length();
        if (is("attack2")) _atkUpdIntevals[1] = clip->Length();
    }
    // Decided before the defaults fill the gap. With only an attack1 clip of .8 both intervals
    // become .8; without either clip both are 1 and the blows are struck by UpdateAttack itself.
    _hasBlows = _atkUpdIntevals[0] > 0;
    if (!_hasBlows) _atkUpdIntevals[0] = 1;
    if (_atkUpdIntevals[1] <= 0) _atkUpdIntevals[1] = _atkUpdIntevals[0];
    _atkUpdInteval = _atkUpdIntevals[0];
    StartIdle();
}

// Idle

void MonsterController::StartIdle() {
    RoleController::StartIdle();
    if (_monster) _monster->ShowSingBar(false, 0, true);  // what it was casting is over
    // After a fight outside a game copy it heads back to its born position; in other cases it just
    // stands.
    if (_lastAIState == eAI_Attack && _owner && !_owner->GetGameManager()->IsInGameCopy()) StartBackToBornPosition();
    else TriggerAnim("IdleTrigger");
}

void MonsterController::NavMoveToPosition(Point position) {
    _IdleToPosition = position;
    _animCtrl->SetNumber("MoveSpeedFac", 1);
    TriggerAnim("MoveTrigger");
    _navAgent->SetEnabled(true);
    _navAgent->SetDestination(position);
}

void MonsterController::UpdateIdle(float) {
    // In idle, an enabled agent means it is still walking to _IdleToPosition. Within .5 of it the
    // walk is over.
    if (!_navAgent->IsEnabled() || _navAgent->IsPathPending() || (Object()->Position() - _IdleToPosition).Length() > .5f) return;
    _navAgent->SetEnabled(false);
    TriggerAnim("IdleTrigger");
}

void MonsterController::StartPatrol() {
    const Ref<LevelEditor> level = _owner->GetGameManager()->CurLevelInfo();
    if (!level) return;
    const Point to = level->GetWaypointAttackPositionByIndex(_monster->GetBornWaypointIdx()), from = Object()->Position();
    const float distance = GetDistanceToDestination(to);
    // Goes only half of the way: from 10 away it walks 5. The origin is what the level returns for
    // an unknown index, so it counts as no place at all.
    if (to != Point{} && distance > _attackRange) NavMoveToPosition(from + (to - from).Unit() * (distance / 2));
}

// The chase

void MonsterController::Ready2Attack(Ref<Role> target) {
    // Kept even when it can't move, because OnFreeAgain looks at this target once the stun or
    // palsy ends.
    _target = target;
    _orgPosition = Object()->Position();
    if (_isInStunState || _isInPalsyState) return;  // it comes when it is free again
    if (GetDistanceToTarget() > _attackRange) {
        StartMove(false);
        // Has to follow StartMove, which sets the factor back to 1.
        ChangeMoveSpeed(2);
    } else {
        StopMove();
        StartAttack();
    }
}

void MonsterController::StartMove(bool toNext) {
    RoleController::StartMove(toNext);
    TriggerAnim("MoveTrigger");
    _navAgent->SetEnabled(true);
    ChangeMoveSpeed(1);
    // A full interval makes the first UpdateMove set a destination at once, unless the target is
    // already in range.
    _lastMoveUpdTime = _moveUpdInteval;
}

void MonsterController::OnMoveSpeed() {
    // Only the animation is clamped. At a _moveSpeed of 4 and a factor of .5 the agent goes at 2,
    // while the legs still move at 1.
    _animCtrl->SetNumber("MoveSpeedFac", std::clamp(_speedFac, 1.f, 2.f));
    const float speed = _moveSpeed * _speedFac;
    _navAgent->SetSpeed(speed);
    _navAgent->SetAngularSpeed(360);
    _navAgent->SetAcceleration(speed);
}

void MonsterController::UpdateMove(float dt) {
    if (!_target || _target->IsDead()) return;
    _lastMoveUpdTime += dt;
    if (GetDistanceToTarget() <= _attackRange) {
        StopMove();
        StartAttack();
    } else if (_lastMoveUpdTime >= _moveUpdInteval) {
        // Subtracting keeps the remainder, so uneven frames don't stretch the interval.
        _lastMoveUpdTime -= _moveUpdInteval;
        _navAgent->SetDestination(_target->GetPosition());
    }
}

void MonsterController::StopMove() {
    RoleController::StopMove();
    _navAgent->SetEnabled(false);
}

// The fight

void MonsterController::StartAttack() {
    RoleController::StartAttack();
    LookAtTarget();
    // The clock starts full, so the first blow falls in the next UpdateAttack instead of an
    // interval later.
    _lastAtkUpdTime = _atkUpdInteval;
    _owner->BeginCountdownBattleTime();
}

void MonsterController::UpdateAttack(float dt) {
    _monster->UpdateAttack();
    // The call above may have cast a skill and so left the attack state.
    if (!IsAttacking()) return;  // it casts, or has divided itself
    StepAside(dt);
    _lastAtkUpdTime += dt;
    if (_lastAtkUpdTime < _atkUpdInteval) return;
    _lastAtkUpdTime -= _atkUpdInteval;
    if (!_target || _target->IsDead()) return StopAttack();
    LookAtTarget();
    const int blow = _curAttackIdx;
    TriggerAnim(_attackOrderName[blow]);
    _curAttackIdx = (blow + 1) % int(_attackOrderName.size());
    // The floor of .1 keeps the division below from meeting 0 or a negative speed. A speed of 1.25
    // turns an interval of 1 into .8.
    const float speed = std::max(_atkIntevalFac * _owner->AtkSpeedAttrVal(), .1f);
    _atkUpdInteval = _atkUpdIntevals[_curAttackIdx] / speed;
    _animCtrl->SetNumber("AtkSpeedFac", speed);
    if (_hasBlows) return;
    // The index has moved on already, so the blow just struck is passed by its saved number.
    OnAttack(blow);
    OnAttackAnimClipFinish();
}

// Slides round the hero while its angle to the camera is below .9, so it doesn't cover him. An
// angle of .3 and a dt of .02 give a step of -.12, against the sign of the angle.
void MonsterController::StepAside(float dt) {
    constexpr float speed = 6, wide = .9f, near = 7;  // who stands further away hides nobody
    if (!_target || _target != Ref<Role>(_owner->GetGameManager()->GetPlayer())) return;
    const Point hero = _target->GetPosition();
    if ((Object()->Position() - hero).Length() > near) return;
    const auto angle = GetAngleToCamera(hero);
    if (angle && std::abs(*angle) < wide) GoRound(hero, -std::copysign(speed * dt, *angle));
}

void MonsterController::ChangeAttackSpeed(float factor) {
    if (factor <= 0) return;
    _atkIntevalFac = factor;
    _atkUpdInteval = _atkUpdIntevals[_curAttackIdx];
    _animCtrl->SetNumber("AtkSpeedFac", factor);
}

void MonsterController::OnAttackAnimClipFinish() {
    _owner->AddNormalAttackNum(1);
    // Range is looked at when a blow ends, so a target stepping back doesn't cut the swing short.
    if (IsAttacking() && GetDistanceToTarget() > _attackRange) StartMove(false);
}

void MonsterController::OnSelfExplode(float value) {
    if (!_target || _target->IsDead()) return;
    // Below 1 the value is a share of its own maximum life: .3 of 1000 takes 300. From 1 up it is
    // points, so 50 takes 50.
    _target->AddHp(-Whole(std::floor(value < 1 ? value * float(_owner->GetMaxHp()) : value)));
}

// Skills

void MonsterController::TriggerSkillAnim(const std::string& name) {
    struct Anim {
        const char *name, *trigger;
    };
    static constexpr Anim Anims[] = {{"SkillSing", "SkillReadyTrigger"}, {"Skill1", "SkillTrigger1"}, {"Skill2", "SkillTrigger2"},
        {"SkillSpec", "SkillSpecTrigger"}};
    const auto anim = std::ranges::find_if(Anims, [&](const Anim& a) { return EqualNoCase(a.name, name); });
    if (anim == std::end(Anims)) return;
    TriggerAnim(anim->trigger);
    // The first entry is the charging pose, which neither strikes nor ends a skill, so it gets no
    // timers.
    if (_hasBlows || anim == Anims) return;
    After(.5f, &MonsterController::OnSkillAttack);
    After(1, &MonsterController::OnSkillAnimClipFinish);
}

void MonsterController::UpdateSkill(float dt) { _monster->UpdateSkill(dt); }

void MonsterController::StopSkill() {
    // The skill leaves the line before the monster moves on, so the next one due can become
    // current.
    _monster->OnSkillEnd();
    OnFreeAgain();
}

void MonsterController::OnFreeAgain() {
    if (_target && _target->IsNotDead()) StartMove(false);
    else StartIdle();
}

// What statuses do to it

void MonsterController::EnableStunStatus(bool on) {
    _isInStunState = on;
    if (on) StartIdle();
    else if (!_isInPalsyState && !_monster->CastAISkills(true)) OnFreeAgain();
}

void MonsterController::EnablePalsyStatus(bool on, float seconds) {
    _isInPalsyState = on;
    if (on) {
        StartIdle();
        Restart(seconds, &MonsterController::DisablePalsyStatus);
    } else if (!_isInStunState && !_monster->CastAISkills(true)) {
        OnFreeAgain();
    }
}

// Being pushed back borrows the stun flag for .1, so its end must not lift a real stun that runs
// meanwhile.
void MonsterController::EnableRepelStatus() {
    EnableStunStatus(true);
    Restart(.1f, &MonsterController::DisableRepelStatus);
}
void MonsterController::DisableRepelStatus() {
    if (!_monster->GetRoleStatus().HasStatus(eStatusStun, eStatusDanceStun)) EnableStunStatus(false);  // else the stun's end frees it
}

// Death

void MonsterController::StartDead() {
    RoleController::StartDead();
    // Drops pending timers such as the end of a palsy, which could set a dead monster walking. It
    // must stand before the After below, or it would cancel that one too.
    CancelAll();
    _navAgent->SetEnabled(false);
    _isInStunState = _isInPalsyState = false;
    _deadInteval = 0;
    // A hidden monster skips the animation and the dissolving, but UpdateDead still counts for it.
    if (!IsActive()) return;
    _animCtrl->ResetTrigger("DeadTrigger");
    TriggerAnim("DeadTrigger");
    After(1, &MonsterController::StartDeadEffect);
}

void MonsterController::StartDeadEffect() { _monster->StartDeadEffect(); }

void MonsterController::UpdateDead(float dt) {
    // The dissolving begins after 1 and the model goes at 3, so the effect has the time between to
    // play.
    _deadInteval += dt;
    if (_deadInteval >= 3) _monster->AfterDead();
}

void MonsterController::Revive() {
    CancelAll();  // what an earlier death has begun
    // AfterDead has hidden the model, so it must be shown before it is animated again.
    SetActive(true);
    _isInStunState = _isInPalsyState = false;
    ChangeMoveSpeed(1);
    _curAIState = eAI_Dead;  // it doesn't walk home
    StartIdle();
}

}
