// Mount, wing and weapon, looks, portraits and titles.
#include "AccountRules.h"
#include "Trades.h"
#include "data/AdvancedConfig.h"
#include "data/DataManager.h"
#include "data/SkinConfig.h"
#include "data/SpecialActivityConfig.h"
#include "data/StoryMissionConfig.h"
#include "net/actions/Growth.h"
#include "net/eMyRoleMask.h"
#include <bit>

namespace game {

static const AdvancedConfig& ConfigOf(uint type) { return Tables().GetAdvancedConfig(type); }

uint Account::GetStep(int type) const { return _data->arrAdvanced[type]->GetStepLev(ConfigOf(uint(type)).uAdvancedStarsPerStep); }

void Account::AdvancedCheckPassiveSkill(int type) {
    const auto& skills = _data->arrAdvanced[type]->arrSkillLev;
    for (uint slot = 0; slot < skills.size(); ++slot)
        if (!skills[slot] && GetStep(type) >= ConfigOf(uint(type)).GetPassiveSkillUnlockStepLev(slot))
            Request(actionAdvancedUpgradePassiveSkill, uint(type), slot);
}

void Account::SetMountFight(uint idMount) {
    _data->arrAdvancedViewId[eAdvancedMount] = Limit<uint8_t>(idMount);
    OnLooksChange(eSkinMount);
}

// Mount, wing, weapon: uData1 is which of them, except where it is fed.

// idRole, uData1: food, and how much; uData2, uData3: new level and points
static void AdvancedOnFeed(Account& a, D& d, const M& m) {
    const auto food = Tables().GetItemData(m.idRole);
    const uint type = food ? food->uSubType - eItemFoodAdavancedMount : NONE;
    if (type >= eAdvancedTypeMax) return Log::Error("New AdvancedType!");
    const uint before = a.GetStep(int(type));
    d.arrAdvanced[type]->uExp = m.uData3;
    d.arrAdvanced[type]->usLevel = Limit<uint16_t>(m.uData2);
    a.TakeItem(m.idRole, m.uData1);
    a.OnNews(News::Fed, false, true);
    a.AdvancedCheckPassiveSkill(int(type));
    a.AddSpecialActivity(type + eSUATAdvancedMountFeel, m.uData1);
    if (const auto row = ConfigOf(type).GetAdvancedData(m.uData2)) a.SetAchievementData(type + eATAdMountStepMax, row->uStep);
    if (a.GetStep(int(type)) != before) a.OnNews(News::NewLook, type);
}

// uData2: how many it has eaten by now
static void AdvancedOnFeedMedicine(Account& a, D& d, const M& m) {
    d.arrAdvanced[m.uData1]->uGrowupEat = m.uData2;
    a.TakeItem(ConfigOf(m.uData1).idGrowupMedicine, 1);
    a.SetAchievementData(m.uData1 + eATAdMountGrowupMedicineAmount, m.uData2);
}

// uData2, uData3: which skill, and its level
static void AdvancedOnUpgradePassiveSkill(Account& a, D& d, const M& m) {
    d.arrAdvanced[m.uData1]->arrSkillLev[m.uData2] = Limit<uint8_t>(m.uData3);
    if (m.uData3 < 2) return;  // it opens for nothing
    const AdvancedConfig& config = ConfigOf(m.uData1);
    a.TakeItem(At(config.arrPassiveSkillUpgradeConsumeItemID, m.uData2),
        OfLevel(At(config.arrPassiveSkillUpgradeConsumeCount, m.uData2), m.uData3 - 1));
}

static void OnGear(Account& a, uint type) {
    uint least = NONE;
    for (uint place = 0; place < 4; ++place) {
        const auto item = a.GetEquipBackpack().GetAdvancedEquipment(int(type), place);
        least = std::min(least, item ? item->GetItemData()->GetEquipmentLevel() : 0);
    }
    a.SetAchievementData(type + eATAdMountEquipmentMinStep, least);
    a.PackWorn();
    a.CheckMaster(type + eSMTMount);
}

// uData2: the piece
static void AdvancedEquipMount(Account& a, D&, const M& m) {
    a.GetEquipBackpack().AdvancedEquipMount(int(m.uData1), m.uData2);
    OnGear(a, m.uData1);
}

// uData2: in which place
static void AdvancedEquipmentUpgrade(Account& a, D&, const M& m) {
    const auto worn = a.GetEquipBackpack().GetAdvancedEquipment(int(m.uData1), m.uData2);
    const uint before = worn->GetDataID();
    worn->Upgrade(before + 1);
    a.GetEquipBackpack().AddItem(before, -1, 0, false);  // its like
    OnGear(a, m.uData1);
}

// uData2: the step whose look it has
static void AdvancedOnSetView(Account& a, D& d, const M& m) {
    d.arrAdvancedViewId[m.uData1] = Limit<uint8_t>(m.uData2);
    d.arrSkin[m.uData1]->idSkinInstall = 0;
    a.OnLooksChange(m.uData1);
}

// Looks: uData1 is their type.

// uData2: the look; 0: none
static void SkinUse(Account& a, D& d, const M& m) {
    d.arrSkin[m.uData1]->idSkinInstall = Limit<uint16_t>(m.uData2);
    if (m.uData1 < eAdvancedTypeMax) d.arrAdvancedViewId[m.uData1] = 0;
    a.OnLooksChange(m.uData1);
}

// uData2: the set that it belongs to
static void SkinActiveUpgrade(Account& a, D& d, const M& m) {
    const SkinConfig& config = Tables().GetSkinConfig();
    const auto row = Tables().GetSkinData(m.uData1, m.uData2);
    auto& levels = d.arrSkin[m.uData1]->arrLevel;
    a.TakeItem(row->idPiece, levels[m.uData2] ? config.GetUpgradeNeedPieceAmount(m.uData2, levels[m.uData2]) : row->uActiveNeedPieceAmount);
    Raise(levels[m.uData2], 1);
    uint total = 0;
    for (uint suit = 0; suit < config.uOpenSuitAmount; ++suit) total += levels[suit];
    a.SetAchievementData(m.uData1 + eATSkinMountTotalLevel, total);
}

// idRole: the portrait; uData1: all of its kind that he has, as bits
static void ActiveFace(Account& a, D& d, const M& m) {
    const auto row = Tables().GetFaceData(m.idRole);
    d.arrFaceBits[row->eType] = m.uData1;
    a.TakeItem(row->idMaterial, row->uMaterialCnt);
    int faces = 0;
    for (const uint set : d.arrFaceBits) faces += std::popcount(set);
    a.SetAchievementData(eATFaceAmount, uint(faces));
}

// uData2: the merit that is left; uData3: the title
static void OnUpgradeTitle(Account& a, D& d, const M& m) {
    d.uCredit = m.uData2;
    d.idTitle = m.uData3;
    a.SetAchievementData(eATTitle, m.uData3);
    a.StoryMissionChangeData(eSMTypeTitle, m.uData3);
}

// idRole: for experience, a scroll or a great one; uData1: merit; uData2: the experience; uData3: his diamonds
static void OnGetCredit(Account& a, D& d, const M& m) {
    Raise(d.uCredit, m.uData1);
    if (m.uData2 <= d.uExp) d.uExp -= m.uData2;
    a.SetDiamond(m.uData3);
    if (m.idRole) a.TakeItem(m.idRole == 1 ? MERIT_SCROLL : GREAT_MERIT_SCROLL, 1);
    Raise(m.idRole == 0 ? d.usCreditExpTodayTimes : m.idRole == 1 ? d.usCreditItemTodayTimes : d.usSuperCreditItemTodayTimes, 1);
}

static const Rules growth{
    {actionAdvancedFeed, AdvancedOnFeed},
    {actionAdvancedFeedMedicine, AdvancedOnFeedMedicine},
    {actionAdvancedUpgradePassiveSkill, AdvancedOnUpgradePassiveSkill},
    {actionAdvancedEquipMount, AdvancedEquipMount},
    {actionAdvancedEquipUpgrade, AdvancedEquipmentUpgrade},
    {actionAdvancedSetView, AdvancedOnSetView},
    {actionSkinActiveUpgrade, SkinActiveUpgrade},
    {actionSkinUsing, SkinUse},
    {actionActiveFace, ActiveFace},
    {actionRoleUpgradeTitle, OnUpgradeTitle},
    {actionRoleGetCredit, OnGetCredit},
    {actionChangeName, [](Account& a, D& d, const M& m) { a.SetDiamond(m.uData1), d.uMyFlag |= Bit(eChangeNameFlag); }},
};

}
