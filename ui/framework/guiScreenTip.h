#pragma once
// Lies above every window: short tips and broadcasts.
#include "uiGameWnd.h"

namespace game {

class guiScreenTip : public uiGameWnd {
public:
    void ShowTip(const std::string& tip, Color c, float duration);  // a line that fades; two may be seen at once
    void ShowTV(const std::string& msg, float duration);
    void HideTV() { _tfTV->SetActive(false); }

private:
    Ref<Label> _arrTxtTip[2] = {Bind("text(Tip0)"), Bind("text(Tip1)")};
    Ref<SceneObject> _tfTV = Bind("image(tv)");
    Ref<Label> _txtTV = Bind("image(tv)/text");
    int _curIdx = 0;
};

}
