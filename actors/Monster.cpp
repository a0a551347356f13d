/*
 * Runs an enemy from its table rows to its death. Spawn reads the data, works out attributes and
 * skills, then builds the model with its controller. Update drives that controller, which calls
 * back into the attack and skill methods here. Skills are owned by one list, and those that are
 * due wait by reference in a second one, whose front is the current skill; the waiting line must
 * therefore be emptied before the owning list. Death pays the reward, lets a last skill go off and
 * reports the kill, and the controller later calls AfterDead to hide the model.
 */
#include "DissolveEffect.h"
#include "GameTipManager.h"
#include "HealthBar.h"
#include "MonsterController.h"
#include "Player.h"
#include "SfxManager.h"
#include "app/AudioManager.h"
#include "app/ChannelInterface.h"
#include "app/Encoding.h"
#include "app/GameApplication.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "net/GameKernel.h"

namespace game {

constexpr const char* AnyMonster = "prefabs/Monsters/EvilMushroom_4";  // in place of a model that is missing

Monster::Monster() { _roleType = RT_MONSTER; }

// A missing monster row gives an empty result. A missing model row still gives a monster, but one
// with no controller, which is why so many methods test _aiCtrl first.
Owned<Monster> Monster::Spawn(uint id, Ref<SceneObject> parent, Point position, Ref<IGameManager> world) {
    Owned<Monster> monster(new Monster);
    monster->_gameManager = world;
    if (!monster->Create(id)) return {};
    monster->CreateModel(parent, position);
    return monster;
}

bool Monster::Create(uint id) {
    _data = Tables().GetMonsterData(id);
    if (_data) InitMonsterAttr();
    return bool(_data);
}

// Builds a throwaway monster without a model, so the figure comes from the same calculation as
// that of a real one. An unknown id gives 0.
uint Monster::LifeOf(uint id) {
    Monster one;
    return one.Create(id) ? uint(one.GetMaxHp()) : 0;
}

// The order matters: attributes come before the maximum life, and the current life is copied from
// that maximum, so it begins unhurt.
void Monster::InitMonsterAttr() {
    _currentRace = _data->uRace <= eRaceAbyss ? eRace(_data->uRace) : eRaceUnknow;
    _uFightValue = _data->uFightValue;
    CalculateAttr();
    CalculateMaxHP();
    _nHp = _maxHP;
    AddSkills();
}

// Starts from nothing each time, first the monster's own row and then its statuses, so repeated
// calls don't add a status twice. The flag is lowered here and Update calls again once it is
// raised.
void Monster::CalculateAttr() {
    _bAttrNeedCalculate = false;
    _roleAttr.Clear();
    _roleAttr.ucPowerFlag = RoleAttr::POWER_FLAG_ALL;
    _roleAttr.Equip(Tables().GetAttrData(_data->idAttr));
    for (uint i = 0; i < _roleStatus.GetStatusAmount(); ++i) {
        const Status& status = *_roleStatus.GetStatusByIdx(i);
        const Row<const RoleAttr> row = Tables().GetAttrData(status.GetData().idAttr);
        if (!row || row->ucPowerFlag) continue;
        // The row belongs to the tables, so a copy is scaled: a status with three layers enters
        // with three times its row.
        RoleAttr attr = *row;
        attr.Multiply(float(status.GetOverlayNum()));
        _roleAttr.Equip(attr);
    }
    _atkSpeedAttrVal = 1 + GetAttrPercent(eRAAttackSpeed);
}

std::string Monster::GetName() const { return _data ? _data->GetName() : Role::GetName(); }
uint Monster::GetLevel() const { return _data ? _data->uLevel : Role::GetLevel(); }
Ref<Sprite> Monster::GetIcon() const { return _data ? _data->GetIcon() : Role::GetIcon(); }
uint Monster::GetMonsterID() const { return _data ? _data->id : 0; }
// A monster made by a skill is never the boss, even with the boss's id. Without a world or a row
// the answer is also true.
bool Monster::IsNotMonsterBoss() const { return spawn.isBySkill || !_gameManager || !_data || _data->id != _gameManager->CurBossID(); }

// Its model

void Monster::CreateModel(Ref<SceneObject> parent, Point position) {
    _modelData = Tables().GetModelData(_data->idModel);
    if (!_modelData) return;
    AudioManager::PlayEffect(_modelData->bornAfx);
    constexpr std::string_view bones = "skeleton";
    const std::string_view name = _modelData->szPrefab;
    bool isHidden = false;
    // Looks for the word at each position, whatever its case. The bound keeps a name shorter than
    // the word out of the loop; one of 12 letters is tried at 0 to 4.
    for (size_t at = 0; at + bones.size() <= name.size(); ++at) isHidden |= EqualNoCase(name.substr(at, bones.size()), bones);
    isHidden &= ChannelInterface::IsStrictChannel();
    Ref<Template> model = Resources::Load<Template>(isHidden ? AnyMonster : _modelData->szPrefab);
    if (!model) model = Resources::Load<Template>(AnyMonster);
    _model = model->Instantiate(position);
    if (!_model) return;
    _model->SetParent(parent, Keep::World);
    _model->SetLocalScale(_modelData->fScale);
    _model->SetTag("Monster");
    SetLayerRecursively(_model, "Monster");

    _aiCtrl = _model->Get<MonsterController>();
    if (!_aiCtrl) _aiCtrl = _model->Add<MonsterController>();
    _aiCtrl->SetRole(this);
    _aiCtrl->_attackRange = _modelData->fAttackRange;
    _aiCtrl->_moveSpeed = _modelData->fMoveSpeed + float(GameApplication::GetRandom().Range(0, 2));  // or a group would walk in step
    _roleHeight = _aiCtrl->GetRoleHeight();
    _roleRadius = _aiCtrl->GetRoleRadius();
    _deadEffect = _model->Get<DissolveEffect>();

    AddBornStatus();
    InitHPAndSingBar();
    if (_healthBar) _healthBar->SetType(RT_MONSTER);
    const auto hang = [&](Ref<SceneObject> bar, float height) {
        bar->SetParent(_model);
        bar->SetLocalPosition({0, height, 0});
        bar->SetActive(false);
    };
    // The bars become children of the scaled model, so their height is in its units. With a height
    // of 6 and a scale of 2, the health bar hangs at 6 / 2 + 1 = 4 and the cast bar at 4.5.
    const float top = _roleHeight / _modelData->fScale + 1;
    if (_healthBar) hang(_healthBar->Object(), top);
    if (_singBar) hang(_singBar->Object(), top + .5f);
}

void Monster::AddBornStatus() {
    for (const int id : _data->skilldata->arrBornStatus) _roleStatus.AddStatus(uint(id), this, GetMagicDamage(true), true);
}

// Clears spawn completely, so whoever reuses the monster must fill it in after this call, not
// before. The attributes are rebuilt ahead of the born statuses, which are given its magic damage.
void Monster::Revive() {
    Role::Revive();
    if (_deadEffect) _deadEffect->Restore();
    if (_aiCtrl) _aiCtrl->Revive();
    spawn = {};
    _isMarkAsTarget = false;
    _fPatrolCountdown = 0;
    SetAttackTarget({});
    _usedSkillIds.clear();
    _brakedSkillIds.clear();
    InitMonsterAttr();
    AddBornStatus();
    UpdateHealthBar();
    if (_healthBar) _healthBar->SetActive(false);
}

// Its life

void Monster::StartPatrol() { _fPatrolCountdown = float(GameApplication::GetRandom().Range(0, 30000)) / 10000; }

void Monster::Update(float dt) {
    // A dead monster only has its controller's death clock moved on; skills, statuses and
    // countdowns stand still.
    if (IsDead()) {
        if (_aiCtrl) _aiCtrl->UpdateDead(dt);
        return;
    }
    if (_aiCtrl) _aiCtrl->OnUpdate(dt);
    for (const auto& skill : _lsSkills) skill->UpdateCoolTime(dt);
    _fGlobalCDLeft -= dt;
    Role::Update(dt);
    if (_fPatrolCountdown > 0) {
        // A target sets the countdown to exactly 0, which the test below 0 doesn't take for having
        // run out. With .01 left and a dt of .02 it becomes -.01 and the patrol starts, once,
        // because the outer test then fails.
        _fPatrolCountdown = _attackTarget ? 0 : _fPatrolCountdown - dt;
        if (_fPatrolCountdown < 0 && _aiCtrl) _aiCtrl->StartPatrol();
    }
    // Taking away the full maximum life ends it through the usual damage path. The time left is
    // then no longer positive, so this happens once.
    if (spawn.lifeTime > 0 && (spawn.lifeTime -= dt) <= 0) AddHp(-_maxHP);
    // Waiting until here lets several changes of status share one recalculation.
    if (_bAttrNeedCalculate) CalculateAttr();
}

void Monster::OnDead(bool now) {
    // Keeps reward, boss notice and kill report from being repeated when a second blow lands on a
    // dead monster.
    if (_isDead) return;
    Role::OnDead(now);
    ResetBattleTime();
    StopAllSkills();
    if (_aiCtrl) _aiCtrl->StartDead();
    if (!IsNotMonsterBoss()) _gameManager->OnBossDead(!now);
    if (now) {
        // With the index gone, AfterDead finds nothing to report, so a removal at once doesn't
        // count as a kill.
        spawn.spawnIdx = -1;
        return AfterDead();
    }
    if (_modelData) AudioManager::PlayEffect(_modelData->deadAfx);
    PayReward();
    CheckAISkillState();  // some wait for this
    // StopAllSkills has emptied the line above, so what stands in it now became due through this
    // check. The global wait isn't asked for, as there is no later chance to cast.
    if (!_readySkills.empty() && GetCurrentSkill()->CanCast()) CastAISkills(false);
    ReportKill();
    if (_deadEffect) _deadEffect->Restore();
}

void Monster::PayReward() {
    const Ref<Player> hero = Player::Self();  // in a battle his copy fights, whose bags go with it
    if (!hero || !spawn.info) return;
    hero->AddExp(spawn.info->uExp);
    hero->AddCoin(spawn.info->uCoin);
    for (const auto& item : spawn.info->listItemData) hero->AddItem(item);
    // Experience and items are paid by now; only the show of coins needs an amount and a model.
    if (!spawn.info->uCoin || !_model) return;
    GameTipManager::ShowGoldTip(GetPosition() + Up * 8, spawn.info->uCoin);
    _gameManager->ShowDropCoin(GetPosition(), spawn.info->uCoin);
}

// Hands over by exchange, so reward and index have one holder at a time. A boss keeps its index,
// and without info nothing is moved at all.
void Monster::LeaveTo(Monster& part) {
    if (!spawn.info) return;
    part.spawn.info = std::exchange(spawn.info, {});
    if (IsNotMonsterBoss()) part.spawn.spawnIdx = std::exchange(spawn.spawnIdx, -1);
}

void Monster::ReportKill() {
    // The index is set to -1 before the manager is called: 4 is passed on once, and a further call
    // does nothing.
    if (spawn.spawnIdx >= 0 && IsNotMonsterBoss()) _gameManager->OnKillAreaMonster(uint(std::exchange(spawn.spawnIdx, -1)));
}

void Monster::StartDeadEffect() {
    if (_isReady2Destroy || !_deadEffect) return;
    _deadEffect->ShowEffect();
    SfxManager::Play("ash", this);
}

// The controller may call this on update after update once its time is up, so each step here has
// to bear repeating.
void Monster::AfterDead() {
    _readySkills.clear();
    _model->SetActive(false);
    _isReady2Destroy = true;
    if (spawn.spawnIdx >= 0 && !_gameManager->GetNearestTarget(this)) ReportKill();
}

// The fight

void Monster::SetAttackTarget(Ref<Role> target) {
    Role::SetAttackTarget(target);
    if (target && _aiCtrl) _aiCtrl->Ready2Attack(target);
}

float Monster::GetDamageFac(Ref<Role>, bool) { return spawn.damagePercent; }

void Monster::OnAttack() {
    if (_attackTarget) {
        // A target that died from something else gets no further blow; the monster drops its
        // skills and rests.
        if (_attackTarget->IsDead()) {
            StopAllSkills();
            return _aiCtrl->StartIdle();
        }
        const int damage = _attackTarget->OnPhysicDamage(this, false);
        CastSkillByNormalAttack();
        CheckBloodSuckStatus(damage);
        // The target is tested anew, since the damage and skills just dealt may have cleared it.
        if (_attackTarget && _attackTarget->IsDead()) _aiCtrl->StartIdle();
    }
    if (_modelData) AudioManager::PlayEffect(At(_modelData->atkAfx, _aiCtrl->GetCurAttackIndex()));
    Role::OnAttack();
}

// Reports its waypoint only while it has no target yet. It is called before the damage is applied,
// because after a deadly hit the test for life would fail.
void Monster::CheckAttackState() {
    if (IsNotDead() && !_attackTarget && _gameManager) _gameManager->SetMonsterAttackState(spawn.bornWaypointIdx);
}

int Monster::OnPhysicDamage(Ref<Role> from, bool) {  // a splash hurts it like any hit
    CheckAttackState();
    const int change = Role::OnPhysicDamage(from, false);
    if (change && _modelData) AudioManager::PlayEffect(_modelData->hitAfx);
    if (change < 0) _model->Call("Flash");
    if (change < 0 && IsNotDead()) {
        CheckReflectStatus(change);
        if (_aiCtrl) _aiCtrl->TriggerAnim("NormalHitTrigger");
    }
    // A hit counts as one attack even if it changed nothing, while the damage condition gets the
    // amount: a change of -30 passes 30.
    BreakAISkill(eSkillBreakByAttack, 1);
    if (change) BreakAISkill(eSkillBreakByDamage, std::abs(change));
    return change;
}

// Unlike a physical hit, this one is not reflected and plays neither the hit sound nor the hurt
// animation.
int Monster::OnMagicDamage(int damage) {
    CheckAttackState();
    const int change = Role::OnMagicDamage(damage);
    if (change < 0) _model->Call("Flash");
    BreakAISkill(eSkillBreakByAttack, 1);
    if (change < 0) BreakAISkill(eSkillBreakByDamage, -change);
    return change;
}

void Monster::OnStatusChangeAttackSpeed(bool enable, float factor) {
    if (_aiCtrl) _aiCtrl->OnStatusChangeAttackSpeed(enable, factor);
}
void Monster::OnStatusChangeMoveSpeed(bool enable, float factor) {
    if (_aiCtrl) _aiCtrl->OnStatusChangeMoveSpeed(enable, factor);
}
void Monster::OnStatusStun(bool enable) {
    if (_aiCtrl) _aiCtrl->EnableStunStatus(enable);
}
void Monster::OnStatusPalsy(bool enable, float seconds) {
    if (_aiCtrl) _aiCtrl->EnablePalsyStatus(enable, seconds);
}
void Monster::OnStatusRepel() {
    Role::OnStatusRepel();
    if (_aiCtrl) _aiCtrl->EnableRepelStatus();
}
// The blast is dealt before it dies. Dying with false makes it an ordinary death, with reward and
// kill report.
void Monster::OnSelfExplode(float value) {
    if (_aiCtrl) _aiCtrl->OnSelfExplode(value);
    OnDead(false);
}

// Its skills

void Monster::AddSkills() {
    // The line refers to skills that the next statement destroys, so it has to go first.
    _readySkills.clear();
    _lsSkills.clear();
    const MonsterSkillData& set = *_data->skilldata;
    for (size_t slot = 0; slot < set.arrSkillID.size(); ++slot) {
        Owned<Skill> skill(new Skill(*this));
        if (!skill->Create(set.arrSkillID[slot], set.arrSkillCondition[slot])) continue;
        skill->maxCastCount = int(set.arrSkillCount[slot]);
        _lsSkills.push_back(std::move(skill));
    }
    // Stable, so skills of equal priority stay in the order of their slots.
    std::ranges::stable_sort(_lsSkills, [](const auto& a, const auto& b) { return a->ComparePriority(*b); });
}

void Monster::AppendSkill(uint idSkill) {
    Owned<Skill> skill(new Skill(*this));
    if (!skill->Create(idSkill)) return;
    skill->maxCastCount = 1;
    // The bool serves as an offset: 0 in an empty line, otherwise 1, behind the skill that is
    // current. The pointer must be taken before the move below empties its owner.
    _readySkills.insert(_readySkills.begin() + !_readySkills.empty(), skill.get());
    _lsSkills.push_back(std::move(skill));
}

// Conditions are checked for all candidates before the line changes. Into an empty line, due
// priorities of 30, 25 and 10 put the first two and leave 10 waiting; of 10 and 5, only 10 enters.
void Monster::CheckAISkillState() {
    constexpr uint Urgent = 20;  // joins a line; the others wait until it is empty
    std::vector<Ref<Skill>> due;
    for (const auto& skill : _lsSkills)
        if (std::ranges::find(_readySkills, Ref<Skill>(skill.get())) == _readySkills.end() && skill->CheckSkillConditions())
            due.push_back(skill.get());
    for (const Ref<Skill>& skill : due)
        if (_readySkills.empty() || skill->GetData().uPriority >= Urgent) _readySkills.push_back(skill);
}

void Monster::UpdateAttack() {
    if (_lsSkills.empty() || !_attackTarget) return;
    CheckAISkillState();
    if (_fGlobalCDLeft <= 0 && !_readySkills.empty() && GetCurrentSkill()->CanCast()) CastAISkills(false);
}

// On success the skill is either finished at once and leaves the line, or stays at its front while
// the two timers for UpdateSkill are set. The global wait begins in both cases; a refused start
// changes no timer.
bool Monster::CastAISkills(bool needCheck) {
    const Ref<Skill> skill = GetCurrentSkill();
    if (!skill || (needCheck && !skill->IsSuspended()) || !skill->StartCast(needCheck)) return false;
    const AISkillData& data = skill->GetData();
    SaveUsedSkillId(data.id);
    if (skill->IsFinished()) {
        std::erase(_readySkills, skill);
    } else {
        const bool isNow = data.uCastType == eSkillCastNow;
        // A charged skill with a fCastTypeValue of 2 strikes after two seconds of UpdateSkill; one
        // cast now waits for an animation event or a blow instead.
        _skillCastResultDelaySec = isNow ? 0 : data.fCastTypeValue;
        _skillLiveDurationSec = data.uCastType == eSkillCastContinue ? skill->SkillLiveTime() : 0;
        if (_aiCtrl && IsNotDead() && !(isNow && data.uCastTypeCondition)) _aiCtrl->StartSkill();  // or it comes with the next blow
    }
    _fGlobalCDLeft = float(Tables().GetGameConfig().uMonsterSkillGlobalCDSec);
    return true;
}

void Monster::UpdateSkill(float dt) {
    if (_lsSkills.empty() || !_attackTarget) return;
    if (const Ref<Skill> skill = GetCurrentSkill()) skill->UpdateEffect(dt);
    // While a continued skill lives, the strike delay isn't counted down. Each timer acts in the
    // update that takes it to 0 or below, and is then no longer positive.
    if (_skillLiveDurationSec > 0) {
        if ((_skillLiveDurationSec -= dt) <= 0) _aiCtrl->StopSkill();
    } else if (_skillCastResultDelaySec > 0 && (_skillCastResultDelaySec -= dt) <= 0) {
        ShowSingBar(false, 0, true);
        _aiCtrl->TriggerSkillAnim("SkillSpec");
        if (const Ref<Skill> skill = GetCurrentSkill()) skill->CastSKillResult();
    }
}

void Monster::OnSkillAttack() {
    const Ref<Skill> skill = GetCurrentSkill();
    // Charged skills are left out here because UpdateSkill strikes for them; otherwise they would
    // hit twice.
    if (skill && skill->GetData().uCastType == eSkillCastNow && !skill->GetData().uCastTypeCondition) skill->CastSKillResult();
    Role::OnSkillAttack();
}

void Monster::CastSkillByNormalAttack() {
    const Ref<Skill> skill = GetCurrentSkill();
    if (!skill || skill->GetData().uCastType != eSkillCastNow || skill->GetData().uCastTypeCondition != 1) return;
    skill->CastSKillResult();
    // Such a skill never entered the skill state, so no end of an animation would take it out of
    // the line.
    std::erase(_readySkills, skill);
}

void Monster::OnSkillEnd() {
    const Ref<Skill> skill = GetCurrentSkill();
    if (!skill) return;
    skill->StopCast();
    std::erase(_readySkills, skill);
}

void Monster::StopAllSkills() {
    // The global wait is dropped too, so the next skill needn't sit out the one that was stopped.
    _skillCastResultDelaySec = _skillLiveDurationSec = _fGlobalCDLeft = 0;
    _readySkills.clear();
    for (const auto& skill : _lsSkills) skill->StopCast();
    ShowSingBar(false, 0, true);
}

// Asking has an effect: a skill of the type eSBTNoBreakYesCtrl is suspended, and the controller
// takes it up again through CastAISkills(true) when the monster is free.
bool Monster::CanSkillImmuneCtrlStatus() {
    const Ref<Skill> skill = GetCurrentSkill();
    if (skill && skill->GetData().uBreakType == eSBTNoBreakYesCtrl) skill->SuspendSkill();
    return skill && skill->GetData().uBreakType == eSBTNoBreakNoCtrl;
}

void Monster::BreakAISkill(eSkillBreakCondition condition, int value) {
    const Ref<Skill> skill = GetCurrentSkill();
    // Noted before BreakSkill, which may change the skill's state. A skill that was merely waiting
    // has no timers or cast bar to clear.
    const bool isCast = skill && !skill->IsFinished();
    if (!skill || !skill->BreakSkill(condition, float(value))) return;
    ++_brakedSkillIds[skill->GetData().id];
    if (!isCast) return;
    _skillCastResultDelaySec = _skillLiveDurationSec = 0;
    ShowSingBar(false, 0, true);
    // In the skill state the controller ends the skill and then sends the monster on; otherwise
    // only the skill is removed and its movement is left alone.
    if (_aiCtrl && _aiCtrl->IsSkillState()) _aiCtrl->StopSkill();
    else OnSkillEnd();
}

void Monster::TriggerSingSkillAnim(const std::string& anim) {
    if (_aiCtrl) _aiCtrl->TriggerSkillAnim(anim);
}
void Monster::TriggerNormalSkillAnim(const std::string& anim) { TriggerSingSkillAnim(anim); }
void Monster::ShowSingBar(bool show, float duration, bool isFill) {
    if (_singBar) _singBar->ShowSingBar(show, duration, isFill);
}

}
