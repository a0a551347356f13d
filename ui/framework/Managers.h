#pragma once
// Short ways to what every window asks.
#include "data/DataManager.h"
#include "net/Network.h"
#include "net/RoleRecords.h"

namespace game {

class Account;

Shared<_stPlayerData> Me();                                     // the player's record; none before his hero has entered
Account& Mine();                                                // his account: bags, and what is open to him; throws without a hero
uint Now();                                                     // of the server
inline Network& Server() { return *Network::Instance(); }       // what it is asked

}
