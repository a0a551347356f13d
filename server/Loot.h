#pragma once
// Things that the server hands out.
#include "net/RoleRecords.h"

namespace game {

Shared<_stEquipItem> MakeItem(_stPlayerData& player, uint idData, uint amount = 1, int randomAttributes = -1);  // -1: as many as its row allows
void Give(_stPlayerData& player, const Shared<_stEquipItem>& item);  // into his bag
Records<_stEquipItem> Draw(_stPlayerData& player, uint idDropTable);

}
