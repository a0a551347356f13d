/*
 * Subscribes on load to the slider of its own object and formats each reported value into the
 * bound label, which is not written before the first change.
 */
#include "app/Format.h"
#include "engine/describe.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class SliderValue : public Component {  // on a slider: writes its value into a label
public:
    static void Describe(Class& c) { c.Field("sliderValue", &SliderValue::sliderValue); }

private:
    void OnLoad() override {
        Get<Slider>()->OnChange([this](float value) { OnValueChange(value); });
    }
    void OnValueChange(float value) { sliderValue->SetText(Format("{0}", {value})); }
    Ref<Label> sliderValue;
};
static Registered<SliderValue> registered;

}
