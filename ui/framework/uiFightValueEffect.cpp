/*
 * Keeps a text hidden for a set delay, then swings the object's scale between two sizes while it
 * drifts, fades in and out, and at last destroys the object. OnStart and OnFrame both run the
 * countdown in StartContinue; when it ends the first tween begins, and OnTweenFinished chains the
 * next until the counted legs are used up and _bDestory is set. From then on OnFrame counts
 * _fDelayDestorySec down to the removal.
 */
#include "uiFightValueEffect.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include <algorithm>

namespace game {

static Registered<uiFightValueEffect> registered;

void uiFightValueEffect::Describe(Class& c) {
    c.Field("start", &uiFightValueEffect::_fStartVal)
        .Field("target", &uiFightValueEffect::_fTargetVal)
        .Field("duration", &uiFightValueEffect::_fDuration);
    c.Field("ease", &uiFightValueEffect::_tweenEasing,
        {"Linear", "OutQuad", "OutCubic", "InQuint", "OutQuint", "InOutSine", "OutBack", "InOutBack"});
    c.Field("times", &uiFightValueEffect::_uTimesFinishDestory).Field("delayDestroy", &uiFightValueEffect::_fDelayDestorySec);
    c.Field("fade", &uiFightValueEffect::_fAlphaOutInDuration).Field("forward", &uiFightValueEffect::_vecForward);
}

void uiFightValueEffect::StartContinue() {
    _fDelayVisibleSec = std::max(_fDelayVisibleSec - Clock::Delta(), 0.f);
    if (_fDelayVisibleSec > 0) return;
    _uDestoryLeaveTimes = _uTimesFinishDestory;
    StartAlphaTween(_fTargetVal);
}

void uiFightValueEffect::OnFrame() {
    if (_fDelayVisibleSec > 0) {
        ShowAlpha(0);
        return StartContinue();
    }
    _fElapseTime += Clock::Delta();
    const Point at = Object()->AnchoredPosition(), way = _vecForward * Clock::Delta();
    Object()->SetAnchoredPosition({at.x - way.x, at.y - way.y});

    // With 4 legs of .25 s and a delay of .2 s the fade out begins after 1 s; with 0 legs there is
    // no end, so the text stays opaque.
    const float left = _fDelayDestorySec + _fDuration * float(_uTimesFinishDestory) - _fElapseTime;
    if (_fElapseTime < _fAlphaOutInDuration) ShowAlpha(_fElapseTime / _fAlphaOutInDuration);
    else ShowAlpha(_uTimesFinishDestory && left < _fAlphaOutInDuration ? Fraction(left / _fAlphaOutInDuration) : 1);

    if (!_bDestory) return;
    _fDelayDestorySec -= Clock::Delta();
    if (_fDelayDestorySec <= 0) Object()->Destroy();
}

void uiFightValueEffect::ShowAlpha(float alpha) {
    const auto show = [alpha](Ref<Graphic> graphic) {
        Color color = graphic->Color();
        color.a = alpha;
        graphic->SetColor(color);
    };
    show(_txt);
    if (_txt) show(_img);
}

void uiFightValueEffect::StartAlphaTween(float targetVal) {
    const auto setScale = [this](float scale) { Object()->SetLocalScale(scale); };
    // A leg starts from the scale the object has now, so the first one does not jump to
    // _fStartVal.
    Tween::Number(this, Object()->LocalScale().x, targetVal, _fDuration, setScale).Ease(_tweenEasing).Then([this] { OnTweenFinished(); });
}

void uiFightValueEffect::OnTweenFinished() {
    // A count of 0 skips the decrement, so it pulses on without end.
    if (_uDestoryLeaveTimes && !--_uDestoryLeaveTimes) _bDestory = true;
    else StartAlphaTween(Object()->LocalScale().x == _fTargetVal ? _fStartVal : _fTargetVal);
}

}
