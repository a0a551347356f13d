#pragma once
// Base of all windows: showing and hiding, sounds, and slots that show an item, a pet or rewards.
#include "actors/Item.h"
#include "data/eUIGameWndType.h"
#include "engine/engine.h"
#include "engine/tween.h"
#include "engine/widgets.h"

namespace game {

struct PetData;

enum eItemSlotLook : uint {  // may be combined
    eSlotPlain = 0,
    eSlotBetter = 1,      // an arrow on what is better than the worn piece
    eSlotGrayEmpty = 2,   // grey while there are none
    eSlotOwnFrame = 4,    // the frame of worn pieces
};

bool AnyBelow(uint count, const auto& holds) {  // for one of so many places, tabs, lines
    for (uint i = 0; i < count; ++i)
        if (holds(i)) return true;
    return false;
}

class uiGameWnd : public Component {
public:
    static void Describe(Class&);

    virtual void Show();  // opens it and fills it
    virtual void Hide() { SetActive(false); }
    // Something that it shows has changed.
    void UpdateUIInfo() {
        if (IsActive()) OnUpdateUI();
    }
    virtual void ShowPage([[maybe_unused]] int page, [[maybe_unused]] uint a, [[maybe_unused]] uint b) {}  // guiManager::Open ends here
    virtual void OnClickClose();

    // Red points are asked for before the window was ever shown, too. AnyRedPoint: is any due?
    static constexpr uint AnyRedPoint = ~0u;
    virtual bool IsRedPointLogic([[maybe_unused]] uint index) { return false; }
    virtual void UpdateHelpRedPoint() {}

    eUIGameWndType GetUIType() const { return _eType; }
    void SetUIType(eUIGameWndType type) { _eType = type; }

    // Slots are buttons of the styles itemslot and petslot; of what they hold any child may be missing.
    virtual void UpdateItemSlot(Ref<Button> btn, const Shared<Item>& item, uint uLook = eSlotPlain);
    void UpdateCostSlot(Ref<Button> btn, const Shared<Item>& item);  // how many there are of how many it takes
    void UpdatePetSlot(Ref<Button> btn, Row<const PetData> petdata, Row<const _stPet> info);
    // bRandomCnt: how many, of a random table too.
    void UpdateRewardSlot(uint idDroptable, const std::vector<Ref<Button>>& arrButton, bool bEmptyShow = false, float fMoneyX = 1,
        bool bRandomCnt = false);
    // Of a table that may not draw by chance: a red tip if it does.
    void UpdateFixedRewardSlot(uint idDroptable, const std::vector<Ref<Button>>& arrButton);
    void OnClickItem(const Shared<Item>& item);                      // its description

    void OnClickOpenMarketCoin();
    static Ref<uiGameWnd> Of(Ref<SceneObject> object);  // the window that it is in
    static void SetClick(Ref<Button> btn, Call call);  // in place of all others, with its sound
    static void OnClickSoundEffect();
    static void OnClickTabSoundEffect();

protected:
    virtual void OnUpdateUI() {}  // fills the window
    static void PlayTransformPopAniamtion(Target tfRoot, float fTargetValue = 1);
    eUIGameWndType _eBack = eUITypeMAX;  // what opens when the player closes it

private:
    eUIGameWndType _eType = eUITypeMAX;
    bool _bFirstShow = true;
};

}
