/*
 * Leads the player through a feature by a list of steps, each naming a window, a control in it and
 * a function that a press on the hand runs. Watch, called by a timer, notices a feature that has
 * just opened and queues its guide; Begin shows it once the road is free. StartStep looks up the
 * control of a step, OnLateFrame keeps the hand on it, and OnClickHand goes on to the next step.
 * These share _steps, which is null when no guide runs or waits.
 */
#include "guiHelp.h"
#include "actors/Challenges.h"
#include "data/Pages.h"
#include "data/eLockType.h"
#include "guiFight.h"
#include "net/actions/Market.h"
#include "net/actions/Pets.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiScreenTip.h"
#include "world/GameMapManager.h"

namespace game {

static Registered<guiHelp> registered;

// What a hand does

static void GoHome() {
    guiManager::HideAllSystemWnd();
    guiManager::GetWnd<guiFight>()->OnClickShowHome();
}
// Each instance is a plain function without arguments, as GuideStep::act needs, so window and page
// must be constants known at compile time.
template <eUIGameWndType window, int page = 0> static void Open() {
    guiManager::HideAllSystemWnd();
    guiManager::Open(window, page);
}
template <eUIGameWndType window, int page = 0> static void OpenAbove() { guiManager::Open(window, page); }

static void Press(eUIGameWndType window, const char* button) { guiManager::GetWnd(window)->Bind<Button>(button)->Click(); }
// Takes the button for the free summoning while it is shown. Closing the window and leaving the
// home page makes way for the next step, whose control lies in eUIFight.
static void SummonOne() {
    const bool isFree = guiManager::GetWnd(eDlgRoulette)->Bind("Button(Free)")->IsActive();
    Press(eDlgRoulette, isFree ? "Button(Free)" : "Button(One)");
    guiManager::HideWnd(eDlgRoulette);
    guiManager::GetWnd<guiFight>()->OnClickGoFighting();
}
static void SummonTen() { Press(eDlgRoulette, "Button(Ten)"); }

// Passes over empty entries and those with id 0; an empty result means that there is no companion.
// It reads Me() without a test, so ShowHelp asks for Me() first.
static Shared<_stPet> FirstPet() {
    for (auto& pet : Me()->arrPet)
        if (pet && pet->id) return pet;
    return {};
}
// Sends the request itself instead of pressing the button that the hand points at. Without a
// companion it only closes the window.
static void JoinBattle() {
    if (const auto pet = FirstPet()) Server().Request_Action(actionPetForBattle, 1, 0, 0, pet->id);
    guiManager::HideWnd(eDlgPetBattle);
}
static void RideAlong() { Press(eDlgAdvanced, "Button(SetView)"); }

static constexpr const char* s_reasons[] = {  // of each eHelpType
    "召唤井旁，有同伴在等你", "你有了第一头坐骑，骑上它吧", "扫荡：不必打斗，也有收获", "召唤烛够了，一次召唤十位同伴",
    "派同伴外出，他们会带回宝物", "打败首领，才能走得更远", "雾中有一段故事，等你来听"};

// The map is built on the first call and then stays, so _steps can point into it. A type without
// an entry makes at() throw: a new eHelpType needs its steps here and its reason above, in the
// order of the enum.
const std::vector<GuideStep>& guiHelp::StepsOf(eHelpType type) {
    static const std::map<eHelpType, std::vector<GuideStep>> guides = {
        {eHelpTypePetSystem,
            {{eUIFight, "Button (Home)", GoHome}, {eUIFight, "Button (8)", Open<eDlgRoulette>}, {eDlgRoulette, "once", SummonOne},
                {eUIFight, "Grid Menu(Role)/Button 3", Open<eDlgPet>}, {eDlgPet, "Button(Battle)", OpenAbove<eDlgPetBattle>},
                {eDlgPetBattle, "first/Button(Exchange)", JoinBattle}}},
        {eHelpTypeMountSystem, {{eUIFight, "Grid Menu(Role)/Button 4", Open<eDlgAdvanced>}, {eDlgAdvanced, "Button(SetView)", RideAlong}}},
        {eHelpTypeSweep, {{eUIFight, "Button(Sweep)", Open<eDlgCommon, eCommonSweepFight>}}},
        {eHelpTypePetSummonTen,
            {{eUIFight, "Button (Home)", GoHome}, {eUIFight, "Button (8)", Open<eDlgRoulette>}, {eDlgRoulette, "Button(Ten)", SummonTen}}},
        {eHelpTypePetMission,
            {{eUIFight, "Button (Home)", GoHome}, {eUIFight, "Button (3)", Open<eDlgDungeon>},
                {eDlgDungeon, "Button(PetMission)", Open<eDlgPetMission>}, {eDlgPetMission, "first/pet", OpenAbove<eDlgPetSelect, 0>}}},
        {eHelpTypeChallengeBoss, {{eUIFight, "Button(Boss)", Open<eDlgLevelBoss, eLevelBossOfMap>}}},
        {eHelpTypeStoreyMission, {{eUIFight, "Button (StoryMission)", Open<eDlgStoryMisson>}}},
    };
    return guides.at(type);
}

// When one begins

// The feature opens, or the map level is reached.
static constexpr struct {
    // An eLockType, or -1 for a row that goes by mapLevel alone.
    int lock;
    uint mapLevel;
    eHelpType guide;
} s_starts[] = {{eLTPet, 0, eHelpTypePetSystem}, {eLTMount, 0, eHelpTypeMountSystem}, {eLTSweepFight, 0, eHelpTypeSweep},
    {eLTPetMission, 0, eHelpTypePetMission}, {-1, 5, eHelpTypeStoreyMission}};

void guiHelp::OnLoad() {
    _btnHand->OnClick([this] { OnClickHand(); });
    Every(1, 1, &guiHelp::Watch);  // while it is hidden, too
}

// Only a change from closed to open queues a guide. When the map level goes from 4 to 5 the last
// flag of isOpen turns true while _wasOpen still holds false, and the story guide is queued; at
// level 6 both are true and nothing happens.
void guiHelp::Watch() {
    const auto hero = Hero();
    if (!hero) return SetActive(false);
    std::vector<bool> isOpen;
    for (auto& start : s_starts)
        isOpen.push_back(
            start.lock < 0 ? GetMapLevelReached(*hero->GetPlayerData()) >= start.mapLevel : hero->IsOpen(eLockType(start.lock)));
    // A new hero only sets what to compare with, so features that he already had start no guide.
    // The first one differs from the empty _hero, which keeps the loop below from reading _wasOpen
    // before it is filled.
    if (std::exchange(_hero, hero) != hero) {
        if (_uHelpWaitingNetCallback && !FirstPet()) SetActive(false);  // the summoning was lost with the link: the guide begins anew
    } else
        for (size_t i = 0; i < isOpen.size(); ++i)
            if (isOpen[i] && !_wasOpen[i]) ShowHelp(s_starts[i].guide);
    _wasOpen = isOpen;
    Begin();
}

// Only queues the guide, in place of one that ran or waited; Begin starts it from a later Watch.
// The companion guide is dropped if the hero already has one.
void guiHelp::ShowHelp(eHelpType type) {
    SetActive(false);
    _steps = type == eHelpTypePetSystem && Me() && FirstPet() ? nullptr : &StepsOf(type);
    _type = type;
}

void guiHelp::OnUpdateUI() { _txtWhy->SetText(Tables().GetGameTextByORG(At(s_reasons, _type))); }

void guiHelp::Begin() {
    const bool isRoadFree = guiManager::IsOpen(eUIFight) && guiManager::isOnlyFightingShow() && !GameMapManager::Instance()->_bInCopymap;
    if (!_steps || IsActive() || !isRoadFree) return;
    _uHelpWaitingNetCallback = 0;
    // Show has to come before StartStep, which hides the window again when the first control is
    // not found.
    Show();
    StartStep(0);
}

// Ends the guide after its last step or when the control is missing. The companion guide has steps
// 0 to 5, so step 6 ends it.
void guiHelp::StartStep(size_t step) {
    _btnHand->SetActive(false);
    _uHelpStep = step;
    _fHandTime = Clock::Time() + .5f;
    const bool isOver = step == _steps->size();
    _control = isOver ? nullptr : Ref<SceneObject>(guiManager::GetWnd((*_steps)[step].window)->Bind((*_steps)[step].control));
    if (_control) return;
    _steps = nullptr;
    Hide();
}

// The hand

void guiHelp::OnClickHand() {
    // Taken before StartStep, which clears _steps after the last step.
    const auto act = _steps->at(_uHelpStep).act;
    if (act == SummonOne) _uHelpWaitingNetCallback = Now();
    StartStep(_uHelpStep + 1);
    // Runs after the next control was looked up, so that lookup has to work in a window which act
    // has yet to open.
    act();
}

void guiHelp::OnHelpNetworkCallbackNow(uint action) {
    if (action == actionRouletteReward) _uHelpWaitingNetCallback = 0;
}

// Whoever goes elsewhere meanwhile finds it where he left it.
bool guiHelp::IsPointing() const {
    constexpr uint patience = 5;
    if (!_control->IsActiveInTree() || Clock::Time() < _fHandTime) return false;
    // After a summoning at 100 the hand stays away until 105, unless the answer clears the mark
    // earlier.
    if (_uHelpWaitingNetCallback && Now() < _uHelpWaitingNetCallback + patience) return false;
    if (guiManager::GetWnd<guiScreenTip>()->IsPresenting()) return false;
    if (guiManager::GetWnd<guiFight>()->GetBossNameControls()->IsActive()) return false;  // he enters, and nothing else is seen
    if (!_uHelpStep && GameMapManager::Instance()->Ready4Boss()) return false;  // nor need a guide begin across his fight
    const eUIGameWndType window = _steps->at(_uHelpStep).window;
    if (Input::IsCovered(_control, guiManager::GetWnd(window)->Object())) return false;  // he reads what the window tells of it
    // The order of eUIGameWndType counts here: an open window with a higher value than that of the
    // step hides the hand.
    for (int above = window + 1; above < eUITypeMAX; ++above)
        if (above != eDlgScreenTip && above != eDlgHelp && guiManager::IsOpen(eUIGameWndType(above))) return false;
    return true;
}

void guiHelp::OnLateFrame() {
    const auto act = _steps ? _steps->at(_uHelpStep).act : nullptr;
    // By himself; a second companion has a price.
    const bool isDone = act == GoHome ? guiManager::GetWnd<guiFight>()->isHomeStatus() : act == SummonOne && FirstPet();
    // The step is passed over without running act: if the home page is already shown, the hand
    // goes straight on to "Button (8)". The return is needed because StartStep may have cleared
    // _control.
    if (isDone) return StartStep(_uHelpStep + 1);
    _btnHand->SetActive(IsPointing());
    _btnHand->Object()->SetPosition(_control->Position());
    const Point at = _btnHand->Object()->AnchoredPosition();
    const float side = at.x > 0 ? -1.f : 1.f;  // the middle of the screen
    // At x = 400, y = -100 the control is in a column on the right: side is -1 and the angle 45.
    // At x = 0, y = -300 side is 1 and the angle 0.
    const bool isInColumn = at.y > -200 && std::abs(at.x) > 340;  // others stand above it there, with their names below them
    _tfSide->SetLocalScale({side, -1, 1});                         // from above
    _tfSide->SetLocalAngles({0, 0, isInColumn ? -45 * side : 0});  // or from the side
    // A column control 100 wide on the right gives x = -30, towards the middle. Elsewhere the
    // shift upwards stops at 120, which a height of 400 reaches.
    _tfSide->SetAnchoredPosition(
        isInColumn ? Point{.3f * side * _control->Width(), 0} : Point{0, std::min(.3f * _control->Height(), 120.f)});
    _txtWhy->Object()->Parent()->SetActive(_btnHand->IsActive() && !_uHelpStep);
    // A small control still gets a hand that is easy to hit: 60 by 140 becomes 96 by 140.
    _btnHand->Object()->SetSize(std::max(_control->Width(), 96.f), std::max(_control->Height(), 96.f));
}

}
