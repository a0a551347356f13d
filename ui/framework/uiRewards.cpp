/*
 * Keeps the rewards by value and lets each row fetch its own by index when the list fills it. The
 * state of a reward alone decides which marks and which button the row shows.
 */
#include "uiRewards.h"
#include "engine/describe.h"
#include "languageSwitch.h"
#include "uiButtonDisable.h"
#include "uiGameWnd.h"

namespace game {

class uiRewardRow : public ListRow {
    void ScrollCellIndex(int idx) override;
    Ref<Label> _txtTitle = Bind("text(Title)"), _txtNote = Bind("text(Note)");
    Ref<SceneObject> _tfOn = Bind("on"), _tfRead = Bind("read"), _tfTaken = Bind("taken");
    Ref<Button> _btnGet = Bind("Button(Get)"), _btnGo = Bind("Button(Go)");
    std::vector<Ref<Button>> _arrSlot = Bind("items")->GetBelow<Button>();
};

static Registered<uiRewards, uiRewardRow> registered;

void uiRewards::Show(std::vector<Reward> rewards) {
    _rewards = std::move(rewards);
    _list->Refresh(int(_rewards.size()));
}

void uiRewards::Reveal() {
    const auto next = std::ranges::find_if(_rewards, [](const Reward& reward) { return reward.state != Reward::Taken; });
    // When all are taken, or there are none, the list goes to its top.
    _list->ScrollTo(next == _rewards.end() ? 0 : int(next - _rewards.begin()));
}

void uiRewardRow::ScrollCellIndex(int idx) {
    const Reward reward = Object()->Parent()->Get<uiRewards>()->At(idx);
    _txtTitle->SetText(reward.title);
    _txtNote->SetText(reward.note);
    _txtNote->SetActive(!reward.note.empty());
    uiGameWnd::Of(Object())->UpdateFixedRewardSlot(reward.idDropTable, _arrSlot);
    _tfOn->SetActive(reward.state == Reward::Ready);
    _tfRead->SetActive(reward.state == Reward::Taken);
    _tfTaken->SetActive(reward.state == Reward::Taken);
    // Off leaves the button in sight but disabled, Go has a button of its own, and Taken shows
    // neither.
    _btnGet->SetActive(reward.state == Reward::Ready || reward.state == Reward::Off);
    _btnGet->Get<uiButtonDisable>()->SetDisable(reward.state == Reward::Off);
    _btnGo->SetActive(reward.state == Reward::Go);
    for (auto& button : {_btnGet, _btnGo}) {
        const Ref<languageSwitch> text = button->Find("text");
        // A row can be filled again for another goal, so without a text of its own the authored
        // one is put back; else the last goal's would stay.
        text->Get<Label>()->SetText(reward.button.empty() ? text->GetORGTxt() : reward.button);
        uiGameWnd::SetClick(button, reward.click);
    }
}

}
