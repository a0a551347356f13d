#pragma once
// Bosses of the level, met and personal ones all come onto the road.
#include "net/actions/Road.h"
#include <cstdint>

namespace game {

void FightOnRoad(eRoundType type, uint32_t idMonster, uint32_t action, uint32_t idRole);  // who asks has checked that he may

}
