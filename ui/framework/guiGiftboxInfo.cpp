// What a gift box, a chest or a step of rewards holds, before the player takes or buys it.
#include "engine/describe.h"
#include "uiGameWnd.h"

namespace game {

class guiGiftboxInfo : public uiGameWnd {
    void ShowPage(int, uint idDropTable, uint) override { UpdateFixedRewardSlot(idDropTable, _arrGIItems); }
    std::vector<Ref<Button>> _arrGIItems = Bind("Grid (items)")->GetBelow<Button>();
};

static Registered<guiGiftboxInfo> registered;

}
