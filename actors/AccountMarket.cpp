// VIP, cards, packs that open for a while, shops, wheels, dice, and what the activities hand out.
#include "Account.h"
#include "app/GlobalFunctions.h"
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

static DataManager& Tables() { return *DataManager::Instance(); }
static uint Bit(uint n) { return GlobalFunctions::GetBitsMask(n); }

void Account::AddIAPValue(uint dollars, uint points) {
    Raise(_data->uTotalIAP, dollars);
    const uint total = Limit<uint>(uint64_t(_data->uVipPoints) + points);
    SetVipLevelAndPoints(Tables().GetVipLevel(total), total);
}

void Account::SetVipLevelAndPoints(uint uLev, uint points, bool isTold) {
    _data->uVipPoints = points;
    if (uLev == _data->ucVipLevel) return;
    const uint before = std::exchange(_data->ucVipLevel, Limit<uint8_t>(uLev));
    SetAchievementData(eATVipLevel, uLev);
    if (!isTold) OnNews(News::VipLevel, before, uLev);
    CheckConditionLimitPackActive(eGCLTVipLevel, uLev);
}

// Ten packs at most are on offer; what has run out makes room.
void Account::CheckConditionLimitPackActive(int type, uint uVal) {
    auto &ids = _data->arrConditionLimitGiftboxId, &ends = _data->arrConditionLimitGiftboxExpireTime;
    const uint now = Now();
    const auto find = [&](auto fits) {
        uint slot = 0;
        while (slot < ids.size() && !fits(slot)) ++slot;
        return slot;
    };
    for (uint i = 0; i < Tables().GetGiftBoxAmount(); ++i) {
        const GiftBoxData& pack = *Tables().GetGiftBoxByIdx(i);
        if (pack.uConditionGiftboxType != uint(type)) continue;
        for (const uint value : pack.vecConditionGiftboxData) {
            const bool isPet = type == eGCLTLegendPet;
            if (!isPet && value != uVal) continue;
            if (const uint live = find([&](uint slot) { return ids[slot] == pack.id && ends[slot] > now; }); live < ids.size()) {
                if (!isPet) continue;
                _data->idConditionLimitLastLegendPet = uVal;
                return Request(actionActiveConditionLimitPack, live, pack.id, uVal);
            }
            if (const uint free = find([&](uint slot) { return !ids[slot] || ends[slot] <= now; }); free < ids.size()) {
                ids[free] = pack.id;
                ends[free] = now + pack.uConditionGiftboxLifeTime;
                if (isPet) _data->idConditionLimitLastLegendPet = uVal;
                Request(actionActiveConditionLimitPack, free, pack.id, isPet ? uVal : 0);
            }
            std::array<std::pair<uint, uint>, 10> packs;  // by their end
            for (uint slot = 0; slot < packs.size(); ++slot)
                if (ends[slot] > now) packs[slot] = {ends[slot], ids[slot]};
            std::ranges::stable_sort(packs, {}, &std::pair<uint, uint>::first);
            for (uint slot = 0; slot < packs.size(); ++slot) ends[slot] = packs[slot].first, ids[slot] = packs[slot].second;
        }
    }
}

void Account::OnIAP(uint idGiftbox, uint uDiamondAdd, uint now) {
    Raise(_data->uTodayShoppingIAPTimes, 1);
    const auto box = Tables().GetGiftBox(idGiftbox);
    if (!box) return;
    const uint dollars = Whole<uint>(box->uDollarCost);
    _data->uGiftBoxBuyFlag |= Bit(box->eType);
    Raise(_data->uTodayIAPValue, dollars);
    switch (box->eType) {
    case eGiftBoxMonthCard: _data->uMonthCardExpireTime = std::max(_data->uMonthCardExpireTime, now) + box->uVIPDays * 86400; break;
    case eGiftBoxSuperCard:
        _data->uSuperCardTime = now;
        SetEquipBackpackOpenSize(_data->usEquipPkgExtendSize + Tables().GetWelfareConfig().uEquipPackageSuperCardSize);
        break;
    case eGiftDiamond: _data->uIAPDoubleMask |= Bit(box->id); break;
    case eGiftboxPerdayInOne:
        for (uint8_t& left : _data->arrPerdayIAPLeaveTimes) Raise(left, 7);
        break;
    case eGiftboxConditionLimit:
        for (uint slot = 0; slot < _data->arrConditionLimitGiftboxId.size(); ++slot)
            if (_data->arrConditionLimitGiftboxId[slot] == idGiftbox) _data->arrConditionLimitGiftboxId[slot] = _data->arrConditionLimitGiftboxExpireTime[slot] = 0;
        break;
    case eGiftboxSpecailLimit:
        if (Has(_data->arrSpecialDiscountShopLimit, box->uSpecailLimitIndex)) Raise(_data->arrSpecialDiscountShopLimit[box->uSpecailLimitIndex], 1);
        break;
    }
    const uint diamonds = uDiamondAdd ? uDiamondAdd : box->uVipPoints;
    Raise(_data->uTodayIAPDiamond, diamonds);
    AddSpecialActivity(eSUATIAP, diamonds);
    AddSpecialActivity(eSUATTotalIAP, diamonds);
    AddIAPValue(dollars, box->uVipPoints);
    constexpr uint supply = 22;
    if (idGiftbox == supply) Raise(_data->ucCampaignSupplyGotStep, 1);
    if (box->eType == eGiftBoxMonthCard || box->eType == eGiftBoxSuperCard) OnNews(News::Card);
}

void Account::OnDiceGo(uint uStep, bool isPaid) {
    const uint place = _data->ucDiceStep + uStep;
    _data->ucDiceStep = place < WelfareConfig::DiceSquares ? uint8_t(place) : 0;
    if (place >= WelfareConfig::DiceSquares) Raise(_data->ucDiceLoopTimes, 1);
    if (isPaid) Raise(_data->uTodayShoppingDiceTimes, 1);
}

// Answers

static void OnWheel(Account& a, MSG_INFO_ACTION& m) {
    _stPlayerData& data = *a.GetPlayerData();
    const uint spins = m.uData2;
    if (m.uData3 == 1) data.arrLastFreeRouletteTime[m.idRole] = a.Now();
    if (m.uData3 == 0) Raise(data.uTodayShoppingRouleeteTimes, spins);
    Raise(data.arrRouletteTimes[m.idRole], spins);
    switch (m.idRole) {
    case eRouletteTypeGodEquip: return a.RaiseAchievement(eATSummonGodEquipmentTimes, spins);
    case eRouletteTypeBless: return Raise(data.usTodayBlessTimes, spins), a.AddSpecialActivity(eSUATBless, spins);
    case eRouletteTypeLuckTree: return Raise(data.usTodayLuckTreeTime, spins), a.RaiseAchievement(eATLuckTreeTimes, spins);
    case eRouletteTypeCardUP:
    case eRouletteTypeCard:
        a.RaiseAchievement(eATSummonPetTimes, spins);
        a.AddDayMissionTimes(eMTSummonPet, spins);
        a.AddSpecialActivity(eSUATPetRoulette, spins);
    }
}

static void OnShopBuy(Account& a, MSG_INFO_ACTION& m) {
    _stPlayerData& data = *a.GetPlayerData();
    if (const auto goods = Tables().GetShopData(m.idRole)) {
        auto& bought = data.arrTodayShopRecords[goods->idxDataRecord];
        const uint coins = goods->GetPrices(goods->idxDataRecord ? bought : 0, m.uData3);
        if (goods->uPriceType == 1) a.SetCoin(a.GetCoin() - std::min(a.GetCoin(), coins));
        Raise(bought, goods->idxDataRecord ? m.uData3 : 1);
        for (uint slot = 0; goods->eType == eShopMystery && slot < data.arrMysteryShopItems.size(); ++slot)
            if (data.arrMysteryShopItems[slot] == goods->idShop) Raise(data.arrMysteryShopBuyFlag[slot], m.uData3);
    }
    if (m.uData2 == eShopDiamond || (m.uData2 >= eShopMystery && m.uData2 < eShopTypeMax)) Raise(data.uTodayShoppingMarketTimes, 1);
}

static void OnShopRefresh(Account& a, MSG_INFO_ACTION& m) {
    _stPlayerData& data = *a.GetPlayerData();
    a.SetDiamond(m.uData2);
    data.uShopLastReflashTime = m.uData3;
    data.arrMysteryShopBuyFlag.fill(0);
    for (uint slot = 0; slot < data.arrMysteryShopItems.size(); ++slot) data.arrMysteryShopItems[slot] = Has(m.listUInt, slot) ? m.listUInt[slot] : 0;
}

// What has been claimed of the funds, and how often they began again, by their box.
static uint8_t* FundStep(_stPlayerData& d, uint box) {
    return box == eGiftBoxFundPet ? &d.ucFundPetRewardStep : box == eGiftBoxFundLoginDay ? &d.ucFundLoginDayRewardStep : box == eGiftBoxFund ? &d.ucFundMapRewardStep : nullptr;
}
static uint8_t* FundLoop(_stPlayerData& d, uint box) {
    return box == eGiftBoxFundPet ? &d.ucPetFundLoopIndex : box == eGiftBoxFundLoginDay ? &d.ucLoginFundLoopIndex : &d.ucMapFundLoopIndex;
}

static void OnDeveloper(Account& a, MSG_INFO_ACTION& m) {
    _stPlayerData& d = *a.GetPlayerData();
    const uint value = m.uData2, kind = m.idRole;
    const bool isAll = kind == 10;
    if (kind == 0)
        for (const auto& item : m.arrItemList) a.AddItem(item);
    if (kind == 1 || isAll) a.SetDiamond(Limit<uint>(uint64_t(a.GetDiamond()) + value));
    if (kind == 2 || isAll) a.AddCoin(value);
    if (kind == 4 || isAll) Raise(d.uExpeditionCoin, value);
    if (kind == 5 || isAll) Raise(d.uPvpCoin, value);
    if (kind == 6 || isAll) Raise(d.uGuildScore, value);
    if (kind == 7 || isAll) Raise(d.uScore, value);
    if (kind == 12 || isAll) Raise(d.usDice, value);
    if (kind == 9) a.AddIAPValue(value, value);
    if (kind == 13) d.ucVipLevel = Limit<uint8_t>(value);
    if (kind == 15) Raise(d.uLoginDays, value), Raise(d.uContinueLoginDays, value);
    if (kind == 16) d.usTrialStep = 58, d.usTrialTodayTimes = 0;
    if (kind == 17) Raise(d.uPasscardScore, value);
}

using D = _stPlayerData;
using M = MSG_INFO_ACTION;

static void OnZeroGiftbox(Account& a, M& m) {
    const auto box = Tables().GetGiftBox(m.idRole);
    if (!box) return;
    a.GetPlayerData()->uGiftBoxBuyFlag |= Bit(box->eType);
    a.GetPlayerData()->arrZeroGiftboxBuyTime[box->idxZeroGiftbox] = m.uData2;
}
static void OnZeroGiftboxBack(Account& a, M& m) {
    a.SetDiamond(m.uData2);
    if (const auto box = Tables().GetGiftBox(m.idRole)) a.GetPlayerData()->arrZeroGiftboxBuyTime[box->idxZeroGiftbox] = NONE;
}
static void OnFundReset(D& d, const M& m) {
    uint8_t* step = FundStep(d, m.idRole);
    if (!step) return;
    *step = 0;
    Raise(*FundLoop(d, m.idRole), 1);
    d.uGiftBoxBuyFlag &= ~Bit(m.idRole);
}
static void OnDayGiftbox(D& d, const M& m) {
    const auto box = Tables().GetGiftBox(m.idRole);
    if (!box || box->eType < eGiftBoxDay1 || box->eType > eGiftBoxDay3) return;
    Raise(d.arrPerdayIAPLeaveTimes[box->eType - eGiftBoxDay1], -1);
    d.uGiftBoxBuyFlag |= Bit(box->eType);
}
static void OnNewPassCard(D& d, const M& m) {
    d.ucPasscardLoop = uint8_t(m.idRole);
    d.uGiftBoxBuyFlag &= ~Bit(eGiftBoxPassdcard);
    d.uPasscardFreeStepMask = d.uPasscardIAPStepMask = d.uPasscardScore = 0;
}

static const Account::Rules market{
    {actionRouletteReward, OnWheel},
    {actionShopBuy, OnShopBuy},
    {actionShopReflash, OnShopRefresh},
    {actionGM, OnDeveloper},
    {actionLuckTree, [](Account& a, M& m) {
         a.SetDiamond(m.uData3);
         a.AddCoin(m.uData1);
         a.GetPlayerData()->usTodayLuckTreeTime = Limit<uint16_t>(m.uData2);
         a.RaiseAchievement(eATLuckTreeTimes);
     }},
    {actionDiceGo, [](Account& a, M& m) { a.OnDiceGo(m.idRole, m.uData2 != 0), a.SetDiamond(m.uData3); }},
    {actionSynchGemCost, [](Account& a, M& m) { a.AddSpecialActivity(eSUATDiamondConsume, m.uData1); }},
    {actionZeroGiftboxBuy, OnZeroGiftbox},
    {actionZeroGiftboxGet, OnZeroGiftboxBack},
    {actionPasscardBuySocre, [](Account& a, M& m) { a.SetDiamond(m.uData1), Raise(a.GetPlayerData()->uPasscardScore, m.idRole); }},
    {actionVipLevel, [](Account& a, M& m) { a.SetVipLevelAndPoints(m.idRole, m.uData1); }},
    {actionSetAccountInfo, [](Account& a, M& m) { a.SetDiamond(m.uData1), a.GetPlayerData()->uMyFlag |= Bit(17); }},
    {actionGetADReward, [](Account& a, M& m) { a.SetDiamond(m.uData1), Raise(a.GetPlayerData()->ucTodayAdRewardTimes, 1); }},
    {actionCoinBChange, [](Account& a, M&) { a.SetCoin(a.GetCoin() - std::min(a.GetCoin(), 1000000000u)); }},
    {actionGotoLevelForReward, [](Account& a, M& m) { a.SetDiamond(m.uData2), a.GetPlayerData()->uMyFlag |= Bit(22); }},
};
static const Account::RecordRules records{
    {actionGetVipReward, [](D& d, const M& m) { d.uVipRewardStep |= Bit(m.idRole); }},
    {actionBuyVipGiftBox, [](D& d, const M& m) { d.uVipGiftBoxFlag |= Bit(m.idRole); }},
    {actionGetLoginReward, [](D& d, const M& m) {
         constexpr uint ofSuperCard = 16;
         d.uLoginDays = m.uData2;
         d.uLoginDayRewardStep = m.uData3;
         d.uMyFlag = m.idRole ? d.uMyFlag & ~ofSuperCard : d.uMyFlag | ofSuperCard;
     }},
    {actionGetContinueLoginReward, [](D& d, const M& m) { d.uContinueLoginDays = m.uData2, d.uContinueLoginDayRewardStep = uint8_t(m.uData3); }},
    {actionGetPerdayLoginReward, [](D& d, const M& m) { d.ucPerdayLoginGetRewardFlag = uint8_t(m.uData2); }},
    {actionLuckTreeGetGiftboxReward, [](D& d, const M& m) { d.ucLuckyTreeTodayRewardGetStep = uint8_t(m.uData2); }},
    {actionDiceLoopRewardGet, [](D& d, const M&) { Raise(d.ucDiceLoopRewardStep, 1); }},
    {actionIAPGiftBoxFund, [](D& d, const M& m) {
         if (uint8_t* step = FundStep(d, m.idRole)) Raise(*step, 1);
     }},
    {actionIAPFundReset, OnFundReset},
    {actionOnlineReward, [](D& d, const M&) { Raise(d.ucTodayOnlineRewardStep, 1); }},
    {actionIAPGetFirst, [](D& d, const M& m) { d.uGiftBoxBuyFlag = m.idRole; }},
    {actionIAPGetPerdayFirst, [](D& d, const M& m) { d.uMyFlag |= Bit(m.idRole ? eMRMPerdayFirstBigIAPGiftboxGetFlag : eMRMPerdayFirstSmallIAPGiftboxGetFlag); }},
    {actionSpecialActivityGetReward, [](D& d, const M& m) { d.arrSpecialActivityRewardGetMask[m.idRole] |= uint8_t(Bit(m.uData2)); }},
    {actionSpecialActivityGetContinueIAP, [](D& d, const M& m) { d.ucContinuePerdayIAPRewardGetMask |= uint8_t(Bit(m.idRole)); }},
    {actionPasscardGet, [](D& d, const M& m) { (m.idRole ? d.uPasscardIAPStepMask : d.uPasscardFreeStepMask) |= Bit(m.uData2); }},
    {actionPasscardNewLoop, OnNewPassCard},
    {actionGetFreePerdayGiftbox, [](D& d, const M& m) { d.uPerdayFreeGiftMask |= Bit(m.idRole); }},
    {actionGetPerdayGiftboxByLeaveTimes, OnDayGiftbox},
    {actionSharedGet, [](D& d, const M&) { Raise(d.uSharedTimes, 1), d.uMyFlag |= Bit(eMRPerdayShared); }},
    {actionGetAccumulateSharedReward, [](D& d, const M& m) { d.uSharedRewardStep = m.idRole; }},
    {actionSetCOOFlag, [](D& d, const M& m) { d.uMyFlag = m.idRole; }},
    {actionOpenGhostChest, [](D& d, const M& m) { d.arrGhostChestAmount[m.idRole] = m.uData2, d.uGhostChestScores = m.uData3; }},
    {actionOpenGhostGetStepReward, [](D& d, const M& m) { d.uGhostChestGetRewardStep = m.idRole; }},
    {actionCampaignSupplyGetReward, [](D& d, const M& m) { d.ucCampaignSupplyGotStep = uint8_t(m.uData2); }},
};

}
