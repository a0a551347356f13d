#pragma once
// On the model of a monster: walks, chases, strikes in the rhythm of its clips, falls.
#include "Monster.h"
#include "RoleController.h"

namespace game {

class MonsterController : public RoleController {
public:
    static void Describe(Class& c);
    void OnAwake() override;
    void SetRole(Ref<Monster> monster);

    void StartIdle() override;
    void UpdateIdle(float dt) override;
    void StartBackToBornPosition() { NavMoveToPosition(_orgPosition); }
    void StartPatrol();                    // half the way to where its waypoint is attacked
    void Ready2Attack(Ref<Role> target);   // runs to it, or strikes at once
    void StartMove(bool toNext) override;
    void UpdateMove(float dt) override;
    void StopMove() override;
    void StartAttack() override;
    void UpdateAttack(float dt) override;
    void ChangeAttackSpeed(float factor) override;
    void UpdateSkill(float dt) override;
    void StopSkill() override;
    void StartDead() override;
    void UpdateDead(float dt) override;
    void Revive();

    void EnableStunStatus(bool on);
    void EnablePalsyStatus(bool on, float seconds = 0);
    void EnableRepelStatus();
    void OnSelfExplode(float value);

    void TriggerAnim(const std::string& name) { _animCtrl->SetTrigger(name); }
    void TriggerSkillAnim(const std::string& name);
    void OnAttackAnimClipFinish();         // called by its clips
    void OnSkillAnimClipFinish() { StopSkill(); }

private:
    void OnMoveSpeed() override;
    void NavMoveToPosition(Point position);
    void DisablePalsyStatus() { EnablePalsyStatus(false); }
    void DisableRepelStatus();
    void OnFreeAgain();
    void StepAside(float dt);              // or it would hide the hero whom it strikes
    void StartDeadEffect();

    Ref<Monster> _monster;
    std::array<float, 2> _atkUpdIntevals{};  // seconds of each of its blows
    bool _hasBlows = false;                // or it strikes without being seen to
    Point _orgPosition, _IdleToPosition;   // where it stood when the fight began; where it walks idly
    bool _isInStunState = false, _isInPalsyState = false;
    float _deadInteval = 0;                // seconds since its death
};

}
