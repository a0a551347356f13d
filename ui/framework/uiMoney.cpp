// Shows how much of a currency the hero has. It keeps itself up to date.
#include "actors/Player.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include "engine/widgets.h"

namespace game {

class uiMoney : public Component {
public:
    static void Describe(Class& c) { c.Field("diamonds", &uiMoney::_bDiamonds); }

private:
    void OnEnable() override { UpdateRichInfo(); }
    void OnFrame() override {
        if (Clock::Frame() % 10 == 0) UpdateRichInfo();
    }
    void UpdateRichInfo() {
        if (const auto hero = Player::Self()) _txt->SetText(std::to_string(_bDiamonds ? hero->GetDiamond() : hero->GetCoin()));
    }
    Ref<Label> _txt = Bind("text");
    bool _bDiamonds = false;
};

static Registered<uiMoney> registered;

}
