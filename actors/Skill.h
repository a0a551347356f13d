#pragma once
// A castable skill of one actor: when it may be cast, whom it reaches, what it does.
#include "IGameManager.h"
#include "Role.h"
#include "data/AISkillData.h"
#include "net/ItemRecords.h"

namespace game {

struct ProfessionData;

class Skill : public Tracked {
public:
    explicit Skill(Role& owner) : _owner(owner) {}  // who outlives it
    bool Create(uint id, uint conditionId = 0);     // false: no such row
    void SetRune(const ProfessionData& profession, Shared<_stSkill> info);  // a hero's skill, with what it has learned

    const AISkillData& GetData() const { return _data; }
    bool IsFinished() const { return _isFinished; }
    bool IsSuspended() const { return _isSuspended; }
    float SkillLiveTime() const { return _fSkillLiveTime; }
    bool ComparePriority(const Skill& other) const { return _data.uPriority > other._data.uPriority; }

    // Its cooldown, in seconds
    bool IsInCoolTime() const { return _coolLeaveTimeSec > 0; }
    bool CanCast() const { return !IsInCoolTime(); }
    float GetCoolTimePercent();
    void ResetCoolTime();
    void StartCoolDown();
    float GetSkillCoolMaxSec() const { return _coolTotalTimeSec; }
    void SetSkillCoolMaxSec(float seconds) { _coolTotalTimeSec = seconds; }
    void SetSkillCoolTime(float seconds) { _coolLeaveTimeSec = seconds; }

    void Update(float dt);
    bool CheckSkillConditions();  // uses up the thresholds that it meets
    bool StartCast(bool needCheck);
    void StopCast() { _isFinished = true; }
    void SuspendSkill();
    bool BreakSkill(eSkillBreakCondition type, float value);
    void CastSKillResult();
    IGameManager::Targets GetTargets();
    int GetInvincibleHitCount() const;
    bool ShowPlayerSkillEffect(float& liveTime);
    Row<const StatusData> GetRuneStatus(eStatusType type) const;  // of an opened rune

    int maxCastCount = -1, curCastCount = 0;  // up to 0: no limit

private:
    Role& _owner;
    AISkillData _data;
    float _coolLeaveTimeSec = 0, _coolTotalTimeSec = 0, _fSkillLiveTime = 0;
    bool _isSuspended = false, _isFinished = true;
};

}
