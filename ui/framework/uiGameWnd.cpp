#include "uiGameWnd.h"
#include "engine/describe.h"
#include "guiManager.h"

namespace game {

static Registered<uiGameWnd> registered;

void uiGameWnd::Describe(Class& c) { c.Operation("OnClickClose", &uiGameWnd::OnClickClose); }

void uiGameWnd::Show() { SetActive(true); }
void uiGameWnd::Hide() { SetActive(false); }
void uiGameWnd::ShowPage(int, uint, uint) {}
bool uiGameWnd::IsRedPointLogic(uint) { return false; }
void uiGameWnd::OnClickClose() { guiManager::HideWnd(_eType); }

}
