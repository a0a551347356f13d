#pragma once
// The bosses: those of each hero, those of the field that all fight for, and the one of the whole world.
#include "ui/framework/uiPage.h"

namespace game {

class guiBoss : public uiPagesWnd {
public:
    void Show() override;
    bool IsClickTooEarly() const;  // for field and world together; a hint tells so
    void OnAsked();                // the server, for a fight

private:
    uint _uLastClickTime = 0;
};

}
