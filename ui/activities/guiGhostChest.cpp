/*
 * Lets the player choose a kind of chest, open one or ten of it and see what was inside.
 * _idxCurrentMenu ties it together: it is the index of the kind's button, of the amount held and,
 * added to FirstChest, of the item that gives the name. An opening runs in three steps:
 * OnClickOpenChest sends the request, OnOpenChestReward gathers the items and starts the
 * animation, and ShowChestReward hands them to the window that displays them. In between they wait
 * in _won.
 */
#include "guiGhostChest.h"
#include "actors/Claims.h"
#include "app/AudioManager.h"
#include "data/GameConfig.h"
#include "data/Pages.h"
#include "net/GameKernel.h"
#include "net/actions/Market.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/uiColorSelecter.h"

namespace game {

static Registered<guiGhostChest> registered;

constexpr uint FirstChest = 100;  // things of these numbers show the kinds

void guiGhostChest::OnLoad() {
    for (uint kind = 0; kind < _arrKind.size(); ++kind) _arrKind[kind]->OnClick([this, kind] { _idxCurrentMenu = kind, UpdateUIInfo(); });
    _btnOpen->OnClick([this] { OnClickOpenChest(1); });
    _btnOpenTen->OnClick([this] { OnClickOpenChest(10); });
    _chests->OnClaim([](int) { guiManager::AskReward(actionOpenGhostGetStepReward); });
}

void guiGhostChest::Show() {
    _idxCurrentMenu = 0;
    if (Me()) {
        const auto& held = Me()->arrGhostChestAmount;
        while (_idxCurrentMenu < held.size() && !held[_idxCurrentMenu]) ++_idxCurrentMenu;
        // Opens on the first kind that is held. If none is, the loop ends at the size and the
        // remainder brings it back to 0: with three kinds, 3 % 3.
        _idxCurrentMenu %= uint(held.size());
    }
    uiGameWnd::Show();
}

bool guiGhostChest::IsRedPointLogic(uint) {
    return Me() && std::ranges::any_of(Me()->arrGhostChestAmount, [](uint held) { return held > 0; });
}

void guiGhostChest::OnUpdateUI() {
    if (!Me()) return;
    const _stPlayerData& data = *Me();
    const GameConfig& config = Tables().GetGameConfig();
    _txtScore->FormatFill(data.uGhostChestScores);
    const Cycle cycle = GetGhostChests(Mine());
    const auto& steps = config.arrGhostChestStepRewardScores;
    // The marks go on counting over finished rounds: with a last step of 1000 and two rounds done,
    // a step of 100 reads 2100.
    _chests->Show(
        cycle, [&](uint i) { return std::to_string(At(steps, i) + steps.back() * cycle.done); },
        [&](uint i) { return At(config.arrGhostChestStepRewardDroptable, i); });

    for (uint kind = 0; kind < _arrKind.size(); ++kind) {
        const uint held = data.arrGhostChestAmount[kind];
        _arrKind[kind]->Bind("select")->SetActive(kind == _idxCurrentMenu);
        // The selected kind has its point on the open button instead.
        _arrKind[kind]->Bind("red")->SetActive(held && kind != _idxCurrentMenu);
        _arrKind[kind]->Bind<Label>("text")->SetText(Format("×{0}", {held}));
        _arrKind[kind]->Bind<uiColorSelecter>("text")->ChangeColor(held ? 0 : 1);
    }
    const auto chest = Tables().GetItemData(FirstChest + _idxCurrentMenu);
    if (chest) _txtName->SetText(chest->gtName.GetText());
    _imgCurrent->SetSprite(_arrKind[_idxCurrentMenu]->Bind<Image>("icon")->Sprite());
    const uint held = data.arrGhostChestAmount[_idxCurrentMenu];
    // One of the two buttons is there at a time: with 9 chests the single one, with 10 the
    // tenfold.
    _btnOpenTen->SetActive(held >= 10);
    _btnOpen->SetActive(held < 10);
    _btnOpen->Bind("red")->SetActive(held);
}

void guiGhostChest::OnClickOpenChest(uint uAmount) {
    if (Clock::RealTime() - _fLastOpenTime < 1 && _fLastOpenTime >= 0) return;  // a second tap
    if (!guiManager::CheckBagRoom()) return;
    Server().Request_Action(actionOpenGhostChest, _idxCurrentMenu, uAmount);
    // Noted after the request, so a tap refused for want of room in the bag doesn't start the
    // wait.
    _fLastOpenTime = Clock::RealTime();
}

void guiGhostChest::OnOpenChestReward(const MSG_INFO_ACTION& msg) {
    if (!IsActive()) return;
    _won.insert(_won.end(), msg.arrItemList.begin(), msg.arrItemList.end());  // of a second chest, too
    _imgCurrent->SetActive(false);
    _imgOpen->SetActive(true);
    // A tween still running from the chest before would go on scaling against the new one.
    Tween::Stop(_imgOpen);
    _imgOpen->Object()->SetLocalScale(.6f);
    Tween::Scale(_imgOpen, 1.15f, .9f).Ease(Ease::OutBack);
    // Longer than the .9 seconds of the tween, so the chest has finished growing when it gives
    // way.
    After(1.2f, &guiGhostChest::ShowChestReward);
}

void guiGhostChest::ShowChestReward() {
    _imgCurrent->SetActive(true);
    _imgOpen->SetActive(false);
    // Nothing left means an earlier call has shown it all; no empty window opens.
    if (_won.empty()) return;
    // Filled before the window opens, and emptied here so that the next chest starts from nothing.
    GameKernel::Instance().listWon = std::exchange(_won, {});
    guiManager::Open(eDlgCommonShow, eResultWon, 217);
    AudioManager::PlayUI("ui_collect_001");
}

}
