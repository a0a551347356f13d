/*
 * Lays the slots in a circle, fills them with prizes and turns the arrow to the one won. Show
 * records an id per slot, and Turn looks the winner up there, so Show comes first.
 */
#include "uiWheel.h"
#include "engine/describe.h"
#include "engine/tween.h"
#include "guiManager.h"
#include <cmath>
#include <numbers>

namespace game {

static Registered<uiWheel> registered;

void uiWheel::OnLoad() {
    const float radius = Object()->Width() * .37f, part = 2 * std::numbers::pi_v<float> / float(_arrSlot.size());
    // Sine for x and cosine for y start at the top: of 8 slots, number 2 lies at the far right.
    for (size_t i = 0; i < _arrSlot.size(); ++i)
        _arrSlot[i]->Object()->SetAnchoredPosition({radius * std::sin(part * float(i)), radius * std::cos(part * float(i)), 0});
}

void uiWheel::Show(const std::vector<Shared<Item>>& prizes) {
    _ids.clear();
    for (size_t i = 0; i < _arrSlot.size(); ++i) {
        const auto prize = i < prizes.size() ? prizes[i] : nullptr;
        uiGameWnd::Of(Object())->UpdateItemSlot(_arrSlot[i], prize);
        uiGameWnd::SetClick(_arrSlot[i], [prize] { guiManager::ShowItem(prize); });
        _ids.push_back(prize ? prize->GetDataID() : 0);
    }
}

void uiWheel::Turn(uint32_t idItem) {
    const auto won = std::ranges::find(_ids, idItem);
    // Empty slots hold id 0 too, so 0 is handled before the search result.
    if (!idItem) _winner = 0;
    else if (won != _ids.end()) _winner = size_t(won - _ids.begin());
    Tween::Stop(_arrow);
    _arrow->SetLocalAngles({});
    // For winner 2 of 8 the turn is -3690 degrees.
    Tween::TurnBy(_arrow, {0, 0, -3600 - 360 * float(_winner) / float(_arrSlot.size())}, 5).Ease(Ease::InOutSine);
}

}
