#pragma once
// Errands on which companions are away for hours: eight lines, each with one.
#include "data/PetConfig.h"
#include "ui/framework/uiGameWnd.h"

namespace game {

class guiPetMission : public uiGameWnd {
public:
    bool IsRedPointLogic(uint index) override;
    void UpdateHelpRedPoint() override;

    Row<const PetMissionData> GetCurrentMissionData() const;
    const std::array<uint, 3>& GetAssigned() const { return _arrPetAssign; }
    void OnSelectPet(uint idx, uint idPet);
    bool IsAssignNow(uint idPet) const { return std::ranges::count(_arrPetAssign, idPet); }

private:
    void OnLoad() override;
    void OnUpdateUI() override;
    void ShowLine(uint line);
    void ShowErrand();
    void OnClickCell(uint line);
    void OnClickAssignMission();

    uint _idxSelectCell = 0;
    std::array<uint, 3> _arrPetAssign{};             // 0: nobody yet
    std::vector<Ref<SceneObject>> _arrLine = Bind("lines")->Children(), _arrPet = Bind("pets")->Children();
    std::vector<Ref<Button>> _arrReward = Bind("rewards")->GetBelow<Button>(), _arrBonus = Bind("bonus")->GetBelow<Button>();
    Ref<Button> _btnReflash = Bind("Button(Reflash)"), _btnStart = Bind("Button(Start)"), _btnGet = Bind("Button(Get)"),
                _btnCancel = Bind("Button(Cancel)");
    Ref<SceneObject> _tfDone = Bind("image(Done)");
};

// What an errand wishes for, and which of it these companions are
// false: there are none.
bool ShowDemands(const std::vector<Ref<SceneObject>>& places, const PetMissionData& errand, const std::array<uint, 3>& pets);

}
