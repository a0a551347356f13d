#pragma once
// Things that the player receives turn up one after the other, those of value with a light of their own.
#include "actors/Item.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiReveal : public Component {
public:
    void Show(const Records<_stEquipItem>& records);  // after what he still sees, as long as there is room
    static void SummonPets(const Records<_stEquipItem>& won);  // who are whole with these pieces

private:
    bool Add(const Item& more, size_t before);
    void ShowEveryItem();
    void Turn(size_t idx, const Shared<Item>& item);
    std::vector<Ref<SceneObject>> _arrCell;
    void OnLoad() override;
    void OnDisable() override { _isLeft = true; }
    std::vector<Shared<Item>> _arrResults;
    size_t _uShowEveryIDX = 0;  // the next one to turn up
    bool _isLeft = true;  // nothing of it is seen any more
};

}
