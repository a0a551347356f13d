/*
 * Flies the login scene's own camera to a place with one-second tweens, and switches the game's
 * main camera on or off around it.
 */
#include "LoginScene.h"
#include "app/GameApplication.h"
#include "engine/TopDownCamera.h"

namespace game {

Ref<SceneObject> LoginScene::Camera() { return Scenes::Named("login")->Child(0)->Find("Camera"); }

void LoginScene::Fly(Point to, Point angles) {
    Camera()->SetActive(true);
    Tween::Turn(Camera(), angles, 1);
    Tween::MoveLocal(Camera(), to, 1);
}

void LoginScene::ShowGameCamera(bool on) {
    const Ref<SceneObject> camera = GameApplication::IsCreate() ? GameApplication::Instance()->GetMainCamera() : nullptr;
    camera->SetActive(on);
    // Only a parent with a CameraParent is the rig; another one keeps its state.
    if (camera->Parent()->Get<CameraParent>()) camera->Parent()->SetActive(on);
}

}
