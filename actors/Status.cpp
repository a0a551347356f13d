#include "Role.h"

namespace game {

bool Status::Create(uint) { return false; }
void Status::SetSource(Ref<Role> source) { _statusFrom = source; }
void Status::Update(float) {}
void Status::Destroy() {}
uint Status::LiftTimeSecForUI() const { return 0; }
void Status::CheckRemoveCondition(eStatusRemoveType, float) {}
void Status::AddOverlayNum(int) {}
void Status::SetOverlayNum(int) {}
int Status::CostEffectValue(int damage) { return damage; }
int Status::OnDecHp(int damage) { return damage; }

}
