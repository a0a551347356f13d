// The hero has fallen on the main map.
#include "guiManager.h"
#include "Managers.h"

namespace game {

class guiRelive : public uiGameWnd {
    void OnLoad() override { Bind<Button>("image(Relive)/Button (Confrim)")->OnClick([this] { OnClickRelive(); }); }
    void OnClickRelive() {
        if (Hero() && Hero()->IsDead()) Kernel().SendReviveAction();
        OnClickClose();
        guiManager::ShowWnd(eDlgPet);  // stronger pets may help
    }
};

static Registered<guiRelive> registered;

}
