#include "uiLogo.h"
#include "engine/device.h"
#include "engine/tween.h"

namespace game {

static Registered<uiLogo> registered;

void uiLogo::OnCreate() {
    _imgLogoCompanyName->SetActive(Application::SystemLanguage().starts_with("Chinese"));
    Every(.5f, .1f, &uiLogo::LogoLightEffect);
}

void uiLogo::LogoLightEffect() {
    constexpr unsigned lit = 1 << 1 | 1 << 3 | 1 << 4 | 1 << 7 | 1 << 13 | 1 << 14;  // ticks
    const bool isLit = _uLogoLightTime < 32 && (lit >> _uLogoLightTime & 1);
    _arrLogo[0]->SetActive(!isLit);
    _arrLogo[1]->SetActive(isLit);
    if (_uLogoLightTime++ == 15) onShown();
}

void uiLogo::StartFadeOut() {
    Tween::Fade(Object(), 0, .5f);  // with its backdrop, so that the loading screen appears behind it
    After(.5f, &uiLogo::DestoryWhenFadeOutFinish);
}

}
