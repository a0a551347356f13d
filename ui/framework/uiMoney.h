#pragma once
// Shows how much of a currency the hero has. It keeps itself up to date.
#include "engine/widgets.h"
#include "net/eMoneyType.h"

namespace game {

using namespace engine;

class uiMoney : public Component {
public:
    static void Describe(Class&);
    void SetType(eMoneyType type);  // with its picture

private:
    void OnEnable() override;
    void OnFrame() override;
    int64_t GetMoney() const;
    Ref<Label> _txt = Bind("text");
    bool _bDiamonds = false;
    eMoneyType _eType = eMoneyCoin;
    int64_t _from = 0, _shown = 0, _to = 0;  // it rolls there within a second
    float _fPassed = 0;
};

}
