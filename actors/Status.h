#pragma once
// A buff or debuff on an actor: its layers, its time, and what it does while it lasts.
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

    uint GetId() const { return _data->id; }
    const StatusData& GetData() const { return *_data; }
    Role& GetOwner() const { return _owner; }
    Ref<Role> GetSource() const { return _statusFrom; }
    bool IsDead() const { return _bDestoryFlag; }  // over; its list takes it out at the next update
    bool IsBornStatus() const { return _bBornStatus; }
    int GetOverlayNum() const { return _curOverlayCount; }
    uint LiftTimeSecForUI() const;  // whole seconds left

    void CheckRemoveCondition(eStatusRemoveType type, float value);
    void AddOverlayNum(int count);
    void SetOverlayNum(int count);
    void ResetLiftTime(float seconds) { _fLifeTimeSec = seconds; }
    void SetSkillDamage(float value) { _skillDamage = value; }
    int CostEffectValue(int damage);  // what passes a shield of layers
    int OnDecHp(int damage);          // what passes a shield made of an attribute

private:
    float GetLayerPoints() const;
    void CheckDestroy();
    void OnStatusExtraEffect();

    Role& _owner;
    Row<const StatusData> _data;
    Ref<Role> _statusFrom;
    int _curOverlayCount = 0;
    float _fEffectLoopTimeSec = 0, _fLifeTimeSec = 0;  // seconds left; 0: none
    std::array<float, eStatusRemoveMax> _arrRemoveCondition{};
    float _totalEffectValue = 0;
    float _fShieldValue = 0, _fShieldValueEffect = 0;
    float _skillDamage = 0;
    bool _bDestoryFlag = false, _bEnded = false, _bBornStatus;
};

}
