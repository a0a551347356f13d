#pragma once
// Draws the coins that lie about to the hero.
#include "engine/scene.h"

namespace game {

using namespace engine;

class ParticleAttractor : public Component {
public:
    static void Describe(Class& c);
};

}
