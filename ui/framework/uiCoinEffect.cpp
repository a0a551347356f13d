#include "uiCoinEffect.h"

namespace game {

static Registered<uiCoinEffect> registered;

void uiCoinEffect::PlayEffect(Point, eMoneyType) {}

}
