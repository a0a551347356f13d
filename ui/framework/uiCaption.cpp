// The title of a window between two wings. A long one pushes them apart, and they are shorter then.
#include "engine/describe.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiCaption : public Component {
    void OnLateFrame() override {
        const float width = _txt->TextWidth();
        if (width == _fWidth) return;
        _fWidth = width;
        const bool isLong = width > 280;
        Get<Image>()->SetSprite(isLong ? "skin/title_short" : "skin/title");
        Object()->SetWidth(isLong ? width + 280 : 860);
    }

    Ref<Label> _txt = Bind("title");
    float _fWidth = 0;
};

static Registered<uiCaption> registered;

}
