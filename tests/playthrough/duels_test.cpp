// Duels from their window to the reward and back: won, left in the middle, and found again after a lost link.
#include "Gamer.h"
#include "actors/Player.h"
#include "data/Pages.h"
#include "engine/engine.h"
#include "net/GameKernel.h"
#include "net/SocialCache.h"
#include "server/RichHero.h"
#include "server/Rivals.h"
#include "ui/framework/guiManager.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

using namespace game;

static bool IsFighting() { return GameActivityManager::Instance()->IsPlaying(); }

static bool IsOpponentKnown() {  // in the underworld; his name may stand there before his record is back
    const _stPlayerData& me = *Player::Self()->GetPlayerData();
    // Today's step is the index into today's targets, so step 0 looks up the first one. The pool
    // gives nothing until that player's record has arrived.
    return bool(SocialCache::Instance().GetPlayerInfoFromPool(me.arrUnderWorldTodayTarget[me.ucUnderWorldTodayStep]));
}

// Waits for a duel to end by itself, hence the longer limit of 200, then closes the result and
// returns to the road. The closing click is repeated until the window is really gone.
static void SeeResult(Gamer& gamer, const std::string& picture) {
    gamer.Until("the result", [] { return guiManager::IsOpen(eDlgCommonShow); }, 200);
    gamer.Wait(2.5);
    gamer.Picture(picture);
    gamer.Until("the end of it", [] { return guiManager::GetWnd(eDlgCommonShow)->OnClickClose(), !guiManager::IsOpen(eDlgCommonShow); });
    gamer.StandOnTheRoad();
}

TEST(Playthrough, DuelsAreWonLeftAndFoundAgain) {
    Device device;
    device.Play([](Gamer& gamer) {
        gamer.server.newcomers = MakeRich;
        Session& session = gamer.EnterAsNewcomer();
        // The client's live data, while session.Player() is the server's. The checks after the
        // duel compare the two.
        _stPlayerData& me = *Player::Self()->GetPlayerData();
        // Takes the rival nearest to 70 percent of the hero's power and goes a fifth further down
        // the list, but not past its end: place 500 becomes 600. The factors must come before the
        // divisions, because in whole numbers 7 / 10 is 0 and 6 / 5 is 1.
        const uint place = std::min(NearestRival(Player::Self()->GetCurrentPower() * 7 / 10) * 6 / 5, RIVALS);
        // Both copies get the same place, otherwise the comparison after the duel would fail from
        // the start.
        for (_stPlayerData* one : {&me, &session.Player()}) one->uPVPRank = place, one->usPVPRankMax = uint16_t(place);

        guiManager::ShowWnd(eDlgPVP);
        gamer.See("Dialog(PVP)/Target (1)/Button(Challenge)");
        gamer.Picture("duel_1_arena");
        gamer.Tap("Dialog(PVP)/Target (1)/Button(Challenge)");
        gamer.Until("the duel", IsFighting);
        gamer.Wait(1.5);
        gamer.Picture("duel_2_introduced");
        gamer.Wait(7);
        gamer.Picture("duel_3_fight");
        SeeResult(gamer, "duel_4_result");
        gamer.See("Dialog(PVP)");
        // The duel's outcome is left open; what counts is that client and server agree on rank and
        // tickets afterwards.
        EXPECT_EQ(me.uPVPRank, session.Player().uPVPRank);
        EXPECT_EQ(me.usPVPTickets, session.Player().usPVPTickets);
        gamer.Picture("duel_5_back");

        guiManager::Open(eDlgPVP, ePvpWorld);
        gamer.Tap("Dialog(PVP)/Button(Go)");
        gamer.Wait(1);
        gamer.Picture("duel_6_search");
        gamer.Until("an opponent", IsFighting);  // who may win within seconds
        gamer.Tap("Window(Fight)/Activity/Button(Exit)");
        gamer.Tap("Dialog(Common)/Button (Confrim2)");
        SeeResult(gamer, "duel_7_left");
        gamer.See("Dialog(PVP)/Button(Go)");
        // Walking out counts as a defeat, even though nobody was beaten.
        EXPECT_EQ(me.usWPVPLost, 1);
        guiManager::HideWnd(eDlgPVP);
        gamer.Wait(2);  // a reward of the day may come
        guiManager::HideWnd(eDlgCommonShow);

        guiManager::ShowWnd(eDlgUnderworld);
        gamer.Tap("Dialog(Underworld)/Cell (0)");
        gamer.Tap("Dialog(Common)/Button (Confrim2)");
        gamer.See("Dialog(Underworld)/text(Target)");
        gamer.Until("the opponents", IsOpponentKnown);
        gamer.Picture("duel_8_underworld");
        gamer.Tap("Dialog(Underworld)/Button(Challenge)");
        gamer.Until("the fight", IsFighting);
        session.connection.Close();  // the fight ends with the link, his day in the underworld doesn't
        gamer.Tap("Dialog(Reconnect)/Button (Confrim)");
        // The old session must have gone and the new one be playing before he goes on. From here
        // the hero's data is fetched through Player::Self() each time, as the reference taken at
        // the start is older than the lost link.
        gamer.Until("the road", [&] {
            return !GameMapManager::Instance()->IsInGameCopy() && gamer.server.Sessions().size() == 1 &&
                   gamer.server.Sessions()[0]->isPlaying;
        });
        gamer.StandOnTheRoad();
        guiManager::ShowWnd(eDlgUnderworld);
        gamer.Until("the same opponent", IsOpponentKnown);
        gamer.Tap("Dialog(Underworld)/Button(Challenge)");
        gamer.Until("another fight", IsFighting);
        SeeResult(gamer, "duel_9_underworld_won");
        gamer.Until("its window", [] { return guiManager::IsOpen(eDlgUnderworld); });
        // Only the fight that was won moves him on; the one cut off with the link left the step at
        // 0.
        EXPECT_EQ(Player::Self()->GetPlayerData()->ucUnderWorldTodayStep, 1);
        gamer.Picture("duel_10_underworld_next");

        gamer.Tap("Dialog(Underworld)/Button(Challenge)");
        // The target is awaited as well, because it is used right after the link is closed.
        gamer.Until("the next fight", [] { return IsFighting() && GameActivityManager::Instance()->GetPvPTarget(); });
        // The link goes first and the opponent is weakened second, so that the victory falls into
        // the time without a server. After the reconnect it has to be reported late, and the step
        // goes from 1 to 2.
        gamer.server.Sessions().at(0)->connection.Close();
        const auto target = GameActivityManager::Instance()->GetPvPTarget();
        target->AddHp(1 - target->GetHp());
        gamer.See("Dialog(Reconnect)/Button (Confrim)");
        // The target vanishing is the sign of victory here, as no result can be awaited while the
        // link is down.
        gamer.Until("a victory", [] { return !GameActivityManager::Instance()->GetPvPTarget(); });
        gamer.Wait(3);  // of which nobody hears
        gamer.Tap("Dialog(Reconnect)/Button (Confrim)");
        SeeResult(gamer, "duel_11_told_late");
        EXPECT_EQ(Player::Self()->GetPlayerData()->ucUnderWorldTodayStep, 2);
    });
}
