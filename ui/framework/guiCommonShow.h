#pragma once
// What the player has just received or achieved: rewards, the ends of fights, and short notices over any window.
#include "data/Pages.h"
#include "net/ItemRecords.h"
#include "uiGameWnd.h"

namespace game {

struct ArenaResult {
    bool isWon = false, isWorld = false;               // the world's duels have leagues in place of ranks
    uint oldRank = 0, rankMaxGain = 0, diamonds = 0;
    Records<_stEquipItem> items = {};
};

class guiCommonShow : public uiGameWnd {
public:
    void ShowPage(int page, uint a, uint b) override;  // eResultPage, eFightResultPage
    void ShowArenaResult(const ArenaResult& result);   // once the account has its new rank
    void Hide() override;
    void OnClickClose() override;
    bool HasResult() const;                            // or only notices are seen, or nothing
    void Leave();                                      // a new level that came meanwhile is seen next, until it is tapped
    void EndNotice(Ref<SceneObject> page);             // alone if others are open, else the window with it

private:
    Ref<SceneObject> ShowAlone(const char* name);
    void HideAll();
    void UpdateBackdrop();
    struct Later {
        int page;
        uint a, b;
        Records<_stEquipItem> won;
    };
    std::vector<Later> _later;  // what came while the end of a fight was seen
    bool _isLevelDue = false;
    uint _idMasterDue = 0;  // that came while a new level was seen
    GameType _gameType = Game_Max;
};

class uiResultPage : public Component {  // of this window: a class of its own on its object there, named as guiCommonShow.cpp lists them
public:
    virtual void ShowPage(int page, uint a, uint b) = 0;
    virtual bool CanClose() { return true; }           // by a click beside it

protected:
    Ref<guiCommonShow> Window() const { return Object()->Parent()->Get<guiCommonShow>(); }
};

}
