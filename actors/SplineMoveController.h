#pragma once
// Moves heroes, pets and clones along the way of the level, and off it to whom they attack.
#include "LevelEditor.h"
#include "RoleController.h"

namespace game {

class SplineMoveController : public RoleController {
public:
    static void Describe(Class& c);
    void OnAwake() override;
    void SetLevelInfo(Ref<LevelEditor> level, float right = 0);  // so far beside its way
    void InitAttackInfo(std::vector<std::string> triggers) { _attackOrderName = std::move(triggers); }

    void SetSpeed(float speed);
    float GetCurMoveSpeed() const { return _splineMove.Speed(); }
    void ChangeAttackSpeed(float factor) override;

    // The way
    void StartMove(bool toNext) override;  // toNext: straight to the waypoint, or on from it
    void UpdateMove(float dt) override;
    virtual void MoveToNextWayPoint();
    void AddWaypointIndex();
    void SetWaypointIndex(int index) { _curWaypointIdx = index; }
    int GetCurWaypointIdx() const { return _curWaypointIdx; }  // below 0: not placed yet
    virtual void OnWaypointEvent(int index) { _curWaypointIdx = index; }

    // The fight
    bool HasTarget();                      // or its actor finds a new one
    void CheckTargetState();               // strikes, or comes nearer
    void EnableAttackUpdate(bool on);
    void NavMoveToPosition(Point position);
    void StartAttack() override;
    void StopAttack() override;
    void UpdateAttack(float dt) override;
    virtual void UpdateAttackAction();     // one blow
    void StartDead() override;

    // What is seen
    virtual void SetMoveAnimSpeed(float factor) { _animCtrl->SetNumber("MoveSpeedFac", std::max(factor, 0.f)); }
    virtual void SetAttackAnimSpeed(float factor) { _animCtrl->SetNumber("AttackSpeed", std::max(factor, 0.f)); }
    virtual void SetAnimWeaponType(int type) { _animCtrl->SetNumber("WeaponType", float(type)); }
    virtual void SetRideAnim(bool isRiding, int mountType);
    virtual void TriggerAnimation(const std::string& trigger, float moveSpeed = 0);  // 0: it stands, 2: it runs
    virtual void ActiveWeaponTrail(int /*index*/) {}
    virtual void DeactiveWeaponTrail(int /*index*/) {}

protected:
    void StepOntoMesh();                   // who stands beside it, as companions do at bends, would never reach a target
    void UpdateNavMove();
    void OnMoveSpeed() override;

    Ref<LevelEditor> _levelInfo;
    SplineMove _splineMove;
    int _curWaypointIdx = -1;
    float _defSpeed = 24, _curAcc = 80;
    bool _isAttackUpdating = false;        // it is in reach and strikes
    float _atkFixInteval = 1;              // seconds between blows, before all factors

private:
    double _lastTargetUpdTime = 0;
    float _fMoveErrorTime = 0;             // for how long it hasn't come forward
    int _skippedWaypoints = 0;
    std::string _lastT;                    // the trigger set last
};

}
