#include "ServerClock.h"
#include "app/Format.h"
#include "engine/engine.h"

namespace game {

constexpr uint DAY = 86400, WEEK = 7 * DAY;
constexpr uint ZONE = 28800;           // UTC+8
constexpr uint FIRST_MONDAY = 316800;  // 00:00 in UTC+8

uint ServerClock::GetServerTime(bool bClamp) const {
    return _uLastServerFeelTime + uint(bClamp ? std::min(_fPassTimeFromLastFeel, 30000.) : _fPassTimeFromLastFeel);
}

std::tm ServerClock::GetServerDateTime() const {
    const time_t time = time_t(GetServerTime()) + ZONE;
    std::tm date;
    gmtime_r(&time, &date);
    return date;
}

std::string ServerClock::GetServerDateTimeString() const {
    const std::tm date = GetServerDateTime();
    return Format("{0}-{1:D2}-{2:D2} {3:D2}:{4:D2}:{5:D2}", {date.tm_year + 1900, date.tm_mon + 1, date.tm_mday, date.tm_hour, date.tm_min, date.tm_sec});
}

uint ServerClock::GetWeekDay() const { return uint(GetServerDateTime().tm_wday); }
uint ServerClock::GetMonthDay() const { return uint(GetServerDateTime().tm_mday); }

uint ServerClock::GetServerTodayEndTime() const {
    const std::tm date = GetServerDateTime();
    return GetServerTime() - uint(date.tm_hour * 3600 + date.tm_min * 60 + date.tm_sec) + DAY;
}

uint ServerClock::GetServerMonthEndTime() const {
    std::tm last = GetServerDateTime();
    last.tm_mon++;
    last.tm_mday = 0;
    timegm(&last);  // the day before the next month's first
    return (uint(last.tm_mday) - GetMonthDay()) * DAY + GetServerTodayEndTime();
}

uint ServerClock::GetOpenWeeks() const { return (GetServerTime() - FIRST_MONDAY) / WEEK - (_uServerBornTime - FIRST_MONDAY) / WEEK; }
uint ServerClock::GetWeekEndLeaveTime() const { return WEEK - (GetServerTime() - FIRST_MONDAY) % WEEK; }
uint ServerClock::GetDaysSince(uint time) const {
    const uint today = (GetServerTime() + ZONE) / DAY, then = (time + ZONE) / DAY;
    return today - std::min(then, today);
}
uint ServerClock::GetServerDays() const { return (GetServerTime() - _uServerBornTime / DAY * DAY + ZONE) / DAY + 1; }

}
