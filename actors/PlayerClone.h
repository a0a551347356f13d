#pragma once
// A fighting copy of a hero, made by one of his skills: as strong as he was then, and there for some seconds.
#include "IPlayer.h"

namespace game {

class SplineMoveController;

class PlayerClone : public Role {
public:
    bool Create(Ref<IPlayer> owner, const CloneOrder& order);  // false: without an owner
    void CreateModel(Ref<SceneObject> parent, Point position);
    void SetLevelInfo(Ref<LevelEditor> level, int waypointIdx);  // onto its way
    void StartMove();
    void Ready2Attack();                                       // the nearest target

    Ref<Role> GetOwner() override { return _owner; }
    eRace GetRace() const override { return _owner ? _owner->GetRace() : eRaceUnknow; }
    std::string GetName() const override { return _owner->GetName() + "的分身"; }
    uint GetFightValue() const override { return _curFightValue; }
    float GetDamageFac(Ref<Role> target, bool physical) override;

    void Update(float dt) override;
    void OnAttack() override;
    void StopAttack() override { SetAttackTarget({}); }
    bool CheckNewTarget() override;
    void SetAttackTarget(Ref<Role> target) override;
    void OnDead(bool now) override;

private:
    void Vanish(bool isOver);

    Ref<IPlayer> _owner;
    CloneOrder _order;
    uint _curFightValue = 1;
    Ref<SplineMoveController> _playerCtrl;                     // none: it has no body and only counts down its life
    Ref<Role> _newTarget;                                      // after the present one
};

}
