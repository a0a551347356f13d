/*
 * Moves the local hero frame by frame and keeps his body on the road in step with the account
 * record behind it. Update runs the body, tells of a changed fight value, counts the burst down,
 * looks at the account's timers and lets him fight by himself. Create has to come first, since it
 * hands the record to both bases, and the camera methods rely on what CreateModel finds. StopGame
 * sets a pause that holds back his own fighting and the placing of companions until it is lifted.
 */
#include "Player.h"
#include "HealthBar.h"
#include "IGameWindows.h"
#include "LevelEditor.h"
#include "Pet.h"
#include "PlayerController.h"
#include "Skill.h"
#include "Strength.h"
#include "app/AudioManager.h"
#include "app/GameApplication.h"
#include "app/Pace.h"
#include "data/BossConfig.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "data/eLockType.h"
#include "data/eUIGameWndType.h"
#include "engine/TopDownCamera.h"
#include "engine/engine.h"
#include "net/GameKernel.h"
#include "net/GameRounds.h"
#include "net/Network.h"
#include "net/actions/Challenges.h"
#include "net/actions/Gear.h"
#include "net/actions/Market.h"
#include "net/actions/Road.h"

namespace game {

Player::~Player() = default;

void Player::Create(Shared<_stRoleInfo> info) {
    Open(std::dynamic_pointer_cast<_stPlayerData>(info));
    IPlayer::Create(info);
    // Starts from the present value, so that the first Update doesn't tell it as a rise from 0.
    _uToldPower = GetLasttimeCalculateFightValue();
}

void Player::Request(uint action, uint uData1, uint uData2, uint uData3, uint idRole) {
    Network::Instance()->Request_Action(action, uData1, uData2, uData3, idRole);
}

_stRankPlayerBase Player::GetRankPlayerCommonInfo(uint type) const {
    return {.idRole = _data->idRole,
        .szName = GetName(),
        .ucFace = _data->ucFace,
        .ucVipLevel = _data->ucVipLevel,
        .uLevel = _data->uLevel,
        .uPower = _data->uPower,
        .uKeyValue = GetRankKey(type, *_data)};
}

// Each frame

void Player::Update(float dt) {
    IPlayer::Update(dt);
    const uint now = GetLasttimeCalculateFightValue();
    // The new value is stored before the news goes out, so one change is told once: 1200 to 1500
    // sends both numbers, and the next frame finds 1500 again and keeps silent.
    if (const uint before = std::exchange(_uToldPower, now); now != before) OnNews(News::Power, before, now);
    if (_fXPModeFinishTime > dt) _fXPModeFinishTime -= dt;
    else StopXpBurst();
    if (IsDead()) return;
    // An instanced fight has a second Player over the same record; without the check for Self both
    // could send the same requests.
    if (Self() == this && Each(.5)) LookAtClock();
    if (_playerCtrl && !_isPauseUpdate) FightByHimself();
}

void Player::LookAtClock() {
    const uint now = Now();
    _equipBackpack.CheckExpire(1, now);
    _itemBackpack.CheckExpire(2, now);
    const uint shop = Tables().GetShopAutoReflashSecond();
    // The time moves on by one period, not to the present, so missed periods are made up one per
    // look: with 3600 seconds, a last time of 10000 and now 18000, it goes to 13600, then to
    // 17200. A period of 0 turns this off, and the 64-bit sum can't wrap.
    if (shop && uint64_t(_data->uShopLastReflashTime) + shop < now) {
        _data->uShopLastReflashTime += shop;
        Request(actionShopReflash, 0, 0, 0, 0);
    }
    const BossConfig& bosses = Tables().GetBossConfig();
    const bool isDue = _data->uMoorBossChallengeTickets < bosses.uBossMoorPerdayLimitTimes &&
                       uint64_t(_data->uMoorBossLastTicketAddTime) + bosses.uBossMoorRecoveryOneNeedSecond < now;
    // The flag keeps the last state, so a request goes out when a ticket becomes due and isn't
    // repeated at each look while it stays due.
    if (!std::exchange(_bRequestMoorBossChangeTicket, isDue) && isDue) Request(actionMoorBossGetTicket, 1, 0, 0, 0);
}

void Player::FightByHimself() {
    const double now = Clock::Time();
    const bool isInCopy = _gameManager->IsInGameCopy();
    if (_gameManager->IsPlaying() && !isInCopy) {
        // Puts the last try 5 seconds ahead, so after this state ends a ready skill waits a little
        // over 6 seconds, not 1.
        _fLastSkillAITime = now + 5;
        return;
    }
    constexpr float reach = 20;
    if (!_attackTarget || _attackTarget->IsDead() || !_attackTarget->transform() ||
        (_attackTarget->GetPosition() - GetPosition()).Length() >= reach)
        return;
    // A try needs more than 1 second since the last when a skill is ready, and more than 60
    // otherwise. The time is set before trying, so a try that comes to nothing counts as well.
    if (!GameKernel::Instance().IsAutoEnable() || now - _fLastSkillAITime <= (IsReadyForSkill() ? 1 : 60)) return;
    _fLastSkillAITime = now;
    if (StartXpBurst()) return;
    constexpr uint dash = 33;  // takes longer than others
    // An id such as 33002 gives 33 here. The last try is then put 2 seconds ahead, so the next one
    // waits over 3 seconds.
    if (const Ref<Skill> skill = UseAnySkill(); skill && skill->GetData().id / 1000 == dash) _fLastSkillAITime = now + 2;
}

// On the road

void Player::StartGame(Ref<LevelEditor> level) {
    _isPauseUpdate = false;
    ResetHP();
    if (_playerCtrl) _playerCtrl->StartGame(level);
}

void Player::StopGame() {
    _isPauseUpdate = true;
    if (_playerCtrl) _playerCtrl->StopGame();
    for (const Ref<Pet>& pet : GetFightingPets()) {
        pet->StopAttack();
        pet->StopMove();
        pet->Show(false, {});
    }
    if (_healthBar) _healthBar->SetActive(false);
    _roleStatus.ClearAllStatus();
}

void Player::OnStandUp() {
    ShowHealthBar();
    SendFightPetFollow(false);
}

void Player::FinishCurLvRound() {
    if (_gameManager->IsInGameCopy() && _playerCtrl) {
        _playerCtrl->StartIdle();
        _playerCtrl->StopCurrentSkill();
        _roleStatus.ClearAllStatus();
    }
    _gameManager->OnFinishCurLvRound();
}

void Player::StopAttackAndStartMove() {
    if (!_playerCtrl || !_playerCtrl->IsAttacking()) return;
    SetAttackTarget({});
    _playerCtrl->StopAttack();
}

float Player::ReadyToNextLevel() { return _playerCtrl ? _playerCtrl->ReadyToNextLevel() : 0; }
void Player::ResetAllWaypointTriggers() { _playerCtrl->ResetWaypointTriggers(); }
void Player::DeactiveWeaponTrail() { _playerCtrl->DeactiveWeaponTrail(0); }
void Player::ShowHealthBar() {
    if (_healthBar) _healthBar->SetActive(true);
}

void Player::CollectCoins(Ref<Particles> coins) {
    if (_playerCtrl) _playerCtrl->CollectCoins(coins);
}

// What is seen of him

void Player::CreateModel(Ref<SceneObject> parent, Point position) {
    IPlayer::CreateModel(parent, position);
    if (!_playerCtrl) return;
    _roleHeight = _playerCtrl->GetRoleHeight();
    _roleRadius = _playerCtrl->GetRoleRadius();
    const Ref<GameApplication> root = GameApplication::Instance();
    const Ref<SceneObject> camera = root ? root->GetMainCamera() : nullptr;
    if (!camera) return;
    _tdCamera = camera->Get<TopDownCamera>();
    if (!_tdCamera) _tdCamera = camera->Add<TopDownCamera>();
    _tdCamera->height = 30;
    _tdCamera->depth = 33;
    _tdCamera->fFOV = 45;
    AimCamera();
}

// Camera and rig each hold a target, so both must be pointed at a new model, or one would go on
// following the old one.
void Player::AimCamera() {
    _tdCamera->target = _model;
    if (const Ref<CameraParent> rig = _tdCamera->camCtrl()) rig->target = _model;
}

Ref<Camera> Player::GetPlayerCamera() const { return _tdCamera->Get<Camera>(); }

Color Player::GetCurFogColor() const {
    const Ref<LevelEditor> level = _gameManager->CurLevelInfo();
    const Ref<EnvironmentSet> light = level ? level->GetTheEnvironmnetSet() : nullptr;
    return light ? light->normalFogColor : Fog::color;
}

void Player::ShakeCamera(bool bDunt) { _tdCamera->ShakeCameOnYAxis(bDunt ? 8 : 2, .2f); }

void Player::EnterActivity(bool enter) {
    _tdCamera->SetActive(!enter);
    if (!enter) AimCamera();
    if (_playerCtrl) _playerCtrl->ShowHeadLight(!enter);
}

// Life and death

void Player::OnDead(bool now) {
    IPlayer::OnDead(now);
    AudioManager::PlayEffect("playerdead");
    _gameManager->ClearCloneHeros();
    // The burst ends before the skills are reset, as it has to take its speed back from hero and
    // companions. The manager hears of the death last, when all this is at rest.
    StopXpBurst();
    ResetSkills();
    ResetSKillCoolTime();
    StopGame();
    _gameManager->OnPlayerDead();
}

void Player::Revive() {
    IPlayer::Revive();
    AddHp(_maxHP);
    if (_playerCtrl) _playerCtrl->Revive();
    if (!_gameManager->IsInGameCopy()) IGameWindows::Instance().ShowWnd(eDlgCommon, false);
}

int Player::GetReviveSec() const { return _playerCtrl ? _playerCtrl->GetReviveSec() : 0; }

// The burst

bool Player::IsXpReady() const { return IsOpen(eLTXPSkill) && GetXpCoolPercent() == 0; }
// The share of the wait still to go: called at 1000, it is ready at 1300, so at 1225 this gives 75
// / 300 = 0.25. Comparing first keeps the unsigned difference from wrapping.
float Player::GetXpCoolPercent() const {
    const uint64_t ready = uint64_t(_data->uLastXPModeTime) + XpCoolSeconds;
    return Fraction(ready > Now() ? float(ready - Now()) / XpCoolSeconds : 0);
}
float Player::GetXpLeftPercent() const { return Fraction(_fXPModeFinishTime / float(Tables().GetGameConfig().uXpSkillSeconds)); }

bool Player::StartXpBurst() {
    if (!IsXpReady() || _gameManager->Ready4Boss() || _gameManager->IsInGameCopy() || !GameRounds::Instance().IsMoreRoundWaitingKill())
        return false;
    const float seconds = float(Tables().GetGameConfig().uXpSkillSeconds);
    // The times are set only after the skill was accepted, so a refusal costs no waiting time.
    if (!UseXpSkill(seconds)) return false;
    _fXPModeFinishTime = seconds;
    _data->uLastXPModeTime = Now();
    EnterXPMode(true);
    Request(actionC2SXPMode, 0, 0, 0, 0);
    return true;
}

void Player::StopXpBurst() {
    // Update comes here each frame without a burst, too; going on then would stop skills and clear
    // their waiting times all the while.
    if (!_fXPModeFinishTime) return;
    _fXPModeFinishTime = 0;
    EnterXPMode(false);
    ResetSKillCoolTime();
    StopSkill();
}

void Player::EnterXPMode(bool on) {
    OnStatusChangeMoveSpeed(on, 2);
    OnStatusChangeAttackSpeed(on, 1.5f);
    for (uint i = 0; i < GetPetAmount(); ++i)
        if (const Ref<Pet> pet = GetPetByIdx(i); !on || pet->IsBattle()) pet->EnterXPMode(on);  // one may have left the team meanwhile
}

void Player::ResetSkills() {
    for (const auto& skill : _listSkills)
        if (skill) skill->ResetCoolTime(), skill->StopCast();
}
void Player::ResetSKillCoolTime() {
    _globalPlayerSkillCDSec = 0;
    for (const auto& skill : _listSkills)
        if (skill) skill->ResetCoolTime();
}

// Fighting

void Player::SetAttackTarget(Ref<Role> target) {
    IPlayer::SetAttackTarget(target);
    // A new target makes the successor void. CheckNewTarget holds its choice in a variable of its
    // own, so it isn't lost here.
    _newTarget = {};
}

// Takes the successor that OnAttack found, if it still lives, or else searches again. With nobody
// found, the old target stays and the answer is false.
bool Player::CheckNewTarget() {
    const Ref<Role> next = _newTarget && _newTarget->IsNotDead() ? _newTarget : GetNearestTarget();
    if (next) SetAttackTarget(next);
    return bool(next);
}

void Player::OnAttack() {
    IPlayer::OnAttack();
    if (!_attackTarget) return;
    GameApplication::ClearLastKillLevelMonsterPassTime();
    ShakeCamera(_isAttackDunt);
    if (_attackTarget->IsNotDead()) return;
    // After a kill the successor is only noted, and the dead one stays the target until
    // CheckNewTarget changes over; without a successor the target is dropped now.
    _newTarget = GetNearestTarget();
    if (!_newTarget) SetAttackTarget({});
}

void Player::OnSkillAttack() {
    IPlayer::OnSkillAttack();
    if (const uint family = _curSkill ? _curSkill->GetData().id / 1000 : 0; family == 34 || family == 35) ShakeCamera(true);
}

void Player::ShowOmnislashAction(int hitCount, const IGameManager::Targets& targets, float& liveTime) {
    IPlayer::ShowOmnislashAction(hitCount, targets, liveTime);
    // The rig stops following him until StopSkillActions turns it on again.
    _tdCamera->camCtrl()->trackPlayer = false;
}
void Player::StopSkillActions() {
    IPlayer::StopSkillActions();
    _tdCamera->camCtrl()->trackPlayer = true;
}

float Player::WorldBossFactor() const {
    const bool isWorldBoss = _gameManager->IsInGameCopy() && _gameManager->GetCurrentGameCopyType() == Activ_WorldBoss;
    // Each step adds a tenth to both kinds of damage: 3 steps give 1.3.
    return isWorldBoss ? 1 + .1f * float(_data->usWorldBossAddPowerTimes) : 1;
}
float Player::GetPhysicDamage(bool bStatusAddon) { return IPlayer::GetPhysicDamage(bStatusAddon) * WorldBossFactor(); }
float Player::GetMagicDamage(bool bStatusAddon) { return IPlayer::GetMagicDamage(bStatusAddon) * WorldBossFactor(); }

int Player::OnPhysicDamage(Ref<Role> from, bool) {  // whoever reaches him hits him in full
    const int change = IPlayer::OnPhysicDamage(from, false);
    // A negative change is lost life; a blow that kills him isn't checked for reflection.
    if (change < 0 && _nHp > 0) CheckReflectStatus(change);
    return change;
}

// What changed in his account

void Player::OnLevelDue() { GameRounds::Instance().TellKills(); }

void Player::OnEquipItem(int met, uint type) {
    Account::OnEquipItem(met, type);
    IPlayer::OnEquipItem(met, type);
}

void Player::OnLooksChange(uint type) {
    if (type == eSkinMount) return _playerCtrl ? _playerCtrl->ChangeMount() : void();
    if (type == eSkinWing) return EquipWing();
    // Calls the body's method by its base, because the override would also tell the account, as if
    // a piece had been put on.
    if (type == eSkinWeapon) return IPlayer::OnEquipItem(eMETNormal, eEquipTypeWeapon);
    IPlayer::OnEquipItem(eMETNormal, type == eSkinCloth ? eEquipTypeClothes : eEquipTypeHead);
}

void Player::PlacePets() {
    // While he is paused or has no body they stay as they are; OnStandUp sends them after him
    // later.
    if (_playerCtrl && !_isPauseUpdate) SendFightPetFollow(false);
}

void Player::OnPetLooksChange(uint idPet) {
    if (const Ref<Pet> pet = GetPet(idPet); pet && pet->UpdateModel()) PlacePets();
}

void Player::OnPetPlaced(uint idPet) {
    if (const Ref<Pet> pet = GetPet(idPet)) pet->StartSkillCoolDown();
}

void Player::OnTeamChange() {
    SetupPetSkill();
    OnChangeRace();
    PlacePets();
}

void Player::OnItemExpired(uint type, uint idItem) { Request(actionItemExpireNow, type, idItem, 0, 0); }

void Player::EquipDecompose(uint idItem, uint uQualityMask) {
    const List<uint> taken = _equipBackpack.EquipDecompose(idItem, uQualityMask);
    // Nothing chosen means no request. The list goes to Network directly, since Request carries
    // just three numbers and a role.
    if (taken.empty()) return Log::Info("Decompose nothing!");
    Network::Instance()->Request_Action(actionEquipDecomposeV2, std::vector<uint>(taken.begin(), taken.end()));
}

}
