#pragma once
// A text that appears after a while, pulses, drifts and vanishes for good.
#include "engine/tween.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiFightValueEffect : public Component {
public:
    static void Describe(Class&);
    void SetDelayVisible(float fSec) { _fDelayVisibleSec = fSec; }
    void SetMoveOffset(Point forward) { _vecForward = forward; }

private:
    void OnStart() override { StartContinue(); }
    void OnFrame() override;
    void StartContinue();
    void StartAlphaTween(float targetVal);
    void OnTweenFinished();
    void ShowAlpha(float alpha);

    // The sizes between which it pulses, and how long it takes from one to the other.
    float _fStartVal = 1, _fTargetVal = 1.15f, _fDuration = .25f;
    Ease _tweenEasing = Ease::OutQuad;
    int _uTimesFinishDestory = 4;                                  // so many times; 0: for ever
    float _fDelayVisibleSec = 0, _fDelayDestorySec = .2f, _fAlphaOutInDuration = .2f;
    Point _vecForward{0, -100, 0};                                 // away from here, units a second

    Ref<Label> _txt = Find("text");
    Ref<Image> _img = Find("icon");
    int _uDestoryLeaveTimes = 0;
    float _fElapseTime = 0;
    bool _bDestory = false;
};

}
