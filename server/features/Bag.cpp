// What lies in the bags: worn, sold, broken up, put together, opened.
#include "actors/Account.h"
#include "actors/Trades.h"
#include "data/DataManager.h"
#include "data/DropTable.h"
#include "data/RouletteConfig.h"
#include "data/eLockType.h"
#include "net/actions/Gear.h"
#include "server/Loot.h"
#include "server/PracticeServer.h"

namespace game {

static void OnWear(Session& session, const MSG_INFO_ACTION& request) {
    const auto item = GetLoose(session.Hero().GetEquipBackpack(), request.uData3);
    Require(bool(item));
    const ItemData& row = *item->GetItemData();
    // Gear of mount, wings and weapon is refused here, as it has its own request. The item has to
    // be of the very kind and slot that the request names.
    Require(!row.isAdvancedEquipment() && row.uMetType == request.uData1 && row.uSubType == request.uData2);
    Require(session.Player().uLevel >= row.uLimitPlayerLevel, NO_LEVEL);
    // Red gear needs more than the level: its feature has to be open and his title high enough.
    if (row.uMetType == eMETRed) {
        session.RequireOpen(eLTGodEquip);
        Require(session.Player().idTitle >= row.idTitleLimit, NO_LEVEL);
    }
    session.Answer(request);
}

static void OnExpire(Session& session, const MSG_INFO_ACTION& request) {
    Account& hero = session.Hero();
    const auto item = GetLoose(request.uData1 == eItemTypeEquip ? hero.GetEquipBackpack() : hero.GetBackpack(), request.uData2);
    // Many stacks have no number.
    Require(request.uData2 && item && item->GetInfo()->uExpireTime && item->GetInfo()->uExpireTime <= session.server.Now());
    session.Answer(request);
}

struct Parts {
    Records<_stEquipItem> things;
    uint pieces = 0, coins = 0;
};
// Takes the items out of the bag at once but only returns what they bring, so the caller has to
// hand it out. Ids that aren't found are passed over and don't count as pieces. Coins are added in
// 64 bits and capped.
static Parts BreakUp(Session& session, const List<uint>& items) {
    ItemPackage& bag = session.Hero().GetEquipBackpack();
    Parts won;
    for (const uint idItem : items) {
        const auto item = GetLoose(bag, idItem);
        if (!item) continue;
        const ItemData& row = *item->GetItemData();
        bag.DeleteItem(idItem);
        won.pieces++;
        won.coins = Limit<uint>(uint64_t(won.coins) + row.uDecomposeCoin);
        if (row.idDecomposeItem && row.uDecomposeAmount)
            Add(won.things, {MakeItem(session.Player(), row.idDecomposeItem, row.uDecomposeAmount)});
    }
    return won;
}

static void OnBreakUp(Session& session, const MSG_INFO_ACTION& request) {  // the client has taken them out already
    Parts won = BreakUp(session, request.listUInt);
    session.SendReward(actionEquipDecomposeV2, std::move(won.things), won.coins, {.uData2 = won.pieces});
}

static void OnArrive(Session& session) {  // his gear has to fit into one message
    constexpr uint most = 3200;
    List<uint> surplus;
    const ItemPackage& bag = session.Hero().GetEquipBackpack();
    // The ids are gathered before anything is broken up, since deleting while counting would move
    // the places. With 3205 items, those at 3200 to 3204 go.
    for (uint i = most; i < bag.GetItemAmount(); i++) surplus.push_back(bag.GetItemByIdx(i)->GetID());
    const Parts won = BreakUp(session, surplus);
    // Put straight into the account, without a reward message.
    for (const auto& item : won.things) session.Hero().AddItem(item);
    session.Hero().AddCoin(won.coins);
}

static void OnCompose(Session& session, const MSG_INFO_ACTION& request) {
    Account& hero = session.Hero();
    const uint what = request.uData1;
    // The two requests to compose everything name no single item, so the checks for one don't
    // apply to them.
    if (what != ItemPackage::ComposeAllGems && what != ItemPackage::ComposeAllAdvanced) {
        const auto row = Tables().GetItemData(what);
        Require(row && (row->isGem() || row->isAdvancedEquipment()));
        const Recipe recipe = GetRecipe(*row);
        const uint have = (row->isGem() ? hero.GetBackpack() : hero.GetEquipBackpack()).QueryItemAmount(what);
        // Divided rather than multiplied, so a huge amount can't overflow: 7 held at 3 each allow
        // 2. The recipe's result is tested first, before need is used as a divisor.
        Require(recipe.idResult && request.uData2 && have / recipe.need >= request.uData2, NO_MATERIAL);
    }
    uint& idLast = session.Player().uItemSpawnID;
    session.Answer({actionItemCompose, idLast, what, request.uData2});  // the client numbers what it makes from there on
    // The client has numbered the new items itself. The counter moves up to the highest number in
    // both bags, so the next item made here doesn't get one that is in use. It can't go down.
    for (const ItemPackage* bag : {&hero.GetBackpack(), &hero.GetEquipBackpack()})
        for (uint i = 0; i < bag->GetItemAmount(); i++) idLast = std::max(idLast, bag->GetItemByIdx(i)->GetID());
}

static void OnSell(Session& session, const MSG_INFO_ACTION& request) {
    const auto row = Tables().GetItemData(request.uData1);
    // A price of 0 means that it can't be sold.
    Require(row && row->uSellMoney);
    session.RequireItems(row->id, request.uData2);
    session.Answer({actionItemSell, 0, row->id, request.uData2, Limit<uint>(uint64_t(row->uSellMoney) * request.uData2)});
}

static void OnOpen(Session& session, const MSG_INFO_ACTION& request) {
    constexpr uint most = 600;  // packs at once: as many as a bag has places
    const auto row = Tables().GetItemData(request.uData1);
    // The limit also bounds the loop below, which draws once for each pack.
    Require(row && row->isConsumeItem() && request.uData2 <= most);
    session.RequireItems(row->id, request.uData2);
    const auto group = Tables().GetDropGroupData(row->uEffectData0);
    const uint handful = row->id == RouletteConfig::GREAT_PRIZE ? 10 : 5;  // of pieces, which come as one kind
    // With a group whose ucSame is set, three ordinary packs give three draws of 5 pieces each;
    // otherwise each draw gives a single item.
    const uint amount = group && group->ucSame ? handful : 1;
    Records<_stEquipItem> won;
    for (uint i = 0; i < request.uData2; i++)
        if (const uint id = OneOf(row->uEffectData0)) Add(won, {MakeItem(session.Player(), id, amount)});
    session.SendReward(actionItemUse, std::move(won), 0, {.idRole = row->id, .uData2 = request.uData2});
}

static const Feature bag{{.actions = {{actionEquipMount, OnWear}, {actionItemExpireNow, OnExpire}, {actionEquipDecomposeV2, OnBreakUp},
                              {actionItemCompose, OnCompose}, {actionItemSell, OnSell}, {actionItemUse, OnOpen}},
    .arrive = OnArrive}};

}
