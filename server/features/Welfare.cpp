// Gifts of the day: logins, time online, luck tree, dice, funds, the pass.
#include "net/actions/Welfare.h"
#include "actors/Claims.h"
#include "actors/Pass.h"
#include "actors/Trades.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/MapLevelData.h"
#include "data/MarketConfig.h"
#include "data/WelfareConfig.h"
#include "data/eLockType.h"
#include "net/actions/Gear.h"
#include "net/actions/Market.h"
#include "net/actions/Social.h"
#include "net/eMoneyType.h"
#include "net/eMyRoleMask.h"
#include "server/Loot.h"
#include "server/Mail.h"

namespace game {

// Most handlers follow one path: read how far the player has come, require that the next gift is
// due, and send it together with the raised progress where the answer needs it. What was due but
// not fetched goes out by letter: OnNewDay does this for the gifts of the day, the cards and the
// streak, OnTick for a pass season that has ended. These two have to send the letters while the
// old progress still stands, because that is what tells them what is owed.
static const WelfareConfig& Config() { return Tables().GetWelfareConfig(); }

// Logins

static void OnLoginDay(Session& session, const MSG_INFO_ACTION& request) {
    const _stPlayerData& player = session.Player();
    const uint step = player.uLoginDayRewardStep;
    const bool isAgain = request.uData1;
    session.RequireOpen(eLTWelfare);
    Require(IsLoginGiftDue(player, isAgain));
    // Taking it again means the gift before the present step, and leaves the step alone. At step 3
    // the first taking gives gift 3 and leads to 4; taking it again then gives gift 3 once more
    // and stays at 4.
    session.SendReward(actionGetLoginReward, Draw(session.Player(), GetLoginGift(session.Hero(), step - isAgain)), 0,
        {.idRole = isAgain, .uData2 = player.uLoginDays, .uData3 = step + !isAgain});
}

static void OnLoginChest(Session& session, const MSG_INFO_ACTION&) {
    // Below zero means that no chest is due; otherwise it is the chest's distance from the first
    // table, so it must be checked before it is made unsigned.
    const int due = GetLoginChests(session.Hero()).due;
    session.RequireOpen(eLTWelfare);
    Require(due >= 0);
    session.SendReward(actionGetContinueLoginReward, Draw(session.Player(), Config().idContinueRewardBegin + uint(due)), 0,
        {.uData2 = session.Player().uContinueLoginDays, .uData3 = session.Player().uContinueLoginDayRewardStep + 1});
}

static uint DayGift(const Session& session, uint row, uint now) {
    // The gift depends on the moment that is passed in. A claim passes the present, while KeepPaid
    // passes the time he was last here, to get the gift of that day.
    const DayGifts gifts = GetDayGifts(now, session.server.world.born);
    return At(gifts.first, row) + gifts.today;
}
static void OnDayGift(Session& session, const MSG_INFO_ACTION& request) {
    const uint row = request.uData1;
    session.RequireOpen(eLTWelfare);
    Require(IsDayGiftOpen(session.Hero(), row));
    // The whole mask is sent with this row's bit added, so the rows can be fetched in any order.
    session.SendReward(actionGetPerdayLoginReward, Draw(session.Player(), DayGift(session, row, session.server.Now())), 0,
        {.idRole = row, .uData2 = session.Player().ucPerdayLoginGetRewardFlag | Bit(row)});
}

static void OnOnline(Session& session, const MSG_INFO_ACTION&) {
    constexpr uint early = 5;  // the clocks differ a little
    const uint step = session.Player().ucTodayOnlineRewardStep;
    session.RequireOpen(eLTWelfare);
    // With the allowance, a gift due after 600 seconds is given from 595 on.
    Require(GetOnlineGift(session.Player(), step, session.Player().uTodayOnlineTime + early) == Gift::Due);
    session.SendReward(actionOnlineReward, Draw(session.Player(), Config().idOnlineRewardDroptableBegin + step));
}

// Luck tree

static void OnShake(Session& session, const MSG_INFO_ACTION& request) {
    const _stPlayerData& player = session.Player();
    const LuckTree tree = GetLuckTree(session.Hero(), session.server.Now());
    const auto map = Tables().GetMapLevelData(player.uMapLevel);
    const auto& minutes = Config().vecLuckTreeRewardCoin;
    session.RequireOpen(eLTWelfare);
    // An empty list would make size minus one wrap round to a huge index in the draw below.
    Require(map && !minutes.empty());
    Require(player.usTodayLuckTreeTime < tree.most, NO_TIMES);
    // The client's view of what is free may be out of date, and this keeps him from paying for a
    // shake he took to be free.
    Require(!request.uData1 || !tree.price);  // he meant a free one
    session.RequireDiamonds(tree.price);
    // The list holds minutes, not coins: a drawn 30 on a map that yields 200 a minute gives 6000.
    // Income is that of the present map.
    const uint coins = minutes[Between(0, uint(minutes.size()) - 1)] * map->uCoinPerMin;
    session.Answer({actionLuckTree, 0, coins, player.usTodayLuckTreeTime + 1u, player.uDiamonds - tree.price});
}

static void OnTreeBox(Session& session, const MSG_INFO_ACTION&) {
    const uint got = session.Player().ucLuckyTreeTodayRewardGetStep;
    session.RequireOpen(eLTWelfare);
    // boxAt is the number of shakes that the next box asks for, so boxes come one at a time and in
    // order.
    Require(session.Player().usTodayLuckTreeTime >= GetLuckTree(session.Hero(), session.server.Now()).boxAt);
    session.SendReward(actionLuckTreeGetGiftboxReward, Draw(session.Player(), Config().idLuckTreeGiftboxDroptableBegin + got), 0,
        {.uData2 = got + 1});
}

// Dice

static void OnRoll(Session& session, const MSG_INFO_ACTION&) {
    const _stPlayerData& player = session.Player();
    // With dice in hand the roll is free; without any it costs diamonds. The square is counted
    // from where he stands and may lie past the end of the board.
    const uint price = player.usDice ? 0 : Config().uDiceDiamond, roll = Between(1, 6), square = player.ucDiceStep + roll;
    session.RequireOpen(eLTWelfare);
    session.RequireDiamonds(price);
    // Told first, or what he wins of them would not show.
    if (price) session.Answer({actionDiamondBuyItem, 0, NONE, 0, player.uDiamonds - price});

    Records<_stEquipItem> won;
    const uint boards = uint(Config().vecDiceReward.size()) / WelfareConfig::DiceSquares;
    // All boards lie one behind another in a single list. If a board had 20 squares, square 5 in
    // the second round would be entry 25. Rounds beyond the last board stay on that one, and the
    // inner maximum keeps an empty list from wrapping below zero.
    const uint place = std::min<uint>(player.ucDiceLoopTimes, std::max(boards, 1u) - 1) * WelfareConfig::DiceSquares + square;
    // A roll that reaches or passes the end of the board wins nothing from a square.
    if (square < WelfareConfig::DiceSquares && Has(Config().vecDiceReward, place))
        won.push_back(MakeItem(session.Player(), Config().vecDiceReward[place], At(Config().vecDiceRewardAmount, place)));
    const uint diamonds = !won.empty() && won[0]->idData == eMoneyDiamond ? won[0]->GetOverlayNum() : 0;
    // The sum of diamonds includes those just won. It reads the player through a reference, thus
    // after the answer about the price and not from before it. A roll without a price costs a die
    // instead.
    session.SendReward(actionDiceGo, std::move(won), 0,
        {.idRole = roll, .uData2 = price != 0, .uData3 = Limit<uint>(uint64_t(player.uDiamonds) + diamonds)}, {.dice = !price});
}

static void OnDiceChest(Session& session, const MSG_INFO_ACTION&) {
    const uint got = session.Player().ucDiceLoopRewardStep;
    session.RequireOpen(eLTWelfare);
    // Chests come in order: the count of those already fetched names the next one and also its
    // entry in the table.
    Require(IsDiceChestDue(session.Player().ucDiceLoopTimes, got));
    session.SendReward(actionDiceLoopRewardGet, Draw(session.Player(), At(Config().vecDiceLoopRewardDroptable, got)));
}

// Funds and the pass

static void OnFund(Session& session, const MSG_INFO_ACTION& request) {
    const Fund fund = GetFund(session.Hero(), request.uData1);
    Require(fund.IsDue(fund.claimed));
    // The steps already claimed are the index of the next reward. IsDue was asked for that same
    // step, so one request brings one step, and never one further on.
    session.SendReward(actionIAPGiftBoxFund, Draw(session.Player(), fund.rewards[fund.claimed]), 0, {.idRole = request.uData1});
}

static void OnFundAgain(Session& session, const MSG_INFO_ACTION& request) {
    const Fund fund = GetFund(session.Hero(), request.uData1);
    // A fund can start again only once it is done, or the steps still open would be lost.
    Require(fund.IsDone());
    session.Answer({actionIAPFundReset, request.uData1});
}

static void OnPass(Session& session, const MSG_INFO_ACTION& request) {
    const bool isPaid = request.uData1;
    const uint step = request.uData2, idReward = At(GetPassRewards(isPaid), step);
    // The free and the paid row are asked for separately, so the same step can be due in one and
    // not in the other.
    Require(GetPassStep(session.Player(), step, isPaid) == Gift::Due);
    session.SendReward(actionPasscardGet, Draw(session.Player(), idReward), 0, {.idRole = isPaid, .uData2 = step});
}

static void OnPassScore(Session& session, const MSG_INFO_ACTION& request) {
    const Price price = GetPrice(eMoneyPasscardScore, 0, session.Player(), request.uData1);
    Require(price.unit && request.uData1 && request.uData1 <= price.most);
    // Points are sold only in the part of a season that GetPassSeason allows, however many
    // diamonds he has.
    Require(GetPassSeason(session.Player(), session.server.Now()).isScoreSold);
    session.RequireDiamonds(uint(price.total));
    session.Answer({actionPasscardBuySocre, request.uData1, session.Player().uDiamonds - uint(price.total)});
}

static void OnFreePack(Session& session, const MSG_INFO_ACTION& request) {
    const uint idReward = At(Tables().GetMarketConfig().arrPerdayFreeGiftboxDroptable, request.uData1);
    // One bit for each pack, so each can be had once while the mask stands.
    Require(!IsSet(session.Player().uPerdayFreeGiftMask, request.uData1));
    session.SendReward(actionGetFreePerdayGiftbox, Draw(session.Player(), idReward), 0, {.idRole = request.uData1});
}

static void OnTick(Session& session) {
    const uint season = GetPassSeason(session.Player(), session.server.Now()).number;
    // The record keeps the season in one byte. Without the cast, season 260 would never equal its
    // stored 4, and each tick would start the season again.
    if (session.Player().ucPasscardLoop == uint8_t(season)) return;
    // Both rows are gone through before the new season is told, because GetPassStep judges by the
    // points and claims of the one that ended.
    for (const bool isPaid : {false, true})
        for (uint step = 0; step < GetPassRewards(isPaid).size(); ++step)
            if (GetPassStep(session.Player(), step, isPaid) == Gift::Due)
                SendMail(session.server, *session.role, eMailUnclaimed, GetPassRewards(isPaid)[step]);
    session.Answer({actionPasscardNewLoop, season});
}

// What the Super Card, a gift of the server, shakes and dice have opened isn't lost with the day.
static void KeepPaid(Session& session) {
    constexpr uint forCard = 1, forGift = 2;
    _stPlayerData& player = session.Player();
    const auto keep = [&](uint idDropTable) { SendMail(session.server, *session.role, eMailUnclaimed, idDropTable); };
    // These are the rows that were earned or given beforehand; the other rows are not sent on.
    for (const uint row : {forCard, forGift})
        if (IsDayGiftOpen(session.Hero(), row)) keep(DayGift(session, row, player.uLastOnlineTime));
    // The counter is the player's own, and boxAt is worked out afresh from it at each pass.
    // Raising it is what ends the loop, and it also marks the boxes as fetched.
    for (uint8_t& got = player.ucLuckyTreeTodayRewardGetStep;
        player.usTodayLuckTreeTime >= GetLuckTree(session.Hero(), session.server.Now()).boxAt; ++got)
        keep(Config().idLuckTreeGiftboxDroptableBegin + got);
    // The same with the dice: each chest sent raises the count that IsDiceChestDue looks at.
    for (uint8_t& got = player.ucDiceLoopRewardStep; IsDiceChestDue(player.ucDiceLoopTimes, got); ++got)
        keep(At(Config().vecDiceLoopRewardDroptable, got));
}

// The gifts of the two cards, for each midnight since he was here, as far back as a letter stays.
static void SendCardGifts(Session& session, uint last, uint today) {
    constexpr uint most = _stMailInfo::LIFE / Calendar::Day;
    const auto send = [&](eMailType type, eGiftBoxType card) {
        if (const auto box = Tables().GetGiftBoxByType(card)) SendMail(session.server, *session.role, type, box->idVipKeepDropTable);
    };
    // Begins with the day after the last visit and takes in today: from 100 to 103 he gets letters
    // for 101, 102 and 103. If letters stayed 30 days, someone back on day 200 after day 100 would
    // start at 171.
    for (uint day = std::max(last, today - most) + 1; day <= today; ++day) {
        // The month card is checked for each day by itself, since it may have run out while he was
        // away. The Super Card needs only to be set.
        if (HasMonthCard(session.Hero(), Calendar::BeginOf(day))) send(eMailMonthCard, eGiftBoxMonthCard);
        if (session.Player().uSuperCardTime) send(eMailSuperCard, eGiftBoxSuperCard);
    }
}

// A streak that is over takes its chests with it.
static void SendStreakChests(Session& session) {
    constexpr uint most = 500;  // of years; a damaged record may tell of millions
    // The step is raised after each letter, so the next look finds the chest behind it, until none
    // is due or the limit is reached.
    for (uint sent = 0; sent < most && GetLoginChests(session.Hero()).due >= 0; ++sent, ++session.Player().uContinueLoginDayRewardStep)
        SendMail(session.server, *session.role, eMailUnclaimed, Config().idContinueRewardBegin + uint(GetLoginChests(session.Hero()).due));
}

static void OnNewDay(Session& session, bool) {
    // Needs uLastOnlineTime to hold the visit before this day. If it were already set to now, both
    // days would be equal and no card gifts would be sent.
    const uint today = Calendar::DayOf(session.server.Now()), last = Calendar::DayOf(session.Player().uLastOnlineTime);
    KeepPaid(session);
    SendCardGifts(session, last, today);
    // A day has to be missed altogether: last 100 and today 101 keeps the streak, today 102 ends
    // it. Whoever is playing over midnight has missed none.
    if (!session.isPlaying && last + 1 < today) SendStreakChests(session);
}

static const Feature welfare{{
    .actions = {{actionGetLoginReward, OnLoginDay}, {actionGetContinueLoginReward, OnLoginChest}, {actionGetPerdayLoginReward, OnDayGift},
        {actionOnlineReward, OnOnline}, {actionLuckTree, OnShake}, {actionLuckTreeGetGiftboxReward, OnTreeBox}, {actionDiceGo, OnRoll},
        {actionDiceLoopRewardGet, OnDiceChest}, {actionIAPGiftBoxFund, OnFund}, {actionIAPFundReset, OnFundAgain},
        {actionPasscardGet, OnPass}, {actionPasscardBuySocre, OnPassScore}, {actionGetFreePerdayGiftbox, OnFreePack}},
    .newDay = OnNewDay,
    .tick = OnTick,
}};

}
