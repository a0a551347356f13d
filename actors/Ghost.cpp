/*
 * Leaves still copies of a model behind it at a steady interval. ShowGhost starts and stops the
 * timer, and each AddImage builds one object with a part for every shadow-casting mesh, then hands
 * it to FadeOutInTime.
 */
#include "Ghost.h"
#include "GlobalFunctions.h"
#include "SfxManager.h"
#include "engine/describe.h"

namespace game {

static Registered<Ghost> registered;

void Ghost::Describe(Class& c) { c.Field("interval", &Ghost::interval).Field("lifeCycle", &Ghost::lifeCycle).Field("look", &Ghost::look); }

void Ghost::ShowGhost(bool show) {
    // A repeated call must not restart the running timer.
    if (show == _isGhostUpdating) return;
    _isGhostUpdating = show;
    Cancel(&Ghost::AddImage);
    if (show) Every(0, interval, &Ghost::AddImage);
}

void Ghost::AddImage() {
    // The image hangs beside the model, so it stays where it was made and the next search below
    // the model does not find it.
    const Ref<SceneObject> image = SceneObject::Create("Ghost", Object()->Parent());
    for (const Ref<Renderer>& model : GetBelow<Renderer>(Inactive::Skip)) {
        if (model->Mesh().empty() || !model->CastsShadow()) continue;  // what lies on the ground has no image
        const Ref<SceneObject> part = SceneObject::Create(model->Object()->Name(), image);
        part->SetPosition(model->Object()->Position());
        part->SetRotation(model->Object()->Rotation());
        part->SetLocalScale(model->Object()->WorldScale());
        const Ref<Renderer> copy = part->Add<Renderer>();
        // The baked mesh keeps the pose of this moment while the model moves on.
        copy->SetMesh(model->BakePose());
        copy->SetMaterials({look});
        copy->SetCastsShadow(false);
        copy->SetReceivesShadow(false);
    }
    // This has to follow the loop, as it reaches only parts that already exist.
    GlobalFunctions::SetLayerRecursively(image, Object()->Layer());
    image->Add<FadeOutInTime>()->lifeCycle = lifeCycle;
}

}
