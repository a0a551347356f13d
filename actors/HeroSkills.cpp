// How a hero fights: his skills and those of his companions, blows, and what he does by himself.
#include "Pet.h"
#include "Player.h"
#include "PlayerController.h"
#include "Skill.h"
#include "SkillAttractEnemyAction.h"
#include "SkillOmnislashAction.h"
#include "app/AudioManager.h"
#include "app/GameApplication.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "data/ProfessionData.h"
#include "engine/engine.h"

namespace game {

static const GameConfig& Settings() { return Tables().GetGameConfig(); }

Ref<Skill> IPlayer::GetSkill(uint slot) const { return At(_listSkills, slot).get(); }

// What is in the places

static Owned<Skill> MakeSkill(Role& owner, uint id) {
    // A skill that Create refuses is dropped here, so a place holds either a skill that was
    // created or nothing at all.
    Owned<Skill> skill(new Skill(owner));
    return skill->Create(id) ? std::move(skill) : nullptr;
}

void IPlayer::SetupSkills() {
    // Emptying the places first leaves SetupPlayerSkill nothing to carry over, so every skill
    // starts anew. Call SetupPlayerSkill by itself when waits have to go on.
    for (auto& skill : _listSkills) skill.reset();
    SetupPlayerSkill();
    SetupPetSkill();
}

void IPlayer::SetupPlayerSkill() {
    // One that he has already goes on, whatever its level is now.
    const auto renew = [this](Owned<Skill> skill, const Shared<_stSkill>& learned) {
        // A null skill means that no earlier one was found for this record. Create then runs on
        // old and new alike, and a refusal leaves the place empty.
        if (!skill) skill.reset(new Skill(*this));
        if (!skill->Create(learned->idSkill)) return Owned<Skill>();
        if (_professionData) skill->SetRune(*_professionData, learned);
        return skill;
    };
    // The three own places are emptied into known before any is filled, since a skill may have
    // moved: one that goes from place 0 to place 2 would otherwise be overwritten or lost. What
    // nobody claims from known is destroyed at the end.
    std::array<Owned<Skill>, PetSkill> known;
    for (uint slot = 0; slot < PetSkill; ++slot) known[slot] = std::move(_listSkills[slot]);
    for (const auto& learned : _info->arrSkill) {
        // ucInstall counts from 1, and 0 means not installed. So 1 to 3 become places 0 to 2, and
        // other values are passed over. If two records name one place, the later one stays.
        if (!learned->idSkill || learned->ucInstall < 1 || learned->ucInstall > PetSkill) continue;
        // The match is by record, not by place or id. Entries already moved out are empty, hence
        // the test of skill before GetInfo.
        const auto same = std::ranges::find_if(known, [&](auto& skill) { return skill && skill->GetInfo() == learned; });
        _listSkills[learned->ucInstall - 1] = renew(same == known.end() ? nullptr : std::move(*same), learned);
    }
    // The burst comes from the first record, whatever its ucInstall. While that record has no
    // skill id, the burst he has stays as it is.
    if (const auto& burst = _info->arrSkill[0]; burst->idSkill) _listSkills[XpSkill] = renew(std::move(_listSkills[XpSkill]), burst);
}

void IPlayer::SetupPetSkill() {
    // _listPetJoinFight is rebuilt from _listPet, which owns the companions, so call this after
    // any change of who fights or in which position.
    _listPetJoinFight.clear();
    for (const auto& pet : _listPet)
        if (pet->IsBattle()) _listPetJoinFight.push_back(pet.get());
    // The sort decides which place each companion's skill gets, and equal flags keep the order of
    // the record. Only then is the list cut to three, so the lowest flags win.
    std::ranges::stable_sort(_listPetJoinFight, {}, [](const Ref<Pet>& pet) { return pet->GetInfo()->ucPositionFlag; });
    if (_listPetJoinFight.size() > XpSkill - PetSkill) _listPetJoinFight.resize(XpSkill - PetSkill);
    for (const Ref<Pet>& pet : _listPetJoinFight) pet->UpdateSkills();
    // Companion i fills place 3 + i, and the skill belongs to the companion, not to the hero. With
    // two of them, places 3 and 4 are filled and 5 is emptied.
    for (uint i = 0; i < XpSkill - PetSkill; ++i)
        _listSkills[PetSkill + i] =
            Has(_listPetJoinFight, i) ? MakeSkill(*_listPetJoinFight[i], _listPetJoinFight[i]->GetActiveSkillId()) : nullptr;
}

// Seconds that all of a kind wait count where they are longer than the skill's own.
float IPlayer::GetSkillCoolPercent(uint slot) const {
    // Places from 3 on are measured by the companions' shared wait, those below by his own.
    const bool isPets = slot >= PetSkill;
    const Ref<Skill> skill = GetSkill(slot);
    if (!skill) return 1;
    const Ref<Pet> pet = isPets ? At(_listPetJoinFight, slot - PetSkill) : nullptr;
    const float own = pet ? pet->GetSkillCoolTimePercent() : skill->GetCoolTimePercent();
    // A skill that has cooled down counts as 0 seconds, so any shared wait outweighs it. With 1 of
    // 2 shared seconds left the answer comes from 1 / 2; if the skill itself is cooling and its
    // full time is 8 seconds, 1 is not above 8 and its own part is shown.
    const float total = own <= 0 ? 0 : pet ? pet->GetSkillCoolMaxSec() : skill->GetSkillCoolMaxSec();
    const float shared = isPets ? _globalPetSkillCDSec : _globalPlayerSkillCDSec;
    const uint all = isPets ? Settings().uPetSkillGlobalCDSec : Settings().uPlayerSkillGlobalCDSec;
    return shared > total && all ? Fraction(shared / float(all)) : own;
}

// Casting

bool IPlayer::IsSkillRunning() {
    // Asking can change things: a running skill that could be cast again is stopped, yet the
    // answer is still true, so the present request is turned down and only a later one can get
    // through.
    if (!_curSkill || _curSkill->IsFinished()) return false;
    if (_curSkill->CanCast()) _curSkill->StopCast();
    return true;
}

static void PlaySkillSound(uint idSkill) {
    struct Sound {
        uint family;
        eAudioLayer layer;
        const char* name;
    };
    // The family is the skill id without its last three digits: 31002 / 1000 = 31. That family
    // plays on the AudioRun layer, which OnSkillFinished stops; the others use AudioUI. A family
    // not listed is silent.
    static constexpr Sound Sounds[] = {{31, AudioRun, "player_skill_xuanfeng"}, {32, AudioUI, "player_skill_ghost"},
        {34, AudioUI, "skill_nuqibaofa"}, {35, AudioUI, "player_skill_zelphelementdunt"}, {36, AudioUI, "player_magic_trasform"}};
    for (const Sound& sound : Sounds)
        if (idSkill / 1000 == sound.family) AudioManager::Play(sound.layer, sound.name);
}

bool IPlayer::CastSkill(uint slot, float liveTime) {
    const Ref<Skill> skill = GetSkill(slot);
    float seconds = 0;
    // The effect comes first because it fills in seconds, the length used when the caller gives
    // none. _curSkill changes only after both steps agree, so a refused cast leaves the former one
    // in place.
    if (!skill || !skill->ShowPlayerSkillEffect(seconds) || !skill->StartCast(true)) return false;
    _curSkill = skill;
    _playerCtrl->StartSkill();
    _playerCtrl->OnSkillCast(liveTime ? liveTime : seconds);
    PlaySkillSound(skill->GetData().id);
    return true;
}

// IsSkillRunning stands last because it may stop the current skill; the earlier tests keep that
// from happening when he could not cast anyway. CastSkill relies on the check of _playerCtrl made
// here.
bool IPlayer::IsFreeToCast() {
    if (!_playerCtrl || IsDead() || _playerCtrl->IsInStunOrPalsyStatus()) return false;
    return IsPlayerSkillGlobalCDZero() && !IsSkillRunning();
}

bool IPlayer::UsePlayerSkillByIndex(uint slot, float liveTime) {
    if (slot >= PetSkill || !IsFreeToCast()) return false;
    if (const Ref<Skill> skill = GetSkill(slot); !skill || !skill->CanCast()) return false;
    // The shared wait starts only if the cast went through, half a second longer than configured:
    // 2 becomes 2.5. The answer is true even when CastSkill refuses, so it means that he was free
    // and the skill ready, not that it was cast.
    if (CastSkill(slot, liveTime)) _globalPlayerSkillCDSec = float(Settings().uPlayerSkillGlobalCDSec) + .5f;
    return true;
}

bool IPlayer::UseXpSkill(float liveTime) {
    if (!IsFreeToCast()) return false;
    _globalPlayerSkillCDSec = 0;
    // The shared wait lasts as long as the burst itself, instead of the configured time. If the
    // cast is refused it stays 0, and his other skills are open at once.
    if (CastSkill(XpSkill, liveTime)) _globalPlayerSkillCDSec = liveTime;  // no other one meanwhile
    return true;
}

bool IPlayer::IsPetSkillCanUse(uint index) const {
    // Has must come first, as it guards the index used after it. The index counts companions from
    // 0, not places from 3.
    return Has(_listPetJoinFight, index) && IsPetSkillGlobalCDZero() && _listPetJoinFight[index]->CanUseSkill();
}
bool IPlayer::UsePetSkillByIndex(uint index) {
    // Companions have a shared wait of their own and do not ask IsFreeToCast, so one can act while
    // the hero is stunned or casting. A refusal by UseSkill costs no wait.
    if (IsDead() || !IsPetSkillCanUse(index) || !_listPetJoinFight[index]->UseSkill()) return false;
    _listPetJoinFight[index]->StartSkill();
    _globalPetSkillCDSec = float(Settings().uPetSkillGlobalCDSec);
    return true;
}

void IPlayer::OnSkillAttack() {
    Role::OnSkillAttack();
    if (_curSkill) _curSkill->CastSKillResult();
}
void IPlayer::OnSkillSplit() {
    if (_curSkill) _curSkill->CastSKillResult();
}
void IPlayer::CastSkillOnTarget(Ref<Role> target, int totalCount, int index) {
    if (!_curSkill) return;
    // Rune statuses are checked with index 0 only, so one cast that hits many targets sets them
    // off once. Blood sucking, in contrast, is checked for each hit with the result of that hit.
    if (index == 0) _curSkill->CheckOwnerRuneStatus();
    CheckBloodSuckStatus(_curSkill->CastOnSingleTarget(target, totalCount));
}

void IPlayer::OnSkillFinished() {
    if (_curSkill) _curSkill->StopCast();
    // Each worn piece with a skill status rolls for itself, so one finished skill may bring
    // several. A rate of 2500 in 10000 succeeds about one time in four, and a rate of 0 never
    // does, as no roll lies below 0.
    for (uint type = 0; type < eEquipTypeMax; ++type) {
        const Shared<Item> item = GetEquipBackpack().GetEquipItem(eMETNormal, type);
        if (!item || !item->GetItemData() || !item->GetItemData()->idSkillStatus) continue;
        if (std::cmp_less(GameApplication::GetRandom().Range(0, 10000), item->GetItemData()->uSkillActiveRate10000))
            _roleStatus.AddStatus(item->GetItemData()->idSkillStatus, this, 1);
    }
    AudioManager::Stop(AudioRun);
}

void IPlayer::TriggerSingSkillAnim(const std::string& anim) { _playerCtrl->TriggerSkillAnim(anim); }
void IPlayer::TriggerNormalSkillAnim(const std::string& anim) { _playerCtrl->TriggerSkillAnim(anim); }

void IPlayer::StopSkill() {
    if (_playerCtrl) _playerCtrl->StopSkill();
}

void IPlayer::ShowOmnislashAction(int hitCount, const IGameManager::Targets& targets, float& liveTime) {
    // One second is the answer when the body has no such action or the action accepts no targets;
    // otherwise its own length replaces it.
    liveTime = 1;
    const Ref<SkillOmnislashAction> action = _model->Get<SkillOmnislashAction>();
    const float seconds = action ? action->SetTargets(hitCount, targets) : 0;
    if (!seconds) return;
    liveTime = seconds;
    // The handler is set before StartAction so that even the first hit reaches CastSkillOnTarget.
    action->onAttack = [self = Ref<IPlayer>(this)](Ref<Role> target, int count, int index) {
        self->CastSkillOnTarget(target, count, index);
    };
    action->StartAction();
}
void IPlayer::ShowAbstractAction(const IGameManager::Targets& targets, float) {
    constexpr float distance = 5;
    const Ref<SkillAttractEnemyAction> action = _model->Get<SkillAttractEnemyAction>();
    if (action && action->SetTargets(distance, targets)) action->StartAction();
}
void IPlayer::StopSkillActions() {
    if (const auto dash = _model->Get<SkillOmnislashAction>()) dash->StopAction();
    if (const auto pull = _model->Get<SkillAttractEnemyAction>()) pull->StopAction();
}

// By himself

bool IPlayer::IsReadyForSkill() const {
    // Unlike IsFreeToCast this has no effect on a running skill, so it can be asked at any time.
    // It needs a body; Update has made sure of one before calling.
    return !_playerCtrl->IsInStunOrPalsyStatus() && !_playerCtrl->IsSkillState() && IsPlayerSkillGlobalCDZero();
}

// Places are tried from 0 to 5, so his own skills go before those of companions, and the burst is
// left out.
Ref<Skill> IPlayer::UseAnySkill() {
    for (uint slot = 0; slot < XpSkill; ++slot) {
        const Ref<Skill> skill = GetSkill(slot);
        if (!skill || skill->IsInCoolTime()) continue;
        // The first own skill that is not cooling ends the search even if casting it fails. A
        // companion who refuses is passed over for the next: place 4 asks companion 4 - 3 = 1.
        if (slot < PetSkill) return UsePlayerSkillByIndex(slot, 0), skill;
        if (UsePetSkillByIndex(slot - PetSkill)) break;
    }
    return {};
}

void IPlayer::Update(float dt) {
    Role::Update(dt);
    // However many changes set the flag, strength is added up once a frame. The order of the test
    // matters: a dead hero does not clear the flag, so the sum is made up when he lives again.
    if (IsNotDead() && std::exchange(_bAttrNeedCalculate, false)) RecalculateRoleAttrs();
    if (_playerCtrl && (!_isPauseUpdate || IsDead())) _playerCtrl->OnUpdate(dt);  // the dead wait for their return
    if (IsDead() || _isPauseUpdate) return;
    // The loop runs over a copy because SetupPetSkill rebuilds the list, and that during an update
    // would break a loop over the list itself.
    for (const Ref<Pet>& pet : std::vector(_listPetJoinFight)) pet->Update(dt);
    for (const auto& skill : _listSkills)
        if (skill) skill->Update(dt);
    // The last step may take a wait slightly below 0, which is why the waits are tested with <= 0.
    for (float* left : {&_globalPlayerSkillCDSec, &_globalPetSkillCDSec})
        if (*left > 0) *left -= dt;
    if (!_playerCtrl || IsLocalHero()) return;

    const double now = Clock::Time();
    // Outside a fight or without a target the clock is held at now, so the first skill comes more
    // than a second after a target is found.
    if (!_gameManager->IsInGameCopy() || !_attackTarget) _fLastSkillAITime = now;
    // The test of time also guards the pointer: without a target the difference is 0, and the
    // function returns before _attackTarget is used. A time that lies ahead gives a negative
    // difference and returns as well.
    if (now - _fLastSkillAITime <= 1 || _attackTarget->IsDead()) return;
    // The clock restarts even if he is not ready, so the next try is again over a second away.
    _fLastSkillAITime = now;
    if (IsReadyForSkill()) UseAnySkill();
}

// Blows

Ref<Role> IPlayer::GetNearestTarget() { return _gameManager->GetNearestTarget(this); }
IGameManager::Targets IPlayer::GetSpurtTargets() {  // whom a blow reaches, from edge to edge
    constexpr float widest = 15;
    const float reach = _playerCtrl->_attackRange + GetRoleRadius();
    // The query is widened by 15 to bring in big targets whose centre lies beyond his reach, and
    // the exact test follows. With a reach of 4, one of radius 2 at distance 5.5 stays, as 5.5 is
    // within 6; one of radius 1 goes, as its limit is 5.
    auto found = _gameManager->GetFixCountTargetsInCircle(true, 0, GetPosition(), reach + widest, false);
    std::erase_if(found,
        [&](const Ref<Role>& one) { return (one->GetPosition() - GetPosition()).Length() > reach + one->GetRoleRadius(); });
    return found;
}

void IPlayer::Ready2Attack(int waypoint) {
    // The target is set even when none is found, which clears the old one; he then starts nothing.
    SetAttackTarget(GetNearestTarget());
    if (_attackTarget) StartAttack(waypoint);
}

void IPlayer::StartAttack(int waypoint) {
    if (!_playerCtrl) return;
    // Only one who stands by is started, so a call during an attack does not begin it again. The
    // waypoint and the companions are brought up to date either way.
    if (_playerCtrl->IsStandby()) _playerCtrl->StartAttack();
    _playerCtrl->SetWaypointIndex(waypoint);
    for (const Ref<Pet>& pet : _listPetJoinFight) pet->Ready2Attack();
}

void IPlayer::SetAttackTarget(Ref<Role> target) {
    // Role and controller each hold the target, so change it through here to keep the two in step.
    Role::SetAttackTarget(target);
    if (_playerCtrl) _playerCtrl->SetTarget(target);
}

void IPlayer::DashToTarget(Ref<Role> target) {
    if (!_playerCtrl || !target || !target->transform()) return;
    const Point at = target->GetPosition(), own = GetPosition(), way = at - own;
    // His own height is used for the point he looks at, so that he turns without tilting.
    _model->LookAt({at.x, own.y, at.z});
    // The gap is measured from edge to edge. At distance 10 with radii of 1 each it is 8; with a
    // reach of 3 he moves 5 and the gap is 3. At distance 1 with radii adding up to 5 the gap is
    // -4, so he moves back 7 to distance 8, again a gap of 3.
    const float gap = way.Length() - target->GetRoleRadius() - GetRoleRadius(), reach = _playerCtrl->_attackRange;
    if (reach < std::abs(gap)) _model->SetPosition(own + way.Unit() * (gap - reach));  // or back, from within
}

void IPlayer::OnAttack() {
    static constexpr const char* SwordSounds[] = {"player_sword_attack01", "player_sword_attack02", "player_sword_attack03_dunt",
        "player_sword_attack03_dunt"};
    static constexpr const char* AxeSounds[] = {"palyer_axe_attack01", "palyer_axe_attack02", "palyer_axe_attack03",
        "palyer_axe_attack_dunt"};
    const Ref<Role> target = _attackTarget;
    // The chosen target is struck wherever it stands, and the loop leaves it out so that it is not
    // hit twice. The sum is kept in 64 bits, as many hits may exceed an int, and Limit narrows it
    // only at the end.
    int64_t damage = target ? target->OnPhysicDamage(this, false) : 0;
    for (const Ref<Role>& other : GetSpurtTargets())
        if (other && other != target) damage += other->OnPhysicDamage(this, true);
    if (damage) CheckBloodSuckStatus(Limit(damage));
    const int blow = _isAttackDunt ? 3 : _playerCtrl->GetCurAttackIndex();
    // Has keeps an attack index outside the four sounds from reading past the table. A spear is
    // silent, and whatever is neither spear nor sword sounds like an axe.
    if (_curWeaponType != Spear && Has(SwordSounds, blow))
        AudioManager::PlayEffect(_curWeaponType == Sword ? SwordSounds[blow] : AxeSounds[blow]);
    Role::OnAttack();
}

void IPlayer::SendFightPetFollow(bool isTurned) {
    static constexpr float Angles[2][3] = {{180, 245, 115}, {0, 75, 285}}, Beside[] = {-3.6f, 3.6f, 0};  // on the way
    // i runs over all companions, while place counts only those shown. The fourth who fights is
    // hidden like those who do not.
    for (uint i = 0, place = 0; i < _listPet.size(); ++i) {
        Pet& pet = *_listPet[i];
        if (!pet.IsBattle() || place == std::size(Angles[0])) {
            pet.Show(false, {});
            continue;
        }
        // He appears 5 units from the hero, at an angle taken from the row for the direction of
        // the way. The first stands at 180 degrees, or at 0 when turned.
        pet.Show(true, GetPosition() + Rotation::Euler({0, -Angles[isTurned][place], 0}) * Right * 5);
        pet.SetFollow(Beside[place++]);
        if (_playerCtrl->IsAttacking() || (_attackTarget && _attackTarget->IsNotDead())) pet.Ready2Attack();  // he may be casting
        else pet.StartMove(.5f * float(i));
    }
}

// What statuses do to him

void IPlayer::OnStatusChangeAttackSpeed(bool enable, float factor) {
    if (_playerCtrl) _playerCtrl->OnStatusChangeAttackSpeed(enable, factor);
}
void IPlayer::OnStatusChangeMoveSpeed(bool enable, float factor) {
    if (_playerCtrl) _playerCtrl->OnStatusChangeMoveSpeed(enable, factor);
}
void IPlayer::OnStatusStun(bool enable) {
    if (_playerCtrl) _playerCtrl->EnableStunStatus(enable);
}
void IPlayer::OnStatusPalsy(bool enable, float seconds) {
    if (_playerCtrl) _playerCtrl->EnablePalsyStatus(enable, seconds);
}

// The end

void IPlayer::OnDead(bool now) {
    // Statuses are cleared even for a hero without a body. With one, the running skill is stopped
    // before the death begins.
    Role::OnDead(now);
    _roleStatus.ClearAllStatus();
    if (!_playerCtrl) return;
    _playerCtrl->StopCurrentSkill();
    _playerCtrl->StartDead();
}

void IPlayer::FinishCurLvRound() {
    if (_gameManager->IsInGameCopy()) _playerCtrl->StartIdle();
}

void IPlayer::OnEnterCopymap() {
    Role::OnEnterCopymap();
    RecalculateRoleAttrs();
    if (_playerCtrl) {
        _playerCtrl->ShowHeadLight(false);
        _playerCtrl->InitPlayerAttackInfo();
    }
    for (const auto& pet : _listPet) pet->OnEnterCopymap();
}

}
