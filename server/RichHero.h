#pragma once
#include "net/RoleRecords.h"

namespace game {

// A hero who has come far and has something of everything: PracticeServer::newcomers = MakeRich, and all new heroes are.
void MakeRich(_stPlayerData& player);

}
