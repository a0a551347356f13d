// A button that is held down clicks again and again, faster and faster.
#include "engine/describe.h"
#include "engine/engine.h"
#include "engine/widgets.h"
#include <algorithm>

namespace game {

using namespace engine;

class KeepClickBtn : public Component {
public:
    static void Describe(Class& c) { c.Field("speedLoop", &KeepClickBtn::_fSpeedLoop); }

private:
    void OnLoad() override {
        Get<Button>()->OnPress([this] { fAddUpTime = fHoldTotalTime = 0, isAddUp = false; });
        Get<Button>()->OnRelease([this] { isAddUp = true; });
    }
    void OnDisable() override { isAddUp = true; }
    void OnFrame() override {
        if (isAddUp) return;
        fAddUpTime += Clock::Delta();
        fHoldTotalTime += Clock::Delta();
        if (fAddUpTime <= std::max(.04f, .15f - fHoldTotalTime / 10) * _fSpeedLoop) return;
        fAddUpTime = 0;
        Get<Button>()->Click();
    }

    float _fSpeedLoop = 8, fAddUpTime = 0, fHoldTotalTime = 0;
    bool isAddUp = true;  // released
};

static Registered<KeepClickBtn> registered;

}
