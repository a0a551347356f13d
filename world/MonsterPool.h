#pragma once
// Dead monsters that wait, hidden, until one of their kind is needed again.
#include "Targets.h"
#include "actors/Monster.h"
#include <map>

namespace game {

class MonsterPool {
public:
    explicit MonsterPool(size_t most) : _most(most) {}   // of each kind
    ~MonsterPool() { Clear(); }
    Owned<Monster> FindMonster(uint id);                 // none: all of its kind are in use
    void RecycleMonster(Owned<Monster> monster);
    void Clear();

private:
    const size_t _most;
    std::map<uint, Actors<Monster>> _asleep;
};

}
