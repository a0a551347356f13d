#include "GameKernel.h"

namespace game {

GameKernel::GameKernel() = default;
GameKernel::~GameKernel() = default;
void GameKernel::Process() {}
void GameKernel::OnReconnectBegin() {}
void GameKernel::SetHeroState(std::unique_ptr<IHeroState> hero) { _hero = std::move(hero); }
bool GameKernel::HasHero() const { return _hero && _hero->HasHero(); }
void GameKernel::OnMsgCallback(uint, MSG_INFO&) {}
std::shared_ptr<_stRoleSynch> GameKernel::GetRoleInfoInRoleListByIDX(int) const { return {}; }
std::shared_ptr<_stRoleSynch> GameKernel::GetRoleInfo(uint) const { return {}; }
void GameKernel::AddRoleListInfo(std::shared_ptr<_stRoleSynch> role) {
    if (role) _listRoleInfo.push_back(std::move(role));
}
uint GameKernel::GetPlayerDays() const { return 0; }
uint GameKernel::GetServerActivityLeaveTime() const { return 0; }
uint GameKernel::GetServerUpdateForceExitLeaveSeconds() const { return 0; }

}
