#pragma once
// A companion of a hero: what its record and its row say, and its body beside him if it fights.
#include "Skill.h"
#include "data/PetConfig.h"

namespace engine {
class CapsuleCollider;
}

namespace game {

class IPlayer;
class PetController;

class Pet : public Role {
public:
    Pet();
    ~Pet() override;
    bool Create(Ref<IPlayer> owner, Shared<_stPet> info);  // holds the record itself, not a copy; false: there is no such row
    void UpdateSkills();               // to its stars and its soul

    // What it is
    Shared<_stPet> GetInfo() const { return _info; }
    Row<const PetData> GetData() const { return _data; }
    Ref<Role> GetOwner() override;
    eRace GetRace() const override { return _data ? eRace(_data->uRace) : eRaceUnknow; }
    std::string GetName() const override;
    uint GetLevel() const override { return _info->usLevel; }
    Ref<Sprite> GetIcon() const override;
    uint GetFightValue() const override;  // its hero's
    uint GetStars() const { return _info->ucStarLev; }
    static uint GetUIStars(uint stars) { return stars ? (stars - 1) % 7 + 1 : 0; }  // of three tiers of seven
    // The others of the team only add attributes.
    bool IsBattle() const { return _info->ucPositionFlag >= 1 && _info->ucPositionFlag <= 3; }
    uint GetActiveSkillId() const;

    // What it fights with
    RoleAttr& GetAttr() override;         // added up anew
    float GetPhysicDamage(bool bStatusAddon) override;
    float GetMagicDamage(bool bStatusAddon) override;
    float GetPhysicDamageDPRate(Ref<Role> target, float damage) override;
    float GetMagicDamageDPRate(Ref<Role> target, float damage) override;
    float GetDamageFac(Ref<Role> target, bool physical) override;

    // Its body
    bool UpdateModel();                   // whether its look has changed; the new one is still hidden
    void Show(bool show, Point position);
    void SetFollow(float right) { _right = right, InitControlInfo(); }  // so far beside its hero
    void OnEnterCopymap() override { InitControlInfo(); }

    // Beside its hero
    void Update(float dt) override;
    void StartMove(float delaySec);
    void StopMove();
    void Ready2Attack();
    void SetAttackTarget(Ref<Role> target) override;
    void StopAttack() override;
    bool CheckNewTarget() override;
    void OnAttack() override;
    void EnterXPMode(bool enable);

    // Its skills: one that its hero calls for, and one of its soul that comes by itself
    bool CanUseSkill() const { return _activSkill && _activSkill->CanCast(); }
    bool UseSkill();
    void StartSkill() { StartSkillState(_activSkill.get()); }
    void StartSkillCoolDown() {
        if (_activSkill) _activSkill->StartCoolDown();
    }
    float GetSkillCoolMaxSec() const { return _activSkill ? _activSkill->GetSkillCoolMaxSec() : 0; }
    float GetSkillCoolTimePercent() const { return _activSkill ? _activSkill->GetCoolTimePercent() : 0; }
    bool isSoulSkillNow() const { return _soulSkill && _castSkill == _soulSkill.get(); }
    void OnSkillAttack() override;
    void OnSkillFinished();
    void TriggerSingSkillAnim(const std::string& anim) override;
    void TriggerNormalSkillAnim(const std::string& anim) override;

private:
    void CreateModel(Ref<SceneObject> parent);
    float WithOwner(float own, float owners) const;
    void InitControlInfo();
    void StartSkillState(Ref<Skill> skill);

    Ref<IPlayer> _owner;
    Shared<_stPet> _info;
    Row<const PetData> _data;
    uint _curViewIdx = 0;
    float _right = 0;
    Owned<Skill> _activSkill, _soulSkill;
    Ref<Skill> _castSkill;                // one of them, while it is cast
    Ref<PetController> _aiCtrl;
    Ref<CapsuleCollider> _physicalCollider;
};

}
