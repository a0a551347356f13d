#pragma once
// A camera that looks down on what it follows, from a fixed height and depth.
#include "object.h"

namespace engine {

class CameraParent;

class TopDownCamera : public Component {  // on the camera, which its first frame puts into a rig of its own
public:
    using Own = TopDownCamera;
    static void Describe(Class&);
    Ref<SceneObject> target;
    float height = 0, depth = 0;  // above and behind the rig
    float yTargetOffset = 0;      // the rig stands so far above the target
    float fFOV = 0;               // 0: the camera's own
    float yRotOffset = 0;         // the rig's turn at the start
    float intensity = 5;          // of the random shake
    // Templates may say how a mouse would move it, and what would fade before it: neither is done.
    bool enableUserRotation = true, hideCursorOnRotate = true, zoomEnabled = true, panningEnabled = true, hideCursorOnPan = true;
    float rotationSpeed = 5, zoomMin = 3, zoomMax = 10, zoomSpeed = 1, panSpeed = 15;
    bool fadeOutObstructions = true;
    float fadeSpeed = 3, targetFadeAlpha = .1f;

    void ShakeCameOnYAxis(float strength, float duration);  // up, back at half time, up again
    void ShakeScreen(float fIntensity);                     // at random, less and less
    bool isShaking() const;
    void SetRotation(float fYRot);
    Ref<SceneObject> GetControler() const;
    Ref<CameraParent> camCtrl() const { return controller; }

private:
    void OnStart() override;
    void OnLateFrame() override;
    Ref<CameraParent> controller;
    float _shakeInteval = 0, _shakeDuration = 0, _shakeStrength = 0, _originalOffSetY = 0;
};

class CameraParent : public Component {  // the rig
public:
    using Own = CameraParent;
    Ref<SceneObject> target;
    Ref<TopDownCamera> cam;
    bool trackPlayer = true;  // off: it stays where it is

private:
    Point Wanted() const;
    void OnStart() override;
    void OnLateFrame() override;
    Point velocity;
};

class ScreenShake : public Component {  // on the rig
public:
    using Own = ScreenShake;
    Ref<TopDownCamera> cam;
    bool screenShake = false;  // shakes from the next frame on
    bool isShaking() const { return shakeIntensity > 0; }
    void Shake();
    Point Offset() const { return offset; }  // of the rig from the place where it would be

private:
    void OnFrame() override;
    Point offset;
    float shakeIntensity = 0;
};

}
