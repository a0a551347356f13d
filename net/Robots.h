#pragma once
// Opponents whom the server plays. Their records say little, and their strength lies where others have gear.
#include "RoleRecords.h"

namespace game {

inline bool IsRobot(uint idRole) { return idRole && idRole < 10000; }
std::string NameOf(const _stRoleInfo& player);                         // outside China robots bear no names
// One who can fight, with companions drawn anew; a player stays as he is.
Shared<_stRoleInfo> SimulationRobotData(Shared<_stRoleInfo> record);

}
