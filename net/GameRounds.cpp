#include "GameRounds.h"

namespace game {

void GameRounds::OnMsgCallback_Round(const MSG_INFO_ROUND&) {}
void GameRounds::SetRoundGameInfo(std::shared_ptr<_stRoundInfo>, uint, uint, uint) {}
void GameRounds::EnterGameMap(bool) {}
void GameRounds::EnterMaplevel(uint) {}
std::shared_ptr<_stAreaInfo> GameRounds::GetCurrentRoundAreaInfo() const { return {}; }
void GameRounds::OnKillAreaMonster(uint) {}
void GameRounds::OnKillEnoughMonsters() {}
void GameRounds::FinishCurrentRoundIDX(bool) {}
void GameRounds::FinishCurrentRoundForLevelUp() {}
void GameRounds::RequestNewRound() {}
void GameRounds::ReadyForNextLevel(bool) {}
void GameRounds::SendReviveAction() {}
void GameRounds::CheckGameProgressWhenFirstEnterGame() {}
bool GameRounds::IsMoreRoundWaitingKill() const { return false; }
bool GameRounds::IsBossKilled() const { return false; }
uint GameRounds::GetGameRoundSpawnTime() const { return 0; }

}
