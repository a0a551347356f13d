/*
 * Reads one growth table into level rows, passive skill columns and view columns, and turns a
 * growth level into attributes. Read has to fill the config first, because a level is split into
 * step and star by a setting from row 1. AddTotalAttr finds the level's row through
 * GetAdvancedData and sums what the attribute table holds for the ids in it.
 */
#include "AdvancedConfig.h"
#include "CsvReader.h"
#include "DataManager.h"

namespace game {

void AdvancedData::Read(Cells& row) {
    row.Skip()(uStep, uStar, idAttrBase, uExpNeed, uFeedNeed, uGrowupMedicineMax, idAttrPerMedicine, fMoveAddon, uWorldBCFlag,
        arrPassiveSkillOpenMax);
}

void AdvancedConfig::Read(const CsvReader& table) {
    // Must come before the loop, which takes skill levels only up to uPassiveSkillLevelMax; while
    // that is 0, no skill level is read.
    if (table.IsRecord(1)) {
        table.Across(1, 31)(uAdvancedStepMax, uAdvancedStarsPerStep, idGrowupMedicine);
        table.Across(1, 14)(uPassiveSkillLevelMax, uEquipPiecesComposeNeedAmount, arrEquipPiecesID);
    }
    for (int r = 1; r < table.getRowCount(); ++r) {
        if (!table.IsRecord(r)) continue;
        if (size_t(r) <= arrPassiveSkillName.size())
            table.Across(r, 20)(arrPassiveSkillName[r - 1], arrPassiveSkillIcon[r - 1], arrPassiveSkillUpgradeConsumeItemID[r - 1]);
        if (uint(r) <= uPassiveSkillLevelMax) {
            Cells row = table.Across(r, 23);
            // Cells 23 to 30 hold a count and an attribute id for each skill in turn, so skill 1
            // has 25 and 26. A cell that can't be read still leaves its entry, at 0.
            for (size_t skill = 0; skill < 4; ++skill)
                row(arrPassiveSkillUpgradeConsumeCount[skill].emplace_back(), arrPassiveSkillAttrBase[skill].emplace_back());
        }
    }
    table.ReadAll(arrAdvancedData);
    for (int r = 1; r <= 10; ++r)
        if (table.IsRecord(r))
            table.Across(r, 34)(listSkinNeedStep.emplace_back(), arrStepViewName.emplace_back(), arrStepViewDesc.emplace_back(),
                arrStepViewPrefabs.emplace_back());
}

Row<const AdvancedData> AdvancedConfig::GetAdvancedData(uint usLevel) const {
    if (uAdvancedStarsPerStep == 0) return {};
    // Level 0 wraps and has no row.
    const uint step = (usLevel - 1) / uAdvancedStarsPerStep + 1, star = (usLevel - 1) % uAdvancedStarsPerStep + 1;
    // With 10 stars a step, level 10 is step 1, star 10, and level 11 is step 2, star 1.
    return First(arrAdvancedData, [&](const AdvancedData& row) { return row.uStep == step && row.uStar == star; });
}

Row<const AdvancedData> AdvancedConfig::GetNextData(uint usLevel) const {
    const auto next = GetAdvancedData(usLevel + 1);
    return next && next->uStep <= uAdvancedStepMax ? next : nullptr;
}

uint AdvancedConfig::GetPassiveSkillUnlockStepLev(uint idx) const {
    uint least = ~0u;
    for (const AdvancedData& row : arrAdvancedData)
        if (At(row.arrPassiveSkillOpenMax, idx)) least = std::min(least, row.uStep);
    return least;
}

uint AdvancedConfig::GetBestView(uint uStep) const {
    // Needs of 1, 4 and 7 give step 5 view 2. The need of view 1 is never checked, so even an
    // empty list gives a view.
    for (size_t view = listSkinNeedStep.size(); view > 1; --view)
        if (uStep >= listSkinNeedStep[view - 1]) return uint(view);
    return 1;
}

TableText AdvancedConfig::GetPrefabs(uint viewId) const {
    return Has(arrStepViewPrefabs, viewId - 1) ? arrStepViewPrefabs[viewId - 1] : TableText();
}

RoleAttr AdvancedConfig::GetTotalAttr(uint usLevel, uint uGrowupEat, std::span<const uint8_t, 4> arrSkillLev) const {
    RoleAttr total;
    total.ucPowerFlag = RoleAttr::POWER_FLAG_ALL;
    AddTotalAttr(total, usLevel, uGrowupEat, arrSkillLev);
    return total;
}

void AdvancedConfig::AddTotalAttr(RoleAttr& total, uint usLevel, uint uGrowupEat, std::span<const uint8_t, 4> arrSkillLev) const {
    const Row<const AdvancedData> level = GetAdvancedData(usLevel);
    if (!level) return;

    total.Equip(Tables().GetAttrData(level->idAttrBase));
    if (const auto medicine = Tables().GetAttrData(level->idAttrPerMedicine)) {
        // A copy, as the row in the table is shared and must not be multiplied itself.
        RoleAttr eaten = *medicine;
        eaten.Multiply(float(uGrowupEat));
        total.Equip(eaten);
    }
    // Skill level 0 gives -1 and adds nothing; level 3 takes entry 2.
    for (size_t skill = 0; skill < arrSkillLev.size(); ++skill)
        if (const int reached = arrSkillLev[skill] - 1; Has(arrPassiveSkillAttrBase[skill], reached))
            total.Equip(Tables().GetAttrData(arrPassiveSkillAttrBase[skill][reached]));
}

}
