#pragma once
// A part of the main screen. It finds its controls by itself and draws what it finds whenever guiFight asks it to.
#include "actors/IGameManager.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"

namespace game {

class uiScreenPart : public Component {
public:
    virtual void OnRefresh() {}    // three times a second while it is seen, and at once after what the player did
    virtual void OnRedPoints() {}
    virtual void OnBattle() {}     // the screen opens over one
    static Ref<IGameManager> World();  // the battle, or else the main map

protected:
    static Ref<Player> Fighter() { return World()->GetPlayer(); }  // whom the controls act on

    static void ShowLife(Ref<Image> bar, Ref<Role> role);
    static void ShowRace(Ref<Image> image, uint race);  // 0: hidden
};

}
