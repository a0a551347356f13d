/*
 * Derives the server's present second from the last heartbeat and the time passed since, and all
 * dates, day ends and week counts from that. SetServerTime restarts the passed time at 0 and Pass
 * adds to it, so the results are only as fresh as those two calls.
 */
#include "ServerClock.h"
#include "app/Calendar.h"
#include "app/Format.h"
#include "engine/engine.h"

namespace game {

uint ServerClock::GetServerTime(bool bClamp) const {
    // The fraction is cut off: 12.7 s after heartbeat 1000 it is 1012.
    return _uLastServerFeelTime + uint(bClamp ? std::min(_fPassTimeFromLastFeel, 30000.) : _fPassTimeFromLastFeel);
}

std::tm ServerClock::GetServerDateTime() const { return Calendar::DateOf(GetServerTime()); }

std::string ServerClock::GetServerDateTimeString() const {
    const std::tm date = GetServerDateTime();
    return Format("{0}-{1:D2}-{2:D2} {3:D2}:{4:D2}:{5:D2}",
        {date.tm_year + 1900, date.tm_mon + 1, date.tm_mday, date.tm_hour, date.tm_min, date.tm_sec});
}

uint ServerClock::GetWeekDay() const { return uint(GetServerDateTime().tm_wday); }
uint ServerClock::GetMonthDay() const { return uint(GetServerDateTime().tm_mday); }

uint ServerClock::GetServerTodayEndTime() const { return GetServerTime() - Calendar::SecondOfDay(GetServerTime()) + Calendar::Day; }

uint ServerClock::GetServerMonthEndTime() const {
    std::tm last = GetServerDateTime();
    last.tm_mon++;
    // Day 0 lets timegm step back to the last day of the current month, in December too. On 30
    // January it finds 31, so one whole day is added to the end of today.
    last.tm_mday = 0;
    timegm(&last);  // the day before the next month's first
    return (uint(last.tm_mday) - GetMonthDay()) * Calendar::Day + GetServerTodayEndTime();
}

uint ServerClock::GetOpenWeeks() const { return Calendar::WeekOf(GetServerTime()) - Calendar::WeekOf(_uServerBornTime); }
uint ServerClock::GetWeekEndLeaveTime() const { return Calendar::Week - Calendar::SecondOfWeek(GetServerTime()); }
uint ServerClock::GetDaysSince(uint time) const {
    const uint today = Calendar::DayOf(GetServerTime()), then = Calendar::DayOf(time);
    // A time in the future counts as 0 days instead of wrapping below zero.
    return today - std::min(then, today);
}
uint ServerClock::GetServerDays() const { return Calendar::DayOf(GetServerTime() - _uServerBornTime / Calendar::Day * Calendar::Day) + 1; }

}
