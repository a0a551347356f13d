#pragma once
// What the hero's camp has gathered while the player was away.
#include "actors/Idle.h"
#include "ui/framework/uiGameWnd.h"

namespace game {

class guiOfflineInfo : public uiGameWnd {
public:
    void ShowIdelReward(const MSG_INFO_ACTION& msg);  // and gives it to him

private:
    void OnLoad() override;
    void OnUpdateUI() override;
    void ShowBonus(const char* card, const Income& bonus, float share, bool isActive);
    void ShowThings(const Records<_stEquipItem>& things, uint uDice);
    void OnClickGetReward();
    std::vector<Ref<Button>> _arrItems = Bind("Image(Items)")->GetBelow<Button>();  // coins, experience, gear by quality, then all else
};

}
