#pragma once
// Pulls the targets of a skill together before its hero.
#include "engine/scene.h"

namespace game {

using namespace engine;

class SkillAttractEnemyAction : public Component {
public:
    static void Describe(Class& c);
};

}
