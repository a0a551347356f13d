// Thanks for purchases, and boxes whose price comes back after some days.
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/MarketConfig.h"
#include "data/eLockType.h"
#include "net/actions/Market.h"
#include "net/eMyRoleMask.h"
#include "server/Loot.h"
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

static void OnBoxOfTheDay(Session& session, const MSG_INFO_ACTION& request) {
    const uint which = request.uData1;
    session.RequireOpen(eLTPerdayFirstIAPGiftbox);
    Require(which < 2);
    const auto box = DataManager::Instance()->GetGiftBoxByTypeAndWeekdayLimit(eGiftBoxPerdayFirstIAPSmall + which, session.server.Today().GetWeekDay());
    Require(box && box->id == request.uData2 && session.Player().uTodayIAPDiamond >= box->uPerdayGiftboxLimitDiamond && !IsSet(session.Player().uMyFlag, eMRMPerdayFirstSmallIAPGiftboxGetFlag + which));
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

static const Feature giftBoxes{{.actions = {{actionIAPGetFirst, OnFirstPurchase}, {actionIAPGetPerdayFirst, OnBoxOfTheDay}, {actionZeroGiftboxBuy, OnFreeBox}, {actionZeroGiftboxGet, OnMoneyBack}}}};

}
