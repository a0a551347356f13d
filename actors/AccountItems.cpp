// What comes into the bags and leaves them, and what is worn.
#include "Account.h"
#include "data/DataManager.h"
#include "data/SkinConfig.h"
#include "net/actions/Gear.h"

namespace game {

void Account::AddItem(const Shared<_stEquipItem>& iteminfo) {
    const Row<const ItemData> row = DataManager::Instance()->GetItemData(iteminfo->idData);
    if (!row) return Log::Error("AddItem" + std::to_string(iteminfo->idData));
    if (!row->isEquipment()) return _itemBackpack.AddItem(iteminfo->idData, Limit(iteminfo->GetOverlayNum()), iteminfo->uExpireTime, false, iteminfo->idItem);
    const auto item = Item::New(iteminfo);
    item->_bNewGet = true;
    _equipBackpack.AddItem(item);  // whether there is room or not
}

void Account::TakeItem(uint idData, uint amount) {
    if (amount) _itemBackpack.AddItem(idData, -Limit(amount), 0, false);
}
void Account::GiveItem(uint idData, uint amount) { _itemBackpack.AddItem(idData, Limit(amount), 0, false); }

void Account::ItemCompose(uint idDataOrAll, uint amount, uint idLastSpawn) {
    const Row<const ItemData> row = DataManager::Instance()->GetItemData(idDataOrAll);
    const bool isGear = idDataOrAll == ItemPackage::ComposeAllAdvanced || (row && row->isAdvancedEquipment());
    (isGear ? _equipBackpack : _itemBackpack).OnItemCompose(idDataOrAll, amount, idLastSpawn);
}

void Account::OnEquipItem(int met, uint /*type*/) {
    PackWorn();
    if (met == eMETNormal) CheckMaster(eSMTPlayerEquipment);
}

void Account::EquipAdvancedItem(int type) {
    PackWorn();
    CheckMaster(uint(type) + eSMTMount);
}

void Account::SetEquipBackpackOpenSize(uint uSize) {
    _data->usEquipPkgExtendSize = Limit<uint16_t>(uSize);
    _equipBackpack.SetOpenSize(uSize);
}

void Account::OnRedEquipmentChange(uint uTotalStep) { SetAchievementData(eATRedEquipmentTotalStep, uTotalStep); }

static const Account::Rules items{
    {actionEquipMount, [](Account& a, MSG_INFO_ACTION& m) {
         a.GetEquipBackpack().EquipmentMount(int(m.uData1), m.uData2, m.uData3);
         a.OnEquipItem(int(m.uData1), m.uData2);
     }},
    {actionItemExpireNow, [](Account& a, MSG_INFO_ACTION& m) { (m.uData1 == eItemTypeEquip ? a.GetEquipBackpack() : a.GetBackpack()).DeleteItem(m.uData2); }},
    {actionEquipDecomposeV2, [](Account& a, MSG_INFO_ACTION& m) { a.AddDayMissionTimes(eMTEquipmentDecompose, m.uData2); }},
    {actionItemCompose, [](Account& a, MSG_INFO_ACTION& m) { a.ItemCompose(m.uData1, m.uData2, m.idRole); }},
    {actionItemSell, [](Account& a, MSG_INFO_ACTION& m) { a.TakeItem(m.uData1, m.uData2), a.AddCoin(m.uData3); }},
    {actionItemUse, [](Account& a, MSG_INFO_ACTION& m) { a.TakeItem(m.idRole, m.uData2); }},
    {actionExtendPkg, [](Account& a, MSG_INFO_ACTION& m) { a.SetEquipBackpackOpenSize(m.uData2); }},
    {actionDiamondBuyItem, [](Account& a, MSG_INFO_ACTION& m) {
         a.SetDiamond(m.uData3);
         if (m.uData1 != NONE) a.OnDiamondBuyItem(m.uData1, m.uData2);
     }},
};

}
