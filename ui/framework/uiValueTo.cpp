/*
 * Rolls a label from one number to another over a given time. ValueTo starts a repeated
 * UpdateValue, which adds up the time passed and cancels itself at the goal.
 */
#include "uiValueTo.h"
#include "app/Number.h"
#include "engine/engine.h"

namespace game {

static Registered<uiValueTo> registered;

void uiValueTo::OnLoad() {
    if (!_lanswitch) _pre = _txt->Text();
}

void uiValueTo::ValueTo(std::string pre, int nFrom, int nTo, float fT) {
    _pre = std::move(pre);
    _nFrom = nFrom, _nTo = nTo;
    _fTime = fT, _fDelay = 0;
    SetText(nFrom);
    Cancel(&uiValueTo::UpdateValue);
    // The cancel before it keeps a restarted roll from ticking twice.
    Every(0, 0, &uiValueTo::UpdateValue);
}
void uiValueTo::FormatValueTo(std::string format, int nFrom, int nTo, float fT) {
    _format = std::move(format);
    ValueTo("", nFrom, nTo, fT);
}

void uiValueTo::ToValue(int nTo, float fT) {
    // The old goal becomes the start. No timer is started here, so it relies on one still ticking.
    _nFrom = std::exchange(_nTo, nTo);
    _fTime = fT, _fDelay = 0;
    SetText(_nFrom);
}
void uiValueTo::SetValue(int nVal) {
    _nFrom = _nTo = nVal;
    _fTime = _fDelay = 0;
    SetText(nVal);
}

void uiValueTo::UpdateValue() {
    _fDelay += Clock::Delta();
    const bool isRolling = _fTime > _fDelay;
    if (!isRolling) Cancel(&uiValueTo::UpdateValue);
    // From 100 to 200 in 2 seconds, half a second gives 125. A time of 0 never reaches the
    // division.
    SetText(isRolling ? _nFrom + Whole(double(_fDelay / _fTime) * (double(_nTo) - _nFrom)) : _nTo);
}

void uiValueTo::SetText(int nValue) {
    if (!_format.empty()) _txt->SetText(Format(_format, {nValue}));
    else if (_pre.empty() && _lanswitch) _lanswitch->FormatFill(nValue);
    else _txt->SetText(_pre + std::to_string(nValue));
}

}
