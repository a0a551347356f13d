/*
 * Turns what a hero does into animation triggers, movement, timers and effects, on top of
 * SplineMoveController. StartGame takes a level and lets him kneel; his clip then calls OnStandUp,
 * which sends him along the waypoints. Skills, stun and palsy interrupt this, and
 * CheckAndToNextState decides how he goes on when they end. The level must be set before he can
 * walk, and most of the code asks the owner and his game manager about pause, target and copy.
 * Both lamps keep their full values apart from what shines now, so that fades can be repeated.
 */
#include "PlayerController.h"
#include "ParticleAttractor.h"
#include "ParticleSysCtrl.h"
#include "Player.h"
#include "SfxManager.h"
#include "app/GameApplication.h"
#include "app/Number.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include "engine/tween.h"
#include "net/ServerClock.h"
#include <cmath>

namespace game {

static Registered<PlayerController> registered;

void PlayerController::Describe(Class& c) {
    c.Field("originalBody", &PlayerController::originalBody)
        .Field("lightOnHead", &PlayerController::lightOnHead)
        .Field("attackRange", &PlayerController::_attackRange);
    c.Field("arrHitPos", &PlayerController::arrHitPos).Field("efxHit", &PlayerController::efxHit);
    c.Field("groundEfx", &PlayerController::groundEfx).Field("arrSkillEfx", &PlayerController::arrSkillEfx);
}

void PlayerController::OnAwake() {
    SplineMoveController::OnAwake();
    _maxSpeedFac = 3;
    const Ref<GameApplication> root = GameApplication::Instance();
    const auto lights = root ? root->GetMainCamera()->GetBelow<Light>() : std::vector<Ref<Light>>();
    // The first light below the main camera becomes the second lamp. Its present range and
    // intensity count as full until StartGame brings those of a level.
    if (!lights.empty()) _camera = {lights[0], lights[0]->Range(), lights[0]->Intensity()};
    _head.light = lightOnHead;
    _physicalCollider = Get<CapsuleCollider>();
    // It stays off until StartMove turns it on; StopGame turns it off again.
    EnableCollider(false);
    _curBody = originalBody;
    BindBody();
    StartIdle();
}

Ref<IPlayer> PlayerController::Hero() const { return _owner.As<IPlayer>(); }
// Other heroes can have this controller too. They don't go round giants, and without a target they
// stand idle instead of walking on.
bool PlayerController::IsOwnHero() const { return Ref<Role>(_owner->GetGameManager()->GetPlayer()) == _owner; }

// The level

void PlayerController::StartGame(Ref<LevelEditor> level) {
    if (!level) return;
    ResetHolds();
    SetLevelInfo(level);
    InitPlayerAttackInfo();
    if (const Ref<EnvironmentSet> set = level->GetTheEnvironmnetSet()) {
        _head = {lightOnHead, set->normalLightRange, set->normalLightIntensity};
        lightOnHead->SetColor(set->normalLightColor);
    }
    _camera.light->SetColor(level->additiveLightColor);
    _camera.range = level->additiveLightRange;
    _camera.intensity = level->additiveLightIntensity;

    _curWaypointIdx = level->GetPlayerSpawnWaypointIndex();
    const Point start = level->GetWaypointPosByIndex(_curWaypointIdx), next = _splineMove.GetWaypointPosByIndex(_curWaypointIdx + 1, true);
    Object()->SetPosition(start);
    // A point can't look at itself, so he keeps his direction if the next waypoint lies where he
    // stands.
    if (next != start) Object()->LookAt(next);
    // Stays true until OnStandUp has done its work, so a stun, a skill or a new body in between
    // can't leave him on his knees.
    _isStandUpDue = true;
    TriggerAnimation("KneelDownTrigger");
    Restart(.8f, &PlayerController::StandUp);

    constexpr float seconds = 1.5f, fogAt = .8f;
    // Two fades at once would both write the lamps and the fog.
    Tween::Stop(Object());
    ShowLights(0);
    const Color fog = _owner.As<Player>()->GetCurFogColor();
    Fog::color = Black;
    // The value runs from 0 to 1.5 in as many seconds. The lamps are full at 1, while the fog has
    // a share of 0 at 0.8, of one half at 1.15 and of 1 at 1.5, so its colour follows the light.
    Tween::Number(this, 0, seconds, seconds, [=, this](float t) {
        ShowLights(t);
        Fog::color = Lerp(Black, fog, (t - fogAt) / (seconds - fogAt));
    });
}

float PlayerController::ReadyToNextLevel() {
    constexpr float wait = 1, seconds = .5f;
    if (_curWaypointIdx < 0) return 0;  // there is no level yet that he could leave
    Tween::Stop(Object());
    // The fade of StartGame may have been stopped halfway, so the darkening starts from full light
    // and from the true fog colour.
    ShowLights(1);
    const Color fog = Fog::color = _owner.As<Player>()->GetCurFogColor();
    TriggerAnimation("JumpLevelTrigger");
    Tween::Number(this, 0, 1, seconds, [=, this](float dark) {
        ShowLights(1 - dark);
        Fog::color = Lerp(fog, Black, dark);
    }).Delay(wait);
    // 1.5 seconds: one of waiting while he jumps, then half a one of darkening. The caller has to
    // let them pass before it changes the level.
    return wait + seconds;
}

void PlayerController::ShowLights(float fraction) {
    // Scales the kept full values and not the present ones, so repeated calls don't add up: a
    // range of 2 at a fraction of 0.5 is 1, however often it is set.
    for (const Lamp& lamp : {_head, _camera}) {
        lamp.light->SetRange(lamp.range * Fraction(fraction));
        lamp.light->SetIntensity(lamp.intensity * Fraction(fraction));
    }
}

void PlayerController::OnStandUp() {
    const Ref<Player> hero = _owner.As<Player>();
    // While he is paused nothing is changed and the standing up stays due; CheckAndToNextState
    // calls this again.
    if (!hero || hero->isPasueUpdate()) return;
    _isStandUpDue = false;
    ResetWaypointTriggers();
    StartMove(false);
    hero->OnStandUp();
}

void PlayerController::StopGame() {
    // Timers go first, or a waiting StandUp would still fire. StopCurrentSkill ends a skill
    // without choosing a next state, as StopSkill would.
    CancelAll();
    StopCurrentSkill();
    RideMount(false);
    EnableCollider(false);
    _curWaypointIdx = 0;
    _navAgent->SetEnabled(false);
    // A dead hero keeps lying; idle would raise him.
    if (_owner->IsNotDead()) StartIdle();
}

void PlayerController::ResetWaypointTriggers() {
    if (!_levelInfo) return;
    for (const auto& waypoint : _levelInfo->waypoints)
        if (const Ref<WayPointAttr> attr = waypoint->Get<WayPointAttr>()) attr->ResetTrigger();
}

void PlayerController::CollectCoins(Ref<Particles> coins) {
    if (const Ref<ParticleAttractor> attractor = Get<ParticleAttractor>()) attractor->StartAttract(coins);
}

// On his way

void PlayerController::StartIdle() {
    SplineMoveController::StartIdle();
    TriggerAnimation("MoveTrigger");
}

void PlayerController::UpdateIdle(float) {
    // Palsy puts him into idle, so its end is looked for here. Without the test for 0 the second
    // condition would hold in each idle frame of a hero who has no palsy.
    if (_uPalsyFinishTime && ServerClock::Instance().GetServerTime() >= _uPalsyFinishTime) EnablePalsyStatus(false, 0);
}

void PlayerController::StartMove(bool toNext) {
    EnableCollider(true);
    RideMount(true);
    DeactiveWeaponTrail(0);
    // A fifth of his full life each second: 200 points of 1000.
    _recoverSpeed = .2f * float(_owner->GetMaxHp());
    SplineMoveController::StartMove(toNext);
}

void PlayerController::UpdateMove(float dt) {
    SplineMoveController::UpdateMove(dt);
    if (IsInCopy() || _owner->GetHp() >= _owner->GetMaxHp()) return;
    // A frame often brings less than a point: with a full life of 100 and 0.016 seconds it is
    // 0.32. The rest stays in _recoverVal for the next frames, or short frames would lose it.
    _recoverVal += _recoverSpeed * dt;
    if (const int points = Whole(_recoverVal); points > 0) {
        _recoverVal -= float(points);
        _owner->AddHp(points);
    }
}

void PlayerController::PauseMove() {
    SplineMoveController::PauseMove();
    TriggerAnimation("MoveTrigger");
}
void PlayerController::ResumeMove() {
    SplineMoveController::ResumeMove();
    // The same trigger serves standing and walking; the 2 stands for walking, as in GoOnInNewBody.
    TriggerAnimation("MoveTrigger", 2);
}

void PlayerController::ToNearWaypoint() {
    if (!_levelInfo) return;
    const int near = _levelInfo->GetNearWaypointIndex(Object()->Position(), _curWaypointIdx);
    // INT_MAX means that no near waypoint was found; then he just counts on to the next.
    if (near == INT_MAX) AddWaypointIndex();
    else _curWaypointIdx = near;
}

void PlayerController::MoveToNextWayPoint() {
    // A fight may have led him off the way, so the index is matched to where he stands before he
    // starts from it.
    ToNearWaypoint();
    StartMove(true);
    _owner->GetGameManager()->OnPlayerMoveToNextWayPoint(_owner);
}

// Blows

static float SecondsOf(WeaponType weapon) { return weapon == Sword ? .8f : .66f; }

void PlayerController::ChangeAttackSpeed(float factor) {
    if (factor <= 0) return;
    // The factor is kept, because each blow and each new body works out the speed from it again.
    _atkIntevalFac = factor;
    const float speed = factor * (_owner ? _owner->AtkSpeedAttrVal() : 1);
    // A sword with a factor of 1 and a speed attribute of 1.25 strikes every 0.8 / 1.25 = 0.64
    // seconds. A factor of 0 was turned away above, as it can't divide.
    _atkUpdInteval = SecondsOf(_curWeaponType) / speed;
    SetAttackAnimSpeed(speed);
}

void PlayerController::StartAttack() {
    // The blow isn't lost: when the hold ends, CheckAndToNextState finds the target and starts the
    // attack.
    if (IsInStunOrPalsyStatus()) return;
    SplineMoveController::StartAttack();
    RideMount(false);
}

void PlayerController::StopAttack() {
    SplineMoveController::StopAttack();
    Hero()->FinishCurLvRound();
}

void PlayerController::UpdateAttack(float dt) {
    SplineMoveController::UpdateAttack(dt);
    if (_isAttackUpdating && _target && IsOwnHero()) ComeBeforeGiant(dt);
}

void PlayerController::ComeBeforeGiant(float dt) {
    constexpr float giant = 3, speed = 12, wide = .6f;  // wide: so far beside it he is seen well
    if (_target->GetRoleRadius() < giant) return;
    const auto angle = GetAngleToCamera(_target->GetPosition());
    // He moves only while the angle is beyond 0.6 to either side, and the sign of the angle gives
    // the direction. In a frame of 0.02 seconds the step is 0.24. Inside that range he rests, so
    // he doesn't swing to and fro.
    if (angle && std::abs(*angle) > wide) GoRound(_target->GetPosition(), std::copysign(speed * dt, *angle));
}

void PlayerController::UpdateAttackAction() {
    // Worked out for each blow, as the speed attribute can change during a fight.
    const float speed = _atkIntevalFac * _owner->AtkSpeedAttrVal();
    SetAttackAnimSpeed(speed);
    // The draw comes before the clip, so that the clip fits the blow; CalculatePhysicDamage of the
    // target asks for the same result later through IsAttackDunt.
    if (_owner->PreCalculatePhysicDamageDunt()) {
        // Such a blow begins the series anew and takes 1 / speed seconds with each weapon.
        _curAttackIdx = 0;
        _atkUpdInteval = 1 / speed;
        return TriggerAnimation("AttackDunt");
    }
    _atkUpdInteval = SecondsOf(_curWeaponType) / speed;
    if (_attackOrderName.empty()) return;
    TriggerAnimation(At(_attackOrderName, _curAttackIdx));
    // With four names the index goes 0, 1, 2, 3 and back to 0. An empty list has left above, since
    // it can't divide.
    _curAttackIdx = (_curAttackIdx + 1) % int(_attackOrderName.size());
}

Ref<SceneObject> PlayerController::GetEffectParent() const {
    return IsInCopy() ? Object()->Parent() : _owner->GetGameManager()->ParentOfEfx();
}

// The caller's slot keeps the effect, so it is made at the first use and played again from then
// on.
static void Play(Ref<SceneObject>& effect, Ref<Template> from, Ref<SceneObject> parent, Point at) {
    if (!effect) effect = from->Instantiate(parent);
    effect->SetActive(false);  // it plays when it appears
    effect->SetPosition(at);
    effect->SetActive(true);
}

void PlayerController::OnDestroy() {  // his sparks lie in the world, and each lost link makes him anew
    for (const auto& effect : _arrHitEfx) effect->Destroy();
    for (const auto& effect : _arrGroundEfx) effect->Destroy();
}

void PlayerController::OnAttack(int index) {
    SplineMoveController::OnAttack(index);
    if (Has(_arrHitEfx, index) && Has(arrHitPos, index)) Play(_arrHitEfx[index], efxHit, GetEffectParent(), arrHitPos[index]->Position());
}

void PlayerController::ActiveWeaponTrail(int index) {
    // The event of a clip can come after the fight has ended; a trail shown then would have
    // nothing to turn it off.
    if (!IsAttacking() && !IsSkillState()) return;
    const Ref<SceneObject> trail = Find("swing " + std::to_string(index));
    // Off and on again, so that a trail that is still visible starts from its beginning.
    trail->SetActive(false);
    trail->SetActive(true);
    constexpr int heavy = 3;
    if (index != heavy || !_target || !_target->transform()) return;
    Play(_arrGroundEfx[_curGroundEfxIdx], groundEfx, GetEffectParent(), _target->GetPosition());
    // Two ground effects take turns, so the last one can play out while the next begins.
    _curGroundEfxIdx = 1 - _curGroundEfxIdx;
}

// The index doesn't matter: all three go off.
void PlayerController::DeactiveWeaponTrail(int) {
    for (const char* trail : {"swing 1", "swing 2", "swing 3"}) Find(trail)->SetActive(false);
}

// What holds him up

void PlayerController::EnableStunStatus(bool on) {
    // StopSkill would choose a next state here, before the flag below is set.
    if (IsSkillState()) StopCurrentSkill();
    _isInStunState = on;
    if (on) StartIdle();
    else if (!_isInPalsyState) CheckAndToNextState();
}

void PlayerController::EnablePalsyStatus(bool on, float seconds) {
    if (IsSkillState()) StopCurrentSkill();
    _isInPalsyState = on;
    // Three seconds from a server time of 1000 give 1003; UpdateIdle ends the palsy from then on.
    _uPalsyFinishTime = on ? ServerClock::Instance().GetServerTime() + Whole<uint>(seconds) : 0;
    if (on) StartIdle();
    else if (!_isInStunState) CheckAndToNextState();
}

void PlayerController::ResetHolds() {
    _isInStunState = _isInPalsyState = false;
    _uPalsyFinishTime = 0;  // or its end would send him off while he still kneels
}

void PlayerController::CheckAndToNextState() {
    // The order matters: death and pause hold him, an unfinished standing up comes before a fight,
    // and a fight before the way.
    if (_owner->IsDead() || _owner->isPasueUpdate()) return;
    if (_isStandUpDue) return OnStandUp();  // a skill or a stun came between
    if (HasTarget()) return StartAttack();
    if (!IsOwnHero()) return StartIdle();
    Hero()->FinishCurLvRound();
    // Asked again, because finishing the round may have paused him.
    if (!_owner->isPasueUpdate() && !IsInCopy()) MoveToNextWayPoint();
}

// Skills

void PlayerController::StartSkill() {
    if (IsInStunOrPalsyStatus()) return;
    SplineMoveController::StartSkill();
    DeactiveWeaponTrail(0);
    // Remembers whether he was walking, so that a whirl without a target can simply follow the
    // way.
    _isNormalMove = _lastAIState == eAI_Move;
    _isAttackUpdating = false;
    _navAgent->SetEnabled(false);
    RideMount(false);
    StopMove();
}

void PlayerController::TriggerSkillAnim(const std::string& trigger) {
    // The number follows the five letters of "Skill", so "Skill3" gives 3. A shorter text is read
    // at its end and gives 0, which has no effect in arrSkillEfx.
    _nameSkillIdx = std::atoi(trigger.c_str() + std::min<size_t>(trigger.size(), 5));
    TriggerAnimation("Skill" + std::to_string(_nameSkillIdx));
}

void PlayerController::OnSkillCast(float liveTime) {
    // The effect of Fall waits for the blow and is shown by OnSkillAttack.
    if (_nameSkillIdx != Fall)
        if (const Ref<ParticleSysCtrl> particles = ShowSkillEffect()->Get<ParticleSysCtrl>()) particles->SetParticleSysLifeTime(liveTime);
    if (_nameSkillIdx == Dash) Restart(liveTime, &PlayerController::SkillToNextPhase);
    constexpr float longestClip = 2;  // whose last event ends the skill
    // Whirl ends with its time. The others get two seconds more, 5 for a time of 3, so that this
    // timer ends the skill if the clip doesn't.
    Restart(_nameSkillIdx == Whirl ? liveTime : liveTime + longestClip, &PlayerController::StopSkill);
}
void PlayerController::SkillToNextPhase() { TriggerAnimation("skillPhase2"); }

Ref<SceneObject> PlayerController::ShowSkillEffect() {
    const int index = _nameSkillIdx - 1;
    if (!Has(arrSkillEfx, index)) return {};
    // These two stay at the place where they were cast; the others hang on him and move along.
    const bool isPlaced = _nameSkillIdx == Fall || _nameSkillIdx == Mantle;
    const Ref<SceneObject> effect = arrSkillEfx[index]->Instantiate(isPlaced ? GetEffectParent() : Object());
    if (isPlaced) effect->SetPosition(Object()->Position());
    // A whirl lasts as long as its skill, so StopCurrentSkill has to destroy it; the others leave
    // by themselves.
    if (_nameSkillIdx == Whirl) _skillEfx = effect;
    else if (effect) effect->Add<FadeOutInTime>()->lifeCycle = 3;
    return effect;
}

void PlayerController::UpdateSkill(float) {
    if (_nameSkillIdx != Whirl) return;
    // With a target he whirls after it and leaves the way, which the flag records for the time
    // when the target is gone.
    if (HasTarget()) {
        CheckTargetState();
        UpdateNavMove();
        _isNormalMove = false;
        return;
    }
    const Ref<Player> hero = _owner.As<Player>();
    if (IsInCopy() || (hero && hero->IsBossDeadAndEnterNextLevel())) {
        _isNormalMove = false;
        StopCurrentSkill();
        if (IsOwnHero()) hero->FinishCurLvRound();
    } else if (_isNormalMove) {
        _splineMove.UpdateMove();
    } else {
        // Runs in the first frame after a chase: the round is finished once and he joins the way
        // at the nearest waypoint. The flag then makes the following frames take the branch above.
        if (hero) hero->FinishCurLvRound();
        ToNearWaypoint();
        _navAgent->SetEnabled(false);
        if (!_splineMove.StartMoveToIndex(_curWaypointIdx)) _splineMove.StartMoveFromIndex(_curWaypointIdx);
        _isNormalMove = true;
    }
}

void PlayerController::OnSkillAttack() {
    if (_nameSkillIdx == Fall) ShowSkillEffect();
    SplineMoveController::OnSkillAttack();
}
void PlayerController::OnSkillSplit() {
    if (_owner) Hero()->OnSkillSplit();
}

void PlayerController::StopSkill() {
    // Both the timer and the clip can end a skill; whichever comes second finds no skill and does
    // nothing.
    if (!IsSkillState()) return;
    StopCurrentSkill();
    CheckAndToNextState();
}

void PlayerController::StopCurrentSkill() {
    _skillEfx->Destroy();
    // A timer left over would strike into the next skill.
    Cancel(&PlayerController::SkillToNextPhase);
    Cancel(&PlayerController::StopSkill);
    DeactiveWeaponTrail(0);
    _nameSkillIdx = -1;
    if (!_owner) return;
    Hero()->OnSkillFinished();
    Hero()->StopSkillActions();
}

// The end

void PlayerController::StartDead() {
    SplineMoveController::StartDead();
    const bool isWorldBoss = IsInCopy() && _owner->GetGameManager()->GetCurrentGameCopyType() == Activ_WorldBoss;
    // Ten seconds at a world boss, five outside copies. In other copies it is 0, and UpdateDead
    // returns at once, so he isn't revived from here.
    _reviveAfterSec = isWorldBoss ? 10 : IsInCopy() ? 0 : 5;
    _deadDuration = 0;
}

void PlayerController::UpdateDead(float dt) {
    if (_deadDuration >= _reviveAfterSec) return;
    _deadDuration += dt;
    // Called once: in the next frame the time has reached the limit and the first test returns.
    if (_deadDuration >= _reviveAfterSec) _owner->GetGameManager()->RevivePlayer();
}

// Rounded up for a countdown: 5 seconds with 1.3 gone leave 3.7 and show 4.
int PlayerController::GetReviveSec() const { return Whole(std::ceil(std::max(_reviveAfterSec - _deadDuration, 0.f))); }

void PlayerController::Revive() {
    _reviveAfterSec = _deadDuration = 0;
    ResetHolds();
    ResetWaypointTriggers();
    StartIdle();
}

}
