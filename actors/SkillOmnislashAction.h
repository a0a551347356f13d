#pragma once
// Lets the hero dash from target to target, strike each, and return to where he stood.
#include "IGameManager.h"

namespace game {

class SkillOmnislashAction : public Component {
public:
    static void Describe(Class&) {}
    // Plans the way and answers how long it takes; 0: there is nobody to strike.
    float SetTargets(int hitCount, const IGameManager::Targets& targets);
    void StartAction();
    void StopAction();

    struct Step {
        Point end;
        bool isStrike = false;
        float seconds = 0;
    };
    static std::vector<Step> Plan(Point from, const std::vector<Point>& targets, int hitCount);

    std::function<void(Ref<Role> target, int count, int index)> onAttack;  // a strike; count is that of all targets

private:
    void UpdateTarget();
    IGameManager::Targets _allTargets;
    std::vector<Step> _steps;
    size_t _startIdx = 0;  // the present one
    double _startTime = 0;
    Point _startPos;
};

}
