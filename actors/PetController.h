#pragma once
// On the model of a companion: follows the way of its hero and fights beside him.
#include "Pet.h"
#include "SplineMoveController.h"

namespace game {

class PetController : public SplineMoveController {
public:
    static void Describe(Class& c);
    void StartSkill() override;
    void StopSkill() override;
    void OnAttack(int index) override;
    void OnSkillFinish() { StopSkill(); }  // called by its clips
    void DelayStartMove(float seconds) { Restart(seconds, &PetController::RealStartMove); }
    void Rest() { CancelAll(), StartIdle(); }      // it doesn't set out later, either
    void StopSkillAfterSec(float seconds) { Restart(seconds, &PetController::OnSkillFinish); }

private:
    void RealStartMove() {
        if (IsStandby()) StartMove(true);  // it may have begun to fight meanwhile
    }
};

}
