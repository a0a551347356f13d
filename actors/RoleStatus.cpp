#include "Role.h"

namespace game {

void RoleStatus::AddStatus(uint, Ref<Role>, float, bool, bool) {}
void RoleStatus::Update(float) {}
int RoleStatus::OnDecHp(int hp, bool) { return hp; }
void RoleStatus::BreakStatus(eStatusRemoveType, float) {}
void RoleStatus::RemoveStatusById(uint) {}
void RoleStatus::ClearAllBadStatus() {}
void RoleStatus::ClearAllGoodStatus() {}
void RoleStatus::ClearAllRaceStatus() {}
void RoleStatus::ClearAllStatus() {}
Ref<Status> RoleStatus::GetStatusByType(eStatusType) const { return {}; }
Ref<Status> RoleStatus::GetStatusById(uint) const { return {}; }
Ref<Status> RoleStatus::GetStatusByIdx(uint) const { return {}; }
bool RoleStatus::HasStatus(eStatusType) const { return false; }
uint RoleStatus::GetStatusGainCount(uint) const { return 0; }
uint RoleStatus::GetStatusLostCount(uint) const { return 0; }

}
