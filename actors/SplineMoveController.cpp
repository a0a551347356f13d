/*
 * Steers a role by one of two means: _splineMove carries it along the level's route, and _navAgent
 * takes it across the mesh to a target. StartMove switches the agent off before the route takes
 * over, while the attack side switches it on and warps it to where the role stands. UpdateAttack
 * times the blows while _isAttackUpdating is set and otherwise lets the agent close in. Once no
 * target is left, StopAttack leads back to the route, or to idling in a game copy.
 */
#include "SplineMoveController.h"
#include "engine/describe.h"
#include "engine/engine.h"

namespace game {

static Registered<SplineMoveController> registered;

void SplineMoveController::Describe(Class& c) {
    c.Operation("OnAttack", &SplineMoveController::OnAttack).Operation("OnSkillAttack", &SplineMoveController::OnSkillAttack);
    c.Operation("ActiveWeaponTrail", &SplineMoveController::ActiveWeaponTrail)
        .Operation("DeactiveWeaponTrail", &SplineMoveController::DeactiveWeaponTrail);
}

void SplineMoveController::OnAwake() {
    _navAgent->SetSpeed(_defSpeed);
    _navAgent->SetAcceleration(_curAcc);
    _splineMove.SetTarget(Object());
    _splineMove.SetSpeed(_defSpeed);
    _splineMove.onWaypointChange = {[this](int index) { OnWaypointEvent(index); }};
    _atkUpdInteval = _atkFixInteval;
}

void SplineMoveController::SetLevelInfo(Ref<LevelEditor> level, float right) {
    _levelInfo = level;
    if (!level) return;
    _splineMove.startFromPath = true;
    _splineMove.SetPath(level->GetRoute(right));
    _splineMove.FinalizePath();
}

// Speeds

void SplineMoveController::SetSpeed(float speed) {
    _moveSpeed = speed;
    _navAgent->SetSpeed(speed);
    _splineMove.SetSpeed(speed);
    _splineMove.RecalculateMoveDuration();
}
void SplineMoveController::OnMoveSpeed() {
    SetMoveAnimSpeed(_speedFac);
    SetSpeed(_defSpeed * _speedFac);
}
void SplineMoveController::ChangeAttackSpeed(float factor) {
    if (factor <= 0) return;
    _atkIntevalFac = factor;
    // Shortens the wait that is already running. The next blow works it out afresh from
    // _atkFixInteval, so with 1 second and a factor of 2 it is then 0.5 seconds.
    _atkUpdInteval /= factor;
    SetAttackAnimSpeed(factor);
}

// The way

void SplineMoveController::AddWaypointIndex() {
    if (_levelInfo && ++_curWaypointIdx >= int(_levelInfo->waypoints.size())) _curWaypointIdx = 0;
}
void SplineMoveController::MoveToNextWayPoint() {
    AddWaypointIndex();
    StartMove(true);
}

void SplineMoveController::StartMove(bool toNext) {
    RoleController::StartMove(toNext);
    _navAgent->SetEnabled(false);
    if (!_levelInfo) return;
    TriggerAnimation("MoveTrigger", 2);
    if (_curWaypointIdx < 0) _curWaypointIdx = _levelInfo->GetPlayerSpawnWaypointIndex();
    const Point next = _splineMove.GetWaypointPosByIndex(_curWaypointIdx + 1, true),
                current = _splineMove.GetWaypointPosByIndex(_curWaypointIdx, false);
    // Whoever is nearer to the next waypoint than the current one is has already gone by the
    // current one. With the two at 0 and 10 and the role at 3, 7 is less than 10, so it heads for
    // the next instead of turning back.
    const bool isPast = next != Point{} && current != Point{} && (next - Object()->Position()).Length() < (next - current).Length();
    if (isPast && _skippedWaypoints < int(_levelInfo->waypoints.size())) {  // within a small lap it would be past all of them
        ++_skippedWaypoints;
        return MoveToNextWayPoint();
    }
    _skippedWaypoints = 0;
    // Who stands there goes on.
    if (!toNext || !_splineMove.StartMoveToIndex(_curWaypointIdx)) _splineMove.StartMoveFromIndex(_curWaypointIdx);
}

void SplineMoveController::UpdateMove(float dt) {
    const Point before = Object()->Position();
    _splineMove.UpdateMove();
    // Standing still counts only in frames shorter than 0.1 seconds, so a hitch isn't taken for
    // being stuck. After more than a second in sum the role is sent to the next waypoint.
    if (Object()->Position() != before || _owner->GetGameManager()->IsInGameCopy()) {
        _fMoveErrorTime = 0;
    } else if (dt < .1f && (_fMoveErrorTime += dt) > 1) {
        _fMoveErrorTime = 0;
        MoveToNextWayPoint();
        Log::Error("移动卡住情况2", Object());
    }
}

// The fight

bool SplineMoveController::HasTarget() { return (_target && _target->IsNotDead()) || _owner->CheckNewTarget(); }

void SplineMoveController::NavMoveToPosition(Point position) {
    _navAgent->SetEnabled(true);
    // The route moved the role while the agent was off, so the agent must be brought here before
    // it gets a destination.
    _navAgent->Warp(Object()->Position());
    _navAgent->SetDestination(position);
}

void SplineMoveController::EnableAttackUpdate(bool on) {
    if (on) {
        _navAgent->SetEnabled(true);  // it stands, and others keep their distance
        _navAgent->Warp(Object()->Position());
        LookAtTarget();
        // Only on entering the fight is the wait set to full, so that the first blow falls at the
        // next update. A repeated call must not reset the rhythm.
        if (!_isAttackUpdating) {
            _curAttackIdx = 0;
            _lastAtkUpdTime = _atkUpdInteval;
        }
    }
    _isAttackUpdating = on;
}

void SplineMoveController::CheckTargetState() {
    if (!HasTarget() || !_target) return;
    if (GetDistanceToTarget() <= _attackRange) return EnableAttackUpdate(true);
    _isAttackUpdating = false;
    // An agent that is already on keeps its destination here; UpdateNavMove renews it, at most
    // once in 0.2 seconds.
    if (!_navAgent->IsEnabled()) NavMoveToPosition(_target->GetPosition());
    if (!IsSkillState()) TriggerAnimation("MoveTrigger", 2);
}

void SplineMoveController::StepOntoMesh() {
    const Point own = Object()->Position();
    if (NavMesh::Nearest(own, 1)) return;
    // The height stays the role's own, only x and z come from the mesh. If there is no mesh within
    // 20 either, the role stays where it is.
    if (const auto ground = NavMesh::Nearest(own, 20)) _navAgent->Warp({ground->x, own.y, ground->z});
}

void SplineMoveController::StartAttack() {
    RoleController::StartAttack();
    StepOntoMesh();
    _curAttackIdx = 0;
    _lastAtkUpdTime = _atkUpdInteval;
    CheckTargetState();
}

void SplineMoveController::StopAttack() {
    _isAttackUpdating = false;
    _navAgent->SetEnabled(false);
    _owner->StopAttack();
    if (_owner->GetGameManager()->IsInGameCopy()) StartIdle();
    else MoveToNextWayPoint();
}

void SplineMoveController::UpdateAttack(float dt) {
    if (_isAttackUpdating) {
        _lastAtkUpdTime += dt;
        if (_lastAtkUpdTime >= _atkUpdInteval) {
            if (!HasTarget()) return StopAttack();
            // Keeps the surplus, so the blows don't drift: 1.02 seconds against 1 leave 0.02 for
            // the next.
            _lastAtkUpdTime -= _atkUpdInteval;
            CheckTargetState();
            // CheckTargetState may just have found the target out of reach and ended the striking,
            // so the flag is asked again.
            if (_isAttackUpdating) UpdateAttackAction();
        }
    } else if (!HasTarget()) {
        return StopAttack();
    }
    UpdateNavMove();
}

void SplineMoveController::UpdateNavMove() {
    if (!_target || !_navAgent->IsEnabled() || _navAgent->IsPathPending()) return;
    if (GetDistanceToTarget() <= _attackRange) {
        if (!IsAttacking()) _navAgent->SetEnabled(false);
        else if (!_isAttackUpdating) EnableAttackUpdate(true);
    } else if (Clock::Time() - _lastTargetUpdTime >= .2) {
        _lastTargetUpdTime = Clock::Time();
        _navAgent->SetDestination(_target->GetPosition());
    }
}

void SplineMoveController::UpdateAttackAction() {
    _atkUpdInteval = _atkFixInteval / _atkIntevalFac;
    if (_attackOrderName.empty()) return;
    // The remainder keeps the index valid even if InitAttackInfo has set a shorter list since the
    // last blow.
    TriggerAnimation(_attackOrderName[_curAttackIdx % _attackOrderName.size()]);
    _curAttackIdx = (_curAttackIdx + 1) % int(_attackOrderName.size());
    _owner->AddNormalAttackNum(1);
}

void SplineMoveController::StartDead() {
    RoleController::StartDead();
    _navAgent->SetEnabled(false);
    TriggerAnimation("DeadTrigger");
}

// What is seen

void SplineMoveController::SetRideAnim(bool isRiding, int mountType) {
    _animCtrl->SetFlag("IsRiding", isRiding);
    _animCtrl->SetNumber("MountType", float(mountType));
}

void SplineMoveController::TriggerAnimation(const std::string& trigger, float moveSpeed) {
    if (trigger == "MoveTrigger") {
        _animCtrl->SetNumber("MoveSpeed", moveSpeed);
        _animCtrl->SetFlag("isMoving", moveSpeed > 0);
    }
    // Withdraws the former trigger first, so that no two set through here wait at the same time.
    if (!_lastT.empty()) _animCtrl->ResetTrigger(_lastT);
    _animCtrl->SetTrigger(_lastT = trigger);
}

}
