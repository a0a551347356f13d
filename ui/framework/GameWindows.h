#pragma once
// What actors and worlds ask of the windows, done by the window manager.
#include "actors/IGameWindows.h"

namespace game {

class GameWindows : public IGameWindows {
public:
    void ShowTip(const std::string& text, Color color) override;
    void ShowWnd(uint window, bool show) override;
    void Open(uint window, int page, uint a, uint b) override;
    void ShowPage(uint window, int page) override;
    Ref<SceneObject> GetBossNameControls() override;
    Ref<SceneObject> GetPosOfCoinDestination() override;
    void ShowCoinEffect() override;
};

}
