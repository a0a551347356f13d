#pragma once
// Bits of the account's uMyFlag.
#include <cstdint>

namespace game {

enum eMyRoleMask : uint32_t {
    eChangeNameFlag = 3,      // the first change was free
    eSignInAgainFlag,         // the super card's second gift of a day is open
    eMRMPerdayFirstSmallIAPGiftboxGetFlag = 14,
    eMRMPerdayFirstBigIAPGiftboxGetFlag,
    eAccountInfoFlag = 17,    // he has left an address
    eMRPerdayShared = 19,
    eWentBackFlag = 22,       // to a level that suits him, once
    eAccountBlindContact,
    eAccountSubscribeNewServer,
    eAccountLikeWechat,
    eAccountLikeQQ,
    eAccountLikeFB,
    eRecommendGetReward,
    eRecommendPerdayReward,
};

}
