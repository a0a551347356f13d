/*
 * Declares the page that shows a skill's runes and unlocks or upgrades them. The window drives it
 * through the uiPage overrides, and ShowUpgrade plays the effect on a rune's row. The chosen skill
 * and rune are kept here between redraws.
 */
#pragma once
// Four runes for each skill of the hero: what it does besides.
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiPage.h"
#include "ui/framework/uiPicAnim.h"

namespace game {

class uiRunePage : public uiPage {
public:
    void UpdatePage() override;
    void UpdateRedPoints() override;
    bool IsDue() override;
    void ShowUpgrade(uint rune) { At(_arrRune, rune)->Find<uiPicAnim>("effect")->PlaAnim(0); }

private:
    void OnLoad() override;
    void ShowRune(uint rune);
    void ShowAction();
    void OnClickRuneUpgrade();

    // Both count from 0 and go unchanged into the requests as well as into the arrays of the hero
    // and the configuration.
    uint _idxRuneSelectSkill = 0, _idxRuneSelectRune = 0;
    std::vector<Ref<Button>> _arrSkill = Bind("skills")->GetBelow<Button>(), _arrRune = Bind("runes")->GetBelow<Button>();
    Ref<Button> _btnMaterial = Bind("material"), _btnUpgrade = Bind("Button(Upgrade)"), _btnActive = Bind("Button(Active)");
    Ref<SceneObject> _tfMax = Bind("text(Max)");
    Ref<languageSwitch> _txtLimit = Bind("text(Limit)");
};

}
