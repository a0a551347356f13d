#pragma once
// A hand that leads a newcomer through a feature once it opens. Pressing it does what it points at.
#include "ui/framework/guiManager.h"

namespace game {

class Player;

enum eHelpType {
    eHelpTypePetSystem,
    eHelpTypeMountSystem,
    eHelpTypeSweep,
    eHelpTypePetSummonTen,
    eHelpTypePetMission,
    eHelpTypeChallengeBoss,
    eHelpTypeStoreyMission
};

struct GuideStep {
    eUIGameWndType window;
    const char* control;  // which the hand points at
    void (*act)();
};

class guiHelp : public uiGameWnd {
public:
    void ShowHelp(eHelpType type);  // as soon as nothing covers the road
    bool IsGuiding() const { return _steps; }
    void ShowPage(int page, uint, uint) override { ShowHelp(eHelpType(page)); }
    void OnHelpNetworkCallbackNow(uint action);  // an answer has come
    static const std::vector<GuideStep>& StepsOf(eHelpType type);

private:
    void OnLoad() override;
    void OnLateFrame() override;
    void OnUpdateUI() override;
    void Begin();
    void Watch();
    void OnClickHand();
    void StartStep(size_t step);
    bool IsPointing() const;

    const std::vector<GuideStep>* _steps = nullptr;  // of the guide that runs or waits
    eHelpType _type = eHelpTypePetSystem;
    size_t _uHelpStep = 0;
    Ref<SceneObject> _control;                       // that the hand points at
    double _fHandTime = 0;                           // it comes back then
    uint _uHelpWaitingNetCallback = 0;               // since when; 0: no answer is awaited
    Ref<Player> _hero;                               // whose features are watched
    std::vector<bool> _wasOpen;
    Ref<Button> _btnHand = Bind("Button(Hand)");
    Ref<SceneObject> _tfSide = _btnHand->Bind("side");
    Ref<Label> _txtWhy = Bind("text(Why)");
};

}
