#pragma once
// Letters, friends, chat, ranks, what all players are told.
#include "net/eActionFlag.h"

namespace game {

enum eMailAction : uint8_t { actionMailList, actionMailNew, actionMailGetContext, actionC2SMailGetItem, actionC2SMailDelete };
enum eMailType : uint8_t { eMailTypeSystem = 0, eMailCoo = 20, eMailCooHolidaySmall = 31, eMailCooHolidayBig = 32 };
enum eMailFlag : uint8_t { eMFNew, eMFRead, eMFGet };
enum eFriendSNSFlag : uint8_t { eFriendSNSAdd, eFriendSNSInvite, eFriendSNSTogether };
enum eChatChannel : uint8_t { eCCSystem, eCCServer, eCCGuild, eCCPrivate, eCCWorldGobal, eCCGuildBBS, eCCMAX };

constexpr eActionFlag actionMailGetItem{102}, actionC2WFriendFriendAdd{166}, actionW2CFriendInviteOk{167}, actionC2WFriendDelete{168},
    actionW2CFriendGiftNotify{169}, actionW2CFriendSendGift{170}, actionC2WFrienRecieveGift{171}, actionW2CFriendOnlineNotify{172},
    actionW2CFriendOfflineNotify{173}, actionWRankList{175}, actionWRequestPlayerInfo{176}, actionWCPlayerSearch{197}, actionTVBC{214},
    actionComplainPlayerTalk{238};

inline const Rewards socialRewards{actionMailGetItem};

}
