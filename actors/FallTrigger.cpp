/*
 * Drops pieces of ground when a hero or pet enters a trigger. FallTrigger works out a time factor
 * from the actor's speed and hands it to its GroundFall pieces, which wait, then tween down to
 * their final height. A hero also resets the pieces of the previous trigger, so that they can fall
 * again.
 */
#include "FallTrigger.h"
#include "Player.h"
#include "engine/describe.h"
#include "engine/physics.h"
#include "engine/tween.h"
#include <cmath>

namespace game {

static Registered<GroundFall, FallTrigger> registered;

// GroundFall

void GroundFall::Describe(Class& c) {
    c.Field("from", &GroundFall::from).Field("to", &GroundFall::to).Field("isSnapping", &GroundFall::isSnapping);
    c.Field("inteval", &GroundFall::inteval).Field("delay", &GroundFall::delay);
}

void GroundFall::OnReset() {
    // A start still waiting has to go first, or it would drop the piece again after it was put
    // back up.
    Cancel(&GroundFall::StartFall);
    Tween::Stop(Object());
    Point position = Object()->LocalPosition();
    position.y = from;
    Object()->SetLocalPosition(position);
}

void GroundFall::OnBeginFall(float fac) {
    _speedFac = fac;
    // A walker of speed 2 gives fac 0.5: a delay of 2 becomes 0.75 seconds, and an inteval of 1 a
    // fall of 0.5.
    After(delay * fac * .75f, &GroundFall::StartFall);
}

void GroundFall::StartFall() {
    Tween::Number(this, Object()->Position().y, to, inteval * _speedFac, [this](float height) {
        // The position is read anew at each step, so the tween changes the height alone.
        Point position = Object()->Position();
        position.y = isSnapping ? std::round(height) : height;
        Object()->SetPosition(position);
    }).Ease(Ease::InOutBack);
}

// FallTrigger

void FallTrigger::Describe(Class& c) { c.Field("prevTrigger", &FallTrigger::prevTrigger).Field("fallObjects", &FallTrigger::fallObjects); }

void FallTrigger::OnEnter(Collider& other) {
    const Ref<SceneObject> actor = other.Object();
    const bool isHero = actor->HasTag("Player");
    if (!isHero && !actor->HasTag("Pet")) return;
    if (isHero && prevTrigger && Player::Self()) prevTrigger->ResetFallObjects();  // even if a companion was here first
    if (std::exchange(_isTriggered, true) || !Player::Self()) return;
    const Ref<PathWalker> walker = actor->Get<PathWalker>();
    // Without a walker, or with a speed of 0 or less, the factor is 1, which also avoids dividing
    // by zero.
    const float speed = walker ? walker->SpeedFac() : 1;
    for (const auto& ground : fallObjects)
        if (ground) ground->OnBeginFall(speed > 0 ? 1 / speed : 1);
}

void FallTrigger::ResetFallObjects() {
    _isTriggered = false;
    for (const auto& ground : fallObjects)
        if (ground) ground->OnReset();
}

}
