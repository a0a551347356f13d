/*
 * Gives the wire codes of daily logins, the luck tree, dice, funds and the pass, and registers
 * those whose answers carry rewards.
 */
#pragma once
// What each day brings: logins, luck tree, dice, funds, the pass.
#include "net/eActionFlag.h"

namespace game {

constexpr eActionFlag actionGetLoginReward{74}, actionGetContinueLoginReward{75}, actionGetPerdayLoginReward{76}, actionLuckTree{77},
    actionLuckTreeGetGiftboxReward{78}, actionDiceLoopRewardGet{89}, actionDiceGo{90}, actionIAPGiftBoxFund{181}, actionIAPFundReset{182},
    actionOnlineReward{183}, actionPasscardGet{191}, actionPasscardBuySocre{192}, actionPasscardNewLoop{193}, actionVipContinueLogin{211};

// actionLuckTree itself is not listed, while actionDiceGo stands beside actionDiceLoopRewardGet.
inline const Rewards welfareRewards{actionGetLoginReward, actionGetContinueLoginReward, actionGetPerdayLoginReward,
    actionLuckTreeGetGiftboxReward, actionDiceLoopRewardGet, actionDiceGo, actionIAPGiftBoxFund, actionOnlineReward, actionPasscardGet};

}
