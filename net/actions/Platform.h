#pragma once
// What comes from outside the game: adverts, shared pictures, other platforms, game masters.
#include "net/eActionFlag.h"

namespace game {

constexpr eActionFlag
    actionGM{53}, actionSetAccountInfo{215}, actionGetADReward{217}, actionSharedGet{219}, actionGetAccumulateSharedReward{231},
    actionNewCooMailCTS{232}, actionSetCOOFlag{233};

inline const Rewards platformRewards{actionSharedGet, actionGetAccumulateSharedReward, actionSetCOOFlag};

}
