#pragma once
// The start-up splash: a logo that flickers for two seconds.
#include "Event.h"
#include "engine/device.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiLogo : public Component {
public:
    static inline Event<> onShown;  // once: the data package may be opened
    void StartFadeOut();
    void ShowDamage();  // there is no data package: the game can't begin
    static void Describe(Class& c) { c.Operation("OnClickLeave", &uiLogo::OnClickLeave); }

private:
    void OnCreate() override;
    void LogoLightEffect();
    void OnClickLeave() { Application::Quit(); }
    void DestoryWhenFadeOutFinish() { Object()->Destroy(); }

    Ref<Image> _arrLogo[2] = {Bind("logo"), Bind("logo (lit)")};  // one of them is shown
    Ref<Image> _imgLogoCompanyName = Bind("company");
    unsigned _uLogoLightTime = 0;
};

}
