// The buttons beside the path simulator: they steer the runner and draw the shapes of skills around him.
#include "LineRenderer.h"
#include "engine/describe.h"

namespace game {

class PathView : public Component {
public:
    static void Describe(Class& c) {
        c.Field("runner", &PathView::_runner).Field("shapes", &PathView::_shapes);
        c.Operation("OnClickCircle", &PathView::OnClickCircle)
            .Operation("OnClickFan", &PathView::OnClickFan)
            .Operation("OnClickRect", &PathView::OnClickRect);
        c.Operation("OnClickRun", &PathView::OnClickRun)
            .Operation("OnClickStop", &PathView::OnClickStop)
            .Operation("OnClickReturn", &PathView::OnClickReturn);
    }

private:
    // The buttons reach the runner by operation name, so each string must match one that a
    // component on it registers in Describe, as PlayerControllerSim does; the compiler cannot
    // check it.
    void OnClickRun() { _runner->Call("StartMove"); }
    void OnClickStop() { _runner->Call("StopMove"); }
    void OnClickReturn() { _runner->Call("OnClickReturn"); }
    void OnClickCircle() { Shape<LineRenderer_Circle>()->ShowCircle(Length, Length, 48); }
    void OnClickFan() { Shape<LineRenderer_Fan>()->ShowFan(90, Length, 24); }
    void OnClickRect() {
        // With Length 12 the rectangle starts at the runner, reaches 12 ahead of him and 3 to
        // either side, so it is 12 long and 6 wide. The corners go around it: far left, far right,
        // near right, near left.
        const Point at = _runner->Position(), forward = _runner->Forward() * Length, side = _runner->Right() * (Length / 4);
        Shape<LineRenderer_Rect>()->ShowRect(at + forward - side, at + forward + side, at + side, at - side);
    }
    template <class T> Ref<T> Shape() {
        // Needs at least one T below the shapes object; the first one found is used.
        const Ref<T> shape = _shapes->GetBelow<T>().at(0);
        shape->Object()->SetPosition(_runner->Position() + Up * .2f);
        return shape;
    }

    static constexpr float Length = 12;
    Ref<SceneObject> _runner, _shapes;
};
static Registered<PathView> registered;

}
