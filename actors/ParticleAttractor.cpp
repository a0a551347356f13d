/*
 * Pulls the live particles of one cloud at a time to a target object and shrinks the cloud
 * meanwhile. StartAttract keeps the cloud, its scale and the start time; OnLateFrame moves it
 * until the share is 1, then ClearAttractor empties it and gives its scale back.
 */
#include "ParticleAttractor.h"
#include "app/GameApplication.h"
#include "engine/describe.h"
#include "engine/engine.h"

namespace game {

static Registered<ParticleAttractor> registered;

void ParticleAttractor::StartAttract(Ref<Particles> cloud) {
    const Ref<GameApplication> root = GameApplication::Instance();
    if (!_goAbstract && root) _goAbstract = root->GetMainCamera()->Find("Sphere");
    if (!_goAbstract || !cloud || cloud->Live().empty()) return;
    // Only _startScale knows the full size, so it is given back before it is overwritten, even if
    // the same cloud starts again.
    if (_particleSys) _particleSys->Object()->SetLocalScale(_startScale);  // one that is still on its way
    _particleSys = cloud;
    _startScale = cloud->Object()->LocalScale();
    _lastUpdTime = Clock::RealTime();
}

void ParticleAttractor::OnLateFrame() {
    if (!_particleSys) return;
    // After one second the share is 0.5. It is applied to positions already moved, so the
    // particles get there faster than on a linear path.
    const float share = Fraction(float(Clock::RealTime() - _lastUpdTime) / 2);
    std::vector<Particle> live = _particleSys->Live();
    for (Particle& particle : live) particle.position = Lerp(particle.position, _goAbstract->Position(), share);
    _particleSys->SetLive(std::move(live));
    _particleSys->Object()->SetLocalScale(Lerp(_startScale, Point{.01f, .01f, .01f}, share));
    if (share == 1) ClearAttractor();
}

void ParticleAttractor::ClearAttractor() {
    _particleSys->Clear();
    _particleSys->Stop();
    _particleSys->Object()->SetLocalScale(_startScale);
    _particleSys = {};
}

}
