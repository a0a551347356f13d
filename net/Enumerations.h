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

// One list for the action and the world action message; a request and its answer carry the same code.
enum eActionFlag : uint16_t {
    actionLoginErrorPWD = 0, actionKickDisconnect, actionKickFeelTimeOver, actionKickOtherLogin, actionKickErrorNetVersion, actionKickIPMoreConnect,
    actionKickWaitingMoment, actionLoginSuccess, actionAccountLock, actionServerUpdate,
    actionServerMessageTip = 10, actionServerMessageDlg, actionServerMessageUrl, actionReloginFailed, actionRoleEnterMapI, actionRoleEnterMapII,
    actionRoleEnterMapIII, actionOfflineReward, actionRouletteReward, actionC2SFinishRound,
    actionC2SBossLevelVS = 20, actionC2SBossMeetVS, actionC2SBossPersonalVS, actionC2SBossPersonaSweep, actionC2SXPMode, actionC2SRelive,
    actionC2SNextLevel, actionEquipMount, actionEquipUnmount, actionEquipComposeUpgrade,
    actionEquipApplySuitMaster = 30, actionItemExpireNow, actionEquipStrengthen, actionEquipRefine, actionEquipRefineBreak, actionEquipDecomposeV2,
    actionEquipEmbedGem, actionEquipUnEmbedGem, actionEquipUpgradeGem, actionItemCompose,
    actionItemSell = 40, actionItemUse, actionExtendPkg, actionRoulette, actionLevelUpgrade, actionRoleUpgradeTitle, actionRoleGetCredit,
    actionSweepFight, actionGetVipReward, actionBuyVipGiftBox,
    actionShopBuy = 50, actionShopReflash, actionS2CDiffDay, actionGM, actionSkillUnlockUpgrade, actionSkillMount, actionSkillRuneUnlockUpgrade,
    actionPetSummon, actionPetUpgradeStar, actionPetFeed,
    actionPetBreak = 60, actionPetAddFriendly, actionPetUpgradePassiveSkill, actionPetForBattle, actionPetPassiveSkillBreak, actionPetAddBloodExp,
    actionPetAddVariationExp, actionPetUpgradePVPSoulSkill, actionPetSetSkin, actionPetMissionReflash,
    actionPetMissionAssign = 70, actionPetMissionFinish, actionPetMissionCancel, actionPetUpgradeLevel, actionGetLoginReward,
    actionGetContinueLoginReward, actionGetPerdayLoginReward, actionLuckTree, actionLuckTreeGetGiftboxReward, actionAdvancedFeed,
    actionAdvancedFeedMedicine = 80, actionAdvancedUpgradePassiveSkill, actionAdvancedEquipMount, actionAdvancedEquipCompose,
    actionAdvancedEquipUpgrade, actionAdvancedSetView, actionDiamondBuyItem, actionSkinActiveUpgrade, actionSkinUsing, actionDiceLoopRewardGet,
    actionDiceGo = 90, actionTrialSweep, actionTrialChallengeFinish, actionS2CFinishMainLineMission, actionGetDayMissionReward,
    actionGetDayMissionScoreRewardStep, actionDayMissionUpdate, actionStoryMissionSelect, actionStoryMissionUpdate, actionStoryMissionGetReward,
    actionGetAchievementReward = 100, actionAchievementUpdate, actionMailGetItem, actionIdelSNS, actionIdleSNSFinish, actionW2CExpeditionList,
    actionExpeditionGetReward, actionExpeditionChallengeFinish, actionHunterC2WRankList, actionHunterW2CNewWive,
    actionHunterC2WKillOne = 110, actionHunterC2WKillOneFinish, actionHunterActiveOne, actionHunterGetStepReward, actionWorldBossWantKill,
    actionWorldBossKill, actionWorldBossAddPower, actionMaterialCopymapChallenge, actionMaterialCopymapSweep, actionMaterialUpgradeStar,
    actionWPVPBuyTicket = 120, actionWPVPChallengeReq, actionWPVPChallengeFinish, actionWPVPNewStepBC, actionWPVPTop50BC, actionPVPBuyTicket,
    actionPVPReflashReq, actionPVPChallenge, actionPVPChallengeFinish, actionPVPGetStepReward,
    actionPVPTopBC = 130, actionGuildCreate, actionGuildWSetLeader, actionGuildWSetAdmin, actionGuildWBreak, actionGuildWApplyAccept,
    actionGuildWApplyReject, actionGuildWKickMember, actionGuildWSetNotify, actionGuildWSetJoinSetting,
    actionGuildWSearch = 140, actionGuildWSearchAuto, actionGuildWGetInfo, actionGuildWApplyJoin, actionGuildWGetMemList, actionGuildWGetApplyList,
    actionGuildWLevelExp, actionGuildKillBoss, actionGuildKillBossFinish, actionGuildWKillBossRank,
    actionGuildMobai = 150, actionGUildMobaiGetReward, actionGuildMine, actionGuildRaided, actionGuildRaidedFinish, actionGuildWRaidedRank,
    actionGuildWLastWeekPKRank, actionGuildOurRaidedRank, actionGuildWPKRound123, actionGuildWPKChallenge,
    actionGuildWPKChallengeFinish = 160, actionGuildWApplyAcceptFailed, actionGuildWPKResult, actionGuildBBS, actionGuildBlog,
    actionGuildBBSCostDiamond, actionC2WFriendFriendAdd, actionW2CFriendInviteOk, actionC2WFriendDelete, actionW2CFriendGiftNotify,
    actionW2CFriendSendGift = 170, actionC2WFrienRecieveGift, actionW2CFriendOnlineNotify, actionW2CFriendOfflineNotify, actionLoginFacebook,
    actionWRankList, actionWRequestPlayerInfo, actionSynchGemCost = 179, actionIAPGiftBoxFund = 181, actionIAPFundReset, actionOnlineReward,
    actionIdelReward, actionIAPGetFirst, actionIAPGetPerdayFirst, actionZeroGiftboxBuy, actionZeroGiftboxGet, actionSpecialActivityGetReward,
    actionSpecialActivityGetContinueIAP = 190, actionPasscardGet, actionPasscardBuySocre, actionPasscardNewLoop, actionGetFreePerdayGiftbox,
    actionGetPerdayGiftboxByLeaveTimes, actionActiveConditionLimitPack, actionWCPlayerSearch, actionChangeFace, actionActiveFace,
    actionWMoorBossReviveBC = 200, actionWCMoorBossInfo, actionWMoorBossOwnerBC, actionWMoorBossOwnerConfirm, actionWMoorBossChallengeBC,
    actionMoorBossGetTicket, actionMoorBossWantKill, actionMoorBossKillFinish, actionMoorBossChallenge, actionMoorBossChallengeFinish,
    actionVipLevel = 210, actionVipContinueLogin, actionC2WRouletteBlog, actionChangeName, actionTVBC, actionSetAccountInfo, actionGetADReward = 217,
    actionCoinBChange, actionSharedGet,
    actionIdelEquipmentDrop = 220, actionGetGodEquipmentReward = 222, actionGetTrialTowerReward, actionUnderworldSelectType,
    actionUnderworldGetReward, actionWRequestPvpPlayerInfo, actionGotoLevelForReward, actionNextdaySimluate, actionResetPet,
    actionGetAccumulateSharedReward = 231, actionNewCooMailCTS, actionSetCOOFlag, actionOpenGhostChest, actionOpenGhostGetStepReward,
    actionOtherLogoutWaitingReLogin = 237, actionComplainPlayerTalk, actionCampaignSupplyGetReward,
    actionCommonMax = 512,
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
