/*
 * Dresses a hero as soon as its layout is loaded: the named fields bring in templates, and OnLoad
 * hangs copies of them on holders found by name below the object. The weapon's type decides which
 * holders are used and whether the shield or the staff is shown.
 */
#pragma once
// A hero who wears what a layout says, for pictures of it.
#include "actors/WeaponProperty.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include "engine/scene.h"
namespace game {
using namespace engine;

struct Wears : Component {  // puts on what the hero's controller would
    using Own = Wears;
    static void Describe(Class& c) {
        c.Field("helmet", &Own::helmet)
            .Field("weapon", &Own::weapon)
            .Field("wing", &Own::wing)
            .Field("back", &Own::back)
            .Field("mount", &Own::mount);
    }
    Ref<Template> helmet, weapon, wing, mount;
    bool back = false;
    void Hang(Ref<Template> what, std::string_view where) {
        if (what) what->Instantiate(Object()->FindBelow(where));
    }
    void OnLoad() override {
        Hang(helmet, "headHolder"), Hang(wing, "WingOfSpine");
        // Stays so without a weapon too. Nothing is hung for a spear; the object's own staff is
        // switched on instead.
        WeaponType type = Spear;
        if (weapon) {
            // The type can be read only from an instance, so one is made for that and destroyed.
            const auto sample = weapon->Instantiate();
            type = sample->Get<WeaponProperty>()->weaponType;
            sample->Destroy();
        }
        if (type == Sword) Hang(weapon, back ? "SwordOfSpine" : "RightHandHolder");
        if (type == Axes)
            Hang(weapon, back ? "RightAxeOfSpine" : "RightHandHolder"), Hang(weapon, back ? "LeftAxeOfSpine" : "LeftHandHolder");
        if (const Ref<SceneObject> shield = Object()->FindBelow("withSword")) shield->SetActive(type == Sword);
        if (const Ref<SceneObject> staff = Object()->FindBelow("withSpear")) staff->SetActive(type == Spear);
        if (!mount) return;
        const Ref<SceneObject> beast = mount->Instantiate(Object());
        const Ref<SceneObject> body = Object()->FindBelow("Body");
        // The body moves under the seat keeping its world transform; zeroing the local position
        // then puts it exactly there.
        body->SetParent(beast->FindBelow("RidePosition"), Keep::World);
        body->SetLocalPosition({});
    }
};
static Registered<Wears> wears;
}
