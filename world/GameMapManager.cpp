/*
 * Runs the main map frame by frame and owns what stands on it. Init makes the roots under which
 * actors, effects and coins hang, and connects waypoint triggers, lost links and quality changes
 * to the methods that answer them. OnFrame first advances a level that is being built, then,
 * unless the map is paused or a boss makes his entrance, updates hero, waves, bosses and clones.
 * Finished monsters go to _asleepMonsters for reuse. Loading a level sets the pause, and EnterGame
 * lifts it once both level and hero exist.
 */
#include "GameMapManager.h"
#include "BossAppearenceEfx.h"
#include "GameActivityManager.h"
#include "actors/DropCoins.h"
#include "actors/FallTrigger.h"
#include "actors/IGameWindows.h"
#include "actors/LevelEditor.h"
#include "app/GameApplication.h"
#include "data/eUIGameWndType.h"
#include "engine/scene.h"
#include "net/Network.h"
#include "net/ServerClock.h"

namespace game {

Ref<GameMapManager> GameMapManager::Instance() {
    if (!_sInstance) {
        // Nothing is assigned here: OnCreate of the new component fills _sInstance, which is
        // returned below.
        const Ref<GameApplication> root = GameApplication::Instance();
        (root ? root->Object() : SceneObject::Create("Game"))->Add<GameMapManager>();
    }
    return _sInstance;
}

void GameMapManager::OnCreate() {
    // Leaving before Init also keeps a second manager from connecting to the events, or a trigger
    // would be answered twice.
    if (_sInstance) return;  // the first one stays
    _sInstance = this;
    Init();
}

void GameMapManager::OnDestroy() {
    // A surplus manager that goes away must not take the registration of the first with it.
    if (_sInstance == this) _sInstance = {};
}

void GameMapManager::Init() {
    // Made first, since the groups hang under it: one switch of this root hides or shows them
    // together.
    _rootOfGame = SceneObject::Create("Root Of Game");
    _parentOfDropCoins = SceneObject::Create("Coins Group", _rootOfGame);
    _parentOfMonsters = SceneObject::Create("Monsters Group", _rootOfGame);
    _parentOfEffect = SceneObject::Create("Effects Group", _rootOfGame);

    // He may be on his way back.
    Network::onLinkLost.Connect(this, [this] { _uLastReconnectShow = ServerClock::Instance().GetServerTime(); });
    WayPointAttr::onBorn.Connect(this, [this](int index) { Ready2SpawnAtPoint(index); });
    WayPointAttr::onAttack.Connect(this, [this](int index, int siblingIndex) { Ready2Attack(index, siblingIndex); });
    WayPointAttr::onFinish.Connect(this, [this] {
        if (_selfPlayer) _selfPlayer->ResetAllWaypointTriggers();  // the next lap
    });
    GameApplication::onQuality.Connect(this, [this](bool isFogNew) {
        UpdateLevelGameObjects();
        if (isFogNew) ConfigFogOpenClose();
    });
    Scenes::OnLoaded(this, [this](std::string_view name) {
        if (name == "activity") return;
        // Emptied before the search, so a scene without "DynamicObjects" doesn't keep the triggers
        // of the one before.
        _allFallTriggerInScene.clear();
        if (const Ref<SceneObject> props = Scenes::Named(name)->Find("DynamicObjects"))
            _allFallTriggerInScene = props->GetBelow<FallTrigger>(Inactive::Skip);
    });
}

// The local hero

void GameMapManager::CreateSelfPlayer(Shared<_stPlayerData> data) {
    // While a hero exists, a further call is ignored together with its data; DestoryPlayer has to
    // come first.
    if (_selfPlayer) return;
    _selfPlayer = Player::Spawn<Player>(data, _rootOfGame, {}, this);
    Player::SetSelf(_selfPlayer.get());
}

void GameMapManager::DestoryPlayer() {
    if (!_selfPlayer) return;
    _selfPlayer->Destory();
    _selfPlayer.reset();
    IGameWindows::Instance().ShowWnd(eDlgRelive, false);  // it was he who had fallen
}

// On the level

bool GameMapManager::EnterGame() {
    // On false the pause stays as it was. Ready2SpawnBoss and OnPlayerRevive call this in the
    // middle of a level too, so its steps must bear repeating.
    if (!_curLevelInfo || !_selfPlayer) return false;
    for (const auto& trigger : _allFallTriggerInScene) trigger->ResetFallObjects();
    if (_selfPlayer->IsDead()) _selfPlayer->Revive();
    IGameWindows::Instance().ShowWnd(eDlgRelive, false);
    _selfPlayer->StartGame(_curLevelInfo);
    AwaitBoss();
    // Last, so that OnFrame moves nobody before the hero has started and a due boss is noted.
    _isPauseUpdate = false;
    return true;
}

void GameMapManager::OnFrame() {
    // Stands before the pause check, because a level is built while the actors are paused.
    if (!_bLevelLoading) RunLevelStep();
    if (_isPauseUpdate || (_entrance && _entrance->IsPlaying())) return;
    const float dt = Clock::Delta();
    if (_selfPlayer) _selfPlayer->Update(dt);
    const auto recycle = [this](Owned<Monster> monster) { _asleepMonsters.RecycleMonster(std::move(monster)); };
    for (auto at = _monsters.begin(); at != _monsters.end(); ++at) {
        UpdateAll(at->second, dt, recycle);
        if (!at->second.empty()) continue;
        // Erasing invalidates the iterator, hence the break. If of waypoints 2, 4 and 6 the list
        // of 4 runs empty, the monsters of 6 miss this one update.
        _monsters.erase(at);
        break;  // the others go on in the next frame
    }
    UpdateAll(_listBoss, dt, recycle);
    UpdateAll(_listCloneHero, dt, [](Owned<PlayerClone> clone) { clone->Destory(); });
}

void GameMapManager::EnterNextLevel() {
    KillAllMonster();
    if (_selfPlayer) _selfPlayer->StopGame();
    _isPauseUpdate = true;
}

void GameMapManager::CleanGameData(bool bAllClean) {
    _asleepMonsters.Clear();
    for (auto& [waypoint, monsters] : _monsters) DestroyAll(monsters);
    _monsters.clear();
    DestroyAll(_listBoss);
    DestroyAll(_listCloneHero);
    // Spawn points go even if the level stays; LoadSpawnPoints is what fills them again.
    _dicNPCSpawnPoints.clear();
    if (_selfPlayer) _selfPlayer->StopGame();
    _curBossId = 0;
    _isBossDead = true;
    _ready4Boss = false;
    if (!bAllClean) return;
    for (auto& group : _envObjs)
        for (const auto& object : std::exchange(group, {})) object->Destroy();
    // The member is empty before the old layout is destroyed, so checks such as the one in
    // UpdateLevelGameObjects see that no level is there.
    std::exchange(_curLevelGo, {})->Destroy();
    _curEnvSetIdx = 0;
    _parentOfDropCoins->DestroyChildren();
}

void GameMapManager::ShowDropCoin(Point pos, uint) { DropCoins::Show(_parentOfDropCoins, pos); }

// An instanced fight

void GameMapManager::StartCopymap() {
    // As long as this is set, OnPlayerRevive leaves the hero lying; OnGameCopyFinish clears it.
    _bInCopymap = true;
    IGameWindows::Instance().ShowWnd(eDlgRelive, false);  // who has just fallen gets up when he is back
    StartLoadScene("activity");
}

ActivityType GameMapManager::GetCurrentGameCopyType() { return GameActivityManager::Instance()->CurActivType(); }

}
