// Dungeons of materials, each with its stars.
#include "actors/Account.h"
#include "actors/Challenges.h"
#include "app/Number.h"
#include "data/AdventureConfig.h"
#include "data/DataManager.h"
#include "data/eLockType.h"
#include "net/actions/Challenges.h"
#include "server/Loot.h"
#include "server/PracticeServer.h"

namespace game {

// Pays for material dungeons that were won or swept, and raises their stars. Find is the common
// gate: it gives a row only for an open kind and for exactly the stars he now has there. OnWon
// answers even when nothing is earned, while OnSweep and OnStar refuse through Require. Wins and
// sweeps are held to the same count of today's times.
static const AdventureConfig& Config() { return Tables().GetAdventureConfig(); }
static Row<const MaterialCopymapData> Find(const Session& session, uint kind, uint star) {  // none: he can't fight there
    // The range is checked first, because the next line uses kind as a plain index once isOpen
    // holds. Locks must lie in the same order as kinds: eMCMount + 2 asks for eLTMCMount + 2.
    const bool isOpen = kind >= eMCMount && kind <= eMCGodEquipment && session.Hero().IsOpen(eLockType(eLTMCMount + kind - eMCMount));
    return isOpen && star == session.Player().arrMaterialCopymapStars[kind] ? Config().GetMaterialCopymapData(kind, star) : nullptr;
}

static void OnWon(Session& session, const MSG_INFO_ACTION& request) {  // always answered
    const uint kind = request.uData1, star = request.uData2;
    const auto dungeon = Find(session, kind, star);
    // Past the day's limit he still gets his kind and star back, but drop table 0 instead of that
    // of the dungeon.
    const bool isPaid = dungeon && session.Player().arrMaterialCopymapTodayTimes[kind] < Config().uMaterialCopyPerdayTimes;
    session.SendReward(actionMaterialCopymapChallenge, Draw(session.Player(), isPaid ? dungeon->idDroptable : 0), 0,
        {.uData2 = dungeon ? kind : 0, .uData3 = star});  // 0: none of them
}

static void OnSweep(Session& session, const MSG_INFO_ACTION& request) {
    const uint kind = request.uData1, star = request.uData2;
    const auto dungeon = Find(session, kind, star);
    // Besides the row, a sweep needs the bit of this kind in uMaterialCurrentPassFlag and the VIP
    // level that the row names.
    Require(
        dungeon && IsSet(session.Player().uMaterialCurrentPassFlag, kind) && session.Player().ucVipLevel >= dungeon->uSweepLimitVipLevel);
    Require(session.Player().arrMaterialCopymapTodayTimes[kind] < Config().uMaterialCopyPerdayTimes, NO_TIMES);
    session.SendReward(actionMaterialCopymapSweep, Draw(session.Player(), dungeon->idDroptable), 0, {.uData2 = kind, .uData3 = star});
}

static void OnStar(Session& session, const MSG_INFO_ACTION& request) {
    // Find has not looked at kind yet, hence At here and not a plain index.
    const uint kind = request.uData1, star = At(session.Player().arrMaterialCopymapStars, kind);
    Require(Find(session, kind, star) && CanRaiseDungeon(session.Hero(), kind));
    session.Answer({actionMaterialUpgradeStar, kind, star + 1});
}

static const Feature dungeons{
    {.actions = {{actionMaterialCopymapChallenge, OnWon}, {actionMaterialCopymapSweep, OnSweep}, {actionMaterialUpgradeStar, OnStar}}}};

}
