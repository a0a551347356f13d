#pragma once
// Gifts of the day and long rewards: logins, time online, luck tree, cards, dice, funds, the pass of a season.
#include "ui/framework/uiPage.h"

namespace game {

class guiWelfareInfo : public uiPagesWnd {  // its pages are those of eWelfarePage
public:
    void Show() override;
    void ShowPage(int page, uint a, uint b) override;
    void ShowGetLoginRewardEffect(uint idx);  // day from 1
    void OnDiceResult(uint uStepAdd);
    void CheckFundReset();                    // one that is claimed to its end begins again
};

}
