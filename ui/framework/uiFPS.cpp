/*
 * Counts frames over half a second or a little more, shows the rate and keeps a tally of slow
 * samples.
 */
#include "uiFPS.h"
#include "app/Format.h"
#include "engine/engine.h"

namespace game {

static Registered<uiFPS> registered;

void uiFPS::SetEnable(bool bEnable) {
    // Enabling it twice doesn't disturb a running sample.
    if (bEnable && !IsEnabled()) frames = 0, timeleft = Clock::RealTime();
    SetEnabled(bEnable);
    _uiText->SetText("");
}

void uiFPS::OnFrame() {
    ++frames;
    const double now = Clock::RealTime();
    if (now < timeleft + updateInterval) return;
    // 15 frames in 0.5 seconds give 30; a rate of 20 or less counts as slow.
    const double rate = frames / (now - timeleft);
    _uLowFPSTime += rate <= 20;
    ++_uTotalFPSTimes;
    _uiText->SetText(Format("{0:F2}", {rate}));
    frames = 0;
    timeleft = now;
}

float uiFPS::GetLowFPSRate() const { return _uTotalFPSTimes < 10 ? 0 : float(_uLowFPSTime) / float(_uTotalFPSTimes); }

}
