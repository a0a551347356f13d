#pragma once
// The main map: its scene and level, the local hero and all that fights there. Also where everyone finds the hero.
#include "actors/IGameManager.h"
#include "actors/Player.h"

namespace game {

class GameMapManager : public IGameManager {
public:
    static Ref<GameMapManager> Instance();  // made on the application root when first asked for

    // The local hero
    Ref<Player> GetPlayer() override { return _selfPlayer.get(); }
    void CreateSelfPlayer(Shared<_stPlayerData> data);  // once
    void DestoryPlayer();

    // Scenes and levels
    static std::string GenerateSceneName(uint idScene, uint idArea);  // "b3"; "" for what doesn't exist
    void StartLoadScene(const std::string& name);
    void StartLoadLevel();                  // again, in the same scene
    bool IsLoading() const;
    float GetLoadingPercent() const;
    void OnSceneLoadingFinish();
    bool EnterGame();                       // false: no level is there
    void EnterNextLevel();
    void CleanGameData(bool bAllClean);     // the actors; or the level too

    // An instanced fight runs in place of the main map
    void StartCopymap();
    void OnGameCopyFinish() { _bInCopymap = false; }
    bool IsInGameCopy() override { return _bInCopymap; }
    bool _bInCopymap = false;

    void ShowDropCoin(Point pos, uint value);

    Ref<SceneObject> GetRoot() override { return _rootOfGame; }
    void OnCreate() override;
    void Init() override;
    void OnDestroy() override;

private:
    static inline Ref<GameMapManager> _sInstance;
    Ref<SceneObject> _rootOfGame, _parentOfDropCoins, _parentOfMonsters, _parentOfEffect;
    Owned<Player> _selfPlayer;
};

}
