/*
 * Draws enemies to a set distance from this object within one second: SetTargets fixes where each
 * starts and ends, and StartAction lets UpdateTarget move them.
 */
#include "SkillAttractEnemyAction.h"
#include "Role.h"
#include "engine/describe.h"
#include "engine/engine.h"

namespace game {

static Registered<SkillAttractEnemyAction> registered;

bool SkillAttractEnemyAction::SetTargets(float minLen, const IGameManager::Targets& targets) {
    StopAction();
    _ways.clear();
    const Point hero = Object()->Position();
    for (const Ref<Role>& target : targets) {
        const Point start = target->GetPosition();
        // Lies on the target's own side of the hero, so one that stood nearer than minLen is
        // pushed out.
        _ways.push_back({target, start, hero + (start - hero).Unit() * minLen});
    }
    return !_ways.empty();
}

void SkillAttractEnemyAction::StartAction() {
    StopAction();
    _inteval = 0;
    Every(0, 0, &SkillAttractEnemyAction::UpdateTarget);
}

void SkillAttractEnemyAction::UpdateTarget() {
    _inteval += Clock::Delta();
    // After half a second this is 0.5, and 1 - 0.125 puts them at 87.5 percent of the way.
    const float left = 1 - Fraction(_inteval);  // they come fast and slow down
    for (const Way& way : _ways)
        if (way.target && way.target->IsNotDead()) way.target->transform()->SetPosition(Lerp(way.start, way.end, 1 - left * left * left));
    if (!left) StopAction();
}

}
