// On a column: its texts are as high as they are written, at least as authored, and it is as high as all that is seen in it.
#include "engine/describe.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiFit : public Component {
public:
    static void Describe(Class& c) { c.Field("around", &uiFit::_fAround); }

private:
    void OnLoad() override {
        for (auto& child : Object()->Children())
            if (const Ref<Label> text = child->Get<Label>()) _listText.emplace_back(text, child->Height());
    }
    void OnLateFrame() override { Fit(); }
    void Fit() {
        for (auto& [text, least] : _listText) SetHeight(text->Object(), std::max(text->TextHeight(), least));
        Ref<SceneObject> first, last;
        for (auto& child : Object()->Children()) {
            if (!child->IsActive()) continue;
            if (const Ref<uiFit> inner = child->Get<uiFit>()) inner->Fit();
            last = child;
            if (!first) first = child;
        }
        if (!last) return;
        const float top = first->LocalPosition().y + first->Height() / 2, bottom = last->LocalPosition().y - last->Height() / 2;
        SetHeight(Object(), top - bottom + 2 * (Object()->Height() / 2 - top));  // the padding above is that below
        if (_fAround) SetHeight(Object()->Parent(), Object()->Height() + _fAround);
    }
    static void SetHeight(Ref<SceneObject> object, float height) {
        if (std::abs(object->Height() - height) > .5f) object->SetHeight(height);
    }

    std::vector<std::pair<Ref<Label>, float>> _listText;
    float _fAround = 0;  // what its window has above and below it; 0: the window has a height of its own
};

static Registered<uiFit> registered;

}
