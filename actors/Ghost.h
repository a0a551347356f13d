#pragma once
// After-images behind a hero who dashes.
#include "engine/scene.h"

namespace game {

using namespace engine;

class Ghost : public Component {
public:
    static void Describe(Class& c);
    void ShowGhost(bool show);

private:
    void AddImage();
    float interval = .1f, lifeCycle = .5f;
    Ref<Material> look;  // one for all: to fade they would need one each
    bool _isGhostUpdating = false;
};

}
