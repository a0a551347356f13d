/*
 * Works out from the time since PlaAnim which child is seen, and hides itself once the last
 * picture has stood for the given delay.
 */
#include "uiPicAnim.h"
#include "app/Number.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include <algorithm>

namespace game {

static Registered<uiPicAnim> registered;

void uiPicAnim::Describe(Class& c) {
    c.Field("intervalTime", &uiPicAnim::_fIntervalTime).Field("hideOnFinish", &uiPicAnim::_bHideOnFinish);
}

void uiPicAnim::PlaAnim(float fHideDelayTime) {
    _fHideDealyTime = fHideDelayTime;
    _fHidePassTime = _fElapseTime = 0;
    SetActive(true);
}

void uiPicAnim::OnFrame() {
    if (_arrCtrl.empty() || _fIntervalTime <= 0) return;
    _fElapseTime += Clock::Delta();
    const int count = int(_arrCtrl.size()), passed = Whole(_fElapseTime / _fIntervalTime);
    // With 3 pictures and passed = 4, going round shows 4 % 3 = 1; otherwise picture 2 stays and
    // the delay for hiding is counted.
    const int shown = _bHideOnFinish ? std::min(passed, count - 1) : passed % count;
    for (int i = 0; i < count; ++i) _arrCtrl[i]->SetActive(i == shown);
    if (!_bHideOnFinish || passed < count) return;
    _fHidePassTime += Clock::Delta();
    if (_fHidePassTime >= _fHideDealyTime) SetActive(false);
}

}
