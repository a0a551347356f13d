#pragma once
// What windows open of each other: pages for guiManager::Open, by window. Windows with tabs of a table take its index:
// eDlgAdvanced an eAdvancedType, eDlgSkin an eSkinType, eDlgGiftBoxInfo a = drop table, eDlgDiamondBuy a = item, b = goods.
#include "eUIGameWndType.h"
#include <cstdint>

namespace game {

enum eLoadType { eLoadTypeUnknow, eLoadTypeData, eLoadTypeLoginScene, eLoadTypeGameScene, eLoadTypeLevel };  // eUILoadingType
enum eFightPage { eFightGetIdleReward = 1, eFightHome, eFightRoad, eFightChatButton };  // eUIFight; 0: as it is
enum eComposePage { eComposeGem, eComposeLineGear };    // eDlgCompose; line gear: a = line, b = position
enum ePvpPage { ePvpArena, ePvpWorld };                 // eDlgPVP
enum eMissionPage { eMissionDaily, eMissionAchievement, eMissionTitle };  // eDlgMissionArch
enum eWelfarePage {                                     // eDlgWelfareInfo
    eWelfareSign,
    eWelfareDaily,
    eWelfareOnline,
    eWelfareLuckTree,
    eWelfareSuperCard,
    eWelfareDice,
    eWelfareFund,
    eWelfarePassCard,
    eWelfareAutoDice = 100                              // the dice, which go on by themselves
};
enum eActivityPage { eActivityNewServer, eActivityAdvanceDay, eActivityPetDay };  // eDlgActivity; a = tab
enum eBossPage { eBossPersonal, eBossField, eBossWorld };      // eDlgBoss
enum eLevelBossPage { eLevelBossOfMap, eLevelBossMet };        // eDlgLevelBoss; met: a = its id
enum eResultPage {                                      // eDlgCommonShow
    eResultWon,                                         // GameKernel::listWon; a = game text of the title
    eResultPower,                                       // a = before, b = now
    eResultMaster,                                      // a = SuitMasterData
    eResultLevelUp,
    eResultMountPreview = 100
};
enum eSnsPage { eSnsExpeditionTeam };                   // eDlgSnsActivity
enum eGiftBoxPage { eGiftBoxFirstPurchase, eGiftBoxDaily, eGiftBoxFree };  // eDlgGiftBox
enum eRoulettePage { eRoulettePet, eRouletteGodWeapon };       // eDlgRoulette
enum eCommonPage {  // eDlgCommon; below 100: an eCommonTipType
    eCommonDecompose = 100,
    eCommonCompose,
    eCommonSweepFight,
    eCommonRank,        // a = eRankType
    eCommonRankReward,  // a = the window whose places are paid, b = 1: the world's duels
    eCommonHelp,        // the rules of a window: its number, which of them
    eCommonNotice,      // what the operator tells all players
    eCommonLoginStreak  // the VIP points that wait to be shown
};
enum eShopPage {  // eDlgShop; its last two are no tabs
    eShopPageDiamond,
    eShopPageExpedition,
    eShopPagePvp,
    eShopPageScore,
    eShopPageMystery,
    eShopPagePack,
    eShopPageVip,
    eShopPageVipPoints
};

enum eRedPoint : uint32_t {  // which of its red points a window is asked for; any of them: uiGameWnd::AnyRedPoint
    // eDlgShop
    eRedShopGoods = 0x7FFFFFFE,
    eRedShopVip,
    // eDlgSnsActivity
    eRedSnsExpeditionTeam = 0x7FFFFFFE,
    // eDlgActivity
    eRedActivityAdvanceDay = 0xFFFFFFFD,
    eRedActivityPetDay,
    // eDlgGiftBox
    eRedGiftBoxFree = 0xFFFFFFFC,
    eRedGiftBoxFirstPurchase = 0xFFFFFFFD
};

enum GameType { Game_NormalBoss, Game_MeetBoss, Game_PersonalBoss, Game_Activity, Game_Max };  // the first three on the main map
enum eFightResultPage {                                 // eDlgCommonShow, too
    eResultSpoils = 50,                                 // GameKernel::listWon in a chest; a = game text of the title, b = GameType
    eResultLost,                                        // b = GameType
    eResultExpedition,                                  // a = points for kills, b = for time
    eResultExpeditionLast                               // the same
};

}
