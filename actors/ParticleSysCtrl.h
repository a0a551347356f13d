#pragma once
// On an effect whose particles last as long as a skill.
#include "engine/particles.h"

namespace game {

using namespace engine;

class ParticleSysCtrl : public Component {
public:
    static void Describe(Class&) {}
    void SetParticleSysLifeTime(float seconds) {
        for (const Ref<Particles>& cloud : GetBelow<Particles>(Inactive::Skip)) cloud->SetLifetime(seconds);
    }
};

}
