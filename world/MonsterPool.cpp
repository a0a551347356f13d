/*
 * Keeps monsters by id for reuse; ownership passes in on recycling and out again on finding.
 */
#include "MonsterPool.h"

namespace game {

Owned<Monster> MonsterPool::FindMonster(uint id) {
    const auto found = _asleep.find(id);
    if (found == _asleep.end() || found->second.empty()) return {};
    // Moved out before the erase, which would otherwise destroy the monster; the one asleep
    // longest goes first.
    Owned<Monster> monster = std::move(found->second.front());
    found->second.erase(found->second.begin());
    return monster;
}

void MonsterPool::RecycleMonster(Owned<Monster> monster) {
    Actors<Monster>& asleep = _asleep[monster->GetMonsterID()];
    if (asleep.size() < _most) asleep.push_back(std::move(monster));
    else monster->Destory();
}

void MonsterPool::Clear() {
    for (auto& [id, asleep] : _asleep) DestroyAll(asleep);
    _asleep.clear();
}

}
