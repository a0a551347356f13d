/*
 * Shows the gem holes of one piece of gear and sends the requests that fill them or upgrade what
 * is in them. Show sets the place first, and the click handlers then work on that place. A click
 * on a filled hole opens the layer that tells of its gem, while a click on an empty one asks the
 * server to embed the best fitting gem. Nothing is changed locally: the handlers send requests,
 * and the holes are read afresh at the next Show.
 */
#include "uiGemPage.h"
#include "actors/Account.h"
#include "actors/Gear.h"
#include "actors/Strength.h"
#include "data/Pages.h"
#include "data/eLockType.h"
#include "engine/describe.h"
#include "net/actions/Gear.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

static Registered<uiGemPage> registered;

void uiGemPage::Describe(Class& c) { c.Field("layer", &uiGemPage::_layer); }

void uiGemPage::OnLoad() {
    for (uint i = 0; i < _arrHole.size(); ++i) uiGameWnd::SetClick(_arrHole[i], [this, i] { OnClickHole(i); });
    // Two buttons share this: the one on the page, and the one on the layer, which closes the
    // layer before the other window opens.
    const Call compose = [] { guiManager::Open(eDlgCompose, eComposeGem); };
    Bind<Button>("Button(OnekeyGem)")->OnClick([this] { OnClickOnekey(); });
    Bind<Button>("Button(Compose)")->OnClick(compose);
    _layer->Bind<Button>("Button(Exchange)")->OnClick([this, compose] { _layer->SetActive(false), compose(); });
    _layer->Bind<Button>("Button(Upgrade)")->OnClick([this] {
        // Both numbers are read at the time of the click. OnClickHole has stored the hole before
        // it opened the layer, so the request goes to the gem that is being shown.
        Server().Request_Action(actionEquipUpgradeGem, _uPlace, _uCurrentGemDescIndex);
        _layer->SetActive(false);
    });
}

// Has to run before a click is of use, because the handlers take the place from _uPlace.
void uiGemPage::Show(uint place) {
    _uPlace = place;
    for (uint hole = 0; hole < _arrHole.size(); ++hole) ShowHole(hole);
    const RoleAttr here = GetEquipGemAttr(*Me(), place);
    RoleAttr total;
    for (uint each = 0; each < eEquipTypeMax; ++each) total.Equip(GetEquipGemAttr(*Me(), each));
    // The sum already contains this piece, and adding it once more makes the second value longer
    // by exactly its share. With 300 in all and 40 of it here, the bars are 300 and 340.
    RoleAttr both = total;
    both.Equip(here);
    _total->Show(&total, &both);  // behind the sum what this piece's gems have in it
    _txtPower->SetText(std::to_string(CalculateFightValue(total)));
    _txtPlacePower->SetText(std::to_string(CalculateFightValue(here)));
    _tfCompose->SetActive(CanCompose());
}

bool uiGemPage::CanCompose() { return Mine().IsOpen(eLTGem) && Mine().GetBackpack().IsGemCanCompose(); }

// The state of the hole decides which of the icon, the lock and the plus sign is seen; with
// Hole::None the whole slot is hidden.
void uiGemPage::ShowHole(uint idx) {
    const Ref<Button> slot = _arrHole[idx];
    const Hole hole = LookAtHole(Mine(), _uPlace, idx);
    const auto gem = Tables().GetItemData(hole.idGem);
    slot->SetActive(hole.state != Hole::None);
    slot->Bind("icon")->SetActive(bool(gem));
    slot->Bind("lock")->SetActive(hole.state == Hole::Locked);
    slot->Bind("add")->SetActive(hole.state == Hole::Empty);
    slot->Bind("red")->SetActive(hole.isDue);
    const Ref<Label> text = slot->Bind("text");
    // Slots are used again for other places, so the old text is cleared first. An empty hole keeps
    // this blank text, and the branches below fill in the other cases.
    text->SetText("");
    text->SetColor(gem ? Item::GetItemQualityLevColor(gem->uNoEquipQualityLev) : guiManager::GetOverlayColor(false));
    if (gem) {
        slot->Bind<Image>("icon")->SetSprite(gem->GetIcon());
        text->SetText(gem->gtName.GetText());
    } else if (hole.state == Hole::Locked) {
        text->Get<languageSwitch>()->FormatFill(hole.needsMapLevel);
    }
}

// The hole is remembered before the branches because the upgrade button of the layer needs it.
// Locked holes end at the second check without a request.
void uiGemPage::OnClickHole(uint idx) {
    const Hole hole = LookAtHole(Mine(), _uPlace, idx);
    _uCurrentGemDescIndex = idx;
    if (hole.state == Hole::Filled) return ShowGem(hole.idGem);
    if (hole.state != Hole::Empty) return;
    // The hole's embed data says which subtype of gem fits. A result of 0 means that the bag has
    // none, and then a tip is shown in place of a request.
    const uint best = Mine().GetBackpack().QueryBestGemItem(Tables().GetEmbedData(_uPlace, idx)->uGemSubType);
    if (best) Server().Request_Action(actionEquipEmbedGem, _uPlace, idx, best);
    else guiManager::ShowTip(Red, guiManager::GetGameText(225));
}

void uiGemPage::ShowGem(uint idGem) {
    const auto gem = Item::New(idGem);
    uiGameWnd::Of(Object())->UpdateItemSlot(_layer->Bind<Button>("gem"), gem);
    _layer->Bind<Label>("text(Gem)")->SetText(gem->GetItemData()->gtName.GetText());
    _layer->Bind<uiAttributes>("attributes")->Show(Tables().GetAttrData(gem->GetItemData()->idAttr));
    _layer->SetActive(true);
}

// The plan for the four holes is made once, before the first request goes out. A 0 in it leaves
// that hole as it is, so a plan of {0, 7, 0, 9} sends two requests, for holes 1 and 3.
void uiGemPage::OnClickOnekey() {
    const std::array<uint, 4> gems = PlanGems(Mine(), _uPlace);
    for (uint hole = 0; hole < gems.size(); ++hole)
        if (gems[hole]) Server().Request_Action(actionEquipEmbedGem, _uPlace, hole, gems[hole]);
}

}
