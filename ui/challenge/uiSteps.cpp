/*
 * Marks places by comparing their index with the number passed: with 2 passed, places 0 and 1 are
 * passed, 2 is neither passed nor ahead, and 3 is ahead.
 */
#include "uiSteps.h"
#include "engine/describe.h"
#include "ui/framework/uiGameWnd.h"

namespace game {

static Registered<uiSteps> registered;

void uiSteps::Show(uint32_t passed, int selected) {
    for (size_t i = 0; i < _arrPlace.size(); ++i) {
        _arrPlace[i]->Find("passed")->SetActive(i < passed);
        _arrPlace[i]->Find("ahead")->SetActive(i > passed);  // not to be reached yet
        _arrPlace[i]->Find("select")->SetActive(int(i) == selected);
    }
}

void uiSteps::OnSelect(std::function<void(int)> call) {
    for (size_t i = 0; i < _arrPlace.size(); ++i) uiGameWnd::SetClick(_arrPlace[i], [call, i] { call(int(i)); });
}

}
