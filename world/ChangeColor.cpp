// Tints a model when it is made.
#include "app/SceneSingleton.h"
#include "engine/assets.h"
#include "engine/describe.h"
#include "engine/scene.h"

namespace game {

class ChangeColor : public Component {
public:
    static void Describe(Class& c) {
        c.Field("changeColor", &ChangeColor::m_changeColor)
            .Field("isChangeColor", &ChangeColor::isChangeColor)
            .Field("obj", &ChangeColor::m_obj);
    }

private:
    void OnCreate() override {
        // When switched off, it doesn't touch m_obj.
        if (!isChangeColor) return;
        for (const Ref<Renderer>& renderer : m_obj->GetBelow<Renderer>()) {
            // The tint goes onto copies, so other models that share these materials keep their
            // colour. The factor brightens it: a channel of .4 becomes .7.
            std::vector<Ref<Material>> tinted;
            for (const Ref<Material>& material : renderer->Materials())
                tinted.emplace_back(material->Copy(this))->SetColor(m_changeColor * 1.75f);
            // Set as a whole list in the order read, so each copy takes its original's place.
            renderer->SetMaterials(tinted);
        }
    }
    Color m_changeColor;
    bool isChangeColor = false;
    Ref<SceneObject> m_obj;
};

static Registered<ChangeColor> registered;

}
