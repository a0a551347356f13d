#include "Session.h"
#include "app/Number.h"
#include "data/DataManager.h"

namespace game {

void Session::SendAction(uint action, uint idRole, uint uData1, uint uData2, uint uData3) {
    MSG_INFO_ACTION message;
    static_cast<ActionHeader&>(message) = {uint16_t(action), idRole, uData1, uData2, uData3};
    Send(MSG_ACTION, message);
}

void Session::SendTip(std::string_view chinese, std::string_view english) {
    MSG_INFO_ACTION message;
    message.usAction = actionServerMessageTip;
    message.szContext = language.starts_with("Chinese") ? chinese : english;
    Send(MSG_ACTION, message);
}

void Session::Answer(MSG_INFO_ACTION message) {
    role->account->Apply(message);
    Send(MSG_ACTION, message);
}

void Session::Answer(uint action, uint idRole, uint uData1, uint uData2, uint uData3) {
    MSG_INFO_ACTION message;
    static_cast<ActionHeader&>(message) = {uint16_t(action), idRole, uData1, uData2, uData3};
    Answer(std::move(message));
}

// Currencies are numbers of the account, no things in a bag.
static bool Pay(MSG_INFO_ACTION& message, const _stEquipItem& item) {
    const auto add = [&](uint& total) { return total = Limit<uint>(uint64_t(total) + item.GetOverlayNum()), true; };
    switch (item.idData) {
    case eMoneyDiamond: return add(message.uDiamond);
    case eMoneyCoin: return add(message.uCoin);
    case eMoneyExpedition: return add(message.uExpeditionCoin);
    case eMoneyPvp: return add(message.uPvpCoin);
    case eMoneyScore: return add(message.uScore);
    case eMoneyDice: return add(message.uDice);
    case eMoneyVipPoint: return add(message.uVipPoints);
    case eMoneyPasscardScore: return add(message.uPasscardScore);
    default: return false;
    }
}

void Session::SendReward(uint action, Records<_stEquipItem> items, uint uCoin, const ActionHeader& words) {
    const _stPlayerData& player = Player();
    MSG_INFO_ACTION message;
    message.uLev = player.uLevel;
    message.uExp = player.uExp;
    message.uDiamond = player.uDiamonds;
    message.uCoin = uCoin;  // alone of all a gain
    message.uExpeditionCoin = player.uExpeditionCoin;
    message.uPvpCoin = player.uPvpCoin;
    message.uScore = player.uScore;
    message.uDice = player.usDice;
    message.uVipPoints = player.uVipPoints;
    message.uPasscardScore = player.uPasscardScore;
    std::erase_if(items, [&](const auto& item) { return Pay(message, *item); });
    message.uVipLevel = DataManager::Instance()->GetVipLevel(message.uVipPoints);
    static_cast<ActionHeader&>(message) = {uint16_t(action), words.idRole, uint(items.size()), words.uData2, words.uData3};
    message.arrItemList = std::move(items);
    Answer(std::move(message));
}

void Session::Kick(uint action) {
    SendAction(action);
    connection.Close();
}

}
