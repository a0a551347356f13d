#pragma once
// Everyone who looks and fights like a hero: the player's own, opponents, robots, models in windows.
#include "ItemPackage.h"
#include "PlayerMount.h"
#include "WeaponProperty.h"
#include "data/SkinConfig.h"
#include "net/RoleRecords.h"

namespace game {

class Pet;
class PlayerController;
class Skill;
struct ProfessionData;

struct TeamRace {
    eRace race = eRaceUnknow;
    eRaceCompType comp = eRaceCompUnknow;
};
TeamRace GetTeamRace(const _stRoleInfo& role);  // of the companions in his team

class IPlayer : public Role {
public:
    IPlayer();
    ~IPlayer() override;
    // One of this record, with a body and all that is seen on it. Without a world he stands in a window, without his lights.
    template <class Kind = IPlayer>
    static Owned<Kind> Spawn(Shared<_stRoleInfo> info, Ref<SceneObject> parent, Point position = {}, Ref<IGameManager> world = {}) {
        Owned<Kind> hero(new Kind);
        static_cast<IPlayer&>(*hero).Appear(std::move(info), parent, position, world);
        return hero;
    }
    static Shared<_stRoleInfo> RecordOf(const _stRoleSynch& role);  // of an entry of the role list

    // Who he is
    Shared<_stRoleInfo> GetRoleInfo() const { return _info; }
    uint GetRoleID() const { return _info->idRole; }
    bool IsRobot() const { return _info->idRole < 10000; }  // the server packs its strength into fields of other use
    std::string GetName() const override;
    uint GetLevel() const override { return _info->uLevel; }
    Ref<Sprite> GetIcon() const override;
    Row<const ProfessionData> GetProfessionData() const { return _professionData; }
    virtual ItemPackage& GetEquipBackpack() { return _worn; }  // what he wears; the local hero: his bag too

    // How strong he is
    void RecalculateRoleAttrs();
    void ResetHP();                                        // all of it
    uint GetFightValue() const override;                   // without what statuses add
    uint GetLasttimeCalculateFightValue() const { return _uLastTimeCalculateFightValue; }
    uint GetCurrentPower() const;                          // the same, added up anew
    float GetTitleDamageAddon() const override;
    float GetDamageFac(Ref<Role> target, bool physical) override;
    void OnChangeRace();                                   // the team was changed

    // His companions
    void AddPet(Shared<_stPet> info);
    Ref<Pet> GetPet(uint idPet) const;
    Ref<Pet> GetPetByIdx(uint idx) const;
    uint GetPetAmount() const { return uint(_listPet.size()); }
    uint GetFightingPetAmount() const;                     // those that hold a place in his team
    const std::vector<Ref<Pet>>& GetFightingPets() const { return _listPetJoinFight; }  // at most three, in the order of their skills
    void SendFightPetFollow(bool isTurned);                // around him

    // His skills, by place: three of his own, those of three companions, and the burst
    static constexpr size_t PetSkill = 3, XpSkill = 6;
    Ref<Skill> GetSkill(uint slot) const;                  // none: the place is empty
    void SetupSkills();
    void SetupPlayerSkill();                               // anew; who cools down goes on
    void SetupPetSkill();
    bool UsePlayerSkillByIndex(uint slot, float liveTime); // 0: the skill's own
    bool IsPetSkillCanUse(uint index) const;
    bool UsePetSkillByIndex(uint index);
    bool UseXpSkill(float liveTime);
    bool IsPlayerSkillGlobalCDZero() const { return _globalPlayerSkillCDSec <= 0; }
    bool IsPetSkillGlobalCDZero() const { return _globalPetSkillCDSec <= 0; }
    float GetSkillCoolPercent(uint slot) const;            // as its button shows it
    void OnSkillFinished();                                // these three are told by his body
    void OnSkillSplit();
    void CastSkillOnTarget(Ref<Role> target, int totalCount, int index);
    void StopSkill();
    virtual void StopSkillActions();
    virtual void ShowOmnislashAction(int hitCount, const IGameManager::Targets& targets, float& liveTime);
    void ShowAbstractAction(const IGameManager::Targets& targets, float seconds);
    void TriggerSingSkillAnim(const std::string& anim) override;
    void TriggerNormalSkillAnim(const std::string& anim) override;

    // Fighting
    void Update(float dt) override;
    bool isPasueUpdate() const override { return _isPauseUpdate; }
    void Ready2Attack(int waypoint);                       // the nearest target
    void StartAttack(int waypoint);
    void SetAttackTarget(Ref<Role> target) override;
    void DashToTarget(Ref<Role> target);                   // at once, until his blows reach it
    Ref<Role> GetNearestTarget();
    IGameManager::Targets GetSpurtTargets();               // whom a blow reaches besides its target
    void OnAttack() override;
    void OnSkillAttack() override;
    void OnDead(bool now) override;
    virtual void FinishCurLvRound();                       // no enemy is left
    void OnEnterCopymap() override;
    void OnStatusChangeAttackSpeed(bool enable, float factor) override;
    void OnStatusChangeMoveSpeed(bool enable, float factor) override;
    void OnStatusStun(bool enable) override;
    void OnStatusPalsy(bool enable, float seconds) override;
    void OnStatusesCleared() override;                     // those of his team stay

    // His body
    void Destory() override;                               // his companions', too
    virtual void OnEquipItem(int met, uint type);          // one piece has changed
    std::string GetPrefab(eSkinType kind);                 // the model that he shows of it; "": none
    bool RideMount(bool ride);                             // answers whether he rides now
    MountType CurMountType() const { return _playerMount.GetMountType(); }
    float GetMountSpeed() const;                           // times his own
    void SetWeaponType(WeaponType type) { _curWeaponType = type; }
    Ref<PlayerController> Controller() const { return _playerCtrl; }  // none: he has no body
    int GetCurWaypointIdx() const;
    float GetCurMoveSpeed() const;

protected:
    virtual void Create(Shared<_stRoleInfo> info);         // holds the record itself, not a copy; what it lacks becomes blank
    virtual void CreateModel(Ref<SceneObject> parent, Point position);
    void EquipWing();
    bool IsReadyForSkill() const;
    Ref<Skill> UseAnySkill();                              // the first that is ready; none of his own: a companion's, or nobody's

    Shared<_stRoleInfo> _info;
    bool _isPauseUpdate = false;
    Ref<PlayerController> _playerCtrl;
    std::array<Owned<Skill>, 7> _listSkills;
    Ref<Skill> _curSkill;                                  // cast last
    double _fLastSkillAITime = 0;                          // may lie ahead, to hold the next choice back
    float _globalPlayerSkillCDSec = 0, _globalPetSkillCDSec = 0;

private:
    void Appear(Shared<_stRoleInfo> info, Ref<SceneObject> parent, Point position, Ref<IGameManager> world);
    bool IsSkillRunning();                                 // one that could be cast anew is stopped
    bool IsFreeToCast();
    bool CastSkill(uint slot, float liveTime);             // false: it refuses

    ItemPackage _worn;
    Row<const ProfessionData> _professionData;
    std::vector<Owned<Pet>> _listPet;                      // in the order of the record
    std::vector<Ref<Pet>> _listPetJoinFight;
    PlayerMount _playerMount{*this};
    uint _uLastTimeCalculateFightValue = 0;
    WeaponType _curWeaponType = Sword;
};

}
