// Loading and changing the scenes of the main map; the loading window looks how far they are.
#include "GameActivityManager.h"
#include "GameMapManager.h"
#include "actors/IGameWindows.h"
#include "data/Pages.h"
#include "data/eUIGameWndType.h"

namespace game {

std::string GameMapManager::GenerateSceneName(uint idScene, uint idArea) {
    if (idScene < 1 || idScene > 4 || idArea < 1 || idArea > 4) return {};
    return {char('a' + idScene - 1), char('0' + idArea)};
}

void GameMapManager::StartLoadScene(const std::string& name) {
    IGameWindows& windows = IGameWindows::Instance();
    if (name.empty()) return windows.ShowTip("Scene do not exist!", Red);
    const bool isThere = name == _szLastSceneName && !_bSceneLoading;
    if (name == "login") windows.ShowPage(eUILoadingType, eLoadTypeLoginScene);
    else if (isThere) {
        windows.ShowWnd(eUICloud, true);  // behind it the level is built anew
        return windows.ShowPage(eUICloud, 0);
    } else {
        windows.ShowWnd(eUILoadingType, true);
        windows.ShowPage(eUILoadingType, eLoadTypeGameScene);
    }
    _szNextSceneName = name;
    if (isThere || std::exchange(_bSceneLoading, true)) return;
    _asyncLoadingScene = {};
    After(0, &GameMapManager::ChangeScene);
}

void GameMapManager::ChangeScene() {
    CleanGameData(false);  // nobody walks where no ground is left
    _isPauseUpdate = true;
    if (!_szLastSceneName.empty()) Scenes::Unload(_szLastSceneName);
    _szLastSceneName = _szNextSceneName;
    _asyncLoadingScene = Scenes::Load(_szLastSceneName);  // after the old one is gone
    _asyncLoadingScene.Then(this, [this] { OnSceneThere(); });
}

void GameMapManager::OnSceneThere() {
    const bool isWanted = _szLastSceneName == _szNextSceneName;     // or another one was asked for meanwhile
    if (_asyncLoadingScene.Failed()) _szLastSceneName.clear();      // so that who asks again has it tried again
    if (isWanted) _bSceneLoading = false;
    else ChangeScene();
}

float GameMapManager::GetLoadingPercent() const {
    if (_bSceneLoading) return _asyncLoadingScene.Progress();
    return _bLevelLoading ? 1 : .5f * float(_uLoadingLevelStep);
}

void GameMapManager::OnSceneLoadingFinish() {
    Log::Info("OnSceneLoadingFinish");
    IGameWindows::Instance().ShowPage(eUILoadingType, eLoadTypeLevel);
    if (!_bInCopymap) return StartLoadLevel();
    _rootOfGame->SetActive(false);
    CleanGameData(true);
    _isPauseUpdate = true;
    GameActivityManager::Instance()->OnSceneLoadingFinish();
    _bLevelLoading = true;
}

}
