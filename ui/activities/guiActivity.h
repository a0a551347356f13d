#pragma once
// Events that last for days: three menus, of which one is open at a time, each with its own tabs.
#include "data/SpecialActivityConfig.h"
#include "ui/framework/uiGameWnd.h"
#include "ui/framework/uiTabs.h"

namespace game {

Row<const SpecialActivityData> GetRunning(uint type);    // the variant of an activity that runs today; none: it is over
uint GetActivityProgress(uint type);                     // of the hero
uint GetActivityEnd(uint type);                          // the server's time

class uiActivityPage : public Component {
public:
    virtual void Show(const std::vector<uint>& types) = 0;  // those of its tab that run

protected:
    Ref<uiGameWnd> Wnd() const { return uiGameWnd::Of(Object()); }
};

class guiActivity : public uiGameWnd {
public:
    void ShowPage(int page, uint a, uint b) override;  // an eActivityPage; a = tab
    bool IsRedPointLogic(uint index) override;         // of a menu
    void UpdateHelpRedPoint() override;

private:
    void OnLoad() override;
    void OnUpdateUI() override;
    int _menu = 0;
    std::vector<Ref<uiTabs>> _arrMenu = GetBelow<uiTabs>();
    Ref<SceneObject> _tfOver = Bind("text(Over)");
    std::vector<Ref<uiActivityPage>> _arrPage = GetBelow<uiActivityPage>();
};

}
