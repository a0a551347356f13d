// Hallowed gear: a second set, composed and raised step by step.
#include "actors/Gear.h"
#include "actors/Steps.h"
#include "actors/Strength.h"
#include "data/MissionData.h"
#include "data/Pages.h"
#include "data/eLockType.h"
#include "net/actions/Gear.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiGrowth.h"
#include "ui/framework/uiModelStage.h"
#include "ui/framework/uiSlots.h"

namespace game {

// Shows the red set that is worn apart from the normal one. OnUpdateUI draws the places and the
// total power, then ShowPiece fills the growth panel for the selected place and
// UpdateDecomposeLayer the list of spare pieces, if that layer is open. Red points come from the
// same step as the growth panel.
class guiGodEquipment : public uiGameWnd {
public:
    bool IsRedPointLogic(uint index) override;

private:
    void Show() override;
    void OnLoad() override;
    void OnUpdateUI() override;
    void UpdateHelpRedPoint() override;
    void ShowPiece();
    void UpdateDecomposeLayer();
    void OnClickOnekeyEquip();
    void OnClickDecomposeAll();

    // Place whose step is shown in the growth panel.
    uint _uCurrentEquipmentType = 0;
    std::vector<Ref<Button>> _arrPlace;
    Ref<uiModelStage> _stage = Bind("models");
    Ref<Label> _txtPower = Bind("text(Total)");
    Ref<uiGrowth> _growth = Bind("growth");
    Ref<Button> _btnNow = Bind("now"), _btnNext = Bind("next"), _btnTitle = Bind("Button(Title)");
    Ref<SceneObject> _btnEquip = Bind("Button(OnekeyEquip)"), _btnDecompose = Bind("Button(Decompose)"), _layer = Bind("Layer(Decompose)");
    Ref<uiSlots> _slots = Bind("Layer(Decompose)/List");
};

// A row asks the uiSlots of its parent to fill it, so it must lie directly below the object that
// carries the list.
class uiGodEquipmentDecomposeCell : public ListRow {
    void ScrollCellIndex(int idx) override { Object()->Parent()->Get<uiSlots>()->FillRow(idx, Get<Button>()); }
};

static Registered<guiGodEquipment, uiGodEquipmentDecomposeCell> registered;

// Where pieces come from, for who has none to spare
static constexpr Way s_sources[] = {{eLTSummonGodEquipment, eDlgRoulette, eRouletteGodWeapon}, {eLTPersonBoss, eDlgBoss, eBossPersonal},
    {eLTMoorBoss, eDlgBoss, eBossField}, {eLTExpedition, eDlgExpedition}, {eLTPVP, eDlgPVP}};

static Row<const ItemData> RowAt(uint place, bool isNext) {  // of the worn piece; the first one of an empty place
    const auto worn = Mine().GetEquipBackpack().GetEquipItem(eMETRed, place);
    // isNext counts as 0 or 1: a worn piece of level 3 gives row 3 or 4. For an empty place both
    // calls give row 1. The callers expect that there may be no row.
    return Tables().GetMetEquipmentData(eMETRed, place, worn ? worn->GetItemData()->GetEquipmentLevel() + isNext : 1);
}
// No row, or a row whose attributes are not found, gives empty attributes, as for the step after
// the last.
static RoleAttr AttrOf(Row<const ItemData> row) {
    const auto attr = row ? Tables().GetAttrData(row->idAttr) : nullptr;
    return attr ? *attr : RoleAttr();
}

void guiGodEquipment::OnLoad() {
    for (uint i = 0; i < eEquipTypeMax; ++i) {
        // The slots are found by number, so the index in _arrPlace is also the place in the set.
        _arrPlace.push_back(Bind(Format("uiEquipSlot ({0})", {i})));
        SetClick(_arrPlace[i], [this, i] { _uCurrentEquipmentType = i, UpdateUIInfo(); });
    }
    Bind<Button>("Button(OnekeyEquip)")->OnClick([this] { OnClickOnekeyEquip(); });
    // The layer has to be active first, because UpdateDecomposeLayer returns at once while it is
    // hidden.
    Bind<Button>("Button(Decompose)")->OnClick([this] { _layer->SetActive(true), UpdateDecomposeLayer(); });
    Bind<Button>("Button(DecomposeAll)")->OnClick([this] { OnClickDecomposeAll(); });
    _btnTitle->OnClick([] { guiManager::Open(eDlgMissionArch, eMissionTitle); });
    const auto sources = _layer->Bind("sources")->GetBelow<Button>();
    // Button i leads to s_sources[i], so the children below "sources" must follow the order of
    // that table.
    for (size_t i = 0; i < std::size(s_sources); ++i) SetClick(At(sources, i), [i] { guiManager::Go(s_sources[i]); });
}

void guiGodEquipment::Show() {
    uiGameWnd::Show();
    // The model is set when the window opens and isn't touched by OnUpdateUI.
    if (Me()) _stage->ShowHero(Me());
}

void guiGodEquipment::OnUpdateUI() {
    if (!Me()) return;
    RoleAttr total;
    total.ucPowerFlag = RoleAttr::POWER_FLAG_ALL;
    bool hasBetter = false;
    for (uint place = 0; place < _arrPlace.size(); ++place) {
        const auto worn = Mine().GetEquipBackpack().GetEquipItem(eMETRed, place);
        UpdateItemSlot(_arrPlace[place], worn, eSlotOwnFrame);
        _arrPlace[place]->Bind("select")->SetActive(place == _uCurrentEquipmentType);
        if (worn) total.Equip(&worn->GetItemAttr());
        // Once one place has something better, the others needn't be asked.
        hasBetter = hasBetter || Mine().GetEquipBackpack().GetBetterEquipment(eMETRed, place);
    }
    _txtPower->SetText(std::to_string(CalculateFightValue(total)));
    _btnEquip->SetActive(hasBetter);
    // Only one of the two buttons is visible: breaking up is offered when no better piece is
    // waiting to be put on.
    _btnDecompose->SetActive(!hasBetter);
    ShowPiece();
    UpdateDecomposeLayer();
    UpdateHelpRedPoint();
}

// Draws a piece from its table row, as the next step is not an item he has; a fresh Item stands in
// for it. Without a row the slot is hidden.
static void ShowStep(Ref<Button> slot, Row<const ItemData> row) {
    slot->SetActive(bool(row));
    if (!row) return;
    uiGameWnd::Of(slot->Object())->UpdateItemSlot(slot, Item::New(row->id));
    slot->Bind<languageSwitch>("text(Step)")->FormatFill(row->GetEquipmentLevel());
}

void guiGodEquipment::ShowPiece() {
    const uint place = _uCurrentEquipmentType;
    const bool isWorn = bool(Mine().GetEquipBackpack().GetEquipItem(eMETRed, place));
    // With step 3 worn, now is 3 and next is 4. In an empty place both are step 1, the piece to be
    // composed, and the slot for the next one stays hidden.
    const auto now = RowAt(place, false), next = isWorn ? RowAt(place, true) : now;
    const Step step = RedGearStep(Mine(), place);
    ShowStep(_btnNow, now);
    ShowStep(_btnNext, isWorn ? next : nullptr);
    _growth->Show({.step = step,
        .now = AttrOf(now),
        .next = AttrOf(next),
        .raise = [place, next] { Server().Request_Action(actionEquipComposeUpgrade, eMETRed, place, next->id); },
        .button = Tables().GetGameTextByORG(isWorn ? "升级" : "合成")});
    // Set again on each redraw, since the item to pay with can change with the place.
    SetClick(_growth->Bind<Button>("cost"), [id = step.idItem] { guiManager::Open(eDlgDiamondBuy, 0, id); });
    // For this gear, needs is the id of a title that is wanted first; 0 hides the button.
    _btnTitle->SetActive(step.needs);
    const auto title = Tables().GetTitleData(step.needs);
    if (title) _btnTitle->Bind<languageSwitch>("text")->FormatFill(title->gtName.GetText());
}

void guiGodEquipment::OnClickOnekeyEquip() {
    // An empty entry means there is nothing to put on in that place. Each of the others is sent as
    // a request of its own.
    const Items best = GetBestGear(Mine(), eMETRed);
    for (uint place = 0; place < best.size(); ++place)
        if (best[place]) Server().Request_Action(actionEquipMount, eMETRed, place, best[place]->GetID());
}

// To be broken up

void guiGodEquipment::UpdateDecomposeLayer() {
    // OnUpdateUI calls this on each redraw; while the layer is closed there is no need to collect
    // the spare pieces.
    if (!_layer->IsActive()) return;
    const Items spare = GetSpareRedGear(Mine());
    _layer->Bind("content")->SetActive(!spare.empty());
    _layer->Bind("none")->SetActive(spare.empty());
    // The shards shown as held are those that the first head piece breaks into; that piece stands
    // for the whole set.
    const auto first = Tables().GetMetEquipmentData(eMETRed, eEquipTypeHead, 1);
    const auto shards = first && first->idDecomposeItem ? Item::New(first->idDecomposeItem) : nullptr;  // what he has of them already
    if (shards) shards->SetOverlayNum(int(Mine().GetBackpack().QueryItemAmount(first->idDecomposeItem)));
    UpdateItemSlot(_layer->Bind<Button>("held"), shards);
    // The list is captured as a copy, because rows may be filled after this method has returned,
    // when they scroll into view.
    _slots->Show(int(spare.size()), [this, spare](int idx, Ref<Button> row) {
        const auto item = spare[size_t(idx)];
        const auto data = item->GetItemData();
        row->Bind<Label>("text(Name)")->SetText(data->gtName.GetText());
        UpdateItemSlot(row->Bind<Button>("gear"), item);
        if (data->idDecomposeItem) {
            const auto product = Item::New(data->idDecomposeItem);
            // The number on the product is what this one piece yields, unlike the held slot above,
            // which shows his whole stock.
            product->SetOverlayNum(int(data->uDecomposeAmount));
            UpdateItemSlot(row->Bind<Button>("product"), product);
        }
        SetClick(row->Bind<Button>("Button(One)"), [id = item->GetID()] { Hero()->EquipDecompose(id, 0); });
    });
}

void guiGodEquipment::OnClickDecomposeAll() {
    std::vector<uint> taken;
    for (const auto& item : GetSpareRedGear(Mine())) {
        // The id is noted before the piece is broken up locally. All ids then go to the server in
        // one request, which is left out if there were none.
        taken.push_back(item->GetID());
        Mine().GetEquipBackpack().EquipDecompose(item->GetID(), 0);
    }
    if (!taken.empty()) Server().Request_Action(actionEquipDecomposeV2, taken);
    _layer->SetActive(false);
}

// Red points

static bool IsPlaceDue(uint place) {
    // A better piece is enough; the step is worked out only if there is none.
    return Mine().GetEquipBackpack().GetBetterEquipment(eMETRed, place) || IsDue(Mine(), RedGearStep(Mine(), place));
}

bool guiGodEquipment::IsRedPointLogic(uint) { return Me() && AnyBelow(eEquipTypeMax, IsPlaceDue); }
void guiGodEquipment::UpdateHelpRedPoint() {
    // The hero is tested in the loop condition, so without one no slot is touched.
    for (uint place = 0; Me() && place < _arrPlace.size(); ++place) _arrPlace[place]->Bind("red")->SetActive(IsPlaceDue(place));
}

}
