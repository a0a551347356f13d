#pragma once
// The base of every fighting actor, and the damage rules that all of them share.
#include "IGameManager.h"
#include "RoleStatus.h"
#include "data/Race.h"
#include "data/RoleAttr.h"
#include <map>

namespace game {

class HealthBar;
class LevelEditor;
class SingBar;
enum eSkillBreakCondition : int;

enum RoleType : uint { RT_PLAYER, RT_TEAMATE, RT_MONSTER, RT_PET, RT_NONE };  // clones and mounts have none

class Role : public Tracked {
public:
    Role();
    ~Role() override;

    // Who it is
    RoleType roleType() const { return _roleType; }
    virtual eRace GetRace() const { return _currentRace; }
    virtual eRaceCompType GetRaceComp() const { return _currentRaceComp; }
    virtual Ref<Role> GetOwner() { return this; }  // the master of a pet or a clone
    virtual std::string GetName() const { return "UNKNOW"; }
    virtual uint GetLevel() const { return 1; }
    virtual uint GetFace() const { return 0; }
    virtual std::string GetFaceUrl() const { return {}; }
    virtual Ref<Sprite> GetIcon() const { return {}; }
    virtual uint GetFightValue() const { return 0; }

    // Where it is
    Ref<IGameManager> GetGameManager() const { return _gameManager; }
    Ref<SceneObject> transform() const { return _model; }
    Point GetPosition() const { return _model->Position(); }
    float GetRoleRadius() const { return _roleRadius; }
    float GetRoleHeight() const { return _roleHeight; }
    virtual void Destory();
    virtual void SetAsUIModel(bool show);  // onto the stage "UI3DShow" or "UI3D"
    virtual void OnEnterCopymap() {}

    // Its life
    virtual void Update(float dt);
    virtual bool isPasueUpdate() const { return false; }
    int GetHp() const { return _nHp; }
    int GetMaxHp() const { return _maxHP; }
    void SetMaxHP(int hp);      // and that many points
    void CalculateMaxHP();      // from the attributes
    bool IsDead() const { return _isDead || _nHp <= 0; }
    bool IsNotDead() const { return !IsDead(); }
    bool Read2Destroy() const { return _isReady2Destroy; }
    virtual int AddHp(int hp);  // answers the change
    virtual void OnDead(bool now);
    virtual void Revive();      // without its points

    // What it fights with
    virtual RoleAttr& GetAttr() { return _roleAttr; }
    float GetAttrValue(uint type) const { return _roleAttr.GetVal(type); }
    float GetAttrPercent(uint type) const { return _roleAttr.GetPercent(type); }
    void AddStatusAttr(Row<const RoleAttr> attr) { _roleAttr.Equip(attr); }
    void RemoveStatusAttr(Row<const RoleAttr> attr) { _roleAttr.UnEquip(attr); }
    void SetAttrNeedCalculate() { _bAttrNeedCalculate = true; }
    float AtkSpeedAttrVal() const { return _atkSpeedAttrVal; }
    float GetAttackSpeedMS() const { return 1; }
    RoleStatus& GetRoleStatus() { return _roleStatus; }
    float GetShieldValue() const { return _curShieldVal; }
    float GetMaxShieldValue() const { return _maxShieldVal + .000001f; }
    void AddShield(float value);
    void ClearShield();

    // Fighting
    virtual void SetAttackTarget(Ref<Role> target);
    virtual Ref<Role> GetAttackTarget() const { return _attackTarget; }
    virtual bool CheckNewTarget() { return false; }
    virtual void StopAttack() {}  // its controller has no target left
    virtual void OnEnterFighting() {}
    virtual void OnLeaveFighting() {}
    virtual void OnAttack();
    virtual void OnSkillAttack();
    void AddNormalAttackNum(uint count) { _uNormalAttackCount += count; }
    uint GetNormalAttackNum() const { return _uNormalAttackCount; }
    uint GetBeAttackTimes() const { return _uBeAttackCount; }
    void BeginCountdownBattleTime();
    void ResetBattleTime() { _uBattleStartTime = 0; }
    virtual uint GetBattleTime() const;  // seconds
    void SaveUsedSkillId(uint id) { ++_usedSkillIds[id]; }
    int GetSkillUsedCount(uint id) const;
    int GetSkillBreakedCount(uint id) const;

    // What it deals
    virtual float GetPhysicDamage(bool bStatusAddon);
    virtual float GetMagicDamage(bool bStatusAddon);
    virtual float GetPhysicDamageDPRate(Ref<Role> target, float damage);  // the share that passes the target's defence
    virtual float GetMagicDamageDPRate(Ref<Role> target, float damage);
    virtual float GetDamageFac(Ref<Role> /*target*/, bool /*physical*/) { return 1; }
    virtual float GetRaceDamageFac(Ref<Role> target);
    virtual float GetTitleDamageAddon() const { return 0; }
    float GetDamageFacByStatus(eStatusType type) const;
    bool PreCalculatePhysicDamageDunt();  // throws the dice for the next hit
    bool IsAttackDunt() const { return _isAttackDunt; }
    void CheckBloodSuckStatus(int damage);  // after a hit, with the change of life it caused

    // What it takes
    virtual int OnPhysicDamage(Ref<Role> from, bool isSpurting);  // these two answer the change of life
    virtual int OnMagicDamage(int damage);
    int CalculatePhysicDamage(Ref<Role> from, bool& isDunt);
    float CalculateMagicDamage(Ref<Role> from, float damage);
    float GetStatusDamageAddmon(Ref<Role> from) const;
    float GetPhysicDamageDP() const;
    float GetMagicDamageDP() const;
    void CheckReflectStatus(int damage);

    // What statuses do to it
    virtual void OnStatusChangeAttackSpeed(bool /*enable*/, float /*factor*/) {}
    virtual void OnStatusChangeMoveSpeed(bool /*enable*/, float /*factor*/) {}
    virtual void OnStatusStun(bool /*enable*/) {}
    virtual void OnStatusPalsy(bool /*enable*/, float /*seconds*/) {}
    virtual void OnStatusRepel();
    virtual void OnStatusesCleared() {}  // some come back at once

    // What is seen
    virtual void TriggerSingSkillAnim(const std::string& /*anim*/) {}
    virtual void TriggerNormalSkillAnim(const std::string& /*anim*/) {}
    virtual void ShowSingBar(bool /*show*/, float /*duration*/, bool /*isFill*/) {}
    void InitHPAndSingBar();
    void UpdateHealthBar();
    void ShowPhysicalDamageEffect(int value, bool isDunt);
    void ShowMagicalDamageEffect(int value, bool isDunt);
    void ShowHPAddedTip(int value);
    static void SetLayerRecursively(Ref<SceneObject> parent, const std::string& layer);  // round shadows stay where they are

protected:
    Ref<IGameManager> _gameManager;  // none: it stands in a window
    RoleStatus _roleStatus{*this};
    RoleAttr _roleAttr;
    int _nHp = 0, _maxHP = 0;
    Ref<Role> _attackTarget;
    bool _bFightingStatus = false;
    float _fNextPhysicAttackLeaveTimeSecond = 0;
    bool _bAttrNeedCalculate = false;
    bool _isAttackDunt = false;
    Ref<SceneObject> _model;
    float _roleHeight = 8, _roleRadius = 3;
    Ref<HealthBar> _healthBar;
    Ref<SingBar> _singBar;
    float _curShieldVal = 0, _maxShieldVal = 0;
    uint _uBattleStartTime = 0;  // of the server; 0: not fighting
    uint _uNormalAttackCount = 0, _uBeAttackCount = 0;
    bool _isDead = false, _isReady2Destroy = false;
    RoleType _roleType = RT_NONE;
    float _atkSpeedAttrVal = 1;
    std::map<uint, int> _usedSkillIds, _brakedSkillIds;
    eRace _currentRace = eRaceUnknow;
    eRaceCompType _currentRaceComp = eRaceCompUnknow;
    bool IsLocalHero();          // of its own world

private:
    void CountHit(int change);
    Point GetTipPosition();
};

}
