/*
 * Replaces a placeholder in a layout with an instance of its template, which takes over position,
 * rotation, parent and scale, and then has the placeholder destroy itself after a delay.
 */
#include "LevelObject.h"
#include "engine/animator.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include "engine/scene.h"

namespace game {

class AjustActivityObjPosition : public Component {  // layouts may carry it; nothing is moved
public:
    static void Describe(Class& c) { c.Field("offset", &AjustActivityObjPosition::offset); }

private:
    Point offset;
};

static Registered<LevelObject, FogLevelCfg, AjustActivityObjPosition> registered;

void LevelObject::Describe(Class& c) { c.Field("goPrefab", &LevelObject::goPrefab).Field("goMaterial", &LevelObject::goMaterial); }
void FogLevelCfg::Describe(Class& c) { c.Field("fogNeedQualityLevel", &FogLevelCfg::_fogNeedQualityLevel); }

Ref<SceneObject> LevelObject::CreateLevelObj() {
    if (!goPrefab) return Log::Info("nothing to place here", Object()), nullptr;
    const Ref<SceneObject> made = goPrefab->Instantiate(Object()->Position(), Object()->Rotation(), Object()->Parent());
    made->SetLocalScale(Object()->LocalScale());
    if (const Ref<Renderer> renderer = made->Get<Renderer>()) {
        // The override goes only to a renderer on the root of the new object; those below keep
        // their materials.
        if (goMaterial) renderer->SetMaterials({goMaterial});
        renderer->SetCastsShadow(false);
        renderer->SetReceivesShadow(false);
    }
    // A single Animator anywhere below keeps the whole object from being fixed, because its parts
    // may have to move.
    if (made->GetBelow<Animator>().empty())
        for (const Ref<Renderer>& renderer : made->GetBelow<Renderer>()) renderer->SetFixed();
    After(1, &LevelObject::Ready2Destroy);
    return made;
}

}
