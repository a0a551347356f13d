#pragma once
// The battle world: one instanced fight at a time, in place of the main map.
#include "Battles.h"
#include "MonsterPool.h"
#include "actors/Player.h"
#include "actors/PlayerClone.h"
#include "app/Event.h"

namespace game {

class GameActivityManager : public IGameManager {
public:
    static Ref<GameActivityManager> Instance();  // made on the application root when first asked for

    bool Start(Battle battle);                   // false: another one runs, or the tables lack it
    void OnSceneLoadingFinish();                 // its scene is there
    virtual void StartFight(bool showNameTip);   // the loading window is gone
    void OnActivityFinish() { Finish(false); }
    virtual void StopActivity(bool isExit, bool bExitByHand);  // tells the server, and opens the window that the fight came from
    virtual void Stop();                         // back to the main map
    void End();                                  // where to is for others to say

    // A survival round: wave after wave in one place. It begins when the server sends one.
    void SetRoundGameInfo(Shared<_stRoundInfo> info);
    Records<_stEquipItem> GetWaveItems(uint ahead) const;  // that its monsters leave; 0: of the present one
    void OnKillAreaMonster(uint idx) override;
    void FinishCurrentRoundIDX(bool bSendMsg);

    // What the screen shows
    ActivityType CurActivType() const { return _battle.kind; }  // the last one, once it is over
    bool IsPlaying() override { return _isPlaying; }
    std::string GetActivDuration() const;        // what is left of its time: "02:59"
    std::string GetWorldBossDamage() const;      // none in other fights
    int GetTotalBattleSec() const;
    Ref<IPlayer> GetPvPTarget() const;           // while he lives
    bool IsSingleTargeButNoPVPtActiv() const { return !IsDuel(_battle.kind) && _battle.kind != Activ_Survival; }

    static inline Event<std::string, std::string> onNameTip;  // whom he meets: title, name
    static inline Event<bool> onReadyTip;                     // 3, 2, 1
    static inline Event<bool> onWorldBossRevive;              // the hero lies dead before the world boss, or got up

    // What actors ask
    Ref<SceneObject> GetRoot() override { return _rootOfActivity; }
    Ref<SceneObject> ParentOfEfx() override { return _rootOfActivity; }
    Ref<Player> GetPlayer() override { return _activPlayer.get(); }  // the copy of the hero that fights here
    Ref<Role> GetLiveBoss() override;
    Ref<Role> GetTargetBoss(Ref<Role> from) override { return GetNearestTarget(from); }
    bool IsInGameCopy() override { return true; }
    ActivityType GetCurrentGameCopyType() override { return _battle.kind; }
    Targets GetFixCountTargetsInCircle(bool isMonster, int count, Point center, float radius, bool bossFirst) override;
    Targets GetTargetsInRectangle(bool isMonster, Ref<SceneObject> from, float length, float width) override;
    Targets GetTargetsInFan(bool isMonster, Ref<SceneObject> from, float radius, float angle) override;
    Ref<Role> GetNearestTarget(Ref<Role> from) override;
    Ref<Role> GetFarestTargetForPet(Ref<Role> from) override;
    Ref<Role> AddCloneHero(Ref<Role> owner, Point position, const CloneOrder& order) override;
    Ref<Monster> AddMonster(int bornWPIdx, uint idMonster, Point position, bool isClone, float fDamagePercent) override;
    bool IsNeedShowHealthBar(Ref<Role>) override { return IsSingleTargeButNoPVPtActiv(); }

    // What they report
    void OnPlayerDead() override;
    void RevivePlayer() override;
    void OnFinishCurLvRound() override;
    void ClearCloneHeros() override { DestroyAll(_listCloneHero); }

    void OnCreate() override;
    void Init() override;
    void OnFrame() override;
    void OnFixedStep() override;

protected:
    static inline Ref<GameActivityManager> s_instance;
    Owned<Player> _activPlayer;
    Actors<PlayerClone> _listCloneHero;
    Actors<Monster> _activTargets;
    Ref<Monster> _boss;                          // the first of them in a fight against one
    Owned<IPlayer> _activPVPTarget;
    MonsterPool _activMonsterBuffer{3};
    Battle _battle;

private:
    void SwitchCamera(bool intoBattle);
    bool LoadActivityLevel();
    void SetLight(Ref<LevelEditor> place);
    void CreateActivityPlayer();
    void ResetPlayerPosition();
    void Turn(Ref<IPlayer> player, Point to);
    void CreateActivityTargets();
    void CreateSurvivalTargets();
    Ref<Monster> PlaceMonster(uint id, Point position);
    void CreatePVPTargets();
    void DelayStartFight();
    void ShowActivNameTip();
    void ShowLightAndFogEfect();
    void ClearActivityObjs();
    bool IsWon() const;
    void Finish(bool isExit);
    void FinishExpedition();
    void FinishSurvival();
    Ref<Role> RivalOf(Ref<Role> from);
    template <class Fits> Targets FindTargets(bool isMonster, Fits fits, int count = 0);
    Shared<_stAreaInfo> GetArea(uint ahead = 0) const;

    Ref<SceneObject> _rootOfActivity, _curActivLevel, _camOfActivity;
    Ref<Light> _directLightOfActivity, _lightOfActiv;
    float _defRangeOfLight = 2, _defIntensityOfLight = 1;  // as they were authored
    Color _defColorOfFog;
    Point _posOfPlayer, _posOfBoss;
    std::vector<Point> _posOfNPC;
    bool _isPlaying = false;
    bool _isReported = false;            // each fight has one result
    uint _activBattleStartSec = 0;       // of the server; 0: it hasn't begun
    float _curActivDuration = 0;         // seconds left; 0: no limit
    Shared<_stRoundInfo> _stSurvivelRoundInfo;
    uint _curRoundIndex = 0;
};

}
