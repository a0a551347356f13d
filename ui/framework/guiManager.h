#pragma once
// Owner of all windows: shows and hides them by number, and does what all of them need.
#include "app/Event.h"
#include "data/Way.h"
#include "guiIcons.h"
#include "guiTexts.h"
#include "uiGameWnd.h"
#include <array>

namespace game {

class uiCoinEffect;
class uiFPS;
enum eLockType : int;
enum eMoneyType : uint32_t;

class guiManager : public SceneSingleton<guiManager>, public guiIcons, public guiTexts {
public:
    // Windows. One that does not exist is never open.
    static void ShowWnd(eUIGameWndType type, bool bShow = true);
    static void HideWnd(eUIGameWndType type) { ShowWnd(type, false); }
    // ShowWnd, then its ShowPage; -1: the page that it shows by itself.
    static void Open(eUIGameWndType type, int page = -1, uint a = 0, uint b = 0);
    static void Go(const Way& way, const Call& leave = {});  // locked: only a tip; else what it comes from is left first
    static void HideAllSystemWnd();  // from the hero's to the VIP level's
    static void ShowOpenAnew();      // of these those that are open: what they had asked for is gone
    static void MakeAnew();          // all windows: the next player finds nothing of the last one in them
    static bool IsOpen(eUIGameWndType type);
    static bool isOnlyFightingShow();  // but for the overlay
    static Ref<uiGameWnd> GetWnd(eUIGameWndType type);
    static bool IsBetween(eUIGameWndType type, eUIGameWndType first, eUIGameWndType last);  // in the list of windows
    template <class T> static Ref<T> GetWnd();  // the window of that class: GetWnd<guiMail>()
    static void UpdateWnds();        // all that are open
    static void UpdateWndsSoon();    // once in a frame: hundreds of lines of others may have come while nobody looked
    static void UpdateFullWndRender();  // no terrain is drawn behind a window that covers the screen

    // What the player is told
    static void ShowTip(Color c, const std::string& tip);        // a line for two seconds: Red for refusals, Green for hints
    static void ShowItem(uint idItem, uint uOverlay = 0);        // its description
    static void ShowItem(const Shared<Item>& item, eUIGameWndType eFromUI = eDlgItemDesc);  // from some windows it can be used, too
    static void ShowTV(const std::string& msg, float duration);  // a broadcast
    static inline Event<const std::string&> onTV;                // the main screen keeps the last ones
    static Ref<SceneObject> AddScreenPopTxt(std::string_view pic, const std::string& context, Color color, float fFixDelay);
    static void AddMoneyTypeScreenPopTxt(eMoneyType type, uint data, float fDelay);
    static void ShowU3DEffect(bool bLevelUp, bool bAdvance);     // on the stage of models in windows

    // What he may and can
    static bool CheckSystemOpen(eLockType type, bool bTip);  // false: locked for this hero; bTip tells what it needs
    static std::string GetSystemOpenTip(eLockType type);     // "": it is open
    static std::string GetSystemOpenTipV2(eLockType type);   // with a lock in it
    static bool CheckBagRoom();  // five free places in both bags, as every reward wants; else OnEquipmentSlotLess
    static void AskReward(uint uAction, uint uData1 = 0, uint uData2 = 0, uint uData3 = 0);  // the server, if both bags have room for it
    static void OnEquipmentSlotLess();
    static bool CheckReadyToFight();  // CheckBagRoom, and no boss of the map waits
    static bool HasOrBuy(uint idItem, uint need);  // else quick buy opens with it
    static void OnNeedMoreMoney(eMoneyType uType);

    // The layers above all windows
    static Ref<uiFPS> GetFPS();
    static Ref<uiCoinEffect> GetCoinEffectLayer();
    static Ref<uiCoinEffect> GetExpEffectLayer();
    static Ref<uiCoinEffect> GetEquipmentsEffectLayer();

    void Initialize();      // the data package is open
    void SwitchLanguage();  // the texts were read

private:
    void Init() override;
    void OnFrame() override;
    void InitWnd();  // the next one
    void InitAllWnd();

    std::array<Ref<uiGameWnd>, eUITypeMAX> _arrWnd;
    size_t _uInitWnd = 0;
    float _fLastPopTxtLeaveTime = 0;
};

template <class T> Ref<T> guiManager::GetWnd() {
    if (const auto manager = Instance())
        for (auto& wnd : manager->_arrWnd)
            if (Ref<T> wanted = wnd ? wnd->template Get<T>() : nullptr) return wanted;
    return {};
}

}
