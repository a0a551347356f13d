// The town. It stands on a stage of its own, which is made when it is first seen.
#include "Buildings.h"
#include "app/GameApplication.h"
#include "guiFight.h"
#include "uiScreenPart.h"

namespace game {

// Draws the state of the town's buildings over a scene that is switched on and off with the page.
// The rows of s_buildings feed the menu, the lock signs and the red dots alike, so each row's
// control needs the children bound here by name.
class uiHomePage : public uiScreenPart {
    void OnLoad() override {
        Bind<Button>("Button (Fight)")->OnClick([] { guiManager::GetWnd<guiFight>()->OnClickGoFighting(); });
    }
    void OnEnable() override {
        if (!_town) _town = Resources::Load<Template>("prefabs/Town")->Instantiate(GameApplication::Instance()->Object());
        _town->SetActive(true);
    }
    void OnDisable() override { _town->SetActive(false); }
    // The town hangs below the game's own object, not below this page, so it has to be destroyed
    // by hand.
    void OnDestroy() override { _town->Destroy(); }

    void OnRefresh() override {
        for (auto& building : s_buildings) {
            // An empty text means that the system is open; otherwise the same text goes on the
            // sign.
            const std::string lock = guiManager::GetSystemOpenTipV2(eLockType(building.way.lock));
            const Ref<SceneObject> sign = Bind(building.control)->Bind("Image (lock)");
            sign->SetActive(!lock.empty());
            sign->Find<Label>("text(Lock)")->SetText(lock);
        }
    }
    void OnRedPoints() override {
        for (auto& building : s_buildings) Bind(building.control)->Bind("Image/red")->SetActive(IsBuildingDue(building));
    }

    Menu _menu{Object(), s_buildings};
    Ref<SceneObject> _town;
};
static Registered<uiHomePage> registered;

}
