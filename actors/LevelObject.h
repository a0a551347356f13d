#pragma once
// Scenery of a level layout that is made only where the graphics quality asks for it.
#include "app/SceneSingleton.h"
#include "engine/assets.h"

namespace game {

class LevelObject : public Component {  // stands in its place until then
public:
    static void Describe(Class& c);
    Ref<SceneObject> CreateLevelObj();  // none: it has no template

private:
    void Ready2Destroy() { Object()->Destroy(); }
    Ref<Template> goPrefab;
    Ref<Material> goMaterial;  // none: its own
};

class FogLevelCfg : public Component {  // on the root of a layout
public:
    static void Describe(Class& c);
    int _fogNeedQualityLevel = 2;       // the lowest quality with fog
};

}
