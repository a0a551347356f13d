#include "SkillOmnislashAction.h"
#include "engine/describe.h"

namespace game {

static Registered<SkillOmnislashAction> registered;

void SkillOmnislashAction::Describe(Class&) {}

}
