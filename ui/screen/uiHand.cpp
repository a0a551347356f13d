// The hand of the guides: it taps.
#include "engine/tween.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiHand : public Component {
    void OnLoad() override {
        const Point at{64, -64};  // from the middle of what it points at
        Object()->SetAnchoredPosition(at + Point{24, -24});
        Sequence(this)
            .Add(Tween::MoveAnchored(Object(), at, .25f))
            .Add(Tween::MoveAnchored(Object(), at + Point{24, -24}, .35f))
            .Wait(.3f)
            .Loop(Loop::Restart);
        _light->SetLocalScale(.4f);
        Sequence(this).Wait(.25f).Add(Tween::Scale(_light, 1.2f, .45f)).With(Tween::Fade(_light, 0, .45f)).Wait(.2f).Loop(Loop::Restart);
    }
    Ref<SceneObject> _light = Bind("light");
};

static Registered<uiHand> registered;

}
