// Events that last for some days.
#include "data/SpecialActivityConfig.h"
#include "helpers.h"
#include "net/ServerClock.h"
#include "ui/activities/guiActivity.h"
#include "ui/framework/Hero.h"

namespace game {

struct Events : Windows {};

TEST_F(Events, EndWhenTheirCountBeginsAnew) {
    MakeHero();
    Hero()->GetPlayerData()->arrSpecialActivity.fill(5);
    Hero()->OnDifferntDay(false);
    for (uint type = 0; type < eSUATMax; ++type)
        EXPECT_EQ(GetActivityEnd(type) == ServerClock::Instance().GetServerTodayEndTime(), !Hero()->GetPlayerData()->arrSpecialActivity[type]) << type;
}

}
