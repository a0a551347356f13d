#pragma once
// What a next level brings and costs: power, attributes, price, and the button that buys it.
#include "actors/Steps.h"
#include "uiAttributes.h"

namespace game {

struct Growth {
    Step step;
    RoleAttr now = {}, next = {};
    Call raise = {};
    std::string needs = {};   // what is missing, in words
    std::string button = {};  // what stands there, if not what the layout says
};

class uiGrowth : public Component {
public:
    void Show(const Growth& growth);

private:
    void OnFrame() override;
    uint _idItem = 0, _have = 0;  // what it costs, and how many he has as it is shown
    Ref<uiAttributes> _attributes = Bind("attributes");
    Ref<Label> _txtPower = Bind("text(Power)"), _txtGain = Bind("text(More)"), _txtCost = Bind("text(Cost)"), _txtHeld = Bind("text(Held)"),
               _txtNeeds = Bind("text(Needs)");
    Ref<SceneObject> _txtMax = Bind("text(Max)");
    Ref<Button> _btnCost = Bind("cost"), _btnRaise = Bind("Button(Raise)");
};

}
