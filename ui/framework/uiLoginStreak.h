#pragma once
// What the player earned by signing in day after day: VIP points, and sometimes a new VIP level.
#include "languageSwitch.h"
#include "uiCommonPage.h"
#include <optional>

namespace game {

class uiLoginStreak : public uiCommonPage {
public:
    // Kept until it is shown, which needs a hero: his new points, and his VIP level before and now.
    void SetContinueLoginRewardVipPoint(uint uPoint, uint uFromLev, uint uNowLev) { _waiting = {uPoint, uFromLev, uNowLev}; }
    bool IsNeedShowOfflineInfo() const { return _waiting.has_value(); }
    void ShowPage(uint, uint) override;

private:
    struct Reward {
        uint uPoint, uFromLev, uNowLev;
    };
    void OnLoad() override;
    void SetConfirmSeconds(uint seconds);  // until the player may go on
    void UpdateVLRConfirm() { SetConfirmSeconds(_uVLRConfirmSeconds - 1); }
    void OnClickVipGetPoint();
    void OnClickSweepVip();

    std::optional<Reward> _waiting;
    uint _uVLRConfirmSeconds = 0;
    Ref<Button> _btnWidget = Bind("image(Widget)"), _btnVLRGetPoint = Bind("Button(GetPoint)"), _btnVLRConfirm = Bind("Button(Comfirm)"),
                _btnVLRWelfare = Bind("Button(Welfare)");
    Ref<languageSwitch> _txtVLRConfirm = _btnVLRConfirm->Bind("text"), _txtVLRLevel1 = Bind("text(From)"),
                        _txtVLRLevel2 = Bind("text(Now)"), _txtVLRTodayGet = Bind("text(Today)"),
                        _txtVLRContinueDays = Bind("days/text(Value)"), _txtVLRNextDayGet = Bind("tomorrow/text(Value)");
    Ref<SceneObject> _tfUpgrade = Bind("image (1)");
};

}
