#pragma once
// The arena, and the duels with players of all servers.
#include "uiWorldPvpPage.h"

namespace game {

class guiPvp : public uiPagesWnd {  // ePvpPage
public:
    void OnWPvpRequestCallback(uint uResultFlag);  // whether the search has found somebody: 0 nobody, NONE it isn't open
    bool IsSearching() const { return _world->IsSearching(); }
    bool IsOpponentDue() const { return _world->IsOpponentDue(); }

private:
    void Show() override;
    void OnFrame() override { _world->Search(Clock::Delta()); }
    bool IsRedPointLogic(uint index) override;
    Ref<uiWorldPvpPage> _world = GetPage<uiWorldPvpPage>();
};

}
