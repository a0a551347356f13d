#pragma once
// The game without a server: its tables and windows, and a hero on a road.
#include "net/RoleRecords.h"
#include <functional>
#include <string>

namespace game {

using DrawFrame = std::function<bool()>;  // false: the program ends

Shared<_stPlayerData> TestHero();  // the record of a knight who has nothing
void TellTime();                   // in each frame: statuses and cooldowns go by the server's clock
void StartGame(const DrawFrame& frame);
void OpenRoad(const std::string& name, Shared<_stPlayerData> hero, const DrawFrame& frame);

}
