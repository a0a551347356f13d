#pragma once
// The six skills of a profession, the three that the hero casts, and the burst.
#include "data/AISkillData.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiPage.h"
#include "ui/framework/uiPicAnim.h"

namespace game {

Row<const AISkillData> GetSkillRow(uint skill);                     // 0 to 5: at its level, or the first one
void ShowSkill(Ref<Button> slot, uint skill, bool isSelected);  // in a slot of the style heroskill

class uiSkillPage : public uiPage {
public:
    void UpdatePage() override;
    void UpdateRedPoints() override;
    bool IsDue() override;
    void ShowUpgrade(uint skill) { _arrSkill[skill]->Bind<uiPicAnim>("effect")->PlaAnim(0); }

private:
    static constexpr uint XpSkill = 6, XpRow = 1, Places = 3;
    void OnLoad() override;
    void ShowInfo();
    void ShowPlaces();
    void OnClickPlace(uint place);
    void OnClickSkill(uint skill);
    void OnClickUpgradeSkill();

    uint _idxSkillInfoView = XpSkill;
    uint _idxSkillInstallOption = 0;  // the place that is being filled, from 1; 0: none
    std::vector<Ref<Button>> _arrSkill = Bind("skills")->GetBelow<Button>(), _arrPlace = Bind("places")->GetBelow<Button>();
    Ref<Image> _imgIcon = Bind("info/icon");
    Ref<Label> _txtName = Bind("info/text(Name)"), _txtLevel = Bind("info/text(Level)"), _txtDesc = Bind("text(Desc)"),
               _txtEffect = Bind("text(Effect)");
    Ref<Label> _txtNext = Bind("text(Next)"), _txtCost = Bind("text(Cost)"), _txtXP = Bind("text(XP)");
    Ref<SceneObject> _tfNext = Bind("next"), _tfMax = Bind("text(Max)"), _tfHint = Bind("text(Choose)");
    Ref<Button> _btnUpgrade = Bind("Button(Upgrade)");
};

}
