#pragma once
// Base of all windows: showing and hiding, sounds, slots that show an item, a pet or a reward.
#include "app/Row.h"
#include "app/SceneSingleton.h"
#include "eUIGameWndType.h"
#include "engine/engine.h"
#include "engine/tween.h"
#include "engine/widgets.h"

namespace game {

class Item;
class PetData;
struct _stPet;

class uiGameWnd : public Component {
public:
    static void Describe(Class&);

    virtual void Show();
    virtual void Hide();
    virtual void ShowPage(int page, uint a, uint b);  // what guiManager::Open ends in; the window says what its pages are
    virtual bool IsRedPointLogic(uint index);         // asked before the window was ever shown, too
    virtual void UpdateHelpRedPoint() {}
    virtual void OnClickClose();

    eUIGameWndType GetUIType() const { return _eType; }
    void SetUIType(eUIGameWndType type) { _eType = type; }
    void SetNeedSwitchLanguage(bool need) { _bNeedSwitchLanguage = need; }

private:
    eUIGameWndType _eType = eUITypeMAX;
    bool _bFirstShow = true, _bNeedSwitchLanguage = false;
};

}
