/*
 * Holds the rows behind a hero's progress and answers small questions about missions. The two type
 * enums number the kinds of goal, and a row carries such a number in uType. Experience is a curve
 * with one entry a level, while an achievement has up to ten stages in two arrays matched by
 * index. A mission can tell whether a hero has reached it and whether it counts for the day.
 */
#pragma once
// What a hero works towards: experience, achievements, missions, titles.
#include "GameText.h"
#include "Table.h"

namespace game {

struct ExpData {
    uint uLevel = 0, uExp = 0;  // to leave it
};

struct RoleExpData {
    uint id = 0;  // 1 is the hero's curve
    // Level n sits at index n - 1, so level 0 and levels above 300 have no entry and must be kept
    // out by the caller.
    std::array<ExpData, 300> vecExp{};

    void Read(Cells& row);
};

// A row's uType is a plain number from the table. A kind put between two others would renumber
// those after it, so the order must go on matching the table.
enum eAchievementType {
    eATPlayerLevel,
    eATVipLevel,
    eATSkillTotalLevel,
    eATRuneTotalLevel,
    eATTitle,
    eATRedEquipmentTotalStep,
    eATEquipmentStrengthenTotalLevel,
    eATEquipmentGemTotalLevel,
    eATEquipmentRefineTotalLevel,
    eATPetAmount,
    eATSSRUpPetAmount,
    eATPetTotalLevel,
    eATPetTotalFriendlyLevel,
    eATPetTotalAwaken,
    eATPetTotalStars,
    eATPetTotalBloody,
    eATPetTotalVariation,
    eATPetSoulSkillTotalLevel,
    eATAdMountStepMax,
    eATAdWingStepMax,
    eATAdWeaponStepMax,
    eATAdMountEquipmentMinStep,
    eATAdWingEquipmentMinStep,
    eATAdWeaponEquipmengMinStep,
    eATAdMountGrowupMedicineAmount,
    eATAdWingGrowupMedicineAmount,
    eATAdWeaponGrowupMedicineAmount,
    eATSkinMountTotalLevel,
    eATSkinWingTotalLevel,
    eATSkinWeaponTotalLevel,
    eATSkinClothTotalLevel,
    eATSkinHeadTotalLevel,
    eATFaceAmount,
    eATMapMaxLevel,
    eATPVPRankBest,
    eATPersonalBossMaxLevel,
    eATMoorBossMaxLevel,
    eATWorldBossDamangeMax,
    eATMeetBossMaxLevel,
    eATMaterialCopymapTimes,
    eATTrialHardMaxLevel,
    eATPetMission5StarsTime,
    eATExpeditionTimes,
    eATWPvpStep,
    eATSweepFightingTimes,
    eATSummonPetTimes,
    eATSummonGodEquipmentTimes,
    eATLuckTreeTimes,
    eAchievementTypeMax
};

struct AchievementData {
    uint id = 0, uUIType = 0, uType = 0, uMapLevelLimit = 0;
    GameText gtName, gtDesc;
    // The goal and the reward of a stage share an index, though Read takes all ten goals before
    // the ten rewards.
    std::array<uint, 10> arrData1{}, arrTagReward{};  // goals and rewards of its stages
    TableText szIcon;

    void Read(Cells& row);
    Ref<Sprite> GetIcon() const;
};

enum eMissionType {
    // Has to stay first: isToday takes the types above this one as missions of the day.
    eMTKillBoss,
    eMTEquipmentDecompose,
    eMTEquipmentStrengthen,
    eMTEquipmentRefine,
    eMTPetUpgrade,
    eMTPetFeed,
    eMTSweepFight,
    eMTSummonPet,
    eMTIAP,
    eMTPvp,
    eMTMaterialCopymap,
    eMTPersonalBoss,
    eMTMoorBoss,
    eMTWorldBoss,
    eMTTrailBoss,
    eMTPetMission,
    eMTWPvp,
    eMTExpedition,
    eMTDayTemp1,
    eMTDayTemp2,
    eMTDayTemp3,
    eMTDayTemp4,
    eMTDayTemp5,
    eMissionTypeMax
};

struct MissionData {
    uint id = 0, uPlayerLevelLimit = 0, uMapLevelLimit = 0;
    GameText gtName, gtDesc, gtShortDesc;
    uint uType = 0, uData = 0, uTagData = 0;  // uTagData is the count that is asked for
    uint idReward = 0, uDayMissionScore = 0;
    TableText szIcon;

    void Read(Cells& row);
    Ref<Sprite> GetIcon() const;
    // The limits themselves are enough: with limits 10 and 20, a hero of level 10 on map level 20
    // passes, and on map level 19 does not.
    bool isOpen(uint uPlayerLevel, uint uMapLevel) const { return uPlayerLevel >= uPlayerLevelLimit && uMapLevel >= uMapLevelLimit; }
    // True for types 1 to 22; false for 0, the boss kills, and for numbers past the end of the
    // enum.
    bool isToday() const { return uType > eMTKillBoss && uType < eMissionTypeMax; }
};

struct TitleData {
    uint id = 0;
    GameText gtName, gtDesc;
    TableText szIcon;
    uint idAttr = 0, uAttackDamageAddon = 0, uConsumeCredit = 0, idGetTitleRewardDropTable = 0;

    // The exchange for credit, in the title with id 1 only
    uint uExpLimitExchangePerDay = 0, uExpNeed = 0, uExpCredit = 0;
    uint uCreditItemLimitBuyPerday = 0, uCreditItemNeedDiamond = 0, uCreditItemCredit = 0;
    uint uSuperCreditItemLimitBuyPerday = 0, uSuperCreditItemNeedDiamond = 0, uSuperCreditItemCredit = 0;

    void Read(Cells& row);
};

}
