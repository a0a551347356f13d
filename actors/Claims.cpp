/*
 * Works out what a player can claim by comparing his record with the config tables, without
 * changing either. Callers hand in the account or its data, often a step, and the time where it
 * matters, and get back a Gift state, a drop table id or a small struct. The usual pattern sets a
 * progress value against the goal of a step, and a mask bit or a counter against what was already
 * taken. Counters of taken steps double as the index of the next one, so a counter past the last
 * goal means that nothing is due.
 */
#include "Claims.h"
#include "Account.h"
#include "Challenges.h"
#include "app/Calendar.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/DropTable.h"
#include "data/GameConfig.h"
#include "data/MarketConfig.h"
#include "data/MissionData.h"
#include "data/RouletteConfig.h"
#include "data/ShopData.h"
#include "data/SpecialActivityConfig.h"
#include "data/WelfareConfig.h"
#include "net/eMoneyType.h"
#include "net/eMyRoleMask.h"

namespace game {

static const WelfareConfig& Welfare() { return Tables().GetWelfareConfig(); }

// Needs ascending steps, the last of which is the length of the bar; claimed counts chests over
// all rounds. With steps 2, 5, 7, value 9 and claimed 2, one bar is done and the next stands at 2
// with one step reached. Four chests are earned, so chest 2 of the old bar is due.
Cycle GetCycle(std::span<const uint> steps, uint value, uint claimed) {
    Cycle cycle;
    if (steps.empty()) return cycle;
    const uint length = steps.back(), count = uint(steps.size());
    cycle.done = length ? value / length : 0;
    // A last step of 0 would divide by zero, so the value is then kept whole and no bar counts as
    // done.
    cycle.value = length ? value % length : value;
    cycle.reached = uint(std::ranges::count_if(steps, [&](uint step) { return cycle.value >= step; }));
    cycle.claimed = claimed % count;
    if (claimed < cycle.reached + count * cycle.done) cycle.due = int(cycle.claimed);

    const float part = 1.f / float(count);
    // The bar stays full while chests of a finished round are unclaimed. Otherwise each step takes
    // an equal part of it, however far apart the goals lie.
    cycle.fill = claimed / count < cycle.done ? 1 : part * float(cycle.reached);
    // With all steps reached there is no next goal, and steps[cycle.reached] below would read past
    // the end.
    if (cycle.fill >= 1 || cycle.reached >= count) return cycle;
    const uint from = cycle.reached ? steps[cycle.reached - 1] : 0;
    // Adds the way from the last reached goal to the next. With steps 2, 5, 7 and value 3 the fill
    // is 1/3 for the first step plus a third of 1/3, about 0.44.
    cycle.fill += part * float(cycle.value - from) / float(steps[cycle.reached] - from);
    return cycle;
}
Cycle GetLoginChests(const Account& account) {
    return GetCycle(Welfare().arrContinueLoginLevelStep, account.GetPlayerData()->uContinueLoginDays,
        account.GetPlayerData()->uContinueLoginDayRewardStep);
}
Cycle GetGhostChests(const Account& account) {
    return GetCycle(Tables().GetGameConfig().arrGhostChestStepRewardScores, account.GetPlayerData()->uGhostChestScores,
        account.GetPlayerData()->uGhostChestGetRewardStep);
}
Cycle GetShareChests(const Account& account) {
    return GetCycle(Tables().GetGameConfig().arrSharedRewardStep, account.GetPlayerData()->uSharedTimes,
        account.GetPlayerData()->uSharedRewardStep);
}

// After the last chest claimed lies outside the list, and the answer is false.
bool IsDiceChestDue(uint rounds, uint claimed) {
    return Has(Welfare().vecDiceLoopStep, claimed) && rounds >= Welfare().vecDiceLoopStep[claimed];
}

// Takes the amount of the first diamond entry and doesn't add up later ones. A missing table gives
// 0, as does one without diamonds.
uint GetDiamonds(uint idDropTable) {
    const auto drops = Tables().GetDropTableData(idDropTable);
    for (int i = 0; drops && i < int(drops->arrMixID.size()); ++i)
        if (drops->GetViewItemIdByIndex(i) == eMoneyDiamond) return drops->GetViewItemOverlayByIndex(i, false);
    return 0;
}

// The taken bit is looked at before the goal, so a gift once fetched stays Taken even if the goals
// in the config change.
Gift GetFirstThanks(const _stPlayerData& data, uint step) {
    const auto& goals = Tables().GetMarketConfig().vecFirstIAPValue;
    if (IsSet(data.uGiftBoxBuyFlag, At(FIRST_THANKS, step))) return Gift::Taken;
    return Has(goals, step) && data.uTotalIAP >= goals[step] ? Gift::Due : Gift::Closed;
}
// The number is added to the type of the small box, so the type for 1 must follow it directly in
// the enum. GetDayThanks relies on the same order of its flags.
Row<const GiftBoxData> GetDayThanksBox(uint which, const ServerClock& day) {
    return Tables().GetGiftBoxByTypeAndWeekdayLimit(eGiftBoxPerdayFirstIAPSmall + which, day.GetWeekDay());
}
Gift GetDayThanks(const _stPlayerData& data, uint which, const ServerClock& day) {
    const auto box = GetDayThanksBox(which, day);
    if (IsSet(data.uMyFlag, eMRMPerdayFirstSmallIAPGiftboxGetFlag + which)) return Gift::Taken;
    // Without a box for this weekday the gift is Closed rather than Due.
    return box && data.uTodayIAPDiamond >= box->uPerdayGiftboxLimitDiamond ? Gift::Due : Gift::Closed;
}

// Makes sense only for a box with a real purchase time; GetFreeBox sorts out the marks 0 and NONE
// before it asks.
uint GetPriceBackTime(const _stPlayerData& data, const GiftBoxData& box) {
    return At(data.arrZeroGiftboxBuyTime, box.idxZeroGiftbox) + box.uZeroGiftboxNeedDays * Calendar::Day;
}
// One field holds the whole state: 0 is not bought, NONE is paid back, and anything else is the
// time of purchase. The price is due from the very second that GetPriceBackTime names.
FreeBox GetFreeBox(const _stPlayerData& data, const GiftBoxData& box, uint now) {
    const uint bought = At(data.arrZeroGiftboxBuyTime, box.idxZeroGiftbox);
    if (!bought) return FreeBox::ForSale;
    if (bought == NONE) return FreeBox::Returned;
    return now < GetPriceBackTime(data, box) ? FreeBox::Waiting : FreeBox::Due;
}

// The second of expiry itself still counts.
bool HasMonthCard(const Account& account, uint now) { return account.GetPlayerData()->uMonthCardExpireTime >= now; }

uint GetSupplyBox(uint step) {
    const auto& boxes = Tables().GetGameConfig().vecCampaignSupplyRewardUnlockMarketFlag;
    return Has(boxes, step) ? boxes[step] : 0;
}
// A step that wants no box counts as Held, so it asks for nothing. Unknown means that an id is
// configured but the box table has no such row.
SupplyCard LookAtSupplyCard(const Account& account, uint step, uint now) {
    if (!GetSupplyBox(step)) return SupplyCard::Held;
    const auto box = Tables().GetGiftBox(GetSupplyBox(step));
    if (box && box->eType == eGiftBoxMonthCard) return HasMonthCard(account, now) ? SupplyCard::Held : SupplyCard::Missing;
    // Unlike the month card this one is not compared with now: a time other than 0 is enough.
    if (box && box->eType == eGiftBoxSuperCard) return account.GetPlayerData()->uSuperCardTime ? SupplyCard::Held : SupplyCard::Missing;
    return box ? SupplyCard::Other : SupplyCard::Unknown;
}

// The price stays 0 while free shakes are left, and boxAt keeps its highest value when no further
// box exists.
LuckTree GetLuckTree(const Account& account, uint now) {
    const uint shakes = account.GetPlayerData()->usTodayLuckTreeTime;
    const auto vip = account.GetVipData();
    LuckTree tree{HasMonthCard(account, now) ? Welfare().uLuckTreeFreeTimesPerdayMonthCard : Welfare().uLuckTreeFreeTimesPerdayNormal,
        Welfare().uLuckTreePerdayTimesLimit + (vip ? vip->uLuckTreeAddTimes : 0)};
    const uint boxes = account.GetPlayerData()->ucLuckyTreeTodayRewardGetStep;
    // The drop tables of the boxes have consecutive ids, so the count of boxes taken today leads
    // to the next. With 10 shakes a box and 2 taken, the next comes at 30.
    if (Tables().GetDropTableData(Welfare().idLuckTreeGiftboxDroptableBegin + boxes))
        tree.boxAt = Welfare().uLuckTreeGiftboxLoopTimes * (boxes + 1);
    if (shakes < tree.free) return tree;
    // The number of the next paid shake, from 1. With 3 free and 5 done it is the third.
    const uint paid = shakes - tree.free + 1;
    // The division comes first and drops the rest, so the surcharge grows in jumps. At 10
    // diamonds, a step of 2 and 5 more per step, the third paid shake costs 30 + 1 * 5 = 35.
    tree.price = paid * Welfare().uLuckTreeCostDiamonds +
                 (Welfare().uLuckTreeTimesStep ? paid / Welfare().uLuckTreeTimesStep * Welfare().uLuckTreeStepAddDiamonds : 0);
    return tree;
}

uint GetLoginGift(const Account& account, uint day) {
    constexpr uint bands = 11;  // of map levels
    // A step of 0 in the config would divide by zero below.
    const uint step = Welfare().uLoginRewardLevelStep ? Welfare().uLoginRewardLevelStep : 100;
    // Each band of levels owns 100 ids, of which 31 are used. With a step of 100, level 250 and
    // day 33 this is the begin + 200 + 2; from level 1100 on the bands start over at 0.
    return Welfare().idLoginRewardBegin + GetMapLevelReached(*account.GetPlayerData()) / step % bands * 100 + day % LOGIN_GIFTS;
}

// The repeat needs one gift taken, a super card and the flag. While it is open the next gift is
// held back, so the two questions are never both answered with yes.
bool IsLoginGiftDue(const _stPlayerData& data, bool isAgain) {
    const bool isTwice = data.uLoginDayRewardStep && data.uSuperCardTime && IsSet(data.uMyFlag, eSignInAgainFlag);
    return isAgain ? isTwice : !isTwice && data.uLoginDayRewardStep < data.uLoginDays;
}

// Time is tested before the counter, so a step whose time has not come is Closed even if the
// counter has passed it.
Gift GetOnlineGift(const _stPlayerData& data, uint step, uint seconds) {
    if (!Has(Welfare().arrOnlineTime, step) || seconds < Welfare().arrOnlineTime[step]) return Gift::Closed;
    return step < data.ucTodayOnlineRewardStep ? Gift::Taken : Gift::Due;
}

DayGifts GetDayGifts(uint now, uint born) {
    // Counts day boundaries and not spans of 24 hours: opened an hour before the boundary, the
    // server is at day 1 an hour after it. born must not lie on a later day than now, as the
    // difference is unsigned.
    const uint days = now / Calendar::Day - born / Calendar::Day;
    return {days % 7,
        days < Welfare().uPerdayLoginRewardServerKeepDay ? Welfare().arrPerdayLoginServerReward : Welfare().arrPerdayLoginNormalReward};
}

// Row 0 is open to everybody, row 1 needs the super card and row 2 a purchase today. Each has its
// own bit for having been fetched.
bool IsDayGiftOpen(const Account& account, uint row) {
    const _stPlayerData& data = *account.GetPlayerData();
    const bool isOpen[] = {true, data.uSuperCardTime != 0, data.uTodayIAPValue != 0};
    return At(isOpen, row) && !IsSet(data.ucPerdayLoginGetRewardFlag, row);
}

// Progress runs on over the rounds while claimed counts within one, so the goals are raised by the
// rounds before. With goals 7, 14, 30 and round 1 they become 37, 44, 60.
Fund GetFund(const Account& account, uint giftBoxType) {
    const _stPlayerData& data = *account.GetPlayerData();
    Fund fund{.isOwned = IsSet(data.uGiftBoxBuyFlag, giftBoxType)};
    uint round = 0;
    // The goals are copied because they are raised below; the rewards remain a view of the
    // config's own list.
    const auto set = [&](uint value, uint claimed, uint times, const auto& goals, const auto& rewards) {
        fund.value = value, fund.claimed = claimed, round = times, fund.rewards = rewards;
        fund.goals.assign(goals.begin(), goals.end());
    };
    // Another type leaves the goals empty, and then neither IsDue nor IsDone holds.
    switch (giftBoxType) {
    case eGiftBoxFundLoginDay:
        set(data.uLoginDays, data.ucFundLoginDayRewardStep, data.ucLoginFundLoopIndex, Welfare().arrLoginFundGetLoginDay,
            Welfare().arrLoginFundDroptableID);
        break;
    case eGiftBoxFund:
        set(GetMapLevelReached(data), data.ucFundMapRewardStep, data.ucMapFundLoopIndex, Welfare().arrMapFundGetMapLev,
            Welfare().arrMapFundDroptableID);
        break;
    case eGiftBoxFundPet:
        set(data.arrRouletteTimes[eRouletteTypeCardUP] + data.arrRouletteTimes[eRouletteTypeCard], data.ucFundPetRewardStep,
            data.ucPetFundLoopIndex, Tables().GetMarketConfig().vecPetFundStepTimesNeed, Tables().GetMarketConfig().vecPetFundStepReward);
    }
    fund.before = fund.goals.empty() ? 0 : round * fund.goals.back();
    for (uint& goal : fund.goals) goal += fund.before;
    return fund;
}

uint GetDayScore(const Account& account) {
    uint score = 0;
    // Begins behind eMTKillBoss, so that type never adds to the score.
    for (uint type = eMTKillBoss + 1; type < eMissionTypeMax; type++)
        if (const auto row = Tables().GetTodayMissionData(type))
            score += std::min<uint>(account.GetPlayerData()->arrDayMissionData[type], row->uTagData) * row->uDayMissionScore;
    return score;
}

bool IsDayChestDue(const Account& account) {
    const auto& steps = Tables().GetGameConfig().arrDayMissionScoreStep;
    const uint next = account.GetPlayerData()->ucDayMissionStep;
    return Has(steps, next) && GetDayScore(account) >= steps[next];
}

// One level answers for all steps up to it, so several of them can be due at once.
Gift GetRedSetGift(const Account& account, uint step) {
    if (IsSet(account.GetPlayerData()->uGodEquipmentRewardMask, step)) return Gift::Taken;
    return account.GetGodeEquipmentLevel(eMETRed) >= step ? Gift::Due : Gift::Closed;
}

bool IsAchievementDue(const Account& account, uint type) {
    const auto row = Tables().GetAchievementData(type);
    const uint step = account.GetPlayerData()->arrAchievementStep[type], value = account.GetPlayerData()->arrAchievementData[type];
    if (!row || !Has(row->arrData1, step)) return false;
    // A value of 0 means no rank yet and must not pass as better than the first. For a goal of
    // 100, rank 80 is due and 0 is not.
    return type == eATPVPRankBest ? value && value <= row->arrData1[step] : value >= row->arrData1[step];  // the first rank is the best
}

// The age of the role counts beside the clock, so two accounts can get different rows at the same
// moment.
Row<const SpecialActivityData> GetActivity(const Account& account, uint type, const ServerClock& clock) {
    return Tables().GetSpecialActivityConfig().GetSpecialActivityData(type, clock.GetServerDays(),
        clock.GetDaysSince(account.GetPlayerData()->uRoleCreateTime), clock.GetWeekDay(), false, clock.GetOpenWeeks());
}

// Fills just one of the three fields: a free blessing goes before a ticket, and a ticket before
// diamonds. Without a VIP row there are no free ones.
Blessing GetBlessing(const Account& account, const RouletteData& wheel) {
    const auto vip = account.GetVipData();
    if (vip && account.GetPlayerData()->usTodayBlessTimes < vip->uFreeBlessTime) return {.isFree = true};
    if (account.GetBackpack().QueryItemAmount(wheel.idTicket)) return {.idLot = wheel.idTicket};
    return {.diamonds = wheel.uConsumeDiamond};
}
Row<const RouletteData> GetBlessWheel(const Account& account, const ServerClock& clock) {
    constexpr uint everyDay = 7;
    const auto activity = GetActivity(account, eSUATBless, clock);
    if (!activity) return nullptr;
    // An activity with flag 1 uses the wheel stored under day 7, whatever the weekday.
    const uint day = activity->uNewServerOrNewPlayerFlag == 1 ? everyDay : clock.GetWeekDay();
    return Tables().GetRouletteData(eRouletteTypeBless, account.GetPlayerData()->uLevel, day);
}

uint GetActivityValue(const Account& account, uint type) {
    const _stPlayerData& data = *account.GetPlayerData();
    if (type == eSUATLevel) return data.uLevel;
    if (type == eSUATMapLevel) return GetMapLevelReached(data);
    if (type < eSUATPetStar3Amount || type > eSUATPetStar7Amount) return data.arrSpecialActivity[type];
    // Turns the type into a number of stars, 3 for the first of them; this needs the types from 3
    // to 7 stars to be consecutive.
    return account.QueryPetAmountByStarUp(type - eSUATPetStar3Amount + 3);
}

Gift GetActivityStep(const _stPlayerData& data, const SpecialActivityData& activity, uint step, uint value) {
    if (IsSet(data.arrSpecialActivityRewardGetMask[activity.uActivityType], step)) return Gift::Taken;
    // For eSUATContinueIAP the goal is the place itself counted from 1, so step 2 needs a value of
    // 3, and the row's conditions are not read.
    const uint goal = activity.uActivityType == eSUATContinueIAP ? step + 1 : At(activity.arrStepConditionData, step);  // a chest a day
    return value >= goal ? Gift::Due : Gift::Closed;
}

// Measures today's diamonds alone and keeps its bits in a mask apart from the one GetActivityStep
// reads.
Gift GetPurchaseStep(const _stPlayerData& data, uint step) {
    if (IsSet(data.ucContinuePerdayIAPRewardGetMask, step)) return Gift::Taken;
    const uint goal = At(Tables().GetSpecialActivityConfig().arrContinueIAPPerdayLimitCondition, step);
    return data.uTodayIAPDiamond >= goal ? Gift::Due : Gift::Closed;
}

}
