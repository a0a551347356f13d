/*
 * Draws the trials and the story at chosen points of progress. Each test writes step counters
 * straight into the hero's record and then opens the window, which reads them. The record is made
 * anew by SetUp, so nothing is restored.
 */
#include "hero_windows.h"
#include "ui/framework/Hero.h"

namespace game {

TEST_F(HeroWindows, Trials) {
    _stPlayerData& data = *Hero()->GetPlayerData();
    data.usTrialStep = 12, data.usTrialTodayTimes = 3;
    DrawWindow(eDlgTrial, "trial_levels", 0);
    data.usTrialStep = 50;
    DrawWindow(eDlgTrial, "trial_passed", 0);
    data.arrTrialTowerTodayStep = {2, 0, 0};
    DrawWindow(eDlgTrial, "trial_towers", 1);
}

TEST_F(HeroWindows, Story) {
    _stPlayerData& data = *Hero()->GetPlayerData();
    // The record keeps its values between calls, so all four are written each time.
    const auto draw = [&](uint stage, uint chapter, uint claimed, const std::string& name) {
        data.ucStoryMissionStep = uint8_t(stage), data.ucStoryMisionLine = 1, data.ucChapterStep = uint8_t(chapter),
        data.uChapterSubMissionGetFlag = claimed;
        DrawWindow(eDlgStoryMisson, "story_" + name);
    };
    data.arrChapterSubMissionData = {40, 30, 4, 0, 0, 0, 0, 3, 5, 1, 30, 2, 6};
    draw(0, 0, 0, "companions");
    draw(1, 2, 6, "chapter");
    draw(1, 5, 0, "looks");
    draw(2, 0, 0, "mount");
    draw(2, 3, 31, "garb");
}

}
