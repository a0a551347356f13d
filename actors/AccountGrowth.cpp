// Mount, wing and weapon, looks, portraits and titles.
#include "Account.h"
#include "data/AdvancedConfig.h"
#include "data/DataManager.h"
#include "data/SkinConfig.h"
#include "data/SpecialActivityConfig.h"
#include "data/StoryMissionConfig.h"
#include "net/actions/Growth.h"
#include "net/eMyRoleMask.h"
#include <bit>

namespace game {

static const AdvancedConfig& ConfigOf(int type) { return DataManager::Instance()->GetAdvancedConfig(uint(type)); }

uint Account::GetStep(int type) const { return _data->arrAdvanced[type]->GetStepLev(ConfigOf(type).uAdvancedStarsPerStep); }

void Account::AdvancedOnFeed(int type, uint idItem, uint amount, uint lev, uint exp) {
    const uint before = GetStep(type);
    _data->arrAdvanced[type]->uExp = exp;
    _data->arrAdvanced[type]->usLevel = Limit<uint16_t>(lev);
    TakeItem(idItem, amount);
    OnNews(News::Fed, false, true);
    AdvancedCheckPassiveSkill(type);
    AddSpecialActivity(uint(type) + eSUATAdvancedMountFeel, amount);
    if (const auto row = ConfigOf(type).GetAdvancedData(lev)) SetAchievementData(uint(type) + eATAdMountStepMax, row->uStep);
    if (GetStep(type) != before) OnNews(News::NewLook, uint(type));
}

void Account::AdvancedCheckPassiveSkill(int type) {
    const auto& skills = _data->arrAdvanced[type]->arrSkillLev;
    for (uint slot = 0; slot < skills.size(); ++slot)
        if (!skills[slot] && GetStep(type) >= ConfigOf(type).GetPassiveSkillUnlockStepLev(slot)) Request(actionAdvancedUpgradePassiveSkill, uint(type), slot);
}

void Account::AdvancedOnUpgradePassiveSkill(int type, uint slot, uint lev) {
    _data->arrAdvanced[type]->arrSkillLev[slot] = Limit<uint8_t>(lev);
    if (lev < 2) return;  // it opens for nothing
    const AdvancedConfig& config = ConfigOf(type);
    TakeItem(At(config.arrPassiveSkillUpgradeConsumeItemID, slot), At(At(config.arrPassiveSkillUpgradeConsumeCount, slot), lev - 2));
}

void Account::AdvancedOnFeedMedicine(int type, uint amount) {
    _data->arrAdvanced[type]->uGrowupEat = amount;
    TakeItem(ConfigOf(type).idGrowupMedicine, 1);
    SetAchievementData(uint(type) + eATAdMountGrowupMedicineAmount, amount);
}

void Account::AdvancedEquipmentUpgrade(int type, uint uPosition) {
    const auto worn = _equipBackpack.GetAdvancedEquipment(type, uPosition);
    const uint before = worn->GetDataID();
    worn->Upgrade(before + 1);
    _equipBackpack.AddItem(before, -1, 0, false);  // its like
    CheckAdvanceEquipmentAchievement(type);
    EquipAdvancedItem(type);
}

void Account::CheckAdvanceEquipmentAchievement(int type) {
    uint least = NONE;
    for (uint place = 0; place < 4; ++place) {
        const auto item = _equipBackpack.GetAdvancedEquipment(type, place);
        least = std::min(least, item ? item->GetItemData()->GetEquipmentLevel() : 0);
    }
    SetAchievementData(uint(type) + eATAdMountEquipmentMinStep, least);
}

// Looks

void Account::AdvancedOnSetView(int type, uint idxViewStep) {
    _data->arrAdvancedViewId[type] = Limit<uint8_t>(idxViewStep);
    _data->arrSkin[type]->idSkinInstall = 0;
    OnLooksChange(uint(type));
}

void Account::SkinUse(uint type, uint idSkinInstall) {
    _data->arrSkin[type]->idSkinInstall = Limit<uint16_t>(idSkinInstall);
    if (type < eAdvancedTypeMax) _data->arrAdvancedViewId[type] = 0;
    OnLooksChange(type);
}

void Account::SkinActiveUpgrade(uint type, uint idxSuit) {
    const SkinConfig& config = DataManager::Instance()->GetSkinConfig();
    const auto row = DataManager::Instance()->GetSkinData(type, idxSuit);
    auto& levels = _data->arrSkin[type]->arrLevel;
    TakeItem(row->idPiece, levels[idxSuit] ? config.GetUpgradeNeedPieceAmount(idxSuit, levels[idxSuit]) : row->uActiveNeedPieceAmount);
    Raise(levels[idxSuit], 1);
    uint total = 0;
    for (uint suit = 0; suit < config.uOpenSuitAmount; ++suit) total += levels[suit];
    SetAchievementData(type + eATSkinMountTotalLevel, total);
}

void Account::ActiveFace(uint idFace, uint bits) {
    const auto row = DataManager::Instance()->GetFaceData(idFace);
    _data->arrFaceBits[row->eType] = bits;
    TakeItem(row->idMaterial, row->uMaterialCnt);
    int faces = 0;
    for (const uint set : _data->arrFaceBits) faces += std::popcount(set);
    SetAchievementData(eATFaceAmount, uint(faces));
}

// Titles

void Account::OnUpgradeTitle(uint uCredit, uint idTitle) {
    _data->uCredit = uCredit;
    _data->idTitle = idTitle;
    SetAchievementData(eATTitle, idTitle);
    StoryMissionChangeData(eSMTypeTitle, idTitle);
}

void Account::OnGetCredit(uint type, uint uCreditAdd, uint uExpExchange, uint uDiamondNow) {
    constexpr uint scroll = 21006, greatScroll = 21007;
    Raise(_data->uCredit, uCreditAdd);
    if (uExpExchange <= _data->uExp) _data->uExp -= uExpExchange;
    SetDiamond(uDiamondNow);
    if (type) TakeItem(type == 1 ? scroll : greatScroll, 1);
    Raise(type == 0 ? _data->usCreditExpTodayTimes : type == 1 ? _data->usCreditItemTodayTimes : _data->usSuperCreditItemTodayTimes, 1);
}

static const Account::Rules growth{
    {actionAdvancedFeed, [](Account& a, MSG_INFO_ACTION& m) {
         const auto food = DataManager::Instance()->GetItemData(m.idRole);
         const uint type = food ? food->uSubType - eItemFoodAdavancedMount : NONE;
         if (type >= eAdvancedTypeMax) return Log::Error("New AdvancedType!");
         a.AdvancedOnFeed(int(type), m.idRole, m.uData1, m.uData2, m.uData3);
     }},
    {actionAdvancedFeedMedicine, [](Account& a, MSG_INFO_ACTION& m) { a.AdvancedOnFeedMedicine(int(m.uData1), m.uData2); }},
    {actionAdvancedUpgradePassiveSkill, [](Account& a, MSG_INFO_ACTION& m) { a.AdvancedOnUpgradePassiveSkill(int(m.uData1), m.uData2, m.uData3); }},
    {actionAdvancedEquipMount, [](Account& a, MSG_INFO_ACTION& m) {
         a.GetEquipBackpack().AdvancedEquipMount(int(m.uData1), m.uData2);
         a.CheckAdvanceEquipmentAchievement(int(m.uData1));
         a.EquipAdvancedItem(int(m.uData1));
     }},
    {actionAdvancedEquipUpgrade, [](Account& a, MSG_INFO_ACTION& m) { a.AdvancedEquipmentUpgrade(int(m.uData1), m.uData2); }},
    {actionAdvancedSetView, [](Account& a, MSG_INFO_ACTION& m) { a.AdvancedOnSetView(int(m.uData1), m.uData2); }},
    {actionSkinActiveUpgrade, [](Account& a, MSG_INFO_ACTION& m) { a.SkinActiveUpgrade(m.uData1, m.uData2); }},
    {actionSkinUsing, [](Account& a, MSG_INFO_ACTION& m) { a.SkinUse(m.uData1, m.uData2); }},
    {actionActiveFace, [](Account& a, MSG_INFO_ACTION& m) { a.ActiveFace(m.idRole, m.uData1); }},
    {actionRoleUpgradeTitle, [](Account& a, MSG_INFO_ACTION& m) { a.OnUpgradeTitle(m.uData2, m.uData3); }},
    {actionRoleGetCredit, [](Account& a, MSG_INFO_ACTION& m) { a.OnGetCredit(m.idRole, m.uData1, m.uData2, m.uData3); }},
    {actionChangeName, [](Account& a, MSG_INFO_ACTION& m) {
         a.SetDiamond(m.uData1);
         a.GetPlayerData()->uMyFlag |= 1u << eChangeNameFlag;
     }},
};

}
