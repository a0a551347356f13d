#pragma once
// Tabs side by side, of which one is on. Each opens with a lock of its own or is always open.
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiTab : public Component {
public:
    static void Describe(Class&);
    void UpdateLock();
    void Close(const std::string& why) { _why = why, UpdateLock(); }

private:
    void OnLoad() override;
    void OnEnable() override { UpdateLock(); }
    void OnFrame() override;
    int _eLock = -1;  // eLockType
    std::string _why;
    Ref<Label> _txt = Bind("text");
    Ref<Button> _btnLock = Bind("Button(lock)");
};

class uiTabs : public Component {
public:
    void OnSelect(std::function<void(int idx)> call) { _onSelect = std::move(call); }
    void Select(int idx);
    int GetSelected() const;  // -1: none
    void ShowTabs(const std::function<bool(int idx)>& isShown);  // was a hidden one on, the first that is left takes its place
    void Close(int idx, const std::string& why);  // whoever taps it is told; "": it opens again
    void ShowRedPoints(const std::function<bool(int idx)>& isDue);

private:
    void OnLoad() override;
    std::vector<Ref<Toggle>> _arrTab = GetBelow<Toggle>();
    std::function<void(int)> _onSelect;
};

}
