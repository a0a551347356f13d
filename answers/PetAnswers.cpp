// Companions and their errands.
#include "Answers.h"
#include "net/Messages.h"
#include "net/actions/Pets.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/guiScreenTip.h"
#include "ui/pets/guiPet.h"

namespace game {

// idRole is looked up as a row of the pet table; without such a row no summon is shown.
static void OnSummoned(MSG_INFO_ACTION& m) {
    if (const auto row = Tables().GetPetData(m.idRole)) guiManager::GetWnd<guiScreenTip>()->ShowPetSummon(row);
}

// Most rows need a sound alone. A passive skill's upgrade also tells the pet window, by uData1,
// and the choice for battle is silent but has the pet list filtered anew, since that choice may
// change what belongs in it.
static const Answers pets{
    {actionPetSummon, "ui_magic_summon", OnSummoned},
    {actionPetUpgradeStar, "ui_upgradestarsuccess"},
    {actionPetFeed, "feed"},
    {actionPetBreak, "feed"},
    {actionPetAddFriendly, "feed"},
    {actionPetUpgradePassiveSkill, "feed", [](auto& m) { guiManager::GetWnd<guiPet>()->OnPassiveSkillUpgrade(m.uData1); }},
    {actionPetForBattle, nullptr, [](auto&) { Pets()->UpdatePetListFilter(); }},
    {actionPetPassiveSkillBreak, "feed"},
    {actionPetAddBloodExp, "feed"},
    {actionPetAddVariationExp, "feed"},
    {actionPetUpgradePVPSoulSkill, "feed"},
    {actionPetSetSkin, "feed"},
    {actionPetMissionReflash, "ui_event_tip"},
    {actionPetMissionAssign, "ui_queststart"},
    {actionPetMissionFinish, "ui_questfinish"},
};

}
