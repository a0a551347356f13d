// What comes into the bags and leaves them, and what is worn.
#include "AccountRules.h"
#include "data/DataManager.h"
#include "net/actions/Gear.h"

namespace game {

void Account::AddItem(const Shared<_stEquipItem>& iteminfo) {
    const Row<const ItemData> row = Tables().GetItemData(iteminfo->idData);
    if (!row) return Log::Error("AddItem" + std::to_string(iteminfo->idData));
    if (!row->isEquipment())
        return _itemBackpack.AddItem(iteminfo->idData, Limit(iteminfo->GetOverlayNum()), iteminfo->uExpireTime, false, iteminfo->idItem);
    const auto item = Item::New(iteminfo);
    item->_bNewGet = true;
    _equipBackpack.AddItem(item);  // whether there is room or not
}

void Account::TakeItem(uint idData, uint amount) {
    if (amount) _itemBackpack.AddItem(idData, -Limit(amount), 0, false);
}
void Account::GiveItem(uint idData, uint amount) { _itemBackpack.AddItem(idData, Limit(amount), 0, false); }

void Account::OnEquipItem(int met, uint /*type*/) {
    PackWorn();
    if (met == eMETNormal) CheckMaster(eSMTPlayerEquipment);
}

void Account::SetEquipBackpackOpenSize(uint uSize) {
    _data->usEquipPkgExtendSize = Limit<uint16_t>(uSize);
    _equipBackpack.SetOpenSize(uSize);
}

void Account::OnRedEquipmentChange(uint uTotalStep) { SetAchievementData(eATRedEquipmentTotalStep, uTotalStep); }

// uData1, uData2: where; uData3: the piece
static void EquipmentMount(Account& a, D&, const M& m) {
    a.GetEquipBackpack().EquipmentMount(int(m.uData1), m.uData2, m.uData3);
    a.OnEquipItem(int(m.uData1), m.uData2);
}

// uData1: of which kind, or all; uData2: how many; idRole: the last id that was given before
static void ItemCompose(Account& a, D&, const M& m) {
    const Row<const ItemData> row = Tables().GetItemData(m.uData1);
    const bool isGear = m.uData1 == ItemPackage::ComposeAllAdvanced || (row && row->isAdvancedEquipment());
    (isGear ? a.GetEquipBackpack() : a.GetBackpack()).OnItemCompose(m.uData1, m.uData2, m.idRole);
}

// uData1, uData2: what was bought and how much, or none; uData3: his diamonds
static void DiamondBuyItem(Account& a, D&, const M& m) {
    a.SetDiamond(m.uData3);
    if (m.uData1 != NONE) a.GiveItem(m.uData1, m.uData2);
}

static const Rules items{
    {actionEquipMount, EquipmentMount},
    {actionItemExpireNow,
        [](Account& a, D&, const M& m) { (m.uData1 == eItemTypeEquip ? a.GetEquipBackpack() : a.GetBackpack()).DeleteItem(m.uData2); }},
    {actionEquipDecomposeV2, [](Account& a, D&, const M& m) { a.AddDayMissionTimes(eMTEquipmentDecompose, m.uData2); }},
    {actionItemCompose, ItemCompose},
    {actionItemSell, [](Account& a, D&, const M& m) { a.TakeItem(m.uData1, m.uData2), a.AddCoin(m.uData3); }},
    {actionItemUse, [](Account& a, D&, const M& m) { a.TakeItem(m.idRole, m.uData2); }},
    {actionExtendPkg, [](Account& a, D&, const M& m) { a.SetEquipBackpackOpenSize(m.uData2); }},
    {actionDiamondBuyItem, DiamondBuyItem},
};

}
