// Forging, refining, gems, hallowed gear, and the masteries that come of them.
#include "Account.h"
#include "data/DataManager.h"
#include "net/actions/Gear.h"
#include <numeric>

namespace game {

static uint Sum(const auto& levels) { return std::accumulate(levels.begin(), levels.end(), 0u); }

static uint GemLevels(const Fixed<uint16_t, 4>& holes) {
    uint levels = 0;
    for (const uint id : holes)
        if (const auto gem = DataManager::Instance()->GetItemData(id)) levels += gem->GetGemLev();
    return levels;
}

void Account::OnStrengthenFinish(int type, uint levsup, uint idMaterial, uint uDelCnt) {
    Raise(_data->arrEquipStrength[type], levsup);
    TakeItem(idMaterial, uDelCnt);
    CheckMaster(eSMStrengthen);
    SetAchievementData(eATEquipmentStrengthenTotalLevel, Sum(_data->arrEquipStrength));
}

void Account::OnRefineFinish(bool bSuccess, int type, uint idMaterial, uint uDelCnt) {
    if (bSuccess) Raise(_data->arrEquipRefine[type], 1);
    TakeItem(idMaterial, uDelCnt);
    CheckMaster(eSMRefine);
    SetAchievementData(eATEquipmentRefineTotalLevel, Sum(_data->arrEquipRefine));
}

void Account::OnRefineBreakFinish(int type, uint levBreak, uint idMaterial, uint uDelCnt) {
    _data->arrEquipRefineBreak[type] = Limit<uint16_t>(levBreak);
    TakeItem(idMaterial, uDelCnt);
}

// Gems

void Account::CheckGems() {
    CheckMaster(eSMGem);
    uint levels = 0;
    for (const auto& holes : _data->arrEquipGem) levels += GemLevels(holes);
    SetAchievementData(eATEquipmentGemTotalLevel, levels);
}

void Account::OnEmbedGem(uint type, uint idxSlot, uint idGem, uint idOldGem) {
    _data->arrEquipGem[type][idxSlot] = Limit<uint16_t>(idGem);
    TakeItem(idGem, 1);
    if (idOldGem) GiveItem(idOldGem, 1);
    CheckGems();
}

void Account::OnUnembedGem(uint type, uint idxSlot) {
    auto& holes = _data->arrEquipGem[type];
    for (uint hole = 0; hole < holes.size(); ++hole)
        if ((idxSlot == holes.size() || hole == idxSlot) && holes[hole]) GiveItem(std::exchange(holes[hole], uint16_t(0)), 1);
}

void Account::OnUpgradeEmbedGem(uint type, uint idxSlot, uint idGem, uint uComposeFlag) {
    const uint before = _data->arrEquipGem[type][idxSlot];
    uint64_t need = 2;  // more of them, or three of the level below for each
    for (uint levels = 0, id = before; uComposeFlag && need && levels < 18 && DataManager::Instance()->GetItemData(id); ++levels, --id) {
        const uint have = Limit<uint>(std::min<uint64_t>(_itemBackpack.QueryItemAmount(id), need));
        TakeItem(id, have);
        need = (need - have) * 3;
    }
    if (!uComposeFlag) {
        TakeItem(idGem, 1);
        GiveItem(before, 1);
    }
    _data->arrEquipGem[type][idxSlot] = Limit<uint16_t>(idGem);
    CheckGems();
}

// Hallowed gear

void Account::EquipComposeUpgrade(int met, uint typeEquip, uint idData, uint idItem) {
    const Row<const ItemData> row = DataManager::Instance()->GetItemData(idData);
    TakeItem(row->idComposeMaterial, row->uNeedComposeMaterialAmount);
    if (const auto worn = _equipBackpack.GetEquipItem(met, typeEquip)) {
        worn->Upgrade(idData);
    } else {
        const auto made = Item::New(idData);
        made->GetInfo()->idItem = idItem;
        _equipBackpack.SetEquipItem(met, typeEquip, made);
        PackWorn();
    }
    _equipBackpack.CheckRedEquipment();
}

uint Account::GetGodeEquipmentLevel(int type) const {
    uint least = NONE;
    for (uint place = 0; place < eEquipTypeMax; ++place) {
        const auto item = _equipBackpack.GetEquipItem(type, place);
        least = std::min(least, item ? item->GetItemData()->GetEquipmentLevel() : 0);
    }
    return least;
}

// Suit masters

std::vector<SuitMasterEntry> Account::GetMasterEntries(uint type) const {
    std::vector<SuitMasterEntry> entries;
    const auto add = [&](const Shared<Item>& item, uint ItemData::*level) {
        if (item) entries.push_back({(*item->GetItemData()).*level, item->GetItemQualityLev()});
    };
    const auto addLevels = [&](const auto& levels) {
        for (const uint level : levels) entries.push_back({level, 0});
    };
    if (type == eSMTPlayerEquipment)
        for (uint place = 0; place < eEquipTypeMax; ++place) add(_equipBackpack.GetEquipItem(eMETNormal, place), &ItemData::uLimitPlayerLevel);
    if (type >= eSMTMount && type <= eSMTGodWeapon)
        for (uint place = 0; place < 4; ++place) add(_equipBackpack.GetAdvancedEquipment(int(type - eSMTMount), place), &ItemData::uEffectData0);
    if (type == eSMStrengthen) addLevels(_data->arrEquipStrength);
    if (type == eSMRefine) addLevels(_data->arrEquipRefine);
    if (type == eSMGem)
        for (const auto& holes : _data->arrEquipGem) entries.push_back({GemLevels(holes), 0});
    return entries;
}

Row<const SuitMasterData> Account::GetBestMaster(uint type) const { return DataManager::Instance()->GetBestSuitMasterData(type, GetMasterEntries(type)); }

Row<const SuitMasterData> Account::GetHeldMaster(uint type) const {
    const uint ids[] = {0, _data->idSuitMaster, _data->arrAdvanced[0]->idSuitMaster, _data->arrAdvanced[1]->idSuitMaster, _data->arrAdvanced[2]->idSuitMaster,
                        _data->idStrengthenMaster, _data->idGemMaster, _data->idRefineMaster};
    return DataManager::Instance()->GetSuitMasterData(At(ids, type));
}

void Account::CheckMaster(uint type) {
    const auto best = GetBestMaster(type), held = GetHeldMaster(type);
    if (best && best->uLevel > (held ? held->uLevel : 0)) Request(actionEquipApplySuitMaster, best->id);
}

void Account::OnSuitMasterUpgrade(uint idSuitMaster) {
    const uint type = DataManager::Instance()->GetSuitMasterData(idSuitMaster)->type;
    if (type == eSMTPlayerEquipment) _data->idSuitMaster = idSuitMaster;
    else if (type == eSMStrengthen) _data->idStrengthenMaster = uint16_t(idSuitMaster);
    else if (type == eSMGem) _data->idGemMaster = uint16_t(idSuitMaster);
    else if (type == eSMRefine) _data->idRefineMaster = uint16_t(idSuitMaster);
    else _data->arrAdvanced[type - eSMTMount]->idSuitMaster = idSuitMaster;
    OnNews(News::Master, idSuitMaster);
}

static const Account::Rules forge{
    {actionEquipStrengthen, [](Account& a, MSG_INFO_ACTION& m) {
         a.OnStrengthenFinish(int(m.uData1), m.idRole, m.uData2, m.uData3);
         a.AddDayMissionTimes(eMTEquipmentStrengthen, m.idRole);
     }},
    {actionEquipRefine, [](Account& a, MSG_INFO_ACTION& m) {
         a.OnRefineFinish(m.idRole != 0, int(m.uData1), m.uData2, m.uData3);
         a.AddDayMissionTimes(eMTEquipmentRefine, 1);
     }},
    {actionEquipRefineBreak, [](Account& a, MSG_INFO_ACTION& m) { a.OnRefineBreakFinish(int(m.uData1), m.idRole, m.uData2, m.uData3); }},
    {actionEquipEmbedGem, [](Account& a, MSG_INFO_ACTION& m) { a.OnEmbedGem(m.uData1, m.uData2, m.uData3, m.idRole); }},
    {actionEquipUnEmbedGem, [](Account& a, MSG_INFO_ACTION& m) { a.OnUnembedGem(m.uData1, m.uData2); }},
    {actionEquipUpgradeGem, [](Account& a, MSG_INFO_ACTION& m) {
         if (m.uData3) a.OnUpgradeEmbedGem(m.uData1, m.uData2, m.uData3, m.idRole);
     }},
    {actionEquipComposeUpgrade, [](Account& a, MSG_INFO_ACTION& m) { a.EquipComposeUpgrade(int(m.uData1), m.uData2, m.uData3, m.idRole); }},
    {actionEquipApplySuitMaster, [](Account& a, MSG_INFO_ACTION& m) { a.OnSuitMasterUpgrade(m.uData1); }},
    {actionGetGodEquipmentReward, [](Account& a, MSG_INFO_ACTION& m) { a.GetPlayerData()->uGodEquipmentRewardMask = m.uData2; }},
};

}
