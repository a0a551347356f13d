/*
 * Turns rows of MenuEntry into working buttons, then shows, greys or marks them whenever the owner
 * calls Refresh() or UpdateRedPoints(); it doesn't follow changes by itself.
 */
#include "Menu.h"
#include "ui/framework/uiButtonDisable.h"

namespace game {

Menu::Menu(Ref<SceneObject> page, std::span<const MenuEntry> entries) {
    for (const MenuEntry& entry : entries) {
        const Ref<Button> button = page->Bind(entry.control);
        // The click and the item below keep the address of the row, so the rows must outlive the
        // menu, as a static table does.
        if (entry.way.window != eUITypeMAX) button->OnClick([&entry] { guiManager::Go(entry.way); });
        _items.push_back({&entry, button, entry.asks == eUITypeMAX ? nullptr : Ref<SceneObject>(button->Bind("red"))});
    }
}

void Menu::Refresh() const {
    for (auto& [entry, button, red] : _items) {
        const bool isOpen = entry->IsOpen();
        if (entry->locked == MenuEntry::Grey) button->Get<uiButtonDisable>()->SetDisable(!isOpen, true);  // a click tells what it needs
        // Buttons with neither rule are left alone, so others may show or hide them.
        if (entry->locked == MenuEntry::Hidden || entry->isOn)
            button->SetActive((isOpen || entry->locked != MenuEntry::Hidden) && (!entry->isOn || entry->isOn()));
    }
}

void Menu::UpdateRedPoints() const {
    for (auto& [entry, button, red] : _items) red->SetActive(entry->IsOpen() && entry->IsDue());
}

}
