// Forging, refining, gems, hallowed gear, and the masteries that come of them.
#include "AccountRules.h"
#include "data/DataManager.h"
#include "net/actions/Gear.h"
#include <numeric>

namespace game {

static uint Sum(const auto& levels) { return std::accumulate(levels.begin(), levels.end(), 0u); }

static uint GemLevels(const Fixed<uint16_t, 4>& holes) {
    uint levels = 0;
    for (const uint id : holes)
        if (const auto gem = Tables().GetItemData(id)) levels += gem->GetGemLev();
    return levels;
}

// uData1: of which place; idRole: levels more; uData2, uData3: what it took and how much
static void OnStrengthenFinish(Account& a, D& d, const M& m) {
    Raise(d.arrEquipStrength[m.uData1], m.idRole);
    a.TakeItem(m.uData2, m.uData3);
    a.CheckMaster(eSMStrengthen);
    a.SetAchievementData(eATEquipmentStrengthenTotalLevel, Sum(d.arrEquipStrength));
    a.AddDayMissionTimes(eMTEquipmentStrengthen, m.idRole);
}

// uData1: of which place; idRole: whether it worked; uData2, uData3: what it took and how much
static void OnRefineFinish(Account& a, D& d, const M& m) {
    if (m.idRole) Raise(d.arrEquipRefine[m.uData1], 1);
    a.TakeItem(m.uData2, m.uData3);
    a.CheckMaster(eSMRefine);
    a.SetAchievementData(eATEquipmentRefineTotalLevel, Sum(d.arrEquipRefine));
    a.AddDayMissionTimes(eMTEquipmentRefine, 1);
}

// uData1: of which place; idRole: the limit that is broken now; uData2, uData3: what it took and how much
static void OnRefineBreakFinish(Account& a, D& d, const M& m) {
    d.arrEquipRefineBreak[m.uData1] = Limit<uint16_t>(m.idRole);
    a.TakeItem(m.uData2, m.uData3);
}

// Gems. uData1, uData2: of which place, and which hole of it

static void CheckGems(Account& a, const D& d) {
    a.CheckMaster(eSMGem);
    uint levels = 0;
    for (const auto& holes : d.arrEquipGem) levels += GemLevels(holes);
    a.SetAchievementData(eATEquipmentGemTotalLevel, levels);
}

// uData3: the gem; idRole: the one that was there, or 0
static void OnEmbedGem(Account& a, D& d, const M& m) {
    d.arrEquipGem[m.uData1][m.uData2] = Limit<uint16_t>(m.uData3);
    a.TakeItem(m.uData3, 1);
    if (m.idRole) a.GiveItem(m.idRole, 1);
    CheckGems(a, d);
}

// Hole 4: all of them
static void OnUnembedGem(Account& a, D& d, const M& m) {
    auto& holes = d.arrEquipGem[m.uData1];
    for (uint hole = 0; hole < holes.size(); ++hole)
        if ((m.uData2 == holes.size() || hole == m.uData2) && holes[hole]) a.GiveItem(std::exchange(holes[hole], uint16_t(0)), 1);
}

// uData3: the better gem, 0: there is none; idRole: whether it was put together, or lay in the bag
static void OnUpgradeEmbedGem(Account& a, D& d, const M& m) {
    if (!m.uData3) return;
    const uint before = d.arrEquipGem[m.uData1][m.uData2];
    if (m.idRole) {
        a.GetBackpack().PayGemUpgrade(before);
    } else {
        a.TakeItem(m.uData3, 1);
        a.GiveItem(before, 1);
    }
    d.arrEquipGem[m.uData1][m.uData2] = Limit<uint16_t>(m.uData3);
    CheckGems(a, d);
}

// Hallowed gear

// uData1, uData2: where; uData3: its row; idRole: the id of a new piece
static void EquipComposeUpgrade(Account& a, D&, const M& m) {
    const Row<const ItemData> row = Tables().GetItemData(m.uData3);
    a.TakeItem(row->idComposeMaterial, row->uNeedComposeMaterialAmount);
    if (const auto worn = a.GetEquipBackpack().GetEquipItem(int(m.uData1), m.uData2)) {
        worn->Upgrade(m.uData3);
    } else {
        const auto made = Item::New(m.uData3);
        made->GetInfo()->idItem = m.idRole;
        a.GetEquipBackpack().SetEquipItem(int(m.uData1), m.uData2, made);
        a.PackWorn();
    }
    a.GetEquipBackpack().CheckRedEquipment();
}

uint Account::GetGodeEquipmentLevel(int type) const {
    uint least = NONE;
    for (uint place = 0; place < eEquipTypeMax; ++place) {
        const auto item = _equipBackpack.GetEquipItem(type, place);
        least = std::min(least, item ? item->GetItemData()->GetEquipmentLevel() : 0);
    }
    return least;
}

uint Account::GetEquipStrengthenCntFilterByLevel(uint lev) const {
    return uint(std::ranges::count_if(_data->arrEquipStrength, [lev](uint level) { return level >= lev; }));
}

// Suit masters

std::vector<SuitMasterEntry> Account::GetMasterEntries(uint type) const {
    std::vector<SuitMasterEntry> entries;
    const auto add = [&](const Shared<Item>& item, uint ItemData::* level) {
        if (item) entries.push_back({(*item->GetItemData()).*level, item->GetItemQualityLev()});
    };
    const auto addLevels = [&](const auto& levels) {
        for (const uint level : levels) entries.push_back({level, 0});
    };
    if (type == eSMTPlayerEquipment)
        for (uint place = 0; place < eEquipTypeMax; ++place)
            add(_equipBackpack.GetEquipItem(eMETNormal, place), &ItemData::uLimitPlayerLevel);
    if (type >= eSMTMount && type <= eSMTGodWeapon)
        for (uint place = 0; place < 4; ++place)
            add(_equipBackpack.GetAdvancedEquipment(int(type - eSMTMount), place), &ItemData::uEffectData0);
    if (type == eSMStrengthen) addLevels(_data->arrEquipStrength);
    if (type == eSMRefine) addLevels(_data->arrEquipRefine);
    if (type == eSMGem)
        for (const auto& holes : _data->arrEquipGem) entries.push_back({GemLevels(holes), 0});
    return entries;
}

Row<const SuitMasterData> Account::GetBestMaster(uint type) const { return Tables().GetBestSuitMasterData(type, GetMasterEntries(type)); }

Row<const SuitMasterData> Account::GetHeldMaster(uint type) const {
    const uint ids[] = {0, _data->idSuitMaster, _data->arrAdvanced[0]->idSuitMaster, _data->arrAdvanced[1]->idSuitMaster,
        _data->arrAdvanced[2]->idSuitMaster, _data->idStrengthenMaster, _data->idGemMaster, _data->idRefineMaster};
    return Tables().GetSuitMasterData(At(ids, type));
}

void Account::CheckMaster(uint type) {
    const auto best = GetBestMaster(type), held = GetHeldMaster(type);
    if (best && best->uLevel > (held ? held->uLevel : 0)) Request(actionEquipApplySuitMaster, best->id);
}

// uData1: the mastery
static void OnSuitMasterUpgrade(Account& a, D& d, const M& m) {
    const uint type = Tables().GetSuitMasterData(m.uData1)->type;
    if (type == eSMTPlayerEquipment) d.idSuitMaster = m.uData1;
    else if (type == eSMStrengthen) d.idStrengthenMaster = uint16_t(m.uData1);
    else if (type == eSMGem) d.idGemMaster = uint16_t(m.uData1);
    else if (type == eSMRefine) d.idRefineMaster = uint16_t(m.uData1);
    else d.arrAdvanced[type - eSMTMount]->idSuitMaster = m.uData1;
    a.OnNews(News::Master, m.uData1);
}

static const Rules forge{
    {actionEquipStrengthen, OnStrengthenFinish},
    {actionEquipRefine, OnRefineFinish},
    {actionEquipRefineBreak, OnRefineBreakFinish},
    {actionEquipEmbedGem, OnEmbedGem},
    {actionEquipUnEmbedGem, OnUnembedGem},
    {actionEquipUpgradeGem, OnUpgradeEmbedGem},
    {actionEquipComposeUpgrade, EquipComposeUpgrade},
    {actionEquipApplySuitMaster, OnSuitMasterUpgrade},
    {actionGetGodEquipmentReward, [](Account&, D& d, const M& m) { d.uGodEquipmentRewardMask = m.uData2; }},
};

}
