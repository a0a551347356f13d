// VIP, cards, packs that open for a while, shops, wheels, dice, and what the activities hand out.
#include "AccountRules.h"
#include "app/Calendar.h"
#include "data/DataManager.h"
#include "data/MarketConfig.h"
#include "data/RouletteConfig.h"
#include "data/ShopData.h"
#include "data/SpecialActivityConfig.h"
#include "data/WelfareConfig.h"
#include "net/actions/Market.h"
#include "net/actions/Platform.h"
#include "net/actions/Road.h"
#include "net/actions/Welfare.h"
#include "net/eMyRoleMask.h"
#include <numeric>

namespace game {

// Applies messages about purchases, cards, shops, wheels, dice and rewards to the account's data.
// The table at the end pairs an action with its handler, which writes plain fields itself and goes
// through Account where more has to follow. Paid boxes run through OnIAP, which hands their points
// to AddIAPValue; that finds the VIP level, and a new level can put limited packs on offer. These
// packs live in two parallel arrays, ids and ends, so both must change together.
Row<const VipData> Account::GetVipData() const { return Tables().GetVipData(_data->ucVipLevel); }

// Points are stored even when the level stays the same, so the early return must come after that
// line. A new level goes on to the achievement, the news and the packs; isTold leaves out only the
// news.
void Account::SetVipLevelAndPoints(uint uLev, uint points, bool isTold) {
    _data->uVipPoints = points;
    if (uLev == _data->ucVipLevel) return;
    // The old level is kept because the packs need the whole step: from 3 to 6, thresholds 4, 5
    // and 6 count as reached.
    const uint before = std::exchange(_data->ucVipLevel, Limit<uint8_t>(uLev));
    SetAchievementData(eATVipLevel, uLev);
    if (!isTold) OnNews(News::VipLevel, before, uLev);
    CheckConditionLimitPackActive(eGCLTVipLevel, uLev, before);
}

// Packs that are on offer for a while: ten at most, those that end first in front. What has run out makes room.

static uint FindPlace(const D& d, auto fits) {  // 10: there is none
    // Walks id and end side by side and stops at the first place that fits. The size test has to
    // stand first, as it keeps fits from reading behind the last place.
    uint place = 0;
    while (place < d.arrConditionLimitGiftboxId.size() &&
           !fits(d.arrConditionLimitGiftboxId[place], d.arrConditionLimitGiftboxExpireTime[place]))
        ++place;
    return place;
}

// Rebuilds both arrays from the packs that still run. An id travels with its end in one pair, so
// sorting cannot tear them apart.
static void SortPacks(D& d, uint now) {
    auto &ids = d.arrConditionLimitGiftboxId, &ends = d.arrConditionLimitGiftboxExpireTime;
    // A pair starts as 0, 0, so a pack that has run out simply isn't copied and leaves an empty
    // place.
    std::array<std::pair<uint, uint>, 10> packs;  // by their end
    for (uint place = 0; place < packs.size(); ++place)
        if (ends[place] > now) packs[place] = {ends[place], ids[place]};
    // Empty places carry the end 0 and therefore come before the running packs. With now 400, the
    // ends 500, 300 and 450 become zeros followed by 450 and 500.
    std::ranges::stable_sort(packs, {}, &std::pair<uint, uint>::first);
    for (uint place = 0; place < packs.size(); ++place) ends[place] = packs[place].first, ids[place] = packs[place].second;
}

// Takes the first place that is empty or has run out. If ten packs are still running, this one is
// not offered and nothing is requested.
static void OfferPack(Account& a, const GiftBoxData& pack, uint idPet) {  // 0: it is for no companion
    D& d = *a.GetPlayerData();
    const uint now = a.Now(), place = FindPlace(d, [now](uint id, uint end) { return !id || end <= now; });
    if (place < d.arrConditionLimitGiftboxId.size()) {
        d.arrConditionLimitGiftboxId[place] = pack.id;
        d.arrConditionLimitGiftboxExpireTime[place] = now + pack.uConditionGiftboxLifeTime;
        // Only a companion's pack changes this field; others leave the last companion as it was.
        if (idPet) d.idConditionLimitLastLegendPet = idPet;
        // The place sent here is the one just filled, before SortPacks may move the pack
        // elsewhere.
        a.Request(actionActiveConditionLimitPack, place, pack.id, idPet);
    }
    SortPacks(d, now);
}

// Looks through the boxes for those of this condition and offers the ones whose threshold was just
// passed. For a legend pet uVal is an id and not an amount, so thresholds are not compared.
void Account::CheckConditionLimitPackActive(int type, uint uVal, uint uBefore) {
    const uint now = Now(), idPet = type == eGCLTLegendPet ? uVal : 0;
    for (uint i = 0; i < Tables().GetGiftBoxAmount(); ++i) {
        const GiftBoxData& pack = *Tables().GetGiftBoxByIdx(i);
        if (pack.uConditionGiftboxType != uint(type)) continue;
        for (const uint value : pack.vecConditionGiftboxData) {
            // Passed means above uBefore and not above uVal. Going from 3 to 6 with the values 4,
            // 6 and 8, 4 and 6 count and 8 does not; a fall from 6 to 3 reaches nothing.
            if (!idPet && (value <= uBefore || value > uVal)) continue;
            // Searched again for each value, since OfferPack may just have added this very pack
            // and sorted the places. A second threshold then finds it held and does not offer it
            // twice.
            const uint held = FindPlace(*_data, [&](uint id, uint end) { return id == pack.id && end > now; });
            if (held == _data->arrConditionLimitGiftboxId.size()) {
                OfferPack(*this, pack, idPet);
            } else if (idPet) {  // it is for the new one from now on
                _data->idConditionLimitLastLegendPet = idPet;
                // Leaves the whole search: once a running pack is turned over to the new
                // companion, no further box is looked at.
                return Request(actionActiveConditionLimitPack, held, pack.id, idPet);
            }
        }
    }
}

// Dollars and points are separate sums: only the points decide the level, and dollars may be 0, as
// in ExchangeVipPoint.
void Account::AddIAPValue(uint dollars, uint points) {
    Raise(_data->uTotalIAP, dollars);
    // Added in 64 bits, so that a large sum reaches Limit whole instead of wrapping round to a
    // small one.
    const uint total = Limit<uint>(uint64_t(_data->uVipPoints) + points);
    SetVipLevelAndPoints(Tables().GetVipLevel(total), total);
}

// With uBuyFlag the points were bought on the spot, so the purchase is counted and the bag stays
// untouched; otherwise the items are taken out. Three items with uEffectData0 50 give 150 points.
// An unknown item changes nothing.
void Account::ExchangeVipPoint(uint idItem, uint uAmount, uint uBuyFlag) {
    const auto row = Tables().GetItemData(idItem);
    if (!row) return;
    if (uBuyFlag) Raise(_data->uTodayShoppingVipPointTimes, 1);
    else TakeItem(idItem, uAmount);
    AddIAPValue(0, Limit<uint>(uint64_t(uAmount) * row->uEffectData0));
}

// True if a bit is set in uGiftBoxBuyFlag besides those of the zero types. It goes by the bits
// held now, and OnFundReset and OnNewPassCard clear theirs.
bool Account::IsIAPPlayer() const {
    uint free = 0;
    for (uint type = eGiftBoxZeroType0; type <= eGiftBoxZeroType4; ++type) free |= Bit(type);
    return _data->uGiftBoxBuyFlag & ~free;
}

// Books a paid box: first what its type brings, then the sums of today and the activities, and
// last the VIP points. A box without a row raises only the purchase count of today.
void Account::OnIAP(uint idGiftbox, uint uDiamondAdd, uint now) {
    Raise(_data->uTodayShoppingIAPTimes, 1);
    const auto box = Tables().GetGiftBox(idGiftbox);
    if (!box) return;
    // Sums are kept in whole dollars, so a price of 4.99 counts as 5.
    const uint dollars = Whole<uint>(std::round(box->uDollarCost));
    _data->uGiftBoxBuyFlag |= Bit(box->eType);
    Raise(_data->uTodayIAPValue, dollars);
    switch (box->eType) {
    // A card that still runs is made longer, one that has ended starts from now. With 3 days left
    // and uVIPDays 30 it ends in 33 days.
    case eGiftBoxMonthCard: _data->uMonthCardExpireTime = std::max(_data->uMonthCardExpireTime, now) + box->uVIPDays * Calendar::Day; break;
    case eGiftBoxSuperCard:
        _data->uSuperCardTime = now;
        // The setter takes the full size and not the difference, so the present extension is added
        // first. It also opens the places in the backpack itself.
        SetEquipBackpackOpenSize(_data->usEquipPkgExtendSize + Tables().GetWelfareConfig().uEquipPackageSuperCardSize);
        break;
    // This mask goes by the box's id, because boxes of this type share one bit in uGiftBoxBuyFlag.
    case eGiftDiamond: _data->uIAPDoubleMask |= Bit(box->id); break;
    case eGiftboxPerdayInOne:
        // Adds seven claims to what is left of each daily box; OnDayGiftbox takes them off one at
        // a time.
        for (uint8_t& left : _data->arrPerdayIAPLeaveTimes) Raise(left, 7);
        break;
    case eGiftboxConditionLimit:
        // Id and end are cleared together. The gap needs no sorting here, since FindPlace accepts
        // an id of 0 anywhere.
        for (uint slot = 0; slot < _data->arrConditionLimitGiftboxId.size(); ++slot)
            if (_data->arrConditionLimitGiftboxId[slot] == idGiftbox)
                _data->arrConditionLimitGiftboxId[slot] = _data->arrConditionLimitGiftboxExpireTime[slot] = 0;
        break;
    case eGiftboxSpecailLimit:
        if (Has(_data->arrSpecialDiscountShopLimit, box->uSpecailLimitIndex))
            Raise(_data->arrSpecialDiscountShopLimit[box->uSpecailLimitIndex], 1);
        break;
    }
    // The box's own points stand in when the message names no diamonds. This amount feeds only the
    // counters below; the balance is not changed here.
    const uint diamonds = uDiamondAdd ? uDiamondAdd : box->uVipPoints;
    Raise(_data->uTodayIAPDiamond, diamonds);
    AddSpecialActivity(eSUATIAP, diamonds);
    AddSpecialActivity(eSUATTotalIAP, diamonds);
    // Comes after the switch, because a new VIP level may offer packs and can then use the place
    // that a bought pack has just left. VIP points come from the box, whatever uDiamondAdd says.
    AddIAPValue(dollars, box->uVipPoints);
    // Compared with the box's id, not with its type as in the switch above.
    constexpr uint supply = 22;
    if (idGiftbox == supply) Raise(_data->ucCampaignSupplyGotStep, 1);
    if (box->eType == eGiftBoxMonthCard || box->eType == eGiftBoxSuperCard) OnNews(News::Card);
}

// Wheels, shops and dice

// idRole: the wheel; uData2: how often it turned; uData3: for diamonds, for nothing, for tickets
static void OnWheel(Account& a, D& d, const M& m) {
    // Turns count for the wheel however they were paid; uData3 only decides whether the free time
    // starts anew or a diamond purchase is counted. idRole must be a valid index of both arrays.
    // Wheels that the switch does not name get no more than these counts.
    const uint spins = m.uData2;
    if (m.uData3 == 1) d.arrLastFreeRouletteTime[m.idRole] = a.Now();
    if (m.uData3 == 0) Raise(d.uTodayShoppingRouleeteTimes, spins);
    Raise(d.arrRouletteTimes[m.idRole], spins);
    switch (m.idRole) {
    case eRouletteTypeGodEquip: return a.RaiseAchievement(eATSummonGodEquipmentTimes, spins);
    case eRouletteTypeBless: return Raise(d.usTodayBlessTimes, spins), a.AddSpecialActivity(eSUATBless, spins);
    case eRouletteTypeLuckTree: return Raise(d.usTodayLuckTreeTime, spins), a.RaiseAchievement(eATLuckTreeTimes, spins);
    case eRouletteTypeCardUP:
    case eRouletteTypeCard:
        a.RaiseAchievement(eATSummonPetTimes, spins);
        a.AddDayMissionTimes(eMTSummonPet, spins);
        a.AddSpecialActivity(eSUATPetRoulette, spins);
    }
}

// idRole: what was bought; uData2: in which shop; uData3: how much
static void OnShopBuy(Account& a, D& d, const M& m) {
    if (const auto goods = Tables().GetShopData(m.idRole)) {
        auto& bought = d.arrTodayShopRecords[goods->idxDataRecord];
        // Must come before bought is raised, as the price depends on how many were bought earlier.
        // With 2 bought and 3 more, it asks GetPrices(2, 3) and the record then becomes 5. Record
        // 0 is priced as if nothing had been bought.
        const uint coins = goods->GetPrices(goods->idxDataRecord ? bought : 0, m.uData3);
        // Only price type 1 is paid here, out of his coins.
        if (goods->uPriceType == 1) a.PayCoin(coins);
        // Record 0 counts purchases, the other records count pieces.
        Raise(bought, goods->idxDataRecord ? m.uData3 : 1);
        for (uint slot = 0; goods->eType == eShopMystery && slot < d.arrMysteryShopItems.size(); ++slot)
            if (d.arrMysteryShopItems[slot] == goods->idShop) Raise(d.arrMysteryShopBuyFlag[slot], m.uData3);
    }
    // Stands outside the block above, so the purchase counts even if the goods have no row.
    if (m.uData2 == eShopDiamond || (m.uData2 >= eShopMystery && m.uData2 < eShopTypeMax)) Raise(d.uTodayShoppingMarketTimes, 1);
}

// uData2: his diamonds; uData3: when; listUInt: the new goods
static void OnShopRefresh(Account& a, D& d, const M& m) {
    a.SetDiamond(m.uData2);
    d.uShopLastReflashTime = m.uData3;
    // The flags belong to slots and not to goods, so they must be emptied when new goods move in.
    // Slots beyond the end of the list become 0.
    d.arrMysteryShopBuyFlag.fill(0);
    for (uint slot = 0; slot < d.arrMysteryShopItems.size(); ++slot)
        d.arrMysteryShopItems[slot] = Has(m.listUInt, slot) ? m.listUInt[slot] : 0;
}

// uData1: coins that fell; uData2: shakes of today; uData3: his diamonds
static void OnLuckTree(Account& a, D& d, const M& m) {
    a.SetDiamond(m.uData3);
    a.AddCoin(m.uData1);
    // The message brings the whole count of today, so it replaces the field, whereas OnWheel adds
    // its turns to it.
    d.usTodayLuckTreeTime = Limit<uint16_t>(m.uData2);
    a.RaiseAchievement(eATLuckTreeTimes);
}

// idRole: steps; uData2: whether it cost diamonds; uData3: his diamonds
static void OnDiceGo(Account& a, D& d, const M& m) {
    // Squares run from 0 to DiceSquares - 1. A throw past the end lands on 0 and drops the rest:
    // were there 20 squares, 18 + 5 would give 0 and not 3, and one more loop.
    const uint place = d.ucDiceStep + m.idRole;
    d.ucDiceStep = place < WelfareConfig::DiceSquares ? uint8_t(place) : 0;
    if (place >= WelfareConfig::DiceSquares) Raise(d.ucDiceLoopTimes, 1);
    if (m.uData2) Raise(d.uTodayShoppingDiceTimes, 1);
    a.SetDiamond(m.uData3);
}

// Funds: idRole is the type of the box that they were bought in.

struct FundCounts {
    // Both point into the player's data or both are null, so testing claimed is enough for either.
    uint8_t *claimed = nullptr, *rounds = nullptr;  // none: there is no such fund
};
static FundCounts CountsOf(D& d, uint box) {
    switch (box) {
    case eGiftBoxFundPet: return {&d.ucFundPetRewardStep, &d.ucPetFundLoopIndex};
    case eGiftBoxFundLoginDay: return {&d.ucFundLoginDayRewardStep, &d.ucLoginFundLoopIndex};
    case eGiftBoxFund: return {&d.ucFundMapRewardStep, &d.ucMapFundLoopIndex};
    default: return {};
    }
}
static void OnFund(Account&, D& d, const M& m) {
    if (const FundCounts fund = CountsOf(d, m.idRole); fund.claimed) Raise(*fund.claimed, 1);
}
static void OnFundReset(Account&, D& d, const M& m) {
    const FundCounts fund = CountsOf(d, m.idRole);
    if (!fund.claimed) return;
    *fund.claimed = 0;
    Raise(*fund.rounds, 1);
    // Clears the bit that OnIAP set for this type, so the new round counts as not bought until it
    // is paid for again.
    d.uGiftBoxBuyFlag &= ~Bit(m.idRole);
}

// Boxes: idRole is their row.

// uData2: when its price comes back
static void OnZeroGiftbox(Account&, D& d, const M& m) {
    const auto box = Tables().GetGiftBox(m.idRole);
    if (!box) return;
    d.uGiftBoxBuyFlag |= Bit(box->eType);
    // Holds a time while the price is still owed, and NONE once OnZeroGiftboxBack has paid it. The
    // bought bit stays set through both.
    d.arrZeroGiftboxBuyTime[box->idxZeroGiftbox] = m.uData2;
}
// uData2: his diamonds
static void OnZeroGiftboxBack(Account& a, D& d, const M& m) {
    // Set before the row is looked up, so his diamonds are right even for an unknown box.
    a.SetDiamond(m.uData2);
    if (const auto box = Tables().GetGiftBox(m.idRole)) d.arrZeroGiftboxBuyTime[box->idxZeroGiftbox] = NONE;
}
static void OnDayGiftbox(Account&, D& d, const M& m) {
    const auto box = Tables().GetGiftBox(m.idRole);
    // Day1 to Day3 become the indexes 0 to 2 below; another type would point outside of them.
    if (!box || box->eType < eGiftBoxDay1 || box->eType > eGiftBoxDay3) return;
    Raise(d.arrPerdayIAPLeaveTimes[box->eType - eGiftBoxDay1], -1);
    d.uGiftBoxBuyFlag |= Bit(box->eType);
}

// Logins, the pass, developers

// idRole: 0: the day's second one, for his card, is open now; uData2, uData3: days, and how many of them are claimed
static void OnLoginReward(Account&, D& d, const M& m) {
    d.uLoginDays = m.uData2;
    d.uLoginDayRewardStep = m.uData3;
    // Other bits of uMyFlag must survive, so just this one is set or cleared.
    d.uMyFlag = m.idRole ? d.uMyFlag & ~Bit(eSignInAgainFlag) : d.uMyFlag | Bit(eSignInAgainFlag);
}

// idRole: which round of it
static void OnNewPassCard(Account&, D& d, const M& m) {
    d.ucPasscardLoop = uint8_t(m.idRole);
    d.uGiftBoxBuyFlag &= ~Bit(eGiftBoxPassdcard);
    // Score and both masks belong to a single round. Left as they were, steps of the old round
    // would count as claimed in the new one.
    d.uPasscardFreeStepMask = d.uPasscardIAPStepMask = d.uPasscardScore = 0;
}

// idRole: what he wants, an eGMType; uData2: how much
static void OnDeveloper(Account& a, D& d, const M& m) {
    const uint value = m.uData2, kind = m.idRole;
    // Gives the same value to diamonds, coins, the coins of expedition, duels and guild, score and
    // dice.
    const bool isAll = kind == eGMAllCoins;
    if (kind == eGMItem)
        for (const auto& item : m.arrItemList) a.AddItem(item);
    // SetDiamond wants the new balance and not the gain, so the sum is built here, in 64 bits and
    // cut by Limit.
    if (kind == eGMDiamond || isAll) a.SetDiamond(Limit<uint>(uint64_t(a.GetDiamond()) + value));
    if (kind == eGMCoin || isAll) a.AddCoin(value);
    if (kind == eGMExpeditionCoin || isAll) Raise(d.uExpeditionCoin, value);
    if (kind == eGMPvpCoin || isAll) Raise(d.uPvpCoin, value);
    if (kind == eGMGuildCoin || isAll) Raise(d.uGuildScore, value);
    if (kind == eGMScore || isAll) Raise(d.uScore, value);
    if (kind == eGMDice || isAll) Raise(d.usDice, value);
    if (kind == eGMPurchase) a.AddIAPValue(value, value);
    // Points are set to what the level needs, so that the two agree when AddIAPValue next works
    // out the level from them. A level without a row is ignored.
    if (const auto vip = Tables().GetVipData(value); kind == eGMVipLevel && vip) a.SetVipLevelAndPoints(value, vip->uPointsNeed);
    if (kind == eGMLoginDays) Raise(d.uLoginDays, value), Raise(d.uContinueLoginDays, value);
    // Sets a fixed step and ignores value; the fights of today start again from 0.
    if (kind == eGMTrial) d.usTrialStep = 58, d.usTrialTodayTimes = 0;
    if (kind == eGMPasscardScore) Raise(d.uPasscardScore, value);
}

// Entries that assign take the message's value as the new total, those with Raise count one more
// event, and those with |= add a bit. The first-purchase and COO entries replace their whole mask,
// so idRole must carry the old bits as well.
static const Rules market{
    {actionRouletteReward, OnWheel},
    {actionShopBuy, OnShopBuy},
    {actionShopReflash, OnShopRefresh},
    {actionLuckTree, OnLuckTree},
    {actionLuckTreeGetGiftboxReward, [](Account&, D& d, const M& m) { d.ucLuckyTreeTodayRewardGetStep = uint8_t(m.uData2); }},
    {actionDiceGo, OnDiceGo},
    {actionDiceLoopRewardGet, [](Account&, D& d, const M&) { Raise(d.ucDiceLoopRewardStep, 1); }},
    {actionOpenGhostChest, [](Account&, D& d, const M& m) { d.arrGhostChestAmount[m.idRole] = m.uData2, d.uGhostChestScores = m.uData3; }},
    {actionOpenGhostGetStepReward, [](Account&, D& d, const M& m) { d.uGhostChestGetRewardStep = m.idRole; }},
    {actionIAPGiftBoxFund, OnFund},
    {actionIAPFundReset, OnFundReset},
    {actionZeroGiftboxBuy, OnZeroGiftbox},
    {actionZeroGiftboxGet, OnZeroGiftboxBack},
    {actionGetPerdayGiftboxByLeaveTimes, OnDayGiftbox},
    {actionGetFreePerdayGiftbox, [](Account&, D& d, const M& m) { d.uPerdayFreeGiftMask |= Bit(m.idRole); }},
    {actionIAPGetFirst, [](Account&, D& d, const M& m) { d.uGiftBoxBuyFlag = m.idRole; }},
    {actionIAPGetPerdayFirst,
        [](Account&, D& d, const M& m) {
            // The small and the big box have a bit each, so claiming one leaves the other open;
            // idRole 0 means the small one.
            d.uMyFlag |= Bit(m.idRole ? eMRMPerdayFirstBigIAPGiftboxGetFlag : eMRMPerdayFirstSmallIAPGiftboxGetFlag);
        }},
    {actionCampaignSupplyGetReward, [](Account&, D& d, const M& m) { d.ucCampaignSupplyGotStep = uint8_t(m.uData2); }},
    {actionVipLevel, [](Account& a, D&, const M& m) { a.SetVipLevelAndPoints(m.idRole, m.uData1); }},
    {actionGetVipReward, [](Account&, D& d, const M& m) { d.uVipRewardStep |= Bit(m.idRole); }},
    {actionBuyVipGiftBox, [](Account&, D& d, const M& m) { d.uVipGiftBoxFlag |= Bit(m.idRole); }},
    {actionSynchGemCost, [](Account& a, D&, const M& m) { a.AddSpecialActivity(eSUATDiamondConsume, m.uData1); }},
    {actionSpecialActivityGetReward,
        [](Account&, D& d, const M& m) { d.arrSpecialActivityRewardGetMask[m.idRole] |= uint8_t(Bit(m.uData2)); }},
    {actionSpecialActivityGetContinueIAP, [](Account&, D& d, const M& m) { d.ucContinuePerdayIAPRewardGetMask |= uint8_t(Bit(m.idRole)); }},
    {actionGetLoginReward, OnLoginReward},
    {actionGetContinueLoginReward,
        [](Account&, D& d, const M& m) { d.uContinueLoginDays = m.uData2, d.uContinueLoginDayRewardStep = uint8_t(m.uData3); }},
    {actionGetPerdayLoginReward, [](Account&, D& d, const M& m) { d.ucPerdayLoginGetRewardFlag = uint8_t(m.uData2); }},
    {actionOnlineReward, [](Account&, D& d, const M&) { Raise(d.ucTodayOnlineRewardStep, 1); }},
    {actionPasscardGet, [](Account&, D& d, const M& m) { (m.idRole ? d.uPasscardIAPStepMask : d.uPasscardFreeStepMask) |= Bit(m.uData2); }},
    {actionPasscardBuySocre, [](Account& a, D& d, const M& m) { a.SetDiamond(m.uData1), Raise(d.uPasscardScore, m.idRole); }},
    {actionPasscardNewLoop, OnNewPassCard},
    {actionSharedGet, [](Account&, D& d, const M&) { Raise(d.uSharedTimes, 1), d.uMyFlag |= Bit(eMRPerdayShared); }},
    {actionGetAccumulateSharedReward, [](Account&, D& d, const M& m) { d.uSharedRewardStep = m.idRole; }},
    {actionSetCOOFlag, [](Account&, D& d, const M& m) { d.uMyFlag = m.idRole; }},
    {actionSetAccountInfo, [](Account& a, D& d, const M& m) { a.SetDiamond(m.uData1), d.uMyFlag |= Bit(eAccountInfoFlag); }},
    {actionGetADReward, [](Account& a, D& d, const M& m) { a.SetDiamond(m.uData1), Raise(d.ucTodayAdRewardTimes, 1); }},
    {actionCoinBChange, [](Account& a, D&, const M&) { a.PayCoin(1000000000); }},
    {actionGotoLevelForReward, [](Account& a, D& d, const M& m) { a.SetDiamond(m.uData2), d.uMyFlag |= Bit(eWentBackFlag); }},
    {actionGM, OnDeveloper},
};

}
