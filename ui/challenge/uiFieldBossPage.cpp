// Bosses of the field. Who strikes one first owns it for a while; others fight the owner for it.
#include "actors/Account.h"
#include "actors/Challenges.h"
#include "actors/GlobalFunctions.h"
#include "actors/Monster.h"
#include "app/Pace.h"
#include "data/MonsterData.h"
#include "data/Pages.h"
#include "data/eCommonTipType.h"
#include "data/eLockType.h"
#include "guiBoss.h"
#include "net/BossCache.h"
#include "net/actions/Challenges.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "uiBossView.h"
#include "uiEnemies.h"

namespace game {

static const BossConfig& Config() { return Tables().GetBossConfig(); }
static std::string Left(uint seconds) { return GlobalFunctions::FormatLeaveTime(seconds, true); }

class uiFieldBossPage : public uiPage {
    void OnLoad() override;
    void OnDisable() override {
        if (const auto wnd = Wnd(); wnd && wnd->IsActive()) _idxSelect = 0;  // another tab; after a fight he finds the same boss
    }
    void OnFrame() override;
    void UpdatePage() override;
    bool IsDue() override;
    // The index counts rows of arrBossData[eBTBossMoor]. ShowList pushes one row for each of them
    // in the same order, so an index from the list can be used here unchanged.
    Row<const BossData> Selected() const { return Config().GetBossDataByIdx(eBTBossMoor, _idxSelect); }
    void ShowList();
    void UpdateMoorBossTime();
    void ShowState(const _stMoorBoss& boss);
    void OnClickMoorBossChallenge();
    static void OnClickAddTicket();

    uint _idxSelect = 0;
    // Kept so that the full life is worked out again only when another monster is selected.
    uint _idMeasured = 0, _uFullLife = 0;  // of the selected one
    Ref<uiEnemies> _list = Bind("List");
    Ref<uiBossView> _boss = Bind("boss");
    Ref<SceneObject> _tfBar = Bind("Bar(HP)");
    Ref<Image> _imgBar = _tfBar->Bind("fill");
    Ref<Label> _txtLife = _tfBar->Bind("text(value)"), _txtOwner = Bind("text(Owner)"), _txtState = Bind("text(Runway)");
    // This one and _txtState are bound to the same object. FormatFill writes through this one and
    // SetText through the other, so each case of ShowState uses just one of the two.
    Ref<languageSwitch> _txtStays = Bind("text(Runway)"), _txtOwnerTime = Bind("text(OwnerLeaveTime)"),
                        _txtLevelLimit = Bind("text(LevelLimit)");
    Ref<Button> _btnChallenge = Bind("Button(Challenge)");
    Ref<Label> _txtTickets = Bind("text(ChallengeTimes)");
    Ref<languageSwitch> _txtNextTicket = Bind("text(NextTime)");
    std::vector<Ref<Button>> _arrJoinReward = Bind("join")->GetBelow<Button>(), _arrOwnerReward = Bind("owner")->GetBelow<Button>();
};
static Registered<uiFieldBossPage> registered;

void uiFieldBossPage::OnLoad() {
    _list->OnSelect([this](int idx) { _idxSelect = uint(idx), UpdatePage(); });
    _btnChallenge->OnClick([this] { OnClickMoorBossChallenge(); });
    Bind<Button>("Button(Add)")->OnClick([] { OnClickAddTicket(); });
    Bind<Button>("Button(Info)")->OnClick([] { guiManager::Open(eDlgCommon, eCommonHelp, eDlgBoss, eBossField); });
}

void uiFieldBossPage::OnFrame() {
    // The clocks of the selected boss run faster than the list, which builds all its rows anew
    // each time. Both calls read Me() without a check of their own, hence the test here.
    if (Me() && Each(.2)) UpdateMoorBossTime();
    if (Me() && Each(.5)) ShowList();
}

void uiFieldBossPage::UpdatePage() {
    const auto boss = Selected();
    const auto monster = boss ? Tables().GetMonsterData(boss->idMonsterData) : nullptr;
    if (!monster) return;
    // The exchange stores the new id and compares the old one in a single step. It has to come
    // before UpdateMoorBossTime, which divides by _uFullLife to fill the bar.
    if (std::exchange(_idMeasured, monster->id) != monster->id) _uFullLife = Monster::LifeOf(monster->id);
    _boss->Show(monster->id);
    const uint tickets = Me()->uMoorBossChallengeTickets;
    _txtTickets->SetText(guiManager::GetOverlayColorString(std::to_string(tickets), tickets));
    Wnd()->UpdateRewardSlot(boss->idRewardForJoinForMoorBoss, _arrJoinReward);
    Wnd()->UpdateRewardSlot(boss->idRewardForOwnerForMoorBoss, _arrOwnerReward);
    UpdateMoorBossTime();
    ShowList();
}

static bool IsWeak(const BossData& row) { return Me()->uLevel < row.uOpenLimitLevelOrMapLevel; }
// The second line of a list row. Too low a level is told first, whatever the boss is doing; then
// comes a boss without a cached state, and last whether he is here or how long he stays away.
static std::string StateInList(const BossData& row) {
    if (IsWeak(row)) return guiManager::GetGameText(240);
    const auto boss = BossCache::Instance().GetMoorBoss(row.id);
    if (!boss) return guiManager::GetGameText(279);
    // A boss rewarded at 1000 with 600 seconds to return is back at 1600: at 1500 the row shows
    // the 100 seconds left, and from 1600 on the text for a boss who is here. A uRewardTime of
    // zero counts as here, however short the wait.
    const uint now = Now(), back = boss->uRewardTime + row.uReflashTimeSecond;
    const bool isAway = boss->uRewardTime && back > now;
    return guiManager::GetOverlayColorString(isAway ? Left(back - now) : guiManager::GetGameText(278), !isAway);
}

void uiFieldBossPage::ShowList() {
    std::vector<Enemy> rows;
    // Bosses whose monster is unknown still get a row, with level 0. Leaving one out would shift
    // the indices that Selected relies on.
    for (const BossData& row : Config().arrBossData[eBTBossMoor]) {
        const auto monster = Tables().GetMonsterData(row.idMonsterData);
        const std::string level = Format("{0} {1}", {guiManager::GetGameText(220), monster ? monster->uLevel : 0});
        rows.push_back({.idMonster = row.idMonsterData,
            .level = (IsWeak(row) ? guiManager::GetOverlayColorString(level, false) : level) + "\n" + StateInList(row),
            .isLocked = IsWeak(row)});
    }
    _list->Show(std::move(rows), int(_idxSelect));
}

void uiFieldBossPage::UpdateMoorBossTime() {
    const auto row = Selected();
    if (!row) return;
    const auto boss = BossCache::Instance().GetMoorBoss(row->id);
    // These are only the defaults, so they must be set before ShowState, which may turn the button
    // on again and hide the level limit. With no cached state the button stays for a hero of
    // sufficient level, and a click is then refused with text 157.
    _btnChallenge->SetActive(!IsWeak(*row) && (!boss || boss->uHp));
    _txtLevelLimit->SetActive(IsWeak(*row));
    _txtLevelLimit->FormatFill(row->uOpenLimitLevelOrMapLevel);
    // The owner's clock and the life bar start hidden; only ShowState, which needs a cached boss,
    // brings them back.
    _txtOwnerTime->SetActive(false);
    _tfBar->SetActive(false);
    if (boss) ShowState(*boss);
    else _txtOwner->SetText(guiManager::GetGameText(160)), _txtState->SetText("");

    const _stPlayerData& account = *Me();
    // With the last ticket added at 5000 and 3600 seconds needed for one, the next is due at 8600.
    // The clock shows only before that moment and while the tickets are below the daily limit, so
    // a full stock has no countdown.
    const uint nextTicket = account.uMoorBossLastTicketAddTime + Config().uBossMoorRecoveryOneNeedSecond;
    const bool isTicketDue = account.uMoorBossChallengeTickets < Config().uBossMoorPerdayLimitTimes && Now() < nextTicket;
    _txtNextTicket->SetActive(isTicketDue);
    if (isTicketDue) _txtNextTicket->FormatFill(guiManager::GetLeaveTimeTxt(nextTicket));
}

// Called from UpdateMoorBossTime once it has found a selected row, which is why Selected() is
// dereferenced here without a test. LookAtField draws the conclusions from the state, the config,
// the time and the player's id; the rest only displays them.
void uiFieldBossPage::ShowState(const _stMoorBoss& boss) {
    const FieldBoss field = LookAtField(boss, *Selected(), Config(), Now(), Me()->idRole);
    _txtOwner->SetText(field.hasOwner ? Label::Escape(boss.szName) : guiManager::GetGameText(159));
    _txtOwnerTime->SetActive(field.ownerLeft);
    _txtOwnerTime->FormatFill(Left(field.ownerLeft));
    _tfBar->SetActive(field.hasBar);
    // A life of 250 out of 1000 fills a quarter. As long as no full life has been measured, the
    // bar is empty instead of dividing by zero.
    _imgBar->SetFill(_uFullLife ? float(boss.uHp) / float(_uFullLife) : 0);
    _txtLife->SetText(Format("{0}/{1}", {boss.uHp, _uFullLife}));
    switch (field.line) {
    case FieldBoss::Stays: return _txtStays->FormatFill(Left(field.left));
    case FieldBoss::OwnersTurn: return _txtState->SetText("");
    case FieldBoss::OthersWait: return _txtState->SetText(guiManager::GetGameText(161));
    case FieldBoss::OpenToDuels: return _txtState->SetText(Tables().GetGameTextByORG("人人可向归属者挑战"));
    case FieldBoss::Returns:
        _txtState->SetText(guiManager::GetGameText(162) + guiManager::GetOverlayColorString(Left(field.left), true));
        // This overrides what UpdateMoorBossTime has just set, so the button also shows for a hero
        // below the level limit while the boss is away.
        _btnChallenge->SetActive(true);  // the server tells who is too weak
        _txtLevelLimit->SetActive(false);
    }
}

// Everything is checked again at the moment of the click, because the page may show a state up to
// a redraw old. Each refusal returns before OnAsked, so the window is told only about clicks that
// have sent a request.
void uiFieldBossPage::OnClickMoorBossChallenge() {
    const auto wnd = guiManager::GetWnd<guiBoss>();
    if (!Me() || !guiManager::CheckReadyToFight() || wnd->IsClickTooEarly()) return;
    const auto refuse = [](uint idText) { guiManager::ShowTip(Red, guiManager::GetGameText(idText)); };
    if (!Me()->uMoorBossChallengeTickets) return refuse(156);
    const auto row = Selected();
    if (!row) return;
    const auto boss = BossCache::Instance().GetMoorBoss(row->id);
    if (!boss) return refuse(157);
    // ClickOnField picks the outcome: two refusals, a fight with the boss himself, or a duel.
    switch (ClickOnField(*boss, Config(), Now(), Me()->idRole)) {
    case FieldClick::Dead: return refuse(279);
    case FieldClick::Running: return refuse(296);
    // When the cached life is NONE, the full life measured in UpdatePage is sent in its place.
    case FieldClick::Fight: Server().Request_Action(actionMoorBossWantKill, row->id, boss->uHp == NONE ? _uFullLife : boss->uHp); break;
    case FieldClick::Duel: Server().Request_Action(actionMoorBossChallenge, row->id); break;
    }
    wnd->OnAsked();
}

void uiFieldBossPage::OnClickAddTicket() {
    if (!Me()) return;
    const uint idTicket = Config().idTimeTicketItem;
    // With at least one ticket item in the backpack the exchange dialog opens, otherwise the one
    // for buying that item.
    if (Mine().GetBackpack().QueryItemAmount(idTicket)) guiManager::Open(eDlgCommon, eCommonTipExchangeMoorBossTickets);
    else guiManager::Open(eDlgDiamondBuy, 0, idTicket);
}

bool uiFieldBossPage::IsDue() {
    if (!Mine().IsOpen(eLTMoorBoss) || !Me()->uMoorBossChallengeTickets) return false;
    // Stricter than the challenge button: a boss without a cached state does not count here,
    // though the button would show for him.
    return std::ranges::any_of(Config().arrBossData[eBTBossMoor], [](const BossData& row) {
        const auto boss = BossCache::Instance().GetMoorBoss(row.id);
        return Me()->uLevel >= row.uOpenLimitLevelOrMapLevel && boss && boss->uHp;
    });
}

}
