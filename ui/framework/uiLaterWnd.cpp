// Stands in for a window that has no layout yet: who wants to open it reads so, as with a feature that is still locked.
#include "Managers.h"
#include "engine/describe.h"
#include "guiManager.h"

namespace game {

class uiLaterWnd : public uiGameWnd {
    void Show() override { guiManager::ShowTip(Green, Tables().GetGameTextByORG("尚未开放")); }
};

static Registered<uiLaterWnd> registered;

}
