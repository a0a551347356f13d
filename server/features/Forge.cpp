// Forging, refining and gems of worn gear, and the masteries that reward them.
#include "actors/Account.h"
#include "actors/Challenges.h"
#include "data/DataManager.h"
#include "data/eLockType.h"
#include "net/actions/Gear.h"
#include "server/Loot.h"
#include "server/PracticeServer.h"

namespace game {

// Checks each request to improve worn gear and answers with what it costs and brings. Forging,
// refining and breaking through get their item and amount from a Step and pass RequireStep before
// anything is worked out; gems are looked up by hole and colour instead. A mastery may be claimed
// when the best he has reached is at least that of the row and the one he holds is lower, so he
// may skip levels but not go back.
static void OnMastery(Session& session, const MSG_INFO_ACTION& request) {
    const auto row = Tables().GetSuitMasterData(request.uData1);
    Require(bool(row));
    const auto best = session.Hero().GetBestMaster(row->type), held = session.Hero().GetHeldMaster(row->type);
    Require(best && best->uLevel >= row->uLevel && (!held || held->uLevel < row->uLevel));
    session.Answer(request);
}

static void OnForge(Session& session, const MSG_INFO_ACTION& request) {
    session.RequireOpen(eLTStrengthen);
    const uint place = request.uData1;
    const Step step = ForgeStep(session.Hero(), place);
    session.RequireStep(step);
    const uint held = session.Hero().GetBackpack().QueryItemAmount(step.idItem), level = session.Player().arrEquipStrength[place];
    uint levels = 0, spent = 0;
    // Takes as many levels as he asked for, as the table has and as his items pay for. With 100
    // held and costs of 30, 40 and 50, he gets 2 levels for 70. Only the amounts are read anew;
    // the item is that of the first step.
    while (levels < request.uData2 && Tables().GetNextStrengthenData(place, level + levels)) {
        const uint amount = Tables().GetStrengthenData(place, level + levels)->uUpgradeConsumeAmount;
        if (spent + amount > held) break;
        spent += amount;
        levels++;
    }
    // Also turns away a request for zero levels.
    Require(levels);
    session.Answer({actionEquipStrengthen, levels, place, step.idItem, spent});
}

static void OnRefine(Session& session, const MSG_INFO_ACTION& request) {
    session.RequireOpen(eLTRefine);
    const uint place = request.uData1;
    const Step step = RefineStep(session.Hero(), place);
    session.RequireStep(step);
    // A reference into his record, so the count of failures outlasts this request.
    uint16_t& failed = session.Player().arrEquipRefineFailed[place];
    const auto row = Tables().GetRefineData(place, session.Player().arrEquipRefine[place]);
    // Each failure in a row raises the chance. With a base of 3000 and 500 for each, two failures
    // make it 4000 in 10000.
    const bool isDone = Chance(row->uSuccessRate10000 + failed * row->uFailAddRate10000, 10000);
    failed = isDone ? 0 : uint16_t(failed + 1);
    // Item and amount are the same whether it worked or not, so a failure has its price too.
    session.Answer({actionEquipRefine, isDone, place, step.idItem, step.amount});
}

static void OnRefineBreak(Session& session, const MSG_INFO_ACTION& request) {
    session.RequireOpen(eLTRefine);
    const uint place = request.uData1;
    const Step step = RefineStep(session.Hero(), place);
    // Asks for a step of the kind Break, which OnRefine does not accept. No chance is drawn here.
    session.RequireStep(step, Step::Break);
    session.Answer({actionEquipRefineBreak, session.Player().arrEquipRefine[place], place, step.idItem, step.amount});
}

static void OnSetGem(Session& session, const MSG_INFO_ACTION& request) {
    session.RequireOpen(eLTGem);
    const auto hole = Tables().GetEmbedData(request.uData1, request.uData2);
    const auto gem = Tables().GetItemData(request.uData3);
    Require(hole && gem && gem->isGem() && gem->GetGemColor() == hole->uGemSubType);
    Require(GetMapLevelReached(session.Player()) >= hole->uMapLevelLimit, NOT_OPEN);
    session.RequireItems(gem->id, 1);
    // The first value is the gem that sits in the hole until now, the last is the new one.
    session.Answer(
        {actionEquipEmbedGem, session.Player().arrEquipGem[request.uData1][request.uData2], request.uData1, request.uData2, gem->id});
}

static void OnBetterGem(Session& session, const MSG_INFO_ACTION& request) {
    session.RequireOpen(eLTGem);
    const ItemPackage& bag = session.Hero().GetBackpack();
    const uint idNow = session.Player().arrEquipGem[request.uData1][request.uData2];
    const auto now = Tables().GetItemData(idNow);
    // An empty hole has no item to better and is refused here.
    Require(bool(now));
    const uint idBest = bag.QueryBestGemItem(now->GetGemColor());
    // Relies on a better gem of the same colour having a higher number. One already in the bag
    // goes before composing.
    const bool isHeld = idBest > idNow, isMade = !isHeld && bag.IsGemComposeUpgrade(idNow);
    // With gem 1203 in the hole, a 1205 in the bag is taken as it is; without a better one but
    // with enough to compose, it becomes 1204; otherwise the answer carries 0.
    session.Answer({actionEquipUpgradeGem, isMade, request.uData1, request.uData2, isHeld ? idBest : isMade ? idNow + 1 : 0});
}

static const Feature forge{
    {.actions = {{actionEquipApplySuitMaster, OnMastery}, {actionEquipStrengthen, OnForge}, {actionEquipRefine, OnRefine},
         {actionEquipRefineBreak, OnRefineBreak}, {actionEquipEmbedGem, OnSetGem}, {actionEquipUpgradeGem, OnBetterGem}}}};

}
