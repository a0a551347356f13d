#include "uiStars.h"
#include "engine/describe.h"

namespace game {

static Registered<uiStars> registered;

void uiStars::Show(uint lit) {
    for (size_t i = 0; i < _arrStar.size(); ++i) _arrStar[i]->SetSprite(i < lit ? "skin/star_on" : "skin/star_off");
}

}
