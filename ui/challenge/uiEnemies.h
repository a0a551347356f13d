#pragma once
// A list of enemies to choose from: their face, level and kin, which ones are beaten, locked or due.
#include "engine/widgets.h"

namespace game {

using namespace engine;

struct Enemy {
    uint32_t idMonster = 0;
    std::string level;            // the line below the name
    bool isLocked = false, isDone = false, isDue = false;
    std::string name = {};        // in place of its own
};

class uiEnemies : public Component {
public:
    void Show(std::vector<Enemy> enemies, int selected);
    void Reveal(int idx) { _list->ScrollTo(idx); }
    void OnSelect(std::function<void(int idx)> call) { _onSelect = std::move(call); }

private:
    friend class uiEnemyRow;
    std::vector<Enemy> _enemies;
    int _idxSelect = -1;
    std::function<void(int)> _onSelect;
    Ref<ListView> _list = Get<ListView>();
};

}
