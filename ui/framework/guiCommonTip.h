#pragma once
// The dialog that all features share: questions and notices, and small pages of which one is seen at a time.
#include "Pages.h"
#include "uiGameWnd.h"

namespace game {

class guiCommonTip : public uiGameWnd {
public:
    void ShowCommonTip(eCommonTipType kind, uint uData = 0, uint uData2 = 0, std::string msg = {});  // the text is shown as it stands
    void ShowPage(int page, uint a, uint b) override;  // an eCommonTipType or an eCommonPage
    void Hide() override;
    void HideAll();  // its pages

private:
    void OnLoad() override;
    void OnClickConfrim();

    eCommonTipType _eCommonType = eCommonTipUnknow;
    uint _uExtData = 0, _uExtData2 = 0;
    std::string _sExtData;
};

}
