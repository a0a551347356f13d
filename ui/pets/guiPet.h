#pragma once
// All companions: those that the hero has and those that he could summon.
#include "data/PetConfig.h"
#include "ui/framework/uiModelStage.h"
#include "ui/framework/uiPage.h"
#include "ui/framework/uiSlots.h"

namespace game {

class guiPet : public uiPagesWnd {  // three pages: growing up, talents, stars
public:
    void Show() override;
    bool IsRedPointLogic(uint index) override;

    Row<const PetData> GetSelected() const;  // whether he has it or not
    Shared<_stPet> GetCurrentPet() const;    // none: he doesn't
    void UpdatePetListFilter();              // orders them anew
    void OnPassiveSkillUpgrade(uint idx);

    using Chosen = std::vector<std::pair<uint, uint>>;  // things and how many of each
    std::array<Chosen, 4> starPieces;                   // that pay for the next star, by quality; the dialog of pieces chooses them

private:
    void OnLoad() override;
    void OnUpdateUI() override;
    void ShowList();
    void ShowHead();
    void ShowSkills();
    void ShowModel();
    void Select(uint idx);
    void TryLook(uint look);
    void OnClickActiveSummon();

    std::vector<Row<const PetData>> _listPetFilter;
    uint _idxCurrentSelectPet = 0;           // a place in the list
    std::pair<uint, uint> _shown{};          // companion and look on the stage
    int _look = -1;                          // that is tried on; -1: none
    Ref<uiModelStage> _stage = Bind("stage/models");
    Ref<uiSlots> _list = Bind("Pets");
    Ref<SceneObject> _tfSummon = Bind("summon"), _tfGrow = Bind("Page(Grow)"), _tfActions = Bind("actions"),
                     _layerLook = Bind("Layer(Look)");
    Ref<Button> _btnPiece = Bind("summon/piece"), _btnBattle = Bind("Button(Battle)"), _btnRest = Bind("Button(Rest)");
    std::vector<Ref<Button>> _arrSkill = Bind("petskills")->GetBelow<Button>(), _arrLook = Bind("Layer(Look)/looks")->GetBelow<Button>();
};

Ref<guiPet> Pets();

}
