#pragma once
// On the model of an actor: a small machine of states that moves it, lets it attack and shows both. Each kind fills in the states.
#include "FallTrigger.h"
#include "Role.h"
#include "engine/animator.h"
#include "engine/navigation.h"

namespace game {

enum eAIState { eAI_Idle, eAI_Move, eAI_Attack, eAI_Skill, eAI_Dead, eAI_Max };

class RoleController : public PathWalker {
public:
    void OnLoad() override;                       // finds animator and agent, then OnAwake
    virtual void OnAwake() {}
    void OnUpdate(float dt);                      // called by its actor
    void SetRole(Ref<Role> role) { _owner = role; }
    Ref<Role> GetRole() const { return _owner; }

    virtual void SetTarget(Ref<Role> target) { _target = target; }
    virtual void StartIdle();
    virtual void UpdateIdle(float /*dt*/) {}
    virtual void StartMove(bool toNext);
    virtual void UpdateMove(float /*dt*/) {}
    virtual void StopMove() { _needUpdMove = false; }
    virtual void PauseMove() { _needUpdMove = false; }
    virtual void ResumeMove() { _needUpdMove = true; }
    virtual void StartAttack();
    virtual void StopAttack() {}
    virtual void UpdateAttack(float /*dt*/) {}
    virtual void StartSkill() { ChangeState(eAI_Skill); }
    virtual void StopSkill() {}
    virtual void UpdateSkill(float /*dt*/) {}
    virtual void StartDead() { ChangeState(eAI_Dead); }
    virtual void UpdateDead(float /*dt*/) {}

    // Called by clips; each kind has to describe them
    virtual void OnAttack(int index);
    virtual void OnSkillAttack();

    // Speeds: what it does now times what statuses do to it, each of which ends by itself, in any order
    void ChangeMoveSpeed(float factor);           // of what it does now
    void OnStatusChangeMoveSpeed(bool enable, float factor);
    void OnStatusChangeAttackSpeed(bool enable, float factor);
    virtual void ChangeAttackSpeed(float factor) { _atkIntevalFac = factor; }
    float SpeedFac() const override { return _speedFac; }
    float AtcSpeedFac() const { return _atkIntevalFac; }

    bool IsStandby() const { return _curAIState == eAI_Idle || _curAIState == eAI_Move; }
    bool IsAttacking() const { return _curAIState == eAI_Attack; }
    bool IsSkillState() const { return _curAIState == eAI_Skill; }
    int GetCurAttackIndex() const { return std::max(_curAttackIdx - 1, 0); }  // of the blow that was struck last
    float GetDistanceToTarget() const;            // between the edges; 0 and below: they touch
    float GetDistanceToDestination(Point point) const;
    float GetRoleHeight() const { return _navAgent->Height() * Object()->LocalScale().y; }
    float GetRoleRadius() const { return _navAgent->Radius() * Object()->LocalScale().x; }

    float _moveSpeed = 3.5f, _moveUpdInteval = .5f, _moveStopDis = .5f, _attackRange = 1;

protected:
    void ChangeState(eAIState state);
    void LookAtTarget();
    std::optional<float> GetAngleToCamera(Point centre) const;  // round it, from here to its side that is seen
    void GoRound(Point centre, float way);        // so far, on walkable ground
    virtual void OnMoveSpeed() {}                 // _speedFac has changed

    Ref<Animator> _animCtrl;                      // of a hero: on his body
    Ref<NavAgent> _navAgent;
    float _lastMoveUpdTime = 0, _lastAtkUpdTime = 0, _atkUpdInteval = 1;
    int _curAttackIdx = 0;                        // of the next blow in the order
    std::vector<std::string> _attackOrderName;
    Ref<Role> _target, _owner;
    eAIState _lastAIState = eAI_Max, _curAIState = eAI_Idle;
    bool _needUpdMove = false;                    // or it pauses
    float _speedFac = 1, _atkIntevalFac = 1, _maxSpeedFac = 1000;

private:
    float _ownSpeedFac = 1;
    std::vector<float> _moveFactors, _attackFactors;  // of the statuses that are on
};

}
