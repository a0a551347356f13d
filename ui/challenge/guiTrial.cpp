// Trials, level after level, and the towers of mount, wings and weapon.
#include "actors/Challenges.h"
#include "data/AdventureConfig.h"
#include "data/MonsterData.h"
#include "data/eLockType.h"
#include "net/actions/Challenges.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiModelStage.h"
#include "ui/framework/uiPage.h"
#include "uiEnemies.h"
#include "uiSteps.h"
#include "world/GameActivityManager.h"

namespace game {

// Lets the player fight through the trial levels, each of TRIAL_STEPS steps, or sweep steps he has
// behind him. Progress is one running number across all levels, usTrialStep; the page holds its
// selection as a level and a step, and Selected() turns that back into a running number. Opening
// the window sets the selection, clicks move it within what is open, and UpdatePage draws list,
// steps, boss, rewards and buttons from it. A challenge starts a battle here, while a sweep is
// only a request to the server.
class guiTrial : public uiPagesWnd {
public:
    guiTrial() { _eBack = eDlgDungeon; }
    void Show() override;
};

class uiTrialPage : public uiPage {
public:
    void SelectNext();

private:
    void OnLoad() override;
    bool IsDue() override { return Mine().IsOpen(eLTTrailBoss) && TrialTimesLeft(Mine()); }
    void UpdatePage() override;
    void ShowLevels();
    void ShowBoss();
    void SelectLevel(uint idx);
    void OnClickStep(uint idx);
    void OnClickTrialChallenge();
    void OnClickTrialSweep();
    static uint Next() { return Me()->usTrialStep; }
    // The inverse of splitting by / and %: if TRIAL_STEPS were 10, level 2 with step 3 would give
    // 23.
    uint Selected() const { return _select.level * TRIAL_STEPS + _select.step; }

    TrialStep _select;
    Ref<uiEnemies> _levels = Bind("List");
    Ref<uiModelStage> _stage = Bind("models");
    Ref<uiSteps> _steps = Bind("Menu");
    Ref<Label> _txtBoss = Bind("text(Boss)"), _txtPower = Bind("text(Power)");
    Ref<SceneObject> _tfFirst = Bind("text(First)"), _tfAgain = Bind("text(Again)");
    Ref<languageSwitch> _txtTimes = Bind("text(Times)"), _txtRule = Bind("text(Rule)");
    Ref<Button> _btnChallenge = Bind("Button(Challenge)"), _btnSweep = Bind("Button(Sweep)");
    std::vector<Ref<Button>> _arrReward = Bind("Grid (items)")->GetBelow<Button>();
};

static Registered<guiTrial, uiTrialPage> registered;

void guiTrial::Show() {
    // The selection is set before the window is shown, so that it opens on the right level.
    // Without a player there is no progress to read.
    if (Me()) GetPage<uiTrialPage>()->SelectNext();
    uiPagesWnd::Show();
}

// Trials

void uiTrialPage::OnLoad() {
    _levels->OnSelect([this](int idx) { SelectLevel(uint(idx)); });
    _steps->OnSelect([this](int idx) { OnClickStep(uint(idx)); });
    _btnChallenge->OnClick([this] { OnClickTrialChallenge(); });
    _btnSweep->OnClick([this] { OnClickTrialSweep(); });
}

void uiTrialPage::SelectNext() {
    _select = GetTrialStep(Mine());
    // The level is read when the callback runs, not when it is set up.
    After("reveal", 0, [this] { _levels->Reveal(int(_select.level)); });  // once the list is there
}

void uiTrialPage::UpdatePage() {
    const AdventureConfig& config = Tables().GetAdventureConfig();
    // The next step still has to be won and can only be fought. An earlier one can be swept from
    // the given VIP level on and is fought again below it, so exactly one of the two buttons is
    // visible.
    const bool isNext = Selected() == Next(), canSweep = !isNext && Me()->ucVipLevel >= config.uTrialSweepLimitVipLevel;
    ShowLevels();
    ShowBoss();
    // The first argument is how many steps of the selected level are done. With Next() at 2 *
    // TRIAL_STEPS + 3, level 1 gets TRIAL_STEPS and level 2 gets 3.
    _steps->Show(_select.level < Next() / TRIAL_STEPS ? TRIAL_STEPS : Next() % TRIAL_STEPS, int(_select.step));
    _tfFirst->SetActive(isNext);
    _tfAgain->SetActive(!isNext);
    Wnd()->UpdateFixedRewardSlot(GetTrialReward(*Me(), Selected()), _arrReward);
    const uint left = TrialTimesLeft(Mine());
    // left serves twice, as the number to print and as the flag for its colour, which is false at
    // 0.
    _txtTimes->FormatFill(guiManager::GetOverlayColorString(std::to_string(left), left));
    _txtRule->FormatFill(config.uTrialSweepLimitVipLevel);
    _btnChallenge->SetActive(!canSweep);
    _btnSweep->SetActive(canSweep);
}

void uiTrialPage::ShowLevels() {
    const AdventureConfig& config = Tables().GetAdventureConfig();
    std::vector<Enemy> levels;
    for (uint level = 0; level < config.uTrialLevelMax; ++level) {
        const uint needs = At(config.vecTrialLevelLimitPlayerLevel, level);
        const bool isShort = Me()->uLevel < needs;
        const std::string text = Format("{0} {1}", {guiManager::GetGameText(220), needs});
        // Monster ids run on through steps and levels, so level 2 begins 2 * TRIAL_STEPS after the
        // first boss; ShowBoss counts the same way. A level is locked if the player's own level is
        // too low or the levels before it aren't finished.
        levels.push_back({.idMonster = config.idTrialBossBegin + level * TRIAL_STEPS,
            .level = isShort ? guiManager::GetOverlayColorString(text, false) : text,
            .isLocked = isShort || level > Next() / TRIAL_STEPS});
    }
    _levels->Show(std::move(levels), int(_select.level));
}

void uiTrialPage::ShowBoss() {
    const auto boss = Tables().GetMonsterData(Tables().GetAdventureConfig().idTrialBossBegin + Selected());
    // Without a row for the monster, stage and texts are emptied, so that no former boss stays.
    boss ? void(_stage->ShowMonster(boss->id)) : _stage->Clear();
    _txtBoss->SetText(boss ? boss->GetName() : "");
    _txtPower->SetText(boss ? Format("<sprite=15>{0}", {boss->uFightValue}) : "");
}

void uiTrialPage::SelectLevel(uint idx) {
    const uint open = Next() / TRIAL_STEPS;
    // A click on the level already selected changes nothing, so the step chosen in it is kept.
    if (idx == _select.level || idx > open || Me()->uLevel < At(Tables().GetAdventureConfig().vecTrialLevelLimitPlayerLevel, idx)) return;
    // The level in progress opens at its next step, a finished one at its last. With Next() at 2 *
    // TRIAL_STEPS + 3, level 2 opens at step 3 and level 1 at TRIAL_STEPS - 1.
    _select = {idx, idx == open ? Next() % TRIAL_STEPS : TRIAL_STEPS - 1};
    Wnd()->UpdateUIInfo();
}

void uiTrialPage::OnClickStep(uint idx) {
    // The next step itself may still be selected, one beyond it may not. The redraw follows in
    // both cases and hands the menu the step that really is selected.
    if (_select.level * TRIAL_STEPS + idx <= Next()) _select.step = idx;
    Wnd()->UpdateUIInfo();
}

void uiTrialPage::OnClickTrialChallenge() {
    // Each failed check ends the click here, so the battle starts and the window closes only after
    // all of them have passed.
    if (!guiManager::CheckBagRoom()) return;
    const uint needs = At(Tables().GetAdventureConfig().vecTrialLevelLimitPlayerLevel, 0);
    if (Me()->uLevel < needs) return guiManager::ShowTip(Red, guiManager::GetGameText(236, needs));
    if (!guiManager::CheckReadyToFight()) return;
    if (!TrialTimesLeft(Mine())) return guiManager::ShowTip(Red, guiManager::GetGameText(158));
    GameActivityManager::Instance()->Start(TrialBattle(Selected()));
    guiManager::HideWnd(eDlgTrial);
}

void uiTrialPage::OnClickTrialSweep() {
    if (!guiManager::CheckBagRoom()) return;
    if (!TrialTimesLeft(Mine())) return guiManager::ShowTip(Red, guiManager::GetGameText(158));
    // There is no battle, so the window stays open. The times left aren't lowered here; they are
    // read from the player data at the next redraw.
    Server().Request_Action(actionTrialSweep, Selected());
}

}
