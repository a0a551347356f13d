#pragma once
// Things that the server hands out.
#include "net/RoleRecords.h"

namespace game {

uint Between(uint low, uint high);  // by chance, both included
Shared<_stEquipItem> MakeItem(_stPlayerData& player, uint idData, uint amount = 1, int randomAttributes = -1);  // -1: as many as its row allows
uint OneOf(uint idMix);               // an item, or by chance one of a group; 0: there is none
Records<_stEquipItem> Draw(_stPlayerData& player, uint idDropTable);

}
