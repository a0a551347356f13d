#pragma once
// The ladder of the arena: three opponents, and what the player's own rank gives each day.
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiCountdown.h"
#include "ui/framework/uiModelStage.h"
#include "ui/framework/uiPage.h"

namespace game {

class uiArenaPage : public uiPage {
public:
    void OnClickPVPReflash();  // others, once the last ones have stood there for a while

private:
    void OnLoad() override;
    void OnDisable() override { _arrShown = {}; }
    void OnFrame() override;
    void UpdatePage() override;
    void UpdateRedPoints() override;
    bool IsDue() override;
    void ShowTarget(size_t idx, const Shared<_stRoleInfo>& target);
    void UpdatePlayerModelView();
    Shared<_stRoleInfo> GetTarget(size_t idx) const;
    void OnClickPVPChallenge(size_t idx, bool isKill);

    std::array<Ref<SceneObject>, 3> _arrTarget{Bind("Target (0)"), Bind("Target (1)"), Bind("Target (2)")};
    std::array<Shared<_stRoleInfo>, 3> _arrShown;  // whose models stand there
    Ref<uiModelStage> _stage = Bind("models");
    Ref<Label> _txtMyPower = Bind("text(MyPower)"), _txtMyRank = Bind("text(MyRank)");
    Ref<languageSwitch> _txtTickets = Bind("text(Tickets)");
    Ref<uiCountdown> _txtTodayLeaveTime = Bind("text(LeaveTime)");
    Ref<SceneObject> _tfReward = Bind("image(reward)"), _tfNotRank = Bind("text(NotRank)");
    std::vector<Ref<Button>> _arrReward = _tfReward->GetBelow<Button>();
    Ref<Image> _imgReflashCoolTime = Bind("Image(ReflashBG)");
};

}
