#include "spline.h"
#include "engine.h"
#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

namespace engine {

// SplinePath: Catmull-Rom

bool SplinePath::FinalizePath(std::vector<Point> waypoints, float deviation, bool isClosedPath) {
    if (waypoints.size() < 2) return false;
    _waypoints = std::move(waypoints);
    _deviation = deviation;
    _isClosedPath = isClosedPath;
    const size_t last = _waypoints.size() - 1;
    if (isClosedPath) _controlPoints = {_waypoints[last - 1], _waypoints[1]};
    else _controlPoints = {_waypoints[1], _waypoints[last] * 2 - _waypoints[last - 1]};
    Measure();
    return true;
}

void SplinePath::ReverseWayPoints() {
    std::ranges::reverse(_waypoints);
    std::swap(_controlPoints[0], _controlPoints[1]);
    Measure();
}

void SplinePath::Measure() {
    _lengths.clear();
    _wpLengths.assign(1, 0);
    _pathLen = 0;
    Point before = _waypoints.front();
    for (int section = 0; section + 1 < int(_waypoints.size()); ++section) {
        const float start = _pathLen;
        for (int i = 1; i <= SubdivisionsXSegment; ++i) {
            const Point p = At(section, float(i) / SubdivisionsXSegment);
            _lengths.push_back(_pathLen += (p - before).Length());
            before = p;
        }
        _wpLengths.push_back(_pathLen - start);
    }
}

Point SplinePath::At(int section, float u) const {
    const int last = int(_waypoints.size()) - 1;
    const Point p0 = section > 0 ? _waypoints[section - 1] : _controlPoints[0], p1 = _waypoints[section];
    const Point p2 = _waypoints[section + 1], p3 = section + 2 <= last ? _waypoints[section + 2] : _controlPoints[1];
    return ((p1 * 3 - p0 - p2 * 3 + p3) * (u * u * u) + (p0 * 2 - p1 * 5 + p2 * 4 - p3) * (u * u) + (p2 - p0) * u + p1 * 2) * .5f;
}

Point SplinePath::GetPoint(float perc, bool convertToConstantPerc) const {
    if (_waypoints.empty()) return {};
    if (convertToConstantPerc) perc = ConvertToConstantPathPerc(perc);
    const float at = perc * float(_waypoints.size() - 1);
    const int section = std::clamp(int(std::floor(at)), 0, int(_waypoints.size()) - 2);  // beyond 1 the last one goes on
    return At(section, at - float(section));
}

float SplinePath::ConvertToConstantPathPerc(float perc) const {
    if (!(perc > 0 && perc < 1)) return Fraction(perc);
    const float target = _pathLen * perc;
    const auto found = std::ranges::upper_bound(_lengths, target);
    if (found == _lengths.end()) return 1;
    const float before = found == _lengths.begin() ? 0 : found[-1];
    return (float(found - _lengths.begin()) + (target - before) / (*found - before)) / float(_lengths.size());
}

int SplinePath::GetWaypointIndexFromPerc(float perc, bool isMovingForward) const {
    if (_wpLengths.empty() || perc <= 0) return 0;
    const int last = int(_wpLengths.size()) - 1;
    if (perc >= 1) return last;
    const float target = _pathLen * perc + _deviation, rounding = _pathLen * 1e-5f;
    float length = _wpLengths[0];
    for (int i = 0; i < last; length += _wpLengths[++i])
        if (length >= target) return isMovingForward && length > target + rounding ? i - 1 : i;
    return last - isMovingForward;
}

float SplinePath::GetTotalTimeBeforeIndex(int index) const {
    if (index <= 0 || index >= int(_wpLengths.size()) || _pathLen <= 0) return 0;
    return Fraction((std::accumulate(_wpLengths.begin(), _wpLengths.begin() + index + 1, 0.f) - _deviation) / _pathLen);
}

// SplineMove

void SplineMove::FinalizePath() {
    // Always as an open one: a closed way is left at its last waypoint, straight to the first.
    if (!_curPath.FinalizePath(_route.waypoints, _route.deviation)) return Log::Warning(_target->Name() + " need a path.", _target);
    _isFinalized = true;
    _oldWaypointIndex = -1;
}

void SplineMove::CalculateMoveDuration() {
    _durationTime = SecondsFor(_curPath.PathLen());
    _elapsedTime = _isMovingToPath && _move2Index ? _curPath.GetTotalTimeBeforeIndex(_move2Index) * _durationTime : 0;
}

void SplineMove::RecalculateMoveDuration() {
    const float share = _durationTime > 0 ? _elapsedTime / _durationTime : 1;
    const auto& waypoints = _curPath.GetPathPoints();
    const bool isStraight = _isMovingToPath && _move2Index >= 0 && _move2Index < int(waypoints.size());
    _durationTime = SecondsFor(isStraight ? (waypoints[_move2Index] - _movingStart).Length() : _curPath.PathLen());
    _elapsedTime = share * _durationTime;
}

void SplineMove::Face(Point direction) {
    if (direction.Dot(direction) < 1e-10f) direction = _target->Forward();
    _target->SetRotation(LookRotation(direction, _target->Up()));
}

void SplineMove::Moving2Path(int toIdx) {
    _isMovingToPath = true;
    _move2Index = toIdx;
    _movingStart = _target->Position();
    const Point way = GetWaypointPosByIndex(toIdx, false) - _movingStart;
    Face({way.x, 0, way.z});
    _durationTime = SecondsFor(way.Length());
}

void SplineMove::TurnBack() {
    if (_route.isPathClose) {
        Moving2Path(0);
    } else {
        _oldWaypointIndex = 0;
        _curPath.ReverseWayPoints();
    }
    _elapsedTime = 0;
}

void SplineMove::StartMove() {
    if (!_isFinalized) return Log::Warning("SplineMove is not finalized.", _target);
    const Point first = _curPath.GetPathPoints().front(), way = first - _target->Position();
    if (startFromPath) {
        _target->SetPosition(first);
        _isMovingToPath = false;
        CalculateMoveDuration();
    } else if (way.Dot(way) >= 1e-10f) {
        Moving2Path(0);
    }
    _elapsedTime = 0;
}

int SplineMove::StartMoveFromIndex(int index) {
    if (!_isFinalized) return index;
    CalculateMoveDuration();
    _isMovingToPath = false;
    if (index < LastIndex()) {
        _elapsedTime = index ? _curPath.GetTotalTimeBeforeIndex(index) * _durationTime : 0;
    } else {
        TurnBack();
        index = 0;
    }
    return _oldWaypointIndex = index;
}

bool SplineMove::StartMoveToIndex(int index) {
    if (!_isFinalized) return false;
    _elapsedTime = 0;
    Moving2Path(index);
    _oldWaypointIndex = 0;
    return _durationTime != 0;
}

static void Tell(const SplineMove::Handlers& handlers, int index) {
    for (const auto& call : SplineMove::Handlers(handlers)) call(index);
}

void SplineMove::UpdateMove() {
    if (!_isFinalized || _durationTime <= 0 || _moveSpeed <= 0) return;
    if (_elapsedTime > _durationTime) {
        if (_isMovingToPath) {
            CalculateMoveDuration();
            _isMovingToPath = false;
            if (_move2Index != LastIndex()) return;
        }
        Tell(onWaypointReachEnd, LastIndex());
        return TurnBack();
    }
    const float fraction = _elapsedTime / _durationTime;
    if (_isMovingToPath) {
        _target->SetPosition(Lerp(_movingStart, GetWaypointPosByIndex(_move2Index, false), fraction));
    } else {
        const float at = _curPath.ConvertToConstantPathPerc(fraction);
        const Point position = _curPath.GetPoint(at);
        _target->SetPosition(position);
        Face(_curPath.GetPoint(at + .001f > 1 ? 1.0001f : at + .001f) - position);
        TellWaypoints(fraction);
    }
    _elapsedTime += Clock::Delta();
}

void SplineMove::TellWaypoints(float fraction) {
    if (onWaypointChange.empty()) return;
    const int reached = _curPath.GetWaypointIndexFromPerc(fraction, true), step = reached > _oldWaypointIndex ? 1 : -1;
    for (int i = std::exchange(_oldWaypointIndex, reached); i != reached;) Tell(onWaypointChange, i += step);
}

Point SplineMove::GetWaypointPosByIndex(int index, bool bLoop) const {
    const auto& waypoints = _curPath.GetPathPoints();
    const int count = int(waypoints.size());
    if (index >= count && bLoop && count) index %= count;
    return index >= 0 && index < count ? waypoints[index] : Point{};
}

Point SplineMove::GetNearestWaypointPos(Point pos, int& index) const {
    const auto& waypoints = _curPath.GetPathPoints();
    index = -1;
    float best = 100000;
    for (int i = 0; i < int(waypoints.size()); ++i) {
        const float distance = (waypoints[i] - pos).Length();
        if (distance < best) best = distance, index = i;
    }
    return GetWaypointPosByIndex(std::max(index, 0), false);
}

}
