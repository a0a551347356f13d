#pragma once
// The local hero: a body on the road, and the account behind it. An instanced fight has one of its own over the same record.
#include "Account.h"
#include "IPlayer.h"
#include "app/Event.h"
#include "net/SocialRecords.h"

namespace engine {
class Particles;
class TopDownCamera;
}

namespace game {

class Player : public IPlayer, public Account {
public:
    ~Player() override;
    static Ref<Player> Self() { return s_self; }       // of the main map; none before his account has come
    static void SetSelf(Ref<Player> player) { s_self = player; }
    static inline Event<News, uint, uint> onNews;      // what came of an answer, and its two values

    uint GetLevel() const override { return Account::GetLevel(); }
    RoleAttr GetAttr() const override { return _roleAttr; }
    RoleAttr& GetAttr() override { return _roleAttr; }
    ItemPackage& GetEquipBackpack() override { return _equipBackpack; }
    _stRankPlayerBase GetRankPlayerCommonInfo(uint type) const;  // his own line of a rank list, by eRankType
    void Update(float dt) override;

    // On the road
    void StartGame(Ref<LevelEditor> level);            // he kneels on his way, stands up and goes
    void StopGame();                                   // he stands still; his companions and statuses are gone
    void SetPauseUpdate(bool on) { _isPauseUpdate = on; }
    float ReadyToNextLevel();                          // begins to leave; for how many seconds
    void OnStandUp();                                  // his body tells
    void FinishCurLvRound() override;
    bool IsBossDeadAndEnterNextLevel() { return _gameManager->IsBossKilledAndToNextLevel(); }
    void StopAttackAndStartMove();
    void DeactiveWeaponTrail();
    void ResetAllWaypointTriggers();
    void ShowHealthBar();
    void CollectCoins(Ref<Particles> coins);           // they fly to him who plays

    // What is seen of him
    Ref<Camera> GetPlayerCamera() const;
    Color GetCurFogColor() const;                      // of the level
    void ShakeCamera(bool bDunt);
    void EnterActivity(bool enter);                    // an instanced fight has a camera of its own

    // Life and death
    void OnDead(bool now) override;
    void Revive() override;
    int GetReviveSec() const;                          // until he stands up again; 0: he doesn't

    // The burst: for a while he whirls and is faster, and so are his companions
    static constexpr uint XpCoolSeconds = 300;
    float GetXpCoolPercent() const;                    // 0: it may be called
    bool IsXpReady() const;
    bool StartXpBurst();                               // false: it isn't ready, or there is nobody to fight
    void StopXpBurst();
    float GetXpLeftPercent() const;                    // of the one that is on; 0: none is
    void ResetSkills();
    void ResetSKillCoolTime();

    // Fighting
    void SetAttackTarget(Ref<Role> target) override;
    void StopAttack() override { SetAttackTarget({}); }
    bool CheckNewTarget() override;
    void OnAttack() override;
    void OnSkillAttack() override;
    void ShowOmnislashAction(int hitCount, const IGameManager::Targets& targets, float& liveTime) override;
    void StopSkillActions() override;
    float GetPhysicDamage(bool bStatusAddon) override;
    float GetMagicDamage(bool bStatusAddon) override;
    int OnPhysicDamage(Ref<Role> from, bool isSpurting) override;

    void OnEquipItem(int met, uint type) override;
    void OnItemExpired(uint type, uint idItem) override;
    void EquipDecompose(uint idItem, uint uQualityMask);  // one piece, or for 0 all of these qualities that he doesn't need

protected:
    void Create(Shared<_stRoleInfo> info) override;    // an account
    void CreateModel(Ref<SceneObject> parent, Point position) override;

private:
    void OnNews(News what, uint a, uint b) override { onNews(what, a, b); }
    void OnLevelDue() override;
    void Request(uint action, uint uData1, uint uData2, uint uData3, uint idRole) override;
    void OnLooksChange(uint type) override;
    void OnSkillsChange() override { SetupPlayerSkill(); }
    void OnPetSkillsChange() override { SetupPetSkill(); }
    void OnPetSummoned(const Shared<_stPet>& info) override { AddPet(info); }
    void OnPetLooksChange(uint idPet) override;
    void OnPetPlaced(uint idPet) override;
    void OnTeamChange() override;

    void PlacePets();                                  // around him, if he is on his way
    void EnterXPMode(bool on);
    void AimCamera();
    void FightByHimself();
    void LookAtClock();                                // what his account asks of the server by itself
    float WorldBossFactor() const;

    static inline Ref<Player> s_self;
    Ref<TopDownCamera> _tdCamera;
    Ref<Role> _newTarget;                              // after the present one
    float _fXPModeFinishTime = 0;                      // seconds of the burst that are left
    bool _bRequestMoorBossChangeTicket = false;        // it was asked for
    uint _uToldPower = 0;                              // the last that the player heard of: windows reckon it anew, too
};

}
