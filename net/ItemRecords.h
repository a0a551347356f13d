#pragma once
// Items, pets, skills, skins and advancement lines as the link carries them. Fields stand in the order of the wire, SIZE is their bytes
// there.
#include "ByteStreamBuff.h"

namespace game {

struct _stItemBase {
    static constexpr size_t SIZE = 10;
    uint idItem = 0;  // of this one item; 0: made by the client
    uint idData = 0;  // its row
    uint uExpireTime = 0;

    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

struct _stItem : _stItemBase {  // a stack of the item bag
    static constexpr size_t SIZE = 12;
    uint16_t usOverlay = 0;

    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

struct _stEquipItem : _stItemBase {  // also drops and rewards
    static constexpr size_t SIZE = 20;
    Fixed<uint, 5> arrRandomAttr{};  // the first is the stack count of everything but equipment

    uint GetOverlayNum() const { return arrRandomAttr[0]; }
    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

struct _stPet {
    static constexpr size_t SIZE = 50;
    uint8_t id = 0;             // its row; 0: the place is free
    uint8_t ucPositionFlag = 0;  // 1 to 3 fight, 4 and 5 are in reserve, 0 rests
    uint8_t ucMission = 0;      // the line it is away on + 1
    uint8_t ucStarLev = 0;
    uint16_t usLevel = 0;
    uint uExp = 0;
    uint16_t usLevelBreak = 0;
    uint8_t ucFriendlyLev = 0;
    uint uFriendlyExp = 0;
    uint8_t ucPVPSoulSkillLev = 0;
    Fixed<uint16_t, 5> arrPassiveSkillLev{};
    Fixed<uint, 5> arrPassiveSkillBreak{};
    uint8_t ucSkin = 0;
    uint8_t ucAwakenLev = 0;
    uint8_t ucBloodFromLev = 0;
    uint uBloodExp = 0;
    uint8_t ucVariationLev = 0;
    uint uVariationExp = 0;

    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

struct _stPetMission {
    static constexpr size_t SIZE = 5;
    uint8_t idMission = 0;
    uint uMissionFinishTime = 0;  // 0: not started, 0xffffffff: done

    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

struct _stSkill {
    static constexpr size_t SIZE = 13;
    uint idSkill = 0;    // the row of its level; 0: not learned
    uint ucInstall = 0;  // its slot, from 1; 0: in none
    uint16_t usLevel = 0;
    Fixed<uint16_t, 4> arrRuneLevel{};

    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

struct _stSkin {  // one kind of skins
    static constexpr size_t SIZE = 42;
    uint16_t idSkinInstall = 0;       // the one that is worn
    Fixed<uint16_t, 20> arrLevel{};  // 0: not active

    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

struct _stAdvanced {  // mount, wing or weapon
    static constexpr size_t SIZE = 98;
    uint16_t usLevel = 0;
    uint uExp = 0;
    uint idSuitMaster = 0;
    uint uGrowupEat = 0;
    Fixed<uint8_t, 4> arrSkillLev{};
    Fixed<Shared<_stEquipItem>, 4> arrEquip;

    // Levels count stars from 1, so many make a step. A line that has not begun has neither.
    uint GetStepLev(uint starsPerStep) const { return !starsPerStep ? 1 : usLevel ? (usLevel - 1u) / starsPerStep + 1 : 0; }
    uint GetStars(uint starsPerStep) const { return starsPerStep && usLevel ? (usLevel - 1u) % starsPerStep + 1 : usLevel; }
    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

}
