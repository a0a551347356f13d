#pragma once
// The look of a text field: a light around the one that is written into, a hint in an empty one, red for what is refused.
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiField : public Component {
public:
    void SetBad(bool bad) { _isBad = bad; }  // until the player writes into it again

private:
    void OnFrame() override;
    Ref<TextField> _field = Get<TextField>();
    Ref<Label> _txtHint = Bind("hint");
    bool _isBad = false;
};

}
