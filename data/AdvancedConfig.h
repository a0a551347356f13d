#pragma once
// Growth of mount, wings and weapon: one table each, all of the same layout.
#include "GameText.h"
#include "RoleAttr.h"
#include <span>

namespace game {

enum eAdvancedType { eAdvancedMount, eAdvancedWing, eAdvancedWeapon, eAdvancedTypeMax };

struct AdvancedData {
    uint uStep = 0, uStar = 0;  // both from 1
    uint idAttrBase = 0, uExpNeed = 0, uFeedNeed = 0;
    uint uGrowupMedicineMax = 0, idAttrPerMedicine = 0;
    float fMoveAddon = 0;
    uint uWorldBCFlag = 0;
    std::array<uint, 4> arrPassiveSkillOpenMax{};  // 0: not open yet

    void Read(Cells& row);
};

struct AdvancedConfig {
    uint eType = 0;
    uint uAdvancedStepMax = 0, uAdvancedStarsPerStep = 0, idGrowupMedicine = 0;
    uint uPassiveSkillLevelMax = 0;
    uint uEquipPiecesComposeNeedAmount = 0;
    std::array<uint, 4> arrEquipPiecesID{};
    std::array<GameText, 4> arrPassiveSkillName;
    std::array<TableText, 4> arrPassiveSkillIcon;
    std::array<uint, 4> arrPassiveSkillUpgradeConsumeItemID{};
    std::array<std::vector<uint>, 4> arrPassiveSkillUpgradeConsumeCount, arrPassiveSkillAttrBase;  // by level - 1
    std::vector<AdvancedData> arrAdvancedData;
    std::vector<uint> listSkinNeedStep;  // one entry a view
    std::vector<GameText> arrStepViewName, arrStepViewDesc;
    std::vector<TableText> arrStepViewPrefabs;

    void Read(const CsvReader& table);
    Row<const AdvancedData> GetAdvancedData(uint usLevel) const;
    Row<const AdvancedData> GetNextData(uint usLevel) const;  // of the level above; none at the highest, whatever rows follow
    uint GetPassiveSkillUnlockStepLev(uint idx) const;  // all bits set: never
    TableText GetPrefabs(uint viewId) const;          // from 1; "": none
    uint GetBestView(uint uStep) const;               // that such a step may wear
    // Of the growth itself; what is worn comes on top.
    RoleAttr GetTotalAttr(uint usLevel, uint uGrowupEat, std::span<const uint8_t, 4> arrSkillLev) const;
    // As its flag wants it.
    void AddTotalAttr(RoleAttr& total, uint usLevel, uint uGrowupEat, std::span<const uint8_t, 4> arrSkillLev) const;
};

}
