#pragma once
// What comes from outside the game: adverts, shared pictures, other platforms, game masters.
#include "net/eActionFlag.h"

namespace game {

constexpr eActionFlag actionGM{53}, actionSetAccountInfo{215}, actionGetADReward{217}, actionSharedGet{219},
    actionGetAccumulateSharedReward{231}, actionNewCooMailCTS{232}, actionSetCOOFlag{233};

enum eGMType {  // what a developer may give himself; those without a rule do nothing yet
    eGMItem,
    eGMDiamond,
    eGMCoin,
    eGMFriendCoin,
    eGMExpeditionCoin,
    eGMPvpCoin,
    eGMGuildCoin,
    eGMScore,
    eGMExp,
    eGMPurchase,
    eGMAllCoins,
    eGMDice = 12,
    eGMVipLevel,
    eGMMapLevel,
    eGMLoginDays,
    eGMTrial,
    eGMPasscardScore
};

inline const Rewards platformRewards{actionSharedGet, actionGetAccumulateSharedReward, actionSetCOOFlag};

}
