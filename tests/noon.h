#pragma once
// No test meets a midnight that it hasn't asked for, whenever it runs: the first day of a new practice server begins at noon.
#include "app/Calendar.h"
#include "server/PracticeServer.h"

namespace game {

inline void BeginAtNoon(PracticeServer& server) {
    if (!server.Roles().All().empty()) return;  // it goes on where it was stopped
    const uint later = Calendar::Day - Calendar::SecondOfDay(server.Now() + Calendar::Day / 2);
    server.SetClock(server.Now() + later);
    server.ChangeWorld().born += later;
}

}
