/*
 * Fills the panel for one growth step and wires its button to the purchase. Show draws everything
 * from the Growth it is given and remembers the price item and the stock in _idItem and _have.
 * OnFrame compares that stock with the backpack and has the surrounding window refresh itself when
 * it differs.
 */
#include "uiGrowth.h"
#include "Managers.h"
#include "actors/Account.h"
#include "actors/Strength.h"
#include "app/Pace.h"
#include "engine/describe.h"
#include "guiManager.h"
#include "languageSwitch.h"
#include "net/eMoneyType.h"

namespace game {

static Registered<uiGrowth> registered;

void uiGrowth::Show(const Growth& g) {
    const Step& step = g.step;
    const bool isLast = !step.kind;
    _attributes->Show(&g.now, isLast ? Row<const RoleAttr>() : Row<const RoleAttr>(&g.next));
    // Signed 64 bit, so that a next level with less power gives a negative difference and no gain,
    // not a huge number.
    const int64_t power = CalculateFightValue(g.now), more = int64_t(CalculateFightValue(g.next)) - power;
    _txtPower->SetText("<sprite=15>" + std::to_string(power));
    _txtGain->SetText(!isLast && more > 0 ? "  +" + std::to_string(more) : "");

    const auto item = step.idItem ? Item::New(step.idItem) : nullptr;
    // A step without an item is paid in coins. Both ways read the hero, so there must be one when
    // Show is called.
    const uint have = item ? Mine().GetBackpack().QueryItemAmount(step.idItem) : Me()->uCoin, need = item ? step.amount : step.coins;
    _idItem = step.idItem, _have = have;
    // UpdateItemSlot prints only counts above 0, so this leaves its number blank.
    if (item) item->SetOverlayNum(0);  // how many stands beside it
    const Ref<uiGameWnd> wnd = uiGameWnd::Of(Object());
    wnd->UpdateItemSlot(_btnCost, item);
    uiGameWnd::SetClick(_btnCost, [wnd, item] { wnd->OnClickItem(item); });
    _btnCost->SetActive(bool(item));
    _txtCost->SetText(item ? item->GetItemData()->gtName.GetText() : "");
    _txtHeld->SetText(
        need ? (item ? "" : "<sprite=1>") + guiManager::GetOverlayColorString(Format("{0}/{1}", {have, need}), have >= need) : "");

    _txtMax->SetActive(isLast);
    _txtNeeds->SetText(step.needs ? g.needs : "");
    _btnRaise->SetActive(!isLast && !step.needs);
    const Ref<languageSwitch> text = _btnRaise->Find("text");
    text->Get<Label>()->SetText(g.button.empty() ? text->GetORGTxt() : g.button);
    // The step and the call are copied, as the Growth may be gone by the time of the click. Stock
    // is asked for anew because it may have changed since the panel was drawn; a shortage returns
    // before raise runs.
    uiGameWnd::SetClick(_btnRaise, [step, raise = g.raise] {
        if (step.coins > Me()->uCoin) return guiManager::OnNeedMoreMoney(eMoneyCoin);
        if (step.amount > Mine().GetBackpack().QueryItemAmount(step.idItem)) return guiManager::Open(eDlgDiamondBuy, 0, step.idItem);
        raise();
    });
}

void uiGrowth::OnFrame() {  // the road goes on behind the window, and brings more
    if (!_idItem || !Me() || !Each(.5)) return;
    const uint have = Mine().GetBackpack().QueryItemAmount(_idItem);
    // The exchange stores the new count at once, so one change asks for one refresh.
    if (have != std::exchange(_have, have)) uiGameWnd::Of(Object())->UpdateUIInfo();
}

}
