#pragma once
#include "eUIGameWndType.h"
#include <cstdint>

namespace game {

struct Way {  // to a page of a window, for menus and whatever else leads somewhere
    int lock = -1;  // eLockType; below 0: always open
    eUIGameWndType window = eUITypeMAX;
    int page = -1;
    uint32_t a = 0;
};

}
