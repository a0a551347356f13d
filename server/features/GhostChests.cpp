// Chests that level bosses leave.
#include "actors/Claims.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "data/eLockType.h"
#include "net/actions/Market.h"
#include "server/Loot.h"
#include "server/PracticeServer.h"

namespace game {

// Opens chests the player holds and pays the rewards for steps of his chest score: each handler
// checks the request, draws from the configured tables and hands the things to SendReward together
// with the new totals.
static void OnOpen(Session& session, const MSG_INFO_ACTION& request) {
    const GameConfig& config = Tables().GetGameConfig();
    const uint kind = request.uData1, amount = request.uData2, held = session.Player().arrGhostChestAmount[kind];
    session.RequireOpen(eLTChestActivity);
    Require((amount == 1 || amount == 10) && held >= amount);
    Records<_stEquipItem> won;
    // Each chest is a draw of its own, so ten chests are ten draws and not one multiplied.
    for (uint i = 0; i < amount; i++) Add(won, Draw(session.Player(), config.arrGhostChestDroptable[kind]));
    // Totals, not differences: opening 10 of 12 sends 2 as what is left.
    session.SendReward(actionOpenGhostChest, std::move(won), 0,
        {.idRole = kind,
            .uData2 = held - amount,
            .uData3 = session.Player().uGhostChestScores + amount * config.arrGhostChestScores[kind]});
}

static void OnStep(Session& session, const MSG_INFO_ACTION&) {
    const int due = GetGhostChests(session.Hero()).due;
    session.RequireOpen(eLTChestActivity);
    // A negative step means that nothing is due; it has to be refused before it becomes an index.
    Require(due >= 0);
    session.SendReward(actionOpenGhostGetStepReward,
        Draw(session.Player(), Tables().GetGameConfig().arrGhostChestStepRewardDroptable[size_t(due)]), 0,
        {.idRole = session.Player().uGhostChestGetRewardStep + 1});
}

static const Feature ghostChests{{.actions = {{actionOpenGhostChest, OnOpen}, {actionOpenGhostGetStepReward, OnStep}}}};

}
