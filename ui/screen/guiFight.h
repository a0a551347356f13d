#pragma once
// The main screen: what lies over the fight, on the road and in battles. Each part of it is a component of its own below it.
#include "ui/framework/guiManager.h"

namespace game {

class uiNews;
class uiScreenPart;

class guiFight : public uiGameWnd {
public:
    static void Describe(Class& c);
    void Show() override;
    void ShowPage(int page, uint a, uint b) override;  // an eFightPage
    void UpdateHelpRedPoint() override;

    // Its two pages, which battles replace
    void OnClickShowHome();
    void OnClickGoFighting();
    bool isHomeStatus() const { return _tfHome->IsActiveInTree(); }

    void OnClickGetIdleReward();  // what the hero found while nobody played
    void OnGetIdleReward();

    // What the worlds show on it
    void ShowCoinEffect();                // a coin has flown to where they are counted
    Ref<SceneObject> GetBossNameControls() const { return _tfBossShowInfo; }
    void ShowLevelName(bool show, const std::string& name1, const std::string& name2);
    void ShowReadyTip(bool show);         // who fights whom, then 3, 2, 1
    void ShowWorldBossRevive(bool show);
    void OnWorldBossAddPower();

    // What the server tells
    void ShowMiniMessage(const std::string& line);
    void ClearMiniMessage();
    void ShowNewMail();
    void ShowNewChat();

private:
    void OnLoad() override;
    void OnFrame() override;
    void OnUpdateUI() override;
    void ShowHome(bool show);
    void OnClickSendChat();
    void FirstShow();
    void LearnKillBoss();
    void TestFPS();
    void HideLevelName() { _tfLevelName->SetActive(false); }

    bool _isFirst = true;       // it was never opened with a hero
    bool _bHomeStatus = false;  // chosen last; a battle hides both pages
    std::pair<bool, bool> _lives;  // fighter and boss
    Ref<SceneObject> _tfIdle = Bind("PVE(IDLE)"), _tfHome = Bind("Image(Home)"), _tfActivity = Bind("Activity");
    Ref<Button> _btnChat = Bind("Button(Chat)");
    Ref<SceneObject> _tfCoinEffect = Bind("image(coin)/image (effect)");
    Ref<SceneObject> _tfBossShowInfo = Bind("BossShowInfo"), _tfLevelName = Bind("image(LevelName)");
};

}
