// The shops for each currency, the mystery places, the free pack, and what each VIP level gives.
#include "actors/Challenges.h"
#include "actors/GlobalFunctions.h"
#include "actors/Trades.h"
#include "app/ChannelInterface.h"
#include "app/Number.h"
#include "app/Pace.h"
#include "data/MarketConfig.h"
#include "data/Pages.h"
#include "net/actions/Market.h"
#include "net/eMoneyType.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiButtonDisable.h"
#include "ui/framework/uiMoney.h"
#include "ui/framework/uiPage.h"
#include "ui/framework/uiReader.h"
#include "ui/framework/uiTabs.h"
#include "uiGoods.h"

namespace game {

// The window has two faces. The shop layer draws the selected tab, while the VIP layer leaves its
// drawing to uiVipPage and may carry the points layer as well. ShowPage switches layers and tabs;
// OnUpdateUI then fills what is active.
class guiShop : public uiGameWnd {
public:
    void Show() override;
    void ShowPage(int page, uint a, uint b) override;  // an eShopPage
    bool IsRedPointLogic(uint index) override;
    void UpdateHelpRedPoint() override;

private:
    struct Shelf {
        eShopType type;
        eMoneyType money;
    };
    // ShowGoods looks a shelf up by page number, so the rows must stand in the order of the goods
    // tabs. The pack page goes to ShowFreePack and needs no row.
    static constexpr Shelf s_shelves[] = {{eShopDiamond, eMoneyDiamond}, {eShopExpedition, eMoneyExpedition}, {eShopPVP, eMoneyPvp},
        {eShopBless, eMoneyScore}, {eShopMystery, eMoneyDiamond}};

    void OnLoad() override;
    void OnUpdateUI() override;
    void OnFrame() override;
    void ShowVipWnd(bool bShowGetPoint);
    void ShowGoods(int page);
    void ShowFreePack();
    void ShowMysteryTime();
    void OnClickReflash();

    Ref<uiTabs> _tabs = Bind("Tab Menu");
    Ref<SceneObject> _tfShop = Bind("Layer(Shop)"), _tfVip = Bind("Layer(VipMaket)"), _tfVipPoints = Bind("Layer(VipPointShop)"),
                     _tfMystery = Bind("image (mystery)"), _tfGoods = Bind("goods"), _tfPack = Bind("IAPLimit");
    Ref<uiPage> _vip = Bind("Image(VipInfo)");
    Ref<uiGoods> _goods = Bind("List");
    Ref<uiMoney> _money = Bind("shopmoney");
    Ref<SceneObject> _tfCoins = Bind("Layer(Shop)/coins");
    Ref<languageSwitch> _txtTime = Bind("image (mystery)/text(Time)");
    Ref<Button> _btnReflash = Bind("Button(Reflash)"), _btnPack = Bind("IAPLimit/Button(Get)");
};

// The points layer and uiVipPage share this. The bar counts from the threshold of the level he
// holds: with thresholds 100 and 300 and 150 points it shows 50/200, a quarter full. The row of
// his level must exist; OnUpdateUI checks that first.
static void ShowVipProgress(Ref<SceneObject> panel) {  // from his level to the next
    const _stPlayerData& data = *Me();
    const auto held = Tables().GetVipData(data.ucVipLevel), next = Tables().GetVipData(data.ucVipLevel + 1u);
    // The values are unsigned, hence min: 80 points at a threshold of 100 give 0 instead of
    // wrapping to a huge number.
    const uint have = data.uVipPoints - std::min(held->uPointsNeed, data.uVipPoints),
               need = next ? next->uPointsNeed - std::min(held->uPointsNeed, next->uPointsNeed) : 0;
    panel->Bind<Label>("text(MyLevel)")->SetText(std::to_string(data.ucVipLevel));
    // Without a next level need is 0, so the bar is full and the text gives the total of his
    // points instead of a fraction.
    panel->Bind<Image>("bar/fill")->SetFill(need ? float(have) / float(need) : 1);
    panel->Bind<Label>("bar/text")->SetText(next ? Format("{0}/{1}", {have, need}) : std::to_string(data.uVipPoints));
}

void guiShop::OnLoad() {
    _tabs->OnSelect([this](int) { _goods->Get<ListView>()->ScrollToTop(), UpdateUIInfo(); });
    _btnReflash->OnClick([this] { OnClickReflash(); });
    _btnPack->OnClick([] {  // no gear is in it
        if (!HasRoomForThings(Mine())) return guiManager::ShowTip(Red, guiManager::GetGameText(242));
        Server().Request_Action(actionGetFreePerdayGiftbox, eFreeGiftboxSpecailLimit);
    });
}

void guiShop::Show() {
    const uint last = Me() ? Me()->uShopLastReflashTime : 0;
    // With a last refresh at 1000 and an interval of 7200 this asks from 8201 on. It passes no 1,
    // unlike the refresh he pays for in OnClickReflash.
    if (Me() && last + Tables().GetShopAutoReflashSecond() < Now()) Server().Request_Action(actionShopReflash);
    if (!IsActive()) ShowPage(eShopPageDiamond, 0, 0);  // a lost link leaves him on his VIP page
    uiGameWnd::Show();
}

// The two VIP pages are layers and not tabs, so they are sorted out before the number reaches the
// tabs.
void guiShop::ShowPage(int page, uint, uint) {
    if (page == eShopPageVip || page == eShopPageVipPoints) return ShowVipWnd(page == eShopPageVipPoints);
    // A negative page leaves the layers and the selected tab as they are.
    if (page < 0) return;
    _tfShop->SetActive(true);
    _tfVip->SetActive(false);
    _tfVipPoints->SetActive(false);
    _tabs->Select(page);
    UpdateUIInfo();
}

// The VIP layer stays active under the points layer, so OnUpdateUI fills both.
void guiShop::ShowVipWnd(bool bShowGetPoint) {
    _tfShop->SetActive(false);
    _tfVip->SetActive(true);
    _tfVipPoints->SetActive(bShowGetPoint);
    UpdateUIInfo();
}

void guiShop::OnUpdateUI() {
    // ShowVipProgress reads the row of his level without a test, and the goods and the pack read
    // the player, so both must be there before anything is drawn.
    if (!Me() || !Tables().GetVipData(Me()->ucVipLevel)) return;
    if (_tfVipPoints->IsActive()) ShowVipProgress(_tfVipPoints->Bind("image(Context)"));
    // While the VIP layer is up the shelves are hidden, so the work on tabs, goods and red points
    // is left out.
    if (_tfVip->IsActive()) return _vip->UpdatePage();
    const int page = _tabs->GetSelected();
    _tfPack->SetActive(page == eShopPagePack);
    _tfGoods->SetActive(page != eShopPagePack);
    // On a strict channel the diamond page shows this image too, because ShowMysteryTime then
    // writes the count of today's purchases into it.
    _tfMystery->SetActive(page == eShopPageMystery || (ChannelInterface::IsStrictChannel() && page == eShopPageDiamond));
    page == eShopPagePack ? ShowFreePack() : ShowGoods(page);
    UpdateHelpRedPoint();
}

// The mask keeps one bit for each free gift of the day, and a set bit means taken. The player must
// be there, so callers test Me() first.
static bool IsFreePackTaken() { return IsSet(Me()->uPerdayFreeGiftMask, eFreeGiftboxSpecailLimit); }

// The button and the "empty" mark exclude each other. The counter reads 0/1 before the gift is
// taken and 1/1 after it.
void guiShop::ShowFreePack() {
    const bool isTaken = IsFreePackTaken();
    UpdateRewardSlot(Tables().GetMarketConfig().arrPerdayFreeGiftboxDroptable[eFreeGiftboxSpecailLimit],
        _tfPack->Bind("items")->GetBelow<Button>());
    _btnPack->SetActive(!isTaken);
    _tfPack->Bind("empty")->SetActive(isTaken);
    _tfPack->Bind<Label>("text(Limit)")->SetText(guiManager::GetOverlayColorString(isTaken ? "1/1" : "0/1", !isTaken));
}

void guiShop::ShowGoods(int page) {
    const Shelf& shelf = At(s_shelves, page);
    const bool isOwnMoney = shelf.money != eMoneyDiamond;
    // Diamonds are shown by the coins layer and other currencies by the money field, so exactly
    // one of the two is active.
    _tfCoins->SetActive(!isOwnMoney);
    _money->SetActive(isOwnMoney);
    _money->SetType(shelf.money);

    const _stPlayerData& data = *Me();
    uiGoods::Goods goods;
    if (shelf.type == eShopMystery) {
        // An id of 0 is an empty entry and is passed over.
        for (const uint idShop : data.arrMysteryShopItems)
            if (idShop) goods.push_back(Tables().GetShopData(idShop));
    } else
        for (uint i = 0, level = GetMapLevelReached(data); i < Tables().GetShopAmountByType(shelf.type, level); ++i)
            goods.push_back(Tables().GetShopDataByTypeIdx(shelf.type, level, i));
    // Rows that weren't found must go before the level test, which reads every entry left. That
    // test then makes blanks of its own, and those must stay: from A, a missing row and B for
    // levels 30 to 50, a player of level 20 sees A and an empty place.
    std::erase(goods, Row<const ShopData>());
    for (auto& one : goods)
        if (data.uLevel < one->uLevelMin || data.uLevel > one->uLevelMax) one = {};  // nothing for his level: its place stays empty
    // Goods for diamonds get an empty sprite, the others the icon of their own money.
    _goods->Show(std::move(goods), isOwnMoney ? guiManager::GetMoneyIconByType(shelf.money) : Ref<Sprite>());
    _btnReflash->SetActive(!ChannelInterface::IsStrictChannel());
    _btnReflash->Bind<Label>("price")->SetText(std::to_string(Tables().GetShopReflashNeedDiamond()));
    // Written at once, so that a change of tab needn't wait for the next turn of OnFrame.
    ShowMysteryTime();
}

void guiShop::OnFrame() {
    if (Me() && Each(.2) && _tfMystery->IsActiveInTree()) ShowMysteryTime();
}
// With a last refresh at 1000 and an interval of 7200, at 8000 there are 200 seconds left. Once
// the time is past it shows 0, since the unsigned difference would wrap. A strict channel gets the
// purchase count instead.
void guiShop::ShowMysteryTime() {
    const uint now = Now(), next = Me()->uShopLastReflashTime + Tables().GetShopAutoReflashSecond();
    if (ChannelInterface::IsStrictChannel())
        _txtTime->Get<Label>()->SetText(
            Format("今日限购次数:{0}/{1}", {Me()->uTodayShoppingMarketTimes, ChannelInterface::STRICT_PURCHASES}));
    else _txtTime->FormatFill(GlobalFunctions::FormatLeaveTime(next > now ? next - now : 0, true));
}

void guiShop::OnClickReflash() {
    if (Me()->uDiamonds < Tables().GetShopReflashNeedDiamond()) return guiManager::OnNeedMoreMoney(eMoneyDiamond);
    // The 1 marks a refresh he asked for himself; Show sends the same action without it when the
    // interval is over.
    Server().Request_Action(actionShopReflash, 1);
    LetRead(_btnReflash);
}

// Level 0 has no reward. With VIP 3 and the bits of 1 and 2 set, only level 3 is due.
static bool IsVipRewardDue(uint level) { return level && level <= Me()->ucVipLevel && !IsSet(Me()->uVipRewardStep, level); }

bool guiShop::IsRedPointLogic(uint index) {
    if (!Me()) return false;
    if (index == eRedShopGoods) return !IsFreePackTaken();
    // AnyBelow stops short of its bound, so 1 is added to take in the level he holds.
    return index == eRedShopVip && AnyBelow(Me()->ucVipLevel + 1u, IsVipRewardDue);
}
// VIP rewards have no tab here, so the free pack alone can light one; IsRedPointLogic answers for
// both.
void guiShop::UpdateHelpRedPoint() {
    if (IsActive() && Me()) _tabs->ShowRedPoints([](int tab) { return tab == eShopPagePack && !IsFreePackTaken(); });
}

// What each VIP level gives

class uiVipPage : public uiPage {
    void OnLoad() override;
    // Each opening starts at his own level. A player of level 0 sees level 1, since 0 has no gifts
    // to show.
    void OnEnable() override { _uCurrentVipLevel = Me() ? std::max<uint>(Me()->ucVipLevel, 1) : 1; }
    void UpdatePage() override;
    // The sum is made in int because by may be -1. No range is tested here: UpdatePage hides the
    // arrow that would lead out of it.
    void Browse(int by) { _uCurrentVipLevel = uint(int(_uCurrentVipLevel) + by), UpdatePage(); }
    void OnClickBuy();
    void ShowGift(const char* name, uint idDropTable, bool isTaken);

    // Browsing ends here or at the last row of the VIP table, whichever comes first.
    static constexpr uint Levels = 20;
    uint _uCurrentVipLevel = 1;
    Ref<Button> _btnPrev = Bind("Button(Pre)"), _btnNext = Bind("Button(Next)");
    Ref<languageSwitch> _txtTomorrow = Bind("text(Tomorrow)"), _txtNeed = Bind("text(Need)"), _txtLevel = Bind("text(Level)"),
                        _txtOldPrice = Bind("super/text(OldPrice)"), _txtValue = Bind("free/text(Value)");
    Ref<Label> _txtPrice = Bind("super/Button(Get)/text(Price)");
    Ref<uiReader> _txtDesc = Bind("text(Desc)");
};

static Registered<guiShop, uiVipPage> registered;

void uiVipPage::OnLoad() {
    _btnPrev->OnClick([this] { Browse(-1); });
    _btnNext->OnClick([this] { Browse(1); });
    Bind<Button>("super/Button(Get)")->OnClick([this] { OnClickBuy(); });
    // The level sent is the one he is looking at, which may be lower than the one he holds.
    Bind<Button>("free/Button(Get)")->OnClick([this] { guiManager::AskReward(actionGetVipReward, _uCurrentVipLevel); });
    Bind<Button>("Button(GetVipPoints)")->OnClick([this] { Wnd()->ShowPage(eShopPageVipPoints, 0, 0); });
}

// A level he hasn't reached shows neither the button nor the mark. From his own level down exactly
// one of them is active, by isTaken.
void uiVipPage::ShowGift(const char* name, uint idDropTable, bool isTaken) {
    const Ref<SceneObject> gift = Find(name);
    const bool isOpen = Me()->ucVipLevel >= _uCurrentVipLevel;
    Wnd()->UpdateRewardSlot(idDropTable, gift->Bind("items")->GetBelow<Button>());
    gift->Bind("Button(Get)")->SetActive(isOpen && !isTaken);
    gift->Bind("taken")->SetActive(isOpen && isTaken);
}

void uiVipPage::UpdatePage() {
    const _stPlayerData& data = *Me();
    const auto next = Tables().GetVipData(data.ucVipLevel + 1u);
    ShowVipProgress(Object());
    // The count includes today, so after 4 days in a row it shows the points for day 5.
    _txtTomorrow->FormatFill(Tables().GetVipContinueRewardPoint(data.uContinueLoginDays + 1));
    _txtNeed->SetActive(bool(next));
    // With 150 points and a next threshold of 300 it says 150 more for that level; min keeps the
    // difference from going below 0.
    if (next) _txtNeed->FormatFill(next->uPointsNeed - std::min(data.uVipPoints, next->uPointsNeed), next->uLevel);
    _btnPrev->SetActive(_uCurrentVipLevel > 1);
    _btnNext->SetActive(_uCurrentVipLevel < Levels && Tables().GetVipData(_uCurrentVipLevel + 1));
    // The red marks on the arrows split the due levels around the one shown. With VIP 6 and level
    // 3 on view, the left arrow asks about 1 and 2 and the right one about 4 to 6.
    const auto isDueAbove = [this](uint level) { return level > _uCurrentVipLevel && IsVipRewardDue(level); };
    _btnPrev->Bind("red")->SetActive(AnyBelow(_uCurrentVipLevel, IsVipRewardDue));
    _btnNext->Bind("red")->SetActive(AnyBelow(data.ucVipLevel + 1u, isDueAbove));
    _txtLevel->FormatFill(_uCurrentVipLevel);
    const auto vip = Tables().GetVipData(_uCurrentVipLevel);
    // The arrows are already set at this point, so he can still leave a level without a row.
    if (!vip) return;
    _txtDesc->SetText(vip->gtDesc.GetText());
    _txtOldPrice->FormatFill(vip->uSuperGiftBoxDiamondPrice);
    _txtPrice->SetText(std::to_string(vip->uSuperGiftBoxDiamondPriceNow));
    _txtValue->FormatFill(vip->uRewardDiamondPrice);
    // The bought gift and the free one are kept in separate masks, both by level.
    ShowGift("super", vip->idSuperGiftBoxDropTable, IsSet(data.uVipGiftBoxFlag, _uCurrentVipLevel));
    ShowGift("free", vip->idRewardDropTable, IsSet(data.uVipRewardStep, _uCurrentVipLevel));
}

void uiVipPage::OnClickBuy() {
    const auto vip = Tables().GetVipData(_uCurrentVipLevel);
    if (!vip || !guiManager::CheckBagRoom()) return;
    // The reduced price counts, the same one that stands on the button; having exactly that much
    // is enough.
    if (Me()->uDiamonds < vip->uSuperGiftBoxDiamondPriceNow) guiManager::OnNeedMoreMoney(eMoneyDiamond);
    else Server().Request_Action(actionBuyVipGiftBox, _uCurrentVipLevel);
}

}
