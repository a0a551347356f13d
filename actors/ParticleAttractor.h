#pragma once
// Draws the particles of a cloud to a point before the camera, within two seconds.
#include "engine/particles.h"

namespace game {

using namespace engine;

class ParticleAttractor : public Component {
public:
    static void Describe(Class&) {}
    void StartAttract(Ref<Particles> cloud);

private:
    void OnLateFrame() override;
    void ClearAttractor();
    Ref<Particles> _particleSys;
    Ref<SceneObject> _goAbstract;  // where they go
    Point _startScale;
    double _lastUpdTime = 0;       // when it began
};

}
