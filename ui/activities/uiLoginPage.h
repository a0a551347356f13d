#pragma once
// A gift for each day on which the player comes, and chests for days in a row.
#include "ui/framework/uiChests.h"
#include "ui/framework/uiPage.h"
#include "ui/framework/uiSlots.h"

namespace game {

class uiLoginPage : public uiPage {
public:
    void UpdatePage() override;
    bool IsDue() override;
    void ShowClaimed(uint uDay);  // from 1; behind the last one nothing lights up

private:
    void OnLoad() override;
    void OnClickLoginGetReward(uint nAgainFlag);

    Ref<uiChests> _chests = Bind("streak/track");
    Ref<uiSlots> _days = Bind("List");
    Ref<Button> _btnGet = Bind("Button(Get)"), _btnGetAgain = Bind("Button(GetAgain)");
    Ref<SceneObject> _tfComplete = Bind("image(Complete)"), _txtSuperCard = Bind("text(SuperCard)");
    uint _uNextDay = 0;  // what can be taken, or comes next
};

}
