#pragma once
// Pulls the targets of a skill together before its hero.
#include "IGameManager.h"

namespace game {

class SkillAttractEnemyAction : public Component {
public:
    static void Describe(Class&) {}
    bool SetTargets(float minLen, const IGameManager::Targets& targets);  // so far before him they stop; false: there are none
    void StartAction();
    void StopAction() { Cancel(&SkillAttractEnemyAction::UpdateTarget); }

private:
    void UpdateTarget();
    struct Way {
        Ref<Role> target;
        Point start, end;
    };
    std::vector<Way> _ways;
    float _inteval = 0;  // seconds since it began
};

}
