/*
 * Drives the one loading window through its phases. StartLoadingType chooses the phase; OnFrame
 * then moves the bar and, when the phase's loading is over, schedules one of the four end methods,
 * which starts the next load or hands over to the next window. Tables and login scene share one
 * run of the bar, half each; a map takes the first nine tenths of another run, its level the last.
 */
#include "guiLoading.h"
#include "app/ChannelInterface.h"
#include "app/Format.h"
#include "app/GameApplication.h"
#include "app/Pace.h"
#include "data/DataManager.h"
#include "net/GameRounds.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"
#include <cmath>

namespace game {

static Registered<guiLoading> registered;
static constexpr float ShortestShow = 3;  // seconds for which the window is seen at the start

void guiLoading::OnLoad() {
    for (const auto& [mist, way] : {std::pair(Bind("mist (left)"), 260.f), {Bind("mist (right)"), -320.f}})
        Tween::MoveAnchored(mist, mist->AnchoredPosition() + Point{way, 0}, 7).Ease(Ease::InOutSine).Loop(Loop::BackAndForth);
}

// An end that an earlier phase has scheduled must not fire into a new one, where it would switch
// windows or scenes too early.
void guiLoading::CancelEnds() {
    Cancel(&guiLoading::OnGameDataLoadingFinish);
    Cancel(&guiLoading::OnLoginSceneLoadingFinish);
    Cancel(&guiLoading::OnGameSceneLoadingFinish);
    Cancel(&guiLoading::OnGameLevelLoadingFinish);
}

void guiLoading::StartLoadingType(int type) {
    _eLoadType = eLoadType(type);
    Object()->SetSiblingIndex(_siblingIndex);
    CancelEnds();
}

void guiLoading::Show() {
    uiGameWnd::Show();
    UpdateLoadingTip();
    After(5, &guiLoading::UpdateLoadingTip);
    _imgBar->SetFill(0);
    _txtLoadingPercent->SetText("");  // until something is loaded
    _fLastShowTime = Clock::Time();
    // The advice is started once in the window's life, however often it is shown.
    if (!std::exchange(_bAdvised, true)) ShowAdvice();
}

void guiLoading::Hide() {
    uiGameWnd::Hide();
    Object()->SetSiblingIndex(_siblingIndex);
    _eLoadType = eLoadTypeUnknow;
    Cancel(&guiLoading::UpdateLoadingTip);
}

void guiLoading::ShowAdvice() {
    _tfCNCP->SetActive(ChannelInterface::IsChinaChannel() || ChannelInterface::IsCN());
    for (const auto& line : _tfCNCP->GetBelow<Label>()) {
        line->SetColor(Color::Bytes(229, 229, 229));
        Tween::Fade(line, 0, 1).Delay(2);
    }
}

void guiLoading::UpdateLoadingTip() {
    const DataManager& data = Tables();
    // Text 1 is kept for the first tip; later ones are drawn from the filled texts 2 to 99. While
    // the tables have no texts the tip stays empty and _bFirstLoading stays set, so OnFrame tries
    // again every tenth of a second.
    std::string tip = _bFirstLoading ? data.GetGameText(1) : "";
    if (tip.empty()) {
        std::vector<std::string> tips;
        for (uint id = 2; id <= 99; ++id)
            if (const std::string& text = data.GetGameText(id); !text.empty()) tips.push_back(text);
        tip = tips.empty() ? "" : tips[size_t(GameApplication::GetRandom().Range(0, int(tips.size())))];
    }
    _txtLoadingTip->SetText(tip);
    if (!tip.empty()) _bFirstLoading = false;
}

void guiLoading::ShowProgress(float fill) {
    _imgBar->SetFill(fill);
    // Rounded down, so that 100% isn't shown before the bar is full: .999 gives 99%.
    _txtLoadingPercent->SetText(Format("{0}%", {int(std::floor(fill * 100))}));
}

void guiLoading::OnFrame() {
    if (Each(.1) && _txtLoadingTip->Text().empty()) {
        UpdateLoadingTip();
        for (const auto& line : _tfCNCP->GetBelow<languageSwitch>()) line->Switch();  // the texts may have come
    }

    const Ref<GameMapManager> map = GameMapManager::Instance();
    const float shown = float(Clock::Time() - _fLastShowTime);
    // Moves the bar as well as answering. A phase owns the stretch that begins at from and is part
    // long: the login scene, half loaded, stands at .5 + .5 * .5 = .75. Once the map has finished,
    // its share counts as whole.
    const auto isLoading = [&](float from, float part) {
        ShowProgress(from + (map->IsLoading() ? map->GetLoadingPercent() : 1) * part);
        return map->IsLoading();
    };
    switch (_eLoadType) {
    case eLoadTypeUnknow: break;  // between two phases the bar stays as it is
    case eLoadTypeData:
        ShowProgress(Tables().GetLoadingPercent() * .5f);
        // Tables that load quickly still leave the advice on screen for the shortest time.
        if (shown < ShortestShow) break;
        _tfCNCP->SetActive(false);
        if (!Tables().IsLoading()) After(.5f, &guiLoading::OnGameDataLoadingFinish);  // the first call cancels the others
        break;
    case eLoadTypeLoginScene:
        if (isLoading(.5f, .5f)) break;
        // Leaving the phase keeps the next frames from scheduling the end again. The half second
        // lets the full bar be seen.
        _eLoadType = eLoadTypeUnknow;
        After(.5f, &guiLoading::OnLoginSceneLoadingFinish);
        break;
    case eLoadTypeGameScene:
        if (isLoading(0, .9f)) break;
        _eLoadType = eLoadTypeUnknow;
        // The first map waits until the window has been up for the shortest time: after 1.2
        // seconds that is .1 + 1.8 = 1.9 more. Later ones wait only .2.
        After(std::exchange(_bFirstTimeSceneLoading, false) ? .1f + std::max(0.f, ShortestShow - shown) : .2f,
            &guiLoading::OnGameSceneLoadingFinish);
        break;
    case eLoadTypeLevel:
        if (isLoading(.9f, .1f)) break;
        _eLoadType = eLoadTypeUnknow;
        After(.5f, &guiLoading::OnGameLevelLoadingFinish);
        break;
    }
    Point glow = _tfGlow->AnchoredPosition();
    // The glow rides on the end of the fill, measured from the bar's middle: with a fill of .75
    // and a width of 400 it stands at 100. An empty bar has none.
    glow.x = (_imgBar->Fill() - .5f) * _imgBar->Object()->Width();
    _tfGlow->SetAnchoredPosition(glow);
    _tfGlow->SetActive(_imgBar->Fill() > 0);
}

void guiLoading::OnGameDataLoadingFinish() {
    Cancel(&guiLoading::OnGameDataLoadingFinish);
    GameMapManager::Instance()->StartLoadScene("login");
}

void guiLoading::OnLoginSceneLoadingFinish() {
    Cancel(&guiLoading::OnLoginSceneLoadingFinish);
    guiManager::HideWnd(eUILoadingType);
    guiManager::ShowWnd(eUILoginType);
}

void guiLoading::OnGameSceneLoadingFinish() {
    Cancel(&guiLoading::OnGameSceneLoadingFinish);
    GameMapManager::Instance()->OnSceneLoadingFinish();
}

void guiLoading::OnGameLevelLoadingFinish() {
    Cancel(&guiLoading::OnGameLevelLoadingFinish);
    const auto map = GameMapManager::Instance();
    // A battle map skips EnterGame and goes straight into the fight; elsewhere the progress of the
    // rounds is checked instead.
    const bool isBattle = map->IsInGameCopy();
    if (!isBattle && !map->EnterGame()) guiManager::ShowTip(Red, Tables().GetGameTextByORG("这段路加载失败，请重新进入游戏"));
    guiManager::HideWnd(eUILoadingType);
    guiManager::ShowWnd(eUIFight);
    if (isBattle) return GameActivityManager::Instance()->StartFight(true);
    GameRounds::Instance().CheckGameProgressWhenFirstEnterGame();
}

}
