/*
 * Draws one item and offers what can be done with it. ShowItemInfo stores the item and the window
 * it was touched in, and a redraw then fills texts, gear lines, price and options from these two.
 * The calling window decides the options: only eDlgRole and eDlgAdvanced bring any. A click works
 * on the stored item, sends a request or opens a further window, and as a rule closes this one.
 * The gear lines pass through _lines, which the rows of the list read by index.
 */
#include "guiItemDesc.h"
#include "Hero.h"
#include "Managers.h"
#include "actors/GlobalFunctions.h"
#include "actors/Strength.h"
#include "actors/Trades.h"
#include "data/DropTable.h"
#include "data/Pages.h"
#include "data/eCommonTipType.h"
#include "data/eLockType.h"
#include "engine/describe.h"
#include "guiManager.h"
#include "languageSwitch.h"
#include "net/ServerClock.h"
#include "net/actions/Gear.h"
#include "net/actions/Growth.h"
#include "net/eMoneyType.h"

namespace game {

// A row holds no data of its own: it looks up its window and reads _lines there, so the index must
// lie within the lines that UpdateEquip stored before its Refresh.
class uiItemLine : public ListRow {
    void ScrollCellIndex(int idx) override {
        const ItemLine& line = uiGameWnd::Of(Object())->Get<guiItemDesc>()->_lines[size_t(idx)];
        // A line with a title is a heading and hides its value part. All parts are written for
        // either sort, so a row that gets another index keeps nothing of its old line.
        _tfTitle->SetActive(!line.title.empty());
        _tfValue->SetActive(line.title.empty());
        _txtTitle->SetText(line.title);
        _imgIcon->SetSprite(line.icon);
        _txtName->SetText(line.name);
        _txtName->SetColor(line.color);
        _txtValue->SetText(line.value);
        _txtValue->SetColor(line.color);
    }
    Ref<SceneObject> _tfTitle = Bind("title"), _tfValue = Bind("value");
    Ref<Label> _txtTitle = Bind("title/text"), _txtName = Bind("value/text"), _txtValue = Bind("value/text(Value)");
    Ref<Image> _imgIcon = Bind("value/icon");
};

static Registered<guiItemDesc, uiItemLine> registered;

void guiItemDesc::OnLoad() {
    // Redraws the price part alone, so that the time left counts down. The timer also runs while
    // the window is closed or has had no item yet, hence both tests.
    Every("UpdateExpireTime", 1, 1, [this] {
        if (IsActive() && _item) UpdatePrice();
    });
}

// Item and origin must be stored before ShowWnd, as nothing else here asks for the redraw. The
// list goes back to its top because the last item may have left it scrolled.
void guiItemDesc::ShowItemInfo(const Shared<Item>& item, eUIGameWndType eFromUI) {
    _item = item;
    _eFromUI = eFromUI;
    _lvLines->ScrollToTop();
    guiManager::ShowWnd(eDlgItemDesc);
}

void guiItemDesc::OnUpdateUI() {
    if (!_item) return;
    const ItemData& data = *_item->GetItemData();
    UpdateItemSlot(_uiEquipSlot, _item);
    _txtName->SetText(data.gtName.GetText());
    _txtName->SetGradient(White, White);
    _txtName->SetColor(Item::GetItemQualityLevColor(_item->GetItemQualityLev()));
    _txtType->SetText(data.gtTypeDesc.GetText());
    const bool isEquipment = data.isEquipment();
    // Switches on all parts of gear at once; UpdateEquip then hides skill and the better mark
    // again where they don't apply, so it has to run after this loop.
    for (const Ref<SceneObject>& part : {_txtEquipLevel->Object(), _tfPower, _lvLines->Object(), _txtSkill->Object(), _tfBetter})
        part->SetActive(isEquipment);
    _txtEffect->SetActive(!isEquipment);
    _txtEffect->SetText(data.gtDesc.GetText());
    const std::string history = isEquipment ? "" : data.gtHistroy.GetText();
    _txtInfo->SetActive(!history.empty());
    _txtInfo->SetText(history);
    if (isEquipment) UpdateEquip();
    UpdatePrice();
    UpdateOptions();
}

// Only for gear. The lines are moved out of the description, while its skill and sum are still
// read further down.
void guiItemDesc::UpdateEquip() {
    ItemLines gear = DescribeGear(*_item, _eFromUI == eUISOCRoleType);
    _lines = std::move(gear.lines);
    // 60 for each row up to 17 rows: 5 lines make the list 300 high, 20 lines stop at 1020 and are
    // scrolled.
    const float row = 60, most = 1020;
    _lvLines->Object()->SetHeight(std::min(float(_lines.size()) * row, most));
    _lvLines->Refresh(int(_lines.size()));
    _txtSkill->SetActive(!gear.skill.empty());
    _txtSkill->SetText(gear.skill);
    _txtEquipLevel->FormatFill(_item->GetItemData()->GetEquipmentLevel());
    _txtEquipPower->SetText(std::to_string(CalculateFightValue(gear.sum)));
    // Compared only for gear touched in the role window, and only with a hero, as Mine() needs
    // one.
    _tfBetter->SetActive(_eFromUI == eDlgRole && Me() && Mine().GetEquipBackpack().BetterThanEquip(_item));
}

// What it brings, or how long it lasts

void guiItemDesc::UpdatePrice() {
    // Gear tells what salvaging yields, other items their sale price. An item that expires, seen
    // in the role window, tells its time left instead of the price.
    const ItemData& data = *_item->GetItemData();
    const auto yield = data.isEquipment() ? Tables().GetItemData(data.idDecomposeItem) : nullptr;
    const bool isExpiring = data.uExpireSecond && _eFromUI == eDlgRole;
    // Gear that yields nothing shows no money even if the table has a sale price, since
    // UpdateOptions offers no sale of gear.
    const uint money = data.isEquipment() && !yield ? 0 : data.uSellMoney;
    _tfPrice->SetActive(yield || money || isExpiring);
    _tfLine->SetActive(_tfPrice->IsActive());
    _tfPrice->Find("text(Yield)")->SetActive(bool(yield));
    _tfPrice->Find("text(Sell)")->SetActive(!yield && !isExpiring);
    _tfPrice->Find("text(Expire)")->SetActive(isExpiring);
    const Ref<Label> price = _tfPrice->Find("text(Price)");
    const uint left = isExpiring ? _item->GetExpireLeaveSecond(ServerClock::Instance().GetServerTime(true)) : 0;
    price->SetText(money ? Format("<sprite=1> {0}", {money}) : "");
    // Comes after the money text and replaces it.
    if (isExpiring) price->SetText(GlobalFunctions::FormatLeaveTime(left, true));
    // From half an hour upwards the time has the colour of enough; 1799 seconds already have that
    // of a lack.
    price->SetColor(isExpiring ? guiManager::GetOverlayColor(left >= 1800) : White);
    const Ref<Image> icon = _tfPrice->Find("yield/icon");
    icon->Object()->Parent()->SetActive(bool(yield));
    if (!yield) return;
    icon->SetSprite(yield->GetIcon());
    _tfPrice->Find<Label>("yield/text")->SetText(std::to_string(data.uDecomposeAmount));
}

// What can be done with it

void guiItemDesc::Offer(int option, uint idText, void (guiItemDesc::*action)()) {
    // The action is run on this window and reads _item at the click, not at the time of drawing.
    // An option offered twice keeps the later text and action.
    const Ref<Button> btn = _arrOption[size_t(option)];
    btn->SetActive(true);
    btn->Find<Label>("text")->SetText(guiManager::GetGameText(idText));
    SetClick(btn, [this, action] { (this->*action)(); });
}

void guiItemDesc::UpdateOptions() {
    // Offer only switches buttons on, so those of the last item must go first.
    for (auto& option : _arrOption) option->SetActive(false);
    const ItemData& data = *_item->GetItemData();
    if (_eFromUI == eDlgAdvanced && data.isAdvancedEquipment()) {
        Offer(1, 238, &guiItemDesc::OnClickAdvancedEquipmentExchange);
        // An upgrade needs a recipe that has a result; the highest step, having none, gets the
        // exchange alone.
        if (GetRecipe(data).idResult) Offer(2, 239, &guiItemDesc::OnClickAdvancedEquipmentUpgrade);
    }
    if (_eFromUI == eDlgRole) {
        // The first place holds composing for these kinds and wearing for other gear, so advanced
        // gear can't be put on from here.
        const bool isComposed = data.isAdvancedEquipment() || data.isGem() || data.isAdvancedPiece();
        if (isComposed && GetRecipe(data).idResult) Offer(0, 111, &guiItemDesc::OnClickComposeGem);
        if (!isComposed && data.isEquipment()) Offer(0, 113, &guiItemDesc::OnClickEquip);
        if (data.isConsumeItem()) Offer(0, 110, &guiItemDesc::OnClickUseItemAll);
        if (data.isConsumeItem() && _item->GetOverlayNum() > 1) {
            Offer(1, 110, &guiItemDesc::OnClickUseItemOne);
            // Offer takes texts by number; this one is looked up by its wording, so it replaces
            // text 110 afterwards.
            _arrOption[1]->Find<Label>("text")->SetText(Tables().GetGameTextByORG("使用一个"));
        }
        // Gear is salvaged and not sold; other items can be sold only if they have a price.
        if (data.isEquipment()) Offer(2, 114, &guiItemDesc::OnClickDecomposeEquip);
        else if (data.uSellMoney) Offer(2, 112, &guiItemDesc::OnClickSellItem);
    }
    _tfOptions->SetActive(std::ranges::any_of(_arrOption, [](auto& option) { return option->IsActive(); }));
    Bind("foot")->SetActive(!_tfOptions->IsActive());  // texts keep clear of the frame's corners
}

// Looks for this very piece by its own ID, not for its kind: it may have been worn, salvaged or
// sold since the description opened.
static bool IsStillThere(const Item& item) { return Me() && Mine().GetEquipBackpack().GetItem(item.GetID()); }

void guiItemDesc::OnClickEquip() {
    const ItemData& data = *_item->GetItemData();
    if (!IsStillThere(*_item)) return OnClickClose();
    if (!Me() || !_item->CanUse(Me()->uLevel)) {
        guiManager::ShowTip(Red, guiManager::GetGameText(240));
        return OnClickClose();
    }
    // Unlike the other refusals, this one leaves the description open under the tip.
    if (data.uMetType != eMETNormal && !guiManager::CheckSystemOpen(eLTGodEquip, true)) return;
    if (data.isAdvancedEquipment()) Server().Request_Action(actionAdvancedEquipMount, data.GetAdvancedEquipmentType(), _item->GetID());
    else Server().Request_Action(actionEquipMount, data.uMetType, data.uSubType, _item->GetID());
    OnClickClose();
}

void guiItemDesc::OnClickDecomposeEquip() {
    if (IsStillThere(*_item)) Hero()->EquipDecompose(_item->GetID(), 0);
    OnClickClose();
}

// Passes the number of the kind, since composing needs no particular piece.
void guiItemDesc::OnClickComposeGem() {
    guiManager::Open(eDlgCommon, eCommonCompose, _item->GetDataID());
    OnClickClose();
}

void guiItemDesc::OnClickSellItem() {
    // Sells nothing yet: the shared dialog asks first, for the whole stack.
    guiManager::Open(eDlgCommon, eCommonTipConfirmSellItem, _item->GetDataID(), uint(_item->GetOverlayNum()));
    OnClickClose();
}

// Demands one place more than there are pieces: a stack of 120 needs 121 free places, while using
// a single one needs just 1.
void guiItemDesc::OnClickUseItemAll() { Use(uint(_item->GetOverlayNum()), uint(_item->GetOverlayNum()) + 1); }
void guiItemDesc::OnClickUseItemOne() { Use(1, 1); }  // he may hold more than his bag has places

// The first item of the drop group stands for all of its contents and decides which bag must have
// room. If nothing is found inside, no request is sent, and the window just closes.
void guiItemDesc::Use(uint count, uint room) {
    if (!Me()) return;
    const uint id = _item->GetDataID();
    const bool isPoints = id == eMoneyVipPoint;  // hold no group, and are opened too
    const auto group = Tables().GetDropGroupData(_item->GetItemData()->uEffectData0);
    const uint idAlone = isPoints ? id : 0;
    const auto inside = Tables().GetItemData(group ? group->arrItem[0] : idAlone);
    if (inside) {
        const bool isEquipment = inside->isEquipment();
        const ItemPackage& bag = isEquipment ? Mine().GetEquipBackpack() : Mine().GetBackpack();
        // Points go to no bag, so they need no room.
        if (isPoints || bag.GetEmptySlotAmount() >= room) Server().Request_Action(actionItemUse, id, count);
        else guiManager::ShowTip(Red, guiManager::GetGameText(isEquipment ? 241 : 242));
    }
    OnClickClose();
}

void guiItemDesc::OnClickAdvancedEquipmentExchange() {
    const ItemData& data = *_item->GetItemData();
    if (IsStillThere(*_item))
        guiManager::Open(eDlgCompose, eComposeLineGear, data.GetAdvancedEquipmentType(), data.GetAdvancedEquipmentPosition());
    OnClickClose();
}

void guiItemDesc::OnClickAdvancedEquipmentUpgrade() {
    const ItemData& data = *_item->GetItemData();
    if (IsStillThere(*_item)) {
        // The request needs a piece of this kind counted in the gear bag; without one, the window
        // that sells the kind is opened.
        if (Mine().GetEquipBackpack().QueryItemAmount(data.id))
            Server().Request_Action(actionAdvancedEquipUpgrade, data.GetAdvancedEquipmentType(), data.GetAdvancedEquipmentPosition());
        else guiManager::Open(eDlgDiamondBuy, 0, data.id);
    }
    OnClickClose();
}

}
