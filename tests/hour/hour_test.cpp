// The first hour of a newcomer in the real client, as fast as the processor allows.
#include "../playthrough/Newcomer.h"
#include "actors/PlayerController.h"
#include "engine/device.h"
#include "engine/navigation.h"
#include "net/GameRounds.h"
#include "net/MailCache.h"
#include "net/SocketManager.h"
#include "records.h"
#include "ui/framework/Hero.h"
#include "ui/framework/guiManager.h"
#include <malloc.h>
#include <tuple>

using namespace game;

static double Minute() { return Clock::RealTime() / 60; }

// How far he has come on the road.
static auto Progress() {
    // The area can be missing, which counts as a mask of 0. A change in one part is enough to make
    // the tuple differ, so a single new bit in the mask already counts as progress.
    const auto area = GameRounds::Instance().GetCurrentRoundAreaInfo();
    return std::tuple(Hero()->GetPlayerData()->uMapLevel, GameRounds::Instance().GetGameRoundSpawnTime(),
        GameRounds::Instance().GetCurrentRoundAreaIndex(), area ? area->uKillIDXMask : 0);
}

// Counts by trace, so a complaint that repeats gives one failure with its number. The map is
// written by reference, and the caller reads it at the end.
static void Listen(std::map<std::string, int>& complaints) {  // and how often
    Log::Listen([&](Log::Kind kind, std::string_view, std::string_view trace) {
        if (kind != Log::Kind::Info) complaints[std::string(trace)]++;
    });
}

static bool IsOffHisRoad() {  // some skills lead there, and back
    // Loading and clouds are ruled out first. Then he is off the road if he stands idle with no
    // walkable point within 2 of him.
    const bool isThere = !guiManager::IsOpen(eUILoadingType) && !guiManager::IsOpen(eUICloud);
    return isThere && Hero()->transform()->Get<PlayerController>()->IsStandby() && !NavMesh::Nearest(Hero()->GetPosition(), 2);
}

TEST(Hour, ANewcomerGetsOnAsHeShould) {
    // Level 2 reads index 0, level 12 the last, index 10.
    constexpr double arrivals[] = {1.1, 2.6, 3.7, 5.2, 7.2, 9.9, 13.2, 17.3, 22, 27.3, 32.8};  // minutes until map level 2, 3, ...
    // A level is in time between two thirds and four thirds of its minute: level 6, at 7.2, may
    // come from 4.8 to 9.6.
    constexpr double fewest = 2. / 3, most = 4. / 3, longestFight = 1;
    constexpr size_t megabyte = 1 << 20, growth = 3 * megabyte;
    Device device(Device::Off);
    device.Play([&](Gamer& gamer) {
        std::map<std::string, int> complaints;
        Listen(complaints);
        gamer.EnterAsNewcomer();
        const double begin = Minute();
        const auto minute = [&] { return Minute() - begin; };
        Newcomer newcomer;
        double moved = 0;
        size_t held = 0;
        for (auto progress = Progress(); minute() < 60;) {
            gamer.Wait(3);
            newcomer.Turn();
            const uint before = std::get<0>(progress), level = Hero()->GetPlayerData()->uMapLevel;
            if (IsOffHisRoad()) complaints["he left the paving on map level " + std::to_string(level)]++;
            // The new state is stored and the old one compared with it; a difference restarts the
            // minute he may go without progress.
            if (std::exchange(progress, Progress()) != progress) moved = minute();
            ASSERT_LT(minute(), moved + longestFight) << "he gets no further on map level " << level;
            // 0 means not yet taken. The heap is measured once, after 30 minutes, and the second
            // half may add less than 3 megabytes.
            if (!held && minute() > 30) held = mallinfo2().uordblks;
            if (level == before) continue;
            std::printf("map level %u after %.1f minutes: level %u, power %u, beaten %d times\n", level, minute(), Hero()->GetLevel(),
                Hero()->GetLasttimeCalculateFightValue(), newcomer.falls);
            // Level 13 would read index 11, past the table, so from there on the pace is not
            // judged.
            if (!Has(arrivals, level - 2)) continue;
            EXPECT_GT(minute(), arrivals[level - 2] * fewest) << "at map level " << level;
            EXPECT_LT(minute(), arrivals[level - 2] * most) << "at map level " << level;
        }
        EXPECT_GT(Hero()->GetPlayerData()->uMapLevel, std::size(arrivals));
        EXPECT_LT(mallinfo2().uordblks, held + growth);
        for (const auto& [line, times] : complaints) ADD_FAILURE() << times << " times: " << line;
    });
}

TEST(Hour, AWeekGoesBy) {
    constexpr int days = 7, minutes = 10;
    Device device(Device::Off);
    device.Play([&](Gamer& gamer) {
        std::map<std::string, int> complaints;
        Listen(complaints);
        gamer.EnterAsNewcomer();
        Newcomer newcomer;
        for (int day = 1; day <= days; day++) {
            ExpectSameRecord(gamer, "morning " + std::to_string(day));
            for (const double end = Minute() + minutes; Minute() < end; newcomer.Turn()) gamer.Wait(3);
            std::printf("day %d: map level %u, level %u, power %u, %u diamonds, %u letters\n", day, Hero()->GetPlayerData()->uMapLevel,
                Hero()->GetLevel(), Hero()->GetLasttimeCalculateFightValue(), Hero()->GetDiamond(), MailCache::Instance().GetMailAmount());
            ExpectSameRecord(gamer, "evening " + std::to_string(day));
            Engine::SetPaused(true);
            // Ten minutes are played, 600 seconds, so 85800 pass while paused and the day adds up
            // to 86400.
            Clock::Pass(86400 - minutes * 60);
            Engine::SetFocus(true);
            gamer.Tap("Dialog(Reconnect)/Button (Confrim)");
            // The link, the server's session and the hero are asked for separately; the test goes
            // on when the three are there.
            gamer.Until("the way back", [&] { return SocketManager::Instance().IsConnected() && Playing(gamer) && Hero(); });
            gamer.StandOnTheRoad();
        }
        for (const auto& [line, times] : complaints) ADD_FAILURE() << times << " times: " << line;
    });
}
