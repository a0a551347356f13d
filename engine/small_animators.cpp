#include "small_animators.h"
#include "blank.h"
#include "describe.h"
#include "engine.h"
#include "scene.h"
#include "tween.h"
#include <cmath>

namespace engine {

class DAX_Rotator : public Component {
public:
    static void Describe(Class& c) { c.Field("AngularSpeed", &DAX_Rotator::AngularSpeed); }

private:
    void OnFrame() override { Object()->Turn(Forward, AngularSpeed * Clock::Delta()); }
    float AngularSpeed = 360;
};

class DAX_Rotator_XYZ : public Component {
public:
    static void Describe(Class& c) {
        c.Field("XAngularSpeed", &DAX_Rotator_XYZ::XAngularSpeed).Field("XRotation", &DAX_Rotator_XYZ::XRotation);
        c.Field("YAngularSpeed", &DAX_Rotator_XYZ::YAngularSpeed).Field("YRotation", &DAX_Rotator_XYZ::YRotation);
        c.Field("ZAngularSpeed", &DAX_Rotator_XYZ::ZAngularSpeed).Field("ZRotation", &DAX_Rotator_XYZ::ZRotation);
    }

private:
    void OnFrame() override {
        const Point speed{XRotation ? XAngularSpeed : 0, YRotation ? YAngularSpeed : 0, ZRotation ? ZAngularSpeed : 0};
        Object()->SetLocalRotation(Object()->LocalRotation() * Rotation::Euler(speed * Clock::Delta()));
    }
    float XAngularSpeed = 360, YAngularSpeed = 360, ZAngularSpeed = 360;
    bool XRotation = false, YRotation = false, ZRotation = true;
};

class TranslateMoveEx : public Component {  // so far a frame, however long that is
public:
    static void Describe(Class& c) {
        c.Field("m_power", &TranslateMoveEx::m_power).Field("m_reduceTime", &TranslateMoveEx::m_reduceTime);
        c.Field("m_fowardMove", &TranslateMoveEx::m_fowardMove).Field("m_rightMove", &TranslateMoveEx::m_rightMove);
        c.Field("m_upMove", &TranslateMoveEx::m_upMove);
    }

private:
    void OnFrame() override {
        const Ref<SceneObject> object = Object();  // its directions, taken in its own frame once more
        if (m_fowardMove) object->MoveBy(object->Forward() * m_power);
        if (m_rightMove) object->MoveBy(object->Right() * m_power);
        if (m_upMove) object->MoveBy(object->Up() * m_power);
        if (m_reduceTime != 0) m_power = Fraction(m_power - Clock::Delta() / m_reduceTime);
    }
    float m_power = 0, m_reduceTime = 0;
    bool m_fowardMove = false, m_rightMove = false, m_upMove = false;
};

class RotateObject : public Component {
public:
    static void Describe(Class& c) {
        c.Field("RotateOffset", &RotateObject::RotateOffset)
            .Field("RotateMulti", &RotateObject::RotateMulti)
            .Field("m_delay", &RotateObject::m_delay);
    }

private:
    void OnCreate() override { m_Time = Clock::Time(); }
    void OnFrame() override {
        if (Clock::Time() < m_Time + m_delay) return;
        RotateMulti = Lerp(RotateMulti, RotateOffset, Clock::Delta());
        Object()->SetLocalRotation(Object()->LocalRotation() * Rotation::Euler(RotateMulti));  // a turn a frame
    }
    Point RotateOffset, RotateMulti;
    float m_delay = 0;
    double m_Time = 0;
};

class uiAutoRotation : public Component {
public:
    static void Describe(Class& c) { c.Field("f360NeedSec", &uiAutoRotation::f360NeedSec); }

private:
    void OnFrame() override {
        if (f360NeedSec > 0) Object()->SetLocalAngles({0, 0, float(-360 * std::fmod(Clock::Time(), f360NeedSec) / f360NeedSec)});
    }
    float f360NeedSec = 2;
};

class EffectImageRoate : public Component {
public:
    static void Describe(Class& c) { c.Field("_fTime360", &EffectImageRoate::_fTime360); }

private:
    void OnStart() override { Tween::TurnBy(Object(), {0, 0, 360000}, _fTime360 * 1000).Loop(Loop::Restart); }
    float _fTime360 = 3;
};

class EffectImageScaleLoop : public Component {
public:
    static void Describe(Class& c) {
        c.Field("_fMinS", &EffectImageScaleLoop::_fMinS).Field("_fTimeLoop", &EffectImageScaleLoop::_fTimeLoop);
    }

private:
    void OnStart() override { Tween::Scale(Object(), _fMinS, _fTimeLoop).Loop(Loop::BackAndForth); }
    float _fMinS = .9f, _fTimeLoop = 1;
};

void EffectTextColor::Describe(Class& c) {
    c.Field("color1", &EffectTextColor::color1)
        .Field("color2", &EffectTextColor::color2)
        .Field("fSecondLoop", &EffectTextColor::fSecondLoop);
}
void EffectTextColor::OnLoad() {
    _graphic = Get<Label>();
    if (!_graphic) _graphic = Get<Image>();
    _own = _graphic->Color();
    if (fSecondLoop == 0) fSecondLoop = 1;
}
void EffectTextColor::OnFrame() {
    const float way = float(std::fmod(Clock::Time() / fSecondLoop, 2));
    _graphic->SetColor(Lerp(color1, color2, way < 1 ? way : 2 - way));
}
void EffectTextColor::OnDisable() { _graphic->SetColor(_own); }

// Lights that appear now and then, each with a material of its own.
class UIImageRandomLight : public Component {
public:
    static void Describe(Class& c) {
        c.Field("fMinSeconds", &UIImageRandomLight::fMinSeconds).Field("fMaxSeconds", &UIImageRandomLight::fMaxSeconds);
    }

private:
    void OnCreate() override {
        _light = Get<Image>()->OwnMaterial({1, 1, 1, 0});
        Wait();
    }
    void Wait() {
        After(fMinSeconds + Random::Looks().Range(0, 100) / 100.f * (fMaxSeconds - fMinSeconds), &UIImageRandomLight::ShowLight);
    }
    void ShowLight() {
        _light->SetColor({1, 1, 1, 0});
        Sequence(this).Add(Tween::Fade(_light, 1, .35f)).Add(Tween::Fade(_light, 0, .35f));
        Wait();
    }
    float fMinSeconds = 0, fMaxSeconds = 0;
    Ref<Material> _light;
};

class UIStarShowEffect : public Component {
private:
    void OnCreate() override {
        _light = Get<Image>()->OwnMaterial({1, 1, 1, 0});
        Wait(0);
    }
    void Wait(float least) { After(least + Random::Looks().Range(0, 100) / 10.f, &UIStarShowEffect::ShowStar); }
    void ShowStar() {
        _light->SetColor({1, 1, 1, 0});
        Object()->SetLocalScale(.01f);
        Sequence(this).Add(Tween::Fade(_light, 1, .01f)).Add(Tween::Scale(Object(), 1, .5f)).Add(Tween::Scale(Object(), .01f, .5f));
        Wait(3);
    }
    Ref<Material> _light;
};

class WingResetPosition : public Component {  // after the clips, which would shift it
private:
    void OnCreate() override { pos = Object()->LocalPosition(), rot = Object()->LocalAngles(); }
    void OnLateFrame() override {
        Object()->SetLocalPosition(pos);
        Object()->SetLocalAngles(rot);
    }
    Point pos, rot;
};

class InactiveAfterTime : public Component {
public:
    static void Describe(Class& c) { c.Field("inactiveTime", &InactiveAfterTime::inactiveTime); }

private:
    void OnEnable() override { Restart(inactiveTime, &InactiveAfterTime::Inactive); }  // not when an earlier showing would have ended
    void Inactive() { SetActive(false); }
    float inactiveTime = 3;
};

class Flash : public Component {  // lights up all models below for a moment, as a clip's event or code asks
public:
    static void Describe(Class& c) {
        c.Field("color", &Flash::_color).Field("seconds", &Flash::_seconds).Operation("Flash", &Flash::Start);
    }

private:
    void Start() {
        if (_materials.empty())
            for (const Ref<Renderer>& model : GetBelow<Renderer>()) {
                auto own = model->Materials();
                for (Ref<Material>& material : own) _materials.push_back(material = material->Copy(this));
                model->SetMaterials(own);
            }
        Tween::Number(this, 1, 0, _seconds, [this](float left) {
            // Beyond 1, or it shows the texture only.
            for (const Ref<Material>& material : _materials) material->SetColor("glow", _color * (3 * left));
        });
    }
    Color _color;
    float _seconds = .15f;
    std::vector<Ref<Material>> _materials;
};

void uiCameraOffset::Describe(Class& c) {
    c.Field("_vecOffset", &uiCameraOffset::_vecOffset).Field("_vecRoation", &uiCameraOffset::_vecRoation);
}

static Registered<DAX_Rotator, DAX_Rotator_XYZ, TranslateMoveEx, RotateObject, uiAutoRotation, EffectImageRoate, EffectImageScaleLoop,
    EffectTextColor, UIImageRandomLight, UIStarShowEffect, WingResetPosition, InactiveAfterTime, Flash, uiCameraOffset>
    registered;
template EffectTextColor* Blank<EffectTextColor>();
template uiCameraOffset* Blank<uiCameraOffset>();

}
