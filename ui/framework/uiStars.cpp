/*
 * Stars from total on are hidden: lit 3, total 5 leaves two dark.
 */
#include "uiStars.h"
#include "engine/describe.h"

namespace game {

static Registered<uiStars> registered;

void uiStars::Show(uint lit, uint total) {
    for (size_t i = 0; i < _arrStar.size(); ++i) {
        _arrStar[i]->SetActive(i < total);
        _arrStar[i]->SetSprite(i < lit ? "skin/star_on" : "skin/star_off");
    }
}

}
