/*
 * Adds, removes, scales and describes sets of attributes. A set has a whole number and a fraction
 * for each slot of eRoleAttrType, and Equip and UnEquip change the two apart. The enum, the names
 * here and the cells of the table share one slot order, so a new attribute has to enter all three
 * at the same place.
 */
#include "RoleAttr.h"
#include "CsvReader.h"
#include "DataManager.h"
#include "app/Format.h"
#include "app/Number.h"

namespace game {

std::string GetAttrDesPrefix(uint slot) {
    struct Name {
        uint idText;
        std::string_view otherwise;
    };
    static constexpr Name Names[] = {{115, "物理攻击力"}, {116, "血量"}, {117, "物理防御力"}, {118, "魔法防御力"}, {119, "魔法攻击力"},
        {120, "攻击速度增加"}, {121, "重击率增加"}, {122, "溅射增加"}, {123, "物理伤害百分比加成"}, {124, "魔法伤害百分比加成"},
        {125, "物理伤害百分比减免"}, {126, "魔法伤害百分比减免"}, {127, "伤害百分比加成"}, {128, "伤害百分比减免"},
        {129, "物理攻击百分比加成"}, {130, "物理防御百分比加成"}, {131, "魔法攻击百分比加成"}, {132, "魔法防御百分比加成"},
        {133, "血量百分比加成"}, {359, "攻击型宠物伤害百分比"}, {360, "防御型宠物伤害百分比"}, {361, "辅助型宠物伤害百分比"},
        {362, "森林阵营宠物伤害百分比"}, {363, "圣堂阵营宠物伤害百分比"}, {364, "深渊阵营宠物伤害百分比"}, {365, "攻击型宠物附加直接伤害"},
        {366, "防御型宠物附加直接伤害"}, {367, "辅助型宠物附加直接伤害"}, {368, "森林阵营宠物附加直接伤害"},
        {369, "圣堂阵营宠物附加直接伤害"}, {370, "深渊阵营宠物附加直接伤害"}};
    // Checks the number of names, not their order, which must follow eRoleAttrType.
    static_assert(std::size(Names) == eRAMax);
    return Has(Names, slot) ? Tables().GetGameText(Names[slot].idText, Names[slot].otherwise) : "";
}

void RoleAttr::Read(Cells& row) {
    row(id, ucPowerFlag, ucPVPFlag);
    // Slots 0 to 5 have two cells, value then fraction; from slot 6 on there is just the fraction.
    for (uint slot = 0; slot < eRAMax; ++slot) {
        if (slot <= eRAAttackSpeed) row(arrVal[slot]);
        row(arrPercent[slot]);
    }
    row(uAttrQuality);
}

// Keeps the quality alone. The id and both flags fall back to their defaults too, so a set with
// POWER_FLAG_ALL has flag 1 afterwards.
void RoleAttr::Clear() { *this = {.uAttrQuality = uAttrQuality}; }

void RoleAttr::Equip(const RoleAttr& other) {
    if (ucPowerFlag != POWER_FLAG_ALL && ucPowerFlag != other.ucPowerFlag) return;
    for (uint slot = 0; slot < eRAMax; ++slot) {
        // Summed in 64 bits, since two large ints could overflow before Limit brings the sum back
        // to int.
        arrVal[slot] = Limit(int64_t(arrVal[slot]) + other.arrVal[slot]);
        arrPercent[slot] += other.arrPercent[slot];
    }
}
void RoleAttr::UnEquip(const RoleAttr& other) {
    for (uint slot = 0; slot < eRAMax; ++slot) {
        arrVal[slot] = Limit(int64_t(arrVal[slot]) - other.arrVal[slot]);
        arrPercent[slot] -= other.arrPercent[slot];
    }
}
void RoleAttr::Multiply(float factor) {
    for (int& value : arrVal) value = Whole(float(value) * factor);
    for (float& percent : arrPercent) percent *= factor;
}

std::string RoleAttr::GetValDesc(uint slot, bool bShowAddUnshowAttr) const {
    // For slots 0 to 4, the fraction that raises each: 1000 HP with 0.2 in eRAHPAP shows 1200.
    static constexpr eRoleAttrType Partners[] = {eRAPhysicAttackAP, eRAHPAP, eRAPhysicDefenseAP, eRAMagicDefenseAP, eRAMagicAttackAP};
    const float factor = bShowAddUnshowAttr && Has(Partners, slot) ? 1 + arrPercent[Partners[slot]] : 1;
    if (slot != eRAAttackSpeed) {
        // With nothing to raise it the int is printed directly, as a float can't hold every int
        // above 16,777,216.
        if (At(arrVal, slot)) return std::to_string(factor == 1 ? arrVal[slot] : Whole(float(arrVal[slot]) * factor));
        if (arrPercent[slot] == 0) return "0";
    }
    // Reached by attack speed, and by slots with a fraction but no value: 0.125 gives 12.5%.
    return Format("{0:0.##}%", {arrPercent[slot] * 100});
}

std::string RoleAttr::GetDesc() const {
    std::string text;
    for (uint slot = 0; slot < eRAMax; ++slot)
        if (arrVal[slot] || arrPercent[slot] != 0)
            text += Format("+<#17873D>{0}</color>{1} ", {GetValDesc(slot, false), GetAttrDesPrefix(slot)});
    return text;
}

}
