#pragma once
// What a hero rides between fights. It is made for its first ride and hidden after each.
#include "MountProperty.h"
#include "Role.h"

namespace game {

class IPlayer;

class PlayerMount : public Role {
public:
    explicit PlayerMount(IPlayer& owner) : _owner(owner) {}  // who outlives it
    void StartRide();
    void StopRide() { _model->SetActive(false); }
    MountType GetMountType() const { return _mountType; }
    Ref<SceneObject> RidePosition() const { return _ridePosition; }

private:
    void CreateModel(Ref<SceneObject> parent);

    IPlayer& _owner;
    std::string _szCurrentModel;
    MountType _mountType = Mount_None;
    Ref<SceneObject> _ridePosition;
};

}
