#pragma once
// Reminds a player who has left of what his hero finds meanwhile: after hours, a day and three days, never at night.
#include "engine/device.h"
#include <ctime>

namespace game {

using namespace engine;

struct NotificationInfo {
    std::string title, text;
    int day = 0, hour = 0, minute = 0, second = 0;  // from now
    std::string smallIcon = {}, largeIcon = {};
};

class NotificationSender {
public:
    static void SendNotification(const NotificationInfo& info);
    static void ReSendNotification();        // the player is back: none of them any more
    static void ResetNotificationChannel();
    static std::time_t GetNotificationTime(std::tm now, const NotificationInfo& info);

private:
    static inline int _notificationId = 0;
    static inline bool _isAnySent = false;
};

class NotificationManager : public Component {
    void OnLoad() override { NotificationSender::ResetNotificationChannel(); }
    void OnPause(bool paused) override;
    void OnFocus(bool gained) override {
        if (gained) NotificationSender::ReSendNotification();
    }
    bool _isSent = false;  // since the game was left
};

}
