#pragma once
// The application root: random source, graphics quality, main camera, and the program's beat.
#include "Event.h"
#include "SceneSingleton.h"

namespace game {

class GameApplication : public SceneSingleton<GameApplication> {
public:
    // What the root reports; the client connects it once with the floors above.
    static inline Event<> onStep;           // each fixed step: the link first, then the kernel
    static inline Event<> onLongAbsence;    // back after more than 500 s
    static inline Event<bool> onQuality;    // a level was selected; true: fog is decided anew as well
    static inline Event<> onEnterNextLevel;
    static inline Event<> onEnd;            // the root is gone

    // These work without a root too.
    static Random& GetRandom();             // the game's one source: Range(low, high) excludes `high`
    static uint GetBitsMask(uint idx);
    static bool IsCN();
    static void SettingGraphicQuality();    // as it is stored; "High" at first
    static void SetQualitySettings(std::string_view name, bool bNow);
    static void SetGraphicMoreLow();
    static void ClearLastKillLevelMonsterPassTime() { s_fLastKillLevelMonsterPassTime = 0; }
    static void UpdateLastKillLevelMonsterPassTime(float seconds) { s_fLastKillLevelMonsterPassTime += seconds; }
    static bool IsLock() { return s_fLastKillLevelMonsterPassTime > 30; }  // the hero seems to be stuck

    Ref<SceneObject> GetMainCamera() const { return _mainCamera; }
    void DelayCallEnterNextLevel();
    void EnterNextLevel() { onEnterNextLevel(); }
    void OnBundleLoadFinish();

    static bool IsLongAbsence(double left, double now);  // seconds; left 0: the game was in front

private:
    void Init() override;
    void OnDestroy() override { onEnd(); }
    void OnFixedStep() override { onStep(); }
    void OnFrame() override;
    void OnPause(bool paused) override;
    void OnFocus(bool gained) override;

    static inline float s_fLastKillLevelMonsterPassTime = 0;
    Ref<SceneObject> _mainCamera;
    double _lPauseTime = 0;  // when the game went to the background; 0: it is in front
};

}
