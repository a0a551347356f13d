#pragma once
// Everyone who looks and fights like a hero: the player's own, opponents, robots, models in windows.
#include "ItemPackage.h"
#include "Role.h"
#include "net/RoleRecords.h"

namespace game {

class IPlayer : public Role {
public:
    IPlayer();
    ~IPlayer() override;
    virtual bool Create(Shared<_stRoleInfo> info);  // holds the record itself, not a copy
    Shared<_stRoleInfo> GetRoleInfo() const { return _info; }
    std::string GetName() const override { return _info->szName; }
    uint GetLevel() const override { return _info->uLevel; }
    virtual ItemPackage& GetEquipBackpack() { return _worn; }  // what he wears; the local hero: his bag too
    virtual int GetCurWaypointIdx() const { return -1; }
    virtual void EquipItems(bool /*forUI*/) {}
    virtual void Ready2Attack(int /*waypoint*/) {}
    uint GetLasttimeCalculateFightValue() const { return 0; }

protected:
    Shared<_stRoleInfo> _info;

private:
    ItemPackage _worn;
};

}
