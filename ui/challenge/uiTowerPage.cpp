// The towers: each open on some days of the week, and begun anew every day.
#include "actors/Challenges.h"
#include "actors/GlobalFunctions.h"
#include "app/Pace.h"
#include "data/AdvancedConfig.h"
#include "data/AdventureConfig.h"
#include "data/MonsterData.h"
#include "data/eLockType.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiPage.h"
#include "world/GameActivityManager.h"

namespace game {

class uiTowerPage : public uiPage {
    void OnLoad() override;
    bool IsDue() override { return IsTowerDue(Mine(), 0, Now()) || IsTowerDue(Mine(), 1, Now()) || IsTowerDue(Mine(), 2, Now()); }
    void UpdatePage() override;
    void UpdateRedPoints() override;
    // The clocks run.
    void OnFrame() override {
        // UpdateTowerType uses _eTower as an index, so it must not run while no tower is chosen.
        if (Each(.2) && _eTower < eAdvancedTypeMax) UpdateTowerType();
    }
    void UpdateTowerType();
    void ShowKins();
    void ShowFloor(Ref<SceneObject> row, uint floor);
    bool IsFloorOpen(uint floor) const;
    std::string DescribeFloor(uint floor) const;
    void OnClickTowerType(uint type);
    void OnClickTowerChallenge();
    void OnClickGoUpgrade();
    static const AdventureConfig& Config() { return Tables().GetAdventureConfig(); }
    // Relies on the lock types of the towers following one another in the same order as the towers
    // themselves.
    static eLockType LockOf(uint type) { return eLockType(eLTTrialTowerMount + type); }
    static bool IsOpen(uint type) { return Mine().IsOpen(LockOf(type)); }
    static bool IsToday(uint type) { return TowerDay(Now(), Config().vecTrialTowerOpenWeekday[type]).isOpen; }
    // Floors passed today in the chosen tower. As _eTower is the index, a tower must have been
    // chosen before this is called.
    uint Passed() const { return Me()->arrTrialTowerTodayStep[_eTower]; }

    uint _eTower = eAdvancedTypeMax;  // none
    std::vector<Ref<Button>> _arrType = Bind("Menu")->GetBelow<Button>();
    std::vector<Ref<languageSwitch>> _arrStep = Bind("steps")->GetBelow<languageSwitch>();
    std::vector<Ref<SceneObject>> _arrFloor = Bind("levels")->Children();  // the highest comes first
    std::vector<Ref<Button>> _arrReward = Bind("Grid (items)")->GetBelow<Button>();
    Ref<languageSwitch> _txtPassed = Bind("text(Passed)");
    Ref<Button> _btnChallenge = Bind("Button(Challenge)"), _btnUpgrade = Bind("Button(GoUpgrade)");
    Ref<SceneObject> _tfFinish = Bind("finish");
};

static Registered<uiTowerPage> registered;

void uiTowerPage::OnLoad() {
    for (uint type = 0; type < _arrType.size(); ++type) _arrType[type]->OnClick([this, type] { OnClickTowerType(type); });
    _btnChallenge->OnClick([this] { OnClickTowerChallenge(); });
    _btnUpgrade->OnClick([this] { OnClickGoUpgrade(); });
}

void uiTowerPage::UpdatePage() {
    // The player's choice stays as long as its tower is open to him; otherwise ChooseTower picks
    // one. It may find none as well, and then nothing below may run, because it all uses _eTower
    // as an index.
    if (_eTower == eAdvancedTypeMax || !IsOpen(_eTower)) _eTower = ChooseTower(Mine(), Now());
    if (_eTower == eAdvancedTypeMax) return;
    UpdateTowerType();
    ShowKins();
    Wnd()->UpdateRewardSlot(GetTowerReward(_eTower, Passed()), _arrReward);
    // The lowest row is the floor before the last one passed, but not below 1. With 5 passed and 4
    // rows, the floors are 7, 6, 5, 4 from the top. With 0 to 2 passed the lowest is 1; the max
    // also keeps the unsigned subtraction from wrapping.
    const uint lowest = std::max(Passed(), 2u) - 1, highest = lowest + uint(_arrFloor.size()) - 1;
    for (uint i = 0; i < _arrFloor.size(); ++i) ShowFloor(_arrFloor[i]->Child(0), highest - i);
}

// Holds what can change with the clock alone, and so runs from OnFrame too: when a tower's day
// begins or ends, the tips and buttons follow without a full UpdatePage.
void uiTowerPage::UpdateTowerType() {
    for (uint type = 0; type < _arrType.size(); ++type) {
        const bool isLocked = !IsOpen(type);
        const Span day = TowerDay(Now(), Config().vecTrialTowerOpenWeekday[type]);
        const Ref<Label> text = _arrType[type]->Bind("text(Tip)");
        if (isLocked) text->SetText(guiManager::GetSystemOpenTip(LockOf(type)));
        else text->SetText(GlobalFunctions::FormatLeaveTime(day.left, true) + guiManager::GetGameText(day.isOpen ? 334 : 335));
        text->SetColor(guiManager::GetOverlayColor(!isLocked && day.isOpen));
        _arrType[type]->Bind("lock")->SetActive(isLocked);
        _arrType[type]->Bind("select")->SetActive(type == _eTower);
        _arrStep[type]->SetActive(type == _eTower);
    }
    _arrStep[_eTower]->FormatFill(Mine().GetStep(int(_eTower)));
    _txtPassed->FormatFill(Passed());

    // The offer decides which one of the three shows. Closed still shows the challenge button, but
    // gray and without response, while Upgrade and Done hide it.
    const TowerOffer offer = GetTowerOffer(Mine(), _eTower, Now());
    const bool isClosed = offer == TowerOffer::Closed;
    _btnChallenge->SetActive(isClosed || offer == TowerOffer::Challenge);
    _btnChallenge->SetInteractable(!isClosed);
    _btnChallenge->Get<Image>()->SetMaterial(isClosed ? guiManager::GetGrayMaterial() : nullptr);
    _btnUpgrade->SetActive(offer == TowerOffer::Upgrade);
    _tfFinish->SetActive(offer == TowerOffer::Done);
}

void uiTowerPage::ShowKins() {  // of who waits on the floor that he has reached in the chosen one
    for (uint type = 0; type < _arrType.size(); ++type) {
        const auto& bosses = Config().vecTrialTowerBoss[type];
        // Bosses are counted from 0 and floors from 1, so with 3 floors passed, entry 3 is the
        // boss of floor 4. Past the last boss there is no monster and the icon is hidden.
        const auto boss = Has(bosses, Passed()) ? Tables().GetMonsterData(bosses[Passed()]) : nullptr;
        const Ref<Image> kin = _arrType[type]->Bind("raceicon");
        kin->SetActive(boss && boss->uRace);
        if (boss && boss->uRace) kin->SetSprite(guiManager::GetPetRaceImg(boss->uRace));
    }
}

// Floors count from 1, hence the floor - 1. A floor is open when it has an entry among the
// conditions and the hero's step in the chosen tower has reached it; a floor without an entry
// stays closed.
bool uiTowerPage::IsFloorOpen(uint floor) const {
    const auto& needs = Config().vecTrialTowerCondition;
    return Has(needs, floor - 1) && Mine().GetStep(int(_eTower)) >= needs[floor - 1];
}

// The first reason that applies wins: no condition set, step too low, not the tower's day, and
// only then the progress. On an open day with 3 floors passed, floor 3 gets text 336, floor 4 gets
// 337 and floor 5 gets 338.
std::string uiTowerPage::DescribeFloor(uint floor) const {
    const auto& needs = Config().vecTrialTowerCondition;
    if (!Has(needs, floor - 1)) return guiManager::GetGameText(343);
    if (!IsFloorOpen(floor)) return guiManager::GetGameText(340 + _eTower, needs[floor - 1]);
    if (!IsToday(_eTower)) return guiManager::GetGameText(339);
    if (floor <= Passed()) return guiManager::GetGameText(336);
    return guiManager::GetGameText(floor == Passed() + 1 ? 337 : 338);
}

void uiTowerPage::ShowFloor(Ref<SceneObject> row, uint floor) {
    // Near the top the window of rows can reach beyond the last floor; those rows are hidden.
    row->SetActive(floor <= Config().uTrialTowerMaxlLevel);
    const bool isHere = floor == Passed(), isOpen = IsFloorOpen(floor);
    row->Bind("Image (open)")->SetActive(isOpen);
    row->Bind<Image>("Image (open)")->SetColor(isHere ? White : Color::Bytes(200, 200, 200));
    row->Bind("Image (close)")->SetActive(!isOpen);
    row->Bind<languageSwitch>("text(Floor)")->FormatFill(floor);
    row->Bind("Image (face)")->SetActive(isHere);
    row->Bind<Image>("Image (face)/icon")->SetSprite(guiManager::GetPlayerFaceIcon(Me()->ucFace));

    const Ref<Label> tip = row->Bind("text(Tip)");
    tip->SetText(DescribeFloor(floor));
    // Three colours: a closed floor gets the overlay colour for false, a floor passed on an open
    // day the one for true, and an open floor still ahead, or any open floor on another day, is
    // gray.
    tip->SetColor(!isOpen || (IsToday(_eTower) && floor <= Passed()) ? guiManager::GetOverlayColor(isOpen) : Color{.5f, .5f, .5f, 1});
}

void uiTowerPage::UpdateRedPoints() {
    // Marks every tower and not just the chosen one, by the same test that IsDue uses for the page
    // as a whole.
    for (uint type = 0; type < _arrType.size(); ++type) _arrType[type]->Find("red")->SetActive(IsTowerDue(Mine(), type, Now()));
}

void uiTowerPage::OnClickTowerType(uint type) {
    // A tower that is still locked leaves the choice as it was.
    if (!guiManager::CheckSystemOpen(LockOf(type), true)) return;
    _eTower = type;
    Wnd()->UpdateUIInfo();
}

void uiTowerPage::OnClickTowerChallenge() {
    // The test for no tower must stand before Passed(), which would otherwise index with it. After
    // the last floor there is nothing left to start.
    if (!guiManager::CheckReadyToFight() || _eTower == eAdvancedTypeMax || Passed() >= Config().uTrialTowerMaxlLevel) return;
    // TowerBattle is given the count of floors passed, not the number of the floor ahead.
    GameActivityManager::Instance()->Start(TowerBattle(_eTower, Passed()));
    guiManager::HideWnd(eDlgTrial);
}

void uiTowerPage::OnClickGoUpgrade() {
    guiManager::HideWnd(eDlgTrial);
    // The chosen tower's number goes along as the argument for the dialog, so both have to count
    // the kinds in the same order.
    guiManager::Open(eDlgAdvanced, int(_eTower));
}

}
