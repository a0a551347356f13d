#pragma once
// Small components that move or colour one object by themselves. Layouts name them; here stand those that code knows too.
#include "widgets.h"

namespace engine {

class EffectTextColor : public Component {  // while enabled, swings the label's or image's colour between two others
public:
    using Own = EffectTextColor;
    static void Describe(Class&);

private:
    void OnLoad() override;
    void OnFrame() override;
    void OnDisable() override;
    Color color1, color2, _own;
    float fSecondLoop = 0;  // from one to the other; 0 counts as 1
    Ref<Graphic> _graphic;
};

class uiCameraOffset : public Component {  // how a window places this model on its stage
public:
    using Own = uiCameraOffset;
    static void Describe(Class&);
    Point _vecOffset, _vecRoation;
};

}
