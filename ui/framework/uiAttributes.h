#pragma once
// A column of rows that shows a set of attributes, and what the next one would add.
#include "data/RoleAttr.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiAttributes : public Component {
public:
    static void Describe(Class&);
    void Show(Row<const RoleAttr> attr, Row<const RoleAttr> next = {});

private:
    std::vector<int> _arrType = {eRAPhysicAttack, eRAHP, eRAPhysicDefense, eRAMagicDefense, eRAMagicAttack};
    bool _bGiven = false;  // instead of these: what isn't zero
    bool _bPlus = false;   // "+120"
    bool _bTotal = false;  // with its percentage
    std::vector<Ref<SceneObject>> _arrRow = Object()->Children();
};

}
