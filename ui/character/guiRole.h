#pragma once
// The hero: what he wears, what he carries, what he is, his skills and their runes.
#include "ui/framework/uiGameWnd.h"
#include "ui/framework/uiModelStage.h"
#include "ui/framework/uiSuitMaster.h"
#include "ui/framework/uiTabs.h"

namespace game {

class uiPage;

class guiRole : public uiGameWnd {
public:
    enum { TabBag, TabInfo, TabSkill, TabRune };
    // Red points besides those of the tabs
    enum { UpgradeSkill = 200, RunesOfSkill = 300, Rune = 3000, SystemButton = 10000, Package = 20000 };  // the first four: and an index

    void Show() override;
    void ShowPage(int page, uint a, uint b) override;  // a tab; without a wish for one the first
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

    Ref<uiTabs> _tabs = Bind("Tab Menu");
    Ref<SceneObject> _tfEquipment = Bind("image(Equipment)");
    Ref<uiModelStage> _stage = Bind("models");
    Ref<uiSuitMaster> _master = Bind("Layer(SuitMaster)/master");
    Ref<Label> _txtPower = Bind("image(Equipment)/text(Power)");
    std::vector<Ref<Button>> _arrSlot, _arrSystem;
    std::vector<Ref<uiPage>> _arrPage;
};

}
