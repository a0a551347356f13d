#pragma once
// What windows open of each other: pages for guiManager::Open, by window.
#include "eCommonTipType.h"

namespace game {

enum eLoadType { eLoadTypeUnknow, eLoadTypeData, eLoadTypeLoginScene, eLoadTypeGameScene, eLoadTypeLevel };  // eUILoadingType
enum eWelfarePage { eWelfareSign, eWelfareOnline, eWelfareLuckTree, eWelfareSuperCard };                   // eDlgWelfareInfo
enum eCommonPage { eCommonDecompose = 100, eCommonCompose, eCommonSweepFight, eCommonRank, eCommonRankReward,  // eDlgCommon; below: eCommonTipType
                   eCommonHelp, eCommonNotice };  // the rules of a window (its number, which of them); what the operator tells all players

}
