/*
 * Registers HeadManager and lists its two object references by name.
 */
#include "HeadManager.h"
#include "engine/describe.h"

namespace game {

static Registered<HeadManager> registered;

void HeadManager::Describe(Class& c) { c.Field("face", &HeadManager::face).Field("hair", &HeadManager::hair); }

}
