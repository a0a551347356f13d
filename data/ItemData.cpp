/*
 * Reads the row of an item and loads its icon from the path in it.
 */
#include "ItemData.h"
#include "CsvReader.h"
#include "engine/assets.h"

namespace game {

void ItemData::Read(Cells& row) {
    // The arguments stand in the order of the columns, not of the fields in the struct, so a new
    // column needs its field at the same place here.
    row(id, eType, uSubType, gtName, gtDesc, gtTypeDesc, gtHistroy, szIcon, szPrefab, uSellMoney, uOnekeyDiamonds, uDecomposeCoin,
        idDecomposeItem, uDecomposeAmount, uExpireSecond, uNoEquipQualityLev, uOverlayCnt, uCoolGroupID, uCoolDownTimeSed, uEffectType,
        uEffectData0, idAttr, uRandomAttrMinCnt, uRandomAttrMaxCnt, idRandomAttrMin, idRandomAttrMax, idSkillStatus, gtSkillStatusDes,
        uSkillActiveRate10000, uMetType, idTitleLimit, idComposeMaterial, uNeedComposeMaterialAmount, uLimitPlayerLevel,
        MayBeEmpty(listFromType), idEquipSuitAttrHalf, idEquipSuitAttr);
}

Ref<Sprite> ItemData::GetIcon() const { return Resources::Load<Sprite>(szIcon); }

}
