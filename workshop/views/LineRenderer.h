/*
 * Components that draw an outline through the Polyline on their own object. Each shape has one
 * public call that takes its measures and ends in the Show of the base class.
 */
#pragma once
#include "engine/scene.h"

namespace game {

using namespace engine;

class LineIndicator : public Component {
public:
    void HideIndicator() { SetActive(false); }

protected:
    void Show(std::vector<Point> points);  // each showing ends by itself, whatever came after it
    // Found in OnLoad, so nothing can be shown before that has run.
    Ref<Polyline> line;

private:
    void OnLoad() override { line = Get<Polyline>(); }
};

class LineRenderer_Circle : public LineIndicator {
public:
    void ShowCircle(float radiusX, float radiusZ, int segments);

private:
    std::vector<Point> CreatePoints() const;
    Point _center;
    // The values here and below are replaced at each call of ShowCircle.
    int _segments = 32;
    float _xradius = 1, _zradius = 1;
};

class LineRenderer_Fan : public LineIndicator {
public:
    void ShowFan(float angle, float radius, int segments);

private:
    std::vector<Point> CreatePoints() const;
    Point _center;
    int _segments = 32;
    float _radius = 1, _angle = 90;  // degrees
};

class LineRenderer_Rect : public LineIndicator {
public:
    // The corners are joined in the order given, so they must go round the rectangle and not
    // across it.
    void ShowRect(Point lt, Point rt, Point rb, Point lb);
};

}
