#pragma once
// Helpers without state: texts of remaining time, areas of skills, shadows and layers of a tree.
#include "app/SceneSingleton.h"
#include <ctime>

namespace game {

class GlobalFunctions {
public:
    static constexpr const char* APP_VERSION_CODE_ = "100010111";  // how the web service knows this version
    static std::string FormatTimeToMinuteAndSecond(int seconds);   // "62:05"
    static std::string FormatLeaveTime(uint seconds, bool bCNFix = false);
    static std::string FormatLeaveTimeCN(uint seconds);
    static std::string GetVersion();
    static double ConvertDateTimeInt(std::tm localTime);           // Unix seconds
    static uint GetBitsMask(uint idx);                             // 0 from 32 on

    static void SetShadowParam(Ref<SceneObject> root, bool cast, bool receive);
    static void SetShadowProject(Ref<SceneObject> root, bool show);  // the round spots named "Shadow"
    static void SetLayerRecursively(Ref<SceneObject> root, const std::string& layer);

    static bool IsPointInFixCircle(Point point, Point centre, float radius);
    // In front of an object, in its own scaled space; `radius` is the depth ahead, `width` half the full one.
    static bool IsPointInTransformFixFan(Ref<SceneObject> transform, Point point, float halfAngle, float radius);
    static bool IsPointInTransformFixRect(Ref<SceneObject> transform, Point point, float width, float radius);
};

}
