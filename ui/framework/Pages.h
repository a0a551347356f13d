#pragma once
// What windows open of each other: pages for guiManager::Open, by window.

namespace game {

enum eLoadType { eLoadTypeUnknow, eLoadTypeData, eLoadTypeLoginScene, eLoadTypeGameScene, eLoadTypeLevel };  // eUILoadingType
enum eWelfarePage { eWelfareSign, eWelfareOnline, eWelfareLuckTree, eWelfareSuperCard };                   // eDlgWelfareInfo
enum eCommonPage { eCommonDecompose = 100, eCommonCompose, eCommonSweepFight, eCommonRank, eCommonRankReward };  // eDlgCommon; below: eCommonTipType

}
