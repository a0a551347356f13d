#include "ParticleAttractor.h"
#include "engine/describe.h"

namespace game {

static Registered<ParticleAttractor> registered;

void ParticleAttractor::Describe(Class&) {}

}
