/*
 * Carries one skill through its life: a table row is loaded, conditions are checked, the cast
 * begins, its result falls on the targets, and the cooldown runs. StartCast leads into
 * StartCastSkillByType, which either casts the result at once, starts the beats that UpdateEffect
 * counts, or leaves the result to a later call of CastSKillResult. That one asks GetTargets anew
 * and sends each target through CastOnSingleTarget. Runes change damage, cooldown, duration and
 * statuses along the way. Create must have succeeded before the rest is used, since the row is
 * read without a test.
 */
#include "Skill.h"
#include "Monster.h"
#include "Player.h"
#include "SfxManager.h"
#include "app/AudioManager.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/ProfessionData.h"
#include "engine/navigation.h"
#include "net/ServerClock.h"
#include <numbers>

namespace game {

static uint Now() { return ServerClock::Instance().GetServerTime(); }

bool Skill::Create(uint id, uint conditionId) {
    const auto& tables = Tables();
    _data = tables.GetAISkillDataById(id);
    if (!_data) return false;
    _result = tables.GetAISkillResultById(_data->uResultId);
    // A fresh copy of the condition brings back thresholds that an earlier one had used up.
    // Cooldown, cast count and runes stay as they were. Without a condition row just the cast
    // limit can refuse a cast.
    const auto condition = tables.GetAISkillConditionById(conditionId);
    _condition = condition ? std::optional(*condition) : std::nullopt;
    _fSkillLiveTime = _data->fCastTypeValue;
    return true;
}

// Cooldown

void Skill::ResetCoolTime() {
    _coolLeaveTimeSec = 0;
    // For a player the count means charges spent, so the end of the cooldown refills them. For
    // others it goes on, because CheckCounts measures their progress by it.
    if (_owner.roleType() == RT_PLAYER) curCastCount = 0;
}

void Skill::StartCoolDown() {
    // Each learned rune takes its seconds off, and one that is not learned takes 0: 10 seconds
    // with runes of 3 and 2 leave 5. The result stops at 0.
    _coolLeaveTimeSec = _data->fCoolTimeSecond;
    for (const eStatusType rune : {eStatusRagePurify, eStatusSwordDisperse, eStatusDanceRepel})
        _coolLeaveTimeSec = std::max(_coolLeaveTimeSec - GetRuneEffect(rune), 0.f);
    _fSkillLiveTime = _data->fCastTypeValue + GetRuneEffect(eStatusRollTime);
    // Kept above 0 because GetCoolTimePercent divides by it.
    _coolTotalTimeSec = _coolLeaveTimeSec ? _coolLeaveTimeSec : 1;
    _uLastSkillTime = Now();
}

float Skill::GetCoolTimePercent() {
    if (IsInCoolTime()) return Fraction(_coolLeaveTimeSec / _coolTotalTimeSec);
    ResetCoolTime();
    return 0;
}

void Skill::UpdateCoolTime(float dt) {
    if (!IsInCoolTime()) return;
    _coolLeaveTimeSec -= dt;
    if (_coolLeaveTimeSec <= 0) ResetCoolTime();
}

void Skill::UpdateEffect(float dt) {
    if (_isFinished || _fEffectLoopTimeSec <= 0) return;
    _fEffectLoopTimeSec -= dt;
    if (_fEffectLoopTimeSec > 0) return;
    // Adding the loop time keeps the rhythm: with 0.5 per beat and 0.1 left, a frame of 0.25 gives
    // -0.15 and then 0.35 until the next one. A loop time of 0 leaves the timer at 0, so the skill
    // strikes once and then rests.
    _fEffectLoopTimeSec += _data->fCastLoopSecond;
    if (_fEffectLoopTimeSec <= 0) _fEffectLoopTimeSec = _data->fCastLoopSecond;  // a long frame drops beats, it does not end them
    CastSKillResult();
}

// Conditions

float Skill::GetHPPercent() const { return float(_owner.GetHp()) * 100 / float(_owner.GetMaxHp()); }

bool Skill::CheckSkillConditions() {
    // This limit holds for everybody; the table's conditions bind monsters and pets alone.
    if (maxCastCount > 0 && curCastCount >= maxCastCount) return false;
    if (!_condition || (_owner.roleType() != RT_MONSTER && _owner.roleType() != RT_PET)) return true;
    // The range test stands before the two that use up thresholds, so a cast refused by it costs
    // none of them.
    return CheckOwnerHPAndBattleTime() && CheckFixHPValueCondition() && CheckFixBattleTimeCondition() && CheckCounts();
}

bool Skill::CheckOwnerHPAndBattleTime() const {
    const AISkillCondition& c = *_condition;
    const float hp = GetHPPercent();
    const uint time = _owner.GetBattleTime();
    // A maximum of 0 switches the whole range off, its minimum included. Life is in percent, 0 to
    // 100.
    if (c.fHPPercentMax > 0 && (hp < c.fHPPercentMin || hp > c.fHPPercentMax)) return false;
    if (c.uBattleTimeMax && (time < c.uBattleTimeMin || time > c.uBattleTimeMax)) return false;
    // With uDeadTime set the dead may pass here, and CheckCounts then demands that the caster is
    // dead.
    return c.uDeadTime || _owner.IsNotDead();
}

// Of thresholds that fire once, the last that is met goes with all before it.
template <class Meets> static bool UseUp(std::vector<uint>& thresholds, uint never, Meets meets) {
    if (thresholds.empty()) return true;
    // The search runs from the back, so the list has to start with what is met first: falling
    // life, rising time. With 80, 50, 20 and life at 45 percent, 50 is found, 50 and 80 become 0,
    // and 20 stays for later. A deep drop thus gives one cast, not several.
    const auto met = std::find_if(thresholds.rbegin(), thresholds.rend(), meets);
    std::fill(met, thresholds.rend(), never);
    return met != thresholds.rend();
}
bool Skill::CheckFixHPValueCondition() {
    return UseUp(_condition->lsHPValueFix, 0, [hp = GetHPPercent()](uint threshold) { return hp <= float(threshold); });
}
bool Skill::CheckFixBattleTimeCondition() {
    // A threshold of 30 is met at 30 and 31, no longer at 32. Comparing first keeps the unsigned
    // difference from wrapping.
    return UseUp(_condition->lsBattleTimeFix, 9999999,
        [time = _owner.GetBattleTime()](uint threshold) { return time >= threshold && time - threshold <= 1; });
}

bool Skill::CheckCounts() const {
    const AISkillCondition& c = *_condition;
    const int64_t next = int64_t(curCastCount) + 1;  // each cast needs as many again
    const auto layersOf = [&](uint owner, auto count) {
        const Ref<Role> hero = owner == 1 ? Ref<Role>(_owner.GetGameManager()->GetPlayer()) : nullptr;
        // Owner 0 is the caster and 1 the player; another number, or no player, counts as 0 layers
        // and so fails. With a needed count of 3 and two casts behind it, 9 layers are asked for.
        return owner == 0 ? count(_owner.GetRoleStatus()) : hero ? count(hero->GetRoleStatus()) : 0;
    };
    if (c.lostBufferCount &&
        layersOf(c.lostBufferOwner, [&](auto& s) { return s.GetStatusLostCount(c.lostBufferType); }) < c.lostBufferCount * next)
        return false;
    if (c.gainBufferCount &&
        layersOf(c.gainBufferOwner, [&](auto& s) { return s.GetStatusGainCount(c.gainBufferType); }) < c.gainBufferCount * next)
        return false;
    if (c.uFixSkillID && curCastCount >= _owner.GetSkillUsedCount(c.uFixSkillID)) return false;
    // The division rounds down: at 5 attacks per cast, 12 attacks allow two casts, and a count of
    // 2 is refused until the 15th attack.
    if (c.uAttackCount && std::cmp_greater_equal(curCastCount, _owner.GetNormalAttackNum() / c.uAttackCount)) return false;
    if (c.uBrakeSkillID && curCastCount >= _owner.GetSkillBreakedCount(c.uBrakeSkillID)) return false;
    // The minimum turns a server clock that lies behind the last cast into 0 elapsed time, where
    // the unsigned difference would wrap to a huge one.
    if (c.uIntevalTime && Now() - std::min(Now(), _uLastSkillTime) < c.uIntevalTime) return false;
    if (c.uLordBeAttackTimes && _owner.GetOwner()->GetBeAttackTimes() < c.uLordBeAttackTimes * next) return false;
    return !c.uDeadTime || _owner.IsDead();
}

// Casting

bool Skill::StartCast(bool needCheck) {
    if (needCheck && !CheckSkillConditions()) return false;
    // Must come before StartCastSkillByType, which sets the one-off flag and may finish the skill
    // within the same call.
    _isFinished = _isSuspended = _isOneOffEffect = false;
    if (curCastCount < maxCastCount) ++curCastCount;
    // Remembered for eSkillTargetPlayerLocation, which strikes where the hero stood at the start
    // of the cast, even if he has moved on.
    if (const Ref<Player> hero = _owner.GetGameManager()->GetPlayer()) _posOfPlayerWhenCast = hero->GetPosition();
    StartCastSkillByType();
    AudioManager::PlayEffect(_data->skillAfx);
    ShowEffect(" cast", {_owner.GetAttackTarget()});
    const bool isMonster = _owner.roleType() == RT_MONSTER, isCheckedPet = _owner.roleType() == RT_PET && needCheck;
    // With three charges a player's first two casts start no cooldown and the third does. A limit
    // of 0 or -1 has no charges to spare, so there each cast starts it.
    const bool hasCharges = maxCastCount >= 0 && curCastCount < maxCastCount;
    if (isMonster || isCheckedPet || !hasCharges) StartCoolDown();
    return true;
}

// The config name is the icon's name plus the moment: an icon "fire" asks for "fire cast" when the
// cast starts and for "fire" when the result falls.
void Skill::ShowEffect(std::string_view moment, const IGameManager::Targets& targets) {
    const RoleType kind = _owner.roleType();
    // Heroes bring their own.
    if (SfxManager::IsCreate() && (kind == RT_MONSTER || kind == RT_PET))
        SfxManager::Play(std::string(_data->szIcon).append(moment), &_owner, targets);
}

void Skill::StartCastSkillByType() {
    const bool isBarShown = _owner.roleType() == RT_MONSTER;
    if (_data->uCastType == eSkillCastNow) {
        // 0: the result comes with the animation, 1: with the caster's next attack, 2: at once
        _isOneOffEffect = _data->uCastTypeCondition == 1 || _data->uCastTypeCondition == 2;
        if (_data->uCastTypeCondition == 0) _owner.TriggerNormalSkillAnim(_data->szAnim);
        if (_data->uCastTypeCondition == 2) CastSKillResult();
    } else if (_data->uCastType == eSkillCastNeedCharge) {
        if (isBarShown && _data->uCastTypeCondition) _owner.ShowSingBar(true, _data->fCastTypeValue, false);
        // Only animation and bar start here; the charged result needs its own call of
        // CastSKillResult.
        _owner.TriggerSingSkillAnim(_data->szAnim);
    } else if (_data->uCastType == eSkillCastContinue) {
        _owner.TriggerSingSkillAnim(_data->szAnim);
        // Has to be above 0, because UpdateEffect takes 0 for a skill without beats.
        _fEffectLoopTimeSec = .01f;  // the first result comes with the next update
        if (isBarShown) _owner.ShowSingBar(true, _data->fCastTypeValue, true);
    }
}

void Skill::SuspendSkill() {
    if (_isFinished || std::exchange(_isSuspended, true)) return;  // one that only waits to be cast, or a second stun
    --curCastCount;                                                // it does not count
}

bool Skill::BreakSkill(eSkillBreakCondition type, float value) {
    if (!_data || _data->uBreakType != eSBTWillBreak) return false;
    const float threshold = At(_data->arrBreakCondition, type);
    // A threshold of 0 means that this kind of event cannot break the skill.
    if (threshold <= 0) return false;
    // Below 1 the threshold is a share of the caster's full life: at 0.2 and 1000 life a hit of
    // 250 gives 0.25 and breaks, while 200 does not. A stun breaks whatever its value.
    if (type == eSkillBreakByDamage && threshold < 1) value /= float(_owner.GetMaxHp());
    const bool isBroken = type == eSkillBreakByStun || value > threshold;
    _isFinished |= isBroken;
    return isBroken;
}

bool Skill::ShowPlayerSkillEffect(float& liveTime) {
    liveTime = _fSkillLiveTime;
    const Ref<IPlayer> hero = Ref<Role>(&_owner).As<IPlayer>();
    if (!hero) return _owner.roleType() != RT_MONSTER;
    const auto is = [this](std::string_view name) {
        // The unsigned char matters: tolower is undefined for negative values, which a plain char
        // may hold.
        return std::ranges::equal(_data->szAnim, name, {}, [](unsigned char c) { return std::tolower(c); });
    };
    const auto targets = GetTargets();
    if (is("skill3")) hero->ShowOmnislashAction(GetInvincibleHitCount(), targets, liveTime);
    if (is("skill4") && !targets.empty()) hero->ShowAbstractAction(targets, _data->fCastTypeValue);
    return true;
}

// Whom it reaches

int Skill::GetInvincibleHitCount() const {
    return Limit(int64_t(_data->arrTargetCondition[0]) + Whole(GetRuneEffect(eStatusInvincibleMultiple)));
}

IGameManager::Targets Skill::GetTargets() {
    IGameManager& world = *_owner.GetGameManager();
    const auto one = [](Ref<Role> target) { return target ? IGameManager::Targets{target} : IGameManager::Targets{}; };
    const ActivityType fight = world.IsInGameCopy() ? world.GetCurrentGameCopyType() : Activ_None;
    const bool isMonster = _data->isTargetMaster;
    // In a duel the target type of the row is ignored. There is at most one target, and a missing
    // one gives an empty list.
    if (IsDuel(fight)) return one(isMonster ? _owner.GetAttackTarget() : _owner.GetOwner());

    // What the two numbers mean depends on the target type: c0 is mostly a radius, but for
    // eSkillTargetSelfAroundEx c1 is the radius and c0, with the rune's bonus, the number of
    // targets.
    const float c0 = float(_data->arrTargetCondition[0]), c1 = float(_data->arrTargetCondition[1]);
    const auto around = [&](Point center, float radius, int count = 0, bool bossFirst = false) {
        return world.GetFixCountTargetsInCircle(isMonster, count, center, radius, bossFirst);
    };
    const Ref<Role> hero = world.GetPlayer();
    switch (_data->uTargetType) {
    case eSkillTargetSinglePlayer: return one(hero);
    case eSkillTargetSingleBoss: return one(world.GetTargetBoss(&_owner));
    case eSkillTargetSingleSelf: return one(&_owner);
    case eSkillTargetPlayerAround: return hero ? around(hero->GetPosition(), c0) : one({});
    case eSkillTargetBossAround: {
        const Ref<Role> boss = world.GetTargetBoss(&_owner);
        return boss ? around(boss->GetPosition(), c0) : one({});
    }
    case eSkillTargetSelfFrontFan: return world.GetTargetsInFan(isMonster, _owner.transform(), c0, c1);
    case eSkillTargetSelfFrontRect: return world.GetTargetsInRectangle(isMonster, _owner.transform(), c0, c1);
    case eSkillTargetPlayerLocation: return around(_posOfPlayerWhenCast, c0);
    case eSkillTargetSelfAround: return around(_owner.GetPosition(), c0 ? c0 : c1, GetInvincibleHitCount());
    case eSkillTargetPlayerFrontRect: return hero ? world.GetTargetsInRectangle(isMonster, hero->transform(), c0, c1) : one({});
    case eSkillTargetSelfAroundAndBossFirst: return around(_owner.GetPosition(), c0, 0, true);
    case eSkillTargetSelfAroundEx: return around(_owner.GetPosition(), c1, GetInvincibleHitCount());
    default: return {};
    }
}

// What it does

void Skill::CastSKillResult() {
    if (_result) {
        // Asked again for each result, so a beat of a continued skill reaches those who stand
        // there now.
        const auto targets = GetTargets();
        ShowEffect("", targets);
        int64_t change = 0;
        // The count stays that of the whole list, even if some die on the way, so the shares of
        // the rest do not grow.
        for (const Ref<Role>& target : targets) change += CastOnSingleTarget(target, int(targets.size()));
        CheckOwnerRuneStatus();
        if (const Ref<Monster> monster = Ref<Role>(&_owner).As<Monster>()) {
            SummonMonster(*monster);
            DivideMonster(*monster);
            // Without the test for clones each copy could copy itself in turn.
            if (_result->uResultCopySelf && !monster->spawn.isClone) CopyMonster(*monster);
        } else if (_owner.roleType() == RT_PLAYER) {
            CopyPlayer();
        }
        _owner.CheckBloodSuckStatus(Limit(change));
    }
    // Also without a result row, or such a skill would not end by itself.
    if (_isOneOffEffect) _isFinished = true;
}

void Skill::Apply(Role& target, uint idStatus) {
    // A stun would end the wait of a dead hero.
    if (target.IsNotDead()) target.GetRoleStatus().AddStatus(idStatus, &_owner, _owner.GetMagicDamage(true));
}

int Skill::CastOnSingleTarget(Ref<Role> to, int totalCount) {
    if (!_result || !to || to->IsDead()) return 0;  // it may have died between two strikes
    Role& target = *to;
    int change = 0;
    // Relies on the order of the hurt types: those after eSkillHurtLife leave life alone and bring
    // just statuses and runes.
    if (_result->uHurtType <= eSkillHurtLife) {
        change = GetHPHurtValue(target, totalCount);
        target.OnMagicDamage(change);
    }
    // Both strips come before the new statuses, so they cannot take off what this very hit brings.
    if (_result->arrResultVal[eSkillResultDisperse] > 0) target.GetRoleStatus().Strip(true);
    if (_result->arrResultVal[eSkillResultPurify] > 0) _owner.GetRoleStatus().Strip(false);
    const bool isForHimself = _infoHeroSkill && (_idxHeroSkill == 4 || _idxHeroSkill == 5);
    for (const uint id : _result->arrStatusIDs) Apply(isForHimself ? _owner : target, id);
    CheckRuneStatus(target, false);
    return change;
}

int Skill::GetHPHurtValue(Role& target, int totalTargets) {
    const auto& values = _result->arrResultVal;
    const float magic = _owner.GetMagicDamage(true), life = float(target.GetMaxHp());
    const bool isLife = _result->uHurtType == eSkillHurtLife;
    // By percent, 150 with magic damage of 200 gives 300. Otherwise, unless the hurt type is life,
    // a value below 1 is a share of the target's full life, and 1 or more is plain points.
    float damage = values[eSkillResultDamageEqually];
    if (_result->bDamageEquallyByPercent) damage = damage * (isLife ? life : magic) / 100;
    else if (!isLife && damage < 1) damage *= life;
    const int fixed = isLife ? Whole(std::floor(damage)) : 0;  // passes defence and shields
    // The value is just a switch; what is shared out is the magic damage, 200 among 4 targets
    // adding 50 to each.
    if (values[eSkillResultDamageAverage] > 0) damage += magic / float(totalTargets);
    // The fixed part is taken out after the runes: 10 percent of 5000 life is 500, a rune of 0.2
    // makes it 600, and only the 100 on top meets defence and shields.
    damage = HandleDamageWithRune(damage) - float(fixed);
    damage = target.CalculateMagicDamage(&_owner, damage);
    const int64_t taken = int64_t(target.GetRoleStatus().OnDecHp(Whole(std::floor(damage)), false)) + fixed;
    const float heal = values[eSkillResultAddHP];
    // The answer is negative for a loss and positive for a gain. A heal up to and including 1 is a
    // share, so 1 restores the full life and not one point.
    return Limit((heal > 0 ? Whole(heal <= 1 ? std::floor(heal * life) : heal) : 0) - taken);
}

// Who comes into the world

static Point OnCircle(Point center, float radius, double turn) {
    // Turn counts in whole circles: 0 lies along x, 0.25 along z. The height of the center is
    // kept.
    const double angle = 2 * std::numbers::pi * turn;
    return center + Point{float(std::cos(angle)), 0, float(std::sin(angle))} * radius;
}

void Skill::SetOnHero(Ref<Monster> monster, int hp) {
    if (!monster) return;
    // An hp of 0 leaves the life that the monster came with.
    if (hp) monster->SetMaxHP(hp);
    monster->spawn.lifeTime = _result->fResultCopyLiveSec;
    monster->spawn.isBySkill = true;
    monster->SetAttackTarget(_owner.GetGameManager()->GetPlayer());
}

void Skill::SummonMonster(Monster& caster) {
    const float radius = caster.GetRoleRadius();
    const auto& ids = _result->lsResultSummonId;
    const auto& counts = _result->lsResultSummonCount;
    if (ids.size() != counts.size()) return;
    uint total = 0, made = 0;
    // Entries without an id are left out, so the ring has no gaps: 2 of one kind and 3 of another
    // stand a fifth of a circle apart.
    for (size_t i = 0; i < ids.size(); ++i) total += ids[i] ? counts[i] : 0;
    for (size_t i = 0; i < ids.size(); ++i) {
        for (uint n = 0; ids[i] && n < counts[i]; ++n) {
            const Point point = OnCircle(caster.GetPosition(), 4 * radius, double(made++) / total);
            SetOnHero(caster.GetGameManager()->AddMonster(caster.GetBornWaypointIdx(), ids[i],
                          NavMesh::Nearest(point, 4 * radius).value_or(point), false, 1),
                0);
        }
    }
}

void Skill::DivideMonster(Monster& caster) {
    const uint id = _result->uResultDivideId, count = _result->uResultDivideCount;
    if (!id || !count) return;
    // 1000 life in 3 parts gives 333 each. At least 1 is also needed because SetOnHero takes 0 for
    // no change.
    const int hp = std::max(int(caster.GetHp() / int64_t(count)), 1);  // one that is dying leaves living ones
    for (uint n = 0; n < count; ++n) {
        const Point point = OnCircle(caster.GetPosition(), 3 * caster.GetRoleRadius(), double(n) / count);
        const Ref<Monster> part = caster.GetGameManager()->AddMonster(caster.GetBornWaypointIdx(), id, point, false, 1);
        SetOnHero(part, hp);
        if (part) caster.LeaveTo(*part);  // the first takes all
    }
    // Last, since the parts still take position, waypoint and legacy from the caster.
    caster.OnDead(true);
}

void Skill::CopyMonster(Monster& caster) {
    const float radius = caster.GetRoleRadius();
    const Point point = caster.GetPosition() + caster.transform()->Right() * (3 * radius);
    // The copy's full life is what the caster has left now.
    const int hp = std::max(caster.GetHp(), 1);
    SetOnHero(caster.GetGameManager()->AddMonster(caster.GetBornWaypointIdx(), caster.GetMonsterID(),
                  NavMesh::Nearest(point, 3 * radius).value_or(point), true, _data->fCloneDamangePercent),
        hp);
}

void Skill::CopyPlayer() {
    const auto idOf = [this](eStatusType type) {
        const auto rune = GetRuneStatus(type);
        return rune ? rune->id : 0;
    };
    // A rune that is not learned goes into the order as id 0 and adds no time.
    const CloneOrder order{_result->fResultCopyLiveSec + GetRuneEffect(eStatusCloneTime), idOf(eStatusCloneSuckBlood),
        idOf(eStatusCloneCurse), _data->fCloneDamangePercent};
    const uint count = _result->uResultCopySelf;
    for (uint n = 0; n < count; ++n) {
        const Point own = _owner.GetPosition();
        const Ref<Role> clone =
            _owner.GetGameManager()->AddCloneHero(&_owner, NavMesh::Nearest(OnCircle(own, 3, double(n) / count), 3).value_or(own), order);
        if (clone && idOf(eStatusCloneDamage)) clone->GetRoleStatus().AddStatus(idOf(eStatusCloneDamage), &_owner);
    }
}

// Runes

void Skill::SetRune(const ProfessionData& profession, Shared<_stSkill> info) {
    _infoHeroSkill = info;
    const uint levels = Tables().GetSkillConfig().uSkillMaxLevel;
    // A slot owns the ids just above its base: with base 100 and 10 levels, 101 to 110 but not
    // 100. The first comparison guards the unsigned difference.
    for (uint i = 0; i < profession.arrSkill.size(); ++i)
        if (info->idSkill > profession.arrSkill[i] && info->idSkill - profession.arrSkill[i] <= levels) _idxHeroSkill = i;
    // After the slot is found, because the rune lookup depends on it.
    _fSkillLiveTime = _data->fCastTypeValue + GetRuneEffect(eStatusRollTime);
}

template <class Call> void Skill::ForEachRune(Call call) const {
    if (!_infoHeroSkill) return;
    const auto& tables = Tables();
    const auto& runes = tables.GetSkillConfig().arrSkillRuneID[_idxHeroSkill];
    // Level 0 is not learned. The levels of a rune have consecutive ids, so a first id of 5000 at
    // level 3 gives 5002; a missing row is passed over.
    for (size_t i = 0; i < runes.size(); ++i)
        if (const uint level = _infoHeroSkill->arrRuneLevel[i])
            if (const auto row = tables.GetStatusData(runes[i] + level - 1)) call(row);
}

Row<const StatusData> Skill::GetRuneStatus(eStatusType type) const {
    Row<const StatusData> found;
    ForEachRune([&](auto row) {
        // The walk cannot stop early, so the test for an earlier find lets the first one win.
        if (!found && row->uType == type) found = row;
    });
    return found;
}

float Skill::GetRuneEffect(eStatusType type) const {
    const auto rune = GetRuneStatus(type);
    return rune ? rune->fEffectData : 0;
}

float Skill::HandleDamageWithRune(float value) const {
    for (const eStatusType type : {eStatusRollDamage, eStatusSwordDouble}) {
        const float effect = GetRuneEffect(type);
        // Up to 1 the effect is a share, above it points: 500 becomes 600 with 0.2 and 550 with
        // 50. An unlearned rune gives 0 and changes nothing.
        value = effect > 1 ? value + effect : value * (1 + effect);
    }
    return value;
}

void Skill::CheckRuneStatus(Role& target, bool toSelf) {
    static constexpr eStatusType ForCaster[] = {eStatusRollNoCtrl, eStatusInvincibleDunt, eStatusRageDamage, eStatusRageShield,
        eStatusRageSuckBlood, eStatusSwordAcce, eStatusSwordDamageInc, eStatusDanceBrave};
    static constexpr eStatusType ForTarget[] = {eStatusRollDece, eStatusInvincibleBlood, eStatusInvincibleCut, eStatusSwordDisperse,
        eStatusDanceStun, eStatusDanceRepel, eStatusDanceShield};
    // The caster's list is applied once per result, through CheckOwnerRuneStatus, the other one on
    // each target that is struck.
    const std::span<const eStatusType> kinds = toSelf ? std::span<const eStatusType>(ForCaster) : ForTarget;
    ForEachRune([&](auto row) {
        if (std::ranges::find(kinds, row->uType) != kinds.end()) Apply(target, row->id);
        if (toSelf && row->uType == eStatusRagePurify) target.GetRoleStatus().Strip(false);
    });
}

}
