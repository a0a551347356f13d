/*
 * Fixes the numbers by which these fights are named in messages, and lists twelve of them in one
 * Rewards object.
 */
#pragma once
// Bosses, dungeons, trials, expeditions, hunts.
#include "net/eActionFlag.h"

namespace game {

// A number goes out as usAction, so changing one changes what the server is told. Untold also
// picks by them which fights it repeats: 92 and 117 are checked against a count of the day, while
// 115, 207 and 209 are not kept.
constexpr eActionFlag actionC2SBossMeetVS{21}, actionC2SBossPersonalVS{22}, actionC2SBossPersonaSweep{23}, actionTrialSweep{91},
    actionTrialChallengeFinish{92}, actionW2CExpeditionList{105}, actionExpeditionGetReward{106}, actionExpeditionChallengeFinish{107},
    actionHunterC2WRankList{108}, actionHunterW2CNewWive{109}, actionHunterC2WKillOne{110}, actionHunterC2WKillOneFinish{111},
    actionHunterActiveOne{112}, actionHunterGetStepReward{113}, actionWorldBossWantKill{114}, actionWorldBossKill{115},
    actionWorldBossAddPower{116}, actionMaterialCopymapChallenge{117}, actionMaterialCopymapSweep{118}, actionMaterialUpgradeStar{119},
    actionWMoorBossReviveBC{200}, actionWCMoorBossInfo{201}, actionWMoorBossOwnerBC{202}, actionWMoorBossOwnerConfirm{203},
    actionWMoorBossChallengeBC{204}, actionMoorBossGetTicket{205}, actionMoorBossWantKill{206}, actionMoorBossKillFinish{207},
    actionMoorBossChallenge{208}, actionMoorBossChallengeFinish{209}, actionGetTrialTowerReward{223}, actionUnderworldSelectType{224},
    actionUnderworldGetReward{225};

// As an inline variable it is one object shared by the files that include it, instead of a copy in
// each.
inline const Rewards challengesRewards{actionC2SBossPersonaSweep, actionTrialSweep, actionTrialChallengeFinish, actionExpeditionGetReward,
    actionHunterGetStepReward, actionWorldBossKill, actionMaterialCopymapChallenge, actionMaterialCopymapSweep, actionMoorBossKillFinish,
    actionMoorBossChallengeFinish, actionGetTrialTowerReward, actionUnderworldGetReward};

}
