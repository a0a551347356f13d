/*
 * Gives the wire codes of mail, friends, ranks and chat, and the one-byte enums for mail, friends
 * and channels. Only fetching a letter's item is registered as a rewarding answer.
 */
#pragma once
// Letters, friends, chat, ranks, what all players are told.
#include "net/eActionFlag.h"

namespace game {

// A numbering of its own from 0, apart from eActionFlag: actionC2SMailGetItem is 3 here, while
// actionMailGetItem below is 102.
enum eMailAction : uint8_t { actionMailList, actionMailNew, actionMailGetContext, actionC2SMailGetItem, actionC2SMailDelete };
// The numbers have gaps and are written out, so a type put in between doesn't shift the others.
enum eMailType : uint8_t {
    eMailTypeSystem = 0,
    eMailArenaRank = 1,
    eMailLeague = 3,
    eMailDuelsRank = 4,
    eMailWorldBossRank = 5,
    eMailServerGift = 7,
    eMailMonthCard = 9,
    eMailSuperCard = 10,
    eMailGuildJoined = 11,
    eMailGuildLeft = 12,
    eMailFieldBoss = 13,
    eMailExpeditionRank = 15,
    eMailFriendGift = 16,
    eMailNewFriend = 17,
    eMailPlaceLost = 18,
    eMailFromTheCampfire = 19,
    eMailCoo = 20,
    eMailSupplies = 23,
    eMailCooHolidaySmall = 31,
    eMailCooHolidayBig = 32,
    eMailUnclaimed = 33  // what he had earned when its time was over
};
enum eMailFlag : uint8_t { eMFNew, eMFRead, eMFGet };
enum eFriendSNSFlag : uint8_t { eFriendSNSAdd, eFriendSNSInvite, eFriendSNSTogether };
// eCCMAX is the number of channels, 6, as long as it stays last.
enum eChatChannel : uint8_t { eCCSystem, eCCServer, eCCGuild, eCCPrivate, eCCWorldGobal, eCCGuildBBS, eCCMAX };

constexpr eActionFlag actionMailGetItem{102}, actionC2WFriendFriendAdd{166}, actionW2CFriendInviteOk{167}, actionC2WFriendDelete{168},
    actionW2CFriendGiftNotify{169}, actionW2CFriendSendGift{170}, actionC2WFrienRecieveGift{171}, actionW2CFriendOnlineNotify{172},
    actionW2CFriendOfflineNotify{173}, actionWRankList{175}, actionWRequestPlayerInfo{176}, actionWCPlayerSearch{197}, actionTVBC{214},
    actionComplainPlayerTalk{238};

inline const Rewards socialRewards{actionMailGetItem};

}
