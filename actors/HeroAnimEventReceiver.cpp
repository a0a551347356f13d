/*
 * Offers the names that animation clips call and passes each call on to the PlayerController
 * through Tell, which drops it while no controller is set. The names are looked up as text, so
 * they must match the clips.
 */
#include "HeroAnimEventReceiver.h"
#include "engine/describe.h"

namespace game {

static Registered<HeroAnimEventReceiver> registered;

void HeroAnimEventReceiver::Describe(Class& c) {
    using Own = HeroAnimEventReceiver;
    c.Field("headOld", &Own::headOld).Field("headYong", &Own::headYong);
    c.Operation("OnAttack", &Own::Tell<&PlayerController::OnAttack, int>).Operation("OnStandUp", &Own::Tell<&PlayerController::OnStandUp>);
    c.Operation("ActiveWeaponTrail", &Own::Tell<&PlayerController::ActiveWeaponTrail, int>);
    c.Operation("DeactiveWeaponTrail", &Own::Tell<&PlayerController::DeactiveWeaponTrail, int>);
    c.Operation("OnSkillAttack", &Own::Tell<&PlayerController::OnSkillAttack>)
        .Operation("OnSkillSplit", &Own::Tell<&PlayerController::OnSkillSplit>);
    // The one name that differs from its method: the clip's end stops the skill.
    c.Operation("OnSkillFinish", &Own::Tell<&PlayerController::StopSkill>);
}

}
