#pragma once
// A part of the main screen. It finds its controls by itself and draws what it finds whenever guiFight asks it to.
#include "actors/IGameManager.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

class uiScreenPart : public Component {
public:
    virtual void OnRefresh() {}  // three times a second while it is seen, and at once after what the player did
    virtual void OnBattle() {}   // the screen opens over a battle

protected:
    static Ref<IGameManager> World();  // the battle, or else the main map
    static Ref<Player> Fighter() { return World()->GetPlayer(); }  // whom the controls act on
};

}
