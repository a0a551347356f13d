// The first week of somebody who plays half an hour a day, as fast as the processor allows. For the month, for longer days, for one
// who comes every third day, for another hero: DAYS=30 MINUTES=40 EVERY=3 HERO=2 build/release/tests/month_tests
#include "../hour/records.h"
#include "Regular.h"
#include "data/eLockType.h"
#include "engine/device.h"
#include "net/SocketManager.h"
#include "ui/framework/Hero.h"
#include "ui/framework/guiManager.h"

using namespace game;

// Plays a regular through his days on a server whose clock the test moves. Each day has three
// sessions, with a quarter, a quarter and half of the minutes, and StayAway lets the hours between
// them pass. In the evening the day is printed and compared with the last one played, through
// values kept outside the loop. What needs the whole stretch, a lost fight and the red points, is
// checked after the last day.
static int Wish(const char* name, int otherwise) { return std::getenv(name) ? std::atoi(std::getenv(name)) : otherwise; }

// The game is paused before the clock jumps, so the hours pass while he is away. Coming back he
// confirms the reconnect dialog, and play goes on only when there are both a connection and a
// hero.
static void StayAway(Gamer& gamer, uint seconds) {
    guiManager::HideAllSystemWnd();
    Engine::SetPaused(true);
    Clock::Pass(seconds);
    Engine::SetFocus(true);
    gamer.Tap("Dialog(Reconnect)/Button (Confrim)");
    gamer.Until("the way back", [] { return SocketManager::Instance().IsConnected() && Hero(); });
    gamer.StandOnTheRoad();
}

TEST(Month, EachDayBringsSomethingNew) {
    const int days = Wish("DAYS", 7), minutes = Wish("MINUTES", 30), every = Wish("EVERY", 1);
    unsetenv("DISPLAY");
    Device device(Device::Off);
    device.Play([&](Gamer& gamer) {
        constexpr uint day = 86400, hour = 3600, monday = 4 * day;
        // Unix time began on a Thursday, so four days into each block of seven is a Monday. From
        // day 20 this gives 14 + 7 + 4 = day 25; the clock only ever moves forward.
        gamer.server.SetClock(gamer.server.Now() / (7 * day) * 7 * day + 7 * day + monday);  // eight o'clock there
        gamer.server.ChangeWorld().born = gamer.server.Now() - 3 * day;
        gamer.EnterAsNewcomer();
        Me()->idRole += uint(Wish("HERO", 1)) - 1;  // as whom he comes back
        StayAway(gamer, hour);
        Regular player(gamer);
        uint power = 0;
        std::tuple<uint, uint, uint, uint, uint> had;
        bool isChallenged = false, isQuiet = false;
        for (int today = 1; today <= days; today += every) {
            const uint morning = gamer.server.Now();
            player.Play(minutes / 4.);
            StayAway(gamer, 4 * hour);
            player.Play(minutes / 4.);
            StayAway(gamer, 8 * hour);
            player.Play(minutes / 2.);

            const _stPlayerData& now = *Hero()->GetPlayerData();
            uint features = 0, companions = 0;
            for (int lock = 0; lock < eLTMax; ++lock) features += Hero()->IsOpen(eLockType(lock));
            for (const auto& pet : now.arrPet) companions += pet->id != 0;
            std::string lost;
            // The exchange empties the record, so each evening counts only its own fights.
            for (const auto& [name, times] : std::exchange(player.fights, {}))
                if (times[0]) lost += Format(" {0} {1} of {2},", {name, times[0], times[0] + times[1]});
            std::printf(
                "day %2d: map level %u, level %u, power %u, %u coins, %u diamonds, %u features, %u companions, title %u, trial %u, arena %u, lost:%s\n",
                today, now.uMapLevel, now.uLevel, Hero()->GetFightValue(), now.uCoin, now.uDiamonds, features, companions, now.idTitle,
                now.usTrialStep, now.uPVPRank, lost.c_str());
            std::fflush(stdout);
            isChallenged |= !lost.empty();
            const std::tuple has(now.uMapLevel, features, companions, uint(now.idTitle), uint(now.usTrialStep));
            // The inner exchange stores today's state and compares the one before with it; the
            // outer one moves yesterday's verdict to wasQuiet. Quiet days 3 and 4 fail, 3 and 5
            // don't.
            const bool wasQuiet = std::exchange(isQuiet, std::exchange(had, has) == has);  // one such day may be bad luck
            EXPECT_FALSE(isQuiet && wasQuiet) << "nothing new on day " << today << " and the one before";
            EXPECT_GT(Hero()->GetFightValue(), std::exchange(power, Hero()->GetFightValue())) << "on day " << today;
            ExpectSameRecord(gamer, "evening " + std::to_string(today));
            EXPECT_TRUE(today > 21 || Tables().GetMapLevelData(now.uMapLevel + 1)) << "the road ends on day " << today;
            // Counts from the morning, so each day starts at the same hour however long he played.
            // The sessions and the 12 hours between must fit in, as the seconds are unsigned.
            StayAway(gamer, morning + uint(every) * day - gamer.server.Now());
        }
        constexpr int busy = 200;  // minutes. Who plays less grows faster than his road brings him to stronger bosses
        // The default week makes 7 * 30 = 210 minutes, so there he must have lost at least once.
        EXPECT_TRUE(isChallenged || days / every * minutes < busy) << "he never lost a fight";
        for (const auto& [point, time] : player.pointOutAt)
            EXPECT_GT(time, Clock::RealTime() - 3. * every * day) << point << " is never out";
    });
}
