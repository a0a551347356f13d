/*
 * Copies table rows into the records of hero growth, cell by cell, so the order of the fields in
 * each call must match the columns.
 */
#include "ProfessionData.h"
#include "CsvReader.h"
#include "app/Number.h"

namespace game {

void ProfessionData::Read(Cells& row) { row(ucProfession, ucProfessionSteps, idBaseAttr, idBaseAttrRatio, arrSkill); }

void StrengthenData::Read(Cells& row) { row(id, uType, uLevel, idUpgradeConsumeItem, uUpgradeConsumeAmount, idAttr); }

void RefineData::Read(Cells& row) {
    float success = 0, added = 0;
    row(id, uType, uLevel, idUpgradeConsumeItem, uUpgradeConsumeAmount, success, added, uBreakConsumeItem, uBreakConsumeItemAmount,
        uPlayerLevelLimit, idAttr);
    // The rates are read as float and turned into integers as they are, with no factor of 10000
    // applied.
    uSuccessRate10000 = Whole<uint>(success);
    uFailAddRate10000 = Whole<uint>(added);
}

void EmbedData::Read(Cells& row) { row.Skip()(uEquipType, uGemSlotIdx, uMapLevelLimit, uGemSubType); }

void SuitMasterData::Read(Cells& row) {
    row(id, Kind(type, eSuitMasterTypeMax), uLevel, gtName, gtDesc, uEquipAmountLimit, uEquipLevelLimit, uEquipQualityLimit, idAttribute,
        fWingMountGodWPAddon);
}

}
