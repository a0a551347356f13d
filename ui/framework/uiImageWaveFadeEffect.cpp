// A picture that grows and fades again and again, as a wave does.
#include "engine/describe.h"
#include "engine/tween.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiImageWaveFadeEffect : public Component {
public:
    static void Describe(Class& c) { c.Field("scaleMax", &uiImageWaveFadeEffect::_fScaleMax); }

private:
    // Both loops last .75 + .5 = 1.25 s; they must stay equal, or size and fade would drift apart.
    // The material is the picture's own, so that fading it leaves other pictures alone.
    void OnStart() override {
        Sequence(this).Add(Tween::Scale(Object(), _fScaleMax, .75f)).Wait(.5f).Loop(Loop::Restart);
        const Ref<Material> own = Get<Image>()->OwnMaterial({1, 1, 1, .75f});
        Sequence(this).Add(Tween::Fade(own, 0, .75f)).Wait(.5f).Loop(Loop::Restart);
    }
    float _fScaleMax = 1.5f;
};

static Registered<uiImageWaveFadeEffect> registered;

}
