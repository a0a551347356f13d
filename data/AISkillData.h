#pragma once
// Skills of all actors, one row a level, with their results and the conditions under which monsters cast them.
// The rows are read only: a skill that uses up its condition keeps a copy.
#include "GameText.h"
#include "Table.h"

namespace game {

enum eSkillCastType { eSkillCastNow, eSkillCastNeedCharge, eSkillCastContinue };
enum eSkillTargetType {
    eSkillTargetSinglePlayer,
    eSkillTargetSingleBoss,
    eSkillTargetSingleSelf,
    eSkillTargetPlayerAround,
    eSkillTargetBossAround,
    eSkillTargetSelfFrontFan,
    eSkillTargetSelfFrontRect,
    eSkillTargetPlayerLocation,
    eSkillTargetSelfAround,
    eSkillTargetPlayerFrontRect,
    eSkillTargetSelfAroundAndBossFirst,
    eSkillTargetSelfAroundEx,
    eSkillTargetNone
};
enum eSkillBreakCondition : int { eSkillBreakByAttack, eSkillBreakByDamage, eSkillBreakByStun };
enum eSkillResultType { eSkillResultDamageEqually, eSkillResultDamageAverage, eSkillResultAddHP, eSkillResultDisperse, eSkillResultPurify };
enum eSkillBreakType { eSBTWillBreak, eSBTNoBreakNoCtrl, eSBTNoBreakYesCtrl };
enum eSkillHurtType { eSkillHurtMagic, eSkillHurtLife };

struct AISkillData {
    uint id = 0;  // family + level
    GameText gtName, gtDesc, gtEffect;
    TableText szIcon, szAnim;
    float fCoolTimeSecond = 0;
    uint uPriority = 0;
    uint uCastType = 0, uCastTypeCondition = 0;
    float fCastTypeValue = 0, fCastLoopSecond = 0;
    uint uBreakType = 0;
    std::array<float, 3> arrBreakCondition{};  // eSkillBreakCondition
    uint uTargetType = 0;  // eSkillTargetType
    std::array<uint, 2> arrTargetCondition{};  // its shape
    bool isTargetMaster = false;
    uint uResultId = 0;
    float fCloneDamangePercent = 0;
    uint uLearnLevel = 0, uUpgradeNeedLevel = 0, uUpgradeConsumeCoin = 0, uPower = 0;
    TableText skillAfx;

    void Read(Cells& row);
    Ref<Sprite> GetIcon() const;
};

struct AISkillCondition {  // 0 switches a test off
    uint id = 0;
    float fHPPercentMin = 0, fHPPercentMax = 0;
    uint uBattleTimeMin = 0, uBattleTimeMax = 0;
    std::vector<uint> lsHPValueFix, lsBattleTimeFix;  // fire once each
    uint lostBufferType = 0, lostBufferOwner = 0, lostBufferCount = 0;  // owner: 0 the caster, 1 the hero
    uint gainBufferType = 0, gainBufferOwner = 0, gainBufferCount = 0;
    uint uFixSkillID = 0, uAttackCount = 0, uBrakeSkillID = 0, uDeadTime = 0, uIntevalTime = 0, uLordBeAttackTimes = 0;

    void Read(Cells& row);
};

struct AISkillResult {
    uint id = 0, uHurtType = 0;
    bool bDamageEquallyByPercent = false;
    std::array<float, 5> arrResultVal{};  // eSkillResultType
    uint uResultCopySelf = 0;
    float fResultCopyLiveSec = 0;
    std::vector<uint> lsResultSummonId, lsResultSummonCount;
    uint uResultDivideId = 0, uResultDivideCount = 0;
    std::vector<uint> arrStatusIDs;
    float fRecoveryPercentByDamage = 0;

    void Read(Cells& row);
};

struct SkillConfig {
    uint uSkillMaxLevel = 0, uSkillRuneMaxLevel = 0;
    Grid<uint, 6, 4> arrSkillRuneID{};  // [skill slot][rune]: the status of level L has this id + L - 1
    Grid<uint, 6, 4> arrSkillRuneUnlock{}, arrSkillRuneUpgradeMaterial{};
    std::vector<uint> listRuneUpgradeMaterialNeedCnt;  // by rune level
    Grid<std::vector<uint>, 6, 4> arrListRunePower;

    void Read(const CsvReader& table);
};

}
