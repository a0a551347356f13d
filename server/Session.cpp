#include "Session.h"
#include "app/Number.h"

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

// Currencies are numbers of the account, no things in a bag.
static bool Pay(_stPlayerData& player, const _stEquipItem& item, uint& uCoin) {
    const auto add = [&](auto& total) { return total = Limit<std::decay_t<decltype(total)>>(uint64_t(total) + item.GetOverlayNum()), true; };
    switch (item.idData) {
    case eMoneyDiamond: return add(player.uDiamonds);
    case eMoneyCoin: return add(uCoin);
    case eMoneyExpedition: return add(player.uExpeditionCoin);
    case eMoneyPvp: return add(player.uPvpCoin);
    case eMoneyScore: return add(player.uScore);
    case eMoneyDice: return add(player.usDice);
    case eMoneyVipPoint: return add(player.uVipPoints);
    case eMoneyPasscardScore: return add(player.uPasscardScore);
    default: return false;
    }
}

void Session::SendReward(uint action, Records<_stEquipItem> items, uint uCoin, const ActionHeader& words) {
    _stPlayerData& player = Player();
    std::erase_if(items, [&](const auto& item) { return Pay(player, *item, uCoin); });
    player.uCoin = Limit<uint>(uint64_t(player.uCoin) + uCoin);
    for (const auto& item : items) role->bags->Give(item);
    MSG_INFO_ACTION message;
    static_cast<ActionHeader&>(message) = {uint16_t(action), words.idRole, uint(items.size()), words.uData2, words.uData3};
    message.arrItemList = std::move(items);
    message.uLev = player.uLevel;
    message.uExp = player.uExp;
    message.uDiamond = player.uDiamonds;
    message.uCoin = uCoin;  // alone of all a gain
    message.uExpeditionCoin = player.uExpeditionCoin;
    message.uPvpCoin = player.uPvpCoin;
    message.uScore = player.uScore;
    message.uDice = player.usDice;
    message.uVipLevel = player.ucVipLevel;
    message.uVipPoints = player.uVipPoints;
    message.uPasscardScore = player.uPasscardScore;
    Send(MSG_ACTION, message);
}

void Session::Kick(uint action) {
    SendAction(action);
    connection.Close();
}

}
