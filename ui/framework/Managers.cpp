/*
 * Looks the hero up afresh on each call; nothing is cached here.
 */
#include "Managers.h"
#include "Hero.h"
#include "net/ServerClock.h"

namespace game {

Shared<_stPlayerData> Me() { return Hero() ? Hero()->GetPlayerData() : nullptr; }
Account& Mine() { return *Hero(); }
uint Now() { return ServerClock::Instance().GetServerTime(); }

}
