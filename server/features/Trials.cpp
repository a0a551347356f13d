// Trials, step after step, and the towers of mount, wings and weapon.
#include "actors/Account.h"
#include "actors/Challenges.h"
#include "data/AdvancedConfig.h"
#include "data/AdventureConfig.h"
#include "data/DataManager.h"
#include "data/eLockType.h"
#include "net/actions/Challenges.h"
#include "server/Loot.h"
#include "server/PracticeServer.h"

namespace game {

// Progress in trials and towers is a number, the next step to be won, and the answer to a win
// carries it raised. A sweep pays again for a step already won, without a fight. The two handlers
// for fights answer even when nothing is earned, and then draw from table 0; only an unknown tower
// is refused.
static const AdventureConfig& Config() { return Tables().GetAdventureConfig(); }

static void OnSweep(Session& session, const MSG_INFO_ACTION& request) {
    const uint step = request.uData1;
    session.RequireOpen(eLTTrailBoss);
    // Steps below usTrialStep are the ones he has won. The step that is still ahead has to be
    // fought.
    Require(step < session.Player().usTrialStep && session.Player().ucVipLevel >= Config().uTrialSweepLimitVipLevel);
    Require(TrialTimesLeft(session.Hero()), NO_TIMES);
    session.SendReward(actionTrialSweep, Draw(session.Player(), GetTrialReward(session.Player(), step)), 0,
        {.uData2 = step, .uData3 = session.Player().usTrialTodayTimes + 1u});
}

static void OnWon(Session& session, const MSG_INFO_ACTION& request) {  // always answered, for the result is the way out of the fight
    const uint step = request.uData1, next = session.Player().usTrialStep, times = session.Player().usTrialTodayTimes;
    const uint idReward = GetTrialReward(session.Player(), step);
    // A step further than the next one is not paid, nor is a win without times left or a step
    // whose reward has no table.
    const bool isPaid =
        session.Hero().IsOpen(eLTTrailBoss) && step <= next && TrialTimesLeft(session.Hero()) && Tables().GetDropTableData(idReward);
    // Only the next step moves him on, but each paid win uses up a time: with next at 7, winning 7
    // leads to 8, while winning 4 again stays at 7.
    session.SendReward(actionTrialChallengeFinish, Draw(session.Player(), isPaid ? idReward : 0), 0,
        {.uData2 = next + (isPaid && step == next), .uData3 = times + isPaid});
}

static void OnFloor(Session& session, const MSG_INFO_ACTION& request) {  // always answered
    const uint tower = request.uData1, floor = request.uData2;
    // The number indexes the array of today's floors, so it has to be checked before that is read.
    Require(tower < eAdvancedTypeMax);
    const uint next = session.Player().arrTrialTowerTodayStep[tower];
    // Only the floor that is next today counts, and only while the tower is due.
    const bool isToday = floor == next && IsTowerDue(session.Hero(), tower, session.server.Now());
    const bool isWon = session.role->fights.TakeFree(isToday, actionGetTrialTowerReward, tower, floor);
    // The reward depends on isWon, but the floor goes up with isToday alone, so he can move on
    // without being paid.
    session.SendReward(actionGetTrialTowerReward, Draw(session.Player(), isWon ? GetTowerReward(tower, floor) : 0), 0,
        {.idRole = tower, .uData2 = next + isToday});
}

static const Feature trials{
    {.actions = {{actionTrialSweep, OnSweep}, {actionTrialChallengeFinish, OnWon}, {actionGetTrialTowerReward, OnFloor}}}};

}
