/*
 * Brings up tables and windows, then a road with its hero on it. Each loading step is waited for
 * by calling frame in a loop, which ends when the loading is done or frame returns false. OpenRoad
 * creates the hero before the scene and loads the level only after it, while TellTime feeds the
 * kernel heartbeats made from the local clock.
 */
#include "Road.h"
#include "data/DataManager.h"
#include "net/Enumerations.h"
#include "net/GameKernel.h"
#include "ui/framework/guiManager.h"
#include "world/GameMapManager.h"

namespace game {

Shared<_stPlayerData> TestHero() {
    const auto data = std::make_shared<_stPlayerData>();
    data->MakeRecords();
    data->idRole = 10001;  // or he would be a made-up opponent, who has what his record says
    data->ucProfession = 1;
    data->szName = "Ada";
    data->uLevel = 60;
    data->uMapLevel = 1;
    return data;
}

void TellTime() {
    // Starting at -1 lets a call at clock time 0 through; later ones wait a full second. At 12.7
    // seconds the heartbeat says 1800000012, as the fraction is cut off.
    static double told = -1;
    if (Clock::Time() < told + 1) return;
    MSG_INFO_FEEL heartbeat;
    heartbeat.uTime = 1'800'000'000 + uint(told = Clock::Time());
    GameKernel::Instance().OnMsgCallback(MSG_FEEL, heartbeat);
}

void StartGame(const DrawFrame& frame) {
    Resources::Load<Template>("start")->Instantiate();
    Tables().StartLoading();
    while (Tables().IsLoading() && frame()) {}
    guiManager::Instance()->Initialize();
    guiManager::HideWnd(eUILoadingType);
}

void OpenRoad(const std::string& name, Shared<_stPlayerData> hero, const DrawFrame& frame) {  // as the loading window does
    const Ref<GameMapManager> map = GameMapManager::Instance();
    map->CreateSelfPlayer(hero);
    map->StartLoadScene(name);
    guiManager::HideWnd(eUILoadingType);
    while (map->IsLoading() && frame()) {}
    map->StartLoadLevel();
    while (map->IsLoading() && frame()) {}
    map->EnterGame();
}

}
