#pragma once
// The loading window: one bar for the tables, the login scene, a map and its level. Each end leads to the next.
#include "data/Pages.h"
#include "ui/framework/uiGameWnd.h"

namespace game {

class guiLoading : public uiGameWnd {
public:
    void StartLoadingType(int type);  // doesn't show the window
    void ShowPage(int page, uint, uint) override { StartLoadingType(page); }
    void Show() override;
    void Hide() override;

private:
    void OnLoad() override;
    void OnCreate() override { _siblingIndex = Object()->SiblingIndex(); }  // in its place among the windows, which it has by now
    void OnFrame() override;
    void ShowProgress(float fill);
    void UpdateLoadingTip();
    void ShowAdvice();
    void OnGameDataLoadingFinish();
    void OnLoginSceneLoadingFinish();
    void OnGameSceneLoadingFinish();
    void OnGameLevelLoadingFinish();
    void CancelEnds();

    eLoadType _eLoadType = eLoadTypeUnknow;
    double _fLastShowTime = 0;
    int _siblingIndex = 0;
    bool _bFirstTimeSceneLoading = true;
    bool _bFirstLoading = true;  // no tip was shown yet
    bool _bAdvised = false;

    Ref<Label> _txtLoadingPercent = Bind("text(Percent)"), _txtLoadingTip = Bind("text(Tip)");
    Ref<Image> _imgBar = Bind("bar/fill");
    Ref<SceneObject> _tfGlow = Bind("bar/glow"), _tfCNCP = Bind("CNCP");
};

}
