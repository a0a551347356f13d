// The story: a line of companions, then one of looks, each of five chapters with five goals.
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/StoryMissionConfig.h"
#include "net/actions/Missions.h"
#include "server/Loot.h"
#include "server/PracticeServer.h"

namespace game {

// The player first chooses a line for a stage and then claims its goals, chapter by chapter, with
// the chapter's own reward last. Stages are taken in order: the one chosen has to follow the
// present one, and any but the companions' also needs all chapters of the present line finished. A
// line exists if its first chapter has a first goal. Progress is read from the player, and the
// answers carry the new values.
static void OnLine(Session& session, const MSG_INFO_ACTION& request) {
    const _stPlayerData& player = session.Player();
    const uint stage = request.uData1, line = request.uData2;
    Require(stage == player.ucStoryMissionStep + 1u && (stage == eSMMTPet || player.ucChapterStep == eSMTChapterMax));
    Require(bool(Tables().GetStoryMissionConfig().GetMissionData(stage, line, 0, 0)));
    session.Answer({actionStoryMissionSelect, stage, line});
}

static void OnClaim(Session& session, const MSG_INFO_ACTION& request) {  // a goal, or behind them the chapter
    const _stPlayerData& player = session.Player();
    const StoryMissionConfig& story = Tables().GetStoryMissionConfig();
    const uint stage = player.ucStoryMissionStep, line = player.ucStoryMisionLine, goal = request.uData1, chapter = player.ucChapterStep,
               claimed = player.uChapterSubMissionGetFlag;
    // One past the last goal stands for the chapter itself.
    if (goal == eSMTChapterMax) {
        // Each goal has to be claimed first. The comparison is for equality, so a single missing
        // bit refuses the chapter.
        Require(claimed == eSMTChapterRewardBits);
        // Claiming the chapter is what opens the next one: the answer to chapter 2 names 3.
        return session.SendReward(actionStoryMissionGetReward, Draw(session.Player(), story.GetChapterReward(stage, line, chapter)), 0,
            {.uData2 = chapter + 1});
    }
    const auto row = story.GetMissionData(stage, line, chapter, goal);
    Require(row && goal < eSMTChapterMax);
    // Power is told seldom.
    const bool isReached = row->uMissionType == eSMTypePower || player.arrChapterSubMissionData[row->uMissionType] >= row->uMissionTagValue;
    // A goal pays once, and goals can be claimed in any order.
    Require(isReached && !IsSet(claimed, goal));
    // The answer carries the whole new mask: with goals 0 and 2 claimed (00101), goal 1 makes it
    // 00111.
    session.SendReward(actionStoryMissionGetReward, Draw(session.Player(), row->idMissionReward), 0,
        {.uData2 = chapter, .uData3 = claimed | 1u << goal});
}

static const Feature storyMissions{{.actions = {{actionStoryMissionSelect, OnLine}, {actionStoryMissionGetReward, OnClaim}}}};

}
