#include "guiCloud.h"
#include "Hero.h"
#include "Managers.h"
#include "engine/describe.h"
#include "guiManager.h"
#include "world/GameMapManager.h"

namespace game {

static Registered<guiCloud> registered;

void guiCloud::Describe(Class& c) {
    uiGameWnd::Describe(c);
    c.Field("initColor", &guiCloud::_initColor);
}

void guiCloud::ShowEffectAndEnterNextLevel() {
    const float leap = Hero() ? Hero()->ReadyToNextLevel() : 0;
    _isIn = true;
    _nStep = leap > 0 ? 0 : Steps;  // who comes back to the game has no level that he could be seen to leave
    ShowCloud();
    Cancel(&guiCloud::UpdateCloudEffect);
    Every(leap, .05f, &guiCloud::UpdateCloudEffect);
}

void guiCloud::ShowCloud() {
    Color color = _initColor;
    color.a = float(_isIn ? _nStep : Steps - _nStep) / Steps;
    _bgImage->SetColor(color);
}

void guiCloud::End() {
    Cancel(&guiCloud::UpdateCloudEffect);
    guiManager::HideWnd(GetUIType());
}

void guiCloud::UpdateCloudEffect() {
    const auto map = GameMapManager::Instance();
    if (!Me() || map->IsInGameCopy()) return End();  // the player has left for the login, or for a fight elsewhere
    if (_nStep < Steps) {
        ++_nStep;
        ShowCloud();
        if (!_isIn && _nStep == Steps) End();
    } else if (_isIn) {
        _isIn = false;
        map->StartLoadLevel();
    } else if (!map->IsLoading()) {
        map->EnterGame();
        guiManager::ShowWnd(eUIFight);
        _nStep = 0;
    }
}

}
