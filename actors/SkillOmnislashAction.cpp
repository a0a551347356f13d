/*
 * Moves the hero along a planned chain of dashes and calls onAttack for those that strike.
 * SetTargets fixes the steps from where the targets stand at that moment, so it has to come before
 * StartAction. UpdateTarget then advances by clock time, and StopAction puts the hero on the last
 * step's end, whether the chain ran out or was cut short.
 */
#include "SkillOmnislashAction.h"
#include "Ghost.h"
#include "Role.h"
#include "app/AudioManager.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include <cmath>
#include <numbers>

namespace game {

static Registered<SkillOmnislashAction> registered;

std::vector<SkillOmnislashAction::Step> SkillOmnislashAction::Plan(Point from, const std::vector<Point>& targets, int hitCount) {
    constexpr float radius = 8, secondsPerStep = .15f;
    std::vector<Step> steps;
    if (hitCount <= 0) return steps;
    if (targets.size() > 1) {
        Point at = from;
        for (int i = 0; i < hitCount; ++i) {
            const Point way = targets[size_t(i) % targets.size()] - at;
            at = at + (way.Length() < 1.5f * radius ? way.Unit() * (1.5f * radius) : way);  // too near a target is passed
            steps.push_back({at, true});
        }
    } else {  // across the only one, round a part of the circle, and across again
        const Point center = targets.empty() ? from : targets[0];
        const double first = targets.empty() ? std::atan2(20, 20) : std::atan2(center.z - from.z, center.x - from.x),
                     turn = std::numbers::pi / hitCount;
        // Even steps strike, odd ones run round the circle. With 3 hits the turn is 60 degrees,
        // and the ends lie at 0, 60, 240, 180 and 360 degrees from the first direction, so 3 of
        // these 5 steps cross the target.
        for (int i = 0; i < 2 * hitCount - 1; ++i) {
            const bool isAcross = i % 2 == 0 && i > 0;
            const double angle = first + turn * (isAcross ? i - 1 : i);
            const Point direction{float(std::cos(angle)), 0, float(std::sin(angle))};
            steps.push_back({center + direction * (isAcross ? -radius : radius), i % 2 == 0});
        }
    }
    steps.push_back({from});

    float length = 0;
    Point at = from;
    // The seconds first hold the length of the leg, then its share of 0.15 seconds times the
    // number of steps. Long legs thus take longer, at the same average speed.
    for (Step& step : steps) length += step.seconds = (step.end - std::exchange(at, step.end)).Length();
    for (Step& step : steps) step.seconds *= length > 0 ? secondsPerStep * float(steps.size()) / length : 0;
    return steps;
}

float SkillOmnislashAction::SetTargets(int hitCount, const IGameManager::Targets& targets) {
    // This comes before the new plan, because StopAction reads the end of the old steps.
    StopAction();
    std::vector<Point> places;
    for (const Ref<Role>& target : targets) places.push_back(target->GetPosition());
    _allTargets = targets;
    _steps = Plan(Object()->Position(), places, hitCount);
    float seconds = 0;
    for (const Step& step : _steps) seconds += step.seconds;
    return seconds;
}

// One for each of the first steps, the last for all that follow
static void PlaySound(const char* name, size_t step) { AudioManager::PlayUI(name + std::to_string(std::min<size_t>(step, 2) + 1)); }

void SkillOmnislashAction::StartAction() {
    StopAction();
    _startIdx = 0;
    _startTime = Clock::Time();
    _startPos = Object()->Position();
    if (const Ref<Ghost> ghost = Get<Ghost>()) ghost->ShowGhost(true);
    PlaySound("skill_omnislash_dash_0", 0);
    Every(0, 0, &SkillOmnislashAction::UpdateTarget);
}

void SkillOmnislashAction::StopAction() {
    if (!IsPending(&SkillOmnislashAction::UpdateTarget)) return;
    Cancel(&SkillOmnislashAction::UpdateTarget);
    Object()->SetPosition(_steps.back().end);  // his way leads off the road
    if (const Ref<Ghost> ghost = Get<Ghost>()) ghost->ShowGhost(false);
}

void SkillOmnislashAction::UpdateTarget() {
    while (IsPending(&SkillOmnislashAction::UpdateTarget)) {  // slow frames hold several steps
        const Step& step = _steps[_startIdx];
        const double passed = Clock::Time() - _startTime;
        const float done = passed < step.seconds ? Fraction(float(passed) / step.seconds) : 1;
        // Fast at first, then slower: after half the time 0.75 of the leg is done.
        Object()->SetPosition(Lerp(_startPos, step.end, 1 - (1 - done) * (1 - done)));
        if (done < 1) return;
        PlaySound("skill_omnislash_hit_0", _startIdx);
        // Adds the planned time instead of taking the present one, so what a frame ran over counts
        // toward the next step.
        _startTime += step.seconds;
        _startPos = step.end;
        const size_t struck = _startIdx++;
        if (_startIdx == _steps.size()) return StopAction();
        PlaySound("skill_omnislash_dash_0", _startIdx);
        Object()->LookAt(_steps[_startIdx].end);
        // By now index, time and start are those of the next step, so a handler may stop the
        // action. The index passed is that of the step: one target and 3 hits give 0, 2 and 4.
        if (step.isStrike && !_allTargets.empty() && onAttack)
            onAttack(_allTargets[struck % _allTargets.size()], int(_allTargets.size()), int(struck));
    }
}

}
