// What a gift box, a chest or a step of rewards holds, before the player takes or buys it.
#include "engine/describe.h"
#include "uiGameWnd.h"

namespace game {

class guiGiftboxInfo : public uiGameWnd {
    void ShowPage(int, uint idDropTable, uint) override {
        const auto items = _tfItems->GetBelow<Button>();
        UpdateFixedRewardSlot(idDropTable, items);
        for (auto& item : items) {
            if (item->IsActive()) continue;
            item->SetActive(true);  // an empty place, behind all that the box holds
            item->ClearClicks();
            item->Object()->SetSiblingIndex(int(items.size()) - 1);
            UpdateItemSlot(item, nullptr);
        }
    }
    Ref<SceneObject> _tfItems = Bind("Grid (items)");
};

static Registered<guiGiftboxInfo> registered;

}
