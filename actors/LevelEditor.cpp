/*
 * Answers where the way of a level runs and switches between its sets of light and fog. Waypoints
 * are addressed by their index in one list, which GetRoute filters before it builds a route. The
 * current set is kept as an index as well, and GetTheEnvironmnetSet corrects it before use.
 */
#include "LevelEditor.h"
#include "app/GameApplication.h"
#include "app/Row.h"
#include "engine/describe.h"
#include <climits>
#include <cmath>

namespace game {

static Registered<EnvironmentSet, LevelEditor> registered;

void EnvironmentSet::Describe(Class& c) {
    using E = EnvironmentSet;
    c.Field("normalLightColor", &E::normalLightColor)
        .Field("normalLightRange", &E::normalLightRange)
        .Field("normalLightIntensity", &E::normalLightIntensity);
    c.Field("normalFogColor", &E::normalFogColor).Field("fogStart", &E::fogStart).Field("fogEnd", &E::fogEnd).Field("shows", &E::shows);
}

void LevelEditor::Describe(Class& c) {
    using E = LevelEditor;
    c.Field("waypoints", &E::waypoints).Field("wayType", &E::wayType, {"NormalLevel", "PvPLevel"});
    c.Field("isPathClose", &E::isPathClose).Field("deviation", &E::deviation).Field("evnSet", &E::evnSet);
    c.Field("additiveLightColor", &E::additiveLightColor).Field("additiveLightRange", &E::additiveLightRange);
    c.Field("additiveLightIntensity", &E::additiveLightIntensity).Field("moveType", &E::moveType, {"NavMove", "SplineMove"});
    c.Field("bossLightColor", &E::bossLightColor).Field("bossFogColor", &E::bossFogColor);
}

// This shortens the member list itself, so an index taken before a point goes may mean another
// point afterwards.
void LevelEditor::CheckPonits(bool isEditor) {
    std::erase_if(waypoints, [&](const Ref<SceneObject>& point) {
        const Ref<WayPointAttr> attr = point->Get<WayPointAttr>();
        return !point || (!isEditor && attr && attr->isJustForEditor);
    });
}

SplineMove::Route LevelEditor::GetRoute(float right) {
    CheckPonits(false);
    SplineMove::Route route{{}, isPathClose, deviation};
    for (size_t i = 0; i < waypoints.size(); i++) {
        // The direction runs from the point before to the point after, and an end of the list
        // stands in for its missing neighbour. Turning it by {z, 0, -x} gives the right: on a way
        // along +z, a right of 2 moves the point 2 towards +x.
        const Point ahead = waypoints[std::min(i + 1, waypoints.size() - 1)]->Position() - waypoints[i - (i > 0)]->Position();
        route.waypoints.push_back(waypoints[i]->Position() + Point{ahead.z, 0, -ahead.x}.Unit() * right);
    }
    return route;
}

int LevelEditor::GetPlayerSpawnWaypointIndex() {
    if (_playerSpawnPointIndexs.empty())
        for (size_t i = 0; i < waypoints.size(); ++i)
            if (const Ref<WayPointAttr> attr = waypoints[i]->Get<WayPointAttr>(); attr && attr->isBornWaypoint)
                _playerSpawnPointIndexs.push_back(int(i));
    if (_playerSpawnPointIndexs.empty()) return 0;
    // Never the last of several.
    return _playerSpawnPointIndexs[GameApplication::GetRandom().Range(0, int(_playerSpawnPointIndexs.size()) - 1)];
}

static void Show(const Ref<EnvironmentSet>& set, bool on) {
    set->SetActive(on);
    for (const Ref<SceneObject>& object : set->shows) object->SetActive(on);
}

void LevelEditor::SetEnvIdx(uint index) {
    _curEnvSetIdx = index;
    for (const Ref<EnvironmentSet>& set : evnSet) Show(set, false);
    if (const Ref<EnvironmentSet> current = GetTheEnvironmnetSet()) Show(current, true);  // last, since sets may share scenery
}

Ref<EnvironmentSet> LevelEditor::GetTheEnvironmnetSet() {
    // An index outside the list is itself set back to 0, so 5 with three sets shows the first from
    // then on.
    if (!Has(evnSet, _curEnvSetIdx)) _curEnvSetIdx = 0;
    return evnSet.empty() ? nullptr : evnSet[_curEnvSetIdx];
}

Point LevelEditor::GetWaypointPosByIndex(int index) const { return Has(waypoints, index) ? waypoints[index]->Position() : Point{}; }
Point LevelEditor::GetWaypointAttackPositionByIndex(int index) const {
    return Has(waypoints, index) ? Ref<SceneObject>(waypoints[index]->Find("AttackTrigger"))->Position() : Point{};
}

int LevelEditor::GetNearWaypointIndex(Point pos, int lastwaypoint) const {
    const int count = int(waypoints.size());
    int nearest = INT_MAX;
    float best = INFINITY;
    for (int i = 0; i < count; ++i) {
        // Steps count forwards and wrap round the end: with 10 points and lastwaypoint 8, index 9
        // is 1 step away, 0 is 2 and 2 is 4, while 3 is 5 and left out. The last waypoint is
        // excluded by name, since in a short list its own count would pass. If nothing qualifies,
        // INT_MAX comes back.
        const int steps = i > lastwaypoint ? i - lastwaypoint : i + count - lastwaypoint;
        const float distance = (waypoints[i]->Position() - pos).Length();
        if (i == lastwaypoint || steps > 4 || distance >= best) continue;
        best = distance, nearest = i;
    }
    return nearest;
}

}
