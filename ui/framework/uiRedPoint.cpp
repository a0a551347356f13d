// The red point on what waits for the player: it hops now and then.
#include "engine/engine.h"
#include "engine/tween.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiRedPoint : public Component {
    void OnEnable() override { Every(3, 3, &uiRedPoint::Hop); }
    void OnDisable() override { Cancel(&uiRedPoint::Hop); }
    void Hop() {
        const Point at = Object()->AnchoredPosition();
        Sequence(this)
            .Add(Tween::MoveAnchored(Object(), at + Point{0, 6}, .12f))
            .Add(Tween::MoveAnchored(Object(), at, .12f).Ease(Ease::Linear));
    }
};

static Registered<uiRedPoint> registered;

}
