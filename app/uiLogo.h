#pragma once
// The start-up splash: a logo that flickers for two seconds.
#include "Event.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiLogo : public Component {
public:
    static inline Event<> onShown;  // once: the data package may be opened
    void StartFadeOut();

private:
    void OnCreate() override;
    void LogoLightEffect();
    void DestoryWhenFadeOutFinish() { Object()->Destroy(); }

    Ref<Image> _arrLogo[2] = {Bind("logo"), Bind("logo (lit)")};  // one of them is shown
    Ref<Image> _imgLogoCompanyName = Bind("company");
    unsigned _uLogoLightTime = 0;
};

}
