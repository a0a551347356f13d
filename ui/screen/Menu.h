#pragma once
// The buttons of the main screen that lead to windows, as rows.
#include "data/Way.h"
#include "data/eLockType.h"
#include "ui/framework/guiManager.h"
#include <span>

namespace game {

struct MenuEntry {
    const char* control;
    Way way;                                               // without a window: the page does it by hand
    enum Locked { Always, Hidden, Grey } locked = Always;  // how it looks while its lock is closed
    bool (*isOn)() = nullptr;                              // shown only while this holds
    eUIGameWndType asks = eUITypeMAX;                      // whose red point it shows; eUITypeMAX: it has none
    uint index = uiGameWnd::AnyRedPoint;

    bool IsOpen() const { return way.lock < 0 || guiManager::CheckSystemOpen(eLockType(way.lock), false); }
    bool IsDue() const { return asks != eUITypeMAX && guiManager::GetWnd(asks)->IsRedPointLogic(index); }
};

class Menu {
public:
    Menu(Ref<SceneObject> page, std::span<const MenuEntry> entries);
    void Refresh() const;  // what is shown, what is grey
    void UpdateRedPoints() const;

private:
    struct Item {
        const MenuEntry* entry;
        Ref<Button> button;
        Ref<SceneObject> red;
    };
    std::vector<Item> _items;
};

}
