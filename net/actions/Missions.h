/*
 * Gives missions and achievements the wire codes 93 to 101 and registers the five that pay out.
 */
#pragma once
// Missions, the story, achievements.
#include "net/eActionFlag.h"

namespace game {

constexpr eActionFlag actionS2CFinishMainLineMission{93}, actionGetDayMissionReward{94}, actionGetDayMissionScoreRewardStep{95},
    actionDayMissionUpdate{96}, actionStoryMissionSelect{97}, actionStoryMissionUpdate{98}, actionStoryMissionGetReward{99},
    actionGetAchievementReward{100}, actionAchievementUpdate{101};

// The updates and actionStoryMissionSelect are left out.
inline const Rewards missionsRewards{actionS2CFinishMainLineMission, actionGetDayMissionReward, actionGetDayMissionScoreRewardStep,
    actionStoryMissionGetReward, actionGetAchievementReward};

}
