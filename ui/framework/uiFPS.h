#pragma once
// Measures and shows how many frames a second the device draws. It is off at first.
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiFPS : public Component {
public:
    void SetEnable(bool bEnable);
    void StartFPSTest() { _uLowFPSTime = _uTotalFPSTimes = 0; }
    float GetLowFPSRate() const;  // the part of slow samples; 0 while there are few

private:
    void OnLoad() override { SetEnable(false); }
    void OnFrame() override;
    float updateInterval = .5f, frames = 0;
    double timeleft = 0;  // when this sample began
    unsigned _uLowFPSTime = 0, _uTotalFPSTimes = 0;
    Ref<Label> _uiText = Get<Label>();
};

}
