#include "ParticleAttractor.h"
#include "app/GameApplication.h"
#include "engine/describe.h"
#include "engine/engine.h"

namespace game {

static Registered<ParticleAttractor> registered;

void ParticleAttractor::StartAttract(Ref<Particles> cloud) {
    const Ref<GameApplication> root = GameApplication::Instance();
    if (!_goAbstract && root) _goAbstract = root->GetMainCamera()->Find("Sphere");
    _particleSys = cloud;
    _lastUpdTime = Clock::RealTime();
}

void ParticleAttractor::OnLateFrame() {
    if (!_particleSys) return;
    const float share = Fraction(float(Clock::RealTime() - _lastUpdTime) / 2);
    std::vector<Particle> live = _particleSys->Live();
    for (Particle& particle : live) particle.position = Lerp(particle.position, _goAbstract->Position(), share);
    _particleSys->SetLive(std::move(live));
    _particleSys->Object()->SetLocalScale(Lerp(1.f, .01f, share));
    if (share < 1) return;
    _particleSys->Clear();
    _particleSys->Stop();
    _particleSys = {};
}

}
