#pragma once
// The scene behind signing in and choosing a hero; it has a camera of its own.
#include "engine/tween.h"

namespace game {

using namespace engine;

class LoginScene {
public:
    static Ref<SceneObject> Camera();       // none while the scene isn't loaded
    static void Fly(Point to, Point angles);  // the camera, in a second
    static void ShowGameCamera(bool on);    // the main one, with its rig
};

}
