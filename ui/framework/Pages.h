#pragma once
// What windows open of each other: pages for guiManager::Open, by window.
#include "eCommonTipType.h"

namespace game {

enum eLoadType { eLoadTypeUnknow, eLoadTypeData, eLoadTypeLoginScene, eLoadTypeGameScene, eLoadTypeLevel };  // eUILoadingType
enum eWelfarePage { eWelfareSign, eWelfareOnline, eWelfareLuckTree, eWelfareSuperCard, eWelfareAutoDice };  // eDlgWelfareInfo
enum eCommonPage {  // eDlgCommon; below 100: an eCommonTipType
    eCommonDecompose = 100, eCommonCompose, eCommonSweepFight, eCommonRank, eCommonRankReward,
    eCommonHelp,        // the rules of a window: its number, which of them
    eCommonNotice,      // what the operator tells all players
    eCommonLoginStreak  // the VIP points that wait to be shown
};
enum eFightPage { eFightGetIdleReward };      // eUIFight
enum eShopPage { eShopVip, eShopVipPoints };  // eDlgShop

}
