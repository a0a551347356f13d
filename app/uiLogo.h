#pragma once
// The start-up splash: a logo that flickers for two seconds.
#include "Event.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiLogo : public Component {
public:
    static inline Event<> onShown;  // once: the data package may be opened
    void OnCreate() override;
    void LogoLightEffect();
    void StartFadeOut();
    void DestoryWhenFadeOutFinish();

private:
    Ref<Image> _arrLogo[2];  // dark and lit, one of them shown
    Ref<Image> _imgLogoCompanyName;
    unsigned _uLogoLightTime = 0;
};

}
