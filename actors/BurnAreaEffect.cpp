/*
 * Burns the monsters inside a box for a limited time while particles play over it. Entering and
 * leaving the collider keeps the list of targets, and OnFrame counts down the lifetime and changes
 * the targets' life once per interval. ShowEffect has to run before the first frame, because a
 * lifetime still at 0 destroys the object.
 */
#include "BurnAreaEffect.h"
#include "MonsterController.h"
#include "ParticleSysCtrl.h"
#include "engine/engine.h"
#include "engine/physics.h"

namespace game {

static Registered<BurnAreaEffect, ParticleSysCtrl> registered;

void BurnAreaEffect::ShowEffect(Point position, Rotation rotation, float lifeSec, int damage, float loopSec) {
    _damage = damage;
    _lifeSec = lifeSec;
    _loopDuratoinSec = loopSec;
    _loopIntevalSec = 0;
    Object()->SetPosition(position);
    Object()->SetRotation(rotation);
    Get<Particles>()->Play();
}

void BurnAreaEffect::SetArea(float width, float height) {
    // Moves the middle forward by half the depth, so the area begins at the object: a height of 6
    // reaches from 0 to 6.
    const Point middle{0, 0, height / 2};
    for (const Ref<Particles>& cloud : GetBelow<Particles>(Inactive::Skip)) cloud->SetBox({width, 0, height}, middle);
    const Ref<BoxCollider> box = Get<BoxCollider>();
    if (!box) return;
    box->SetSize({width, box->Size().y, height});
    box->SetCenter({box->Center().x, box->Center().y, middle.z});
}

static Ref<Monster> MonsterOf(Collider& body) {
    const Ref<MonsterController> controller = body.Object()->HasTag("Monster") ? body.Get<MonsterController>() : nullptr;
    return controller ? controller->GetRole().As<Monster>() : nullptr;
}
void BurnAreaEffect::OnEnter(Collider& other) {
    if (const Ref<Monster> monster = MonsterOf(other)) _targetsInArea.push_back(monster);
}
void BurnAreaEffect::OnLeave(Collider& other) {
    const auto gone = std::ranges::find(_targetsInArea, MonsterOf(other));
    if (gone != _targetsInArea.end()) _targetsInArea.erase(gone);
}

void BurnAreaEffect::OnFrame() {
    _lifeSec -= Clock::Delta();
    if (_lifeSec <= 0) return Object()->Destroy();
    _loopIntevalSec += Clock::Delta();
    if (_loopIntevalSec < _loopDuratoinSec) return;
    // Keeps the remainder, so late frames do not stretch the rhythm: 0.52 of 0.5 seconds leaves
    // 0.02.
    _loopIntevalSec -= _loopDuratoinSec;
    for (size_t i = 0; i < _targetsInArea.size(); ++i)
        if (_targetsInArea[i] && _targetsInArea[i]->IsNotDead()) _targetsInArea[i]->AddHp(_damage);
}

}
