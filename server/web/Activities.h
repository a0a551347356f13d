#pragma once
// What the operator runs beside the game: adverts, gift codes, invitations, the expedition team.
#include "PracticeWeb.h"

namespace game {

void ServeActivities(PracticeWeb& web, Accounts& accounts);
uint GetFlagsOf(const Accounts::Account& account, uint idHero);  // bits of eMyRoleMask for what the hero has done there

}
