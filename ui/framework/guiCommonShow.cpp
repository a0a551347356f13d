/*
 * Shows one result at a time, with notices allowed beside it, and holds back what can't be seen
 * yet. ShowPage finds the page in s_pages and activates it or stores it: rewards go to _later
 * while the end of a fight is seen, a new level to _isLevelDue, a mastery to _idMasterDue.
 * OnClickClose works through _later one click at a time; once it is empty, Leave closes the window
 * and opens it again for the other two.
 */
#include "guiCommonShow.h"
#include "engine/describe.h"
#include "guiManager.h"
#include "net/GameKernel.h"
#include "uiArenaResult.h"
#include "uiReveal.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

namespace game {

static Registered<guiCommonShow> registered;

struct ResultPage {
    int page;
    const char* name;
    enum { Alone, Notice, Light } kind = Alone;  // a notice leaves other pages open, a light one also takes no click
};
static constexpr ResultPage s_pages[] = {{eResultWon, "image(Reward)"}, {eResultSpoils, "image(Win)"}, {eResultLost, "image(Lost)"},
    {eResultExpedition, "image(Expedition)"}, {eResultExpeditionLast, "image(Expedition)"}, {eResultMountPreview, "image(MountPreview)"},
    {eResultLevelUp, "image(UpgradeResult)", ResultPage::Notice}, {eResultPower, "image(PowerChange)", ResultPage::Light},
    {eResultMaster, "image(Master)", ResultPage::Light}};

static constexpr const char* s_ends[] = {"image(Win)", "image(Lost)", "image(Expedition)", "image(PVPResult)"};  // of fights

void guiCommonShow::ShowPage(int page, uint a, uint b) {
    const auto row = std::ranges::find(s_pages, page, &ResultPage::page);
    if (row == std::end(s_pages)) return;
    if (page == eResultLevelUp && HasResult()) return void(_isLevelDue = true);
    if (page == eResultMaster && Find("image(UpgradeResult)")->IsActive()) return void(_idMasterDue = a);  // it would cover the title
    const bool isReward = page == eResultWon || page == eResultSpoils;
    const bool isEndSeen = std::ranges::any_of(s_ends, [this](const char* end) { return Find(end)->IsActive(); });
    // GameKernel has a single listWon, so each waiting reward keeps its own, and OnClickClose puts
    // it back before showing that page.
    if (isReward && isEndSeen) return _later.push_back({page, a, b, GameKernel::Instance().listWon});
    // For these two pages b is the type of the game; Leave needs it to tell whether an activity
    // must be stopped.
    if (page == eResultSpoils || page == eResultLost) _gameType = GameType(b);
    if (page == eResultExpedition || page == eResultExpeditionLast) _gameType = Game_Activity;
    // A further eResultWon goes to the page that is already open, without hiding anything first.
    const bool isMore = page == eResultWon && Find(row->name)->IsActive();
    const Ref<SceneObject> shown = row->kind == ResultPage::Alone && !isMore ? ShowAlone(row->name) : Find(row->name);
    shown->SetActive(true);
    UpdateBackdrop();
    shown->Get<uiResultPage>()->ShowPage(page, a, b);
}

void guiCommonShow::ShowArenaResult(const ArenaResult& result) {
    guiManager::ShowWnd(eDlgCommonShow);
    _gameType = Game_Activity;
    ShowAlone("image(PVPResult)")->Get<uiArenaResult>()->Show(result);
    UpdateBackdrop();
}

Ref<SceneObject> guiCommonShow::ShowAlone(const char* name) {
    // HideAll would lose a level notice that is on show, so it is noted as due again.
    _isLevelDue |= Find("image(UpgradeResult)")->IsActive();
    HideAll();
    const Ref<SceneObject> page = Find(name);
    page->SetActive(true);
    return page;
}

void guiCommonShow::HideAll() {
    for (auto& page : Object()->Children()) page->SetActive(false);
}

bool guiCommonShow::HasResult() const {
    // Notices and light pages don't count as results. The arena's page is asked for separately, as
    // it has no row in s_pages.
    const bool isSeen =
        std::ranges::any_of(s_pages, [this](auto& row) { return row.kind == ResultPage::Alone && Find(row.name)->IsActive(); });
    return IsActive() && (isSeen || Find("image(PVPResult)")->IsActive());
}

void guiCommonShow::UpdateBackdrop() {
    // Light pages alone leave the backdrop off, though the window is open.
    const bool isOn = HasResult() || (IsActive() && Find("image(UpgradeResult)")->IsActive());
    Get<Image>()->SetEnabled(isOn);
    guiManager::Instance()->Bind("Window(Effect)/texts")->SetAlpha(isOn ? 0 : 1);  // they would name what it shows, and run across it
}

void guiCommonShow::EndNotice(Ref<SceneObject> page) {
    page->SetActive(false);
    if (std::ranges::any_of(Object()->Children(), [](auto& other) { return other->IsActive(); })) UpdateBackdrop();
    else Leave();
}

void guiCommonShow::OnClickClose() {
    // One active page that refuses is enough to keep them all open.
    for (auto& page : GetBelow<uiResultPage>(Inactive::Skip))
        if (!page->CanClose()) return;
    if (!_later.empty()) {
        const Later next = std::move(_later.front());
        _later.erase(_later.begin());
        // Needed before ShowPage: with the end of the fight still active, the reward would land in
        // _later again.
        HideAll();
        GameKernel::Instance().listWon = next.won;
        return ShowPage(next.page, next.a, next.b);
    }
    Leave();
}

void guiCommonShow::Leave() {
    // Read before closing, because Hide resets all three members.
    const bool isFightOver = _gameType == Game_Activity && GameMapManager::Instance()->_bInCopymap, isLevelDue = _isLevelDue;
    const uint idMaster = _idMasterDue;
    uiGameWnd::OnClickClose();
    if (isFightOver) GameActivityManager::Instance()->StopActivity(true, false);
    if (isLevelDue) guiManager::Open(eDlgCommonShow, eResultLevelUp, true);
    // If both are due, the level opens first, and its active page makes ShowPage put the mastery
    // back into _idMasterDue until that notice is left.
    if (idMaster) guiManager::Open(eDlgCommonShow, eResultMaster, idMaster);
}

void guiCommonShow::Hide() {
    uiGameWnd::Hide();
    HideAll();
    UpdateBackdrop();
    _isLevelDue = false;
    _idMasterDue = 0;
    // Rewards still waiting are dropped unseen, but SummonPets still gets what each of them had
    // won.
    for (const Later& unseen : std::exchange(_later, {})) uiReveal::SummonPets(unseen.won);
    _gameType = Game_Max;
}

}
