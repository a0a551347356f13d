#pragma once
// The statuses of one actor: what may come upon it, what they take of a hit, when they go.
#include "Status.h"
#include <map>

namespace game {

class RoleStatus {
public:
    explicit RoleStatus(Role& owner) : _owner(owner) {}
    void AddStatus(uint id, Ref<Role> source, float skillDamage = 0, bool needTip = false, bool isBornStatus = false);
    void Update(float dt);
    int OnDecHp(int hp, bool fromPhysical);  // the part of a hit that passes
    void BreakStatus(eStatusRemoveType type, float value);
    void RemoveStatusById(uint id);
    void ClearAllBadStatus();
    void ClearAllGoodStatus();  // not what it was born with
    void ClearAllRaceStatus();
    void ClearAllStatus();

    // The first one that fits; those that are over count until the next update.
    Ref<Status> GetStatusByType(eStatusType type) const;
    Ref<Status> GetStatusById(uint id) const;
    Ref<Status> GetStatusByIdx(uint idx) const;
    uint GetStatusAmount() const { return uint(_listStatus.size()); }
    bool HasStatus(eStatusType type) const;

    void AddStatusGainCount(uint type, uint count) { _dicStatusGainNum[type] += count; }
    void AddStatusLostCount(uint type, uint count) { _dicStatusLostNum[type] += count; }
    uint GetStatusGainCount(uint type) const;
    uint GetStatusLostCount(uint type) const;

private:
    Role& _owner;
    std::vector<Owned<Status>> _listStatus;  // in the order in which they came
    std::map<uint, uint> _dicStatusLostNum, _dicStatusGainNum;  // layers by kind
};

}
