// Shops, the mystery places, VIP gifts, and what diamonds buy at once.
#include "actors/Challenges.h"
#include "actors/Trades.h"
#include "app/Number.h"
#include "data/BossConfig.h"
#include "data/DataManager.h"
#include "data/GameTables.h"
#include "data/eLockType.h"
#include "net/actions/Gear.h"
#include "net/actions/Market.h"
#include "net/eMoneyType.h"
#include "server/Loot.h"
#include "server/Offers.h"
#include "server/PracticeServer.h"

namespace game {

// Requests are checked against the server's own tables and record, and the answer then carries the
// cost or the diamonds left; no handler here writes to the player itself. A failed Require ends
// the handler, so all checks stand before the answer. The mystery goods are drawn without repeats,
// and places for which nothing is left stay 0. Map level and player level must both lie in an
// article's range: with 12 and 20, goods for 10 to 25 fit, but goods for 15 to 25 do not.
std::array<uint, 9> DrawMysteryGoods(uint uMapLevel, uint uLevel) {
    std::vector<uint> goods;
    for (const ShopData& one : Tables().Rows().shops[eShopMystery])
        if (std::min(uMapLevel, uLevel) >= one.uLevelMin && std::max(uMapLevel, uLevel) <= one.uLevelMax) goods.push_back(one.idShop);
    std::array<uint, 9> drawn{};
    for (uint& place : drawn) {
        if (goods.empty()) break;
        const auto one = goods.begin() + Between(0, uint(goods.size()) - 1);
        place = *one;
        goods.erase(one);
    }
    return drawn;
}

static void OnBuy(Session& session, const MSG_INFO_ACTION& request) {
    const _stPlayerData& player = session.Player();
    const auto goods = Tables().GetShopData(request.uData2);
    const auto item = goods ? Tables().GetItemData(goods->idItem) : nullptr;
    const uint amount = request.uData3;
    session.RequireOpen(eLTMarket);
    // The shop named in the request has to be the one the goods belong to, because the currency is
    // chosen by that shop below. An amount of 0 is refused here too.
    Require(item && goods->eType == request.uData1 && amount);
    Require(IsOnOffer(*goods, player, amount, session.server.Today().GetWeekDay()), {"这件商品已经不卖了"});
    // The best map level reached counts, not the present one. Goods with any guild level set are
    // refused to everybody.
    Require(GetMapLevelReached(player) >= goods->uLimitMapLev && player.uLevel >= goods->uLimitPlayerLev && !goods->uLimitGuildLev,
        NO_LEVEL);
    const Price price = GetPrice(item->id, goods->idShop, player, amount);
    Require(amount <= price.most, NO_TIMES);  // one piece of gear at a time

    Cost cost;
    // The total is compared before it is narrowed. What he has is a uint, so a total that passes
    // also fits into one.
    const auto pay = [&](uint& field, uint have, const Refusal& otherwise) {
        Require(have >= price.total, otherwise);
        field = uint(price.total);
    };
    uint coins = 0;  // which leave his account when the answer is applied
    // The shop decides first: expedition, PVP and bless goods cost their own currency whatever
    // uPriceType says. It only chooses between coins and diamonds for the rest.
    if (goods->eType == eShopExpedition) pay(cost.expeditionCoins, player.uExpeditionCoin, {"远征币不足"});
    else if (goods->eType == eShopPVP) pay(cost.pvpCoins, player.uPvpCoin, {"荣誉币不足"});
    else if (goods->eType == eShopBless) pay(cost.score, player.uScore, {"积分不足"});
    else if (goods->uPriceType == 1) pay(coins, player.uCoin, NO_COINS);
    else pay(cost.diamonds, player.uDiamonds, NO_DIAMONDS);

    // gear is as good as its picture
    session.SendReward(actionShopBuy, {MakeItem(session.Player(), item->id, amount, int(item->uRandomAttrMaxCnt))}, 0,
        {.idRole = goods->idShop, .uData2 = goods->eType, .uData3 = amount}, cost);
}

static void OnRefresh(Session& session, const MSG_INFO_ACTION& request) {
    const DataManager& tables = Tables();
    const uint now = session.server.Now(), period = tables.GetShopAutoReflashSecond(), last = session.Player().uShopLastReflashTime;
    const bool isPaid = request.uData1;
    const uint price = isPaid ? tables.GetShopReflashNeedDiamond() : 0;
    // A period of 0 means there is no free refresh at all, and it also keeps the division below
    // from dividing by zero.
    Require(isPaid || (period && now >= last + period));
    session.RequireDiamonds(price);
    const auto goods = DrawMysteryGoods(GetMapLevelReached(session.Player()), session.Player().uLevel);
    // A free refresh moves the clock on by whole periods, so waiting longer loses nothing of the
    // next one: with last 1000, period 300 and now 1700 it becomes 1600, and the next is due at
    // 1900. A paid one starts the period anew from now.
    MSG_INFO_ACTION answer = ActionHeader{actionShopReflash, 0, uint(sizeof goods), session.Player().uDiamonds - price,
        isPaid ? now : last + (now - last) / period * period};
    answer.listUInt.assign(goods.begin(), goods.end());
    session.Answer(std::move(answer));
}

static void OnQuickBuy(Session& session, const MSG_INFO_ACTION& request) {
    // To rise again before the world boss, whatever else is said.
    uint price = Tables().GetBossConfig().uWorldBossReviveDiamonds;
    // NONE stands for the revival and keeps the price set above. Otherwise uData1 is the item and
    // uData2 the amount, and the price comes from GetPrice.
    if (request.uData1 != NONE) {
        const Price one = GetPrice(request.uData1, 0, session.Player(), request.uData2);
        // No points of the pass, which have their own time.
        Require(one.unit && request.uData1 > eMoneyTypeMax && request.uData2 && request.uData2 <= one.most);
        // A total too large for a uint is held at its limit and not cut to a small number, which
        // would make a huge order cheap.
        price = Limit<uint>(one.total);
    }
    session.RequireDiamonds(price);
    session.Answer({actionDiamondBuyItem, 0, request.uData1, request.uData2, session.Player().uDiamonds - price});
}

// Shared by the free and the paid gift, which differ only in the mask they pass as taken. A gift
// of any level up to his own can be had, in any order, once for each bit.
static Row<const VipData> VipGift(const Session& session, uint level, uint taken) {
    const auto vip = Tables().GetVipData(level);
    Require(vip && session.Player().ucVipLevel >= level && !IsSet(taken, level));
    return vip;
}

static void OnVipReward(Session& session, const MSG_INFO_ACTION& request) {
    // Despite its name, uVipRewardStep is read as a mask with one bit for each VIP level.
    const auto vip = VipGift(session, request.uData1, session.Player().uVipRewardStep);
    session.SendReward(actionGetVipReward, Draw(session.Player(), vip->idRewardDropTable), 0, {.idRole = vip->uLevel});
}

static void OnVipGift(Session& session, const MSG_INFO_ACTION& request) {
    const auto vip = VipGift(session, request.uData1, session.Player().uVipGiftBoxFlag);
    // The price is checked here and taken through the cost of the reward, both from the same row.
    session.RequireDiamonds(vip->uSuperGiftBoxDiamondPriceNow);
    session.SendReward(actionBuyVipGiftBox, Draw(session.Player(), vip->idSuperGiftBoxDropTable), 0, {.idRole = vip->uLevel},
        {.diamonds = vip->uSuperGiftBoxDiamondPriceNow});
}

static const Feature shop{{.actions = {{actionShopBuy, OnBuy}, {actionShopReflash, OnRefresh}, {actionDiamondBuyItem, OnQuickBuy},
                               {actionGetVipReward, OnVipReward}, {actionBuyVipGiftBox, OnVipGift}}}};

}
