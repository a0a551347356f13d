#pragma once
// The statuses of one actor: what may come upon it, what they take of a hit, when they go.
#include "Status.h"
#include <map>

namespace game {

class RoleStatus {
public:
    explicit RoleStatus(Role& owner) : _owner(owner) {}
    void AddStatus(uint id, Ref<Role> source, float skillDamage = 0, bool isBornStatus = false);
    void Update(float dt);
    int OnDecHp(int hp, bool fromPhysical);  // the part of a hit that passes
    void BreakStatus(eStatusRemoveType type, float value);
    void RemoveStatusById(uint id);
    void Strip(bool isGood);    // what a purge takes off: favours of an enemy, or what weakens oneself
    void ClearAllBadStatus();
    void ClearAllGoodStatus();  // not what it was born with
    void ClearAllRaceStatus();
    void ClearAllStatus();      // at once
    void ShowEffects();         // around whom they lie upon; none around the dead

    // The first one that fits; those that are over count until the next update.
    Ref<Status> GetStatusByType(eStatusType type) const;
    Ref<Status> GetStatusById(uint id) const;
    Ref<Status> GetStatusByIdx(uint idx) const { return Has(_listStatus, idx) ? _listStatus[idx].get() : nullptr; }
    uint GetStatusAmount() const { return uint(_listStatus.size()); }
    // Any of them.
    template <std::same_as<eStatusType>... Types> bool HasStatus(Types... types) const { return _kinds & (Bit(types) | ...); }
    float GetGreatestEffect(eStatusType type) const;  // at least 0

    // Layers by kind
    void AddStatusGainCount(uint type, uint count) { _dicStatusGainNum[type] += count; }
    void AddStatusLostCount(uint type, uint count) { _dicStatusLostNum[type] += count; }
    uint GetStatusGainCount(uint type) const;
    uint GetStatusLostCount(uint type) const;

private:
    static uint64_t Bit(uint type) { return type < eStatusMax ? uint64_t(1) << type : 0; }
    bool Refuses(const StatusData& row);
    void ShowTip(const StatusData& row);
    template <class Fits> void End(Fits fits);
    int AbsorbByLayers(eStatusType type, int damage);
    void CountKinds();

    Role& _owner;
    std::vector<Owned<Status>> _listStatus;  // in the order in which they came; grows and shrinks while it is walked
    uint64_t _kinds = 0;                     // of all in the list
    std::map<std::string_view, Ref<SceneObject>> _effects;  // one of each, however many statuses look like that
    std::map<uint, uint> _dicStatusLostNum, _dicStatusGainNum;
};

}
