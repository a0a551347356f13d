#pragma once
// The main map: its scene and level, the local hero and all that fights there. Also where everyone finds the hero.
#include "MonsterPool.h"
#include "Targets.h"
#include "actors/Player.h"
#include "actors/PlayerClone.h"
#include "app/Event.h"
#include "engine/engine.h"
#include "net/actions/Road.h"

namespace game {

class BossAppearenceEfx;
class EnvironmentSet;
class FallTrigger;

class GameMapManager : public IGameManager {
public:
    static Ref<GameMapManager> Instance();  // made on the application root when first asked for

    // The local hero
    Ref<Player> GetPlayer() override { return _selfPlayer.get(); }
    void CreateSelfPlayer(Shared<_stPlayerData> data);  // once
    void DestoryPlayer();

    // Scenes and levels
    static std::string GenerateSceneName(uint idScene, uint idArea);  // "b3"; "" for what doesn't exist
    void StartLoadScene(const std::string& name);  // one at a time; of several that wait only the newest
    void StartLoadLevel();                  // again, in the same scene
    bool IsLoading() const { return _bSceneLoading || !_bLevelLoading; }
    float GetLoadingPercent() const;
    void OnSceneLoadingFinish();            // goes on with the level
    bool EnterGame();                       // false: no level is there
    void EnterNextLevel();                  // all die, the hero waits for the next level
    void CleanGameData(bool bAllClean);     // the actors; or the level too
    static inline Event<> onLevelLoaded;    // it stands, and nobody is on it yet

    // Scenery, fog and ground by graphics quality
    void UpdateLevelGameObjects();
    void UpdateTerrainPixelError();
    void ConfigFogOpenClose();
    void ResetFogs(bool changeColor);
    void RefreshEnvObj(int step);           // what a test of the graphics switches
    Ref<EnvironmentSet> GetEnvironment();   // none without a level
    std::vector<Ref<SceneObject>> GetSceneryBefore(Point camera, Point target) const;  // what would stand in its way

    // Rounds: what triggers of the way report
    void Ready2SpawnAtPoint(int index);
    void Ready2Attack(int wayIdx, int siblingIndex);
    void KillAllMonster();                  // at once, without reward

    // Bosses. A window calls the first and sends its request; the second follows with the round that answers.
    void Ready2FightBoss(eRoundType bossType, uint idMonster);
    void Ready2SpawnBoss();
    eRoundType CurBossType() const { return _bossType; }
    bool IsBossDead() const { return _isBossDead; }
    void SetReady4Boss(bool ready) { _ready4Boss = ready; }

    void OnPlayerRevive();                  // the server lets him

    // An instanced fight runs in place of the main map
    void StartCopymap();
    void OnGameCopyFinish() { _bInCopymap = false; }
    bool IsInGameCopy() override { return _bInCopymap; }
    ActivityType GetCurrentGameCopyType() override;
    bool _bInCopymap = false;

    // What actors ask. Monsters born at other waypoints than the one under attack are no targets.
    Ref<SceneObject> GetRoot() override { return _rootOfGame; }
    Ref<SceneObject> ParentOfEfx() override { return _parentOfEffect; }
    Ref<LevelEditor> CurLevelInfo() override { return _curLevelInfo; }
    Ref<Role> GetLiveBoss() override { return FirstLiving(_listBoss); }
    uint CurBossID() override { return _curBossId; }
    bool Ready4Boss() override { return _ready4Boss; }
    bool IsBossKilledAndToNextLevel() override;
    Targets GetFixCountTargetsInCircle(bool isMonster, int count, Point center, float radius, bool bossFirst) override;
    Targets GetTargetsInRectangle(bool isMonster, Ref<SceneObject> from, float length, float width) override;
    Targets GetTargetsInFan(bool isMonster, Ref<SceneObject> from, float radius, float angle) override;
    Ref<Role> GetNearestTarget(Ref<Role> from) override;
    Ref<Role> GetFarestTargetForPet(Ref<Role> from) override;
    Ref<Role> AddCloneHero(Ref<Role> owner, Point position, const CloneOrder& order) override;
    Ref<Monster> AddMonster(int bornWPIdx, uint idMonster, Point position, bool isClone, float fDamagePercent) override;

    // What they report
    void OnPlayerMoveToNextWayPoint(Ref<Role> player) override;
    void SetMonsterAttackState(int wayIdx) override;
    void OnBossDead(bool isBeaten) override;
    void OnFinishCurLvRound() override;
    void OnPlayerDead() override;
    void RevivePlayer() override;
    void ClearCloneHeros() override { DestroyAll(_listCloneHero); }
    void ShowDropCoin(Point pos, uint value) override;

    void OnCreate() override;
    void Init() override;
    void OnFrame() override;
    void OnDestroy() override;

protected:
    int GetIndexOfNextSpawnPoint(int from) const;
    Ref<SceneObject> GetBossSpawnPosition(int wpIndex) const;
    std::vector<Ref<SceneObject>> GetSpawnPositionByWeight(int index, size_t needCount) const;

    Actors<Monster> _listBoss;              // of the present boss fight
    std::map<int, Actors<Monster>> _monsters;  // by the waypoint where they were born
    int _curAtkWaypointIdx = -1;            // whose monsters are the targets
    Actors<PlayerClone> _listCloneHero;
    MonsterPool _asleepMonsters{5};
    Ref<LevelEditor> _curLevelInfo;
    std::map<int, std::vector<Ref<SceneObject>>> _dicNPCSpawnPoints;  // by waypoint
    bool _isPauseUpdate = true;             // actors stand still

private:
    void ChangeScene();
    void OnSceneThere();
    void LoadLevel();
    void RunLevelStep();
    bool LoadSpawnPoints();
    bool LoadLevelGameObjects();
    void GetReadyToFight() const;

    Owned<Monster> MakeMonster(uint id, Point position);
    Ref<Monster> SpawnMonster(Actors<Monster>& among, int waypoint, uint idx, Ref<SceneObject> location);  // of the present area
    void GiveLevelBossStatuses(Ref<Monster> boss);
    void ShowBossAppearenceEffect(Ref<Monster> boss);
    void AwaitBoss();
    void SpawnDelayedBoss();
    void FinishCurLvRoundDelay();

    const Actors<Monster>& AttackedMonsters() const;
    template <class Fits> Targets FindTargets(bool isMonster, Fits fits, int count = 0, bool bossFirst = false);

    static inline Ref<GameMapManager> _sInstance;
    std::string _szLastSceneName;           // of the map or battle that was loaded last
    std::string _szNextSceneName;           // that was asked for last
    Operation _asyncLoadingScene;
    bool _bSceneLoading = false;
    bool _bLevelLoading = true;             // no step of the level remains
    uint _uLoadingLevelStep = 0;
    std::vector<Ref<FallTrigger>> _allFallTriggerInScene;

    Ref<SceneObject> _rootOfGame, _parentOfDropCoins, _parentOfMonsters, _parentOfEffect, _curLevelGo;
    std::array<std::vector<Ref<SceneObject>>, 4> _envObjs;  // made scenery of "LevelObjsBase", "Low", "Mid", "High"
    uint _curEnvSetIdx = 0;
    int _curType = -1;                      // the last RefreshEnvObj
    Owned<Player> _selfPlayer;

    eRoundType _bossType = eRTBossLevel;
    uint _curBossId = 0;
    Ref<BossAppearenceEfx> _entrance;       // while it plays all stand still
    bool _isBossDead = true, _ready4Boss = false, _bSpawnBossFailed = false;
    uint _uReadyForBossSpawnPointTimes = 0;  // born triggers that he passed while a boss is due
    uint _uLastReconnectShow = 0;
    uint _uMonsterSpawnIndex = 0;
};

}
