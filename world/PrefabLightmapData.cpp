// The baked light of a placed template: an entry for each renderer below it, in their order.
#include "app/SceneSingleton.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include "engine/scene.h"

namespace game {

// Holds the baked light entries of an object as described fields and reports on them in the log,
// without applying them to a renderer. The report runs once on creation and again whenever the
// LoadLightmap operation is called; an empty renderer list gets its own message, otherwise the
// number of renderers is given.
class PrefabLightmapData : public Component {
public:
    static void Describe(Class& c) {
        c.Field("rendererList", &PrefabLightmapData::rendererList).Field("lightmapIndex", &PrefabLightmapData::lightmapIndex);
        c.Field("lightmapOffsetScale", &PrefabLightmapData::lightmapOffsetScale);
        c.Operation("LoadLightmap", &PrefabLightmapData::LoadLightmap);
    }

private:
    void OnCreate() override { LoadLightmap(); }
    void LoadLightmap() {
        if (rendererList.empty()) return Log::Error(Object()->Name() + " 的 光照信息为空", Object());
        Log::Error(Object()->Name() + " 的光照信息*" + std::to_string(rendererList.size()) + ": lightmaps aren't drawn", Object());
    }
    std::vector<Ref<Renderer>> rendererList;
    std::vector<int> lightmapIndex;
    std::vector<std::string> lightmapOffsetScale;  // "1 1 0 0"
};

static Registered<PrefabLightmapData> registered;

}
