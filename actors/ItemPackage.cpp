#include "ItemPackage.h"

namespace game {

Shared<Item> ItemPackage::GetEquipItem(int, uint) const { return {}; }
void ItemPackage::SetEquipItem(int, uint, Shared<Item>) {}
Shared<Item> ItemPackage::GetAdvancedEquipment(int, uint) const { return {}; }
void ItemPackage::SetAdvancedEquipItem(int, uint, Shared<Item>) {}
void ItemPackage::EquipmentMount(int, uint, uint) {}
void ItemPackage::AdvancedEquipMount(int, uint) {}
void ItemPackage::AdvancedEquipUnMount(int, uint) {}
Shared<Item> ItemPackage::GetItem(uint) const { return {}; }
Shared<Item> ItemPackage::GetItemByDataID(uint) const { return {}; }
uint ItemPackage::QueryItemAmount(uint) const { return 0; }
bool ItemPackage::IsGemCanCompose() const { return false; }
uint ItemPackage::QueryBestGemItem(uint) const { return 0; }
uint ItemPackage::QuerySameRacePetPieceAmountByQuality(uint, uint, uint, uint) const { return 0; }
bool ItemPackage::IsGemComposeUpgrade(uint) const { return false; }
void ItemPackage::UnpackAdd(Shared<Item>) {}
void ItemPackage::AddItem(Shared<Item>) {}
void ItemPackage::AddItem(uint, int, uint, bool) {}
void ItemPackage::DeleteItem(uint) {}
void ItemPackage::CheckExpire(uint, uint) {}
void ItemPackage::OnItemCompose(uint, uint, uint) {}
List<uint> ItemPackage::EquipDecompose(uint, uint) { return {}; }
uint ItemPackage::BetterThanEquip(const Shared<Item>&) const { return 0; }
Shared<Item> ItemPackage::GetBestEquipment(int, uint) const { return {}; }
Shared<Item> ItemPackage::GetBetterEquipment(int, uint) const { return {}; }

}
