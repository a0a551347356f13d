/*
 * Makes the model of a mount from its owner's present mount skin, then shows it and lets it run.
 * StartRide makes a new one only if there is none or the skin has changed.
 */
#include "IPlayer.h"
#include "app/AudioManager.h"
#include "engine/animator.h"

namespace game {

void PlayerMount::CreateModel(Ref<SceneObject> parent) {
    Destory();
    _szCurrentModel = _owner.GetPrefab(eSkinMount);
    _model = _szCurrentModel.empty() ? nullptr : Resources::Load<Template>(_szCurrentModel)->Instantiate(parent);
    const Ref<MountProperty> property = _model->Get<MountProperty>();
    _mountType = property ? property->mountType : Mount_None;
    _ridePosition = _model->FindBelow("RidePosition");
    if (!_model) return;
    SetLayerRecursively(_model, "Mount");
    // Hidden until StartRide, which also starts its animation.
    _model->SetActive(false);
}

void PlayerMount::StartRide() {
    AudioManager::PlayEffect("callmount");
    if (!_model || _szCurrentModel != _owner.GetPrefab(eSkinMount)) CreateModel(_owner.transform());
    _model->SetActive(true);
    _model->Get<Animator>()->SetFlag("IsRiding", true);  // it runs with him
}

}
