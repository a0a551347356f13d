#include "guiBoss.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

static Registered<guiBoss> registered;

void guiBoss::Show() {
    if (Hero()) Kernel().AskForRanks(eRTWorldBossRank);
    uiPagesWnd::Show();
}

bool guiBoss::IsClickTooEarly() const {
    constexpr uint patience = 5;
    const bool isTooEarly = _uLastClickTime + patience >= Kernel().GetServerTime();
    if (isTooEarly) guiManager::ShowTip(Green, guiManager::GetGameText(321));
    return isTooEarly;
}

void guiBoss::OnAsked() { _uLastClickTime = Kernel().GetServerTime(); }

}
