#pragma once
// Lets the hero dash from target to target and strike each.
#include "engine/scene.h"

namespace game {

using namespace engine;

class SkillOmnislashAction : public Component {
public:
    static void Describe(Class& c);
};

}
