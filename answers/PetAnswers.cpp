// Companions and their errands.
#include "Answers.h"
#include "net/Messages.h"
#include "net/actions/Pets.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/guiScreenTip.h"
#include "ui/pets/guiPet.h"

namespace game {

static void OnSummoned(MSG_INFO_ACTION& m) {
    if (const auto row = Tables().GetPetData(m.idRole)) guiManager::GetWnd<guiScreenTip>()->ShowPetSummon(row);
}

static const Answers pets{
    {actionPetSummon, "ui_magic_summon", {eDlgPet}, OnSummoned},
    {actionPetUpgradeStar, "ui_upgradestarsuccess", {eDlgPet, eDlgPetUpgradeStarFriendly}},
    {actionPetFeed, "feed", {eDlgPet}},
    {actionPetBreak, "feed", {eDlgPet}},
    {actionPetAddFriendly, "feed", {eDlgPet, eDlgPetUpgradeStarFriendly}},
    {actionPetUpgradePassiveSkill, "feed", {eDlgPet}, [](auto& m) { guiManager::GetWnd<guiPet>()->OnPassiveSkillUpgrade(m.uData1); }},
    {actionPetForBattle, nullptr, {eDlgPetBattle}, [](auto&) { Pets()->UpdatePetListFilter(), Pets()->UpdateUIInfo(); }},
    {actionPetPassiveSkillBreak, "feed", {eDlgPet}},
    {actionPetAddBloodExp, "feed", {eDlgPet, eDlgPetBloodVariation}},
    {actionPetAddVariationExp, "feed", {eDlgPet, eDlgPetBloodVariation}},
    {actionPetUpgradePVPSoulSkill, "feed", {eDlgPet}},
    {actionPetSetSkin, "feed", {eDlgPet}},
    {actionPetMissionReflash, "ui_event_tip", {eDlgPetMission}},
    {actionPetMissionAssign, "ui_queststart", {eDlgPetMission}},
    {actionPetMissionFinish, "ui_questfinish", {eDlgPetMission}},
    {actionPetMissionCancel, nullptr, {eDlgPetMission}},
    {actionPetUpgradeLevel, nullptr, {eDlgPet}},
    {actionResetPet, nullptr, {eDlgPet}},
};

}
