// The hallowed set: made and raised of shards.
#include "actors/Account.h"
#include "actors/Claims.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "data/eLockType.h"
#include "net/actions/Gear.h"
#include "server/Loot.h"
#include "server/PracticeServer.h"

namespace game {

// Makes or raises a piece of the red set and pays the rewards for steps of the whole set, each
// after checking that the step is open to the hero.
static void OnMake(Session& session, const MSG_INFO_ACTION& request) {
    session.RequireOpen(eLTGodEquip);
    Require(request.uData1 == eMETRed);
    const uint place = request.uData2;
    session.RequireStep(RedGearStep(session.Hero(), place));
    const auto worn = session.Hero().GetEquipBackpack().GetEquipItem(eMETRed, place);
    // An empty place asks for level 1, a worn piece of level 4 for level 5.
    const auto next = Tables().GetMetEquipmentData(eMETRed, place, worn ? worn->GetItemData()->GetEquipmentLevel() + 1 : 1);
    Require(next->id == request.uData3);  // else it was pressed twice
    // Only a new piece needs an item number; 0 goes out when a worn one is raised.
    session.Answer({actionEquipComposeUpgrade, worn ? 0 : session.NewItemId(), eMETRed, place, next->id});
}

static void OnStepReward(Session& session, const MSG_INFO_ACTION& request) {
    const uint step = request.uData1, idReward = At(Tables().GetGameConfig().listGodEquipmentStepReward, step);
    // A step without a drop table is refused even if its gift were due.
    Require(idReward && GetRedSetGift(session.Hero(), step) == Gift::Due);
    // Sends the whole mask with this step added, so steps already claimed stay marked.
    session.SendReward(actionGetGodEquipmentReward, Draw(session.Player(), idReward), 0,
        {.uData2 = session.Player().uGodEquipmentRewardMask | Bit(step)});
}

static const Feature godEquipment{{.actions = {{actionEquipComposeUpgrade, OnMake}, {actionGetGodEquipmentReward, OnStepReward}}}};

}
