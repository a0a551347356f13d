#pragma once
// Whatever of a hero has a level, and what its next one costs. Windows, red points and the practice server ask the same.
#include "Account.h"

namespace game {

struct Step {
    enum Kind { None, Raise, Break } kind = None;  // None: this is the last
    uint idItem = 0, amount = 0, coins = 0;
    uint needs = 0;                                // hero level, stars, step or title that is still missing
};

}
