#include "Account.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "data/MissionData.h"

namespace game {

void Account::Open(Shared<_stPlayerData> data) {
    _data = std::move(data);
    _equipBackpack = _itemBackpack = ItemPackage(this);
    if (!_data) return;
    _equipBackpack.UnpackEquipment(*_data);
    _itemBackpack.UnpackItems(*_data);
}

static Shared<_stEquipItem> Worn(const Shared<Item>& item) { return item ? item->GetInfo() : std::make_shared<_stEquipItem>(); }

void Account::Pack() const {
    _data->vecEquipBackpackItem.clear();
    for (uint i = 0; i < _equipBackpack.GetItemAmount(); i++) _data->vecEquipBackpackItem.push_back(_equipBackpack.GetItemByIdx(i)->GetInfo());
    _data->vecBackpackItem.clear();
    for (uint i = 0; i < _itemBackpack.GetItemAmount(); i++) {
        const _stEquipItem& record = *_itemBackpack.GetItemByIdx(i)->GetInfo();
        const auto stack = std::make_shared<_stItem>();
        static_cast<_stItemBase&>(*stack) = record;
        stack->usOverlay = Limit<uint16_t>(record.GetOverlayNum());
        _data->vecBackpackItem.push_back(stack);
    }
    for (uint set = 0; set < _data->arrEquip.size(); set++)
        for (uint place = 0; place < _data->arrEquip[set].size(); place++) _data->arrEquip[set][place] = Worn(_equipBackpack.GetEquipItem(int(set), place));
    for (uint line = 0; line < _data->arrAdvanced.size(); line++)
        for (uint place = 0; place < _data->arrAdvanced[line]->arrEquip.size(); place++)
            _data->arrAdvanced[line]->arrEquip[place] = Worn(_equipBackpack.GetAdvancedEquipment(int(line), place));
}

// Answers

static std::map<uint, Account::Rule>& AllRules() {
    static std::map<uint, Account::Rule> rules;
    return rules;
}
Account::Rules::Rules(std::initializer_list<std::pair<uint, Rule>> rules) { AllRules().insert(rules.begin(), rules.end()); }

bool Account::Apply(MSG_INFO_ACTION& message) {
    const bool isReward = MSG_INFO_ACTION::IsReward(message.usAction);
    if (isReward) TakeReward(message);
    const auto rule = AllRules().find(message.usAction);
    if (rule != AllRules().end()) rule->second(*this, message);
    return isReward || rule != AllRules().end();
}

void Account::TakeReward(const MSG_INFO_ACTION& message) {
    AddCoin(message.uCoin);
    _data->uDiamonds = message.uDiamond;
    _data->uExpeditionCoin = message.uExpeditionCoin;
    _data->uPvpCoin = message.uPvpCoin;
    _data->uScore = message.uScore;
    _data->usDice = Limit<uint16_t>(message.uDice);
    _data->ucVipLevel = Limit<uint8_t>(message.uVipLevel);
    _data->uVipPoints = message.uVipPoints;
    _data->uPasscardScore = message.uPasscardScore;
    for (const auto& item : message.arrItemList) AddItem(item);
}

// What he is and has

const RoleAttr& Account::GetAttr() const {
    static const RoleAttr none;
    return none;
}

void Account::AddItem(const Shared<_stEquipItem>& item) {
    const Row<const ItemData> row = DataManager::Instance()->GetItemData(item->idData);
    if (!row) return;
    if (row->isEquipment()) _equipBackpack.AddItem(Item::New(item));
    else _itemBackpack.AddItem(item->idData, Limit(item->GetOverlayNum()), item->uExpireTime, false);
}

void Account::AddCoin(uint coin) { _data->uCoin = Limit<uint>(uint64_t(_data->uCoin) + coin); }
void Account::AddExp(uint exp) { _data->uExp = Limit<uint>(uint64_t(_data->uExp) + exp); }

Account::Lack Account::GetLack(eLockType type) const {
    const auto& [level, mapLevel] = At(DataManager::Instance()->GetGameConfig().arrLock_Condition, type);
    return {_data->uLevel < level ? level : 0, _data->uMapLevel < mapLevel ? mapLevel : 0};
}

void Account::OnRedEquipmentChange(uint uTotalStep) {
    uint& most = _data->arrAchievementData[eATRedEquipmentTotalStep];
    most = std::max(most, uTotalStep);
}

}
