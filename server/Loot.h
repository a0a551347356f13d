#pragma once
// Things that the server hands out.
#include "actors/ItemPackage.h"
#include "net/RoleRecords.h"

namespace game {

uint Between(uint low, uint high);  // by chance, both included
bool Chance(uint share, uint of = 100);
size_t Weighted(const std::vector<uint>& weights);  // a place in the list, drawn by its weights

// -1: as many as its row allows.
Shared<_stEquipItem> MakeItem(_stPlayerData& player, uint idData, uint amount = 1, int randomAttributes = -1);
std::vector<uint> GearUpTo(uint level);  // what can be worn at that level
uint8_t FaceOf(uint profession);  // the portrait that it has from the start
uint OneOf(uint idMix);             // an item, or by chance one of a group; 0: there is none
Records<_stEquipItem> Draw(_stPlayerData& player, uint idDropTable);
void Add(Records<_stEquipItem>& items, Records<_stEquipItem> more);  // stacks of one thing become one

Shared<Item> GetLoose(const ItemPackage& bag, uint idItem);  // none: he doesn't have it, or wears it

}
