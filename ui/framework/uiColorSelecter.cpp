/*
 * Gives the label on its object, or else the image, the authored colour at an index. An index
 * outside the list changes nothing.
 */
#include "uiColorSelecter.h"
#include "app/Row.h"
#include "engine/describe.h"

namespace game {

static Registered<uiColorSelecter> registered;

void uiColorSelecter::Describe(Class& c) { c.Field("colors", &uiColorSelecter::_arrColors); }

void uiColorSelecter::ChangeColor(int idx) {
    if (!Has(_arrColors, idx)) return;
    if (const Ref<Label> label = Get<Label>()) label->SetColor(_arrColors[idx]);
    else Get<Image>()->SetColor(_arrColors[idx]);
}

}
