#pragma once
// A button that is held down clicks again and again, faster and faster, as long as it says the same.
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
    std::string Says() const { return Find<Label>("text")->Text(); }

    float _fSpeedLoop = 8, fAddUpTime = 0, fHoldTotalTime = 0;
    bool isAddUp = true;  // released
    std::string _pressed;  // what it said then
};

}
