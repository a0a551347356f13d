#pragma once
// Moves a hero, lets him strike and cast, and puts on his body what he wears.
#include "SplineMoveController.h"
#include "WeaponProperty.h"
#include "engine/particles.h"
#include "engine/physics.h"
#include "engine/scene.h"

namespace game {

class IPlayer;
class Player;

class PlayerController : public SplineMoveController {
public:
    static void Describe(Class& c);
    void OnAwake() override;
    void ChangeAttackSpeed(float factor) override;

    // The level
    void StartGame(Ref<LevelEditor> level);    // he kneels in the dark and stands up as it grows light
    void StopGame();
    float ReadyToNextLevel();                  // into the dark; for how many seconds
    void InitPlayerAttackInfo() { InitAttackInfo({"Attack1", "Attack2", "Attack3", "Attack4"}); }
    void EnableCollider(bool on) { _physicalCollider->SetEnabled(on); }
    void ResetWaypointTriggers();
    void CollectCoins(Ref<Particles> coins);
    void ShowHeadLight(bool on) { lightOnHead->SetActive(on); }

    // What he does
    void StartIdle() override;
    void UpdateIdle(float dt) override;
    void StartMove(bool toNext) override;
    void UpdateMove(float dt) override;
    void PauseMove() override;
    void ResumeMove() override;
    void MoveToNextWayPoint() override;
    void StartAttack() override;
    void StopAttack() override;
    void UpdateAttack(float dt) override;
    void UpdateAttackAction() override;
    void StartDead() override;
    void UpdateDead(float dt) override;
    void Revive();
    int GetReviveSec() const;                  // 0: he doesn't stand up again

    // What holds him up
    void EnableStunStatus(bool on);
    void EnablePalsyStatus(bool on, float seconds);
    bool IsInStunOrPalsyStatus() const { return _isInStunState || _isInPalsyState; }

    // Skills
    void StartSkill() override;
    void StopSkill() override;
    void UpdateSkill(float dt) override;
    void TriggerSkillAnim(const std::string& trigger);  // "Skill1" to "Skill6"
    void OnSkillCast(float liveTime);
    void StopCurrentSkill();

    // What his clips call
    void OnStandUp();
    void OnAttack(int index) override;
    void OnSkillAttack() override;
    void OnSkillSplit();
    void ActiveWeaponTrail(int index) override;
    void DeactiveWeaponTrail(int index) override;

    // What he wears, by the names of templates; an empty one changes nothing, but bares his head
    void EquipHelmet(const std::string& name);
    void EquipCloth(const std::string& name);
    void EquipWeapon(const std::string& name);
    void EquipWing(const std::string& name);
    void ShowForUI();                          // without his lights
    void RideMount(bool ride);
    void ChangeMount();                        // to the one that he has chosen, if he rides
    Ref<SceneObject> Body() const { return _curBody; }

private:
    void OnDestroy() override;
    enum SkillAnim { Whirl = 1, Dash = 3, Fall = 5, Mantle = 6 };  // those that are more than a clip
    Ref<IPlayer> Hero() const;                 // whom it moves
    bool IsOwnHero() const;                    // of his world
    bool IsInCopy() const { return _owner->GetGameManager()->IsInGameCopy(); }
    void ToNearWaypoint();
    void ComeBeforeGiant(float dt);            // its back would hide him: he goes round it while he strikes
    void ResetHolds();
    void StandUp() { TriggerAnimation("StandUpTrigger"); }
    void GoOnInNewBody();
    void CheckAndToNextState();
    void SkillToNextPhase();
    Ref<SceneObject> ShowSkillEffect();
    Ref<SceneObject> GetEffectParent() const;
    void ShowLights(float fraction);

    void BindBody();
    Ref<SceneObject> Hang(const std::string& name, std::string_view holder);
    void DropFrom(std::string_view holder);
    void PlaceWeapons();

    Ref<SceneObject> originalBody;
    Ref<Light> lightOnHead;
    std::vector<Ref<SceneObject>> arrHitPos;
    Ref<Template> efxHit, groundEfx;
    std::vector<Ref<Template>> arrSkillEfx;    // by clip
    std::array<Ref<SceneObject>, 3> _arrHitEfx;
    std::array<Ref<SceneObject>, 2> _arrGroundEfx;
    int _curGroundEfxIdx = 0;

    struct Lamp {
        Ref<Light> light;
        float range = 2, intensity = 1;  // as it shines in full
    };
    Lamp _head, _camera;
    Ref<CapsuleCollider> _physicalCollider;

    float _recoverSpeed = 0, _recoverVal = 0;  // life that comes back on the way; what isn't a whole point yet
    float _reviveAfterSec = 0, _deadDuration = 0;
    bool _isInStunState = false, _isInPalsyState = false;
    bool _isStandUpDue = false;                // he kneels at the begin of a level
    uint _uPalsyFinishTime = 0;                // of the server; 0: none
    int _nameSkillIdx = -1;                    // its clip; below 0: no skill is cast
    Ref<SceneObject> _skillEfx;                // ends with it
    bool _isNormalMove = false;                // whirling he goes along the way

    Ref<SceneObject> _curBody, _headYong;
    std::string _curBodyName, _curHelmetName, _curWeaponName, _curWingName;
    std::array<Ref<SceneObject>, 2> _curWeapon;  // the sword, or the axes of right and left
    WeaponType _curWeaponType = Sword;
    bool _isRiding = false;
    float _mountSpeed = 1;                     // of the one that he rides
};

}
