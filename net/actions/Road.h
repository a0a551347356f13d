/*
 * Names the kinds of round and gives the wire codes of the main map and of idle rewards.
 */
#pragma once
// Rounds of the main map, levels, what is found while idle.
#include "net/eActionFlag.h"

namespace game {

// These names share one scope with those of eRankType, which begin with eRT too, so a new one must
// differ from both.
enum eRoundType : uint32_t { eRTNormal, eRTQuick, eRTBossLevel, eRTBossMeet, eRTBossPersonal, eRTSurvival };

constexpr eActionFlag actionOfflineReward{17}, actionC2SFinishRound{19}, actionC2SBossLevelVS{20}, actionC2SXPMode{24}, actionC2SRelive{25},
    actionC2SNextLevel{26}, actionLevelUpgrade{44}, actionSweepFight{47}, actionIdelSNS{103}, actionIdleSNSFinish{104},
    actionIdelReward{184}, actionIdelEquipmentDrop{220}, actionGotoLevelForReward{227};

inline const Rewards roadRewards{actionIdelReward, actionIdelEquipmentDrop};

}
