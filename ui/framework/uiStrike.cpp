// Falls onto its place when it appears, and lights up there.
#include "engine/describe.h"
#include "engine/tween.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

// After the delay it fades in while it shrinks from 1.6 to its own size; the end of the shrinking
// sets off Flash.
class uiStrike : public Component {
public:
    static void Describe(Class& c) { c.Field("delay", &uiStrike::_fDelay); }

private:
    void OnEnable() override {
        Object()->SetLocalScale(1.6f);
        Object()->SetAlpha(0);
        Tween::Fade(Object(), 1, .1f).Delay(_fDelay);
        Tween::Scale(Object(), 1, .25f).Ease(Ease::OutQuad).Delay(_fDelay).Then([this] { Flash(); });
        _imgFlash->SetActive(false);
    }
    void Flash() {
        _imgFlash->SetActive(true);
        // The last flash faded to nothing, so the colour is set anew; otherwise a second one would
        // stay unseen.
        _imgFlash->SetColor(White);
        Tween::Fade(Ref<Graphic>(_imgFlash), 0, .3f);
    }
    float _fDelay = 0;
    Ref<Image> _imgFlash = Find("flash");
};

static Registered<uiStrike> registered;

}
