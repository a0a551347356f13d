#pragma once
// A button that is held down clicks again and again, faster and faster.
#include "engine/widgets.h"

namespace game {

using namespace engine;

class KeepClickBtn : public Component {
public:
    static void Describe(Class&);

private:
    void OnLoad() override;
    void OnDisable() override { isAddUp = true; }
    void OnFrame() override;

    float _fSpeedLoop = 8, fAddUpTime = 0, fHoldTotalTime = 0;
    bool isAddUp = true;  // released
};

}
