#pragma once
// Which of the day's offers run for the hero.
namespace game {

bool IsNewServer();         // or a new player, as the operator counts
bool IsPetActivityNow();
bool IsSupplyLeft();
bool IsOnlineRewardLeft();  // of today

}
