/*
 * Switches a button between its authored look and a disabled one. The authored colours are read on
 * loading, before they are first replaced, as they are needed to restore the look.
 */
#include "uiButtonDisable.h"
#include "engine/describe.h"

namespace game {

static Registered<uiButtonDisable> registered;

void uiButtonDisable::Describe(Class& c) {
    c.Field("image", &uiButtonDisable::_img).Field("buttonColor", &uiButtonDisable::_cButton).Field("textColor", &uiButtonDisable::_cText);
}

void uiButtonDisable::OnLoad() {
    _cOrgButton = _img->Color();
    _cOrgText = _txtTxt->Color();
}

void uiButtonDisable::SetDisable(bool bDisable, bool bInteractable, bool bGrayMaterial) {
    const Ref<Button> button = Get<Button>();
    // While the "read" timer of LetRead runs, the button stays locked, or enabling it here would
    // cut that second short.
    button->SetInteractable((!bDisable || bInteractable) && !button->IsPending("read"));
    _img->SetColor(bDisable ? _cButton : _cOrgButton);
    if (bGrayMaterial) _img->SetMaterial(bDisable ? Resources::Load<Material>("grey") : nullptr);
    _txtTxt->SetColor(bDisable ? _cText : _cOrgText);
    _tfMask->SetActive(bDisable);
}

void LetRead(Ref<Button> button) {
    button->SetInteractable(false);
    button->Restart("read", 1, [button] { button->SetInteractable(true); });
}

}
