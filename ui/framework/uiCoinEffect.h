#pragma once
// Coins that burst out of a place on the screen and fly to where they are counted.
#include "engine/widgets.h"

namespace game {

using namespace engine;

enum eMoneyType : uint32_t;

class uiCoinEffect : public Component {
public:
    static void Describe(Class&);
    void PlayEffect(Point posScreen, eMoneyType type);  // from the position of a control

private:
    struct Coin {
        Ref<SceneObject> object;
        Point offset, burst;  // where it lies authored, seen from the first; where it bursts to
        bool isCollected;     // it flies to its target now
    };
    void OnLoad() override;
    void OnFrame() override;

    float _fBombSpeed = 300, _fCollectSpeed = 600;  // units a second, on a screen of 1280 x 720
    std::vector<Coin> _listCoins;
    Point _vecTarget;
};

}
