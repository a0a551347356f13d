#pragma once
// All that can be paid with. As an item each has this number, too.
#include <cstdint>

namespace game {

enum eMoneyType : uint32_t {
    eMoneyUnknow,
    eMoneyDiamond,
    eMoneyCoin,
    eMoneyFriend,
    eMoneyExpedition,
    eMoneyPvp,
    eMoneyGuild,
    eMoneyScore,
    eMoneyDice,
    eMoneyExp,
    eMoneyCredit,
    eMoneyVipPoint,
    eMoneyPasscardScore,
    eMoneyTypeMax,
};

}
