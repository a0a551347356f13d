#pragma once
// A row of stars, of which the first ones shine.
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiStars : public Component {
public:
    void Show(uint32_t lit, uint32_t total = ~0u);  // total: how many are seen

private:
    std::vector<Ref<Image>> _arrStar = GetBelow<Image>();
};

}
