#pragma once
// A page of the common dialog: a class of its own on its object there, which has the name that guiCommonTip.cpp lists.
#include "guiCommonTip.h"
#include "guiManager.h"

namespace game {

class uiCommonPage : public Component {
public:
    virtual void ShowPage(uint a, uint b) = 0;  // guiManager::Open(eDlgCommon, PAGE, a, b); it alone is seen then
    virtual void UpdatePage() {}                   // something that it shows has changed

protected:
    void Open() {
        guiManager::ShowWnd(eDlgCommon);
        guiManager::GetWnd<guiCommonTip>()->HideAll();
        SetActive(true);
    }
    static void Close() { guiManager::HideWnd(eDlgCommon); }
};

}
