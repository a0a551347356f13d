/*
 * Moves an account between its stored record and its two live bags, and changes both when an
 * answer of the server arrives. Open unpacks the record; Pack and PackWorn write the bags back
 * into it. Apply first books what rewards have in common, then runs the rule that was registered
 * for the action. Open must have been given a record before Apply or Pack, since both use it
 * unchecked.
 */
#include "AccountRules.h"
#include "Challenges.h"
#include "Strength.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "data/RouletteConfig.h"
#include "data/eLockType.h"
#include "net/ServerClock.h"
#include "net/actions/Growth.h"
#include "net/actions/Market.h"
#include "net/actions/Road.h"

namespace game {

void Account::Open(Shared<_stPlayerData> data) {
    _data = std::move(data);
    _idxLearning = ~0u;
    // Fresh bags, so that nothing of an earlier record remains; without a new record they stay
    // empty.
    _equipBackpack = _itemBackpack = ItemPackage(this);
    if (!_data) return;
    _equipBackpack.UnpackEquipment(*_data);
    _itemBackpack.UnpackItems(*_data);
}

void Account::Pack() const {
    _data->vecEquipBackpackItem.clear();
    for (uint i = 0; i < _equipBackpack.GetItemAmount(); i++)
        _data->vecEquipBackpackItem.push_back(_equipBackpack.GetItemByIdx(i)->GetInfo());
    _data->vecBackpackItem.resize(_itemBackpack.GetItemAmount());
    for (uint i = 0; i < _itemBackpack.GetItemAmount(); i++) {
        const _stEquipItem& record = *_itemBackpack.GetItemByIdx(i)->GetInfo();
        Shared<_stItem>& stack = _data->vecBackpackItem[i];
        // A stack is written in place only if the record alone holds it. A new one is made where
        // resize left a null, or where someone else still holds the old one and would see it
        // change.
        if (stack.use_count() != 1) stack = std::make_shared<_stItem>();  // the server packs after each request
        static_cast<_stItemBase&>(*stack) = record;
        stack->usOverlay = Limit<uint16_t>(record.GetOverlayNum());
    }
    PackWorn();
}

void Account::PackWorn() const {
    const auto put = [this](Shared<_stEquipItem>& record, const Shared<Item>& worn) {
        if (worn) record = worn->GetInfo();
        // What has no row stays where it is.
        else if (!record || !_equipBackpack.GetItem(record->idItem)) record = std::make_shared<_stEquipItem>();
    };
    for (uint set = 0; set < _data->arrEquip.size(); set++)
        for (uint place = 0; place < _data->arrEquip[set].size(); place++)
            put(_data->arrEquip[set][place], _equipBackpack.GetEquipItem(int(set), place));
    for (uint line = 0; line < _data->arrAdvanced.size(); line++)
        for (uint place = 0; place < _data->arrAdvanced[line]->arrEquip.size(); place++)
            put(_data->arrAdvanced[line]->arrEquip[place], _equipBackpack.GetAdvancedEquipment(int(line), place));
}

// Answers

ByNumber<Rules::Rule>& Rules::All() {
    // Built at first use, so that static rule tables in other sources can add to it in whatever
    // order they start up.
    static ByNumber<Rule> all{"rules of answers"};
    return all;
}
Rules::Rules(std::initializer_list<std::pair<uint, Rule>> rules) {
    for (const auto& [action, rule] : rules) All().Add(action, rule);
}

bool Account::Apply(const MSG_INFO_ACTION& message) {
    const bool isReward = message.IsTakenAsReward();
    // A reward without a rule of its own still counts as applied.
    if (isReward) TakeReward(message);
    const auto rule = Rules::All().Find(message.usAction);
    if (rule) (*rule)(*this, *_data, message);
    return isReward || rule;
}

// What pays for a reward leaves the bag first, so that there is room.
static void TakePrice(Account& account, const MSG_INFO_ACTION& m) {
    if (m.usAction == actionAdvancedEquipCompose) account.TakeItem(m.uData2, m.uData3);
    if (m.usAction != actionRouletteReward || m.uData3 != 2) return;
    const DataManager& tables = Tables();
    if (m.idRole == eRouletteTypeCardUP) return account.TakeItem(tables.GetRouletteConfig().idUPSpinTicket, m.uData2);
    // Without a row for this wheel and level, no ticket is taken.
    const Row<const RouletteData> wheel = tables.GetRouletteData(m.idRole, account.GetLevel(), 7);
    if (wheel) account.TakeItem(wheel->idTicket, m.uData2);
}

void Account::TakeReward(const MSG_INFO_ACTION& message) {
    // Coins come as an amount to add, diamonds and the other currencies as the new total.
    AddCoin(message.uCoin);
    SetDiamond(message.uDiamond);
    _data->uExpeditionCoin = message.uExpeditionCoin;
    _data->uPvpCoin = message.uPvpCoin;
    _data->uScore = message.uScore;
    _data->usDice = Limit<uint16_t>(message.uDice);
    SetVipLevelAndPoints(message.uVipLevel, message.uVipPoints);
    _data->uPasscardScore = message.uPasscardScore;
    TakePrice(*this, message);
    for (const auto& item : message.arrItemList) AddItem(item);
}

// What he is and has

RoleAttr Account::GetAttr() const { return StrengthOf(*_data).attr; }

Account::Lack Account::GetLack(const _stRoleInfo& hero, eLockType type) {
    const auto& [level, mapLevel] = At(Tables().GetGameConfig().arrLock_Condition, type);
    // Each part holds the level asked for, not the difference: 30 asked gives 30 at level 25, and
    // 0 at level 30.
    return {hero.uLevel < level ? level : 0, GetMapLevelReached(hero) < mapLevel ? mapLevel : 0};
}

uint Account::Now() const { return ServerClock::Instance().GetServerTime(); }

}
