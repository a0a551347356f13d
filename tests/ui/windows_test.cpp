#include "helpers.h"

namespace game {

// Each control that a window binds and its layout lacks is a line in the log, as is each misspelt word of a layout.
TEST_F(Windows, HaveAllTheyBind) {
    EXPECT_EQ(TakeLog(), "");
    for (int type = 0; type < eUITypeMAX; ++type) {
        const auto window = eUIGameWndType(type);
        EXPECT_EQ(bool(guiManager::GetWnd(window)), type != 58) << type;
        Engine::Guard("ShowWnd", [&] { guiManager::ShowWnd(window); });
        Engine::Step(.02f);
        guiManager::HideWnd(window);
        EXPECT_EQ(TakeLog(), "") << "window " << type;
    }
}

}
