// The title of a window between two wings. They are shorter beside a long one, which pushes them apart, and in a narrow window. The longest
// has none.
#include "engine/describe.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiCaption : public Component {
    void OnLateFrame() override {
        const float width = _txt->TextWidth();
        if (width == _fWidth) return;
        _fWidth = width;
        const bool isShort = width > 280 || Object()->Parent()->Width() < 860;
        Get<Image>()->SetSprite(isShort ? "skin/title_short" : "skin/title");
        Object()->SetWidth(isShort ? width + 280 : 860);
        Get<Image>()->SetEnabled(Object()->Width() < Object()->Parent()->Width() - 40);
    }

    Ref<Label> _txt = Bind("title");
    float _fWidth = 0;
};

static Registered<uiCaption> registered;

}
