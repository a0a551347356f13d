/*
 * Gives the wire codes by which a hero's title, skills, mounts, skins, face and name change.
 */
#pragma once
// Skills, titles, mounts, wings and weapons, looks.
#include "net/eActionFlag.h"

namespace game {

constexpr eActionFlag actionRoleUpgradeTitle{45}, actionRoleGetCredit{46}, actionSkillUnlockUpgrade{54}, actionSkillMount{55},
    actionSkillRuneUnlockUpgrade{56}, actionAdvancedFeed{79}, actionAdvancedFeedMedicine{80}, actionAdvancedUpgradePassiveSkill{81},
    actionAdvancedEquipMount{82}, actionAdvancedEquipCompose{83}, actionAdvancedEquipUpgrade{84}, actionAdvancedSetView{85},
    actionSkinActiveUpgrade{87}, actionSkinUsing{88}, actionChangeFace{198}, actionActiveFace{199}, actionChangeName{213};

// Of all the codes above only this one is registered; the upgrades and feedings are not.
inline const Rewards growthRewards{actionAdvancedEquipCompose};

}
