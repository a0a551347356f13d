#pragma once
// A boss on the stage, with his name, kin and level. A tap on the name tells what his kin is good for.
#include "ui/framework/uiModelStage.h"

namespace game {

using namespace engine;

class uiBossView : public Component {
public:
    void Show(uint32_t idMonster, uint32_t levelsMore = 0);

private:
    void OnLoad() override;
    void OnDisable() override { _idShown = 0; }  // the stage is cleared then
    uint32_t _idShown = 0, _kin = 0;
    Ref<uiModelStage> _stage = Bind("models");
    Ref<Image> _imgKin = Bind("kin");
    Ref<Label> _txtName = Bind("text(Name)"), _txtLevel = Bind("text(Level)");
};

}
