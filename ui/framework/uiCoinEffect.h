#pragma once
// Coins that burst out of a place on the screen and fly to where they are counted.
#include "engine/widgets.h"
#include "net/Enumerations.h"

namespace game {

using namespace engine;

class uiCoinEffect : public Component {
public:
    void PlayEffect(Point posScreen, eMoneyType type);
};

}
