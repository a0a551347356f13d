#pragma once
// A companion of a hero: what its record and its row say, and its body beside him if it fights.
#include "Role.h"
#include "data/PetConfig.h"
#include "net/ItemRecords.h"

namespace game {

class IPlayer;

class Pet : public Role {
public:
    Pet();
    ~Pet() override;
    bool Create(Shared<_stPet> info);  // holds the record itself, not a copy
    void SetOwner(Ref<IPlayer> owner) { _owner = owner; }
    Ref<Role> GetOwner() override;
    Shared<_stPet> GetInfo() const { return _info; }
    Row<const PetData> GetData() const { return _data; }
    eRace GetRace() const override { return _data ? eRace(_data->uRace) : eRaceUnknow; }
    bool IsInBattleTeam() const { return _info->ucPositionFlag >= 1 && _info->ucPositionFlag <= 5; }
    bool IsBattle() const { return _info->ucPositionFlag >= 1 && _info->ucPositionFlag <= 3; }  // the others of the team only add attributes

    uint GetActiveSkillId() const;
    uint GetSoulSkillId() const;       // 0: it has none

    // Beside its hero
    void Show(bool, Point) {}
    void SetFollow() {}
    void StartMove(float /*delay*/) {}
    void StopMove() {}
    void Ready2Attack() {}
    void StopAttack() {}
    void EnterXPMode(bool) {}
    bool CanUseSkill() const { return false; }
    bool UseSkill() { return false; }
    void StartSkill() {}
    void StartSkillCoolDown() {}
    float GetSkillCoolMaxSec() const { return 0; }
    float GetSkillCoolTimePercent() const { return 0; }

private:
    Ref<IPlayer> _owner;
    Shared<_stPet> _info;
    Row<const PetData> _data;
};

}
