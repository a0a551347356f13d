#pragma once
// After-images behind a hero who dashes.
#include "engine/scene.h"

namespace game {

using namespace engine;

class Ghost : public Component {
public:
    static void Describe(Class& c);
};

}
