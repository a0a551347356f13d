#pragma once
// What a level layout says of its level: the way of the hero, its light and fog.
#include "WayPointAttr.h"
#include "engine/spline.h"

namespace game {

class EnvironmentSet : public Component {  // a light and fog of the level, on an object of its own
public:
    static void Describe(Class& c);
    Color normalLightColor, normalFogColor;
    float normalLightRange = 100, normalLightIntensity = 3, fogStart = 35, fogEnd = 70;
    std::vector<Ref<SceneObject>> shows;      // scenery that is there only in this light
};

class LevelEditor : public Component {
public:
    static void Describe(Class& c);
    enum WayType { NormalLevel, PvPLevel };
    enum class MoveType { NavMove, SplineMove };

    std::vector<Ref<SceneObject>> waypoints;  // in the order of the way
    WayType wayType = NormalLevel;
    bool isPathClose = true;                  // or it is walked there and back
    float deviation = 0;                      // a waypoint counts as reached that far ahead
    Color additiveLightColor;                 // of the hero's light
    float additiveLightRange = 57.7f, additiveLightIntensity = 5;
    std::vector<Ref<EnvironmentSet>> evnSet;
    MoveType moveType = MoveType::NavMove;    // these three are only kept with the layout
    Color bossLightColor, bossFogColor;

    void CheckPonits(bool isEditor);          // leaves out what is missing or only for editing
    SplineMove::Route GetRoute(float right = 0);  // or so far beside it
    int GetPlayerSpawnWaypointIndex();        // a waypoint where the hero may begin
    void SetEnvIdx(uint index);               // shows that set's lights and scenery alone
    Ref<EnvironmentSet> GetTheEnvironmnetSet();  // none: the layout has none
    Point GetWaypointPosByIndex(int index) const;
    Point GetWaypointAttackPositionByIndex(int index) const;
    int GetNearWaypointIndex(Point pos, int lastwaypoint) const;  // the nearest of the next four

private:
    uint _curEnvSetIdx = 0;
    std::vector<int> _playerSpawnPointIndexs;
};

}
