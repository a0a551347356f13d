/*
 * Answers what a trade would bring or cost, from the account's record and the tables, and changes
 * neither. GetSweep adds up its incomes and lets GetLevelWith turn the experience into a level;
 * GetBatch starts from the amount that GetPrice allows. Booking a trade, and counting it in the
 * day's records that are read here, is up to the caller.
 */
#include "Trades.h"
#include "Account.h"
#include "Challenges.h"
#include "Pass.h"
#include "app/Number.h"
#include "data/AdvancedConfig.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "data/MapLevelData.h"
#include "data/MissionData.h"
#include "data/ShopData.h"
#include "data/WelfareConfig.h"
#include "net/eMoneyType.h"
#include "net/eMyRoleMask.h"

namespace game {

// The record's experience counts from the start of its level. At level 5 with 80, where level 5
// needs 100 and level 6 needs 150, 200 more make 280: 180 remain at level 6, then 30 at level 7.
Level GetLevelWith(const _stPlayerData& account, uint64_t exp) {
    exp += account.uExp;
    uint level = account.uLevel;
    // Asks for the next level's row, so the last level is never left and keeps all that remains.
    while (Tables().GetExpData(level + 1)) {
        const auto row = Tables().GetExpData(level);
        // A level that needs 0 ends the climb; otherwise it would be passed for nothing.
        if (!row || !row->uExp || exp < row->uExp) break;
        exp -= row->uExp;
        ++level;
    }
    return {level, Limit<uint>(exp)};
}

Sweep GetSweep(const _stPlayerData& account, uint uNow) {
    const auto map = Tables().GetMapLevelData(account.uMapLevel);
    const auto vip = Tables().GetVipData(account.ucVipLevel);
    if (!map || !vip) return {};
    const GameConfig& config = Tables().GetGameConfig();
    const WelfareConfig& cards = Tables().GetWelfareConfig();
    const uint times = account.usTodaySweepTimes, minutes = OfToday(config.listSweepMinutes, times), most = vip->uSweepTimes;
    const auto bonus = [&](bool isActive, float share) {  // in single precision and in this order
        const auto part = [&](uint perMinute) { return Whole<uint>(share * float(perMinute) * float(minutes)); };
        return isActive ? Income{part(map->uCoinPerMin), part(map->uExpPerMin)} : Income{};
    };
    // Left cannot wrap below zero: with 10 allowed and 12 used it is 0. The month card still
    // counts in the second it expires, while for the super card any time other than 0 will do. The
    // level stays 0 until the incomes it depends on are known.
    Sweep sweep{minutes, OfToday(config.listSweepCostDiamond, times), most - std::min(most, times), most, 0,
        {minutes * map->uCoinPerMin, minutes * map->uExpPerMin},
        bonus(account.uMonthCardExpireTime >= uNow, cards.fSweepFightMonthCardAddon),
        bonus(account.uSuperCardTime, cards.fSweepFightSuperCardAddon)};
    sweep.level = GetLevelWith(account, uint64_t(sweep.base.exp) + sweep.monthCard.exp + sweep.superCard.exp).number;
    return sweep;
}

// By default two or three of a thing make the one with the next id: three of 1204 make 1205.
// Pieces name their result themselves, and the line that lists them sets the amount; a piece in no
// list keeps need 0 and advancedType 3.
Recipe GetRecipe(const ItemData& item) {
    Recipe recipe{item.isAdvancedEquipment() ? 2u : 3u, item.id + 1};
    if (item.isAdvancedPiece()) recipe = {0, item.uEffectData0};
    for (uint type = 0; item.isAdvancedPiece() && type < eAdvancedTypeMax; ++type) {
        const AdvancedConfig& config = Tables().GetAdvancedConfig(type);
        if (std::ranges::count(config.arrEquipPiecesID, item.id))
            recipe.need = config.uEquipPiecesComposeNeedAmount, recipe.advancedType = int(type);
    }
    // The next id may not exist, as after the highest grade. Need stays set then, so test
    // idResult.
    if (!Tables().GetItemData(recipe.idResult)) recipe.idResult = 0;
    return recipe;
}

// The total is for the amount asked, even if that is above most; the caller has to compare the
// two.
Price GetPrice(uint idItem, uint idGoods, const _stPlayerData& account, uint amount) {
    const auto item = Tables().GetItemData(idItem);
    const auto goods = Tables().GetShopData(idGoods);
    // Unknown goods give an empty price and do not fall back to the thing's own.
    if (!item || (idGoods && !goods)) return {};
    if (!goods)
        return {item->uOnekeyDiamonds, idItem == eMoneyPasscardScore ? GetPassScoreLeft(account) : item->uOverlayCnt,
            uint64_t(item->uOnekeyDiamonds) * amount};
    const auto vip = Tables().GetVipData(account.ucVipLevel);
    // Record index 0 means that purchases are not counted, and only the stack size limits them.
    const bool isLimited = goods->idxDataRecord;
    // With 5 in the shop, 2 more by VIP level and 6 bought, the limit is 7 and one is left.
    const uint bought = isLimited ? At(account.arrTodayShopRecords, goods->idxDataRecord) : 0,
               limit = goods->uItemCnt + (vip ? vip->uShopTimes : 0);
    return {goods->GetPrice(bought), isLimited ? std::min(item->uOverlayCnt, limit - std::min(limit, bought)) : item->uOverlayCnt,
        goods->GetPrices(bought, amount)};
}

// With 20 on offer in the mystery shop, 3 bought leave 17 and give 10, while 15 bought give 5.
// Goods of 10 or fewer go one by one. Sold out still gives 1, so ask IsOnOffer whether there is
// one.
uint GetBatch(const ShopData& goods, const _stPlayerData& account) {
    uint left = GetPrice(goods.idItem, goods.idShop, account, 1).most;
    for (uint place = 0; goods.eType == eShopMystery && place < account.arrMysteryShopItems.size(); ++place)
        if (account.arrMysteryShopItems[place] == goods.idShop)
            left = goods.uItemCnt - std::min<uint>(goods.uItemCnt, account.arrMysteryShopBuyFlag[place]);
    return std::clamp(left, 1u, goods.uItemCnt > 10 ? 10u : 1u);
}

// In the mystery shop only the place that holds the goods decides, and a count of 0 there means
// one. Elsewhere level and weekday decide and amount is not looked at; GetPrice has that limit.
bool IsOnOffer(const ShopData& goods, const _stPlayerData& account, uint amount, uint weekday) {
    if (goods.eType == eShopMystery) {
        for (size_t place = 0; place < account.arrMysteryShopItems.size(); place++)
            if (account.arrMysteryShopItems[place] == goods.idShop)
                return account.arrMysteryShopBuyFlag[place] + amount <= std::max(goods.uItemCnt, 1u);
        return false;
    }
    if (const uint level = GetMapLevelReached(account); level < goods.uLevelMin || level > goods.uLevelMax) return false;
    constexpr uint days[][2] = {{1, 4}, {2, 5}, {3, 6}, {0, 0}};  // of the discount weeks
    // Types before the discount weeks stop at the first test, which also keeps the index from
    // going below zero. The second discount type sells on weekdays 2 and 5. A further type needs
    // its own row.
    return goods.eType < eShopDiscountW14 || std::ranges::count(days[goods.eType - eShopDiscountW14], weekday);
}

uint GetRenamePrice(const _stPlayerData& account) {  // the first one is free
    constexpr uint diamonds = 500;
    return IsSet(account.uMyFlag, eChangeNameFlag) ? diamonds : 0;
}

// The rates stand in the row of title 1 and hold whatever title he has. Without that row all three
// offers are zero.
std::array<MeritOffer, 3> GetMeritOffers(const _stPlayerData& account) {
    const auto rates = Tables().GetTitleData(1);
    if (!rates) return {};
    return {{{0, rates->uExpNeed, rates->uExpCredit, account.usCreditExpTodayTimes, rates->uExpLimitExchangePerDay},
        {MERIT_SCROLL, rates->uCreditItemNeedDiamond, rates->uCreditItemCredit, account.usCreditItemTodayTimes,
            rates->uCreditItemLimitBuyPerday},
        {GREAT_MERIT_SCROLL, rates->uSuperCreditItemNeedDiamond, rates->uSuperCreditItemCredit, account.usSuperCreditItemTodayTimes,
            rates->uSuperCreditItemLimitBuyPerday}}};
}

// Unknown goods, and shop types without an entry, are paid in diamonds.
eMoneyType GetCurrency(uint idGoods) {
    static constexpr eMoneyType currencies[] = {eMoneyDiamond, eMoneyExpedition, eMoneyPvp, eMoneyScore};  // by eShopType
    const auto goods = Tables().GetShopData(idGoods);
    return goods && Has(currencies, goods->eType) ? currencies[goods->eType] : eMoneyDiamond;
}

uint GetMoney(const _stPlayerData& account, eMoneyType type) {
    switch (type) {
    case eMoneyDiamond: return account.uDiamonds;
    case eMoneyCoin: return account.uCoin;
    case eMoneyExpedition: return account.uExpeditionCoin;
    case eMoneyPvp: return account.uPvpCoin;
    case eMoneyScore: return account.uScore;
    case eMoneyGuild: return account.uGuildScore;
    case eMoneyDice: return account.usDice;
    default: return 0;
    }
}

constexpr uint PlacesForReward = 5;
bool HasRoom(const Account& account) {
    return HasRoomForThings(account) && account.GetEquipBackpack().GetEmptySlotAmount() >= PlacesForReward;
}
bool HasRoomForThings(const Account& account) { return account.GetBackpack().GetEmptySlotAmount() >= PlacesForReward; }

}
