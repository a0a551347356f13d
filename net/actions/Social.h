#pragma once
// Letters, friends, ranks, what all players are told.
#include "net/eActionFlag.h"

namespace game {

constexpr eActionFlag
    actionMailGetItem{102}, actionC2WFriendFriendAdd{166}, actionW2CFriendInviteOk{167}, actionC2WFriendDelete{168},
    actionW2CFriendGiftNotify{169}, actionW2CFriendSendGift{170}, actionC2WFrienRecieveGift{171}, actionW2CFriendOnlineNotify{172},
    actionW2CFriendOfflineNotify{173}, actionWRankList{175}, actionWRequestPlayerInfo{176}, actionWCPlayerSearch{197}, actionTVBC{214},
    actionComplainPlayerTalk{238};

}
