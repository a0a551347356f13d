// A page over its window. What would close a window from within it closes the page alone.
#include "engine/describe.h"
#include "uiGameWnd.h"

namespace game {

using namespace engine;

class uiLayer : public Component {
public:
    static void Describe(Class& c) { c.Operation("OnClickClose", &uiLayer::OnClickClose); }

private:
    void OnClickClose() {
        SetActive(false);
        if (const Ref<uiGameWnd> wnd = uiGameWnd::Of(Object())) wnd->UpdateUIInfo();  // what was tried on is over
    }
    void OnDisable() override { SetActive(false); }  // the window opens without it
};

static Registered<uiLayer> registered;

}
