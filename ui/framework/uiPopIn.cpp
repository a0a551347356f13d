// Lets a window appear: it grows a little and fades in.
#include "engine/tween.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiPopIn : public Component {
    void OnEnable() override {
        Object()->SetLocalScale(.92f);
        Object()->SetAlpha(0);
        Tween::Scale(Object(), 1, .22f).Ease(Ease::OutBack);
        Tween::Fade(Object(), 1, .15f);
    }
};

static Registered<uiPopIn> registered;

}
