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

void Session::SendReward(uint action, Records<_stEquipItem> items, uint uCoin, const ActionHeader& words) {
    _stPlayerData& player = Player();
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
