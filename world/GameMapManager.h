#pragma once
// The main map: its scene and level, the local hero and all that fights there. Also where everyone finds the hero.
#include "Targets.h"
#include "actors/Monster.h"
#include "actors/Player.h"
#include "actors/PlayerClone.h"
#include "engine/engine.h"
#include <map>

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
    bool IsLoading() const { return _bSceneLoading || !_bLevelLoading; }
    float GetLoadingPercent() const;
    void OnSceneLoadingFinish();            // goes on with the level
    bool EnterGame();                       // false: no level is there
    void EnterNextLevel();
    void CleanGameData(bool bAllClean);     // the actors; or the level too

    // An instanced fight runs in place of the main map
    void StartCopymap();
    void OnGameCopyFinish() { _bInCopymap = false; }
    bool IsInGameCopy() override { return _bInCopymap; }
    bool _bInCopymap = false;

    void ShowDropCoin(Point pos, uint value) override;

    // What actors ask. Monsters born at other waypoints than the one under attack are no targets.
    Ref<SceneObject> GetRoot() override { return _rootOfGame; }
    Ref<SceneObject> ParentOfEfx() override { return _parentOfEffect; }
    Ref<LevelEditor> CurLevelInfo() override { return _curLevelInfo; }
    Ref<Role> GetLiveBoss() override { return FirstLiving(_listBoss); }
    Targets GetFixCountTargetsInCircle(bool isMonster, int count, Point center, float radius, bool bossFirst) override;
    Targets GetTargetsInRectangle(bool isMonster, Ref<SceneObject> from, float length, float width) override;
    Targets GetTargetsInFan(bool isMonster, Ref<SceneObject> from, float radius, float angle) override;
    Ref<Role> GetNearestTarget(Ref<Role> from) override;
    Ref<Role> GetFarestTargetForPet(Ref<Role> from) override;
    Ref<Role> AddCloneHero(Ref<Role> owner, Point position, const CloneOrder& order) override;
    void OnPlayerMoveToNextWayPoint(Ref<Role> player) override;

    void OnCreate() override;
    void Init() override;
    void OnDestroy() override;

protected:
    Actors<Monster> _listBoss;              // of the present boss fight
    std::map<int, Actors<Monster>> _monsters;  // by the waypoint where they were born
    int _curAtkWaypointIdx = -1;            // whose monsters are the targets
    Actors<PlayerClone> _listCloneHero;
    Ref<LevelEditor> _curLevelInfo;

private:
    void ChangeScene(const std::string& name);
    const Actors<Monster>& AttackedMonsters() const;
    template <class Fits> Targets FindTargets(bool isMonster, Fits fits, int count = 0, bool bossFirst = false);

    static inline Ref<GameMapManager> _sInstance;
    std::string _szLastSceneName;           // of the map or battle that was loaded last
    Operation _asyncLoadingScene;
    bool _bSceneLoading = false;
    bool _bLevelLoading = true;             // no step of the level remains
    uint _uLoadingLevelStep = 0;

    Ref<SceneObject> _rootOfGame, _parentOfDropCoins, _parentOfMonsters, _parentOfEffect;
    Owned<Player> _selfPlayer;
};

}
