#pragma once
// What attacks the hero: enemies of the road, bosses, and what their skills bring.
#include "Role.h"
#include "data/MonsterData.h"
#include "net/Messages.h"

namespace game {

class Monster : public Role {
public:
    Monster();
    bool Create(uint id);              // false: there is no such row, and no model may be made
    struct Spawn {                     // what the world knows of it; Revive forgets all of it
        int bornWaypointIdx = -1, spawnIdx = -1;  // spawnIdx below 0: its death doesn't count
        Shared<_stSpawnInfo> info;     // none: it pays nothing
        bool isClone = false, isBySkill = false;
        float damagePercent = .5f, lifeTime = 0;
    } spawn;
    bool _isMarkAsTarget = false;      // a pet has chosen it

    std::string GetName() const override;
    uint GetLevel() const override;
    uint GetMonsterID() const override;
    int GetBornWaypointIdx() const override { return spawn.bornWaypointIdx; }
    bool IsCloneAI() const override { return spawn.isClone; }
    void SetSummonDivideCopyFlag() override { spawn.isBySkill = true; }
    void SetLifeTime(float seconds) override { spawn.lifeTime = seconds; }
    void Revive() override;

private:
    Row<const MonsterData> _data;
};

}
