#include "SkillAttractEnemyAction.h"
#include "engine/describe.h"

namespace game {

static Registered<SkillAttractEnemyAction> registered;

void SkillAttractEnemyAction::Describe(Class&) {}

}
