#pragma once
// Ground of a map scene that drops into place in front of the hero.
#include "app/SceneSingleton.h"

namespace game {

class PathWalker : public Component {  // what moves an actor along the way of a level
public:
    virtual float SpeedFac() const = 0;
};

class GroundFall : public Component {
public:
    static void Describe(Class& c);
    void OnStart() override { OnReset(); }
    void OnReset();
    void OnBeginFall(float fac);  // the smaller, the sooner and faster

private:
    void StartFall();
    float from = 149, to = 100;   // the height below its parent where it waits, that in the world where it stays
    float inteval = 1, delay = 0;
    bool isSnapping = false;      // falls in whole units
    float _speedFac = 1;
};

class FallTrigger : public Component {
public:
    static void Describe(Class& c);
    void OnEnter(Collider& other) override;
    void ResetFallObjects();

private:
    Ref<FallTrigger> prevTrigger;  // armed again when the hero comes here
    std::vector<Ref<GroundFall>> fallObjects;
    bool _isTriggered = false;
};

}
