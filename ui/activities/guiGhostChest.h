/*
 * Declares the chest window together with what an opening must remember between the request and
 * the display: the kind chosen, the time of the last request and the items won.
 */
#pragma once
// Chests that the bosses of the road leave. Opening them counts towards greater ones.
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiChests.h"
#include "ui/framework/uiGameWnd.h"

namespace game {

struct MSG_INFO_ACTION;

class guiGhostChest : public uiGameWnd {
public:
    void Show() override;
    bool IsRedPointLogic(uint index) override;
    void OnOpenChestReward(const MSG_INFO_ACTION& msg);

private:
    void OnLoad() override;
    void OnUpdateUI() override;
    void OnClickOpenChest(uint uAmount);
    void ShowChestReward();

    // Index into _arrKind and into the player's amounts, so both must have the same order.
    uint _idxCurrentMenu = 0;
    // Below 0 until the first request.
    double _fLastOpenTime = -1;
    // Won but not yet shown.
    Records<_stEquipItem> _won;
    std::vector<Ref<Button>> _arrKind = Bind("Menu(Chest)")->GetBelow<Button>();
    Ref<Image> _imgCurrent = Bind("current/close"), _imgOpen = Bind("current/open");
    Ref<Label> _txtName = Bind("text(Name)");
    Ref<languageSwitch> _txtScore = Bind("text(Score)");
    Ref<Button> _btnOpen = Bind("Button (Open)"), _btnOpenTen = Bind("Button (OpenTen)");
    Ref<uiChests> _chests = Bind("track");
};

}
