// What comes on top of the server's gifts, of all and of a day's, and boxes whose price comes back after some days.
#include "actors/Claims.h"
#include "actors/Gear.h"
#include "actors/GlobalFunctions.h"
#include "app/Pace.h"
#include "data/AdvancedConfig.h"
#include "data/DropTable.h"
#include "data/MarketConfig.h"
#include "data/Pages.h"
#include "data/PetConfig.h"
#include "data/SkinConfig.h"
#include "data/StoryMissionConfig.h"
#include "net/ServerClock.h"
#include "net/actions/Market.h"
#include "net/eMoneyType.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiButtonDisable.h"
#include "ui/framework/uiModelStage.h"
#include "ui/framework/uiPage.h"

namespace game {

class guiGiftBox : public uiGameWnd {  // one of its pages at a time, without a tab of its own
public:
    void ShowPage(int page, uint, uint) override {
        // A negative page, as when none is asked for, opens the first.
        for (int i = 0; i < int(_arrPage.size()); ++i) _arrPage[size_t(i)]->SetActive(i == std::max(page, 0));
        UpdateUIInfo();
    }
    // The page is asked even while it is hidden. The pages read the player without a test, hence
    // Me() first.
    bool IsRedPointLogic(uint index) override { return Me() && At(_arrPage, PageOf(index))->IsDue(); }

private:
    static eGiftBoxPage PageOf(uint redPoint) {
        if (redPoint == eRedGiftBoxFree) return eGiftBoxFree;
        // A number that is neither of the two named ones falls to the daily page.
        return redPoint == eRedGiftBoxFirstPurchase ? eGiftBoxFirstPurchase : eGiftBoxDaily;
    }
    void OnUpdateUI() override {
        for (const auto& page : _arrPage)
            if (Me() && page->IsActive()) page->UpdatePage();
    }
    std::vector<Ref<uiPage>> _arrPage = GetBelow<uiPage>();  // as in eGiftBoxPage
};

// The frame for the three pages below: it looks after tabs, button and the search for something
// due, while each page says by IsBoxDue, OnClick and UpdatePage what its boxes are.
class uiBoxPage : public uiPage {  // a tab for each box, what it holds, and one button
protected:
    void OnLoad() override {
        _tabs->OnSelect([this](int) { UpdatePage(); });
        _btn->OnClick([this] { OnClick(GetTab()); });
    }
    void OnEnable() override {  // its tabs have no red points: it opens on the one that the main screen's is for
        // IsDue has just found one, so FindDue can't give -1 here.
        if (Me() && IsDue()) _tabs->Select(FindDue());
    }
    bool IsDue() override { return FindDue() >= 0; }
    virtual bool IsBoxDue(uint tab) const = 0;
    virtual void OnClick(uint tab) = 0;
    uint GetTab() const { return uint(std::max(_tabs->GetSelected(), 0)); }
    // Three states on one button: taken hides it behind the mark, due lets it be pressed, closed
    // leaves it visible but disabled.
    void ShowGift(Gift state) {
        ShowButton(state == Gift::Taken, guiManager::GetGameText(state == Gift::Due ? 105 : 104));
        _btn->Get<uiButtonDisable>()->SetDisable(state == Gift::Closed);
    }
    void ShowButton(bool isGot, const std::string& text) {
        _btn->SetActive(!isGot);
        _tfGot->SetActive(isGot);
        _btn->Find<Label>("text")->SetText(text);
    }
    // The first due tab wins: with 1 and 2 due it gives 1. The count comes from the tabs in the
    // window, so IsBoxDue must cope with each of them.
    int FindDue() const {
        const int tabs = int(_tabs->Object()->Children().size());
        for (int tab = 0; tab < tabs; ++tab)
            if (IsBoxDue(uint(tab))) return tab;
        return -1;
    }
    void NameTab(uint tab, const std::string& name) { _tabs->Object()->Child(int(tab))->Find<Label>("text")->SetText(name); }
    Ref<uiTabs> _tabs = Bind("Tab Menu");
    Ref<Button> _btn = Bind("Button");
    Ref<SceneObject> _tfGot = Bind("image(got)");
    std::vector<Ref<Button>> _arrItem = Bind("items")->GetBelow<Button>();
};

class uiFirstPurchasePage : public uiBoxPage {
    struct Tier {
        uint value, power;
    };
    // One entry for each tab, in the order of the first-purchase lists in the market config, as
    // the same index reads them all.
    static constexpr Tier s_tiers[] = {{5888, 150000}, {12888, 150000}, {38888, 150000}};
    static const MarketConfig& Config() { return Tables().GetMarketConfig(); }
    bool IsBoxDue(uint tier) const override { return GetFirstThanks(*Me(), tier) == Gift::Due; }
    void UpdatePage() override;
    void OnClick(uint tier) override {
        // The button's look is not relied on; the state is asked again at the tap.
        if (IsBoxDue(tier)) guiManager::AskReward(actionIAPGetFirst, tier);
    }
    void ShowModel(uint tier);
    Ref<uiModelStage> _stage = Bind("models");
    Ref<languageSwitch> _txtValue = Bind("text(Value)"), _txtPower = Bind("text(Power)"), _txtNeed = Bind("text(Need)");
};

void uiFirstPurchasePage::UpdatePage() {
    const uint tier = GetTab();
    const Gift state = GetFirstThanks(*Me(), tier);
    Wnd()->UpdateRewardSlot(At(Config().vecFirstIAPDroptable, tier), _arrItem);
    _txtValue->FormatFill(s_tiers[tier].value);
    _txtPower->FormatFill(s_tiers[tier].power);
    _txtNeed->SetActive(state == Gift::Closed);
    // The smaller of the two is taken off because the numbers are unsigned: of 100 needed, 30
    // bought leave 70, and 150 bought leave 0 instead of wrapping round to a huge number.
    _txtNeed->FormatFill(Config().vecFirstIAPValue[tier] - std::min(Me()->uTotalIAP, Config().vecFirstIAPValue[tier]));
    ShowGift(state);
    // A refresh of the same tier needn't set up its model again.
    if (_stage->IsNew(tier)) ShowModel(tier);
}

void uiFirstPurchasePage::ShowModel(uint tier) {
    if (tier == 0) {
        const auto& shown = Tables().GetStoryMissionConfig().listUIData;
        // The list may be too short or the pet unknown; then no model is set.
        if (const auto pet = Has(shown, 1) ? Tables().GetPetData(shown[1]) : nullptr) _stage->ShowModel(std::string(pet->arrPrefab[0]));
        return;
    }
    if (tier == 1) {
        if (const auto mount = Tables().GetSkinData(eSkinMount, 6)) _stage->ShowModel(std::string(mount->szPrefab));
        return;
    }
    // The remaining tier shows the player's own hero.
    _stage->ShowHero(Dressed(*Me(), 1));
}

class uiDayPurchasePage : public uiBoxPage {
    // Which box belongs to a tab depends on the server's clock, so it is looked up each time and
    // not kept.
    static Row<const GiftBoxData> BoxOf(uint tab) { return GetDayThanksBox(tab, ServerClock::Instance()); }
    static Gift GetState(uint tab) { return GetDayThanks(*Me(), tab, ServerClock::Instance()); }
    bool IsBoxDue(uint tab) const override { return GetState(tab) == Gift::Due; }
    void UpdatePage() override {
        const std::string name = Tables().GetGameTextByORG("{0} 钻石");
        // A tab without a box keeps the name it has.
        for (uint tab = 0; tab < 2; ++tab)
            if (BoxOf(tab)) NameTab(tab, Format(name, {BoxOf(tab)->uPerdayGiftboxLimitDiamond}));
        const auto box = BoxOf(GetTab());
        if (!box) return;
        Wnd()->UpdateFixedRewardSlot(box->idDropTable, _arrItem);
        _txtDesc->SetText(box->gtDesc.GetText());
        ShowGift(GetState(GetTab()));
    }
    void OnClick(uint tab) override {
        // The box's own number goes along with the tab, as the tab alone stands for different
        // boxes at different times.
        if (IsBoxDue(tab)) guiManager::AskReward(actionIAPGetPerdayFirst, tab, BoxOf(tab)->id);
    }
    Ref<Label> _txtDesc = Bind("text(Desc)");
};

// A box goes from ForSale by purchase to Waiting, then Due when its price can be claimed, and
// Returned once it has been. The button buys in the first state, counts down in the second and
// claims in the third.
class uiFreeBoxPage : public uiBoxPage {
    // The types must follow one another without a gap, in the order of the tabs.
    static Row<const GiftBoxData> BoxOf(uint tab) { return Tables().GetGiftBoxByType(eGiftBoxZeroType0 + tab); }
    bool IsBoxDue(uint tab) const override { return BoxOf(tab) && GetFreeBox(*Me(), *BoxOf(tab), Now()) == FreeBox::Due; }
    void OnFrame() override {
        // Five times a second is enough for a countdown, and just the button is redone; the slots
        // and texts stay as UpdatePage left them.
        if (Each(.2) && Me()) ShowState();
    }
    void UpdatePage() override;
    void ShowState();
    void OnClick(uint tab) override;
    Ref<languageSwitch> _txtPrice = Bind("text(Price)"), _txtDays = Bind("text(Days)");
    Ref<Label> _txtDesc = Bind("text(Desc)");
};

void uiFreeBoxPage::UpdatePage() {
    for (uint tab = 0; tab < 5; ++tab)
        if (BoxOf(tab)) NameTab(tab, BoxOf(tab)->gtName.GetText());
    const auto box = BoxOf(GetTab());
    if (!box) return;
    Wnd()->UpdateFixedRewardSlot(box->idDropTable, _arrItem);
    _txtPrice->FormatFill(box->uPerdayGiftboxLimitDiamond);
    _txtDesc->SetText(box->gtDesc.GetText());
    // Days first, then the diamonds that come back.
    _txtDays->FormatFill(box->uZeroGiftboxNeedDays, box->uPerdayGiftboxLimitDiamond);
    ShowState();
}

void uiFreeBoxPage::ShowState() {
    const auto box = BoxOf(GetTab());
    if (!box) return;
    const FreeBox state = GetFreeBox(*Me(), *box, Now());
    // The text for a box that is due. The two states below replace it, and for Returned it doesn't
    // matter, as the button is hidden.
    std::string text = guiManager::GetGameText(105);
    if (state == FreeBox::ForSale) text = Format("<sprite=0>{0}", {box->uPerdayGiftboxLimitDiamond});
    if (state == FreeBox::Waiting) text = GlobalFunctions::FormatLeaveTime(GetPriceBackTime(*Me(), *box) - Now(), true);
    ShowButton(state == FreeBox::Returned, text);
}

void uiFreeBoxPage::OnClick(uint tab) {
    const auto box = BoxOf(tab);
    if (!box) return;
    // Worked out at the tap, since the state on the screen can be a moment old and a wait may just
    // have ended.
    const FreeBox state = GetFreeBox(*Me(), *box, Now());
    if (state == FreeBox::Due) guiManager::AskReward(actionZeroGiftboxGet, box->id);
    // Due has been dealt with above and leaves here, together with Waiting and Returned.
    if (state != FreeBox::ForSale) return;
    // Exactly the price is enough: 100 diamonds buy a box for 100, while 99 lead to the offer of
    // more.
    if (Me()->uDiamonds < box->uPerdayGiftboxLimitDiamond) guiManager::OnNeedMoreMoney(eMoneyDiamond);
    else Server().Request_Action(actionZeroGiftboxBuy, box->id);
}

static Registered<guiGiftBox, uiFirstPurchasePage, uiDayPurchasePage, uiFreeBoxPage> registered;

}
