#pragma once
// For what is looked at again and again while it is seen, but not in each frame.
#include "engine/engine.h"
#include <cmath>

namespace game {

inline bool Each(double seconds) {  // true in one frame of so many seconds, the same for all who ask
    const double now = engine::Clock::Time();
    return std::floor(now / seconds) != std::floor((now - engine::Clock::Delta()) / seconds);
}

}
