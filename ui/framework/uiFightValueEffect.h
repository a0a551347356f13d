#pragma once
// A text that appears after a while, pulses, rises and vanishes for good.
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiFightValueEffect : public Component {
public:
    void SetDelayVisible(float fSec) { _fDelayVisibleSec = fSec; }

private:
    float _fDelayVisibleSec = 0;
};

}
