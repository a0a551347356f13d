#pragma once
// A castable skill of one actor: when it may be cast, whom it reaches, what it does.
#include "IGameManager.h"
#include "Role.h"
#include "data/AISkillData.h"
#include "net/ItemRecords.h"
#include <optional>

namespace game {

class Monster;
struct ProfessionData;

class Skill : public Tracked {
public:
    explicit Skill(Role& owner) : _owner(owner) {}  // who outlives it
    bool Create(uint id, uint conditionId = 0);     // false: no such row. Again: it goes on by another one
    void SetRune(const ProfessionData& profession, Shared<_stSkill> info);  // a hero's skill, with what it has learned
    Shared<_stSkill> GetInfo() const { return _infoHeroSkill; }

    const AISkillData& GetData() const { return *_data; }
    bool IsFinished() const { return _isFinished; }
    bool IsSuspended() const { return _isSuspended; }
    float SkillLiveTime() const { return _fSkillLiveTime; }
    bool ComparePriority(const Skill& other) const { return _data->uPriority > other._data->uPriority; }

    // Its cooldown, in seconds
    bool IsInCoolTime() const { return _coolLeaveTimeSec > 0; }
    bool CanCast() const { return !IsInCoolTime(); }
    float GetCoolTimePercent();
    void ResetCoolTime();
    void StartCoolDown();
    float GetSkillCoolMaxSec() const { return _coolTotalTimeSec; }

    void Update(float dt) { UpdateCoolTime(dt), UpdateEffect(dt); }
    void UpdateCoolTime(float dt);
    void UpdateEffect(float dt);    // while it is being cast: strikes again and again
    bool CheckSkillConditions();  // uses up the thresholds that it meets
    bool StartCast(bool needCheck);
    void StopCast() { _isFinished = true; }
    void SuspendSkill();
    bool BreakSkill(eSkillBreakCondition type, float value);
    void CastSKillResult();
    int CastOnSingleTarget(Ref<Role> target, int totalCount);  // answers the change of its life
    void CheckOwnerRuneStatus() { CheckRuneStatus(_owner, true); }
    IGameManager::Targets GetTargets();
    int GetInvincibleHitCount() const;
    bool ShowPlayerSkillEffect(float& liveTime);

    int maxCastCount = -1, curCastCount = 0;  // up to 0: no limit

private:
    // Conditions
    bool CheckOwnerHPAndBattleTime() const;
    bool CheckFixHPValueCondition();
    bool CheckFixBattleTimeCondition();
    bool CheckCounts() const;
    float GetHPPercent() const;

    // Results
    void ShowEffect(std::string_view moment, const IGameManager::Targets& targets);
    void StartCastSkillByType();
    int GetHPHurtValue(Role& target, int totalTargets);
    void SummonMonster(Monster& caster);
    void DivideMonster(Monster& caster);
    void CopyMonster(Monster& caster);
    void CopyPlayer();
    void SetOnHero(Ref<Monster> monster, int hp);  // what a skill brought into the world

    // Runes: statuses that the hero has learned for this skill
    template <class Call> void ForEachRune(Call call) const;
    Row<const StatusData> GetRuneStatus(eStatusType type) const;  // none: not opened
    float GetRuneEffect(eStatusType type) const;
    float HandleDamageWithRune(float value) const;
    void CheckRuneStatus(Role& target, bool toSelf);
    void Apply(Role& target, uint idStatus);

    Role& _owner;
    Row<const AISkillData> _data;
    std::optional<AISkillCondition> _condition;  // a copy, since it uses up thresholds
    Row<const AISkillResult> _result;
    uint _idxHeroSkill = 0;  // of his profession
    Shared<_stSkill> _infoHeroSkill;
    float _coolLeaveTimeSec = 0, _coolTotalTimeSec = 0, _fSkillLiveTime = 0;
    float _fEffectLoopTimeSec = 0;  // until the result comes again
    Point _posOfPlayerWhenCast;
    uint _uLastSkillTime = 0;  // of the server
    bool _isSuspended = false, _isFinished = true, _isOneOffEffect = false;
};

}
