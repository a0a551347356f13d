#include "uiFightValueEffect.h"

namespace game {

static Registered<uiFightValueEffect> registered;

}
