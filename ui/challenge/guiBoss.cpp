/*
 * Asks for the world boss ranks before its pages show, and holds back clicks that come too soon
 * after a request.
 */
#include "guiBoss.h"
#include "net/RankCache.h"
#include "net/eRankType.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

static Registered<guiBoss> registered;

void guiBoss::Show() {
    if (Me()) RankCache::Instance().AskForRanks(eRTWorldBossRank);
    uiPagesWnd::Show();
}

bool guiBoss::IsClickTooEarly() const {
    constexpr uint patience = 5;
    // Asked at second 100, clicks are refused through 105 and taken from 106.
    const bool isTooEarly = _uLastClickTime + patience >= Now();
    if (isTooEarly) guiManager::ShowTip(Green, guiManager::GetGameText(321));
    return isTooEarly;
}

void guiBoss::OnAsked() { _uLastClickTime = Now(); }

}
