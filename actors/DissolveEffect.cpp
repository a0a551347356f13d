/*
 * Swaps the materials of the renderers below for copies of dissolveMat, drives their "dissolve"
 * number from 0 to 1 and then switches the object off. Restore puts the model's own materials
 * back, which _bodies keeps from the first call on.
 */
#include "DissolveEffect.h"
#include "engine/describe.h"
#include "engine/tween.h"

namespace game {

static Registered<DissolveEffect> registered;

void DissolveEffect::Describe(Class& c) { c.Field("dissolveMat", &DissolveEffect::dissolveMat); }

void DissolveEffect::ShowEffect() {
    if (!dissolveMat) return;
    if (_bodies.empty())
        for (const Ref<Renderer>& model : GetBelow<Renderer>(Inactive::Skip)) {
            Body& body = _bodies.emplace_back(Body{model, model->Materials(), {}});
            for (const Ref<Material>& own : body.own) {
                // Each material gets its own copy, so it can carry its own texture and colour and
                // dissolveMat itself stays unchanged.
                const Ref<Material> copy = body.dissolving.emplace_back(dissolveMat->Copy(this));
                if (own->Has("texture")) copy->SetTexture("texture", own->Texture());
                if (own->Has("color")) copy->SetColor(own->Color());
            }
        }
    for (const Body& body : _bodies) body.model->SetMaterials(body.dissolving);
    const auto set = [this](float part) {
        for (const Body& body : _bodies)
            for (const Ref<Material>& material : body.dissolving) material->SetNumber("dissolve", part);
    };
    Tween::Number(this, 0, 1, 2, set).Then([this] { SetActive(false); });
}

void DissolveEffect::Restore() {
    SetActive(true);
    // Ends a dissolve that still runs, as its last step would hide the model again.
    Tween::Stop(Object());
    for (const Body& body : _bodies) body.model->SetMaterials(body.own);
}

}
