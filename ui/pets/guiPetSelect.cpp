// Who goes on an errand.
#include "actors/Account.h"
#include "actors/PetRules.h"
#include "guiPetMission.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/uiSlots.h"

namespace game {

// Opened by guiPetMission for one place of its errand. It keeps only the number of that place;
// errand and choice are read from the other window, and the result goes back through OnSelectPet.
class guiPetSelect : public uiGameWnd {
public:
    void ShowPage(int page, uint, uint) override {  // a place of the errand
        // A negative page keeps the place asked for last.
        if (page >= 0) _place = uint(page);
        UpdateUIInfo();
    }

private:
    static Ref<guiPetMission> Errands() { return guiManager::GetWnd<guiPetMission>(); }
    void OnLoad() override {
        Bind<Button>("Button(OneKey)")->OnClick([this] { OnClickOnekeyChoose(); });
    }
    void OnUpdateUI() override;
    void OnClickPetSlot(uint idPet) { Errands()->OnSelectPet(_place, idPet), OnClickClose(); }
    void OnClickOnekeyChoose();
    uint _place = 0;
    Ref<uiSlots> _list = Bind("List");
    std::vector<Ref<SceneObject>> _arrDemand = Bind("demands")->Children();
};

static Registered<guiPetSelect> registered;

void guiPetSelect::OnUpdateUI() {
    if (!Me() || !Errands()->GetCurrentMissionData()) return;
    Bind("demands")->SetActive(ShowDemands(_arrDemand, *Errands()->GetCurrentMissionData(), Errands()->GetAssigned()));
    std::vector<uint> ids;  // his own first
    for (const auto& pet : Me()->arrPet)
        if (pet->id && Tables().GetPetData(pet->id)) ids.push_back(pet->id);
    // Then those he does not own, in table order. The search keeps his own from being listed
    // twice.
    for (const PetData& row : Tables().GetPetConfig().listPetData)
        if (!std::ranges::count(ids, row.id)) ids.push_back(row.id);
    _list->Show(int(ids.size()), [this, ids](int idx, Ref<Button> cell) {
        const uint id = ids[size_t(idx)];
        const auto pet = Mine().GetPetInfo(id);
        // Away on an errand, or already in one of the places, so that nobody is chosen twice. A
        // companion he does not own is neither busy nor free.
        const bool isBusy = pet && (pet->ucMission || Errands()->IsAssignNow(id));
        UpdatePetSlot(cell->Bind("pet"), Tables().GetPetData(id), pet.get());
        cell->Bind("pet/image(add)")->SetActive(false);  // companions are won elsewhere
        cell->Bind("busy")->SetActive(isBusy);
        for (const char* other : {"fights", "team", "select"}) cell->Bind(other)->SetActive(false);
        SetClick(cell, [this, id, isFree = pet && !isBusy] {
            if (isFree) OnClickPetSlot(id);
        });
    });
}

void guiPetSelect::OnClickOnekeyChoose() {
    const auto errand = Errands()->GetCurrentMissionData();
    if (!errand) return;
    // Empty means that no fitting set was found; the places then stay as they were and the window
    // stays open.
    const auto pets = ChoosePets(Mine(), *errand);
    if (pets.empty()) return guiManager::ShowTip(Red, guiManager::GetGameText(265));
    // Overwrites the places from 0 upward, one redraw for each.
    for (uint i = 0; i < pets.size(); ++i) Errands()->OnSelectPet(i, pets[i]);
    OnClickClose();
}

}
