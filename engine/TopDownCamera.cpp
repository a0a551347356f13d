/*
 * Holds a camera above and behind a target and shakes it. TopDownCamera::OnStart puts the camera
 * under a new rig object; CameraParent moves that rig after the target, while the camera keeps its
 * height and depth relative to the rig and looks at it. ShakeCameOnYAxis varies yTargetOffset and
 * ShakeScreen lets ScreenShake make random offsets; both reach the picture through
 * CameraParent::Wanted. Shaking the screen and turning go through controller, so they need OnStart
 * to have run.
 */
#include "TopDownCamera.h"
#include "blank.h"
#include "describe.h"
#include "engine.h"
#include "scene.h"
#include "widgets.h"

namespace engine {

void TopDownCamera::Describe(Class& c) {
    c.Field("target", &TopDownCamera::target).Field("height", &TopDownCamera::height).Field("depth", &TopDownCamera::depth);
    c.Field("yTargetOffset", &TopDownCamera::yTargetOffset)
        .Field("fFOV", &TopDownCamera::fFOV)
        .Field("yRotOffset", &TopDownCamera::yRotOffset)
        .Field("intensity", &TopDownCamera::intensity);
    c.Field("enableUserRotation", &TopDownCamera::enableUserRotation).Field("rotationSpeed", &TopDownCamera::rotationSpeed);
    c.Field("hideCursorOnRotate", &TopDownCamera::hideCursorOnRotate).Field("zoomEnabled", &TopDownCamera::zoomEnabled);
    c.Field("zoomMin", &TopDownCamera::zoomMin).Field("zoomMax", &TopDownCamera::zoomMax).Field("zoomSpeed", &TopDownCamera::zoomSpeed);
    c.Field("panningEnabled", &TopDownCamera::panningEnabled).Field("panSpeed", &TopDownCamera::panSpeed);
    c.Field("hideCursorOnPan", &TopDownCamera::hideCursorOnPan).Field("fadeOutObstructions", &TopDownCamera::fadeOutObstructions);
    c.Field("fadeSpeed", &TopDownCamera::fadeSpeed).Field("targetFadeAlpha", &TopDownCamera::targetFadeAlpha);
}

void TopDownCamera::OnStart() {
    // The camera's parent is read before the camera moves, so the rig takes over its place in the
    // tree.
    const Ref<SceneObject> rig = SceneObject::Create("CameraParent", Object()->Parent());
    Object()->SetParent(rig);
    rig->SetLocalAngles({0, yRotOffset, 0});
    controller = rig->Add<CameraParent>();
    controller->target = target;
    controller->cam = this;
}

void TopDownCamera::OnLateFrame() {
    if (Input::Released("P")) ShakeScreen(intensity);
    if (_shakeInteval < _shakeDuration) {
        _shakeInteval += Clock::Delta();
        const float t = _shakeInteval / _shakeDuration;
        // With strength 4 the offset starts about 1 above the original, sinks to it at half time
        // and climbs back to about 1; from t = 1 on it is exactly the original. A duration of 0
        // never gets here, so t has no division by zero.
        yTargetOffset = _originalOffSetY + (t < 1 ? (t - .5f) * (t - .5f) * _shakeStrength : 0);
    }
    Object()->SetLocalPosition({0, height, -depth});
    Object()->LookAt(GetControler()->Position());
    // 0 leaves the camera its own field of view.
    if (fFOV != 0) Get<Camera>()->SetFieldOfView(fFOV);
}

void TopDownCamera::ShakeCameOnYAxis(float strength, float duration) {
    // The motion ends at the offset found at the time of this call.
    _originalOffSetY = yTargetOffset;
    _shakeStrength = strength;
    _shakeDuration = duration;
    _shakeInteval = 0;
}

void TopDownCamera::ShakeScreen(float fIntensity) {
    // The value stays in the field, so the P key repeats the last intensity.
    intensity = fIntensity;
    controller->Get<ScreenShake>()->screenShake = true;
}
bool TopDownCamera::isShaking() const { return controller->Get<ScreenShake>()->isShaking(); }
// Turning the rig carries the camera around the target. It replaces the angle set from yRotOffset.
void TopDownCamera::SetRotation(float fYRot) { GetControler()->SetAngles({0, fYRot, 0}); }
Ref<SceneObject> TopDownCamera::GetControler() const { return controller->Object(); }

Point CameraParent::Wanted() const { return target->Position() + Up * cam->yTargetOffset + Get<ScreenShake>()->Offset(); }

void CameraParent::OnStart() {
    if (target) Object()->SetPosition(Wanted());
    Object()->Add<ScreenShake>()->cam = cam;
}

void CameraParent::OnLateFrame() {
    constexpr float SmoothFrames = .3f;  // it all but snaps to its place in every frame
    // Without a target, or with trackPlayer off, the rig stays where it is and neither kind of
    // shake shows.
    if (target && trackPlayer)
        Object()->SetPosition(SmoothFollow(Object()->Position(), Wanted(), velocity, SmoothFrames * Clock::Delta(), Clock::Delta()));
}

void ScreenShake::Shake() { shakeIntensity = cam->intensity; }

void ScreenShake::OnFrame() {
    if (screenShake) Shake();
    // Cleared at once, so one request starts one shake.
    screenShake = false;
    offset = isShaking() ? Random::Looks().InSphere() * shakeIntensity : Point{};
    // Fades by frame, not by time: from .5 the next scales are .4 and .3, and a higher frame rate
    // ends it sooner. It keeps falling below 0 when idle, which is why Shake assigns instead of
    // adding.
    shakeIntensity -= .1f;
}

class ExampleScript : public Component {  // sliders that set a camera's place
public:
    static void Describe(Class& c) {
        c.Field("heightSlider", &ExampleScript::heightSlider).Field("depthSlider", &ExampleScript::depthSlider);
        c.Field("fovSlider", &ExampleScript::fovSlider).Field("cam", &ExampleScript::cam);
    }

private:
    void OnFrame() override {
        if (!cam) return;
        cam->height = heightSlider->Value(), cam->depth = depthSlider->Value();
        // This slider is optional, unlike the other two. At 0 it changes nothing in the picture,
        // since the camera skips a field of view of 0.
        if (fovSlider) cam->fFOV = fovSlider->Value();
    }
    Ref<Slider> heightSlider, depthSlider, fovSlider;
    Ref<TopDownCamera> cam;
};

class ObstructionScript : public Component {  // marks what could hide the target; nothing fades
public:
    static void Describe(Class&) {}
};

static Registered<TopDownCamera, CameraParent, ScreenShake, ExampleScript, ObstructionScript> registered;
template TopDownCamera* Blank<TopDownCamera>();
template CameraParent* Blank<CameraParent>();
template ScreenShake* Blank<ScreenShake>();

}
