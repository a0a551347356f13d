/*
 * Shows a waiting login reward once and brings the hero's VIP level and points up to it. ShowPage
 * takes the reward out of _waiting, chooses the buttons by whether the level rose, and starts the
 * countdown that holds back closing. SetConfirmSeconds and UpdateVLRConfirm call each other by
 * timer until it reaches 0.
 */
#include "uiLoginStreak.h"
#include "Managers.h"
#include "actors/Account.h"
#include "data/Pages.h"
#include "data/eLockType.h"

namespace game {

static Registered<uiLoginStreak> registered;

void uiLoginStreak::OnLoad() {
    _btnWidget->OnClick(Close);
    _btnVLRConfirm->OnClick(Close);
    _btnVLRGetPoint->OnClick([this] { OnClickVipGetPoint(); });
    _btnVLRWelfare->OnClick([this] { OnClickSweepVip(); });
}

void uiLoginStreak::ShowPage(uint, uint) {
    const auto account = Me();
    // Without a hero the page closes before the reward is taken out, so it still waits for the
    // next time.
    if (!_waiting || !account) return Close();
    const auto [points, from, now] = *std::exchange(_waiting, {});
    // His record may have them already, and more.
    Mine().SetVipLevelAndPoints(std::max<uint>(now, account->ucVipLevel), std::max(points, account->uVipPoints), true);

    const bool isUpgrade = from != now;
    _txtVLRLevel1->FormatFill(from);
    _txtVLRLevel2->FormatFill(now);
    _tfUpgrade->SetActive(isUpgrade);
    _btnVLRGetPoint->SetActive(!isUpgrade);
    _btnVLRConfirm->SetActive(!isUpgrade);
    _btnVLRWelfare->SetActive(isUpgrade);

    const uint days = account->uContinueLoginDays;
    _txtVLRContinueDays->FormatFill(days);
    _txtVLRTodayGet->FormatFill(Tables().GetVipContinueRewardPoint(days));
    _txtVLRNextDayGet->FormatFill(Format("+{0}", {Tables().GetVipContinueRewardPoint(days + 1)}));
    SetConfirmSeconds(from ? 0 : 3);  // who is new to it reads it first
}

// From 3 the timer steps through 2 and 1 to 0, where both closing buttons work again. The old
// timer is cancelled first, so that two countdowns never run together. At 0 none is set, which
// also keeps the unsigned count from going below it.
void uiLoginStreak::SetConfirmSeconds(uint seconds) {
    _uVLRConfirmSeconds = seconds;
    _txtVLRConfirm->FormatFill(seconds ? Format("({0})", {seconds}) : "");
    _btnVLRConfirm->SetInteractable(!seconds);
    _btnWidget->SetInteractable(!seconds);
    Cancel(&uiLoginStreak::UpdateVLRConfirm);
    if (seconds) After(1, &uiLoginStreak::UpdateVLRConfirm);
}

void uiLoginStreak::OnClickVipGetPoint() {
    Close();
    guiManager::Go({eLTVip, eDlgShop, eShopPageVipPoints});
}

void uiLoginStreak::OnClickSweepVip() { guiManager::Go({eLTVip, eDlgShop, eShopPageVip}, Close); }

}
