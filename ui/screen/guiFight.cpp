/*
 * Runs the main screen, which shows one of three areas: idle, home or, in battle, the activity.
 * The drawing is left to the uiScreenPart children, which this window calls for battle, refresh
 * and red points. OnFrame() asks for a refresh at short intervals, and at once when the hero or
 * the boss falls. Calls from the worlds and the server mostly pass straight on to the part
 * concerned.
 */
#include "guiFight.h"
#include "actors/Challenges.h"
#include "actors/Idle.h"
#include "app/GameApplication.h"
#include "app/Pace.h"
#include "data/GameConfig.h"
#include "data/Pages.h"
#include "data/eCommonTipType.h"
#include "data/eLockType.h"
#include "engine/describe.h"
#include "guiHelp.h"
#include "net/actions/Market.h"
#include "net/actions/Road.h"
#include "ui/framework/guiCommonTip.h"
#include "ui/framework/uiFPS.h"
#include "ui/framework/uiLoginStreak.h"
#include "uiDuel.h"
#include "uiNews.h"
#include "uiWorldBoss.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

namespace game {

static Registered<guiFight> registered;

// Makes the coin effect callable by its name, on top of what the base class registers.
void guiFight::Describe(Class& c) {
    uiGameWnd::Describe(c);
    c.Operation("ShowCoinEffect", &guiFight::ShowCoinEffect);
}

void guiFight::OnLoad() {
    _btnChat->OnClick([this] { OnClickSendChat(); });
}

void guiFight::OnClickSendChat() {
    _btnChat->Find("red")->SetActive(false);
    guiManager::Open(eDlgChat);
}

void guiFight::Show() {
    ShowHome(_bHomeStatus);
    if (GameMapManager::Instance()->_bInCopymap)
        for (auto& part : GetBelow<uiScreenPart>()) part->OnBattle();
    uiGameWnd::Show();
    guiManager::GetFPS()->StartFPSTest();
    // Show() may run many times; cancelling first keeps one timer instead of adding another each
    // time.
    Cancel(&guiFight::TestFPS);
    Every(1, 1, &guiFight::TestFPS);
    // Me() is tested first, so without a hero the flag stays set and the first show waits for a
    // later call.
    if (Me() && std::exchange(_isFirst, false)) FirstShow();
    const bool isStreakWaiting = guiManager::GetWnd<guiCommonTip>()->GetPage<uiLoginStreak>()->IsNeedShowOfflineInfo();
    if (isStreakWaiting && !GameMapManager::Instance()->_bInCopymap) guiManager::Open(eDlgCommon, eCommonLoginStreak);
}

void guiFight::FirstShow() {
    constexpr uint companionWheel = 3;
    Server().Request_World_Action(actionC2WRouletteBlog, companionWheel);
    if (Me()->uMapLevel == 1) After(1, &guiFight::LearnKillBoss);
    if (DoesCampEarn(*Me()) && HasRoom(Mine())) Server().Request_Action(actionIdelReward);
}

void guiFight::LearnKillBoss() { guiManager::GetWnd<guiHelp>()->ShowHelp(eHelpTypeChallengeBoss); }

// Runs each second until the hero passes level 9. When the rate of slow frames exceeds .8 the
// graphics go down a step and the measuring starts afresh, so the next verdict is about the
// simpler picture.
void guiFight::TestFPS() {  // newcomers on slow devices see a simpler picture instead of leaving
    constexpr uint lastLevel = 9;
    if (!Me() || Me()->uMapLevel > lastLevel) return Cancel(&guiFight::TestFPS);
    if (guiManager::GetFPS()->GetLowFPSRate() <= .8f) return;
    GameApplication::SetGraphicMoreLow();
    guiManager::GetFPS()->StartFPSTest();
}

void guiFight::ShowPage(int page, uint, uint) {
    if (page == eFightGetIdleReward) OnGetIdleReward();
    if (page == eFightHome) OnClickShowHome();
    if (page == eFightRoad) OnClickGoFighting();
    if (page == eFightChatButton) _btnChat->SetActive(!_btnChat->IsActive());
}

void guiFight::OnFrame() {
    const Ref<IGameManager> world = uiScreenPart::World();
    const std::pair lives{world->GetPlayer() && world->GetPlayer()->IsNotDead(), bool(world->GetLiveBoss())};
    // exchange() stores the new pair while comparing the old one, so a change triggers a single
    // refresh. Otherwise about three a second keep the screen current.
    if (std::exchange(_lives, lives) != lives || Each(.33)) UpdateUIInfo();  // who has fallen has no life left at once
}
void guiFight::OnUpdateUI() {
    // Only ever switches the button on; below 5 it is left as it is.
    if (Me() && GetMapLevelReached(*Me()) >= 5) _btnChat->SetActive(true);
    for (auto& part : GetBelow<uiScreenPart>(Inactive::Skip)) part->OnRefresh();
}

void guiFight::UpdateHelpRedPoint() {
    if (Me())
        for (auto& part : GetBelow<uiScreenPart>(Inactive::Skip)) part->OnRedPoints();
}

// Its pages

void guiFight::ShowHome(bool show) {
    // Battle hides both idle and home, but the wish is still stored, so the next Show() outside
    // battle brings back the same area.
    const bool isBattle = GameMapManager::Instance()->_bInCopymap;
    _bHomeStatus = show;
    _tfIdle->SetActive(!isBattle && !show);
    _tfHome->SetActive(!isBattle && show);
    _tfActivity->SetActive(isBattle);
}

void guiFight::OnClickShowHome() {
    if (!guiManager::CheckSystemOpen(eLTHome, true)) return;
    ShowHome(true);
    UpdateUIInfo();
    UpdateHelpRedPoint();
}
void guiFight::OnClickGoFighting() {
    ShowHome(false);
    UpdateUIInfo();
    UpdateHelpRedPoint();
}

void guiFight::OnClickGetIdleReward() {
    if (!guiManager::CheckBagRoom()) return;
    constexpr uint periods = 5;  // after which much gear may come at once
    // With 600 seconds a piece the limit is 3000: after that, a hero who already holds gear is
    // asked about decomposing first. With no gear the reward is fetched directly.
    const bool isLongAgo = Me()->uLastIdleRewardTime + periods * Tables().GetGameConfig().uOfflineEquipmentProductSec < Now();
    if (isLongAgo && Mine().GetEquipBackpack().GetItemAmount()) guiManager::Open(eDlgCommon, eCommonTipDecomposeAndGetIdleReward);
    else OnGetIdleReward();
}
void guiFight::OnGetIdleReward() {
    Server().Request_Action(actionIdelReward);
    // Set here without waiting for the reply, so the refresh below already counts from now.
    Me()->uLastIdleRewardTime = Now();
    UpdateUIInfo();
}

// What the worlds show on it

void guiFight::ShowCoinEffect() {
    const Ref<Image> pulse = _tfCoinEffect->Get<Image>();
    // The fade ends at alpha 0, so anything above means that a pulse is under way, and calls in
    // between are dropped rather than restarting it.
    if (pulse->Color().a > 0) return;  // it still runs
    pulse->SetColor(White);
    pulse->Object()->SetLocalScale(1);
    Tween::Scale(pulse, 1.5f, .3f);
    Tween::Fade(pulse, 0, .3f);
}

void guiFight::ShowLevelName(bool show, const std::string& name1, const std::string& name2) {
    _tfLevelName->SetActive(show);
    const auto lines = _tfLevelName->GetBelow<Label>();
    lines.at(0)->SetText(name1);
    lines.at(1)->SetText(name2);
    // Restarting the timer gives a new name its full second, even if the previous one was about to
    // vanish.
    Restart(1, &guiFight::HideLevelName);
}

void guiFight::ShowReadyTip(bool show) { Bind<uiDuel>("PVP")->ShowReadyTip(show); }
void guiFight::ShowWorldBossRevive(bool show) { Bind<uiWorldBoss>("WorldBoss")->ShowRevive(show); }
void guiFight::OnWorldBossAddPower() { Bind<uiWorldBoss>("WorldBoss")->OnAddPower(); }

// What the server tells

void guiFight::ShowMiniMessage(const std::string& line) { Bind<uiNews>("Image (MiniMessage)")->ShowMiniMessage(line); }
void guiFight::ClearMiniMessage() { Bind<uiNews>("Image (MiniMessage)")->ClearMiniMessage(); }
void guiFight::ShowNewMail() { Bind("Button(Mail)")->SetActive(true); }
// Lit here and put out in OnClickSendChat(), when the chat is opened from its button.
void guiFight::ShowNewChat() { _btnChat->Find("red")->SetActive(true); }

}
