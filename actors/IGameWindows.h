#pragma once
// What actors and worlds ask of the windows. The client puts the real ones in place; without them nothing is shown.
#include "app/SceneSingleton.h"
#include "engine/assets.h"

namespace game {

class IGameWindows {
public:
    virtual ~IGameWindows() = default;
    static IGameWindows& Instance() { return *s_instance; }
    static void Use(IGameWindows& windows) { s_instance = &windows; }

    virtual void ShowTip(const std::string& text, Color color);
    virtual void ShowWnd(uint window, bool show);  // by its eUIGameWndType
    virtual void Open(uint window, int page, uint a, uint b);  // shown, with its page
    virtual void ShowPage(uint window, int page);  // of a window, which is neither shown nor hidden by it

    virtual Ref<SceneObject> GetBossNameControls() { return {}; }  // of the main screen, for a boss's entrance
    virtual Ref<SceneObject> GetPosOfCoinDestination() { return {}; }
    virtual void ShowCoinEffect() {}  // one has arrived there

private:
    static IGameWindows* s_instance;
};

}
