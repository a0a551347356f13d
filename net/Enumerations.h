#pragma once
// The codes that travel on the game link; their values are the wire's.
#include <cstdint>

namespace game {

constexpr uint32_t NONE = 0xffffffff;  // where 0 is a value: no place in a list, no round, everybody

enum eProtocalCommand : uint16_t {
    MSGSCK_CLIENT_CONNECT_SUCCESS = 1,  // 1 to 4 are events of the link itself
    MSGSCK_CLIENT_CONNECT_FAILED,
    MSGSCK_CLIENT_CONNECT_OUTTIME,
    MSGSCK_CLIENT_CONNECT_RECONNECTCALL,
    MSGSCK_CONNECT_RESPONSE = 50,

    MSG_NORMAL = 1000,
    MSG_CONNECT,
    MSG_ROLELIST,
    MSG_ROLE,
    MSG_RANK,
    MSG_FRIENDLIST,
    MSG_WACTION,
    MSG_WTALK,
    MSG_MAIL,

    MSG_WORLD_LINE = 1100,
    MSG_FEEL,
    MSG_ACTION,
    MSG_PLAYER,
    MSG_TALK,
    MSG_ROUND,
};

enum eMailAction : uint8_t { actionMailList, actionMailNew, actionMailGetContext, actionC2SMailGetItem, actionC2SMailDelete };
enum eMailType : uint8_t { eMailTypeSystem = 0, eMailCoo = 20, eMailCooHolidaySmall = 31, eMailCooHolidayBig = 32 };
enum eMailFlag : uint8_t { eMFNew, eMFRead, eMFGet };

enum eRoleAction : uint32_t { eNewRole, eSelectRole, eDelRole };

enum eRankType : uint8_t {
    eRTPowerRank, eRTLevelRank, eRTPetRank, eRTWingRank, eRTMountRank, eRTWeaponRank, eRTClothRank, eRTHeadRank, eRTMapLevelRank,
    eRTWPVPRank, eRTPVPRank, eRTHunterRank, eRTWorldBossRank, eRTTodayIAPDiamondRank, eRTTodayConsumeDiamondRank,
    eRTRankMax = 15, eRTRankWPVPRankPreweek = 15,  // the last of the players' ranks; the others are lists of a guild or an expedition
    eRTGuildBossDamageRank, eRTGuildSearchResult, eRTGuildMemberListResult, eRTGuildApplyListResult, eRTGuildRaidedRank,
    eRTGuildLastWeekPKRank, eRTGuildPKRoundList, eRTGuildPKDetail, eRTExpedition,
};

enum eRoundType : uint32_t { eRTNormal, eRTQuick, eRTBossLevel, eRTBossMeet, eRTBossPersonal, eRTSurvival };

enum eChatChannel : uint8_t { eCCSystem, eCCServer, eCCGuild, eCCPrivate, eCCWorldGobal, eCCGuildBBS, eCCMAX };

enum eMoneyType : uint32_t {
    eMoneyUnknow, eMoneyDiamond, eMoneyCoin, eMoneyFriend, eMoneyExpedition, eMoneyPvp, eMoneyGuild, eMoneyScore, eMoneyDice,
    eMoneyExp, eMoneyCredit, eMoneyVipPoint, eMoneyPasscardScore, eMoneyTypeMax,
};

enum eFriendSNSFlag : uint8_t { eFriendSNSAdd, eFriendSNSInvite, eFriendSNSTogether };

enum eMyRoleMask : uint32_t {  // bits of the account's uMyFlag
    eChangeNameFlag = 3,
    eMRMPerdayFirstSmallIAPGiftboxGetFlag = 14, eMRMPerdayFirstBigIAPGiftboxGetFlag,
    eMRPerdayShared = 19,
    eAccountBlindContact = 23, eAccountSubscribeNewServer, eAccountLikeWechat, eAccountLikeQQ, eAccountLikeFB,
    eRecommendGetReward, eRecommendPerdayReward,
};

}
