/*
 * Describes one kind of item by its texts, prices, effects and limits, and answers what kind it
 * is. The value of eType decides which enum uSubType belongs to, and the meaning of uEffectType
 * and uEffectData0 changes with it too. Callers therefore ask isEquipment or isGem before they use
 * a level or a colour.
 */
#pragma once
// The kinds of things: equipment, materials, gems, packs.
#include "GameText.h"
#include "Table.h"

namespace game {

// Compared with the number in eType, so the values must go on matching the table; 0 is also what
// an unfilled item has.
enum eItemType { eItemTypeUnknow, eItemTypeEquip, eItemTypeNormal, eItemTypeRune };
enum eItemEquipType {
    eEquipTypeHead,
    eEquipTypeWeapon,
    eEquipTypeClothes,
    eEquipTypeRune,
    eEquipTypeRing,
    eEquipTypeNecklace,
    eEquipTypeMax,
    // Four pieces each of mount, wing and weapon
    eEquipAdvancedBegin = eEquipTypeMax,
    // One past the last piece: 6 + 3 x 4 = 18.
    eEquipAdvancedEnd = 18
};
enum eItemNormalSubType {
    // Starts at 1, so a sub type of 0 matches none of these.
    eItemNormalPetExp = 1,
    eItemNormalPetFriendly,
    eItemNormalGem,
    eItemNormalPackage,
    eItemFoodAdavancedMount,
    eItemFoodAdvancedWing,
    eItemFoodAdvancedWeapon,
    eItemNormalAdvancedPiece
};
enum eMulEquipmentType { eMETNormal, eMETRed };

struct ItemData {
    uint id = 0, eType = 0, uSubType = 0;  // eItemType; eItemEquipType or eItemNormalSubType
    GameText gtName, gtDesc, gtTypeDesc, gtHistroy;
    TableText szIcon, szPrefab;
    uint uSellMoney = 0, uOnekeyDiamonds = 0;
    uint uDecomposeCoin = 0, idDecomposeItem = 0, uDecomposeAmount = 0;
    uint uExpireSecond = 0, uNoEquipQualityLev = 0, uOverlayCnt = 0;
    uint uCoolGroupID = 0, uCoolDownTimeSed = 0;
    uint uEffectType = 0, uEffectData0 = 0;  // gem: colour, level; equipment: -, level
    uint idAttr = 0, uRandomAttrMinCnt = 0, uRandomAttrMaxCnt = 0, idRandomAttrMin = 0, idRandomAttrMax = 0;
    uint idSkillStatus = 0;
    GameText gtSkillStatusDes;
    uint uSkillActiveRate10000 = 0;
    uint uMetType = 0;  // eMulEquipmentType
    uint idTitleLimit = 0, idComposeMaterial = 0, uNeedComposeMaterialAmount = 0, uLimitPlayerLevel = 0;
    std::vector<uint> listFromType;  // where it can be found
    uint idEquipSuitAttrHalf = 0, idEquipSuitAttr = 0;

    void Read(Cells& row);
    bool isEquipment() const { return eType == eItemTypeEquip; }
    bool isAdvancedEquipment() const { return isEquipment() && uSubType >= eEquipAdvancedBegin && uSubType < eEquipAdvancedEnd; }
    // Sub type 13 gives (13 - 6) / 4 = 1, the wing. Types run from 0 to 2, so 3 means that it is
    // no advanced equipment.
    uint GetAdvancedEquipmentType() const { return isAdvancedEquipment() ? (uSubType - eEquipAdvancedBegin) / 4 : 3; }
    // Sub type 13 gives 7 % 4 = 3, the last of the four pieces; 4 means none.
    uint GetAdvancedEquipmentPosition() const { return isAdvancedEquipment() ? (uSubType - eEquipAdvancedBegin) % 4 : 4; }
    bool isGem() const { return Is(eItemNormalGem); }
    bool isConsumeItem() const { return Is(eItemNormalPackage); }
    bool isAdvancedPiece() const { return Is(eItemNormalAdvancedPiece); }
    uint GetGemColor() const { return uEffectType; }
    uint GetGemLev() const { return uEffectData0; }
    // The same field as the gem level; neither getter checks the kind.
    uint GetEquipmentLevel() const { return uEffectData0; }
    uint GetMETType() const { return uMetType; }
    Ref<Sprite> GetIcon() const;

private:
    // Both tests are needed: sub type 3 is a gem among normal things but a rune among equipment.
    bool Is(eItemNormalSubType kind) const { return eType == eItemTypeNormal && uSubType == kind; }
};

}
