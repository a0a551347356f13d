#include "HeroAnimEventReceiver.h"
#include "engine/describe.h"

namespace game {

static Registered<HeroAnimEventReceiver> registered;

void HeroAnimEventReceiver::Describe(Class& c) { c.Field("headOld", &HeroAnimEventReceiver::headOld).Field("headYong", &HeroAnimEventReceiver::headYong); }

}
