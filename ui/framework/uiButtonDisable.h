#pragma once
// The look of a button that is not available.
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiButtonDisable : public Component {
public:
    static void Describe(Class&);
    void SetDisable(bool bDisable, bool bInteractable = false, bool bGrayMaterial = true);  // bInteractable: it can be clicked all the same

private:
    void OnLoad() override;
    Color _cButton{1, 1, 1, .5f}, _cText{1, 1, 1, .5f}, _cOrgButton, _cOrgText;
    Ref<Image> _img = Get<Image>();  // or another one below
    Ref<Label> _txtTxt = Find("text");
    Ref<SceneObject> _tfMask = Find("disable");
};

void LetRead(Ref<Button> button);  // for a second nobody can tap it, or he would pay for what has just changed and he hasn't seen

}
