// Dungeons of materials, each with its stars.
#include "actors/Challenges.h"
#include "app/Number.h"
#include "data/AdventureConfig.h"
#include "data/DataManager.h"
#include "data/eLockType.h"
#include "net/actions/Challenges.h"
#include "server/Loot.h"
#include "server/PracticeServer.h"

namespace game {

static const AdventureConfig& Config() { return DataManager::Instance()->GetAdventureConfig(); }
static const MaterialCopymapData& Here(const Session& session, uint kind, uint star) {
    Require(kind >= eMCMount && kind <= eMCGodEquipment);
    session.RequireOpen(eLockType(eLTMCMount + kind - eMCMount));
    const auto row = Config().GetMaterialCopymapData(kind, star);
    Require(row && star == session.Player().arrMaterialCopymapStars[kind]);
    return *row;
}

static void OnWon(Session& session, const MSG_INFO_ACTION& request) {  // always answered
    const uint kind = request.uData1, star = request.uData2;
    const MaterialCopymapData& dungeon = Here(session, kind, star);
    const bool isPaid = session.Player().arrMaterialCopymapTodayTimes[kind] < Config().uMaterialCopyPerdayTimes;
    session.SendReward(actionMaterialCopymapChallenge, isPaid ? Draw(session.Player(), dungeon.idDroptable) : Records<_stEquipItem>(), 0, {.uData2 = kind, .uData3 = star});
}

static void OnSweep(Session& session, const MSG_INFO_ACTION& request) {
    const uint kind = request.uData1, star = request.uData2;
    const MaterialCopymapData& dungeon = Here(session, kind, star);
    Require(session.Player().uMaterialCurrentPassFlag & Bit(kind) && session.Player().ucVipLevel >= dungeon.uSweepLimitVipLevel);
    Require(session.Player().arrMaterialCopymapTodayTimes[kind] < Config().uMaterialCopyPerdayTimes, NO_TIMES);
    session.SendReward(actionMaterialCopymapSweep, Draw(session.Player(), dungeon.idDroptable), 0, {.uData2 = kind, .uData3 = star});
}

static void OnStar(Session& session, const MSG_INFO_ACTION& request) {
    const uint kind = request.uData1, star = session.Player().arrMaterialCopymapStars[kind];
    Here(session, kind, star);
    Require(CanRaiseDungeon(session.Hero(), kind));
    session.Answer({actionMaterialUpgradeStar, kind, star + 1});
}

static const Feature dungeons{{.actions = {{actionMaterialCopymapChallenge, OnWon}, {actionMaterialCopymapSweep, OnSweep}, {actionMaterialUpgradeStar, OnStar}}}};

}
