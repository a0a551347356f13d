/*
 * Declares the window that keeps one selected line and one look in view and draws everything else
 * from them. Show, ShowPage, ShowAdvanced and ShowNewSkin choose the line from outside, and the
 * private Show methods then each draw one part of it. The window holds no copy of levels or
 * counts, only what is being looked at; Config and Record fetch the rest for the selected line.
 */
#pragma once
// Mount, wings and weapon: steps and stars, their looks, what they wear, learn and eat.
#include "data/AdvancedConfig.h"
#include "ui/framework/KeepClickBtn.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiGameWnd.h"
#include "ui/framework/uiGrowth.h"
#include "ui/framework/uiModelStage.h"
#include "ui/framework/uiStars.h"
#include "ui/framework/uiSuitMaster.h"
#include "ui/framework/uiTabs.h"

namespace game {

class guiAdvanced : public uiGameWnd {
public:
    void Show() override;
    void ShowPage(int page, uint a, uint b) override;  // an eAdvancedType
    void ShowAdvanced(uint type);                       // after it was fed
    // Does nothing while the window is closed.
    void ShowNewSkin(uint type);                        // it has reached another step
    bool IsRedPointLogic(uint index) override;
    void UpdateHelpRedPoint() override;

private:
    void OnLoad() override;
    void OnUpdateUI() override;
    uint GetMaxSkinView() const;
    void ShowView();
    void ShowViews();
    void ShowSkills();
    void ShowGear();
    void ShowMedicine();
    void ShowPassiveSkill();
    void OnClickEquipment(uint position);
    std::string KeepKey() const;
    bool KeepsFeeding() const;
    const AdvancedConfig& Config() const;
    const _stAdvanced& Record() const;

    // The look counts from 1, the skill from 0. The look is set back to the best one whenever a
    // line is shown.
    uint _eCurrentAdvancedType = eAdvancedMount, _uCurrentStepView = 1, _idxPassiveSkillShow = 0;
    // What the stage holds at the moment, compared in ShowView to spare a reload. eAdvancedTypeMax
    // means that nothing there counts as current.
    uint _uLastModelViewType = eAdvancedTypeMax, _uLastModelViewID = 0;
    // Real time at which the layer for the new look opened; it can't be tapped away for 2 seconds
    // after that.
    double _fNewSkinTime = 0;

    Ref<uiTabs> _tabs = Bind("Tab Menu");
    Ref<uiModelStage> _stage = Bind("models");
    Ref<Label> _txtName = Bind("text(View)"), _txtSpeed = Bind("text(Speed)"), _txtExp = Bind("exp/text");
    Ref<languageSwitch> _txtStep = Bind("text(Step)"), _txtOpens = Bind("text(Opens)");
    Ref<Image> _imgExp = Bind("exp/fill");
    Ref<uiStars> _stars = Bind("stars");
    Ref<uiGrowth> _growth = Bind("growth");
    Ref<Button> _btnPrev = Bind("Button(Prev)"), _btnNext = Bind("Button(Next)"), _btnSetView = Bind("Button(SetView)"),
                _btnMedicine = Bind("Button(Growup)"), _btnGiftbox = Bind("Button(Giftbox)");
    Ref<SceneObject> _tfUsing = Bind("text(Using)"), _layerMedicine = Bind("Layer(AdvancedMedicine)"),
                     _layerSkill = Bind("Layer(AdvancedPassiveSkill)"), _layerNew = Bind("Layer(NewSkin)"),
                     _layerViews = Bind("Layer(Views)");
    Ref<Toggle> _tglKeep = Bind("Toggle(Keep)");
    // Empty until OnLoad adds it to the raise button, so nothing may use it earlier.
    Ref<KeepClickBtn> _keep;
    // A button's place in these lists is the skill or gear place it stands for, so their order in
    // the layout matters.
    std::vector<Ref<Button>> _arrSkill = Bind("skills")->GetBelow<Button>(), _arrGear = Bind("gear")->GetBelow<Button>();
    Ref<uiSuitMaster> _master = Bind("Layer(AdvancedSuitMaster)/master");
};

}
