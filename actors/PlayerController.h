#pragma once
// Moves a hero, and puts on his body what he wears.
#include "engine/scene.h"

namespace game {

using namespace engine;

class PlayerController : public Component {
public:
    static void Describe(Class& c);

private:
    Ref<SceneObject> originalBody;
    Ref<Light> lightOnHead;
    std::vector<Ref<SceneObject>> arrHitPos;
    Ref<Template> efxHit;
    Ref<Template> groundEfx;
    std::vector<Ref<Template>> arrSkillEfx;
};

}
