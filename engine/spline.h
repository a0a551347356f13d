#pragma once
// A smooth way through waypoints, and what moves an object along it at an even pace.
#include "object.h"
#include <array>

namespace engine {

class SplinePath {
public:
    // False below two waypoints. A deviation makes a waypoint count as reached that far ahead of it.
    bool FinalizePath(std::vector<Point> waypoints, float deviation = 0, bool isClosedPath = false);
    void ReverseWayPoints();

    bool isClosePath() const { return _isClosedPath; }
    float PathLen() const { return _pathLen; }
    const std::vector<Point>& GetPathPoints() const { return _waypoints; }

    // A fraction is a share of the length, a parameter one of the sections between waypoints.
    Point GetPoint(float perc, bool convertToConstantPerc = false) const;
    float ConvertToConstantPathPerc(float perc) const;  // from fraction to parameter
    int GetWaypointIndexFromPerc(float perc, bool isMovingForward) const;
    float GetTotalTimeBeforeIndex(int index) const;     // the fraction at which a waypoint is reached

private:
    static constexpr int SubdivisionsXSegment = 10;
    Point At(int section, float u) const;
    void Measure();

    std::vector<Point> _waypoints;
    std::array<Point, 2> _controlPoints;  // beyond both ends
    std::vector<float> _lengths;          // from the start to each sample
    std::vector<float> _wpLengths;        // from the waypoint before
    float _pathLen = 0, _deviation = 0;
    bool _isClosedPath = false;
};

class SplineMove {
public:
    struct Route {
        std::vector<Point> waypoints;
        bool isPathClose = true;  // at its end it goes straight to the first waypoint; an open one is walked back
        float deviation = 0;
    };
    using Handlers = std::vector<std::function<void(int index)>>;
    Handlers onWaypointChange;    // for each waypoint passed
    Handlers onWaypointReachEnd;

    bool startFromPath = false;   // StartMove puts the target on the first waypoint
    void SetTarget(Ref<SceneObject> target) { _target = target; }
    void SetPath(Route route) { _route = std::move(route); }
    void FinalizePath();

    float Speed() const { return _moveSpeed; }  // units a second; from 0 down it stands
    void SetSpeed(float speed) { _moveSpeed = speed; }
    void RecalculateMoveDuration();             // after a change of speed

    void StartMove();
    int StartMoveFromIndex(int index);  // along the way; answers where it began
    bool StartMoveToIndex(int index);   // straight to a waypoint, and on from there; false: it is there already
    void UpdateMove();                  // once a frame

    float ElapsedTime() const { return _elapsedTime; }
    bool IsMoveToPath() const { return _isMovingToPath; }
    Point GetTargetPosition() const { return _target->Position(); }
    Point GetWaypointPosByIndex(int index, bool bLoop) const;
    Point GetNearestWaypointPos(Point pos, int& index) const;

private:
    float SecondsFor(float length) const { return length / (_moveSpeed > 0 ? _moveSpeed : 1); }
    int LastIndex() const { return int(_curPath.GetPathPoints().size()) - 1; }
    void CalculateMoveDuration();
    void Moving2Path(int toIdx);
    void TurnBack();
    void Face(Point direction);
    void TellWaypoints(float fraction);

    Ref<SceneObject> _target;
    Route _route;
    SplinePath _curPath;
    bool _isFinalized = false, _isMovingToPath = false;
    float _moveSpeed = 1;
    float _durationTime = 0, _elapsedTime = 0;  // of the present leg: the whole way, or the straight line onto it
    int _move2Index = 0, _oldWaypointIndex = -1;
    Point _movingStart;
};

}
