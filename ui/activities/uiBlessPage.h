/*
 * Declares the page of the blessing wheel. Showing the page notes the price of the next turn and
 * fills the steps, a tap locks the button, and OnBlessResult brings the prize.
 */
#pragma once
// A wheel of eight prizes, turned for nothing some times a day.
#include "guiActivity.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiCountdown.h"
#include "ui/framework/uiRewards.h"
#include "ui/framework/uiWheel.h"

namespace game {

class uiBlessPage : public uiActivityPage {
public:
    void OnBlessResult(Shared<_stEquipItem> item);

private:
    void OnLoad() override;
    // A lock left over from a turn whose answer came while the page was hidden is lifted here.
    void OnEnable() override { Unlock(); }
    void Show(const std::vector<uint>& types) override;
    void ShowSteps(const SpecialActivityData& activity);
    void OnClickBlessGo();
    void Unlock() { _btnGo->SetInteractable(true); }

    // Written by Show and tested by OnClickBlessGo, so a tap is judged by the price he last saw.
    uint _uBlessCostGem = 0;  // 0: it is free, or he has a lot
    Ref<uiWheel> _wheel = Bind("wheel");
    Ref<Button> _btnGo = Bind("Button(GO)");
    Ref<languageSwitch> _txtToday = Bind("text(Today)"), _txtScore = Bind("text(Score)");
    Ref<uiCountdown> _txtLeft = Bind("text(Left)");
    Ref<SceneObject> _txtFree = Bind("text(Free)"), _tfPrice = Bind("price");
    Ref<Image> _imgFill = Bind("bar/fill");
    std::vector<Ref<Label>> _arrGoal = Bind("goals")->GetBelow<Label>();
    Ref<uiRewards> _rows = Bind("List");
};

}
