#pragma once
// The world that an actor lives in: the only way to reach other actors. The main map and the battle world derive from it.
#include "app/SceneSingleton.h"

namespace game {

class IPlayer;
class LevelEditor;
class Monster;
class Player;
class PlayerClone;
class Role;

enum ActivityType : uint {
    Activ_Trial,
    Activ_WorldBoss,
    Activ_Hunter,
    Activ_Expedition,
    Activ_Survival,
    Activ_PVP,
    Activ_MoorPVP,
    Activ_MoorBoss,
    Activ_MaterialCopymap,
    Activ_TrialTower,
    Activ_UnderworldPVP,
    Activ_UnderworldBoss,
    Activ_None
};
// Against a player.
constexpr bool IsDuel(ActivityType kind) { return kind == Activ_PVP || kind == Activ_MoorPVP || kind == Activ_UnderworldPVP; }

struct CloneOrder {  // how a skill wants a fighting copy of its hero
    float lifeSec = 0;
    uint statusToSelf = 0, statusToTarget = 0;  // 0: none
    float fCloneDamagePercentFromMain = .5f;
};

class IGameManager : public Component {
public:
    using Targets = std::vector<Ref<Role>>;  // no empty Ref is among them

    void OnCreate() override { Init(); }
    virtual void Init() {}

    virtual Ref<SceneObject> GetRoot();  // all of this world lies below it
    virtual Ref<Player> GetPlayer();     // the local hero; none before his account has come
    virtual Ref<Role> GetLiveBoss();
    virtual Ref<Role> GetTargetBoss(Ref<Role> from);
    virtual Ref<LevelEditor> CurLevelInfo();         // whose way is walked
    virtual Ref<SceneObject> ParentOfEfx();          // effects outlive their actor here
    virtual bool IsPlaying() { return false; }       // an instanced fight is under way
    virtual uint CurBossID() { return 0; }           // 0: there is none
    virtual bool Ready4Boss() { return false; }      // the next fight is his
    virtual bool IsBossKilledAndToNextLevel() { return false; }

    // Who can be hit. Without isMonster the answer is the local hero, if he stands there.
    virtual Targets GetFixCountTargetsInCircle(bool isMonster, int count, Point center, float radius, bool bossFirst);  // count 0: all
    virtual Targets GetTargetsInRectangle(bool isMonster, Ref<SceneObject> from, float length, float width);
    virtual Targets GetTargetsInFan(bool isMonster, Ref<SceneObject> from, float radius, float angle);
    virtual Ref<Role> GetNearestTarget(Ref<Role> from);
    virtual Ref<Role> GetFarestTargetForPet(Ref<Role> from);

    // What skills bring into the world; none when it refuses
    virtual Ref<Role> AddCloneHero(Ref<Role> owner, Point position, const CloneOrder& order);
    virtual Ref<Monster> AddMonster(int bornWPIdx, uint idMonster, Point position, bool isClone, float fDamagePercent);
    static Point RecheckBornPosition(Point position);  // on the ground below it

    // What happened
    virtual void OnPlayerMoveToNextWayPoint(Ref<Role> player);
    virtual void OnPlayerDead();
    virtual void RevivePlayer();
    virtual void OnFinishCurLvRound();
    virtual void OnBossDead(bool /*isBeaten*/) {}    // or he was taken away
    virtual void OnKillAreaMonster(uint idx);        // of the present wave
    virtual void SetMonsterAttackState(int /*waypoint*/) {}  // a hit wakes the group
    virtual void ShowDropCoin(Point /*position*/, uint /*coins*/) {}
    virtual void ClearCloneHeros() {}

    virtual bool IsNeedShowHealthBar(Ref<Role> role);
    virtual bool IsInGameCopy();  // an instanced fight in place of the main map
    virtual ActivityType GetCurrentGameCopyType();

protected:
    // What AddCloneHero of every world begins with.
    Owned<PlayerClone> MakeCloneHero(Ref<IPlayer> owner, Point position, const CloneOrder& order);
};

}
