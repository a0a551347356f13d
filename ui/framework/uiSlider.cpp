// Draws the value of a slider: how far its bar is filled, and where the knob is.
#include "engine/describe.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiSlider : public Component {
    void OnLoad() override {
        Get<Slider>()->OnChange([this](float) { Show(); });
        Show();
    }
    void Show() {
        const float part = Get<Slider>()->Part();
        _imgFill->SetFill(part);
        _imgKnob->Object()->SetAnchoredPosition({part * (Object()->Width() - _imgKnob->Object()->Width()), 0});
    }

    Ref<Image> _imgFill = Bind("fill"), _imgKnob = Bind("knob");
};

static Registered<uiSlider> registered;

}
