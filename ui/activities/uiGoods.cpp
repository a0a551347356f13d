/*
 * Shows goods in a list and starts their purchase. Show stores the goods and an optional currency
 * picture, then refreshes the list; each row fetches its goods by index from the uiGoods on its
 * parent. LookAt turns goods and player data into an Offer, which decides the count, the limit
 * text and whether the row is sold out. A click checks the conditions again and then opens a
 * dialog, so nothing is bought in this code itself.
 */
#include "uiGoods.h"
#include "actors/Challenges.h"
#include "app/ChannelInterface.h"
#include "data/eCommonTipType.h"
#include "net/GuildCache.h"
#include "net/eMoneyType.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

struct Offer {
    std::string limit = {};    // how many are left, or what is still missing
    bool isSoldOut = false;
    int count = 1;             // pieces on the slot
};

class uiShopCellCallback : public ListRow {
    void OnLoad() override {
        // The row itself and its buying button share one handler. Hiding the button does not stop
        // clicks on the row, so OnClick has to check for sold out goods on its own.
        for (const auto& button : {Get<Button>(), _btnBuy}) button->OnClick([this] { OnClick(); });
    }
    void ScrollCellIndex(int idx) override;
    void OnClick();
    Row<const ShopData> _goods;
    Ref<Button> _btnSlot = Bind("slot"), _btnBuy = Bind("Button(Buy)");
    Ref<Label> _txtName = Bind("text(Goods)"), _txtLimit = Bind("text(Limit)"), _txtPrice = Bind("Button(Buy)/text(Price)");
    Ref<Image> _imgCurrency = Bind("Button(Buy)/image");
    Ref<SceneObject> _tfEmpty = Bind("empty");
};

static Registered<uiGoods, uiShopCellCallback> registered;

void uiGoods::Show(Goods goods, Ref<Sprite> currency) {
    _goods = std::move(goods);
    _currency = currency;
    _list->Refresh(int(_goods.size()));
}

// An index of 0 means that no daily record is kept for these goods, so they count as not bought
// today.
static uint BoughtToday(const ShopData& goods) { return goods.idxDataRecord ? At(Me()->arrTodayShopRecords, goods.idxDataRecord) : 0; }
// The VIP level must exist in the tables before this is called. IsSoldOutToday tests it first in
// its condition, and LookAt returns early without it.
static uint MostToday(const ShopData& goods) { return goods.uItemCnt + Tables().GetVipData(Me()->ucVipLevel)->uShopTimes; }

static bool IsSoldOutToday(const ShopData& goods) {
    return Tables().GetVipData(Me()->ucVipLevel) && goods.idxDataRecord && BoughtToday(goods) >= MostToday(goods);
}

static uint GetGuildLevel() { return GuildCache::Instance().GetGuildInfo() ? GuildCache::Instance().GetGuildInfo()->ucLevel : 0; }
// An empty string means that nothing is missing, and LookAt relies on this to go on to the daily
// limit.
static std::string GetLack(const ShopData& goods) {  // of the first condition that it has
    if (goods.uLimitPlayerLev) return Me()->uLevel < goods.uLimitPlayerLev ? guiManager::GetGameText(286, goods.uLimitPlayerLev) : "";
    if (goods.uLimitMapLev) return GetMapLevelReached(*Me()) < goods.uLimitMapLev ? guiManager::GetGameText(287, goods.uLimitMapLev) : "";
    return goods.uLimitGuildLev && GetGuildLevel() < goods.uLimitGuildLev ? guiManager::GetGameText(287, goods.uLimitGuildLev) : "";
}

static Offer LookAt(const ShopData& goods) {
    const _stPlayerData& data = *Me();
    Offer offer;
    // Relies on the order of the enum: types from eShopDiscountW14 on are sold as a pack of
    // uItemCnt pieces. A daily limit further down replaces this count with the pieces left.
    if (goods.eType >= eShopDiscountW14) offer.count = int(goods.uItemCnt);
    if (!Tables().GetVipData(data.ucVipLevel)) return offer;
    if (goods.eType == eShopMystery) {
        uint left = goods.uItemCnt;
        for (uint place = 0; place < data.arrMysteryShopItems.size(); ++place) {
            if (data.arrMysteryShopItems[place] != goods.idShop) continue;
            // What was bought is kept per place, in an array parallel to the items, hence the
            // search by idShop. The min stops the unsigned result at 0: of 3 pieces with 5
            // recorded as bought, none is left.
            left = goods.uItemCnt - std::min<uint>(data.arrMysteryShopBuyFlag[place], goods.uItemCnt);
            offer.isSoldOut |= !left;
        }
        offer.limit = guiManager::GetGameText(285, left);
        return offer;
    }
    offer.limit = GetLack(goods);
    if (!offer.limit.empty() || !goods.idxDataRecord) return offer;
    const uint bought = BoughtToday(goods), most = MostToday(goods);
    offer.isSoldOut = IsSoldOutToday(goods);
    // With 3 pieces and 2 more from the VIP level the most is 5; after buying 2 the slot shows 3
    // and the text 2/5.
    offer.count = int(most - std::min(bought, most));
    const std::string today = Format("{0}/{1}", {bought, most});
    offer.limit = guiManager::GetGameText(288) +
                  (offer.isSoldOut ? guiManager::GetOverlayColorString(today, false) : "<#56D23D>" + today + "</color>");
    return offer;
}

void uiShopCellCallback::ScrollCellIndex(int idx) {
    const Ref<uiGoods> list = Object()->Parent()->Get<uiGoods>();
    _goods = list->At(idx);
    const auto item = _goods ? Item::New(_goods->idItem) : nullptr;
    // An empty place gets a sold out Offer to hide its buying button, yet the sold out picture
    // stays off because that also needs goods.
    const Offer offer = _goods ? LookAt(*_goods) : Offer{.isSoldOut = true};
    if (item) item->SetOverlayNum(offer.count);
    uiGameWnd::Of(Object())->UpdateItemSlot(_btnSlot, item);
    uiGameWnd::SetClick(_btnSlot, [item] { guiManager::ShowItem(item); });
    _txtName->SetText(item && item->GetItemData() ? item->GetItemData()->gtName.GetText() : "");
    if (item) _txtName->SetColor(Item::GetItemQualityLevColor(item->GetItemQualityLev()));
    _txtLimit->SetText(offer.limit);
    _btnBuy->SetActive(!offer.isSoldOut);
    _tfEmpty->SetActive(_goods && offer.isSoldOut);
    if (!_goods) return;
    // A picture given to Show wins over the goods' own currency. Without one, price type 0 means
    // diamonds and other values mean coins.
    _imgCurrency->SetSprite(
        list->GetCurrency() ? list->GetCurrency() : guiManager::GetMoneyIconByType(_goods->uPriceType ? eMoneyCoin : eMoneyDiamond));
    _txtPrice->SetText(std::to_string(_goods->GetPrice(BoughtToday(*_goods))));
}

void uiShopCellCallback::OnClick() {
    if (!_goods || !Me() || _tfEmpty->IsActive()) return;
    const auto refuse = [](const std::string& why) { guiManager::ShowTip(Red, why); };
    const bool isOfMarket = _goods->eType == eShopDiamond || _goods->isRescourceShop();
    const uint price = _goods->GetPrice(BoughtToday(*_goods));
    // If a condition is unmet, LookAt returns before it sets isSoldOut, so the picture tested
    // above is not shown and the daily limit must be checked here again.
    if (IsSoldOutToday(*_goods)) return refuse(guiManager::GetGameText(284));  // which a lock hides
    if (!guiManager::CheckBagRoom()) return;
    if (isOfMarket && ChannelInterface::IsStrictChannel() && Me()->uTodayShoppingMarketTimes >= ChannelInterface::STRICT_PURCHASES)
        return refuse("今日购买次数已达上限!");
    // Goods outside the resource shop go to a dialog of their own, without a check of the player's
    // money here. The checks below are for resource goods alone.
    if (!_goods->isRescourceShop()) return guiManager::Open(eDlgDiamondBuy, 0, _goods->idItem, _goods->idShop);
    if (!_goods->uPriceType && Me()->uDiamonds < price) return refuse(guiManager::GetGameText(101));
    if (_goods->uPriceType == 1 && Me()->uCoin < price) return refuse(guiManager::GetGameText(102));
    guiManager::Open(eDlgCommon, eCommonTipDiscountShopBuy, _goods->idShop);
}

}
