#pragma once
// The features of the game that a hero unlocks. Each is a row of the lock table: the level and the map level that it needs.

namespace game {

enum eLockType : int {
    eLTSkill, eLTXPSkill, eLTRune, eLTTitle, eLTEquip, eLTGodEquip, eLTStrengthen, eLTGem, eLTRefine, eLTSkin,
    eLTFace, eLTPet, eLTMount, eLTWing, eLTGodWeapon, eLTMap, eLTSweepFight, eLTPersonBoss, eLTMoorBoss, eLTWorldBoss,
    eLTMeetBoss, eLTMCMount, eLTMCWing, eLTMCGodWeapon, eLTMCGem, eLTMCRefine, eLTMCGodEquipment, eLTTrailBoss, eLTPetMission, eLTExpedition,
    eLTPVP, eLTWPVP, eLTDayMission, eLTAchievement, eLTEquipmentDecompose, eLTSummonGodEquipment = 36, eLTSummonPet, eLTMarket, eLTVip,
    eLTWelfare, eLTAdvanceDay, eLTPetActivity, eLTNewServerActivity, eLTFirstIAPGiftbox, eLTPerdayFirstIAPGiftbox, eLTZeroGiftbox, eLTRank, eLTAuto, eLTTrialTowerMount,
    eLTTrialTowerWing, eLTTrialTowerWeapon, eLTUnderWorldEasy, eLTUnderWorldNormal, eLTUnderWorldHard, eLTUnderWorldDiYu, eLTUnderWorldBadDream, eLTHome, eLTExpeditionTeam, eLTChestActivity,
    eLTMax
};

}
