/*
 * Reads experience curves, achievements, missions and titles, cell after cell in column order, and
 * loads the icons of achievements and missions.
 */
#include "MissionData.h"
#include "CsvReader.h"
#include "engine/assets.h"

namespace game {

void RoleExpData::Read(Cells& row) {
    row(id);
    // The level is not read but follows from the place of the cell: the first one after id is
    // level 1 at index 0, the last is level 300 at index 299.
    for (uint level = 1; level <= vecExp.size(); ++level) {
        vecExp[level - 1].uLevel = level;
        row(vecExp[level - 1].uExp);
    }
}

void AchievementData::Read(Cells& row) { row(id, uUIType, uType, uMapLevelLimit, gtName, gtDesc, arrData1, arrTagReward, szIcon); }

void MissionData::Read(Cells& row) {
    row(id, uPlayerLevelLimit, uMapLevelLimit, gtName, gtDesc, gtShortDesc, uType, uData, uTagData, idReward, uDayMissionScore, szIcon);
}

void TitleData::Read(Cells& row) {
    row(id, gtName, gtDesc, szIcon, idAttr, uAttackDamageAddon, uConsumeCredit, idGetTitleRewardDropTable);
    // The id is known by now, as the call above has read it; for other titles these fields stay 0.
    if (id == 1)
        row(uExpLimitExchangePerDay, uExpNeed, uExpCredit, uCreditItemLimitBuyPerday, uCreditItemNeedDiamond, uCreditItemCredit,
            uSuperCreditItemLimitBuyPerday, uSuperCreditItemNeedDiamond, uSuperCreditItemCredit);
}

Ref<Sprite> AchievementData::GetIcon() const { return Resources::Load<Sprite>(szIcon); }
Ref<Sprite> MissionData::GetIcon() const { return Resources::Load<Sprite>(szIcon); }

}
