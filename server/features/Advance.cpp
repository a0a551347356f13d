// Mount, wings and weapon: food, medicine, skills, gear and looks.
#include "actors/Account.h"
#include "data/AdvancedConfig.h"
#include "data/DataManager.h"
#include "data/eLockType.h"
#include "net/actions/Growth.h"
#include "server/Loot.h"
#include "server/World.h"

namespace game {

static const AdvancedConfig& ConfigOf(uint line) { return Tables().GetAdvancedConfig(line); }
static void RequireLine(const Session& session, uint line) {
    // The range comes first, because the line is added to eLTMount to find its lock; the locks of
    // the lines follow each other in the enumeration. Callers also rely on it before they use the
    // line as an index.
    Require(line < eAdvancedTypeMax);
    session.RequireOpen(eLockType(eLTMount + line));
}

static void OnFeed(Session& session, const MSG_INFO_ACTION& request) {
    const uint line = request.uData1, amount = request.uData3;
    RequireLine(session, line);
    const _stAdvanced& now = *session.Player().arrAdvanced[line];
    const auto food = Tables().GetItemData(request.uData2);
    // The kinds of food follow each other like the lines do, so food for one line is refused by
    // another. A line without a next level takes no food.
    Require(food && food->eType == eItemTypeNormal && food->uSubType == eItemFoodAdavancedMount + line &&
            ConfigOf(line).GetNextData(now.usLevel));
    session.RequireItems(food->id, amount);

    // Experience carries over through as many levels as it pays for. If level 3 needs 100 and
    // level 4 needs 150, then 40 held and three portions of 50 make 190: level 4 with 90 left. At
    // the last level the loop stops and the rest stays. The sum has 64 bits, as a large amount
    // could overflow 32.
    uint level = now.usLevel;
    uint64_t experience = now.uExp + uint64_t(food->uEffectData0) * amount;
    while (ConfigOf(line).GetNextData(level) && experience >= ConfigOf(line).GetAdvancedData(level)->uExpNeed)
        experience -= ConfigOf(line).GetAdvancedData(level++)->uExpNeed;
    // Read before the answer, which changes the hero, so that a new step can be told from the old
    // one.
    const uint before = session.Hero().GetStep(int(line));
    session.Answer({actionAdvancedFeed, food->id, amount, level, Limit<uint>(experience)});
    const uint step = session.Hero().GetStep(int(line));
    if (step > before && ConfigOf(line).GetAdvancedData(level)->uWorldBCFlag) TellNews(session, actionAdvancedFeed, line * 10000 + step);
}

static void OnMedicine(Session& session, const MSG_INFO_ACTION& request) {
    RequireLine(session, request.uData1);
    session.RequireStep(MedicineStep(session.Hero(), request.uData1));
    session.Answer({actionAdvancedFeedMedicine, 0, request.uData1, session.Player().arrAdvanced[request.uData1]->uGrowupEat + 1});
}

static void OnSkill(Session& session, const MSG_INFO_ACTION& request) {
    const uint line = request.uData1, skill = request.uData2, level = session.Player().arrAdvanced[line]->arrSkillLev[skill];
    // The request names the level it starts from. Once the skill has risen the same request no
    // longer fits, so a repeated one doesn't raise it twice.
    Require(request.uData3 == level);
    if (level) RequireLine(session, line);
    session.RequireStep(LineSkillStep(session.Hero(), line, skill));
    session.Answer({actionAdvancedUpgradePassiveSkill, 0, line, skill, level + 1});
}

static void OnWear(Session& session, const MSG_INFO_ACTION& request) {
    RequireLine(session, request.uData1);
    const auto item = GetLoose(session.Hero().GetEquipBackpack(), request.uData2);
    Require(item && item->GetItemData()->GetAdvancedEquipmentType() == request.uData1);
    session.Answer(request);
}

static void OnCompose(Session& session, const MSG_INFO_ACTION& request) {
    const uint line = request.uData1, idPiece = request.uData2, amount = request.uData3;
    RequireLine(session, line);
    // The amount is held to the free places before it is multiplied or looped over, and each
    // finished piece finds room.
    Require(
        std::ranges::count(ConfigOf(line).arrEquipPiecesID, idPiece) && amount <= session.Hero().GetEquipBackpack().GetEmptySlotAmount());
    // What is used up, not what is made: at 10 pieces each, three make 30, and that is the number
    // the answer carries.
    const uint pieces = ConfigOf(line).uEquipPiecesComposeNeedAmount * amount;
    session.RequireItems(idPiece, pieces);
    Records<_stEquipItem> made;
    while (made.size() < amount) made.push_back(MakeItem(session.Player(), Tables().GetItemData(idPiece)->uEffectData0));
    session.SendReward(actionAdvancedEquipCompose, std::move(made), 0, {.uData2 = idPiece, .uData3 = pieces});
}

static void OnRaiseGear(Session& session, const MSG_INFO_ACTION& request) {
    RequireLine(session, request.uData1);
    const ItemPackage& bag = session.Hero().GetEquipBackpack();
    const auto worn = bag.GetAdvancedEquipment(int(request.uData1), request.uData2);
    // The next grade is the row whose id is one higher; gear without such a row can't be raised.
    Require(worn && Tables().GetItemData(worn->GetDataID() + 1));
    Require(bag.QueryItemAmount(worn->GetDataID()), NO_MATERIAL);
    session.Answer(request);
}

static void OnLook(Session& session, const MSG_INFO_ACTION& request) {  // 0: always the newest
    RequireLine(session, request.uData1);
    const uint look = request.uData2;
    // Looks count from 1 and the list from 0, so look 3 needs the step in entry 2.
    Require(!look || At(ConfigOf(request.uData1).listSkinNeedStep, look - 1) <= session.Hero().GetStep(int(request.uData1)));
    session.Answer(request);
}

static const Feature advance{
    {.actions = {{actionAdvancedFeed, OnFeed}, {actionAdvancedFeedMedicine, OnMedicine}, {actionAdvancedUpgradePassiveSkill, OnSkill},
         {actionAdvancedEquipMount, OnWear}, {actionAdvancedEquipCompose, OnCompose}, {actionAdvancedEquipUpgrade, OnRaiseGear},
         {actionAdvancedSetView, OnLook}}}};

}
