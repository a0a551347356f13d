/*
 * Keeps the pet tables in memory: a record for a pet, a pair's step or a mission, and one
 * PetConfig for what holds for all pets. PetConfig::Read has to run before the getters mean
 * anything, since until then the lists are empty and the numbers 0. Its lists go by star, quality
 * or level, and a maximum level beside a list is often also the number of rows read into it.
 */
#pragma once
// Pets, their pairs and missions, and all settings that pets share.
#include "GameText.h"
#include "Race.h"
#include "Table.h"

namespace game {

// These values index the arrays per quality, and ReadSettings takes one column for each: a fifth
// quality would make the level costs run into column 46, which holds idLevelBreakMaterial.
enum ePetQuality { ePetQualityR, ePetQualitySR, ePetQualitySSR, ePetQualitySSSR, ePetQualityMax };
enum ePetAttackType { ePetAttackTypeNormal, ePetAttackTypeAttack, ePetAttackTypeProtect };
enum ePetCombType { ePetCombLevel = 1, ePetCombAwakenLev };

struct PetData {
    uint id = 0;
    GameText gtName, gtDesc;
    uint uRace = 0, uQuality = 0, uAttackType = 0;
    std::array<TableText, 3> arrPrefab;  // by look
    TableText szIcon;
    uint uGetFromShop = 0, uGetFromMarket = 0, uGetFromRoulette = 0;
    GameText gtGetFromDesc;
    uint uSummonWorldBCFlag = 0;
    float fMoveSpeedFac = 0;
    uint idPieces = 0;
    uint idActiveSkillBegin = 0, idSoulSkillBegin = 0;  // the skill of level L has this id + L
    uint idSoulSkillCondition = 0;
    GameText gtGeniusSkillName;
    TableText szGeniusIcon;
    GameText gtGeniusSkillDesc;
    uint idBaseAttr = 0;
    uint idStarBaseAttrFun = 0, idLevelBaseAttrFun = 0, idFriendlyAttrFun = 0, idGeniusSkillAttrFun = 0;  // for DataManager::GetAttrFunData
    uint idPassiveSkillAttrFun = 0, idBloodAttrFun = 0, idVariationAttrFun = 0;

    void Read(Cells& row);
    Ref<Sprite> GetIcon() const;
    Ref<Sprite> GetGeniusSkillIcon() const;
};

struct PetConfig {
    static constexpr uint Stars = 21;  // 0 to 20

    Table<PetData> listPetData;
    Grid<uint, ePetQualityMax, Stars, 4> arrStarsPiecesNeed{};  // [quality][star]: own pieces, then three further kinds
    std::array<uint, 5> arrFightingSlotOpenLevelLimit{};
    uint uFightingSlotAllOpenVipLevel = 0;
    uint uMaxLevel = 0, idLevelMaterial = 0, uExpPerLevelMaterial = 0;
    std::array<std::vector<uint>, ePetQualityMax> listLevelExpPerQuality;
    uint idLevelBreakMaterial = 0;
    std::vector<uint> listLevelBreakMaterialCnt;
    uint uMaxFriendlyLevel = 0;
    // In listGeniusSkillOpenLevel entry 0 belongs to friendly level 1 and holds a level of the
    // genius skill, not a friendly level.
    std::vector<uint> listFriendlyLevelExp, listGeniusSkillOpenLevel;
    // The largest entry of listGeniusSkillOpenLevel, worked out while reading; it has no cell of
    // its own.
    uint uGeniusSkillMaxLevel = 0;
    uint uPvpSoulSkillMaxLevel = 0, idPvpSoulMaterial = 0;
    std::vector<uint> listPvpSoulItemConsumeNeedLimit;
    uint uPassiveSkillMaxLevel = 0, idPassiveSkillBreakMaterial = 0;
    std::vector<uint> listPassiveSkillNeedCoin, listPassiveSkillNeedBreakMaterialCnt;
    uint uAwakenMaxLevel = 0;
    std::vector<uint> listAwakenNeedPiecesCnt;
    // Caps by star, 0 to 20. The last entry also sets how many rows are read into the lists of
    // blood and variation costs.
    std::vector<uint> listBloodMaxLevelEveryStars, listVariationMaxLevelEveryStars;
    uint idBloodMaterial = 0, uExpPerBloodMaterial = 0;
    std::array<std::vector<uint>, ePetQualityMax> listBloodLevelExpPerQuality;
    uint idVariationMaterial = 0, uExpPerVariationMaterial = 0;
    std::array<std::vector<uint>, ePetQualityMax> listVariationLevelExpPerQuality;
    // Reading starts at race 1 and combination 1, so the enums index directly and the entries at 0
    // stay empty.
    Grid<std::vector<uint>, 4, eRaceCompMax> listRaceCompStatusId;  // [race][combination]
    Grid<GameText, 4, eRaceCompMax> listRaceCompDesc;
    std::array<uint, eRaceCompMax> arrRaceCompMapLevelDecPercent{};
    // A factor, read as percent and divided by 100, like arrPlayerRepressFac and the two owner
    // shares; arrRaceCompMapLevelDecPercent stays in percent.
    float fMonsterRepressFac = 0;
    std::array<float, eRaceCompMax> arrPlayerRepressFac{};
    float _fOwnerPercent = 0, _fOwnerPercentLevelAddon = 0;
    uint uResetPetCostDiamond = 0;
    std::vector<uint> vecFriendlyMaxLevelEveryStars, vecPassiveSkillMaxLevelEveryStars;
    std::array<uint, 5> arrPassiveOpenStarsLevel{};

    void Read(const CsvReader& table);
    // Asks for the first entry above 0, which is where the skill opens at all.
    uint GetGeniusSkillOpenLimtFriendlyLevel() const { return GetGeniusSkillNextLevelNeddFriendlyLevel(0); }
    uint GetGeniusSkillMaxLevel() const { return uGeniusSkillMaxLevel; }
    uint GetGeniusSkillNextLevelNeddFriendlyLevel(uint uCurLev) const;  // 0: none
    // The own pieces at star 0. Quality 0 isn't read from the table and so gives 0; a quality
    // beyond the enum gives 10.
    uint GetPetSummonNeedPieceAmount(uint uQuality) const { return uQuality < ePetQualityMax ? arrStarsPiecesNeed[uQuality][0][0] : 10; }

private:
    void ReadSettings(const CsvReader& table);
};

struct PetCombData {  // a step of a pair; the steps of one pair share the group
    uint id = 0, idGroup = 0;
    GameText gtName;
    uint uType = 0, uLevel = 0;  // ePetCombType
    std::array<uint, 2> arrPetID{}, arrPetValue{};  // arrPetValue is what each pet must reach
    uint idAttr = 0;

    void Read(Cells& row);
};

struct PetMissionData {
    uint id = 0, uQuality = 0, uRandomWidget = 0;
    TableText szIcon;
    uint uMissionTime = 0, uMissionPetCnt = 0, idReward = 0;
    // Parallel arrays: the race and the stars at one index come from the same cell.
    std::array<uint, 3> arrFixMissionRaceType{}, arrFixMissionStars{};
    uint idFixPetReward = 0;
    GameText gtName, gtDesc;

    void Read(Cells& row);
    Ref<Sprite> GetIcon() const;
};

}
