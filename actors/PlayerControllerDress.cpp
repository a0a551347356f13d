// What a hero wears: each piece is a template that hangs on a bone of his body. A new body takes over all of them.
#include "HeadManager.h"
#include "HeroAnimEventReceiver.h"
#include "IPlayer.h"
#include "PlayerController.h"
#include "data/DataManager.h"

namespace game {

static Ref<SceneObject> Make(const std::string& name, Ref<SceneObject> parent) {
    return Tables().Load<Template>(name)->Instantiate(parent);
}

// Must run after each change of _curBody, since the animator, the receiver of clip events and the
// head all belong to one body. The head hangs beside "headHolder" and not below it, or DropFrom
// would destroy it along with a helmet.
void PlayerController::BindBody() {
    const Ref<HeroAnimEventReceiver> receiver = _curBody->Get<HeroAnimEventReceiver>();
    _animCtrl = _curBody->Get<Animator>();
    if (receiver) receiver->SetController(this);
    _headYong->Destroy();
    if (receiver) _headYong = receiver->GetYongHead()->Instantiate(_curBody->FindBelow("headHolder")->Parent());
}

// Empties the holder first, so that two pieces never share it. The old piece is gone even if the
// new one can't be made.
Ref<SceneObject> PlayerController::Hang(const std::string& name, std::string_view holder) {
    DropFrom(holder);
    return Make(name, _curBody->FindBelow(holder));
}
void PlayerController::DropFrom(std::string_view holder) { _curBody->FindBelow(holder)->DestroyChildren(); }

void PlayerController::EquipHelmet(const std::string& name) {
    // Comes before the test for the same name: a new body has a new head, whose hair must be set
    // even if he wears no helmet.
    if (const Ref<HeadManager> head = _headYong->Get<HeadManager>()) head->ShowHair(name.empty());
    if (name == _curHelmetName) return;
    if (name.empty()) DropFrom("headHolder");  // a crown that only his portrait wears
    else if (!Hang(name, "headHolder")) return;
    _curHelmetName = name;
}

void PlayerController::EquipWing(const std::string& name) {
    // Hang stands last, so the old wings are dropped only for a new name.
    if (name.empty() || name == _curWingName || !Hang(name, "WingOfSpine")) return;
    _curWingName = name;
}

void PlayerController::EquipCloth(const std::string& name) {
    if (name.empty() || name == _curBodyName) return;
    const Ref<SceneObject> body = Make(name, Object());
    if (!body) return;
    body->SetParent(_curBody->Parent(), Keep::World);  // the seat of his mount is larger than he
    body->SetLocalPosition({});
    // The first body belongs to the object itself and is just hidden; later ones were made here
    // and are destroyed.
    if (_curBody == originalBody) originalBody->SetActive(false);
    else _curBody->Destroy();
    _curBody = body;
    _curBodyName = name;
    // From here on the animator is that of the new body, which the triggers and speeds below are
    // meant for.
    BindBody();
    GoOnInNewBody();
    SetMoveAnimSpeed(_speedFac);
    ChangeAttackSpeed(_atkIntevalFac);
    SetRideAnim(_isRiding, 0);
    // The new body is bare, but each Equip method returns early for a name that is already worn.
    // Exchange empties the kept name and passes on the old one, so the piece counts as new.
    EquipWeapon(std::exchange(_curWeaponName, ""));
    EquipHelmet(std::exchange(_curHelmetName, ""));
    EquipWing(std::exchange(_curWingName, ""));
}

void PlayerController::GoOnInNewBody() {  // the clips of the old one won't tell how it ends
    if (_curAIState == eAI_Dead) return TriggerAnimation("DeadTrigger");
    TriggerAnimation("MoveTrigger", _curAIState == eAI_Move ? 2 : 0);
    // The new body hasn't knelt, so the trigger is sent at once instead of after the rest of the
    // wait.
    if (_isStandUpDue) Restart(0, &PlayerController::StandUp);
    if (_nameSkillIdx == Whirl) TriggerSkillAnim("Skill1");  // it lasts as long as he was told
    else StopSkill();
}

void PlayerController::EquipWeapon(const std::string& name) {
    if (name.empty() || name == _curWeaponName) return;
    // Made before the old one is destroyed, so a failed load leaves him armed as he was.
    const Ref<SceneObject> weapon = Make(name, Object());
    if (!weapon) return;
    for (const auto& old : _curWeapon) old->Destroy();
    // This empties the second place too, or a former left axe would stay in it.
    _curWeapon = {weapon};
    _curWeaponName = name;
    const Ref<WeaponProperty> property = weapon->Get<WeaponProperty>();
    // A weapon without the property counts as a spear.
    _curWeaponType = property ? property->weaponType : Spear;
    if (_curWeaponType == Axes) _curWeapon[1] = weapon->Clone();
    // Such a body has its own.
    if (_curWeaponType == Spear && !Ref<Renderer>(_curBody->FindBelow("withSpear"))->Mesh().empty()) weapon->Destroy();
    _curBody->FindBelow("withSword")->SetActive(_curWeaponType == Sword);
    _curBody->FindBelow("withSpear")->SetActive(_curWeaponType == Spear);
    SetAnimWeaponType(_curWeaponType);
    if (_owner) Hero()->SetWeaponType(_curWeaponType);
    PlaceWeapons();
}

void PlayerController::ShowForUI() {
    ShowHeadLight(false);
    Find("Shadow")->SetActive(false);
}

void PlayerController::PlaceWeapons() {
    const auto hang = [this](Ref<SceneObject> weapon, std::string_view holder) { weapon->SetParent(_curBody->FindBelow(holder)); };
    // The spear may be gone, if the body brought its own. It stays in his hand while he rides; the
    // other weapons move to his back.
    if (_curWeaponType == Spear && _curWeapon[0]) hang(_curWeapon[0], "RightHandHolder");
    if (_curWeaponType == Sword) hang(_curWeapon[0], _isRiding ? "SwordOfSpine" : "RightHandHolder");
    if (_curWeaponType != Axes) return;
    hang(_curWeapon[0], _isRiding ? "RightAxeOfSpine" : "RightHandHolder");
    hang(_curWeapon[1], _isRiding ? "LeftAxeOfSpine" : "LeftHandHolder");
}

void PlayerController::RideMount(bool ride) {
    if (ride == _isRiding || !_owner) return;
    // Takes back the very factor that was added for this mount, before the next one overwrites it.
    if (_isRiding) OnStatusChangeMoveSpeed(false, _mountSpeed);
    // The hero answers whether he really rides, which need not be what was asked for.
    _isRiding = Hero()->RideMount(ride);
    if (_isRiding) OnStatusChangeMoveSpeed(true, _mountSpeed = Hero()->GetMountSpeed());
    PlaceWeapons();
    SetRideAnim(_isRiding, Hero()->CurMountType());
}

void PlayerController::ChangeMount() {
    if (!_isRiding) return;
    // Down and up again, because RideMount does nothing if the state stays the same.
    RideMount(false);
    RideMount(true);
}

}
