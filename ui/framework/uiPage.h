#pragma once
// A page of a window that has several: it binds its controls by itself and is filled while it is seen.
#include "uiGameWnd.h"
#include "uiTabs.h"

namespace game {

class uiPage : public Component {
public:
    virtual void UpdatePage() = 0;
    virtual void UpdateRedPoints() {}
    virtual bool IsDue() { return false; }  // something waits there; only asked with a hero, but while the page is hidden, too

protected:
    Ref<uiGameWnd> Wnd() const { return uiGameWnd::Of(Object()); }
};

class uiPagesWnd : public uiGameWnd {  // one page a tab, in the same order
public:
    void ShowPage(int page, uint a, uint b) override;
    bool IsRedPointLogic(uint index) override;  // of a page, or AnyRedPoint
    void UpdateHelpRedPoint() override;

protected:
    void OnLoad() override;
    void OnUpdateUI() override;
    template <class T> Ref<T> GetPage() const {
        const auto pages = GetBelow<T>();
        return pages.empty() ? Ref<T>() : pages[0];
    }
    Ref<uiTabs> _tabs = Bind("Tab Menu");
    std::vector<Ref<uiPage>> _arrPage = GetBelow<uiPage>();
};

}
