#pragma once
// The game's days begin at midnight in UTC+8, its weeks on Mondays. Times are Unix seconds.
#include <cstdint>
#include <ctime>

namespace game {

class Calendar {
public:
    static constexpr uint32_t Hour = 3600, Day = 24 * Hour, Week = 7 * Day;
    static constexpr uint32_t DayOf(uint32_t time) { return (time + Zone) / Day; }  // days and weeks have numbers of their own
    static constexpr uint32_t BeginOf(uint32_t day) { return day * Day - Zone; }
    static constexpr uint32_t WeekOf(uint32_t time) { return (time - FirstMonday) / Week; }
    static constexpr uint32_t SecondOfDay(uint32_t time) { return (time + Zone) % Day; }
    static constexpr uint32_t SecondOfWeek(uint32_t time) { return (time - FirstMonday) % Week; }
    static std::tm DateOf(uint32_t time) {
        const std::time_t there = std::time_t(time) + Zone;
        std::tm date{};
        gmtime_r(&there, &date);
        return date;
    }

private:
    static constexpr uint32_t Zone = 8 * Hour, FirstMonday = 4 * Day - Zone;
};

}
