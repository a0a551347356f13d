#pragma once
// Material dungeons, trials, expeditions, pet missions, the underworld and the trial towers.
#include "GameText.h"
#include "Table.h"

namespace game {

enum eMaterialCopyType { eMCMount = 1, eMCWing, eMCWeapon, eMCGem, eMCRefine, eMCGodEquipment, eMCTempI, eMCTempII };
enum eUnderWorldType { eUWTEasy = 1, eUWTNormal, eUWTHard, eUWTDiyu, eUWTBadDream, eUnderWorldTypeMax };

struct MaterialCopymapData {
    uint uType = 0, uStar = 0;
    GameText gtName;
    uint uUpgradeNeedPlayerLevel = 0, uUpgradeNeedTimes = 0;  // for this star; for the next one
    uint idDroptable = 0, uSweepLimitVipLevel = 0, idMonster = 0;

    void Read(Cells& row);
};

struct AdventureConfig {
    std::vector<MaterialCopymapData> vecMaterialCopymapData;
    std::array<uint, 2> arrMaterialCopyDropView{};  // things that are shown as the reward, here and below
    TableText szMaterialScenePrefab;
    uint uMaterialCopyChallengeLimitSecond = 0, uMaterialCopyPerdayTimes = 0;

    std::array<uint, 2> arrTrialDropView{};
    TableText szTrialScenePrefab;
    uint uTrialChallengeLimitSecond = 0, uTrialLevelMax = 0;
    std::vector<uint> vecTrialLevelLimitPlayerLevel;
    uint uTrialPerdayTimes = 0, idTrialBossBegin = 0;  // the boss of level l, step s, both from 0, is this id + 5 l + s
    uint idTrialBossDropFirstTime = 0, idTrialBossDropNotFirstTime = 0, uTrialSweepLimitVipLevel = 0;

    std::array<uint, 2> arrExpeditionDropView{};
    TableText szExpeditionPrefab;
    std::vector<uint> vecExpeditionLevelReward, vecExpeditionRankReward, vecExpeditionLevelScore, vecExpeditionBoss;

    std::array<uint, 2> arrPetMissionDropView{};
    uint uPetMissionReflashDiamond = 0;
    std::vector<uint> vecPetMissionLineSpecCondition;

    uint uUnderWorldMaxLevel = 0, uUnderWorldReflashTargetCostDiamond = 0;
    Grid<uint, eUnderWorldTypeMax, 10, 2> arrUnderWorldLevelRankRange{};
    Grid<uint, eUnderWorldTypeMax, 10> arrUnderWorldLevelReward{};

    uint uTrialTowerMaxlLevel = 0;
    std::vector<uint> vecTrialTowerCondition;
    std::array<std::vector<uint>, 3> vecTrialTowerOpenWeekday, vecTrialTowerBoss, vecTrialTowerReward;

    void Read(const CsvReader& table);
    Row<const MaterialCopymapData> GetMaterialCopymapData(uint type, uint star) const;

private:
    void ReadSettings(const CsvReader& table);
};

}
