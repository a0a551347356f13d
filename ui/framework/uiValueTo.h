#pragma once
// A number that rolls to its new value.
#include "languageSwitch.h"

namespace game {

class uiValueTo : public Component {
public:
    void ValueTo(std::string pre, int nFrom, int nTo, float fT);  // within so many seconds, behind a text
    void FormatValueTo(std::string format, int nFrom, int nTo, float fT);
    void ToValue(int nTo, float fT);  // on from its last goal, while it rolls
    void SetValue(int nVal);          // at once

private:
    void SetText(int nValue);
    void UpdateValue();
    void OnLoad() override;
    Ref<Label> _txt = Get<Label>();
    Ref<languageSwitch> _lanswitch = Get<languageSwitch>();
    std::string _pre, _format;
    int _nFrom = 0, _nTo = 0;
    float _fTime = 0, _fDelay = 0;
};

}
