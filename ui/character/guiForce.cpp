/*
 * Runs the forge for the normal set on three tabs: strengthening, gems and refining. A redraw
 * settles the selected place, draws all places, then fills the part of the open tab; strengthening
 * and refining share one growth panel, while gems go to uiGemPage. ForgeStep and RefineStep say
 * what a place can do next, and buttons, texts and red points all follow from that Step. One-key
 * forging sends its whole plan at once, whereas one-key refining repeats on a timer for as long as
 * _bRefining stays set.
 */
#include "guiForce.h"
#include "actors/Account.h"
#include "actors/Gear.h"
#include "app/ChannelInterface.h"
#include "data/eLockType.h"
#include "net/SocketManager.h"
#include "net/actions/Gear.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "uiGemPage.h"

namespace game {

static Registered<guiForce> registered;

// These numbers index s_locks, s_names, s_masters and the texts in ShowPlaces, so all of them must
// keep this order. Tabs is the count.
enum { TabStrengthen, TabGem, TabRefine, Tabs };
static constexpr eLockType s_locks[] = {eLTStrengthen, eLTGem, eLTRefine};
static constexpr uint s_names[] = {226, 227, 228}, s_masters[] = {eSMStrengthen, eSMGem, eSMRefine};

void guiForce::OnLoad() {
    for (uint i = 0; i < _arrPlace.size(); ++i)
        SetClick(_arrPlace[i], [this, i] {
            if (Tab() != TabStrengthen) _uCurrentSelectEquipment = i;  // there it is always the lowest
            UpdateUIInfo();
        });
    // OnekeyRefine doesn't look at the tab, so the run has to be ended here or it would go on
    // behind another tab.
    _tabs->OnSelect([this](int) { _bRefining = false, UpdateUIInfo(); });
    _btnOnekey->OnClick([this] { Tab() == TabRefine ? OnClickOnekeyRefine() : OnClickOnekeyStrengthen(); });
    Bind<Button>("Button(SuitMaster)")->OnClick([this] { _master->Show(GetMastery(Mine(), s_masters[Tab()])); });
}

void guiForce::Hide() {
    // A round that is still waiting on the timer finds the flag cleared and stops.
    _bRefining = false;
    uiGameWnd::Hide();
}

void guiForce::OnUpdateUI() {
    if (!Me()) return;
    if (Tab() == TabStrengthen) {
        const auto& levels = Me()->arrEquipStrength;
        // min_element returns the first of equals, so levels 5, 4, 4, 6 select place 1. Forging
        // thereby keeps the places level with each other.
        _uCurrentSelectEquipment = uint(std::ranges::min_element(levels) - levels.begin());
    }
    ShowPlaces();
    _tfGrowth->SetActive(Tab() != TabGem);
    // This is the starting state by tab. ShowStrengthen and ShowRefine run later and may hide the
    // button again, so the order matters.
    _btnOnekey->SetActive(Tab() != TabGem);
    _stars->Object()->SetActive(Tab() == TabRefine);
    _txtRate->SetActive(Tab() == TabRefine && !ChannelInterface::IsStrictChannel());
    if (Tab() == TabStrengthen) ShowStrengthen();
    if (Tab() == TabRefine) ShowRefine();
    if (Tab() == TabGem) {
        // Gems have no level of the piece to show; the empty texts clear what another tab left
        // there.
        ShowPiece("", "");
        Bind<uiGemPage>("Page(Gem)")->Show(_uCurrentSelectEquipment);
    }
    UpdateHelpRedPoint();
}

static std::string Level(uint level) { return "+" + std::to_string(level); }

void guiForce::ShowPlaces() {
    const auto& data = *Me();
    for (uint place = 0; place < _arrPlace.size(); ++place) {
        UpdateItemSlot(_arrPlace[place], Mine().GetEquipBackpack().GetEquipItem(eMETNormal, place), eSlotOwnFrame);
        _arrPlace[place]->Bind("select")->SetActive(place == _uCurrentSelectEquipment);
        // Sum of the gem levels in this place: gems of level 3 and 2 give 5. An id without an item
        // row adds nothing.
        uint gems = 0;
        for (const uint id : data.arrEquipGem[place])
            if (const auto gem = Tables().GetItemData(id)) gems += gem->GetGemLev();
        // One text for each tab, in tab order, for instance "+12", "5" and "+3".
        const std::string levels[] = {Level(data.arrEquipStrength[place]), std::to_string(gems), Level(data.arrEquipRefine[place])};
        _arrPlace[place]->Bind<languageSwitch>("text(Level)")->FormatFill(guiManager::GetGameText(s_names[Tab()]), levels[Tab()]);
    }
}

// An empty next text hides the part for the next level. Levels belong to the place and not to the
// piece, so they are shown even if nothing is worn there.
void guiForce::ShowPiece(const std::string& now, const std::string& next) {
    const auto item = Mine().GetEquipBackpack().GetEquipItem(eMETNormal, _uCurrentSelectEquipment);
    UpdateItemSlot(_btnPiece, item, eSlotOwnFrame);
    _txtPiece->SetText(item ? Item::GetItemQualityTxtFill(item->GetItemQualityLev(), item->GetItemData()->gtName.GetText()) : "");
    _txtNow->SetText(now);
    _txtNext->SetText(next);
    _tfNext->SetActive(!next.empty());
}

// Past the last level there is no row, and the result is then an empty set of attributes.
static RoleAttr AttrOf(const auto& row) {
    const auto attr = row ? Tables().GetAttrData(row->idAttr) : nullptr;
    return attr ? *attr : RoleAttr();
}
void guiForce::ShowStrengthen() {
    const uint place = _uCurrentSelectEquipment, level = Me()->arrEquipStrength[place];
    const Step step = ForgeStep(Mine(), place);
    // A step without a kind means there is nothing left to raise. Otherwise level 7 is shown as +7
    // and +8.
    ShowPiece(Level(level), step.kind ? Level(level + 1) : "");
    _growth->Show({.step = step,
        .now = AttrOf(Tables().GetStrengthenData(place, level)),
        .next = AttrOf(Tables().GetStrengthenData(place, level + 1)),
        .raise = [place] { Server().Request_Action(actionEquipStrengthen, place, 1); },
        .button = Tables().GetGameTextByORG("锻造")});
    _btnOnekey->SetActive(step.kind);
    _btnOnekey->Bind<Label>("text")->SetText(Tables().GetGameTextByORG("一键锻造"));
}

void guiForce::ShowRefine() {
    const uint place = _uCurrentSelectEquipment, level = Me()->arrEquipRefine[place];
    const auto row = Tables().GetRefineData(place, level);
    const Step step = RefineStep(Mine(), place);
    // A break doesn't raise the level, so only Raise gets a next one.
    ShowPiece(Level(level), step.kind == Step::Raise ? Level(level + 1) : "");
    // The stars count within ten levels: level 23 passes 3, level 20 passes 0.
    _stars->Show(level % 10);
    // The rate is kept in parts of 10000, so 3500 is shown as 35. Without a row it is 0.
    _txtRate->Get<languageSwitch>()->FormatFill(row ? row->uSuccessRate10000 / 100 : 0);
    // OnUpdateUI has switched the rate on for this tab; it goes away again when no step is left.
    if (!step.kind) _txtRate->SetActive(false);
    // Breaking and refining share one button but send different requests, so the kind is fixed
    // here for both the click and the text.
    const bool isBreak = step.kind == Step::Break;
    _growth->Show({.step = step,
        .now = AttrOf(row),
        .next = AttrOf(Tables().GetRefineData(place, level + 1)),
        .raise = [this, place, isBreak] { isBreak ? Server().Request_Action(actionEquipRefineBreak, place) : Refine(); },
        .needs = guiManager::GetGameText(236, step.needs),
        .button = Tables().GetGameTextByORG(isBreak ? "突破" : "精炼")});
    _btnOnekey->SetActive(step.kind == Step::Raise);
    _btnOnekey->Bind<Label>("text")->SetText(Tables().GetGameTextByORG(_bRefining ? "停止" : "一键精炼"));
}

// At once

void guiForce::OnClickOnekeyStrengthen() {
    // Holds the levels to add for each place. A plan of 2, 0, 1, 0, 0, 0 sends two requests, for
    // places 0 and 2.
    const std::array<uint, 6> levels = PlanForging(Mine());
    for (uint place = 0; place < levels.size(); ++place)
        if (levels[place]) Server().Request_Action(actionEquipStrengthen, place, levels[place]);
    const Step step = ForgeStep(Mine(), _uCurrentSelectEquipment);
    // Reached with an empty plan although a step remains, so HasOrBuy is asked about the item that
    // the selected place needs.
    if (levels == std::array<uint, 6>{} && step.kind) guiManager::HasOrBuy(step.idItem, step.amount);
}

// The channel flag travels with the request; the same flag hides the success rate in OnUpdateUI.
void guiForce::Refine() { Server().Request_Action(actionEquipRefine, _uCurrentSelectEquipment, ChannelInterface::IsStrictChannel()); }

void guiForce::OnClickOnekeyRefine() {
    const Step step = RefineStep(Mine(), _uCurrentSelectEquipment);
    if (!guiManager::HasOrBuy(step.idItem, step.amount)) return;
    _bRefining = !_bRefining;
    // The first round runs at once and may already clear the flag, so the redraw comes last and
    // the button text shows the outcome.
    if (_bRefining) OnekeyRefine();
    UpdateUIInfo();
}

// One round: check, send, come back in half a second. Place and step are read anew each time, so
// the run follows the selection and the levels reached meanwhile.
void guiForce::OnekeyRefine() {
    if (!_bRefining || !Me()) return;
    const Step step = RefineStep(Mine(), _uCurrentSelectEquipment);
    // The run ends when the connection is gone, a break or the top is reached, a need is unmet or
    // the price can't be paid. The redraw after it resets the button text.
    _bRefining = SocketManager::Instance().IsConnected() && step.kind == Step::Raise && !step.needs && CanPay(Mine(), step);
    if (!_bRefining) return UpdateUIInfo();
    Refine();
    Restart(.5f, &guiForce::OnekeyRefine);
}

void guiForce::OnStrengthenFinish() { _effect->PlaAnim(0); }

void guiForce::OnRefineFinish(bool bSuccess) {
    guiManager::ShowTip(bSuccess ? Green : Red, guiManager::GetGameText(bSuccess ? 229 : 230));
    if (bSuccess) _effect->PlaAnim(0);
}

// Red points

static bool IsForgingDue(uint place) {  // the level after it can be paid, too
    const Step step = ForgeStep(Mine(), place);
    // At level 4 this reads row 5, which holds the price of the step after the present one.
    // Without that row there is no red point.
    const auto next = Tables().GetStrengthenData(place, Me()->arrEquipStrength[place] + 1u);
    return IsDue(Mine(), step) && next && Mine().GetBackpack().QueryItemAmount(next->idUpgradeConsumeItem) >= next->uUpgradeConsumeAmount;
}

static bool IsPlaceDue(int tab, uint place) {
    // A system that is still locked gives no red point, whatever its places could do.
    if (!Mine().IsOpen(s_locks[tab])) return false;
    if (tab == TabStrengthen) return IsForgingDue(place);
    if (tab == TabRefine) return IsDue(Mine(), RefineStep(Mine(), place));
    // What remains is the gem tab, with four holes to a place.
    return AnyBelow(4, [place](uint hole) { return LookAtHole(Mine(), place, hole).isDue; });
}
static bool IsTabDue(int tab) {
    const bool isPlaceDue = AnyBelow(eEquipTypeMax, [tab](uint place) { return IsPlaceDue(tab, place); });
    // Composing gems belongs to no single place, so the gem tab can be marked while none of its
    // places is.
    return isPlaceDue || (tab == TabGem && uiGemPage::CanCompose());
}

// Looks at all tabs and touches no widget, so it can also answer while the window is closed.
bool guiForce::IsRedPointLogic(uint) { return Me() && AnyBelow(Tabs, IsTabDue); }

void guiForce::UpdateHelpRedPoint() {
    if (!IsActive() || !Me()) return;
    _tabs->ShowRedPoints(IsTabDue);
    for (uint place = 0; place < _arrPlace.size(); ++place) _arrPlace[place]->Bind("red")->SetActive(IsPlaceDue(Tab(), place));
}

}
