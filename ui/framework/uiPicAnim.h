#pragma once
// Shows its children one after the other, as the pictures of an animation.
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiPicAnim : public Component {
public:
    static void Describe(Class&);
    void PlaAnim(float fHideDelayTime);  // from the first picture; hides so long after the last one, unless it goes round

private:
    void OnFrame() override;
    float _fIntervalTime = .1f;  // a picture
    bool _bHideOnFinish = true;  // else it goes round
    float _fHideDealyTime = 0, _fHidePassTime = 0, _fElapseTime = 0;
    std::vector<Ref<SceneObject>> _arrCtrl = Object()->Children();
};

}
