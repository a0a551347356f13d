// Supplies of the week, taken one after the other; some want a card.
#include "actors/Claims.h"
#include "data/GameConfig.h"
#include "data/MarketConfig.h"
#include "data/Pages.h"
#include "net/ServerClock.h"
#include "net/actions/Market.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiCountdown.h"

namespace game {

// The step the server keeps decides everything here: which cells are gone, which one has the
// button and whether there is a red point.
class guiCampaignSupply : public uiGameWnd {
public:
    // The flag falls before the window opens, so a red point asked for while it opens already
    // counts the player as having looked.
    void Show() override { _bRPEveryEnterGame = false, uiGameWnd::Show(); }
    bool IsRedPointLogic(uint index) override;

private:
    static const GameConfig& Config() { return Tables().GetGameConfig(); }
    // The number taken is also the index of the next one: after 3, cells 0 to 2 are gone and cell
    // 3 has the button. Reads the player without a test, so callers check Me() first.
    static uint GetStep() { return Me()->ucCampaignSupplyGotStep; }
    static SupplyCard LookAtCard(uint step) { return LookAtSupplyCard(Mine(), step, Now()); }
    void OnLoad() override {
        for (uint i = 0; i < _arrCell.size(); ++i) _arrCell[i]->Bind<Button>("Button")->OnClick([this, i] { OnClickGet(i); });
    }
    void OnUpdateUI() override;
    void OnClickGet(uint idx);

    bool _bRPEveryEnterGame = true;  // something is missing: told until the player has looked
    std::vector<Ref<SceneObject>> _arrCell = Bind("cells")->Children();
    Ref<SceneObject> _widget = Bind("image(Widget)");
    // Read once, before OnUpdateUI shrinks the widget, and declared after _widget because members
    // are set up in the order they stand. Measuring again later would shrink it from an already
    // smaller height.
    const float _fHeight = _widget->Height();  // with all cells
    Ref<uiCountdown> _txtLeft = Bind("text(Left)");
};

static Registered<guiCampaignSupply> registered;

void guiCampaignSupply::OnUpdateUI() {
    constexpr uint ofMarket = 22;  // its own box says what is in it
    if (!Me()) return;
    _txtLeft->Until(Now() + ServerClock::Instance().GetWeekEndLeaveTime());
    int shown = 0;
    for (uint i = 0; i < _arrCell.size(); ++i) {
        const Ref<SceneObject> cell = _arrCell[i];
        cell->SetActive(i >= GetStep() && Has(Config().vecCampaignSupplyReward, i));
        if (!cell->IsActive()) continue;
        ++shown;
        const auto box = Tables().GetGiftBox(GetSupplyBox(i));
        cell->Bind<languageSwitch>("text(Value)")
            ->FormatFill(Has(Config().vecCampaignSupplyValue, i) ? Config().vecCampaignSupplyValue[i] : 0);
        // For that one box the slots show its own drop table, for others the reward in the config.
        UpdateRewardSlot(box && box->id == ofMarket ? box->idDropTable : Config().vecCampaignSupplyReward[i],
            cell->Bind("items")->GetBelow<Button>());
        cell->Bind("on")->SetActive(i == GetStep());
        cell->Bind("Button")->SetActive(i == GetStep());
        // Where it leads.
        cell->Bind<Label>("Button/text")
            ->SetText(LookAtCard(i) == SupplyCard::Missing ? box->gtName.GetText() : Tables().GetGameTextByORG("领取"));
        cell->Bind("lock")->SetActive(i != GetStep());
    }
    constexpr float row = 240;  // two of them and their gap
    // The whole division drops a row when both of its cells are gone: of 8 cells, 7 shown take off
    // nothing, 5 shown take off (8 - 5) / 2 = 1 row, or 240.
    _widget->SetHeight(_fHeight - row * float((int(_arrCell.size()) - shown) / 2));
}

void guiCampaignSupply::OnClickGet(uint idx) {
    // A tap on a cell other than the current one is ignored, so supplies can't be taken out of
    // order.
    if (!Me() || !Has(Config().vecCampaignSupplyReward, idx) || idx != GetStep()) return;
    const SupplyCard card = LookAtCard(idx);
    if (card == SupplyCard::Held) Server().Request_Action(actionCampaignSupplyGetReward, idx);
    else if (card == SupplyCard::Missing) guiManager::Open(eDlgWelfareInfo, eWelfareSuperCard), OnClickClose();
}

bool guiCampaignSupply::IsRedPointLogic(uint) {
    // Once all are taken, the step lies past the last reward and the point stays off.
    if (!Me() || !Has(Config().vecCampaignSupplyReward, GetStep())) return false;
    const SupplyCard card = LookAtCard(GetStep());
    // A supply that can be taken keeps its point until it is taken; a missing card loses it with
    // the first look.
    return card == SupplyCard::Held || (card != SupplyCard::Unknown && _bRPEveryEnterGame);
}

}
