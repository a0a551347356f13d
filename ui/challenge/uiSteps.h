#pragma once
// A way of a few places: which are passed, which is chosen.
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiSteps : public Component {
public:
    void Show(uint32_t passed, int selected = -1);
    void OnSelect(std::function<void(int idx)> call);

private:
    std::vector<Ref<Button>> _arrPlace = Bind("places")->GetBelow<Button>();
};

}
