/*
 * Gives both kinds of duel their wire codes and registers the three whose answers carry rewards.
 */
#pragma once
// The arena and the duels of the world.
#include "net/eActionFlag.h"

namespace game {

constexpr eActionFlag actionWPVPBuyTicket{120}, actionWPVPChallengeReq{121}, actionWPVPChallengeFinish{122}, actionWPVPNewStepBC{123},
    actionWPVPTop50BC{124}, actionPVPBuyTicket{125}, actionPVPReflashReq{126}, actionPVPChallenge{127}, actionPVPChallengeFinish{128},
    actionPVPGetStepReward{129}, actionPVPTopBC{130}, actionWRequestPvpPlayerInfo{226};

// An inline variable is one object however many sources include the header, so it registers once.
inline const Rewards duelsRewards{actionWPVPChallengeFinish, actionPVPChallengeFinish, actionPVPGetStepReward};

}
