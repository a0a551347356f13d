#include "Monster.h"
#include "data/DataManager.h"

namespace game {

Monster::Monster() { _roleType = RT_MONSTER; }

bool Monster::Create(uint id) {
    _data = DataManager::Instance()->GetMonsterData(id);
    return bool(_data);
}

std::string Monster::GetName() const { return _data ? _data->GetName() : Role::GetName(); }
uint Monster::GetLevel() const { return _data ? _data->uLevel : Role::GetLevel(); }
uint Monster::GetMonsterID() const { return _data ? _data->id : 0; }

void Monster::Revive() {
    Role::Revive();
    spawn = {};
    _isMarkAsTarget = false;
}

}
