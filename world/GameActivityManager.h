#pragma once
// The battle world: one instanced fight at a time, in place of the main map.
#include "actors/IGameManager.h"

namespace game {

class GameActivityManager : public IGameManager {
public:
    static Ref<GameActivityManager> Instance() { return s_instance; }  // none before the first fight

    virtual void OnSceneLoadingFinish() {}
    virtual ActivityType CurActivType() { return Activ_None; }
    virtual void Stop() = 0;                                      // back to the main map
    virtual void StopActivity(bool isExit, bool bExitByHand) = 0;  // tells the server, and opens the window that the fight came from

protected:
    static inline Ref<GameActivityManager> s_instance;
};

}
