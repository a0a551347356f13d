#pragma once
// A boss comes: a camera of its own drives round him while his name appears and the world stands still.
#include "actors/Role.h"
#include "engine/scene.h"
#include "engine/widgets.h"

namespace game {

class BossAppearenceEfx : public Component {
public:
    static void Describe(Class&);
    void Show(Ref<Role> boss, bool isLevelBoss);
    bool IsPlaying() const { return _isPlaying; }  // until then the world stands still

private:
    void OnFrame() override;
    void OnDisable() override;
    void ClearView();
    void ShowControls(bool show) const;
    void MoveCamera(float time);
    void ShowBanner();
    void ShowTitle2Animation(uint idTitle);
    void ShakeCamera();
    void OnBossAppearenceFinished();

    Ref<Light> pointLight;
    Ref<SceneObject> mainCam, startLocation, midLocation, endLocation;
    float camMoveDuration = 1;

    Ref<SceneObject> _target;
    std::vector<Ref<SceneObject>> _hiddenScenery;
    Ref<SceneObject> _names, _nameBG;             // on the main screen: the banner of a level's boss ...
    Ref<Graphic> _nameBG2, _titleTxt2, _nameTxt2;  // ... and the card of others
    Point _currentPosition;                        // of the camera, without its shaking
    int _shakeCount = 0;
    double _shakeTime = 0;
    bool _isLevelBoss = false, _isPlaying = false;
};

}
