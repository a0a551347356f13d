// The windows of the challenges on the day that they open: nothing is won yet, and the server has told nothing.
#include "data/Pages.h"
#include "hero_windows.h"
#include "net/eRankType.h"
#include "server/Feature.h"

namespace game {

TEST_F(HeroWindows, FirstChallenges) {
    // Become destroys the current player, so the rich record from SetUp is held here and given
    // back at the end.
    const auto data = Newcomer(), rich = Player::Self()->GetPlayerData();
    // The hook is optional. A feature without one leaves the record as Newcomer made it.
    for (const FeatureCalls& feature : Feature::All())
        if (feature.newRole) feature.newRole(*data);
    // Newcomer gives level 4 and map level 2. Both are raised before Become, so that the player is
    // created with them.
    data->uLevel = 30, data->uMapLevel = 16;
    Become(data);
    // The rank type goes into the last argument of DrawWindow, since the page is already taken by
    // eCommonRank.
    for (const uint type : {eRTPVPRank, eRTExpedition}) DrawWindow(eDlgCommon, "first_rank_" + std::to_string(type), eCommonRank, type);
    DrawWindow(eDlgRank, "first_rank");
    DrawWindow(eDlgPVP, "first_arena", ePvpArena);
    DrawWindow(eDlgPVP, "first_duels", ePvpWorld);
    DrawWindow(eDlgUnderworld, "first_underworld");
    DrawWindow(eDlgExpedition, "first_expedition");
    for (const int page : {eBossPersonal, eBossField, eBossWorld}) DrawWindow(eDlgBoss, "first_boss_" + std::to_string(page), page);
    DrawWindow(eDlgLevelBoss, "first_boss_level", eLevelBossOfMap);
    DrawWindow(eDlgDungeon, "first_dungeon");
    DrawWindow(eDlgMaterialCopy, "first_material");
    for (const int page : {0, 1}) DrawWindow(eDlgTrial, "first_trial_" + std::to_string(page), page);
    DrawWindow(eDlgStoryMisson, "first_story");
    Become(rich);
}

}
