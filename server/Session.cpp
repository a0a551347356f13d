/*
 * Checks what a player asks, and answers by changing his account and telling his client the same.
 * The Require methods end a request by throwing a Refusal; Refuse turns one into a tip. Both forms
 * of Answer lead to one place, which applies the message to the hero before sending it, so
 * Player() shows the new state right afterwards. SendReward builds on that: it folds currencies
 * into totals, sends the things, and then lets level, bag size and surplus items follow as
 * messages of their own.
 */
#include "PracticeServer.h"
#include "actors/Account.h"
#include "actors/Trades.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "data/MissionData.h"
#include "data/ShopData.h"
#include "data/WelfareConfig.h"
#include "net/Enumerations.h"
#include "net/actions/Gear.h"
#include "net/actions/Link.h"
#include "net/actions/Road.h"
#include "net/eMoneyType.h"

namespace game {

Account& Session::Hero() const { return *role->account; }
void Session::RequireOpen(eLockType feature) const { Require(Hero().IsOpen(feature), NOT_OPEN); }
void Session::RequireItems(uint idItem, uint amount) const {
    // An amount of 0 is refused too, since any bag would satisfy it.
    Require(amount && Hero().GetBackpack().QueryItemAmount(idItem) >= amount, NO_MATERIAL);
}
// The order decides which reason he is told when several apply. A step of the wrong kind ends the
// request without a text.
void Session::RequireStep(const Step& step, Step::Kind kind) const {
    Require(step.kind == kind);
    Require(!step.needs, NO_LEVEL);
    Require(Player().uCoin >= step.coins, NO_COINS);
    Require(CanPay(Hero(), step), NO_MATERIAL);
}

void Session::SendAction(uint action, uint idRole, uint uData1, uint uData2, uint uData3) {
    Send(MSG_ACTION, MSG_INFO_ACTION(ActionHeader{uint16_t(action), idRole, uData1, uData2, uData3}));
}

void Session::SendTip(std::string_view chinese, std::initializer_list<FormatValue> values) {
    MSG_INFO_ACTION message;
    message.usAction = actionServerMessageTip;
    message.szContext = Format(Say(chinese), values);
    Send(MSG_ACTION, message);
}

void Session::Refuse(const Refusal& why) {
    constexpr uint pause = 3;  // one press may send a whole row of requests
    // The time is not renewed by a suppressed tip: one shown at second 10 may show again at 13,
    // however many came between. Another text shows at once. Only a view of the text is kept, so
    // it must outlive the session, as literals do.
    if (why.text.empty() || (_refused == why.text && server.Now() < _refusedAt + pause)) return;
    _refused = why.text;
    _refusedAt = server.Now();
    SendTip(why.text);
}

void Session::Answer(MSG_INFO_ACTION message) {
    Hero().Apply(message);
    Send(MSG_ACTION, message);
}

void Session::Answer(const ActionHeader& words) { Answer(MSG_INFO_ACTION(words)); }

// With isAlways the message goes out even without a new level, so that the gained experience is
// told.
void Session::SendLevel(uint experience, bool isAlways) {
    const Level reached = GetLevelWith(Player(), experience);
    if (reached.number > Player().uLevel || isAlways) Answer({actionLevelUpgrade, Player().idRole, reached.number, reached.exp});
}

// Currencies are numbers of the account, no things in a bag.
static bool Pay(MSG_INFO_ACTION& message, uint& experience, const _stEquipItem& item) {
    // Adds in 64 bits, so the sum cannot wrap before Limit sees it.
    const auto add = [&](uint& total) { return total = Limit<uint>(uint64_t(total) + item.GetOverlayNum()), true; };
    switch (item.idData) {
    case eMoneyDiamond: return add(message.uDiamond);
    case eMoneyCoin: return add(message.uCoin);
    case eMoneyExpedition: return add(message.uExpeditionCoin);
    case eMoneyPvp: return add(message.uPvpCoin);
    case eMoneyScore: return add(message.uScore);
    case eMoneyDice: return add(message.uDice);
    case eMoneyExp: return add(experience);
    case eMoneyVipPoint: return add(message.uVipPoints);
    case eMoneyPasscardScore: return add(message.uPasscardScore);
    default: return false;
    }
}

// Gives totals after the cost, not differences: 500 diamonds at a cost of 100 leave 400, and a
// reward of 30 makes it 430. The subtractions are unsigned, so callers must have checked that he
// can pay.
static MSG_INFO_ACTION WhatIsLeft(const _stPlayerData& player, const Cost& cost) {
    MSG_INFO_ACTION message;
    message.uLev = player.uLevel;
    message.uExp = player.uExp;
    message.uDiamond = player.uDiamonds - cost.diamonds;
    message.uExpeditionCoin = player.uExpeditionCoin - cost.expeditionCoins;
    message.uPvpCoin = player.uPvpCoin - cost.pvpCoins;
    message.uScore = player.uScore - cost.score;
    message.uDice = player.usDice - cost.dice;
    message.uVipPoints = player.uVipPoints;
    message.uPasscardScore = player.uPasscardScore;
    return message;
}

void Session::SendReward(uint action, Records<_stEquipItem> items, uint uCoin, const ActionHeader& words, const Cost& cost) {
    MSG_INFO_ACTION message = WhatIsLeft(Player(), cost);
    message.uCoin = uCoin;  // alone of all a gain
    uint experience = 0;
    constexpr size_t most = 3000;  // that one message can carry
    // Copied before the cut below. Of 7000 items, 3000 go now and the rest through SendGift in
    // 3000 and 1000, without a cost, so that he pays once.
    Records<_stEquipItem> rest(items.begin() + long(std::min(items.size(), most)), items.end());
    items.resize(std::min(items.size(), most));
    std::erase_if(items, [&](const auto& item) { return Pay(message, experience, *item); });
    for (const auto& item : items)
        if (const auto row = Tables().GetItemData(item->idData); row && row->uExpireSecond)
            item->uExpireTime = server.Now() + row->uExpireSecond;
    // Comes after Pay, which may have added VIP points.
    message.uVipLevel = Tables().GetVipLevel(message.uVipPoints);
    // Sets the header alone and leaves the totals. The count excludes currencies and takes the
    // place of words.uData1; it must be read before the list is moved away.
    static_cast<ActionHeader&>(message) = {uint16_t(action), words.idRole, uint(items.size()), words.uData2, words.uData3};
    message.arrItemList = std::move(items);

    // Remembered now, because Answer may raise it.
    const uint vipLevel = Player().ucVipLevel;
    Answer(std::move(message));
    if (experience) SendLevel(experience, true);
    if (Player().ucVipLevel > vipLevel) SendBagSize();
    if (!rest.empty()) SendGift(std::move(rest));
}

// A missing VIP row or card adds nothing: a start of 100, a card of 50 and a VIP share of 30 give
// 180, without the card 130.
uint GetBagSize(const _stPlayerData& player) {
    const DataManager& tables = Tables();
    const auto vip = tables.GetVipData(player.ucVipLevel);
    const uint card = player.uSuperCardTime ? tables.GetWelfareConfig().uEquipPackageSuperCardSize : 0;
    return tables.GetGameConfig().uEquipPackageStartSize + card + (vip ? vip->uBackpackSlotSize : 0);
}

void Session::SendGift(Records<_stEquipItem> items) { SendReward(actionIdelEquipmentDrop, std::move(items)); }
void Session::SendBagSize() { Answer({actionExtendPkg, 0, 1, GetBagSize(Player())}); }

void Session::Kick(uint action) {
    SendAction(action);
    connection.Close();
}

}
