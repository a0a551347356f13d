#include "PlayerController.h"
#include "engine/describe.h"

namespace game {

static Registered<PlayerController> registered;

void PlayerController::Describe(Class& c) { c.Field("originalBody", &PlayerController::originalBody).Field("lightOnHead", &PlayerController::lightOnHead).Field("arrHitPos", &PlayerController::arrHitPos).Field("efxHit", &PlayerController::efxHit).Field("groundEfx", &PlayerController::groundEfx).Field("arrSkillEfx", &PlayerController::arrSkillEfx); }

}
