#include "GameMapManager.h"
#include "app/GameApplication.h"

namespace game {

Ref<GameMapManager> GameMapManager::Instance() {
    if (!_sInstance) {
        const Ref<GameApplication> root = GameApplication::Instance();
        (root ? root->Object() : SceneObject::Create("Game"))->Add<GameMapManager>();
    }
    return _sInstance;
}

void GameMapManager::OnCreate() {
    if (_sInstance) return;  // the first one stays
    _sInstance = this;
    Init();
}

void GameMapManager::OnDestroy() {
    if (_sInstance == this) _sInstance = {};
}

void GameMapManager::Init() {
    _rootOfGame = SceneObject::Create("Root Of Game");
    _parentOfDropCoins = SceneObject::Create("Coins Group", _rootOfGame);
    _parentOfMonsters = SceneObject::Create("Monsters Group", _rootOfGame);
    _parentOfEffect = SceneObject::Create("Effects Group", _rootOfGame);
}

// The local hero

void GameMapManager::CreateSelfPlayer(Shared<_stPlayerData> data) {
    if (_selfPlayer) return;
    _selfPlayer.reset(new Player);
    _selfPlayer->SetGameManager(this);
    Player::SetSelf(_selfPlayer.get());
    _selfPlayer->Create(data);
    _selfPlayer->CreateModel(_rootOfGame, {});
}

void GameMapManager::DestoryPlayer() {
    if (!_selfPlayer) return;
    _selfPlayer->Destory();
    _selfPlayer.reset();
}

// Scenes and levels

std::string GameMapManager::GenerateSceneName(uint idScene, uint idArea) {
    if (idScene < 1 || idScene > 4 || idArea < 1 || idArea > 4) return {};
    return {char('a' + idScene - 1), char('0' + idArea)};
}

void GameMapManager::StartLoadLevel() {}
bool GameMapManager::EnterGame() { return false; }
void GameMapManager::EnterNextLevel() {}
void GameMapManager::CleanGameData(bool) {}
void GameMapManager::StartCopymap() { _bInCopymap = true; }
void GameMapManager::ShowDropCoin(Point, uint) {}

}
