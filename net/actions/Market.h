/*
 * Gives the wire codes of what is bought, drawn or claimed, scattered from 18 to 239 among those
 * of other features, and registers the ones whose answers carry rewards.
 */
#pragma once
// Shops, wheels, packs, activities.
#include "net/eActionFlag.h"

namespace game {

constexpr eActionFlag actionRouletteReward{18}, actionRoulette{43}, actionGetVipReward{48}, actionBuyVipGiftBox{49}, actionShopBuy{50},
    actionShopReflash{51}, actionSynchGemCost{179}, actionIAPGetFirst{185}, actionIAPGetPerdayFirst{186}, actionZeroGiftboxBuy{187},
    actionZeroGiftboxGet{188}, actionSpecialActivityGetReward{189}, actionSpecialActivityGetContinueIAP{190},
    actionGetFreePerdayGiftbox{194}, actionGetPerdayGiftboxByLeaveTimes{195}, actionActiveConditionLimitPack{196}, actionVipLevel{210},
    actionC2WRouletteBlog{212}, actionCoinBChange{218}, actionOpenGhostChest{234}, actionOpenGhostGetStepReward{235},
    actionCampaignSupplyGetReward{239};

// Names alone don't tell what belongs here: actionRouletteReward is listed without actionRoulette,
// and actionZeroGiftboxBuy without actionZeroGiftboxGet.
inline const Rewards marketRewards{actionRouletteReward, actionGetVipReward, actionBuyVipGiftBox, actionShopBuy, actionIAPGetFirst,
    actionIAPGetPerdayFirst, actionZeroGiftboxBuy, actionSpecialActivityGetReward, actionSpecialActivityGetContinueIAP,
    actionGetFreePerdayGiftbox, actionGetPerdayGiftboxByLeaveTimes, actionCoinBChange, actionOpenGhostChest, actionOpenGhostGetStepReward,
    actionCampaignSupplyGetReward};

}
