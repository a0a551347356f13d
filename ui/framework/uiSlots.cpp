/*
 * Each row hands its index and button to the list's fill function.
 */
#include "uiSlots.h"
#include "engine/describe.h"

namespace game {

class uiSlot : public ListRow {
    void ScrollCellIndex(int idx) override { Object()->Parent()->Get<uiSlots>()->FillRow(idx, Get<Button>()); }
};

static Registered<uiSlots, uiSlot> registered;

}
