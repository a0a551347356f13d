/*
 * Runs one fight at a time in a place apart from the map. Start takes the Battle,
 * OnSceneLoadingFinish builds its level and fighters, StartFight lets them loose after a pause,
 * and OnFrame and OnFixedStep drive them and the clock. Finish judges the outcome and tells it;
 * StopActivity, Stop and End then clear up and lead back to the map. Judging needs the fighters,
 * so it has to come before the clearing. _isPlaying holds back updates and reports outside a
 * fight, and _isReported lets only the first report through.
 */
#include "GameActivityManager.h"
#include "GameMapManager.h"
#include "actors/GlobalFunctions.h"
#include "actors/IGameWindows.h"
#include "actors/LevelEditor.h"
#include "actors/LevelObject.h"
#include "app/AudioManager.h"
#include "app/Format.h"
#include "app/GameApplication.h"
#include "data/DataManager.h"
#include "data/Pages.h"
#include "engine/navigation.h"
#include "engine/scene.h"
#include "engine/tween.h"
#include "net/GameKernel.h"
#include "net/GameRounds.h"
#include "net/Network.h"
#include "net/ServerClock.h"
#include "net/actions/Challenges.h"

namespace game {

static Ref<GameMapManager> Map() { return GameMapManager::Instance(); }
static uint Now() { return ServerClock::Instance().GetServerTime(true); }

Ref<GameActivityManager> GameActivityManager::Instance() {
    // The new component enters itself as s_instance in OnCreate, so that has to run within Add for
    // the return below to find it.
    if (!s_instance) Map()->Object()->Add<GameActivityManager>();
    return s_instance;
}

void GameActivityManager::OnCreate() {
    if (s_instance) return;  // the first one stays
    s_instance = this;
    Init();
}

void GameActivityManager::Init() { _rootOfActivity = SceneObject::Create("Root Of Activity"); }

// The way in

bool GameActivityManager::Start(Battle battle) {
    // Refuses an empty Battle and a second fight during the first, before anything has been
    // changed.
    if (battle.kind == Activ_None || Map()->IsInGameCopy()) return false;
    _battle = std::move(battle);
    // This copy counts down, while _battle.seconds stays as it was, so that Finish can still tell
    // a fight without a limit from one whose time ran out.
    _curActivDuration = _battle.seconds;
    _isReported = false;
    Map()->StartCopymap();
    if (_battle.music) AudioManager::PlayMusic(_battle.music);
    return true;
}

void GameActivityManager::OnSceneLoadingFinish() {
    const Ref<SceneObject> scene = Scenes::Named("activity");
    // Camera and light are fetched before the level is loaded, because SwitchCamera and SetLight
    // use them.
    _camOfActivity = scene->Find("Activity Camera");
    _directLightOfActivity = scene->Find("Directional Light");
    SwitchCamera(true);
    // Without a level there are no places to stand, so neither the player nor the targets are
    // made.
    if (!LoadActivityLevel()) return Log::Error(Format("Error: Levels/Level{0} does't exist!", {_battle.level}));
    NavMesh::Nearest(_posOfPlayer, 1);  // made while nobody sees it
    CreateActivityPlayer();
    CreateActivityTargets();
}

void GameActivityManager::SwitchCamera(bool intoBattle) {
    if (const Ref<Player> hero = Map()->GetPlayer()) hero->EnterActivity(intoBattle);
    _camOfActivity->SetActive(intoBattle);
}

bool GameActivityManager::LoadActivityLevel() {
    _curActivLevel = Tables().Load<Template>("Levels/" + _battle.level)->Instantiate(_rootOfActivity);
    if (!_curActivLevel) return false;
    const Ref<SceneObject> place = _curActivLevel->Find("PosOfPlayer");
    _posOfPlayer = place->Position();
    if (const Ref<LevelEditor> light = place->Get<LevelEditor>()) SetLight(light);
    _lightOfActiv = _curActivLevel->Find("Activity Light");
    // The level's own values are remembered here, since ShowLightAndFogEfect starts the light at 0
    // and raises it to them.
    if (_lightOfActiv) _defRangeOfLight = _lightOfActiv->Range(), _defIntensityOfLight = _lightOfActiv->Intensity();

    // Places of the previous level must go first: a level without a BOSS point would keep the old
    // one, and the other points would be added to the old list.
    _posOfBoss = {};
    _posOfNPC.clear();
    for (const Ref<SceneObject>& point : Ref<SceneObject>(_curActivLevel->Find("GroupOfNPC"))->Children())
        if (point->Name() == "BOSS") _posOfBoss = point->Position();
        else _posOfNPC.push_back(point->Position());

    for (const Ref<LevelObject>& placeholder : Ref<SceneObject>(_curActivLevel->Find("LevelObjs"))->GetBelow<LevelObject>(Inactive::Skip))
        GlobalFunctions::SetShadowParam(placeholder->CreateLevelObj(), true, true);
    return true;
}

void GameActivityManager::SetLight(Ref<LevelEditor> place) {
    place->SetEnvIdx(_battle.kind);  // each kind of fight has a light and scenery of its own
    const Ref<EnvironmentSet> light = place->GetTheEnvironmnetSet();
    if (!light) return;
    _defColorOfFog = light->normalFogColor;
    // The fog starts black and its true colour waits in _defColorOfFog until ShowLightAndFogEfect
    // blends it in. The camera's background takes that colour at once.
    Fog::color = Black;
    Fog::start = light->fogStart;
    Fog::end = light->fogEnd;
    _camOfActivity->Get<Camera>()->SetBackground(light->normalFogColor);
    _directLightOfActivity->SetColor(light->normalLightColor);
}

void GameActivityManager::CreateActivityPlayer() {
    const Ref<Player> hero = Map()->GetPlayer();
    if (!hero) return;
    hero->Pack();
    // The fighter is a second Player made from the map hero's data, so ClearActivityObjs can
    // destroy him and leave the hero on the map alone.
    _activPlayer = Player::Spawn<Player>(hero->GetPlayerData(), _rootOfActivity, _posOfPlayer, this);
    _activPlayer->OnEnterCopymap();
    ResetPlayerPosition();
    const ActivityType kind = _battle.kind;
    if (kind == Activ_WorldBoss || kind == Activ_Expedition || kind == Activ_MoorBoss || kind == Activ_MaterialCopymap)
        _activPlayer->ShowHealthBar();
    // Brings him down to the hp he had left: 400 of 1000 adds -600. The default of ~0u is above
    // any int, so he then stays at full hp; cmp_less is needed because a plain comparison would
    // mix signed and unsigned.
    if (std::cmp_less(_battle.heroHp, _activPlayer->GetMaxHp())) _activPlayer->AddHp(int(_battle.heroHp) - _activPlayer->GetMaxHp());
}

// Used at the beginning and after each revival, so both put him on the same spot, turned towards
// the boss's place.
void GameActivityManager::ResetPlayerPosition() {
    if (!_activPlayer) return;
    _activPlayer->transform()->SetPosition(_posOfPlayer);
    Face(_activPlayer->transform(), _posOfBoss);
    Turn(_activPlayer.get(), _posOfBoss);
    _activPlayer->SendFightPetFollow(true);
}

// The fight

void GameActivityManager::StartFight(bool showNameTip) {
    // From here on OnFrame updates the fighters, but in a new fight the clock still stands until
    // DelayStartFight has set _activBattleStartSec.
    _isPlaying = true;
    const bool isReadyTip = _battle.kind == Activ_PVP;
    if (isReadyTip) onReadyTip(true);
    if (showNameTip && IsNamed(_battle.kind)) ShowActivNameTip();
    ShowLightAndFogEfect();
    // The ready tip gets 6 seconds, other fights begin after 1.
    Restart(isReadyTip ? 6 : 1, &GameActivityManager::DelayStartFight);
}

void GameActivityManager::DelayStartFight() {
    const Ref<Player> hero = GetPlayer();
    // In a duel both sides are set on each other at once. Otherwise the hero is released and each
    // living monster is given him as its target.
    if (hero && _activPVPTarget) {
        hero->SetAttackTarget(_activPVPTarget.get());
        hero->StartAttack(0);
        _activPVPTarget->SetAttackTarget(hero);
        _activPVPTarget->StartAttack(0);
    } else if (hero) {
        hero->SetPauseUpdate(false);
        hero->Ready2Attack(0);
        for (size_t i = 0; i < _activTargets.size(); i++)
            if (_activTargets[i]->IsNotDead()) _activTargets[i]->SetAttackTarget(hero);
    }
    // Set only the first time. A revival comes through here again and must not shorten the total
    // that GetTotalBattleSec counts.
    if (!_activBattleStartSec) _activBattleStartSec = Now();
    if (_boss && !FirstLiving(_activTargets)) OnFinishCurLvRound();  // he bled to death while the hero lay there
}

void GameActivityManager::ShowActivNameTip() {
    const Row<const MonsterData> boss = Tables().GetMonsterData(_battle.idMonster);
    if (!boss) return;
    std::string title = boss->gtTitle.GetText();
    // An expedition shows its stage instead of the boss's title, counted from 1: step 0 is stage
    // 1.
    if (_battle.kind == Activ_Expedition) title = Format(Tables().GetGameTextByORG("第{0}关"), {_battle.words[0] + 1});
    onNameTip(title, boss->GetName());
}

void GameActivityManager::ShowLightAndFogEfect() {
    // Ends a fade still running from an earlier StartFight, so that two don't set the same light.
    // End stops it through the same root.
    Tween::Stop(_rootOfActivity);
    Tween::Number(_rootOfActivity->Get<Component>(), 0, 1, 1, [this](float share) {
        Fog::color = Lerp(Black, _defColorOfFog, share);
        _lightOfActiv->SetRange(share * _defRangeOfLight);
        _lightOfActiv->SetIntensity(share * _defIntensityOfLight);
    });
}

void GameActivityManager::OnFrame() {
    if (!_isPlaying) return;
    const float dt = Clock::Delta();
    if (_activPlayer) _activPlayer->Update(dt);
    if (_activPVPTarget) _activPVPTarget->Update(dt);
    // Monsters handed over here go back into the buffer for later use, while clones are destroyed.
    UpdateAll(_activTargets, dt, [this](Owned<Monster> monster) { _activMonsterBuffer.RecycleMonster(std::move(monster)); });
    UpdateAll(_listCloneHero, dt, [](Owned<PlayerClone> clone) { clone->Destory(); });
}

void GameActivityManager::OnFixedStep() {
    // Fights without a limit have 0 seconds and leave here. The same test stops the countdown once
    // it has run out, so the end below comes once.
    if (!_isPlaying || !_activBattleStartSec || _curActivDuration <= 0) return;
    const float before = std::exchange(_curActivDuration, _curActivDuration - Clock::FixedDelta());
    // Sounds only in the step that crosses 10, for instance from 10.01 to 9.99.
    if (before >= 10 && _curActivDuration < 10) AudioManager::PlayUI("ui_countdown");
    if (_curActivDuration > 0) return;
    // The outcome is settled while the fighters still exist, as StopActivity removes them. Its
    // false arguments keep it from treating the end as a departure.
    OnActivityFinish();
    StopActivity(false, false);
}

void GameActivityManager::OnPlayerDead() {
    // Death doesn't end a fight with the world boss: he is offered a revival, and _isPlaying and
    // the clock stay as they are.
    if (_battle.kind == Activ_WorldBoss) onWorldBossRevive(true);
    else OnActivityFinish();
}

void GameActivityManager::RevivePlayer() {
    onWorldBossRevive(false);
    if (_activPlayer) {
        _activPlayer->Revive();
        ResetPlayerPosition();
    }
    // Goes through the usual pause again, but without the name tip.
    StartFight(false);
}

void GameActivityManager::OnFinishCurLvRound() {
    // Clones go in either case, whether another round follows or the fight is over.
    ClearCloneHeros();
    if (_battle.kind == Activ_Survival) FinishCurrentRoundIDX(true);
    else OnActivityFinish();
}

// Its end

static void ShowResult(int page, uint a, uint b) { IGameWindows::Instance().Open(eDlgCommonShow, page, a, b); }

void GameActivityManager::Finish(bool isExit) {
    // Outside a fight the second test isn't reached, so _isReported stays untouched. Within one
    // the first call marks it, and later ones, such as that from Stop, do nothing.
    if (!_isPlaying || std::exchange(_isReported, true)) return;
    IGameWindows::Instance().ShowWnd(eDlgCommon, false);  // whether he wants to leave is no question any more
    if (_battle.kind == Activ_Expedition) return FinishExpedition();
    if (_battle.kind == Activ_Survival) return FinishSurvival();
    const bool isDuel = IsDuel(_battle.kind);
    if (!_boss && _battle.kind == Activ_WorldBoss) return;
    // A duel is judged by the other player, any other fight by whether a target still lives.
    // Without a limit there is always time left.
    BattleEnd end{.isAlive = _activPlayer && _activPlayer->IsNotDead(),
        .isTargetDead = isDuel ? !GetPvPTarget() : !FirstLiving(_activTargets),
        .isExit = isExit,
        .hasTimeLeft = !_battle.seconds || _curActivDuration > 0};
    // Hp below 0 must become 0 before the cast: -5 would turn into a huge unsigned number.
    if (_boss) end.hpLeft = uint(std::max(_boss->GetHp(), 0));
    const BattleReport report = ReportOf(_battle, end);
    if (report.isWon && (_battle.kind == Activ_MoorPVP || _battle.kind == Activ_MoorBoss || _battle.kind == Activ_MaterialCopymap))
        AudioManager::PlayUI("win");
    // Action 0 means a defeat the server isn't told of, so the result is shown right here.
    if (!report.action) return ShowResult(eResultLost, 0, Game_Activity);
    if (_battle.kind != Activ_Hunter)
        return GameRounds::Instance().untold.TellFight({uint16_t(report.action), 0, report.uData1, report.uData2, report.uData3});
    Network::Instance()->Request_World_Action(report.action);
    // Emptied before the page opens, so that spoils of an earlier fight don't stay in the list.
    GameKernel::Instance().listWon.clear();
    ShowResult(eResultSpoils, 164, Game_Activity);
}

void GameActivityManager::FinishExpedition() {
    const bool isAlive = _activPlayer && _activPlayer->IsNotDead();
    const uint step = _battle.words[0];
    const Points points = ExpeditionPoints(step, isAlive, uint(GetTotalBattleSec()));
    _stPlayerData& account = *GameKernel::Instance().GetPlayerData();
    if (isAlive) AudioManager::PlayUI("win"), account.ucExpeditionTodayStep++;
    // A dead hero leaves 0 hp, a living one what he has now; the report below carries it.
    account.uExpeditionTodayHPLeave = isAlive ? uint(_activPlayer->GetHp()) : 0;
    // The day's score grows by this fight, and the report carries the sum: 300 before, 100 for the
    // kill and 150 for time make 550.
    account.uExpeditionTodayScore += points.kills + points.time;
    // Steps count from 0, so 9 is the tenth, which has a page of its own.
    ShowResult(step == 9 ? eResultExpeditionLast : eResultExpedition, points.kills, points.time);
    GameRounds::Instance().untold.TellFight(
        {actionExpeditionChallengeFinish, 0, step, account.uExpeditionTodayScore, account.uExpeditionTodayHPLeave});
}

void GameActivityManager::FinishSurvival() {  // the server has learnt of each kill
    if (GetArea()) return ShowResult(eResultLost, 0, Game_Activity);
    // The list is filled before the page is opened.
    GameKernel::Instance().listWon = SpoilsOf(*_stSurvivelRoundInfo);
    ShowResult(eResultSpoils, 164, Game_Activity);
}

// Names the window to come back to after a fight. Kinds not listed, such as Activ_Hunter and
// Activ_Survival, lead to eDlgDungeon.
static eUIGameWndType WindowOf(ActivityType kind) {
    switch (kind) {
    case Activ_Trial:
    case Activ_TrialTower: return eDlgTrial;
    case Activ_WorldBoss:
    case Activ_MoorPVP:
    case Activ_MoorBoss: return eDlgBoss;
    case Activ_Expedition: return eDlgExpedition;
    case Activ_PVP: return eDlgPVP;
    case Activ_MaterialCopymap: return eDlgMaterialCopy;
    case Activ_UnderworldPVP:
    case Activ_UnderworldBoss: return eDlgUnderworld;
    default: return eDlgDungeon;
    }
}

void GameActivityManager::StopActivity(bool isExit, bool bExitByHand) {
    const ActivityType kind = _battle.kind;
    const bool isToldByHand = kind == Activ_PVP || kind == Activ_MoorPVP || kind == Activ_MoorBoss || kind == Activ_MaterialCopymap;
    // Leaving the world boss is reported in any case, as the damage done counts; the kinds of
    // isToldByHand only when the player left by hand. If the enemy is already dead, leaving isn't
    // passed on as an exit, so the win stands.
    if (isExit && (kind == Activ_WorldBoss || (bExitByHand && isToldByHand))) Finish(!IsWon());
    Stop();
    AudioManager::PlayMusic("musicnormallevel1");
    IGameWindows::Instance().ShowWnd(eUIFight, true);
    IGameWindows::Instance().ShowWnd(WindowOf(kind), true);
}

// Survival isn't won this way, as its rounds follow one another. A duel is won once GetPvPTarget
// finds nobody, other fights once no target lives.
bool GameActivityManager::IsWon() const {
    return _battle.kind != Activ_Survival && (IsDuel(_battle.kind) ? !GetPvPTarget() : !FirstLiving(_activTargets));
}

void GameActivityManager::Stop() {
    // Has to come before End, which clears _isPlaying and destroys the targets; Finish would then
    // return at once.
    if (IsWon()) Finish(false);  // the last enemy still lies there, and nobody has told him yet
    End();
    Map()->ResetFogs(true);
    GameRounds::Instance().EnterGameMap(false);
}

void GameActivityManager::End() {
    _isPlaying = false;
    // Back to 0, so that the next fight sets its own start and its clock waits for it.
    _activBattleStartSec = 0;
    // Both the delayed start and the fade work on objects that ClearActivityObjs destroys, so they
    // are stopped first.
    Cancel(&GameActivityManager::DelayStartFight);
    Tween::Stop(_rootOfActivity);
    SwitchCamera(false);
    ClearActivityObjs();
    Map()->OnGameCopyFinish();
}

void GameActivityManager::ClearActivityObjs() {
    _activMonsterBuffer.Clear();
    DestroyAll(_activTargets);
    DestroyAll(_listCloneHero);
    // The member is emptied before Destory runs, so whatever that sets off no longer finds the
    // player here.
    if (_activPlayer) std::exchange(_activPlayer, {})->Destory();
    if (_activPVPTarget) std::exchange(_activPVPTarget, {})->Destory();
    // What else hangs below the root goes last, the level included. The root itself stays for the
    // next fight.
    _rootOfActivity->DestroyChildren();
}

// What the screen shows

std::string GameActivityManager::GetActivDuration() const {
    // The last step may take the time a little below 0, which is shown as 0.
    return GlobalFunctions::FormatTimeToMinuteAndSecond(int(std::max(_curActivDuration, 0.f)));
}

std::string GameActivityManager::GetWorldBossDamage() const {
    // The damage so far: 5000 hp at the start and 3200 now give 1800. The subtraction is done in
    // 64 bits, because one side is unsigned and the other may be negative.
    return _battle.kind == Activ_WorldBoss && _boss ? std::to_string(int64_t(_battle.hp) - _boss->GetHp()) : "";
}

// A late heartbeat sets the clock back.
int GameActivityManager::GetTotalBattleSec() const { return _activBattleStartSec ? std::max(int(Now() - _activBattleStartSec), 0) : 0; }

}
