/*
 * Fills skills, their conditions, their results and the rune settings from rows of the data
 * tables. Cells are taken from left to right, so the order of the arguments is the order of the
 * columns, and a new column needs its field at the same place.
 */
#include "AISkillData.h"
#include "CsvReader.h"
#include "app/OutLog.h"
#include "engine/assets.h"

namespace game {

void AISkillData::Read(Cells& row) {
    // Read as a number first, since only 1 means true.
    uint master = 0;
    row(id, gtName, gtDesc, gtEffect, szIcon, szAnim, fCoolTimeSecond, uPriority, uCastType, uCastTypeCondition, fCastTypeValue,
        fCastLoopSecond, uBreakType, arrBreakCondition, uTargetType, master, arrTargetCondition, uResultId, fCloneDamangePercent,
        uLearnLevel, uUpgradeNeedLevel, uUpgradeConsumeCoin, uPower, skillAfx);
    isTargetMaster = master == 1;
}

void AISkillCondition::Read(Cells& row) {
    row(id, fHPPercentMin, fHPPercentMax, uBattleTimeMin, uBattleTimeMax, NoZeros(lsHPValueFix), NoZeros(lsBattleTimeFix), lostBufferType,
        lostBufferOwner, lostBufferCount, gainBufferType, gainBufferOwner, gainBufferCount, uFixSkillID, uAttackCount, uBrakeSkillID,
        uDeadTime, uIntevalTime, uLordBeAttackTimes);
}

void AISkillResult::Read(Cells& row) {
    row(id, uHurtType, bDamageEquallyByPercent, arrResultVal, uResultCopySelf, fResultCopyLiveSec, NoZeros(lsResultSummonId),
        NoZeros(lsResultSummonCount), uResultDivideId, uResultDivideCount, MayBeEmpty(NoZeros(arrStatusIDs)), fRecoveryPercentByDamage);
    // The two lists belong together by index. A difference is only logged; the row stays as it was
    // read.
    if (lsResultSummonId.size() != lsResultSummonCount.size()) OutLog::LogError("Monster Data: 召唤怪物id数与召唤怪物数量不同.");
}

void SkillConfig::Read(const CsvReader& table) {
    if (table.IsRecord(1)) table.Across(1, 27)(uSkillMaxLevel, uSkillRuneMaxLevel);
    for (int slot = 0; slot < 6; ++slot) {
        if (!table.IsRecord(slot + 1)) continue;
        // Slots 0 to 5 stand in rows 1 to 6. Each rune takes three cells from column 29 on, so
        // rune 2 begins at 35 and the last ends at 40, just before the next block.
        Cells row = table.Across(slot + 1, 29);
        for (size_t rune = 0; rune < 4; ++rune)
            row(arrSkillRuneID[slot][rune], arrSkillRuneUnlock[slot][rune], arrSkillRuneUpgradeMaterial[slot][rune]);
    }
    // The greatest level must be read before this; if its row is absent it is 0 and no level is
    // read. Each row gives one amount and 6 * 4 powers, and level L lands at index L - 1 as long
    // as no row is skipped.
    for (int r = 1; uint(r) <= uSkillRuneMaxLevel && r < table.getRowCount(); ++r) {
        if (!table.IsRecord(r)) continue;
        Cells row = table.Across(r, 41);
        row(listRuneUpgradeMaterialNeedCnt.emplace_back());
        for (auto& runes : arrListRunePower)
            for (auto& levels : runes) row(levels.emplace_back());
    }
}

Ref<Sprite> AISkillData::GetIcon() const { return Resources::Load<Sprite>(szIcon); }

}
