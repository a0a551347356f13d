#pragma once
// A set of combat attributes: what equipment, titles, pets and statuses give, and the sum that an actor fights with.
#include "Table.h"
#include <string>

namespace game {

enum eRoleAttrType {
    // Values
    eRAPhysicAttack,
    eRAHP,
    eRAPhysicDefense,
    eRAMagicDefense,
    eRAMagicAttack,
    // Fractions
    eRAAttackSpeed,
    eRADuntRate,
    eRAAttackSpurting,
    eRAPhysicDamageAP,
    eRAMagicDamageAP,
    eRAPhysicDamageDP,
    eRAMagicDamageDP,
    eRADamageAP,
    eRADamageDP,
    eRAPhysicAttackAP,
    eRAPhysicDefenseAP,
    eRAMagicAttackAP,
    eRAMagicDefenseAP,
    eRAHPAP,
    ePetAttackTypeDamageAP,
    ePetDefenseTypeDamageAP,
    ePetHelpTypeDamageAP,
    ePetForestTypeDamageAP,
    ePetPalaceTypeDamageAP,
    ePetAbyssTypeDamageAP,
    ePetAttackTypeDamageAddon,
    ePetDefenseTypeDamageAddon,
    ePetHelpTypeDamageAddon,
    ePetForestTypeDamageAddon,
    ePetPalaceTypeDamageAddon,
    ePetAbyssTypeDamageAddon,
    eRAMax,
    eRABASE = eRAAttackSpeed,
    eRAUIShow = eRAPhysicAttackAP
};

std::string GetAttrDesPrefix(uint slot);  // the name of an attribute

class RoleAttr {
public:
    static constexpr uint POWER_FLAG_ALL = 2;  // accepts every other set

    uint id = 0;  // 0: made at run time
    uint ucPowerFlag = 1, ucPVPFlag = 0;
    std::array<int, eRAMax> arrVal{};
    std::array<float, eRAMax> arrPercent{};
    uint uAttrQuality = 0;

    void Read(Cells& row);
    void Clear();
    void Equip(const RoleAttr& other);  // ignored when the power flags don't agree
    void UnEquip(const RoleAttr& other);
    void Equip(Row<const RoleAttr> other) {
        if (other) Equip(*other);
    }
    void UnEquip(Row<const RoleAttr> other) {
        if (other) UnEquip(*other);
    }
    void Multiply(float factor);

    float GetVal(uint slot) const { return float(At(arrVal, slot)) * (1 + At(arrPercent, slot)); }
    float GetPercent(uint slot) const { return At(arrPercent, slot); }
    std::string GetValDesc(uint slot, bool bShowAddUnshowAttr) const;
    std::string GetDesc() const;
};

}
