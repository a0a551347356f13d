#pragma once
// A token on a ring of squares that a die moves. The board follows the record only when the token has arrived.
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiChests.h"
#include "ui/framework/uiCountdown.h"
#include "ui/framework/uiPage.h"
#include "ui/framework/uiPicAnim.h"

namespace game {

class uiDicePage : public uiPage {
public:
    void UpdatePage() override;
    bool IsDue() override;
    void AutoDiceNow();                // one roll after the other, until somebody stops it
    void OnDiceResult(uint uStepAdd);

private:
    void OnLoad() override;
    void OnEnable() override;
    void OnDisable() override { SetAuto(false); }
    void ShowBoard();
    void OnClickDiceGo();
    void Roll();
    void SetAuto(bool on);
    void DiceGoStep();
    void Unlock();
    void OnNoAnswer();

    std::vector<Ref<Button>> _arrSquare = Bind("squares")->GetBelow<Button>();
    Ref<Image> _imgStill = Bind("still");
    Ref<SceneObject> _tfToken = Bind("token"), _tfDie = Bind("effect");
    Ref<uiPicAnim> _die = Bind("effect");
    Ref<Label> _txtPrice = Bind("price");
    Ref<Button> _btnGo = Bind("Button(GO)"), _btnOnekey = Bind("Button(Onekey)"), _btnStop = Bind("Button(Stop)");
    Ref<languageSwitch> _txtLoops = Bind("text(Loops)"), _txtDice = Bind("text(Dice)"), _txtLimit = Bind("text(Limit)");
    Ref<uiCountdown> _txtLeft = Bind("text(Left)");
    Ref<uiChests> _chests = Bind("track");
    uint _uDiceStep = 0;  // squares still to walk
    uint _uCurrentDiceStep = 0, _uCurrentDiceLoop = 0;
    bool _bAutoDice = false;
};

}
