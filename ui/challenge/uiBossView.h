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
    uint32_t _kin = 0;
    Ref<uiModelStage> _stage = Bind("models");
    Ref<Image> _imgKin = Bind("kin");
    Ref<Label> _txtName = Bind("text(Name)"), _txtLevel = Bind("text(Level)");
};

}
