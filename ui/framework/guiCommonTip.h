#pragma once
// The dialog that all features share: questions and notices, and small pages of which one is seen at a time.
#include "CommonTipKinds.h"
#include "uiGameWnd.h"
#include "uiReader.h"

namespace game {

class guiCommonTip : public uiGameWnd {
public:
    void ShowCommonTip(eCommonTipType kind, uint uData = 0, uint uData2 = 0, std::string msg = {});  // the message is shown as it stands
    void ShowPage(int page, uint a, uint b) override;  // an eCommonTipType or an eCommonPage
    template <class T> Ref<T> GetPage() const;         // a uiCommonPage
    bool IsToldByServer() const { return _tfNormalTip->IsActiveInTree() && _tip.kind <= eCommonTipBuyTrialTickets; }  // what is seen
    void Hide() override;
    void HideAll();                                    // its pages

private:
    void OnLoad() override;
    void OnUpdateUI() override;
    void OnFrame() override;
    bool IsAsRead();
    void ShowSubject();
    void OnClickConfrim();

    CommonTip _tip;  // the last one, even when another page is shown
    Ref<SceneObject> _tfNormalTip = Bind("image(Common)");
    Ref<Label> _txtTitle = _tfNormalTip->Bind("title");
    Ref<uiReader> _txtDesc = _tfNormalTip->Bind("text(Desc)");
    Ref<Button> _btnClose = _tfNormalTip->Bind("Button (Close)"), _btnConfirm = _tfNormalTip->Bind("Button (Confrim)"),
                _btn2Confirm = _tfNormalTip->Bind("Button (Confrim2)"), _btn2Warning = _tfNormalTip->Bind("Button (Warning2)"),
                _btn2Cancel = _tfNormalTip->Bind("Button (Cancel2)");
    Ref<SceneObject> _tfItem = _tfNormalTip->Bind("image(Item)"), _tfDiamonds = _tfNormalTip->Bind("diamonds");
};

template <class T> Ref<T> guiCommonTip::GetPage() const {
    for (auto& page : Object()->Children())
        if (Ref<T> wanted = page->Get<T>()) return wanted;
    return {};
}

}
