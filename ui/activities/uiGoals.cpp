/*
 * Shows goals in a scrolling list. Show stores the vector before it refreshes the list with its
 * size, because each row then fetches its goal by index from the uiGoals on its parent object.
 */
#include "uiGoals.h"
#include "ui/framework/guiManager.h"

namespace game {

class uiGoalRow : public ListRow {
    void ScrollCellIndex(int idx) override;
    Ref<Image> _imgIcon = Bind("icon"), _imgFill = Bind("bar/fill");
    Ref<Label> _txtTitle = Bind("text(Title)"), _txtText = Bind("text(Text)"), _txtProgress = Bind("bar/text");
    Ref<Button> _btnGo = Bind("Button(GO)"), _btnGet = Bind("Button(Get)");
    Ref<SceneObject> _tfDone = Bind("image(Finish)"), _tfOn = Bind("on"), _tfRead = Bind("read"), _tfItems = Bind("items");
};

static Registered<uiGoals, uiGoalRow> registered;

void uiGoals::Show(std::vector<Goal> goals) {
    _goals = std::move(goals);
    _list->Refresh(int(_goals.size()));
}

void uiGoalRow::ScrollCellIndex(int idx) {
    const Goal goal = Object()->Parent()->Get<uiGoals>()->At(idx);
    const Ref<uiGameWnd> wnd = uiGameWnd::Of(Object());
    _imgIcon->SetSprite(goal.icon);
    _txtTitle->SetText(goal.title);
    _txtText->SetText(goal.text);
    _txtProgress->SetText(goal.progress);
    _imgFill->SetFill(goal.fill);
    _tfItems->SetActive(goal.idDropTable);
    if (goal.idDropTable) wnd->UpdateFixedRewardSlot(goal.idDropTable, _tfItems->GetBelow<Button>());
    _tfOn->SetActive(goal.state == Goal::Ready);
    _tfRead->SetActive(goal.state == Goal::Done);
    _tfDone->SetActive(goal.state == Goal::Done);
    _btnGet->SetActive(goal.state == Goal::Ready);
    // An open goal whose way names no window, which eUITypeMAX stands for, shows neither button,
    // as the other one needs a ready goal.
    _btnGo->SetActive(goal.state == Goal::Open && goal.way.window != eUITypeMAX);
    uiGameWnd::SetClick(_btnGet, goal.claim);
    // Window and way are captured by value, so the click does not depend on what the row shows
    // later. The window closes before the way is followed.
    uiGameWnd::SetClick(_btnGo, [wnd, way = goal.way] { wnd->OnClickClose(), guiManager::Go(way); });
}

}
