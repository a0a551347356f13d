// Experience and level, currencies, and what begins anew each day.
#include "AccountRules.h"
#include "app/Calendar.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "data/MapLevelData.h"
#include "data/MarketConfig.h"
#include "data/PvpConfig.h"
#include "data/SpecialActivityConfig.h"
#include "data/StoryMissionConfig.h"
#include "net/actions/Link.h"
#include "net/actions/Platform.h"
#include "net/actions/Road.h"
#include "net/eMyRoleMask.h"

namespace game {

// Experience and level

void Account::AddExp(uint exp) {
    // The level does not change here. With 100 asked for this level and 150 for the next, 120 is
    // not enough and 150 calls OnLevelDue; the answer then sets level and experience in
    // OnUpgradeLevel. At the last level there is no next row, so nothing is asked.
    Raise(_data->uExp, exp);
    const auto row = Tables().GetExpData(GetLevel()), next = Tables().GetExpData(GetLevel() + 1);
    if (!row || _data->uExp < row->uExp || !next || _data->uExp < next->uExp) return;  // the next one's, too
    Log::Info("通知服务器可以升级了");
    OnLevelDue();
}

void Account::SetLevel(uint lev) {
    _data->uLevel = lev;
    CheckLearnSkill();
}

void Account::EnterMapLevel(uint lev) {
    _data->uMapLevel = lev;
    // Only a better level raises the achievement: with a best of 12, entering 10 sets uMapLevel to
    // 10 while the story mission still gets 12.
    SetAchievementData(eATMapMaxLevel, lev);
    StoryMissionChangeData(eSMTypeMapLevel, GetAchievementData(eATMapMaxLevel));  // he may have gone back
    CheckConditionLimitPackActive(eGCLTMapLevel, lev, lev - 1);
}

float Account::GetLevelExpPercent(uint& uCur, uint& uNeed) const {
    const auto row = Tables().GetExpData(GetLevel());
    uCur = row ? _data->uExp : 0;
    // Without a row the need is 1, not 0, and the result is a full bar.
    uNeed = row ? row->uExp : 1;
    return row ? float(uCur) / float(uNeed) : 1;
}

// Currencies

void Account::SetDiamond(uint uDiamond) { OnNews(News::Diamond, std::exchange(_data->uDiamonds, uDiamond), uDiamond); }
// The exchange stores the new amount and hands the old one to OnNews, which is called even if both
// are equal.
void Account::SetCoin(uint uCoin) { OnNews(News::Coin, std::exchange(_data->uCoin, uCoin), uCoin); }
// Summed in 64 bits, since 4294967000 + 1000 would wrap around to 704 in 32 bits.
void Account::AddCoin(uint coin) { SetCoin(Limit<uint>(uint64_t(GetCoin()) + coin)); }
// Paying 50 out of 30 leaves 0 instead of wrapping around.
void Account::PayCoin(uint coin) { SetCoin(GetCoin() - std::min(GetCoin(), coin)); }

// A new day

static void Clear(auto&... fields) { ((fields = {}), ...); }
static void Clear(uint& set, std::initializer_list<uint> bits) {
    for (const uint bit : bits) set &= ~Bit(bit);
}

void Account::OnDifferntDay(bool bWeek) {
    _stPlayerData& d = *_data;
    const SpecialActivityConfig& activities = Tables().GetSpecialActivityConfig();
    if (bWeek) {
        Clear(d.ucCampaignSupplyGotStep, d.uWPVPScore, d.usWPVPWin, d.usWPVPLost, d.usWPVPWinContinue);
        Clear(d.uGiftBoxBuyFlag, {eGiftboxConditionLimit});
    }
    Clear(d.uMoorBossTicketsTodayBuyTimes, d.ucTodayAdRewardTimes, d.uHunterScore, d.uWorldBossMaxDamage, d.ucGuildTodayFreeGiftTimes,
        d.ucGuildTodayFreeMineTimes, d.ucGuildTodayDiamondMineTimes, d.ucGuildTodayFreeKillBossTimes, d.ucGuildTodayDiamondKillBossTimes,
        d.ucGuildTodayFreeRaidedTimes);
    Clear(d.ucDiceLoopTimes, d.ucDiceStep, d.ucDiceLoopRewardStep, d.usTodayPVPBuyTimes, d.usTodayWPVPBuyTimes);
    // Tickets are filled up, not added: with 5 free ones, 2 become 5 and 8 stay 8.
    d.usWPVPTickets = std::max(d.usWPVPTickets, Limit<uint16_t>(Tables().GetWPvpConfig().uPerdayFreeTickets));
    d.usPVPTickets = std::max(d.usPVPTickets, Limit<uint16_t>(Tables().GetPvpConfig().uPerdayFreeTickets));

    for (uint type = 0; type < d.arrSpecialActivity.size(); ++type)
        if (type <= eSUATDiscountShop || type == eSUATBless) d.arrSpecialActivity[type] = d.arrSpecialActivityRewardGetMask[type] = 0;
    // Must run before uTodayIAPDiamond is cleared further down, as it judges the day that has
    // ended.
    if (d.uTodayIAPDiamond >= activities.uContinueIAPGiftboxDayLimit) AddSpecialActivity(eSUATContinueIAP, 1);

    Clear(d.ucContinuePerdayIAPRewardGetMask, d.usTodaySweepTimes, d.usTodayLuckTreeTime, d.ucLuckyTreeTodayRewardGetStep,
        d.uDayMissionFlag, d.ucDayMissionStep, d.usTodayBlessTimes);
    Clear(d.uTodayShoppingVipPointTimes, d.uTodayShoppingIAPTimes, d.uTodayShoppingDiceTimes, d.uTodayShoppingMarketTimes,
        d.uTodayShoppingRouleeteTimes);
    Raise(d.uLoginDays, 1);
    Raise(d.uContinueLoginDays, 1);
    Clear(d.uExpeditionTodayScore, d.ucExpeditionTodayStep, d.ucExpeditionTodayStepRewardGet, d.usTrialTodayTimes,
        d.arrMaterialCopymapTodayTimes);
    Clear(d.ucPerdayLoginGetRewardFlag, d.uTodayIAPValue, d.uTodayIAPDiamond, d.uTodayOnlineTime, d.ucTodayOnlineRewardStep);
    Clear(d.uMyFlag, {eMRMPerdayFirstSmallIAPGiftboxGetFlag, eMRMPerdayFirstBigIAPGiftboxGetFlag, eMRPerdayShared, eRecommendPerdayReward});
    Clear(d.uGiftBoxBuyFlag, {eGiftBoxDay1, eGiftBoxDay2, eGiftBoxDay3});
    const auto& shares = Tables().GetGameConfig().arrSharedRewardStep;
    // With 4 steps, the last at 10 shares, step 6 and 13 shares make 1 full round, so step 2 and 3
    // shares remain. The division must come before the remainder overwrites the step, and the list
    // must not be empty.
    const uint rounds = d.uSharedRewardStep / uint(shares.size());  // that are claimed: their steps begin again, and with them the count
    d.uSharedRewardStep %= uint(shares.size());
    d.uSharedTimes -= std::min(d.uSharedTimes, rounds * shares.back());
    Clear(d.arrTodayShopRecords, d.usCreditExpTodayTimes, d.usCreditItemTodayTimes, d.usSuperCreditItemTodayTimes, d.arrTrialTowerTodayStep,
        d.ucUnderWorldTodayType, d.ucUnderWorldTodayStep, d.ucBossMeetTodayTimes, d.ucBossWorldTodayTime, d.uPerdayFreeGiftMask,
        d.arrDayMissionData);
    // The low seven bits hold today's time and the top bit the pass, so 0x83 becomes 0x80.
    for (uint8_t& boss : d.arrBossPersonalTodayTime) boss &= 0x80;  // what is beaten stays so
    for (uint i = 0; i < Tables().GetGiftBoxAmount(); ++i) {
        const GiftBoxData& box = *Tables().GetGiftBoxByIdx(i);
        // Daily limits end with each day, weekly ones only when the week changes too.
        const bool isOver = box.uSpecailLimitType == eGiftSpecailLimitDay || (bWeek && box.uSpecailLimitType == eGiftSpecailLimitWeek);
        if (box.eType == eGiftboxSpecailLimit && isOver && Has(d.arrSpecialDiscountShopLimit, box.uSpecailLimitIndex))
            d.arrSpecialDiscountShopLimit[box.uSpecailLimitIndex] = 0;
    }
}

void Account::OnSharedReward() {
    if (IsSet(_data->uMyFlag, eMRPerdayShared)) return;
    // Set before the request, so that sharing again on the same day asks for nothing more;
    // OnDifferntDay clears it.
    _data->uMyFlag |= Bit(eMRPerdayShared);
    Request(actionSharedGet);
}

// uData1: his level; uData2: what is left of his experience
static void OnUpgradeLevel(Account& a, D& d, const M& m) {
    // Read before SetLevel overwrites it: a rise from 9 to 12 has to check the packs for the whole
    // span.
    const uint before = d.uLevel;
    a.SetLevel(m.uData1);
    // The answer says what is left, so nothing is subtracted here.
    d.uExp = m.uData2;
    a.SetAchievementData(eATPlayerLevel, m.uData1);
    a.StoryMissionChangeData(eSMTypePlayerLevel, m.uData1);
    a.CheckConditionLimitPackActive(eGCLTLevel, m.uData1, before);
}

static void PretendDay(Account& a, D& d, const M&) {  // he was online for the whole of it, and all errands are done
    d.uTodayOnlineTime = Calendar::Day;
    // Errands with a finish time are moved to have ended a day ago; those at 0 or NONE stay as
    // they are.
    for (const auto& line : d.arrPetMission)
        if (line->uMissionFinishTime && line->uMissionFinishTime != NONE) line->uMissionFinishTime = a.Now() - Calendar::Day;
}

// Constructing the table registers its rules, which Account::Apply then finds by action.
static const Rules day{
    {actionLevelUpgrade, OnUpgradeLevel},
    {actionS2CDiffDay, [](Account& a, D&, const M& m) { a.OnDifferntDay(m.uData1 == 1); }},
    {actionNextdaySimluate, PretendDay},
};

}
