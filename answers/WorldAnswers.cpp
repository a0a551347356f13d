#include "Answers.h"
#include "net/GameKernel.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "world/GameMapManager.h"

namespace game {

static Ref<GameMapManager> Map() { return GameMapManager::Instance(); }

static void OnLevelChange(uint uLevel) {
    Map()->CleanGameData(false);
    if (const auto hero = Hero()) hero->EnterMapLevel(uLevel);
}

static void OnRevive() {
    if (const auto hero = Hero(); hero && hero->IsDead()) Map()->OnPlayerRevive();
}

static void OnReady4Boss(bool isDue) {
    Map()->SetReady4Boss(isDue);
    if (isDue) Map()->Ready2SpawnBoss();
}

static const Answers world{[] {
    GameRounds::onLevelChange.Connect(OnLevelChange);
    GameRounds::onEnterGameMap.Connect([] { guiManager::HideWnd(eUILoadingType); });
    GameRounds::onLoadScene.Connect([](uint idScene, uint idArea) { Map()->StartLoadScene(GameMapManager::GenerateSceneName(idScene, idArea)); });
    GameRounds::onRevive.Connect(OnRevive);
    GameRounds::onReady4Boss.Connect(OnReady4Boss);
    GameRounds::onReadyForNextLevel.Connect([] { Map()->EnterNextLevel(); });
    GameRounds::onBossKilled.Connect([](uint type, const Records<_stEquipItem>&, uint) {
        if (type == eRTBossLevel) Kernel().EnterNextLevel();
    });
    GameMapManager::onLevelLoaded.Connect([] { guiManager::UpdateFullWndRender(); });
}};

}
