/*
 * Lets a waypoint act when the player passes it, and shares the spawn weights among its spawners.
 * A WayPointTrigger looks up the waypoint above it on loading, reports the player's entry to it
 * and then stays spent; ResetTrigger on the waypoint passes the reset on to its two triggers.
 */
#include "WayPointAttr.h"
#include "engine/describe.h"
#include "engine/physics.h"

namespace game {

static Registered<WayPointTrigger, NPCSpawner, WayPointAttr> registered;

// WayPointTrigger

void WayPointTrigger::Describe(Class& c) {
    c.Field("triggerType", &WayPointTrigger::triggerType, {"Trigger_Born", "Trigger_Attack", "Trigger_Finish"});
}

// The waypoint has to sit on the direct parent. Without one there, OnEnter does nothing.
void WayPointTrigger::OnLoad() { _parentWPAttr = Object()->Parent()->Get<WayPointAttr>(); }

void WayPointTrigger::OnEnter(Collider& other) {
    if (_isTrigged || !_parentWPAttr || !other.Object()->HasTag("Player")) return;
    if (triggerType == Trigger_Born) _parentWPAttr->OnTriggerBorn();
    if (triggerType == Trigger_Attack) _parentWPAttr->OnTriggerAttack();
    // Called on the class and not on this waypoint, yet a trigger without a waypoint above it
    // never gets here.
    if (triggerType == Trigger_Finish) WayPointAttr::onFinish();
    _isTrigged = true;
}

void WayPointTrigger::OnLeave(Collider& other) {
    if (triggerType == Trigger_Finish && other.Object()->HasTag("Player")) _isTrigged = false;  // the others wait for the next lap
}

// NPCSpawner

void NPCSpawner::Describe(Class& c) {
    c.Field("spawnType", &NPCSpawner::spawnType, {"Normal", "Boss", "Box"}).Field("spawnWeight", &NPCSpawner::spawnWeight);
}

// WayPointAttr

void WayPointAttr::Describe(Class& c) {
    c.Field("spawnPoint", &WayPointAttr::spawnPoint).Field("isJustForEditor", &WayPointAttr::isJustForEditor);
    c.Field("isBornWaypoint", &WayPointAttr::isBornWaypoint);
    c.Field("bornTrigger", &WayPointAttr::bornTrigger).Field("attackTrigger", &WayPointAttr::attackTrigger);
}

// Links that are already set win; names are searched only for empty ones.
void WayPointAttr::OnCreate() {
    if (!bornTrigger) bornTrigger = Find("BornTrigger");
    if (!attackTrigger) attackTrigger = Find("AttackTrigger");
}

// "Waypoint 12" gives 12, which is kept, so later renaming has no effect. While the index is below
// 0, each call reads the name and logs a failure again.
int WayPointAttr::WayIndex() {
    static constexpr std::string_view Prefix = "Waypoint ";
    const std::string& name = Object()->Name();
    if (_wayIndex < 0 && (!name.starts_with(Prefix) || !Read(std::string_view(name).substr(Prefix.size()), _wayIndex)))
        Log::Error("a waypoint needs its number", Object());
    return _wayIndex;
}

void WayPointAttr::ResetTrigger() {
    if (bornTrigger) bornTrigger->ResetTrigger();
    if (attackTrigger) attackTrigger->ResetTrigger();
}

float WayPointAttr::GetSumOfWeight() const {
    float sum = 0;
    for (const auto& point : spawnPoint)
        if (const Ref<NPCSpawner> spawner = point->Get<NPCSpawner>()) sum += float(spawner->spawnWeight);
    return sum;
}

// The sum is taken before the first spawner gets it, so all work with the same total: weights 1
// and 3 are both given 4.
void WayPointAttr::CalculateWeight() {
    const float sum = GetSumOfWeight();
    for (const auto& point : spawnPoint)
        if (const Ref<NPCSpawner> spawner = point->Get<NPCSpawner>()) spawner->CalculateWeight(sum);
}

}
