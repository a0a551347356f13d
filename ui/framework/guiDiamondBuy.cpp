// Sells one thing, for diamonds or as goods of a shop. Of what has no price it tells where it can be found.
#include "Managers.h"
#include "actors/Trades.h"
#include "app/ChannelInterface.h"
#include "data/Pages.h"
#include "data/ShopData.h"
#include "data/eLockType.h"
#include "engine/describe.h"
#include "guiManager.h"
#include "net/actions/Gear.h"
#include "net/actions/Market.h"
#include "net/actions/Welfare.h"
#include "net/eMoneyType.h"
#include "uiButtonDisable.h"
#include "uiMoney.h"

namespace game {

// The index is the number that an item's listFromType holds, so the rows must keep the order of
// the table. Row 0 stays empty because OnUpdateUI takes 0 for no source. A lock of -1 lets
// guiManager::Go skip its check. Source 2, for instance, is named by text 851 and leads to
// eDlgMaterialCopy once eLTMCMount is open.
static constexpr Way s_sources[] = {  // by the numbers in the item table
    {}, {-1, eDlgRole}, {eLTMCMount, eDlgMaterialCopy}, {eLTMarket, eDlgShop, eShopPageDiamond}, {eLTSummonPet, eDlgRoulette, eRoulettePet},
    {eLTPersonBoss, eDlgBoss, eBossPersonal}, {eLTMoorBoss, eDlgBoss, eBossField}, {eLTWorldBoss, eDlgBoss, eBossWorld},
    {eLTAchievement, eDlgMissionArch, eMissionDaily}, {eLTAchievement, eDlgMissionArch, eMissionAchievement}, {eLTPVP, eDlgPVP, ePvpArena},
    {eLTWPVP, eDlgPVP, ePvpWorld}, {eLTPetMission, eDlgPetMission}, {eLTTrailBoss, eDlgTrial}, {eLTExpedition, eDlgExpedition},
    {-1, eDlgShop, eShopPageVip}, {-1, eUIFight, eFightRoad}, {eLTWelfare, eDlgWelfareInfo}};

// Keeps only what is offered and how many. Price and limit are asked for anew in drawing, stepping
// and buying, so they fit the amount and the hero of that moment; a Price taken before _amount
// changes is out of date.
class guiDiamondBuy : public uiGameWnd {
    void OnLoad() override {
        static constexpr std::pair<const char*, int> steps[] = {{"Button (Dec10)", -10}, {"Button (Dec1)", -1}, {"Button (Add1)", 1},
            {"Button (Add10)", 10}};
        for (const auto& [name, step] : steps) Bind<Button>(name)->OnClick([this, step] { OnClickAdd(step); });
        _btnBuy->OnClick([this] { OnClickBuy(); });
    }

    // The amount goes back to 1, so that a count chosen for the last item is not carried over to a
    // dearer one.
    void ShowPage(int, uint idItem, uint idGoods) override {  // idGoods 0: for diamonds, at its own price
        _idItem = idItem;
        _idGoods = idGoods;
        _amount = 1;
        OnUpdateUI();
        if (!idGoods) LetRead(_btnBuy);  // it opens under the finger of who taps quickly what he has run out of
    }

    void OnUpdateUI() override {
        const auto item = Tables().GetItemData(_idItem);
        if (!item || !Me()) return;
        const Price price = GetOffer();
        // Unit 0 means that there is no price. In a strict channel a thing without shop goods
        // counts as not sold even when it has a diamond price, and its sources are listed instead.
        const bool isSold = price.unit && !(ChannelInterface::IsStrictChannel() && !_idGoods);
        const eMoneyType money = GetCurrency(_idGoods);
        const auto shown = Item::New(_idItem);
        UpdateItemSlot(_btnItem, shown);
        SetClick(_btnItem, [id = _idItem] { guiManager::ShowItem(id); });
        _txtItemName->SetText(item->gtName.GetText());
        _txtItemName->SetColor(Item::GetItemQualityLevColor(shown->GetItemQualityLev()));
        _tfBuy->SetActive(isSold);
        _txtItemAmount->SetText(std::to_string(_amount));
        _txtItemOnePrice->SetText(std::to_string(price.unit));
        _txtItemTotalPrice->SetText(std::to_string(price.total));
        _txtItemTotalPrice->SetColor(price.total <= GetMoney(*Me(), money) ? White : guiManager::GetOverlayColor(false));
        for (auto& icon : _arrMoneyIcon) icon->SetSprite(guiManager::GetMoneyIconByType(money));
        _money->SetType(money);
        const size_t ofSold = _idGoods ? 0 : 1;  // a thing with a price names its first source alone
        const size_t most = isSold ? ofSold : _arrFrom.size();
        for (size_t i = 0; i < _arrFrom.size(); ++i) {
            // The first test keeps the index inside the list, which may be shorter than the row of
            // buttons; a 0 in the list hides its button.
            const bool isKnown = i < std::min(most, item->listFromType.size()) && item->listFromType[i];
            _arrFrom[i]->SetActive(isKnown);
            if (!isKnown) continue;
            _arrFrom[i]->Find<Label>("text")->SetText(guiManager::GetGameText(849 + item->listFromType[i]));
            SetClick(_arrFrom[i], [type = item->listFromType[i]] { FromType(type); });
        }
        _tfFrom->SetActive(_arrFrom[0]->IsActive());
    }

    void OnFrame() override {
        if (guiManager::IsOpen(eDlgItemDesc)) LetRead(_btnBuy);  // above which the description has its X
    }

    Price GetOffer() const { return GetPrice(_idItem, _idGoods, *Me(), uint(_amount)); }

    // The outer max comes last, so the amount stays at 1 even when the limit is 0, and OnClickBuy
    // then refuses it. With a limit of 100, 95 + 10 becomes 100, and 5 - 10 becomes 1.
    void OnClickAdd(int step) {
        const int most = int(std::min(GetOffer().most, ChannelInterface::IsStrictChannel() ? 100u : 9999u));
        _amount = std::max(std::min(_amount + step, most), 1);
        OnUpdateUI();
    }

    // Limit and money are tested again, since both may have changed after the last redraw. A
    // refusal leaves the window open; a request closes it without waiting for the answer.
    void OnClickBuy() {
        const Price price = GetOffer();
        const eMoneyType money = GetCurrency(_idGoods);
        if (uint(_amount) > price.most) return guiManager::ShowTip(Red, guiManager::GetGameText(158));
        if (price.total > GetMoney(*Me(), money)) return guiManager::ShowTip(Red, guiManager::GetGameText(TellsLackOf(money)));
        const uint amount = uint(_amount);
        // Goods go by their row in the shop, the passcard score has an action of its own, and the
        // rest is bought by item number, with the diamonds now held sent along.
        if (const auto goods = Tables().GetShopData(_idGoods)) Server().Request_Action(actionShopBuy, goods->eType, _idGoods, amount);
        else if (_idItem == eMoneyPasscardScore) Server().Request_Action(actionPasscardBuySocre, amount);
        else Server().Request_Action(actionDiamondBuyItem, _idItem, amount, Me()->uDiamonds);
        OnClickClose();
    }

    static uint TellsLackOf(eMoneyType money) {  // a game text
        switch (money) {
        case eMoneyExpedition: return 213;
        case eMoneyPvp: return 214;
        case eMoneyScore: return 215;
        default: return 101;
        }
    }

    // A number beyond the table does nothing. Go hides the windows only after its lock check, so a
    // feature that is still locked leaves this window standing.
    static void FromType(uint type) {
        if (Has(s_sources, type)) guiManager::Go(s_sources[type], guiManager::HideAllSystemWnd);
    }

    uint _idItem = 0, _idGoods = 0;
    // Signed, so that a step below zero can be caught before the cast to uint.
    int _amount = 1;
    Ref<Button> _btnItem = Bind("Button(Item)"), _btnBuy = Bind("Button (Buy)");
    Ref<SceneObject> _tfBuy = Bind("image(Context)"), _tfFrom = Bind("text(From)");
    Ref<Label> _txtItemName = Bind("text(ItemName)"), _txtItemAmount = Bind("text(Amount)"), _txtItemOnePrice = Bind("text(OnePrice)"),
               _txtItemTotalPrice = Bind("text(TotalPrice)");
    std::array<Ref<Image>, 2> _arrMoneyIcon = {Bind("image (moneyicon1)"), Bind("image (moneyicon2)")};
    Ref<uiMoney> _money = Bind("held");
    std::array<Ref<Button>, 3> _arrFrom = {Bind("Button(From0)"), Bind("Button(From1)"), Bind("Button(From2)")};
};

static Registered<guiDiamondBuy> registered;

}
