#pragma once
// Between two levels in one scene: a cloud comes, the next level loads behind it, the cloud goes.
#include "uiGameWnd.h"

namespace game {

class guiCloud : public uiGameWnd {
public:
    static void Describe(Class&);
    void ShowEffectAndEnterNextLevel();
    void ShowPage(int, uint, uint) override { ShowEffectAndEnterNextLevel(); }

private:
    static constexpr int Steps = 10;  // of 0.05 s for each of the two ways
    void OnLoad() override { _bgImage->SetColor(_initColor); }
    void ShowCloud();
    void UpdateCloudEffect();
    void End();

    Ref<Image> _bgImage = Bind("ImageBG");
    Color _initColor{0, 0, 0, 0};
    bool _isIn = true;
    int _nStep = 0;
};

}
