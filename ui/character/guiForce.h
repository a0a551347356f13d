/*
 * Declares the forge window. Its own state is just the selected place and the refining flag; the
 * remaining members are widgets bound by name. ShowPage chooses the tab from outside, the two
 * Finish methods show how a request ended, and the private Show methods redraw from the hero's
 * data.
 */
#pragma once
// The forge: levels, gems and refining of what the hero wears.
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiGameWnd.h"
#include "ui/framework/uiGrowth.h"
#include "ui/framework/uiPicAnim.h"
#include "ui/framework/uiStars.h"
#include "ui/framework/uiSuitMaster.h"
#include "ui/framework/uiTabs.h"

namespace game {

class guiForce : public uiGameWnd {
public:
    void Hide() override;
    void ShowPage(int page, uint, uint) override { _tabs->Select(page); }
    bool IsRedPointLogic(uint index) override;
    void UpdateHelpRedPoint() override;
    void OnStrengthenFinish();
    void OnRefineFinish(bool bSuccess);

private:
    void OnLoad() override;
    void OnUpdateUI() override;
    void ShowPlaces();
    void ShowStrengthen();
    void ShowRefine();
    void ShowPiece(const std::string& now, const std::string& next);
    void OnClickOnekeyStrengthen();
    void OnClickOnekeyRefine();
    void OnekeyRefine();
    void Refine();
    // Clamped so that it can index the tables by tab even when nothing is selected.
    int Tab() const { return std::max(_tabs->GetSelected(), 0); }

    // On the strengthening tab each redraw overwrites it with the lowest place.
    uint _uCurrentSelectEquipment = 0;
    bool _bRefining = false;  // again and again

    Ref<uiTabs> _tabs = Bind("Tab Menu");
    // Button i stands for place i, so the order of the children counts.
    std::vector<Ref<Button>> _arrPlace = Bind("places")->GetBelow<Button>();
    Ref<Button> _btnPiece = Bind("piece");
    Ref<Label> _txtPiece = Bind("text(Piece)"), _txtNow = Bind("text(Now)"), _txtNext = Bind("text(NextLevel)"),
               _txtRate = Bind("text(Rate)");
    // _tfGrowth is the same object as _growth below, held here to switch it on and off.
    Ref<SceneObject> _tfNext = Bind("nextLevel"), _tfGrowth = Bind("growth");
    Ref<uiStars> _stars = Bind("stars");
    Ref<uiGrowth> _growth = Bind("growth");
    Ref<Button> _btnOnekey = Bind("Button(Onekey)");
    Ref<uiPicAnim> _effect = Bind("effect");
    Ref<uiSuitMaster> _master = Bind("Layer(SuitMaster)/master");
};

}
