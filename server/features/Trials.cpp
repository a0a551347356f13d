// Trials, step after step, and the towers of mount, wings and weapon.
#include "data/AdventureConfig.h"
#include "data/DataManager.h"
#include "data/ShopData.h"
#include "server/Loot.h"
#include "server/PracticeServer.h"

namespace game {

static const AdventureConfig& Config() { return DataManager::Instance()->GetAdventureConfig(); }

static uint TimesLeft(const Session& session) {
    const auto vip = DataManager::Instance()->GetVipData(session.Player().ucVipLevel);
    const uint most = Config().uTrialPerdayTimes + (vip ? vip->uTrialCopyBuyTimes : 0);
    return most - std::min<uint>(most, session.Player().usTrialTodayTimes);
}

static void OnSweep(Session& session, const MSG_INFO_ACTION& request) {
    const uint step = request.uData1;
    session.RequireOpen(eLTTrailBoss);
    Require(step < session.Player().usTrialStep && session.Player().ucVipLevel >= Config().uTrialSweepLimitVipLevel);
    Require(TimesLeft(session), NO_TIMES);
    session.SendReward(actionTrialSweep, Draw(session.Player(), Config().idTrialBossDropNotFirstTime + step), 0, {.uData2 = step, .uData3 = session.Player().usTrialTodayTimes + 1u});
}

static void OnWon(Session& session, const MSG_INFO_ACTION& request) {  // always answered, for the result is the way out of the fight
    const uint step = request.uData1, next = session.Player().usTrialStep, times = session.Player().usTrialTodayTimes;
    session.RequireOpen(eLTTrailBoss);
    if (step == next && DataManager::Instance()->GetDropTableData(Config().idTrialBossDropFirstTime + step))
        return session.SendReward(actionTrialChallengeFinish, Draw(session.Player(), Config().idTrialBossDropFirstTime + step), 0, {.uData2 = next + 1, .uData3 = times});
    const bool isPaid = step < next && TimesLeft(session);
    session.SendReward(actionTrialChallengeFinish, isPaid ? Draw(session.Player(), Config().idTrialBossDropNotFirstTime + step) : Records<_stEquipItem>(), 0,
                       {.uData2 = next, .uData3 = times + isPaid});
}

static void OnFloor(Session& session, const MSG_INFO_ACTION& request) {
    const uint tower = request.uData1, floor = request.uData2, now = session.Player().arrTrialTowerTodayStep[tower];
    session.RequireOpen(eLockType(eLTTrialTowerMount + tower));
    const bool isToday = std::ranges::count(Config().vecTrialTowerOpenWeekday[tower], session.server.Today().GetWeekDay());
    const bool isWon = isToday && floor == now && Has(Config().vecTrialTowerReward[tower], floor) && session.Hero().GetStep(int(tower)) >= At(Config().vecTrialTowerCondition, floor);
    session.SendReward(actionGetTrialTowerReward, isWon ? Draw(session.Player(), Config().vecTrialTowerReward[tower][floor]) : Records<_stEquipItem>(), 0, {.idRole = tower, .uData2 = now + isWon});
}

static const Feature trials{{.actions = {{actionTrialSweep, OnSweep}, {actionTrialChallengeFinish, OnWon}, {actionGetTrialTowerReward, OnFloor}}}};

}
