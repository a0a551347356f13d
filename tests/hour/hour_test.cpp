// The first hour of a newcomer in the real client, as fast as the processor allows.
#include "../playthrough/Gamer.h"
#include "Newcomer.h"
#include "engine/device.h"
#include "ui/framework/guiManager.h"
#include <malloc.h>
#include <tuple>

using namespace game;

static double Minute() { return Clock::RealTime() / 60; }

// How far he has come on the road.
static auto Progress() {
    const auto area = Kernel().GetCurrentRoundAreaInfo();
    return std::tuple(Hero()->GetPlayerData()->uMapLevel, Kernel().GetGameRoundSpawnTime(), Kernel().GetCurrentRoundAreaIndex(), area ? area->uKillIDXMask : 0);
}

TEST(Hour, ANewcomerGetsOnAsHeShould) {
    constexpr double arrivals[] = {1.1, 2.6, 3.7, 5.2, 7.2, 9.9, 13.2, 17.3, 22, 27.3, 32.8};  // minutes until map level 2, 3, ...
    constexpr double fewest = 2. / 3, most = 4. / 3, longestFight = 1;
    constexpr size_t megabyte = 1 << 20, growth = 3 * megabyte;
    unsetenv("DISPLAY");
    Device device;
    device.Play([&](Gamer& gamer) {
        std::map<std::string, int> complaints;
        Log::Listen([&](Log::Kind kind, std::string_view, std::string_view trace) {
            if (kind != Log::Kind::Info) complaints[std::string(trace)]++;
        });
        gamer.EnterAsNewcomer();
        Clock::Pass(0);
        const double begin = Minute();
        const auto minute = [&] { return Minute() - begin; };
        Newcomer newcomer;
        double moved = 0;
        size_t held = 0;
        for (auto progress = Progress(); minute() < 60;) {
            gamer.Wait(3);
            newcomer.Turn();
            const uint before = std::get<0>(progress), level = Hero()->GetPlayerData()->uMapLevel;
            if (std::exchange(progress, Progress()) != progress) moved = minute();
            ASSERT_LT(minute(), moved + longestFight) << "he gets no further on map level " << level;
            if (!held && minute() > 30) held = mallinfo2().uordblks;
            if (level == before) continue;
            std::printf("map level %u after %.1f minutes: level %u, power %u, beaten %d times\n", level, minute(), Hero()->GetLevel(), Hero()->GetLasttimeCalculateFightValue(), newcomer.falls);
            if (!Has(arrivals, level - 2)) continue;
            EXPECT_GT(minute(), arrivals[level - 2] * fewest) << "at map level " << level;
            EXPECT_LT(minute(), arrivals[level - 2] * most) << "at map level " << level;
        }
        EXPECT_GT(Hero()->GetPlayerData()->uMapLevel, std::size(arrivals));
        EXPECT_LT(mallinfo2().uordblks, held + growth);
        for (const auto& [line, times] : complaints) ADD_FAILURE() << times << " times: " << line;
    });
}
