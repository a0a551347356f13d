#include "Ghost.h"
#include "engine/describe.h"

namespace game {

static Registered<Ghost> registered;

void Ghost::Describe(Class&) {}

}
