/*
 * Stateless helpers for other code. The time functions split seconds into units and fill a
 * pattern, the shadow and layer functions walk down a tree of objects, and the area tests tell
 * whether a point lies in a circle, fan or rectangle.
 */
#include "GlobalFunctions.h"
#include "app/Calendar.h"
#include "app/Format.h"
#include "app/GameApplication.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "engine/scene.h"
#include <algorithm>
#include <cmath>
#include <strings.h>

namespace game {

std::string GlobalFunctions::FormatTimeToMinuteAndSecond(int seconds) {
    seconds = std::max(seconds, 0);
    return Format("{0:D2}:{1:D2}", {seconds / 60, seconds % 60});
}

// From the smallest unit on as many as are needed; days stand in front with their word.
static std::string LeaveTime(uint seconds, const std::string& minutes, const std::string& hours, const std::string& days) {
    // Zero gives this text in every form, the Chinese one included.
    if (!seconds) return "00:00";
    const uint minute = seconds / 60 % 60, second = seconds % 60, hour = seconds / Calendar::Hour % 24;
    if (seconds < Calendar::Hour) return Format(minutes, {minute, second});
    if (seconds < Calendar::Day) return Format(hours, {hour, minute, second});
    // The days come last in the list so that 0 to 2 mean the same as in the hours pattern. 93784
    // seconds are 1 day, 2 hours, 3 minutes and 4 seconds.
    return Format(days, {hour, minute, second, seconds / Calendar::Day, Tables().GetGameText(312)});
}

std::string GlobalFunctions::FormatLeaveTime(uint seconds, bool bCNFix) {
    // bCNFix alone changes nothing; the application must be the CN one, too.
    if (bCNFix && GameApplication::IsCN()) return FormatLeaveTimeCN(seconds);
    return LeaveTime(seconds, "{0:D2}:{1:D2}", "{0:D2}:{1:D2}:{2:D2}", "{3}{4}{0:D2}:{1:D2}:{2:D2}");
}
std::string GlobalFunctions::FormatLeaveTimeCN(uint seconds) {
    const DataManager& tables = Tables();
    return LeaveTime(seconds, tables.GetGameTextByORG("{0:D2}分{1:D2}秒"), tables.GetGameTextByORG("{0:D2}小时{1:D2}分{2:D2}秒"),
        tables.GetGameTextByORG("{3}{4}{0:D2}小时{1:D2}分{2:D2}秒"));
}

std::string GlobalFunctions::GetVersion() { return Format("{0}.{1}.{2}", {1, 1, 111}); }

// The time is read as local. mktime normalises what it is given, which here is only the copy.
double GlobalFunctions::ConvertDateTimeInt(std::tm localTime) { return double(std::mktime(&localTime)); }

uint GlobalFunctions::GetBitsMask(uint idx) { return Bit(idx); }

void GlobalFunctions::SetShadowParam(Ref<SceneObject> root, bool cast, bool receive) {
    for (const Ref<Renderer>& renderer : root->GetBelow<Renderer>()) {
        renderer->SetCastsShadow(cast);
        renderer->SetReceivesShadow(receive);
    }
    // The spots appear exactly when real shadows are off.
    SetShadowProject(root, !cast);
}

void GlobalFunctions::SetShadowProject(Ref<SceneObject> root, bool show) {
    // Case does not matter, and the root itself is checked as well. The walk goes on below a
    // match.
    if (!strcasecmp(root->Name().c_str(), "Shadow")) root->SetActive(show);
    for (const Ref<SceneObject>& child : root->Children()) SetShadowProject(child, show);
}

void GlobalFunctions::SetLayerRecursively(Ref<SceneObject> root, const std::string& layer) {
    root->SetLayer(layer);
    for (const Ref<SceneObject>& child : root->Children()) SetLayerRecursively(child, layer);
}

// Height counts here, and the edge is inside, unlike in the two tests below.
bool GlobalFunctions::IsPointInFixCircle(Point point, Point centre, float radius) { return (point - centre).Length() <= radius; }

bool GlobalFunctions::IsPointInTransformFixFan(Ref<SceneObject> transform, Point point, float halfAngle, float radius) {
    if (!transform) return false;
    const Point p = transform->ToLocal(point);
    // Height is left out of the angle. Right at the origin there is no direction, so the division
    // is avoided; the clamp keeps rounding from pushing acos out of its range.
    const float away = std::hypot(p.x, p.z), ahead = away > .00001f ? std::clamp(p.z / away, -1.f, 1.f) : 0;
    // The radius limits depth, not distance: with 45 degrees and radius 5, a point 4 aside and 4.9
    // ahead is inside, though over 6 away.
    return std::acos(ahead) * 57.29578f < halfAngle && p.z > 0 && p.z < radius;
}

bool GlobalFunctions::IsPointInTransformFixRect(Ref<SceneObject> transform, Point point, float width, float radius) {
    if (!transform) return false;
    const Point p = transform->ToLocal(point);
    return -width < p.x && p.x < width && 0 < p.z && p.z < radius;
}

}
