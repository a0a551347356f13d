#include "DissolveEffect.h"
#include "engine/describe.h"

namespace game {

static Registered<DissolveEffect> registered;

void DissolveEffect::Describe(Class& c) { c.Field("dissolveMat", &DissolveEffect::dissolveMat); }

}
