// Things, forge, skills, mount, wings and weapon, looks and titles: what is heard and seen when they have changed.
#include "Answers.h"
#include "app/AudioManager.h"
#include "data/Pages.h"
#include "net/GameKernel.h"
#include "net/actions/Gear.h"
#include "net/actions/Growth.h"
#include "net/eMoneyType.h"
#include "ui/character/guiForce.h"
#include "ui/character/guiRole.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

// idRole is the result here, not a player: 0 means that the refining failed. The sound depends on
// it, so the table names none and it is played here.
static void OnRefined(MSG_INFO_ACTION& m) {
    AudioManager::Play(AudioUI, m.idRole ? "ui_upgradestepsuccess" : "ui_upgradestepfailed");
    guiManager::GetWnd<guiForce>()->OnRefineFinish(m.idRole);
}

static void OnNewLook(MSG_INFO_ACTION&) { guiManager::GetWnd<guiRole>()->UpdatePlayerModelView(); }

static void OnSkill(MSG_INFO_ACTION& m) {
    // The account already holds the new level, so level 1 means that the skill was unlocked just
    // now rather than raised. uData1 is its place in arrSkill and must be a valid one.
    const bool isNew = At(Me()->arrSkill, m.uData1)->usLevel == 1;
    guiManager::GetWnd<guiRole>()->OnSkillUpgrade(m.uData1, isNew);
}

static void OnGemRaised(MSG_INFO_ACTION& m) {
    // uData3 is 0 when the gem was not raised. The player then reads why instead of hearing the
    // success sound.
    if (m.uData3) AudioManager::Play(AudioUI, "ui_gemcompose");
    else guiManager::ShowTip(Red, guiManager::GetGameText(293));
}

static void OnSold(MSG_INFO_ACTION& m) { guiManager::AddMoneyTypeScreenPopTxt(eMoneyCoin, m.uData3, 0); }

static void OnBought(MSG_INFO_ACTION& m) {
    if (m.uData1 == NONE) return;  // something else was paid
    // Builds a record just for showing, with the amount in the first random attribute as for
    // coins. It replaces the list of what was won, and the window is opened after that.
    const auto record = std::make_shared<_stEquipItem>();
    record->idData = m.uData1;
    record->arrRandomAttr[0] = m.uData2;
    GameKernel::Instance().listWon = {record};
    guiManager::Open(eDlgCommonShow, eResultWon, 274);
}

static void OnCredit(MSG_INFO_ACTION& m) { guiManager::ShowTip(Green, guiManager::GetGameText(294, m.uData1)); }

// A sound named here plays whenever the answer comes, before the function is called. Answers whose
// sound depends on the result therefore have none and play it themselves.
static const Answers growth{
    {actionEquipMount, "uiequiparmor", OnNewLook},
    {actionEquipApplySuitMaster, "levelupgrade"},
    {actionEquipStrengthen, "feed", [](auto&) { guiManager::GetWnd<guiForce>()->OnStrengthenFinish(); }},
    {actionEquipRefine, nullptr, OnRefined},
    {actionEquipRefineBreak, "ui_upgradestarsuccess"},
    {actionEquipDecomposeV2, "uiequipnoarmor"},
    {actionEquipEmbedGem, "ui_unembedgem"},
    {actionEquipUnEmbedGem, "ui_unembedgem"},
    {actionEquipUpgradeGem, nullptr, OnGemRaised},
    {actionItemCompose, "ui_gemcompose"},
    {actionItemSell, "ui_sell", OnSold},
    {actionExtendPkg, "uiequiparmor"},
    {actionRoleUpgradeTitle, "ui_event_tip"},
    {actionRoleGetCredit, "ui_event_tip", OnCredit},
    {actionSkillUnlockUpgrade, nullptr, OnSkill},
    {actionSkillMount, "choose"},
    {actionSkillRuneUnlockUpgrade, "feed", [](auto& m) { guiManager::GetWnd<guiRole>()->OnRuneUpgrade(m.uData2); }},
    {actionAdvancedFeed, "feed"},
    {actionAdvancedFeedMedicine, "feed"},
    {actionAdvancedUpgradePassiveSkill, "ui_upgradestarsuccess"},
    {actionDiamondBuyItem, nullptr, OnBought},
    {actionSkinActiveUpgrade, "feed"},
    {actionSkinUsing, nullptr, OnNewLook},
};

}
