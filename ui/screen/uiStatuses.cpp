/*
 * Fills a row of slots with an actor's statuses and explains one when it is clicked. Show writes
 * the ids into _ids in the order of the slots, and the click handlers from OnLoad look them up
 * there by slot number. The tip lies outside this object, on the main screen, under the path that
 * the field "tip" gives.
 */
#include "uiStatuses.h"
#include "app/Format.h"
#include "data/DataManager.h"
#include "engine/describe.h"
#include "ui/framework/guiManager.h"

namespace game {

static Registered<uiStatuses> registered;

void uiStatuses::Describe(Class& c) { c.Field("tip", &uiStatuses::_strTip); }

void uiStatuses::OnLoad() {
    for (size_t i = 0; i < _arrSlot.size(); ++i) _arrSlot[i]->OnClick([this, i] { ShowTip(_ids.at(i)); });
}

void uiStatuses::Show(const RoleStatus& from, Which which, std::initializer_list<uint> but) {
    _ids.clear();
    // The size of _ids is also the next free slot, so a status that is passed over leaves no gap.
    for (uint i = 0; i < from.GetStatusAmount() && _ids.size() < _arrSlot.size(); ++i) {
        const Ref<Status> status = from.GetStatusByIdx(i);
        if (!status || std::ranges::count(but, status->GetData().id)) continue;
        const StatusData& data = status->GetData();
        // Asked for Bad, a buff compares true with false and is skipped; asked for Good, it
        // compares true with true and stays.
        if (which != All && StatusData::isBuff(data.uType) != (which == Good)) continue;
        const Ref<SceneObject> slot = _arrSlot[_ids.size()]->Object();
        const uint layers = uint(status->GetOverlayNum()), seconds = status->LiftTimeSecForUI();
        slot->Find<Image>("Icon")->SetSprite(data.GetIcon());
        slot->Find<Label>("Icon/text(Layers)")->SetText(layers > 1 ? std::to_string(layers) : "");
        slot->Find<Label>("text(Time)")->SetText(seconds ? Format("{0}s", {seconds}) : "");
        // Has to come last: the slot above was chosen by the size before this one was added.
        _ids.push_back(data.id);
    }
    // Slots beyond the last status keep their old picture and are only hidden.
    for (size_t i = 0; i < _arrSlot.size(); ++i) _arrSlot[i]->SetActive(i < _ids.size());
}

Ref<SceneObject> uiStatuses::Tip() const { return guiManager::GetWnd(eUIFight)->Bind(_strTip); }

void uiStatuses::ShowTip(uint id) {
    const auto data = Tables().GetStatusData(id);
    const Ref<Label> name = Tip()->Find("text(Name)");
    name->SetText(data->gtName.GetText());
    name->SetColor(guiManager::GetOverlayColor(StatusData::isBuff(data->uType)));
    Tip()->Find<Label>("text(Desc)")->SetText(data->gtDesc.GetText());
    Tip()->SetActive(true);
    Restart(1, &uiStatuses::HideTip);
}

}
