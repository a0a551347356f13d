// The story: a line of companions, then one of looks, each of five chapters with five goals.
#include "data/DataManager.h"
#include "data/StoryMissionConfig.h"
#include "net/actions/Missions.h"
#include "server/Loot.h"
#include "server/PracticeServer.h"

namespace game {

static void OnLine(Session& session, const MSG_INFO_ACTION& request) {
    const _stPlayerData& player = session.Player();
    const uint stage = request.uData1, line = request.uData2;
    Require(stage == player.ucStoryMissionStep + 1u && (stage == eSMMTPet || player.ucChapterStep == eSMTChapterMax));
    Require(bool(DataManager::Instance()->GetStoryMissionConfig().GetMissionData(stage, line, 0, 0)));
    session.Answer({actionStoryMissionSelect, stage, line});
}

static void OnClaim(Session& session, const MSG_INFO_ACTION& request) {  // a goal, or behind them the chapter
    const _stPlayerData& player = session.Player();
    const uint goal = request.uData1, chapter = player.ucChapterStep, claimed = player.uChapterSubMissionGetFlag;
    const bool isChapter = goal == eSMTChapterMax;
    const auto row = DataManager::Instance()->GetStoryMissionConfig().GetMissionData(player.ucStoryMissionStep, player.ucStoryMisionLine, chapter, isChapter ? 0 : goal);
    Require(row && goal <= eSMTChapterMax);
    if (isChapter) {
        Require(claimed == eSMTChapterRewardBits);
        return session.SendReward(actionStoryMissionGetReward, Draw(session.Player(), row->idChapterReward), 0, {.uData2 = chapter + 1});
    }
    const bool isReached = row->uMissionType == eSMTypePower || player.arrChapterSubMissionData[row->uMissionType] >= row->uMissionTagValue;  // power is told seldom
    Require(isReached && !(claimed >> goal & 1));
    session.SendReward(actionStoryMissionGetReward, Draw(session.Player(), row->idMissionReward), 0, {.uData2 = chapter, .uData3 = claimed | 1u << goal});
}

static const Feature storyMissions{{.actions = {{actionStoryMissionSelect, OnLine}, {actionStoryMissionGetReward, OnClaim}}}};

}
