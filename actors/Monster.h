#pragma once
// What attacks the hero: enemies of the road, bosses, and what their skills bring.
#include "Skill.h"
#include "data/MonsterData.h"
#include "net/Messages.h"

namespace game {

class DissolveEffect;
class MonsterController;

class Monster : public Role {
public:
    Monster();
    // none: there is no such row.
    static Owned<Monster> Spawn(uint id, Ref<SceneObject> parent, Point position = {}, Ref<IGameManager> world = {});
    static uint LifeOf(uint id);       // all that one of them has
    struct Spawn {                     // what the world knows of it; Revive forgets all of it
        int bornWaypointIdx = -1, spawnIdx = -1;  // spawnIdx below 0: its death doesn't count
        Shared<_stSpawnInfo> info;     // none: it pays nothing
        bool isClone = false;          // a copy that a skill made
        bool isBySkill = false;        // never the boss
        float damagePercent = .5f, lifeTime = 0;  // dies after so many seconds; 0: it doesn't
    } spawn;
    bool _isMarkAsTarget = false;      // a pet has chosen it

    std::string GetName() const override;
    uint GetLevel() const override;
    Ref<Sprite> GetIcon() const override;
    uint GetMonsterID() const;
    uint GetFightValue() const override { return _uFightValue; }
    void SetFightValue(uint value) { _uFightValue = value; }
    int GetBornWaypointIdx() const { return spawn.bornWaypointIdx; }
    bool IsNotMonsterBoss() const;
    void LeaveTo(Monster& part);       // which now dies for it

    void Revive() override;            // as new, where its model stands
    void StartPatrol();                // some time within the next three seconds
    void Update(float dt) override;
    void OnDead(bool now) override;    // now: it goes at once, and pays nothing

    // The fight
    void SetAttackTarget(Ref<Role> target) override;
    float GetDamageFac(Ref<Role> target, bool physical) override;
    void OnAttack() override;
    void OnSkillAttack() override;
    int OnPhysicDamage(Ref<Role> from, bool isSpurting) override;
    int OnMagicDamage(int damage) override;
    void OnStatusChangeAttackSpeed(bool enable, float factor) override;
    void OnStatusChangeMoveSpeed(bool enable, float factor) override;
    void OnStatusStun(bool enable) override;
    void OnStatusPalsy(bool enable, float seconds) override;
    void OnStatusRepel() override;
    void OnSelfExplode(float value);

    // Its skills. Those that are due wait in a line; the first of them is the current one.
    void AppendSkill(uint idSkill);           // next in the line
    bool CanSkillImmuneCtrlStatus();          // or suspends the one that is cast
    void BreakAISkill(eSkillBreakCondition condition, int value);
    void TriggerSingSkillAnim(const std::string& anim) override;
    void TriggerNormalSkillAnim(const std::string& anim) override;
    void ShowSingBar(bool show, float duration, bool isFill) override;
    Ref<Skill> GetCurrentSkill() const { return _readySkills.empty() ? nullptr : _readySkills.front(); }

    // Called by its controller
    void UpdateAttack();
    void UpdateSkill(float dt);
    bool CastAISkills(bool needCheck);        // needCheck: goes on with one that was suspended
    void OnSkillEnd();
    void StartDeadEffect();
    void AfterDead();

private:
    bool Create(uint id);
    void CreateModel(Ref<SceneObject> parent, Point position);
    void InitMonsterAttr();
    void AddSkills();
    void AddBornStatus();
    void CalculateAttr();
    void CheckAISkillState();
    void CastSkillByNormalAttack();
    void StopAllSkills();
    void CheckAttackState();
    void PayReward();
    void ReportKill();

    Row<const MonsterData> _data;
    Row<const ModelData> _modelData;
    Ref<MonsterController> _aiCtrl;
    Ref<DissolveEffect> _deadEffect;
    uint _uFightValue = 0;
    float _fPatrolCountdown = 0;
    std::vector<Owned<Skill>> _lsSkills;      // the most urgent first
    std::vector<Ref<Skill>> _readySkills;
    float _fGlobalCDLeft = 0;                 // seconds until any skill may be cast
    float _skillCastResultDelaySec = 0;       // until a charged skill strikes
    float _skillLiveDurationSec = 0;          // until a continued one ends
};

}
