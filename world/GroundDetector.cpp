// Leaves a mark wherever its object touches the ground.
#include "app/SceneSingleton.h"
#include "engine/assets.h"
#include "engine/describe.h"
#include "engine/physics.h"

namespace game {

class GroundDetector : public Component {
public:
    static void Describe(Class& c) {
        c.Field("collisionDistance", &GroundDetector::collisionDistance).Field("goDecal", &GroundDetector::goDecal);
    }

private:
    void OnFixedStep() override {
        if (const auto ground = Physics::Ray(Object()->Position(), Object()->Up() * -1, collisionDistance))
            goDecal->Instantiate(ground->point);
    }
    float collisionDistance = .5f;
    Ref<Template> goDecal;  // has to end by itself
};

static Registered<GroundDetector> registered;

}
