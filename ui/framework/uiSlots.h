#pragma once
// A list whose places the window fills itself: for bags, portraits, companions.
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiSlots : public Component {
public:
    using Fill = std::function<void(int idx, Ref<Button> btn)>;
    static constexpr int Page = 20;  // places of a bag that are there even if it holds less
    void Show(int count, Fill fill) {
        _fill = std::move(fill);
        Get<ListView>()->Refresh(count);
    }
    void FillRow(int idx, Ref<Button> btn) const { _fill(idx, btn); }

private:
    Fill _fill;
};

}
