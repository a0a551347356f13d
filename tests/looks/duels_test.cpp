// Ranks, arena, the world's duels and the underworld, with rivals to look at.
#include "data/Pages.h"
#include "hero_windows.h"
#include "net/RankCache.h"
#include "net/ServerClock.h"
#include "net/SocialCache.h"
#include "net/eRankType.h"
#include "server/Rivals.h"
#include "ui/framework/Hero.h"
#include "ui/framework/uiTabs.h"

namespace game {

// Fills ranks and arena with the server's rivals and draws the windows in which heroes are
// compared. MakeRanks puts a list of twenty for each rank into RankCache and the same rivals'
// records into SocialCache, before a window opens. The test then writes tickets, scores and
// targets into the hero's record between the drawings, so a picture depends on the lines above it.
static void MakeRanks() {
    for (const uint type : {eRTPowerRank, eRTLevelRank, eRTPetRank, eRTMountRank, eRTPVPRank, eRTWPVPRank, eRTRankWPVPRankPreweek}) {
        MSG_INFO_RANK_LIST message;
        message.ucRankType = uint8_t(type);
        auto& list = message.listRankInfo.emplace<Records<_stRankPlayerBase>>();
        for (uint place = 1; place <= 20; ++place) {
            const bool isGrade = type == eRTWPVPRank || type == eRTRankWPVPRankPreweek;
            // The key differs by rank: world duels fall from 39,400,000 at place 1 to 3,300,000 at
            // place 20, the arena has the place itself, levels run from 99 to 80, and the others
            // take the rival's power. A list of more than 21 would bring the world score past
            // zero.
            list.push_back(GetRivalCard(place, isGrade                ? 41300000 - place * 1900000
                                               : type == eRTPVPRank   ? place
                                               : type == eRTLevelRank ? 100 - place
                                                                      : PowerOfRival(place)));
            // Runs 2, 3, 4, 5, 1 and then over again.
            if (type == eRTMountRank) list.back()->uKeyExt2 = 1 + place % 5;
            if (type == eRTPetRank) list.back()->uKeyExt1 = GetRival(place)->arrPet[0]->id;
        }
        RankCache::Instance().TakeRankList(message);
    }
    for (uint place = 1; place <= 20; ++place) SocialCache::Instance().AddPlayerInfoPool(GetRival(place));
}

TEST_F(HeroWindows, Duels) {
    MakeRanks();
    for (const int tab : {0, 2, 4}) {
        guiManager::ShowWnd(eDlgRank);
        guiManager::GetWnd(eDlgRank)->GetBelow<uiTabs>()[0]->Select(tab);
        Engine::Step(.3f);
        Draw("hero_rank_" + std::to_string(tab), 10);
        guiManager::HideWnd(eDlgRank);
    }
    _stPlayerData& me = *Hero()->GetPlayerData();
    me.usPVPTickets = 3, me.usWPVPTickets = 5, me.uPVPRank = 15, me.usPVPRankMax = 9, me.uPVPRewardMask = 1;
    me.arrPVPTarget = {FIRST_RIVAL + 3, FIRST_RIVAL + 11, FIRST_RIVAL + 14};
    me.uPVPReflashTargetLastTime = ServerClock::Instance().GetServerTime(true);
    me.uWPVPScore = 31250420, me.usWPVPWin = 12, me.usWPVPLost = 5, me.usWPVPWinContinue = 3;
    for (const uint type : {eRTPVPRank, eRTWPVPRank, eRTRankWPVPRankPreweek})
        DrawWindow(eDlgCommon, "common_rank_" + std::to_string(type), eCommonRank, type);
    // Opened by hand because it passes one value more than the DrawWindow calls here.
    guiManager::Open(eDlgCommon, eCommonRankReward, eDlgPVP, 1);
    Engine::Step(.3f);
    Draw("hero_common_reward_world");
    DrawWindow(eDlgCommon, "common_reward_arena", eCommonRankReward, eDlgPVP);
    DrawWindow(eDlgCommon, "common_reward_boss", eCommonRankReward, eDlgBoss);
    DrawWindow(eDlgPVP, "pvp_arena", ePvpArena);
    DrawWindow(eDlgPVP, "pvp_world", ePvpWorld);
    guiManager::Open(eDlgPVP, ePvpWorld);
    Engine::Step(.3f);
    EXPECT_TRUE(Input::Tap("Dialog(PVP)/Button(Go)"));
    Draw("hero_pvp_search");
    // Ends the search before the window is hidden.
    EXPECT_TRUE(Input::Tap("Dialog(PVP)/Button(Cancel)"));
    guiManager::HideWnd(eDlgPVP);

    me.uUnderWorldTypeUnlock = 2;
    DrawWindow(eDlgUnderworld, "underworld_select");
    // Nine targets, from FIRST_RIVAL + 10 down to FIRST_RIVAL + 2. Of the steps drawn below, 4
    // lies within that number, 9 equals it and 10 goes beyond it.
    for (uint i = 0; i < 9; ++i) me.arrUnderWorldTodayTarget[i] = FIRST_RIVAL + 10 - i;
    me.ucUnderWorldTodayType = 2;
    for (const uint8_t step : {4, 9, 10}) {
        me.ucUnderWorldTodayStep = step;
        DrawWindow(eDlgUnderworld, "underworld_" + std::to_string(step));
    }
}

}
