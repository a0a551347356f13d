#include "uiSteps.h"
#include "engine/describe.h"
#include "ui/framework/uiGameWnd.h"

namespace game {

static Registered<uiSteps> registered;

void uiSteps::Show(uint32_t passed, int selected) {
    for (size_t i = 0; i < _arrPlace.size(); ++i) {
        const bool isAhead = i > passed, isSelected = int(i) == selected;
        _arrPlace[i]->Get<Image>()->SetSprite(isSelected ? "skin/step_on" : isAhead ? "skin/step_off" : "skin/step");
        _arrPlace[i]->Find<Label>("text")->SetColor(isAhead ? Color{1, 1, 1, .45f} : White);
        _arrPlace[i]->Find("passed")->SetActive(i < passed);
        _arrPlace[i]->Find("select")->SetActive(isSelected);
    }
}

void uiSteps::OnSelect(std::function<void(int)> call) {
    for (size_t i = 0; i < _arrPlace.size(); ++i) uiGameWnd::SetClick(_arrPlace[i], [call, i] { call(int(i)); });
}

}
