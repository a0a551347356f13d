#include "Skill.h"

namespace game {

bool Skill::Create(uint, uint) { return false; }
void Skill::SetRune(const ProfessionData&, Shared<_stSkill>) {}
float Skill::GetCoolTimePercent() { return 0; }
void Skill::ResetCoolTime() { _coolLeaveTimeSec = 0; }
void Skill::StartCoolDown() {}
void Skill::Update(float) {}
bool Skill::CheckSkillConditions() { return false; }
bool Skill::StartCast(bool) { return false; }
void Skill::SuspendSkill() {}
bool Skill::BreakSkill(eSkillBreakCondition, float) { return false; }
void Skill::CastSKillResult() {}
IGameManager::Targets Skill::GetTargets() { return {}; }
int Skill::GetInvincibleHitCount() const { return 0; }
bool Skill::ShowPlayerSkillEffect(float&) { return false; }
Row<const StatusData> Skill::GetRuneStatus(eStatusType) const { return {}; }

}
