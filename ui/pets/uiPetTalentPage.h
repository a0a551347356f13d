#pragma once
// Five talents of a companion, raised for coins; at some levels they must be broken with a material first.
#include "ui/framework/uiPage.h"

namespace game {

class uiPetTalentPage : public uiPage {
public:
    void UpdatePage() override;
    bool IsDue() override;
    void ShowUpgrade(uint idx);

private:
    void OnLoad() override;
    void OnClickPassiveSkillUpgrade(uint idx);
    void OnClickPassiveSkillOnekeyUpgrade();
    void OnClickPassiveSkillOnekeyBreak();
    std::vector<Ref<SceneObject>> _arrRow = Bind("talents")->Children();
    Ref<Button> _btnOnekeyUpgrade = Bind("Button(OnekeyUpgrade)"), _btnOnekeyBreak = Bind("Button(OnekeyBreak)");
};

}
