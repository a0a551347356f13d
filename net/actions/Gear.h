/*
 * Gives the wire codes for equipment, gems and items, which lie in one run from 27 to 42 with two
 * stragglers at 86 and 222.
 */
#pragma once
// Things in the bags, what is worn, the forge.
#include "net/eActionFlag.h"

namespace game {

constexpr eActionFlag actionEquipMount{27}, actionEquipUnmount{28}, actionEquipComposeUpgrade{29}, actionEquipApplySuitMaster{30},
    actionItemExpireNow{31}, actionEquipStrengthen{32}, actionEquipRefine{33}, actionEquipRefineBreak{34}, actionEquipDecomposeV2{35},
    actionEquipEmbedGem{36}, actionEquipUnEmbedGem{37}, actionEquipUpgradeGem{38}, actionItemCompose{39}, actionItemSell{40},
    actionItemUse{41}, actionExtendPkg{42}, actionDiamondBuyItem{86}, actionGetGodEquipmentReward{222};

// Selling and composing are not among these; a code is registered only by standing here.
inline const Rewards gearRewards{actionEquipDecomposeV2, actionItemUse, actionGetGodEquipmentReward};

}
