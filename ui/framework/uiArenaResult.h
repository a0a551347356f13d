/*
 * The page that ends a duel, filled by one call with the whole result. The visibility of its
 * continue text is also the state that decides whether the page can be closed.
 */
#pragma once
// The end of a duel: ranks or leagues, and what he gets.
#include "guiCommonShow.h"
#include "languageSwitch.h"
#include "uiWpvpGrade.h"

namespace game {

class uiArenaResult : public uiResultPage {
public:
    // Does nothing, because Show fills the page from a full result instead of these numbers.
    void ShowPage(int, uint, uint) override {}
    void Show(const ArenaResult& result);
    bool CanClose() override { return _txtContinue->IsActive(); }

private:
    void EnableClickClose() { _txtContinue->SetActive(true); }
    Ref<SceneObject> _tfWin = Bind("image(win)"), _tfLose = Bind("image(lose)"), _tfRanks = Bind("image(PVP)"),
                     _txtContinue = Bind("text(Continue)");
    Ref<uiWpvpGrade> _grade = Bind("image(WPVP)");
    Ref<languageSwitch> _txtBest = Bind("text(Best)"), _txtRank = Bind("text(Rank)"), _txtDiamonds = Bind("text(Diamonds)");
    std::vector<Ref<Button>> _arrReward = Bind("Rewards")->GetBelow<Button>();
};

}
