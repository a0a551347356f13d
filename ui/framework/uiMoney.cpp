/*
 * Reads the hero's balance on every frame and rolls the label to it within a second; enabling it
 * or changing its type jumps there at once.
 */
#include "uiMoney.h"
#include "Managers.h"
#include "actors/Trades.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include "guiIcons.h"
#include "net/eMoneyType.h"

namespace game {

static Registered<uiMoney> registered;

void uiMoney::Describe(Class& c) { c.Field("diamonds", &uiMoney::_bDiamonds); }

void uiMoney::SetType(eMoneyType type) {
    _eType = type;
    _bDiamonds = type == eMoneyDiamond;
    Bind<Image>("icon")->SetSprite(guiIcons::GetMoneyIconByType(type));
    OnEnable();
}

int64_t uiMoney::GetMoney() const { return Me() ? game::GetMoney(*Me(), _bDiamonds ? eMoneyDiamond : _eType) : 0; }

void uiMoney::OnEnable() {
    _shown = _from = _to = GetMoney();
    _txt->SetText(std::to_string(_to));
}

void uiMoney::OnFrame() {
    // A change in mid-roll goes on from the number on screen: halfway from 100 to 200, a new
    // balance of 300 rolls on from 150.
    if (const int64_t money = GetMoney(); money != _to) _from = _shown, _to = money, _fPassed = 0;
    if (_shown == _to) return;
    _fPassed += Clock::Delta();
    _shown = _fPassed >= 1 ? _to : _from + int64_t(double(_to - _from) * _fPassed);
    _txt->SetText(std::to_string(_shown));
}

}
