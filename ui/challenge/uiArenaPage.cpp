/*
 * Draws the arena page: the player's rank, tickets and day reward, and three places for opponents,
 * each with a card and a model. The player data holds only the opponents' ids; GetTarget looks up
 * their records in SocialCache, and cards and models alike are drawn from these. UpdatePage
 * redraws the whole page, while OnFrame only keeps the cooldown picture moving. New opponents and
 * challenges are requests to the server, and a timer named "asked" holds back a second duel while
 * the first is awaited.
 */
#include "uiArenaPage.h"
#include "actors/Duels.h"
#include "app/Pace.h"
#include "data/Pages.h"
#include "data/PvpConfig.h"
#include "data/eCommonTipType.h"
#include "data/eLockType.h"
#include "guiPvp.h"
#include "net/Robots.h"
#include "net/ServerClock.h"
#include "net/SocialCache.h"
#include "net/actions/Duels.h"
#include "net/eRankType.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

static Registered<uiArenaPage> registered;

// The server time from which new opponents may be asked for: last asked at 1000 with a cooldown of
// 30 gives 1030. It dereferences Me(), so there must be a player.
static uint NextReflash() { return Me()->uPVPReflashTargetLastTime + Tables().GetPvpConfig().uReflashCoolTimeSec; }

void uiArenaPage::OnLoad() {
    for (size_t i = 0; i < _arrTarget.size(); ++i) {
        // Both buttons lead to the same method, and ShowTarget leaves only one of them visible on
        // a card.
        _arrTarget[i]->Bind<Button>("Button(Challenge)")->OnClick([this, i] { OnClickPVPChallenge(i, false); });
        _arrTarget[i]->Bind<Button>("Button(Kill)")->OnClick([this, i] { OnClickPVPChallenge(i, true); });
    }
    Bind<Button>("Button(Reflash)")->OnClick([this] { OnClickPVPReflash(); });
    Bind<Button>("Button(Add)")->OnClick([] { guiManager::Open(eDlgCommon, eCommonTipPVPBuyTickets); });
    Bind<Button>("Button(Reward)")->OnClick([] { guiManager::Open(eDlgCommon, eCommonRankReward, eDlgPVP); });
    Bind<Button>("Button(Rank)")->OnClick([] { guiManager::Open(eDlgCommon, eCommonRank, eRTPVPRank); });
    Bind<Button>("Button(Shop)")->OnClick([] { guiManager::Open(eDlgShop, eShopPagePvp); });
}

bool uiArenaPage::IsDue() { return guiManager::CheckSystemOpen(eLTPVP, false) && Me()->usPVPTickets; }
void uiArenaPage::UpdateRedPoints() { Bind("Button(Reward)/red")->SetActive(IsBestRankDue(*Me())); }

Shared<_stRoleInfo> uiArenaPage::GetTarget(size_t idx) const {
    // An id of 0 is an empty place, for which the cache isn't asked.
    const uint id = Me()->arrPVPTarget[idx];
    return id ? SocialCache::Instance().GetPlayerInfoFromPool(id) : nullptr;
}

void uiArenaPage::UpdatePage() {
    const _stPlayerData& me = *Me();
    _txtMyPower->SetText(std::to_string(Hero()->GetLasttimeCalculateFightValue()));
    _txtMyRank->SetText(guiManager::GetRankText(me.uPVPRank));
    _txtTickets->FormatFill(guiManager::GetOverlayColorString(std::to_string(me.usPVPTickets), me.usPVPTickets));
    for (size_t i = 0; i < _arrTarget.size(); ++i) ShowTarget(i, GetTarget(i));
    UpdatePlayerModelView();
    // Rank 0 means not ranked: this hint then takes the place of the reward and the countdown to
    // the end of the server's day.
    _tfNotRank->SetActive(!me.uPVPRank);
    _tfReward->SetActive(me.uPVPRank);
    _txtTodayLeaveTime->SetActive(me.uPVPRank);
    _txtTodayLeaveTime->Until(ServerClock::Instance().GetServerTodayEndTime());
    Wnd()->UpdateFixedRewardSlot(GetArenaDayReward(me.uPVPRank), _arrReward);
}

void uiArenaPage::ShowTarget(size_t idx, const Shared<_stRoleInfo>& target) {
    const Ref<SceneObject> card = _arrTarget[idx];
    card->SetActive(bool(target));
    // Without a record the card is hidden and left unfilled; a redraw fills it once the record is
    // there.
    if (!target) return;
    const eRace race = GetTeamRace(*target).race;
    const bool isKill = WinsAtOnce(Hero()->GetCurrentPower(), target->uPower);
    card->Bind<Label>("text(Name)")->SetText(Label::Escape(NameOf(*target)));
    card->Bind<languageSwitch>("text(Rank)")->FormatFill(guiManager::GetRankText(target->uPVPRank));
    // With a race, its icon goes before the power: race 2 gives sprite 10. Without one an empty
    // text still fills the first place, so that the power keeps the second.
    card->Bind<languageSwitch>("text(Power)")->FormatFill(race ? Format("<sprite={0}>", {race + 8}) : "", target->uPower);
    card->Bind("Button(Kill)")->SetActive(isKill);
    card->Bind("Button(Challenge)")->SetActive(!isKill);
}

void uiArenaPage::UpdatePlayerModelView() {
    const float side = _stage->Across(348);  // over their cards
    std::array<Shared<_stRoleInfo>, 3> targets{GetTarget(0), GetTarget(1), GetTarget(2)};
    // Models are built anew only if an opponent has changed or a missing record has come, not at
    // every redraw.
    if (targets == _arrShown) return;
    _arrShown = targets;
    _stage->Clear();
    // The three stand at side, 0 and -side, with -20, 0 and 20 as the last argument. A missing one
    // leaves its place empty and doesn't shift the others.
    for (size_t i = 0; i < targets.size(); ++i)
        if (targets[i]) _stage->AddHero(targets[i], {side * (1 - float(i)), 0, 0}, 20 * float(i) - 20);
}

void uiArenaPage::OnFrame() {
    // The player is tested first, since NextReflash reads him; Each spares the rest of the work in
    // most frames.
    if (!Me() || !Each(.2)) return;
    const uint now = ServerClock::Instance().GetServerTime(true), cool = Tables().GetPvpConfig().uReflashCoolTimeSec, next = NextReflash();
    _imgReflashCoolTime->SetActive(now < next);
    // The picture empties as time passes: with 10 of 30 seconds left it is filled to a third. The
    // subtraction is made only while now is below next, as it would wrap otherwise, and the
    // division in float, as whole numbers would give 0.
    if (now < next) _imgReflashCoolTime->SetFill(float(next - now) / float(cool));
}

void uiArenaPage::OnClickPVPReflash() {
    const uint now = ServerClock::Instance().GetServerTime(true);
    if (now < NextReflash()) return;
    // The cooldown starts with the click and not with the answer, so OnFrame shows it right away.
    Me()->uPVPReflashTargetLastTime = now;  // so that it isn't asked twice
    Server().Request_Action(actionPVPReflashReq);
}

void uiArenaPage::OnClickPVPChallenge(size_t idx, bool isKill) {
    if (!Me()->usPVPTickets) return guiManager::ShowTip(Red, guiManager::GetGameText(266));
    if (!guiManager::CheckReadyToFight()) return;
    const auto wnd = guiManager::GetWnd<guiPvp>();
    // The search for an opponent from all servers holds back both kinds, but at different moments:
    // a kill while the search runs, a duel when its opponent is due.
    if (isKill ? wnd->IsSearching() : wnd->IsOpponentDue()) return guiManager::ShowTip(Red, guiManager::GetGameText(330));
    // True while the timer set below is still running; it stops kills as well as duels.
    if (IsPending("asked")) return guiManager::ShowTip(Green, guiManager::GetGameText(321));
    const auto target = GetTarget(idx);
    if (!target) return guiManager::ShowTip(Red, guiManager::GetGameText(267));
    Server().Request_Action(actionPVPChallenge, target->idRole, isKill);
    // A kill needs no battle, so its finish is sent right behind the challenge, for the same
    // opponent and with true. The window stays open and no timer is set.
    if (isKill) return Server().Request_Action(actionPVPChallengeFinish, target->idRole, true);
    constexpr float patience = 5;
    // The callback is empty because only the waiting counts: for five seconds IsPending finds the
    // name and turns further clicks away.
    After("asked", patience, [] {});  // a second duel would take the place of this one, and its ticket
    Wnd()->Hide();
}

}
