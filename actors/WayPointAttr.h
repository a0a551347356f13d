#pragma once
// A waypoint of a level: where its monsters appear, and what the hero sets off when he passes.
#include "app/Event.h"
#include "app/SceneSingleton.h"

namespace game {

class WayPointAttr;

class WayPointTrigger : public Component {  // on a volume below a waypoint
public:
    static void Describe(Class& c);
    enum TriggerType { Trigger_Born, Trigger_Attack, Trigger_Finish };
    void ResetTrigger() { _isTrigged = false; }
    void OnLoad() override;
    void OnEnter(Collider& other) override;
    void OnLeave(Collider& other) override;

private:
    TriggerType triggerType = Trigger_Born;
    bool _isTrigged = false;
    Ref<WayPointAttr> _parentWPAttr;
};

class NPCSpawner : public Component {
public:
    static void Describe(Class& c);
    enum SpawnType { Normal, Boss, Box };
    SpawnType spawnType = Normal;
    int spawnWeight = 1;
    void CalculateWeight(float totalWeight) { _finalWeight = float(spawnWeight) / totalWeight; }
    float GetWeight() const { return _finalWeight; }  // its share among those of the waypoint

private:
    float _finalWeight = 0;
};

class WayPointAttr : public Component {
public:
    static void Describe(Class& c);
    // What the main map does about it
    static inline Event<int> onBorn;         // way index: its monsters appear
    static inline Event<int, int> onAttack;  // way index, sibling index: they attack
    static inline Event<> onFinish;          // a lap is over: all triggers are armed again

    std::vector<Ref<SceneObject>> spawnPoint;
    bool isJustForEditor = false, isBornWaypoint = false;
    int WayIndex();                          // the number in its name; below 0: it has none
    int SiblingIndex = -1;                   // its place among the waypoints

    void OnCreate() override;
    void OnTriggerBorn() { onBorn(WayIndex()); }
    void OnTriggerAttack() { onAttack(WayIndex(), SiblingIndex); }
    void ResetTrigger();
    float GetSumOfWeight() const;
    void CalculateWeight();

private:
    Ref<WayPointTrigger> bornTrigger, attackTrigger;
    int _wayIndex = -1;
};

}
