#pragma once
// The hero: what he wears, what he carries, what he is, his skills and their runes.
#include "ui/framework/uiModelStage.h"
#include "ui/framework/uiPage.h"
#include "ui/framework/uiSuitMaster.h"

namespace game {

bool HasThingsToUse();  // in his bag

class guiRole : public uiPagesWnd {
public:
    void Show() override;
    bool IsRedPointLogic(uint index) override;
    void UpdateHelpRedPoint() override;
    void UpdatePlayerModelView();                       // he wears something else
    void OnSkillUpgrade(uint idx, bool bNewLearn);
    void OnRuneUpgrade(uint idx);

private:
    void OnLoad() override;
    void OnUpdateUI() override;
    void OnFrame() override;
    void UpdateEquipmentInfo();
    void OnClickOnekeyEquip();

    Ref<SceneObject> _tfEquipment = Bind("image(Equipment)");
    Ref<uiModelStage> _stage = Bind("models");
    Ref<uiSuitMaster> _master = Bind("Layer(SuitMaster)/master");
    Ref<Label> _txtPower = Bind("image(Equipment)/text(Power)");
    std::vector<Ref<Button>> _arrSlot, _arrSystem;
};

}
