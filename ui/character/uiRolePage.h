#pragma once
// A page of the hero's window. It finds its controls by itself; the window has it drawn while it is seen.
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"

namespace game {

class uiRolePage : public Component {
public:
    virtual void UpdatePage() = 0;
    virtual void UpdateRedPoints() {}
};

}
