#pragma once
// One of several authored colours for a label or an image.
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiColorSelecter : public Component {
public:
    static void Describe(Class&);
    void ChangeColor(int idx);

private:
    std::vector<Color> _arrColors;
};

}
