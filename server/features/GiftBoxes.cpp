// Thanks for purchases, and boxes whose price comes back after some days.
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/MarketConfig.h"
#include "data/eLockType.h"
#include "net/actions/Market.h"
#include "net/eMyRoleMask.h"
#include "server/Loot.h"
#include "server/Mail.h"
#include "server/PracticeServer.h"

namespace game {

static void OnFirstPurchase(Session& session, const MSG_INFO_ACTION& request) {
    constexpr eGiftBoxType bits[] = {eGiftBoxFirstIAP1, eGiftboxFirstIAP2, eGiftboxFirstIAP3};
    const MarketConfig& market = DataManager::Instance()->GetMarketConfig();
    const uint bit = At(bits, request.uData1), bought = session.Player().uGiftBoxBuyFlag;
    session.RequireOpen(eLTFirstIAPGiftbox);
    Require(session.Player().uTotalIAP >= At(market.vecFirstIAPValue, request.uData1) && !IsSet(bought, bit));
    session.SendReward(actionIAPGetFirst, Draw(session.Player(), At(market.vecFirstIAPDroptable, request.uData1)), 0, {.idRole = bought | Bit(bit)});
}

// Of two for purchases of that day; none: too little was bought, or he has it.
static Row<const GiftBoxData> GetBoxOfTheDay(const _stPlayerData& player, uint which, const ServerClock& day) {
    const auto box = DataManager::Instance()->GetGiftBoxByTypeAndWeekdayLimit(eGiftBoxPerdayFirstIAPSmall + which, day.GetWeekDay());
    return box && player.uTodayIAPDiamond >= box->uPerdayGiftboxLimitDiamond && !IsSet(player.uMyFlag, eMRMPerdayFirstSmallIAPGiftboxGetFlag + which) ? box : nullptr;
}

static void OnNewDay(Session& session, bool) {  // what he has paid for isn't lost with the day
    ServerClock before = session.server.Today();
    before.SetServerTime(session.Player().uLastOnlineTime);
    for (const uint which : {0u, 1u})
        if (const auto box = GetBoxOfTheDay(session.Player(), which, before)) SendMail(session.server, *session.role, UNCLAIMED, box->idDropTable);
}

static void OnBoxOfTheDay(Session& session, const MSG_INFO_ACTION& request) {
    const uint which = request.uData1;
    session.RequireOpen(eLTPerdayFirstIAPGiftbox);
    Require(which < 2);
    const auto box = GetBoxOfTheDay(session.Player(), which, session.server.Today());
    Require(box && box->id == request.uData2);
    session.SendReward(actionIAPGetPerdayFirst, Draw(session.Player(), box->idDropTable), 0, {.idRole = which});
}

static const GiftBoxData& FreeBox(const Session& session, uint idBox) {
    const auto box = DataManager::Instance()->GetGiftBox(idBox);
    session.RequireOpen(eLTZeroGiftbox);
    Require(box && box->eType >= eGiftBoxZeroType0 && box->eType <= eGiftBoxZeroType4);
    return *box;
}

static void OnFreeBox(Session& session, const MSG_INFO_ACTION& request) {
    const GiftBoxData& box = FreeBox(session, request.uData1);
    Require(!session.Player().arrZeroGiftboxBuyTime[box.idxZeroGiftbox]);
    session.RequireDiamonds(box.uPerdayGiftboxLimitDiamond);
    session.SendReward(actionZeroGiftboxBuy, Draw(session.Player(), box.idDropTable), 0, {.idRole = box.id, .uData2 = session.server.Now()}, {.diamonds = box.uPerdayGiftboxLimitDiamond});
}

static void OnMoneyBack(Session& session, const MSG_INFO_ACTION& request) {
    const GiftBoxData& box = FreeBox(session, request.uData1);
    const uint bought = session.Player().arrZeroGiftboxBuyTime[box.idxZeroGiftbox];
    Require(bought && bought != NONE && session.server.Now() >= bought + box.uZeroGiftboxNeedDays * 86400);
    session.Answer({actionZeroGiftboxGet, box.id, 0, Limit<uint>(uint64_t(session.Player().uDiamonds) + box.uPerdayGiftboxLimitDiamond)});
}

static const Feature giftBoxes{{.actions = {{actionIAPGetFirst, OnFirstPurchase}, {actionIAPGetPerdayFirst, OnBoxOfTheDay}, {actionZeroGiftboxBuy, OnFreeBox}, {actionZeroGiftboxGet, OnMoneyBack}},
                                .newDay = OnNewDay}};

}
