#pragma once
// A buff or debuff on an actor: its layers, its time, and when it goes. What its kind does is in StatusKind.h.
#include "data/StatusData.h"

namespace game {

class Role;

class Status : public Tracked {
public:
    Status(Role& owner, bool isBornStatus) : _owner(owner), _bBornStatus(isBornStatus) {}
    bool Create(uint id);  // false: no such row
    void SetSource(Ref<Role> source);
    void Update(float dt);
    void Destroy();        // its end effects, once

    const StatusData& GetData() const { return *_data; }
    Role& GetOwner() const { return _owner; }
    Ref<Role> GetSource() const { return _statusFrom; }
    bool IsDead() const { return _bDestoryFlag; }  // over; its list takes it out at the next update
    bool IsBornStatus() const { return _bBornStatus; }
    int GetOverlayNum() const { return _curOverlayCount; }
    float GetEffect() const { return _data->fEffectData * float(_curOverlayCount); }  // of all layers
    float GetLayerPoints() const;                 // what one layer of a shield holds
    float GetHeldPoints() const;                  // what is left of all its layers
    float GetBaseAttr(bool isOfSource) const;     // the share of an attribute that some kinds go by; 0 without a source
    float GetSkillDamage() const { return _skillDamage > 0 ? _skillDamage : 1; }
    float GetShieldValueEffect() const { return _fShieldValueEffect; }
    uint LiftTimeSecForUI() const;                // whole seconds left

    void CheckRemoveCondition(eStatusRemoveType type, float value);
    void AddOverlayNum(int count);
    void SetOverlayNum(int count);
    void ResetLiftTime(float seconds) { _fLifeTimeSec = seconds; }
    void SetSkillDamage(float value) { _skillDamage = value; }
    int CostEffectValue(int damage);  // what passes a shield of layers
    int OnDecHp(int damage);          // what passes a shield made of an attribute

private:
    void ChangeLayers(int count);
    void OnStatusExtraEffect();

    Role& _owner;
    Row<const StatusData> _data;
    Ref<Role> _statusFrom;
    float _fEffectLoopTimeSec = 0, _fLifeTimeSec = 0;  // seconds left; 0: none
    int _curOverlayCount = 0;
    float _totalEffectValue = 0;                          // of the layers that still hold
    float _fShieldValue = 0, _fShieldValueEffect = 0;  // points left, points taken of the last hit
    float _skillDamage = 0;                               // of whoever applied it, at that time
    std::array<float, eStatusRemoveMax> _arrRemoveCondition{};
    bool _bDestoryFlag = false, _bEnded = false, _bBornStatus;
};

}
