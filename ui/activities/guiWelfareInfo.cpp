/*
 * Picks the page to open and passes results of the server on to the pages. Show selects the first
 * page with something due, and ShowPage lets a caller choose one or start the automatic dice.
 * Results are dropped while the window is closed.
 */
#include "guiWelfareInfo.h"
#include "actors/Claims.h"
#include "data/MarketConfig.h"
#include "data/Pages.h"
#include "net/actions/Welfare.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "uiDicePage.h"
#include "uiLoginPage.h"

namespace game {

static Registered<guiWelfareInfo> registered;

void guiWelfareInfo::Show() {
    // Pages are tried in the order of their numbers up to eWelfarePassCard; with nothing due the
    // sign page opens.
    int due = 0;
    while (due <= eWelfarePassCard && !IsRedPointLogic(uint(due))) ++due;
    _tabs->Select(due <= eWelfarePassCard ? due : eWelfareSign);
    CheckFundReset();
    uiPagesWnd::Show();
}

void guiWelfareInfo::ShowPage(int page, uint, uint) {
    if (page == eWelfareAutoDice) GetPage<uiDicePage>()->AutoDiceNow();
    else _tabs->Select(page);
}

void guiWelfareInfo::CheckFundReset() {
    // It returns after the first finished fund, so one call resets at most one.
    for (const uint type : {eGiftBoxFundLoginDay, eGiftBoxFund, eGiftBoxFundPet})
        if (Me() && GetFund(Mine(), type).IsDone()) return Server().Request_Action(actionIAPFundReset, type);
}

void guiWelfareInfo::ShowGetLoginRewardEffect(uint idx) {
    if (IsActive()) GetPage<uiLoginPage>()->ShowClaimed(idx);
}
void guiWelfareInfo::OnDiceResult(uint uStepAdd) {
    if (IsActive()) GetPage<uiDicePage>()->OnDiceResult(uStepAdd);
}

}
