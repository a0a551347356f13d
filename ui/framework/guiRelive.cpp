// The hero has fallen on the main map.
#include "Hero.h"
#include "Managers.h"
#include "guiManager.h"
#include "net/GameRounds.h"

namespace game {

class guiRelive : public uiGameWnd {
    void OnLoad() override {
        Bind<Button>("image(Relive)/Button (Confrim)")->OnClick([this] { OnClickRelive(); });
    }
    void OnClickRelive() {
        if (Hero() && Hero()->IsDead()) GameRounds::Instance().SendReviveAction();
        OnClickClose();
        guiManager::ShowWnd(eDlgPet);  // whom he may take along
    }
};

static Registered<guiRelive> registered;

}
