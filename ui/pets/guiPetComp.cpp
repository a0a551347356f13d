// Pairs of companions that make the hero stronger when both have come far enough.
#include "actors/Account.h"
#include "data/PetConfig.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/uiAttributes.h"
#include "ui/framework/uiSlots.h"
#include "ui/framework/uiTabs.h"

namespace game {

// The selected tab gives the kind of pair and _idxCell the group within it. Nothing else is kept:
// OnUpdateUI reads groups and steps from the tables each time.
class guiPetComp : public uiGameWnd {
    void OnLoad() override {
        // Another tab has other groups, so the choice falls back to the first one. Select also
        // does the redraw.
        _tabs->OnSelect([this](int) { _groups->Get<ListView>()->ScrollToTop(), Select(0); });
    }
    void OnUpdateUI() override;
    void Select(uint cell) { _idxCell = cell, _steps->Get<ListView>()->ScrollToTop(), UpdateUIInfo(); }
    void ShowStep(const PetCombData& step, Ref<SceneObject> cell);
    // Tabs stand in the order of the kinds, beginning with ePetCombLevel: tab 1 is ePetCombLevel +
    // 1. A negative selection counts as tab 0.
    uint GetKind() const { return uint(std::max(_tabs->GetSelected(), 0)) + ePetCombLevel; }
    uint _idxCell = 0;
    Ref<uiTabs> _tabs = Bind("Tab Menu");
    Ref<uiSlots> _groups = Bind("Groups"), _steps = Bind("Steps");
};

static Registered<guiPetComp> registered;

void guiPetComp::OnUpdateUI() {
    if (!Me()) return;
    // The same offset as in GetKind; a kind without groups gets no tab.
    _tabs->ShowTabs([](int tab) { return Tables().GetPetCombGroupAmount(uint(tab) + ePetCombLevel) > 0; });
    _groups->Show(int(Tables().GetPetCombGroupAmount(GetKind())), [this](int idx, Ref<Button> btn) {
        const auto group = Tables().GetPetCombGroupByIdx(GetKind(), uint(idx));
        // The steps of a group share its name, so the first one supplies it.
        btn->Bind<Label>("text")->SetText(group.empty() ? "" : group[0].gtName.GetText());
        btn->Bind("on")->SetActive(uint(idx) == _idxCell);
        SetClick(btn, [this, idx] { Select(uint(idx)); });
    });
    const auto steps = Tables().GetPetCombGroupByIdx(GetKind(), _idxCell);
    _steps->Show(int(steps.size()), [this, steps](int idx, Ref<Button> cell) { ShowStep(steps[size_t(idx)], cell->Object()); });
}

void guiPetComp::ShowStep(const PetCombData& step, Ref<SceneObject> cell) {
    const auto pets = cell->Bind("pets")->Children();
    for (uint i = 0; i < std::min(pets.size(), step.arrPetID.size()); ++i) {
        const auto row = Tables().GetPetData(step.arrPetID[i]);
        const auto pet = Mine().GetPetInfo(step.arrPetID[i]);
        UpdatePetSlot(pets[i]->Bind("pet"), row, pet.get());
        // Comes after UpdatePetSlot, so that the icon ends without a special material whatever the
        // slot gave it.
        pets[i]->Bind<Image>("pet/icon")->SetMaterial({});
        pets[i]->Bind<Label>("text")->SetText(guiManager::GetLevelText(GetKind() == ePetCombLevel ? 263 : 264, step.arrPetValue[i]));
    }
    cell->Bind<uiAttributes>("attributes")->Show(Tables().GetAttrData(step.idAttr));
}

}
