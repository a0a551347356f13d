/*
 * Defines what each kind of common tip says, which buttons it has, what confirming does and
 * whether the offer still stands. Of looks a kind up in one table, whose entries are mostly small
 * functions that take the tip and read their numbers from uData, uData2 and msg. Prices and counts
 * are not carried in the tip but worked out from the hero and the tables when text or action is
 * asked for. Text and action share helpers such as TicketOf and GoodsCount, so both follow the
 * same rules.
 */
#include "CommonTipKinds.h"
#include "Hero.h"
#include "Managers.h"
#include "actors/Challenges.h"
#include "actors/Duels.h"
#include "actors/PetRules.h"
#include "actors/Trades.h"
#include "app/ChannelInterface.h"
#include "app/Number.h"
#include "data/BossConfig.h"
#include "data/GameConfig.h"
#include "data/Pages.h"
#include "data/PetConfig.h"
#include "data/ShopData.h"
#include "data/WelfareConfig.h"
#include "guiManager.h"
#include "guiReconnect.h"
#include "net/ServerClock.h"
#include "net/actions/Challenges.h"
#include "net/actions/Duels.h"
#include "net/actions/Gear.h"
#include "net/actions/Market.h"
#include "net/actions/Pets.h"
#include "net/actions/Road.h"
#include "net/eMoneyType.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

namespace game {

using Tip = const CommonTip&;

// The text id is a template argument, so each instance takes nothing but the tip and can stand in
// the table like the functions written by hand.
template <uint idText> static std::string Text(Tip) { return guiManager::GetGameText(idText); }
static Row<const VipData> Vip() { return Mine().GetVipData(); }
static void Quit(Tip) { Application::Quit(); }
static void SignInAnew(Tip) { ChannelInterface::Instance()->SignInAnew(); }

// Which is open.
template <eUIGameWndType window, int page> static void ShowPageOf(Tip) { guiManager::GetWnd(window)->ShowPage(page, 0, 0); }
template <uint action> static void Request(Tip) { Server().Request_Action(action); }
// For actions that need the number the tip was opened with; Request above sends the bare action.
template <uint action> static void RequestWithData(Tip tip) { Server().Request_Action(action, tip.uData); }

// Makes an item for display with the amount on it; nothing is added to a bag.
static Shared<Item> ItemOf(uint id, uint amount) {
    const auto item = Item::New(id);
    item->SetOverlayNum(Limit(amount));
    return item;
}

// One more fight in the arena or on the ladder
static DuelTicket TicketOf(Tip tip) { return GetDuelTicket(*Me(), tip.kind == eCommonTipWPVPBuyTickets); }
// The text gets the price, the tickets bought so far and the most that can be bought, in this
// order.
template <uint idText> static std::string TicketText(Tip tip) {
    const DuelTicket ticket = TicketOf(tip);
    return guiManager::GetGameText(idText, ticket.price, ticket.bought, ticket.most);
}
// The ticket is looked up again on confirming, since price and count may have changed while the
// tip was open. The limit comes first: a player who has bought the most gets that tip and is not
// sent to buy diamonds.
template <uint action> static void BuyTicket(Tip tip) {
    const DuelTicket ticket = TicketOf(tip);
    if (ticket.bought >= ticket.most) guiManager::ShowTip(Red, guiManager::GetGameText(172));
    else if (Me()->uDiamonds < ticket.price) guiManager::OnNeedMoreMoney(eMoneyDiamond);
    else Server().Request_Action(action);
}

// Writs for the bosses of the moor
static Shared<Item> Writ(Tip) { return Item::New(Tables().GetBossConfig().idTimeTicketItem); }
// Gives an empty text if the item has no data, because name and effect are read from it.
static std::string WritText(Tip tip) {
    const Shared<Item> writ = Writ(tip);
    if (!writ->GetItemData()) return {};
    // Without a VIP row the limit is 0. The comparison below keeps the unsigned difference from
    // wrapping: a limit of 5 with 7 bought leaves 0.
    const uint most = Vip() ? Vip()->uMoorBossBuyLimit : 0, bought = Me()->uMoorBossTicketsTodayBuyTimes;
    return guiManager::GetGameText(202, writ->GetItemData()->gtName.GetText(), writ->GetItemData()->uEffectData0,
        most > bought ? most - bought : 0);
}

// Goods of the shops with changing offers
static uint GoodsCount(const ShopData& goods) { return Me() ? GetBatch(goods, *Me()) : 1; }
// Goods that are no longer in the table give no item, and the other functions for goods check for
// the missing row in the same way.
static Shared<Item> Goods(Tip tip) {
    const auto goods = Tables().GetShopData(tip.uData);
    return goods ? ItemOf(goods->idItem, GoodsCount(*goods)) : nullptr;
}
// The weekday comes from the server's clock, so the device's own date does not decide what is on
// offer.
static bool IsOffered(Tip tip) {
    const auto goods = Tables().GetShopData(tip.uData);
    return goods && IsOnOffer(*goods, *Me(), GoodsCount(*goods), ServerClock::Instance().GetWeekDay());
}
static std::string GoodsText(Tip tip) {
    const auto goods = Tables().GetShopData(tip.uData);
    if (!goods || !Me()) return {};
    const uint count = GoodsCount(*goods);
    // The price is the total for the whole batch, with the icon of the currency chosen by the
    // price type.
    return guiManager::GetGameText(205,
        Format(goods->uPriceType ? "<sprite=1>{0}" : "<sprite=0>{0}", {GetPrice(goods->idItem, goods->idShop, *Me(), count).total}), count);
}
// If the goods have left the table, confirming sends nothing.
static void BuyGoods(Tip tip) {
    if (const auto goods = Tables().GetShopData(tip.uData))
        Server().Request_Action(actionShopBuy, goods->eType, goods->idShop, GoodsCount(*goods));
}

// The gear is broken up before the page with the reward is opened. The second argument is a mask
// with one bit for each quality.
static void BreakUpAndGetIdleReward(Tip tip) {
    Hero()->EquipDecompose(0, 0b111);  // the lowest three qualities
    ShowPageOf<eUIFight, eFightGetIdleReward>(tip);
}

static void GoBackALevel(Tip) {
    Server().Request_Action(actionGotoLevelForReward);
    guiManager::HideWnd(eDlgLevelBoss);
}
// The tip carries the levels and the target it was opened with, and both are compared with what
// holds now. If it offered 3 levels back and the hero's power now gives 2, the offer no longer
// stands.
static bool IsWayBackOffered(Tip tip) {
    const GoBack back = GetGoBack(Me()->uMapLevel, Hero()->GetCurrentPower());
    return back.levels == tip.uData && back.target == tip.uData2;
}

// The product is formed in 64 bits and then limited to what a uint holds. With 32-bit numbers,
// 100000 pieces at 50000 would make 5000000000 and wrap round to a far smaller sum.
static std::string SaleText(Tip tip) {
    const auto item = Tables().GetItemData(tip.uData);
    return item ? guiManager::GetGameText(329, tip.uData2, Format("<sprite=1>{0}", {Limit<uint>(uint64_t(item->uSellMoney) * tip.uData2)}))
                : "";
}

// This price and the one in ResetText come from the configuration, so the text follows when the
// tables change.
static std::string DiceText(Tip) { return guiManager::GetGameText(203, Tables().GetWelfareConfig().uDiceDiamond); }
static std::string OpponentsText(Tip) { return Tables().GetGameTextByORG("是否刷新当前挑战？"); }
static std::string ResetText(Tip) { return guiManager::GetGameText(378, Tables().GetPetConfig().uResetPetCostDiamond); }
// A message in the tip takes the place of the fixed text. It is escaped because labels read markup
// such as the sprite tags used above, and the message should appear as plain text.
static std::string ReloginText(Tip tip) { return tip.msg.empty() ? Text<175>(tip) : Label::Escape(tip.msg); }  // signing in again failed
static std::string StoppedText(Tip tip) { return Text<189>(tip) + Label::Escape(tip.msg); }
// The message is added in brackets after the fixed text, and without one no empty brackets are
// left.
static std::string LinkText(Tip tip) { return guiManager::GetGameText(188) + (tip.msg.empty() ? "" : "[" + Label::Escape(tip.msg) + "]"); }
// On a China channel nothing is opened, which holds for the update address as well as for the
// market page.
static void OpenPage(const std::string& address) {
    if (!ChannelInterface::IsChinaChannel()) Application::OpenUrl(address);
}
// It comes from outside: no other program of the device.
static void OpenUpdate(Tip tip) {
    // Other schemes could start a program of the device, so an address without one of these two
    // beginnings is dropped silently.
    if (tip.msg.starts_with("https://") || tip.msg.starts_with("http://")) OpenPage(tip.msg);
}

// The table is built at the first call and lives until the program ends, so callers may keep the
// reference. The functions in it get the tip at each use and hold no state of their own.
const CommonTipKind& CommonTipKind::Of(eCommonTipType kind) {
    static const CommonTipKind message;  // the text as it came
    // Short entries list their values in the order of the fields: buttons, title, text, confirm,
    // the need for a hero, and the check that the offer stands. Longer ones name the fields, and
    // whatever is left out keeps its default. A new field in the middle of CommonTipKind would
    // shift the unnamed entries.
    static const std::map<eCommonTipType, CommonTipKind> kinds = {
        // Of the server
        {eCommonTip_actionLoginErrorPWD, {MustConfirm, 187, Text<174>, SignInAnew}},
        {eCommonTip_actionKickDisconnect, {Confirm, 187, Text<175>}},
        {eCommonTip_actionKickFeelTimeOver, {Confirm, 187, Text<176>}},
        {eCommonTip_actionKickOtherLogin, {Confirm, 187, Text<177>, Quit, NeedsNoHero}},
        {eCommonTip_actionKickErrorNetVersion, {Confirm, 187, Text<178>}},
        {eCommonTip_actionKickIPMoreConnect, {Confirm, 187, Text<179>}},
        {eCommonTip_actionKickWaitingMoment, {Confirm, 187, Text<180>}},
        {eCommonTip_actionAccountLock, {Confirm, 187, Text<182>}},
        {eCommonTip_actionServerUpdate, {Confirm, 187, [](Tip tip) { return guiManager::GetGameText(183, tip.uData); }}},
        {eCommonTip_actionServerMessageDlg, {Confirm}},
        {eCommonTip_actionServerMessageUrl, {Confirm, 187, Text<186>}},
        {eCommonTipBuyTrialTickets, {JustClose, 187, ReloginText}},

        // Of the way in
        {eCommonTipDisconnect, {MustConfirm, 193, Text<194>, [](Tip) { guiReconnect::Reconnect(); }}},
        {eCommonTipLoginServerServiceNotFound, {MustConfirm, 187, StoppedText, Quit, NeedsNoHero}},
        {eCommonTipLoginServerStopTime, {MustConfirm, 187, StoppedText, Quit, NeedsNoHero}},
        {eCommonTipLoginAccountPasswordError, {MustConfirm, 187, Text<190>, nullptr, ClosesWithoutHero}},
        {eCommonTipSocketConnectFailed, {MustConfirm, 187, LinkText, [](Tip) { Server().ConnectAgain(); }, ClosesWithoutHero}},
        {eCommonTipNewVersionUpdateNeed, {Confirm, 187, Text<178>, OpenUpdate, NeedsNoHero}},

        // Of the features
        {eCommonTipExtendPackage,
            {Confirm, 191,
                [](Tip tip) { return guiManager::GetGameText(192, tip.uData2, Tables().GetGameConfig().uEquipPackageExtendSizePerTime); }}},
        {eCommonTipPetMissionCancel,
            {Pair, 195, Text<196>, [](Tip tip) { Server().Request_Action(actionPetMissionCancel, 0, 0, 0, tip.uData); }, NeedsHero,
                [](Tip tip) { return GetErrand(Mine(), tip.uData, Now()) == Errand::Away; }}},
        {eCommonTipExitActivity, {Pair, 197, Text<198>, [](Tip) { GameActivityManager::Instance()->StopActivity(true, true); }, NeedsHero,
                                     [](Tip) { return GameMapManager::Instance()->IsInGameCopy(); }}},
        {eCommonTipPVPBuyTickets,
            {.buttons = Pair, .idTitle = 199, .text = TicketText<379>, .confirm = BuyTicket<actionPVPBuyTicket>, .costsDiamonds = true}},
        {eCommonTipWPVPBuyTickets,
            {.buttons = Pair, .idTitle = 199, .text = TicketText<200>, .confirm = BuyTicket<actionWPVPBuyTicket>, .costsDiamonds = true}},
        {eCommonTipExchangeMoorBossTickets,
            {.buttons = Pair, .idTitle = 201, .text = WritText, .confirm = Request<actionMoorBossGetTicket>, .item = Writ}},
        {eCommonTipDiceAuto,
            {.buttons = Pair, .text = DiceText, .confirm = ShowPageOf<eDlgWelfareInfo, eWelfareAutoDice>, .costsDiamonds = true}},
        {eCommonTipDiscountShopBuy,
            {.buttons = Pair, .idTitle = 204, .text = GoodsText, .confirm = BuyGoods, .stands = IsOffered, .item = Goods}},
        {eCommonTipConfirmSellItem, {.buttons = WarningPair,
                                        .text = SaleText,
                                        .confirm = [](Tip tip) { Server().Request_Action(actionItemSell, tip.uData, tip.uData2); },
                                        .stands = [](Tip tip) { return Mine().GetBackpack().QueryItemAmount(tip.uData) >= tip.uData2; },
                                        .item = [](Tip tip) { return ItemOf(tip.uData, tip.uData2); }}},
        {eCommonTipDecomposeAndGetIdleReward, {WarningPair, 187, Text<331>, BreakUpAndGetIdleReward}},
        {eCommonTipDecomposeAllLowPower, {WarningPair, 187, Text<332>, [](Tip) { Hero()->EquipDecompose(0, ~0u); }}},
        {eCommonTipSelectUnderworldType, {Pair, 187, Text<333>, RequestWithData<actionUnderworldSelectType>}},
        {eCommonTipGotoLev, {Pair, 187, [](Tip tip) { return guiManager::GetGameText(344, tip.uData2, GetGoBackReward(tip.uData)); },
                                GoBackALevel, NeedsHero, IsWayBackOffered}},
        {eCommonTipRate, {Pair, 187, Text<345>, [](Tip) { OpenPage(ChannelInterface::GetMarketUrl()); }}},
        {eCommonTipResetPet, {.buttons = Pair, .text = ResetText, .confirm = RequestWithData<actionResetPet>, .costsDiamonds = true}},
        {eCOmmonTipReflashUnderwordType,
            {.buttons = Pair,
                .text = OpponentsText,
                .confirm = [](Tip) { Server().Request_Action(actionUnderworldSelectType, Me()->ucUnderWorldTodayType, 1); },
                .stands = [](Tip) { return Me()->ucUnderWorldTodayType && Me()->ucUnderWorldTodayStep < UNDERWORLD_BOSS; },
                .costsDiamonds = true}},
    };
    // A kind without an entry is no error: it gets the default, which shows the message it came
    // with.
    const auto found = kinds.find(kind);
    return found == kinds.end() ? message : found->second;
}

}
