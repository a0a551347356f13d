#pragma once
// Prizes on a wheel, the first at the top and the others clockwise, and an arrow that finds the one that was won.
#include "actors/Item.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiWheel : public Component {
public:
    void Show(const std::vector<Shared<Item>>& prizes);  // none: an empty place
    void Turn(uint32_t idItem);  // ten times round and on to the first that is it; of one that it hasn't, to the last winner

private:
    void OnLoad() override;
    std::vector<uint32_t> _ids;
    size_t _winner = 0;
    Ref<SceneObject> _arrow = Bind("arrow");
    std::vector<Ref<Button>> _arrSlot = Bind("slots")->GetBelow<Button>();
};

}
