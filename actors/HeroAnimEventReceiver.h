#pragma once
// On the body of a hero: what its clips call reaches his controller through it.
#include "engine/scene.h"

namespace game {

using namespace engine;

class HeroAnimEventReceiver : public Component {
public:
    static void Describe(Class& c);

private:
    Ref<Template> headOld;
    Ref<Template> headYong;
};

}
