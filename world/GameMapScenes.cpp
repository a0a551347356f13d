// Loading and changing the scenes of the main map; the loading window looks how far they are.
#include "GameMapManager.h"
#include "actors/IGameWindows.h"

namespace game {

// Windows and their pages, as they are numbered above this floor.
enum { LoadingWindow = 50, CloudWindow = 51 };
enum { LoadingLoginScene = 2, LoadingGameScene = 3, LoadingLevel = 4 };

void GameMapManager::StartLoadScene(const std::string& name) {
    IGameWindows& windows = IGameWindows::Instance();
    if (name.empty()) return windows.ShowTip("Scene do not exist!", Red);
    if (name == "login") windows.ShowPage(LoadingWindow, LoadingLoginScene);
    else if (name == _szLastSceneName) {
        windows.ShowWnd(CloudWindow, true);  // behind it the level is built anew
        return windows.ShowPage(CloudWindow, 0);
    } else {
        windows.ShowWnd(LoadingWindow, true);
        windows.ShowPage(LoadingWindow, LoadingGameScene);
    }
    if (name == _szLastSceneName) return;
    _bSceneLoading = true;
    _asyncLoadingScene = {};
    Cancel("LookAtScene");
    Restart("ChangeScene", 0, [this, name] { ChangeScene(name); });
}

void GameMapManager::ChangeScene(const std::string& name) {
    if (!_szLastSceneName.empty()) Scenes::Unload(_szLastSceneName);
    _szLastSceneName = name;
    _asyncLoadingScene = Scenes::Load(name);  // after the old one is gone
    Every("LookAtScene", 0, 0, [this] {
        if (!_asyncLoadingScene.IsDone()) return;
        _bSceneLoading = false;
        Cancel("LookAtScene");
    });
}

float GameMapManager::GetLoadingPercent() const {
    if (_bSceneLoading) return _asyncLoadingScene.Progress();
    return _bLevelLoading ? 1 : .5f * float(_uLoadingLevelStep);
}

void GameMapManager::OnSceneLoadingFinish() {
    Log::Info("OnSceneLoadingFinish");
    IGameWindows::Instance().ShowPage(LoadingWindow, LoadingLevel);
    if (_bInCopymap) return;  // the battle goes on by itself
    _rootOfGame->SetActive(true);
    StartLoadLevel();
}

}
