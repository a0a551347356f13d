/*
 * Handles the message of a changed name: takes over the diamond count and flags the change as
 * used.
 */
#include "Account.h"
#include "app/GlobalFunctions.h"

namespace game {

static const Account::Rules rename{{actionChangeName, [](Account& account, MSG_INFO_ACTION& message) {
    account.GetPlayerData()->uDiamonds = message.uData1;
    account.GetPlayerData()->uMyFlag |= GlobalFunctions::GetBitsMask(eChangeNameFlag);  // the next one costs
}}};

}
