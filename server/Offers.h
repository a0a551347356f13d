#pragma once
// What is drawn anew for a hero from time to time.
#include "net/RoleRecords.h"

namespace game {

struct RouletteData;

uint DrawErrand();                                    // for a line of companions
struct Prize {
    uint idItem = 0, amount = 0;
    bool isBest = false;
};
Prize SpinWheel(const _stPlayerData& player, const RouletteData& wheel, uint number, uint now);  // number: of all his spins of it
std::array<uint, 9> DrawMysteryGoods(uint uMapLevel, uint uLevel);  // different ones

}
