/*
 * Reads a status row and tells good kinds from bad ones. Both depend on the order of the enums:
 * Read on eStatusRemoveType, isBuff on eStatusType.
 */
#include "StatusData.h"
#include "CsvReader.h"
#include "engine/assets.h"

namespace game {

void StatusData::Read(Cells& row) {
    row(id, gtName, gtDesc, szIcon, szPrefab, nLayerMax, nInitCount, uType);
    for (size_t kind = 0; kind < arrRemoveCondition.size(); ++kind) {
        row(arrRemoveCondition[kind]);
        // The first five ways have a condition and a flag, the last three a condition alone, which
        // makes 13 cells.
        if (kind < eStatusRemoveByReleaser) row(arrRemoveAll[kind]);
        else arrRemoveAll[kind] = true;
    }
    row(fEffectData, fContinueSecond, fEffectLoopSecond, idAttr, idExtraSkill, idExtraStatus, uExtraTime, uBaseType, uBaseAttrType,
        fBaseAttrPercent);
    // Attributes need at least one layer to start with. This must follow the reading of idAttr.
    if (nInitCount == 0 && idAttr) nInitCount = 1;
}

bool StatusData::isBuff(uint type) {
    // Both ends of a pair count. Kinds in the gaps, such as eStatusRollDece, are not buffs.
    static constexpr std::pair<uint, uint> Buffs[] = {{eStatusShield, eStatusSelfExplode}, {eStatusRollDamage, eStatusRollNoCtrl},
        {eStatusRollTime, eStatusInvincibleMultiple}, {eStatusInvincibleCut, eStatusSwordDamageInc},
        {eStatusSwordDouble, eStatusDanceBrave}, {eStatusSuckupDamage, eStatusContinueAddFriendlyHp}};
    return std::ranges::any_of(Buffs, [type](auto& range) { return type >= range.first && type <= range.second; });
}

Ref<Sprite> StatusData::GetIcon() const { return Resources::Load<Sprite>(szIcon); }

}
