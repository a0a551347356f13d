#include "uiLogo.h"

namespace game {

void uiLogo::OnCreate() { Every(.5f, .1f, &uiLogo::LogoLightEffect); }

void uiLogo::LogoLightEffect() {
    if (_uLogoLightTime++ == 15) onShown();
}

void uiLogo::StartFadeOut() { After(.5f, &uiLogo::DestoryWhenFadeOutFinish); }
void uiLogo::DestoryWhenFadeOutFinish() { Object()->Destroy(); }

static Registered<uiLogo> registered;

}
