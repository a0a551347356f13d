#pragma once
// Lets the body of a dead monster turn to ash.
#include "engine/scene.h"

namespace game {

using namespace engine;

class DissolveEffect : public Component {
public:
    static void Describe(Class& c);
    void ShowEffect() {}
    void Restore() {}
    void Destory() {}

private:
    Ref<Material> dissolveMat;
};

}
