/*
 * Links the clips of a companion's model to its Pet: they call the operations described here by
 * name, and StopSkill settles what follows a skill: the fight, standing in a copy map, or the way
 * onward.
 */
#include "PetController.h"
#include "engine/describe.h"

namespace game {

static Registered<PetController> registered;

void PetController::Describe(Class& c) {
    c.Operation("OnAttack", &PetController::OnAttack)
        .Operation("OnSkillAttack", &PetController::OnSkillAttack)
        .Operation("OnSkillFinish", &PetController::OnSkillFinish);
}

void PetController::StartSkill() {
    SplineMoveController::StartSkill();
    if (_lastAIState == eAI_Attack) EnableAttackUpdate(false);
}

void PetController::StopSkill() {
    const Ref<Pet> pet = _owner.As<Pet>();
    if (!pet) return;
    pet->OnSkillFinished();
    if (!IsSkillState()) return;  // it was called away meanwhile
    // A timer still pending from this skill would cut a later one short.
    Cancel(&PetController::OnSkillFinish);
    if (HasTarget()) StartAttack();
    else if (_owner->GetGameManager()->IsInGameCopy()) StartIdle();
    else MoveToNextWayPoint();
}

void PetController::OnAttack(int index) {
    SplineMoveController::OnAttack(index);
    // Only index 0 counts, so further blows of a clip add no attack.
    if (!index && _owner) _owner->AddNormalAttackNum(1);
}

}
