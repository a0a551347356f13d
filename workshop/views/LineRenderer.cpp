// Outlines of a circle, a fan and a rectangle on the ground, for three seconds: the shapes in which skills find their targets.
#include "LineRenderer.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include <cmath>
#include <numbers>

namespace game {

// Turns a shape into a closed line of points and shows it for a while. Circle and fan note their
// position and measures, let CreatePoints go round with Around, and pass the result to Show; the
// rectangle passes its corners directly. Show is shared by all three and also sets the timer that
// hides the line.
static Registered<LineRenderer_Circle, LineRenderer_Fan, LineRenderer_Rect> registered;

// Sine goes to x and cosine to z, so 0 degrees lies ahead and 90 to the right; the height stays
// that of the centre.
static Point Around(Point center, float degrees, float radiusX, float radiusZ) {  // from forward towards the right
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    return {center.x + std::sin(angle) * radiusX, center.y, center.z + std::cos(angle) * radiusZ};
}

void LineIndicator::Show(std::vector<Point> points) {
    line->SetPoints(std::move(points));
    SetActive(true);
    After(3, &LineIndicator::HideIndicator);
}

void LineRenderer_Circle::ShowCircle(float radiusX, float radiusZ, int segments) {
    _center = Object()->Position();
    // At least one segment, because CreatePoints divides by the number.
    _xradius = radiusX, _zradius = radiusZ, _segments = std::max(segments, 1);
    Show(CreatePoints());
}
std::vector<Point> LineRenderer_Circle::CreatePoints() const {
    std::vector<Point> points;
    // One point more than segments: with 4 they lie at 0, 90, 180, 270 and 360 degrees, and the
    // last closes the circle.
    for (int i = 0; i <= _segments; ++i) points.push_back(Around(_center, float(i) * 360 / float(_segments), _xradius, _zradius));
    return points;
}

void LineRenderer_Fan::ShowFan(float angle, float radius, int segments) {
    _center = Object()->Position();
    _angle = angle, _radius = radius, _segments = std::max(segments, 1);
    Show(CreatePoints());
}
std::vector<Point> LineRenderer_Fan::CreatePoints() const {
    std::vector<Point> points{_center};
    // Half the angle falls on either side of forward: 90 degrees in 2 segments give -45, 0 and 45.
    for (int i = 0; i <= _segments; ++i) points.push_back(Around(_center, _angle * (float(i) / float(_segments) - .5f), _radius, _radius));
    points.push_back(_center);
    return points;
}

// The first corner comes again at the end to close the outline.
void LineRenderer_Rect::ShowRect(Point lt, Point rt, Point rb, Point lb) { Show({lt, rt, rb, lb, lt}); }

}
