// What comes on top of the server's gifts, and boxes whose price comes back after some days.
#include "actors/Claims.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/MarketConfig.h"
#include "data/eLockType.h"
#include "net/actions/Market.h"
#include "server/Loot.h"
#include "server/Mail.h"
#include "server/PracticeServer.h"

namespace game {

// Hands out extra gifts tied to purchases, and boxes that are paid in diamonds and later give the
// price back. Whether something is due or for sale is asked of the claim functions, with the
// server's clock where time matters, and the handlers only act on the answer. Gifts of the day
// left unclaimed are sent by mail when a new day begins.
static void OnFirstPurchase(Session& session, const MSG_INFO_ACTION& request) {
    const uint step = request.uData1, idReward = At(Tables().GetMarketConfig().vecFirstIAPDroptable, step);
    session.RequireOpen(eLTFirstIAPGiftbox);
    Require(GetFirstThanks(session.Player(), step) == Gift::Due);
    session.SendReward(actionIAPGetFirst, Draw(session.Player(), idReward), 0,
        {.idRole = session.Player().uGiftBoxBuyFlag | Bit(FIRST_THANKS[step])});
}

static void OnNewDay(Session& session, bool) {  // what the gift of the day has brought isn't lost with it
    // The clock is set back to when he was last online, so both the claim and the box are those of
    // that day and not of the one just begun.
    ServerClock before = session.server.Today();
    before.SetServerTime(session.Player().uLastOnlineTime);
    for (const uint which : {0u, 1u})
        if (GetDayThanks(session.Player(), which, before) == Gift::Due)
            SendMail(session.server, *session.role, eMailUnclaimed, GetDayThanksBox(which, before)->idDropTable);
}

static void OnBoxOfTheDay(Session& session, const MSG_INFO_ACTION& request) {
    const uint which = request.uData1;
    const ServerClock today = session.server.Today();
    session.RequireOpen(eLTPerdayFirstIAPGiftbox);
    // The range is tested first, since the claim is looked up by this value.
    Require(which < 2 && GetDayThanks(session.Player(), which, today) == Gift::Due);
    const GiftBoxData& box = *GetDayThanksBox(which, today);
    // The box depends on the day, so a window left open since yesterday may name another one and
    // is refused.
    Require(box.id == request.uData2);
    session.SendReward(actionIAPGetPerdayFirst, Draw(session.Player(), box.idDropTable), 0, {.idRole = which});
}

// Shared by buying and getting back, so both accept the same range of box types and no other gift
// box can be named in the request.
static const GiftBoxData& FindFreeBox(const Session& session, uint idBox) {
    const auto box = Tables().GetGiftBox(idBox);
    session.RequireOpen(eLTZeroGiftbox);
    Require(box && box->eType >= eGiftBoxZeroType0 && box->eType <= eGiftBoxZeroType4);
    return *box;
}

static void OnFreeBox(Session& session, const MSG_INFO_ACTION& request) {
    const GiftBoxData& box = FindFreeBox(session, request.uData1);
    Require(GetFreeBox(session.Player(), box, session.server.Now()) == FreeBox::ForSale);
    session.RequireDiamonds(box.uPerdayGiftboxLimitDiamond);
    // The time of purchase goes along as uData2, and the price is handed over as the cost of the
    // reward.
    session.SendReward(actionZeroGiftboxBuy, Draw(session.Player(), box.idDropTable), 0, {.idRole = box.id, .uData2 = session.server.Now()},
        {.diamonds = box.uPerdayGiftboxLimitDiamond});
}

static void OnMoneyBack(Session& session, const MSG_INFO_ACTION& request) {
    const GiftBoxData& box = FindFreeBox(session, request.uData1);
    Require(GetFreeBox(session.Player(), box, session.server.Now()) == FreeBox::Due);
    // Gives back the same amount that OnFreeBox took. The sum is made in 64 bits, for 4294967290 +
    // 100 would wrap round to 94 in 32 bits before Limit sees it.
    session.Answer({actionZeroGiftboxGet, box.id, 0, Limit<uint>(uint64_t(session.Player().uDiamonds) + box.uPerdayGiftboxLimitDiamond)});
}

static const Feature giftBoxes{{.actions = {{actionIAPGetFirst, OnFirstPurchase}, {actionIAPGetPerdayFirst, OnBoxOfTheDay},
                                    {actionZeroGiftboxBuy, OnFreeBox}, {actionZeroGiftboxGet, OnMoneyBack}},
    .newDay = OnNewDay}};

}
