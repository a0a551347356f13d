#pragma once
// Lets the body of a dead monster turn to ash.
#include "engine/scene.h"

namespace game {

using namespace engine;

class DissolveEffect : public Component {
public:
    static void Describe(Class& c);
    void ShowEffect();  // for two seconds, then the model is hidden
    void Restore();     // whole again

private:
    struct Body {
        Ref<Renderer> model;
        std::vector<Ref<Material>> own, dissolving;
    };
    Ref<Material> dissolveMat;
    std::vector<Body> _bodies;  // made at the first death, used again at the next
};

}
