/*
 * Gives the wire codes for raising pets and sending them on missions, 57 to 73 and 229 for the
 * reset, and registers two of them.
 */
#pragma once
// Companions and their errands.
#include "net/eActionFlag.h"

namespace game {

constexpr eActionFlag actionPetSummon{57}, actionPetUpgradeStar{58}, actionPetFeed{59}, actionPetBreak{60}, actionPetAddFriendly{61},
    actionPetUpgradePassiveSkill{62}, actionPetForBattle{63}, actionPetPassiveSkillBreak{64}, actionPetAddBloodExp{65},
    actionPetAddVariationExp{66}, actionPetUpgradePVPSoulSkill{67}, actionPetSetSkin{68}, actionPetMissionReflash{69},
    actionPetMissionAssign{70}, actionPetMissionFinish{71}, actionPetMissionCancel{72}, actionPetUpgradeLevel{73}, actionResetPet{229};

// Of the mission codes only the finish is here.
inline const Rewards petsRewards{actionPetMissionFinish, actionResetPet};

}
