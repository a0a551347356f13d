#pragma once
// Coins that spring out of a dead monster, fall, and fly one after the other to where the main screen counts them.
#include "engine/particles.h"

namespace game {

using namespace engine;

class DropCoins : public Component {
public:
    static void Describe(Class&) {}
    static void Show(Ref<SceneObject> parent, Point position);  // by one that is free; they are kept below the parent
    void Drop(Point position);
    bool IsFree() const { return _isFree; }

private:
    void OnLoad() override { _particlSys = Get<Particles>(); }  // it stands beside this one
    void OnParticleHit() override { After(.3f, &DropCoins::Clean); }  // later ones begin the flight anew
    void Clean();
    void UpdateCoinPosition();
    void ClearAll();

    Ref<Particles> _particlSys;
    Ref<SceneObject> _target;
    Point _lastCamPosition;                                     // they travel and turn along with the camera
    Rotation _lastCamRotation;
    float _lastUpdTime = 0, _fKeepTime = 0;                     // seconds of this flight; and of all since they dropped
    bool _isFree = true;
};

}
