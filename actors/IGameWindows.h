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

    // Texts over the fight, at a place of the world
    virtual void ShowHeroDamageTip(Point position, int value);
    virtual void ShowMonsterPhysicalDamageTip(Point position, int value, bool isDunt);
    virtual void ShowMonsterMagicalDamageTip(Point position, int value, bool isDunt);
    virtual void ShowHPAddedText(Point position, int value);
    virtual void ShowStatusTip(Point position, Ref<Sprite> icon, const std::string& name);

    // The screen
    virtual void ShowTip(const std::string& text, Color color);
    virtual void ShowWnd(uint window, bool show);  // by its eUIGameWndType
    virtual void ShowPage(uint window, int page);  // of a window, which is neither shown nor hidden by it

private:
    static IGameWindows* s_instance;
};

}
