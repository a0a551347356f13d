/*
 * Schedules reminders when the game is paused and cancels them when it gets the focus back.
 * NotificationManager receives the engine's events and passes three delays to NotificationSender,
 * which works out a time by day and schedules it. The sender's number and flag are static, so they
 * are shared by the whole program.
 */
#include "NotificationManager.h"
#include "data/DataManager.h"

namespace game {

static Registered<NotificationManager> registered;

void NotificationSender::ResetNotificationChannel() {
    _notificationId = 19991;
    Notifications::CancelAll();
    Notifications::SetChannel({.id = "channel_id",
        .name = "Default Channel",
        .description = "Generic notifications",
        .importance = 4,
        .hasBadge = true,
        .hasLights = true,
        .isPublic = true});
}

void NotificationSender::ReSendNotification() {
    // Nothing is sent again here, despite the name: the reset cancels what is scheduled and starts
    // the numbers over.
    if (_isAnySent) ResetNotificationChannel();
}

void NotificationSender::SendNotification(const NotificationInfo& info) {
    _isAnySent = true;
    Notifications::Schedule({.id = _notificationId++,
        .title = info.title,
        .text = info.text,
        .time = double(GetNotificationTime(Clock::LocalTime(), info)),
        .smallIcon = info.smallIcon,
        .largeIcon = info.largeIcon});
}

std::time_t NotificationSender::GetNotificationTime(std::tm time, const NotificationInfo& info) {
    constexpr int evening = 21, untilMorning = 11, morning = 8;
    time.tm_mday += info.day, time.tm_hour += info.hour, time.tm_min += info.minute, time.tm_sec += info.second;
    // mktime carries overflowing fields over, hour 33 into 9 o'clock of the next day, and writes
    // them back; -1 lets it find out about summer time for the new date.
    const auto settle = [&time] { return time.tm_isdst = -1, std::mktime(&time); };
    settle();
    // Left at 18:00, four hours on is 22:00, which becomes 9:00 the next day. Left at 23:00, they
    // lead to 3:00, which the next step lifts to 8:00 of that same day.
    if (time.tm_hour >= evening) time.tm_hour += untilMorning, settle();
    time.tm_hour = std::max(time.tm_hour, morning);
    return settle();
}

void NotificationManager::OnPause(bool paused) {
    // Two pauses in a row schedule only once; the return clears the flag for the next time.
    if (std::exchange(_isSent, paused) || !paused) return;
    const bool isChinese = DataManager::IsCreate() && Tables().GetLanguageCode() == 2;
    NotificationInfo info{.title = isChinese ? "挂机奖励" : "Idle rewards",
        .text = isChinese ? "主人，你不在的时候我们持续在战斗呢，快来看看战利品吧!" : "A lot of idle rewards!",
        .smallIcon = "icon_large"};
    for (const auto& [day, hour] : {std::pair(0, 4), {1, 0}, {3, 0}}) {
        info.day = day, info.hour = hour;
        NotificationSender::SendNotification(info);
    }
}

}
