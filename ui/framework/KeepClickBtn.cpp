/*
 * Adds up frame time while the button is down and clicks it each time the wait has passed.
 * Release, disabling or a changed text stops this until the next press.
 */
#include "KeepClickBtn.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include "guiManager.h"
#include <algorithm>

namespace game {

static Registered<KeepClickBtn> registered;

void KeepClickBtn::Describe(Class& c) { c.Field("speedLoop", &KeepClickBtn::_fSpeedLoop); }

void KeepClickBtn::OnLoad() {
    Get<Button>()->OnPress([this] { fAddUpTime = fHoldTotalTime = 0, isAddUp = false, _pressed = Says(); });
    Get<Button>()->OnRelease([this] { isAddUp = true; });
}

void KeepClickBtn::OnFrame() {
    if (isAddUp || (isAddUp = Says() != _pressed)) return;
    fAddUpTime += Clock::Delta();
    fHoldTotalTime += Clock::Delta();
    // At factor 8 the first click comes after about 0.67 s; from 1.1 s on the wait stays at 0.32
    // s.
    if (fAddUpTime <= std::max(.04f, .15f - fHoldTotalTime / 10) * _fSpeedLoop) return;
    fAddUpTime = 0;
    Get<Button>()->Click();
    isAddUp = isAddUp || guiManager::IsOpen(eDlgDiamondBuy);  // what it takes has run out
}

}
