#include "guiCommonTip.h"

namespace game {

static Registered<guiCommonTip> registered;

void guiCommonTip::ShowCommonTip(eCommonTipType kind, uint uData, uint uData2, std::string msg) {
    _eCommonType = kind;
    _uExtData = uData;
    _uExtData2 = uData2;
    _sExtData = std::move(msg);
}
void guiCommonTip::ShowPage(int page, uint a, uint b) { ShowCommonTip(eCommonTipType(page), a, b); }
void guiCommonTip::Hide() { uiGameWnd::Hide(); }
void guiCommonTip::HideAll() {}
void guiCommonTip::OnLoad() {}
void guiCommonTip::OnClickConfrim() {}

}
