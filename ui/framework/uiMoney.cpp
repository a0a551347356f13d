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
    void OnEnable() override {
        _shown = _from = _to = GetMoney();
        _txt->SetText(std::to_string(_to));
    }
    void OnFrame() override {
        if (const int64_t money = GetMoney(); money != _to) _from = _shown, _to = money, _fPassed = 0;
        if (_shown == _to) return;
        _fPassed += Clock::Delta();
        _shown = _fPassed >= 1 ? _to : _from + int64_t(double(_to - _from) * _fPassed);
        _txt->SetText(std::to_string(_shown));
    }
    int64_t GetMoney() const {
        const auto hero = Player::Self();
        return !hero ? 0 : _bDiamonds ? hero->GetDiamond() : hero->GetCoin();
    }
    Ref<Label> _txt = Bind("text");
    bool _bDiamonds = false;
    int64_t _from = 0, _shown = 0, _to = 0;  // it rolls there within a second
    float _fPassed = 0;
};

static Registered<uiMoney> registered;

}
