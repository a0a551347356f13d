/*
 * Defines the kinds of status, the ways in which one ends, and the table row that describes one.
 * The numeric values matter: uType holds them as plain numbers, and the static tests compare
 * ranges of them, so they work without a loaded row.
 */
#pragma once
// Buffs and debuffs that last for a while.
#include "GameText.h"
#include "Table.h"

namespace game {

// A kind inserted in the middle renumbers all after it, while the table keeps its numbers. 0 to 18
// are good, 19 to 25 bad, 26 to 49 runes in six groups of four, and 50 to 55 the rest.
enum eStatusType {
    eStatusShield,
    eStatusAttrIncrease,
    eStatusSuckBloodByDamage,
    eStatusSuckBloodByAttack,
    eStatusInvincible,
    eStatusJuniorReflect,
    eStatusSeniorReflect,
    eStatusImmuneAll,
    eStatusImmuneControl,
    eStatusImmuneDebuffer,
    eStatusImmunePhysical,
    eStatusImmuneMagic,
    eStatusImmuneRepel,
    eStatusImmuneStun,
    eStatusContinueAddHp,
    eStatusRage,
    eStatusHolyShield,
    eStatusAcceleration,
    eStatusSelfExplode,
    eStatusAttrDecrease,
    eStatusStun,
    eStatusPalsy,
    eStatusContinueDecHp,
    eStatusBleeding,
    eStatusDecelerate,
    eStatusRepel,
    // Runes of the hero's skills, by slot
    eStatusRollDamage,
    eStatusRollNoCtrl,
    eStatusRollDece,
    eStatusRollTime,
    eStatusCloneDamage,
    eStatusCloneCurse,
    eStatusCloneSuckBlood,
    eStatusCloneTime,
    eStatusInvincibleMultiple,
    eStatusInvincibleBlood,
    eStatusInvincibleCut,
    eStatusInvincibleDunt,
    eStatusRageDamage,
    eStatusRagePurify,
    eStatusRageShield,
    eStatusRageSuckBlood,
    eStatusSwordAcce,
    eStatusSwordDamageInc,
    eStatusSwordDisperse,
    eStatusSwordDouble,
    eStatusDanceBrave,
    eStatusDanceStun,
    eStatusDanceRepel,
    eStatusDanceShield,
    // Others
    eStatusSuckupDamage,
    eStatusBaseAttrDamageWithTheShieldByHpPercentWhoMake,
    eStatusJuniorReflectByAttr,
    eStatusBaseAttrCreateShieldWithShieldBomb,
    eStatusContinueAddFriendlyHp,
    eStatusHpEffectDec,
    eStatusMax,
    // Both limits are exclusive: good kinds are below 19, bad ones run from 19 to 25. Runes and
    // later kinds lie beyond both, so use isBuff for those.
    eGoodStatusMax = eStatusAttrDecrease,
    eBadStatusMax = eStatusRollDamage
};

// StatusData::Read expects a second cell for the ways before eStatusRemoveByReleaser. Moving one
// across that border changes the layout of the table.
enum eStatusRemoveType {
    eStatusRemoveByAttackNum,
    eStatusRemoveByHitNum,
    eStatusRemoveByHP,
    eStatusRemoveByStun,
    eStatusRemoveByDisperseOrPurify,
    eStatusRemoveByReleaser,
    eStatusRemoveByOverlap,
    eStatusRemoveByOtherStatus,
    eStatusRemoveMax
};

// Of a level's boss whom a weak or a strong hero meets
enum eLevelBossStatus : uint { eStatusWeakHero = 10000, eStatusWeakHeroToo, eStatusStrongHero };

struct StatusData {
    uint id = 0;
    GameText gtName, gtDesc;
    TableText szIcon, szPrefab;
    int nLayerMax = 0, nInitCount = 0;
    uint uType = 0;  // eStatusType
    std::array<float, eStatusRemoveMax> arrRemoveCondition{};  // 0 or less: not removed that way
    // From eStatusRemoveByReleaser on, Read sets this to true without asking the table.
    std::array<bool, eStatusRemoveMax> arrRemoveAll{};         // or one layer
    float fEffectData = 0, fContinueSecond = 0, fEffectLoopSecond = 0;
    uint idAttr = 0, idExtraSkill = 0, idExtraStatus = 0, uExtraTime = 0;
    uint uBaseType = 0, uBaseAttrType = 0;  // whose attribute the kinds 51 to 53 read, and which
    float fBaseAttrPercent = 0;

    void Read(Cells& row);
    static bool isBuff(uint type);  // good for whoever carries it
    // The runes are 26 to 49, ends included, so 25 and 50 give true. It does not tell good from
    // bad: eStatusStun gives true as well.
    static bool isNotSkillRuneBuff(uint type) { return type < eStatusRollDamage || type > eStatusDanceShield; }
    Ref<Sprite> GetIcon() const;
};

}
