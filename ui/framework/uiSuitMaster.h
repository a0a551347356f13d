#pragma once
// What a hero is a master of, and what the next tier asks for. It lies over the window that opens it.
#include "actors/Gear.h"
#include "data/ProfessionData.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiSuitMaster : public Component {
public:
    void Show(const Mastery& mastery);

private:
    void ShowTier(Ref<SceneObject> place, Row<const SuitMasterData> tier, uint32_t uState, bool bHeld);
    Ref<Label> _txtName = Bind("text(Name)");
    Ref<SceneObject> _tfHeld = Bind("held"), _tfNext = Bind("next");
};

}
