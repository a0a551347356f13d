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
    const auto hero = Hero();
    _isIn = true;
    _nStep = 0;
    _bgImage->SetColor(_initColor);
    Cancel(&guiCloud::UpdateCloudEffect);
    Every(hero ? hero->ReadyToNextLevel() : 0, .05f, &guiCloud::UpdateCloudEffect);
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
        Color color = _initColor;
        color.a = float(_isIn ? _nStep : Steps - _nStep) / Steps;
        _bgImage->SetColor(color);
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
