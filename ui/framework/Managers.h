#pragma once
// Short ways to what every window asks.
#include "actors/Player.h"
#include "data/DataManager.h"
#include "net/GameKernel.h"
#include "net/Network.h"

namespace game {

inline Ref<Player> Hero() { return Player::Self(); }               // none before he has entered
inline DataManager& Tables() { return *DataManager::Instance(); }
inline GameKernel& Kernel() { return GameKernel::Instance(); }     // what the server has told
inline Network& Server() { return *Network::Instance(); }          // what it is asked

}
