#pragma once
// What is drawn anew for a hero from time to time.
#include "net/RoleRecords.h"

namespace game {

uint DrawErrand();                                    // for a line of companions
std::array<uint, 9> DrawMysteryGoods(uint uMapLevel);  // different ones

}
