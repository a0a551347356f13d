// Missions, achievements and the story.
#include "Answers.h"
#include "net/Messages.h"
#include "net/actions/Missions.h"

namespace game {

// No row has a sound or a function; in the function's place stands the window that the action
// concerns, eDlgMissionArch for the first five and eDlgStoryMisson for the last three.
static const Answers missions{
    {actionGetDayMissionReward, nullptr, {eDlgMissionArch}},
    {actionGetDayMissionScoreRewardStep, nullptr, {eDlgMissionArch}},
    {actionDayMissionUpdate, nullptr, {eDlgMissionArch}},
    {actionGetAchievementReward, nullptr, {eDlgMissionArch}},
    {actionAchievementUpdate, nullptr, {eDlgMissionArch}},
    {actionStoryMissionSelect, nullptr, {eDlgStoryMisson}},
    {actionStoryMissionUpdate, nullptr, {eDlgStoryMisson}},
    {actionStoryMissionGetReward, nullptr, {eDlgStoryMisson}},
};

}
