#pragma once
// Up to ten statuses of an actor, each with its layers and seconds; a click tells what it is.
#include "actors/RoleStatus.h"
#include "engine/widgets.h"

namespace game {

class uiStatuses : public Component {
public:
    enum Which { All, Good, Bad };
    static void Describe(Class&);
    void Show(const RoleStatus& from, Which which = All, std::initializer_list<uint> but = {});

private:
    void OnLoad() override;
    void ShowTip(uint id);
    void HideTip() { Tip()->SetActive(false); }
    Ref<SceneObject> Tip() const;
    std::vector<Ref<Button>> _arrSlot = GetBelow<Button>();
    std::vector<uint> _ids;
    std::string _strTip;  // its name, somewhere on the main screen
};

}
