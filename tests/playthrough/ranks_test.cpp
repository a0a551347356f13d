// The ranks as a player reads them: each list, who stands in it, and what his best place in the arena gives.
#include "Gamer.h"
#include "actors/Player.h"
#include "app/Format.h"
#include "data/Pages.h"
#include "net/GameKernel.h"
#include "net/RankCache.h"
#include "net/SocialCache.h"
#include "net/eRankType.h"
#include "server/RichHero.h"
#include "ui/framework/guiManager.h"

using namespace game;

// Plays one rich newcomer through eight rank lists and then the arena's own. For each tab it waits
// until the cache holds the list, taps the third row and holds the name drawn beside it against
// the cached member, then waits for that member's looks before the picture. The last part opens
// the arena's window, waits for its list and takes the reward for a best place.
TEST(Playthrough, EveryRankIsReadAndTheBestOnePaid) {
    Device device;
    device.Play([](Gamer& gamer) {
        gamer.server.newcomers = [](_stPlayerData& player) {
            MakeRich(player);
            player.uPVPRank = player.usPVPRankMax = 80;
        };
        gamer.EnterAsNewcomer();
        RankCache& ranks = RankCache::Instance();
        guiManager::Open(eUIFight, eFightHome);
        gamer.Tap("Window(Fight)/Button (4)");
        for (uint tab = 0; tab < 8; ++tab) {
            // The cache counts its lists from 0 and the window its tabs from 1, so list 0 is read
            // under Tab 1.
            gamer.Tap(Format("Dialog(Rank)/Tab {0}", {tab + 1}));
            gamer.Until("the list", [&] { return ranks.GetRankListCnt(tab) > 90; });
            gamer.Tap("Dialog(Rank)/CELL 102");
            const auto third = ranks.GetRankMemberByIdx(tab, 2);
            EXPECT_EQ(gamer.Read("Dialog(Rank)/player/text(Name)"), third->szName) << tab;
            // The looks come separately from the list, so a picture taken at once could lack them.
            gamer.Until("his looks", [&] { return bool(SocialCache::Instance().GetPlayerInfoFromPool(third->idRole)); });
            gamer.Wait(1);
            gamer.Picture(Format("rank_{0}", {tab + 1}));
        }
        gamer.Tap("Dialog(Rank)/Button(Close)");

        guiManager::ShowWnd(eDlgPVP);
        gamer.Tap("Dialog(PVP)/Button(Rank)");
        gamer.Until("the arena's list", [&] { return ranks.GetRankListCnt(eRTPVPRank) > 90; });
        gamer.Picture("rank_arena");
        guiManager::HideWnd(eDlgCommon);
        gamer.Tap("Dialog(PVP)/Button(Reward)");
        gamer.Tap("Dialog(Common)/image(RankReward)/CELL 104/Button(Get)");
        gamer.Until("what it gives", [] { return guiManager::IsOpen(eDlgCommonShow); });
        guiManager::HideWnd(eDlgCommonShow);
        gamer.See("Dialog(Common)/image(RankReward)/CELL 104/image(got)");
        gamer.Picture("rank_reward");
    });
}
