#pragma once
// The server's time: that of its last heartbeat and the seconds since. Its days are those of UTC+8.
#include "app/SceneSingleton.h"
#include <ctime>

namespace game {

class ServerClock : public Singleton<ServerClock> {
public:
    void SetServerTime(uint time) { _uLastServerFeelTime = time, _fPassTimeFromLastFeel = 0; }
    void Pass(double seconds) { _fPassTimeFromLastFeel += seconds; }
    uint GetServerTime(bool bClamp = true) const;  // clamped: stands still 30000 s after the last heartbeat
    std::tm GetServerDateTime() const;
    std::string GetServerDateTimeString() const;
    uint GetWeekDay() const;   // 0 Sunday
    uint GetMonthDay() const;  // from 1
    uint GetServerTodayEndTime() const;
    uint GetServerMonthEndTime() const;
    uint GetOpenWeeks() const;
    uint GetWeekEndLeaveTime() const;
    uint GetServerDays() const;  // from 1
    uint GetDaysSince(uint time) const;  // midnights
    uint GetServerBornTime() const { return _uServerBornTime; }

    uint _uServerBornTime = 0;

protected:
    uint _uLastServerFeelTime = 0;
    double _fPassTimeFromLastFeel = 0;
};

}
