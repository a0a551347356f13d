#pragma once
// Which of the day's offers run for the hero.
namespace game {

bool IsNewServer();         // or a new player, as the operator counts
bool IsPetActivityNow();
// What comes on top of today's gift stands where that on top of the first ones did: while they wait, and when those are all taken.
bool IsDayPurchaseNext();
bool IsSupplyLeft();
bool IsOnlineRewardLeft();  // of today

}
