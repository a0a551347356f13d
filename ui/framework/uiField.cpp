/*
 * Chooses the sprite and the hint anew in each frame; focus on the field clears the mark of a
 * refusal.
 */
#include "uiField.h"

namespace game {

static Registered<uiField> registered;

void uiField::OnFrame() {
    const bool isOn = TextField::Focused() == _field;
    _isBad = _isBad && !isOn;
    Get<Image>()->SetSprite(_isBad ? "skin/field_bad" : isOn ? "skin/field_on" : "skin/field");
    _txtHint->SetActive(_field->Text().empty() && !isOn);
}

}
