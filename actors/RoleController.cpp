/*
 * Drives an actor's model through its states: its role calls OnUpdate, which gives the frame to
 * the Update method of the current state, while the Start methods switch states. Blows reported by
 * clips go back to the role. OnLoad has to run before StartIdle or StartAttack, since both use the
 * agent it finds or adds.
 */
#include "RoleController.h"
#include "engine/scene.h"
#include <cmath>
#include <numbers>
#include <numeric>

namespace game {

void RoleController::OnLoad() {
    _animCtrl = Get<Animator>();
    _navAgent = Get<NavAgent>();
    if (!_navAgent) _navAgent = Object()->Add<NavAgent>();
    _navAgent->SetEnabled(false);
    _navAgent->SetTurnsObject(true);
    OnAwake();
}

void RoleController::OnUpdate(float dt) {
    if (!_owner) return;
    switch (_curAIState) {
    case eAI_Idle: return UpdateIdle(dt);
    case eAI_Move: return _needUpdMove ? UpdateMove(dt) : void();
    case eAI_Attack: return UpdateAttack(dt);
    case eAI_Skill: return UpdateSkill(dt);
    case eAI_Dead: return UpdateDead(dt);
    case eAI_Max: return;
    }
}

void RoleController::ChangeState(eAIState state) {
    _lastAIState = _curAIState;
    _curAIState = state;
}

void RoleController::StartIdle() {
    ChangeState(eAI_Idle);
    _navAgent->SetEnabled(false);
}
void RoleController::StartMove(bool) {
    _needUpdMove = true;
    ChangeState(eAI_Move);
}
void RoleController::StartAttack() {
    ChangeState(eAI_Attack);
    _navAgent->SetEnabled(true);
}

void RoleController::OnAttack(int) {
    if (_owner) _owner->OnAttack();
}
void RoleController::OnSkillAttack() {
    if (_owner) _owner->OnSkillAttack();
}

// Speeds

static float Change(std::vector<float>& factors, bool enable, float factor) {
    // Ending takes out one factor of exactly the same value; an unknown one is ignored. The
    // product is built anew instead of divided, so even a factor of 0 can end: .5 and .5 give .25,
    // and .5 again once one is gone.
    if (enable) factors.push_back(factor);
    else if (const auto ended = std::ranges::find(factors, factor); ended != factors.end()) factors.erase(ended);
    return std::accumulate(factors.begin(), factors.end(), 1.f, std::multiplies());
}

void RoleController::ChangeMoveSpeed(float factor) {
    _ownSpeedFac = factor;
    // An own factor of 2 with statuses of .5 and .8 gives .8. The own factor is stored unclamped,
    // so it still holds when statuses end.
    _speedFac = std::clamp(std::accumulate(_moveFactors.begin(), _moveFactors.end(), factor, std::multiplies()), 0.f, _maxSpeedFac);
    OnMoveSpeed();
}
void RoleController::OnStatusChangeMoveSpeed(bool enable, float factor) {
    Change(_moveFactors, enable, factor);
    ChangeMoveSpeed(_ownSpeedFac);
}
void RoleController::OnStatusChangeAttackSpeed(bool enable, float factor) { ChangeAttackSpeed(Change(_attackFactors, enable, factor)); }

// Distances

float RoleController::GetDistanceToTarget() const {
    // Without a target the answer is 0 too, which reads like touching. Centres 10 apart with radii
    // of 3 and 2 give 5.
    if (!_owner || !_target || !_target->transform()) return 0;
    return (_target->GetPosition() - Object()->Position()).Length() - _owner->GetRoleRadius() - _target->GetRoleRadius();
}
float RoleController::GetDistanceToDestination(Point point) const {
    return (point - Object()->Position()).Length() - (_owner ? _owner->GetRoleRadius() : 0);
}

void RoleController::LookAtTarget() {
    if (!_target || !_target->transform()) return;
    const Point at = _target->GetPosition();
    Object()->LookAt({at.x, Object()->Position().y, at.z});  // upright, on a slope too
}

std::optional<float> RoleController::GetAngleToCamera(Point centre) const {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return {};
    const Point own = Object()->Position();
    Point out = own - centre, view = camera->Object()->Position() - own;
    out.y = view.y = 0;
    // Signed, in radians; 0 when the actor already stands on the camera's side of the centre.
    return std::atan2(out.Cross(view).y, out.Dot(view));
}

void RoleController::GoRound(Point centre, float way) {
    const Point own = Object()->Position(), out{own.x - centre.x, 0, own.z - centre.z};
    if (!out.Length()) return;
    // Arc over radius is the angle: a way of 5 at distance 10 is .5 radians, about 29 degrees.
    const float turn = way / out.Length() * 180 / std::numbers::pi_v<float>;
    const auto place = NavMesh::Nearest(centre + Rotation::About(Up, turn) * out, 2);
    if (!place) return;
    Object()->SetPosition({place->x, own.y, place->z});
    LookAtTarget();
}

}
