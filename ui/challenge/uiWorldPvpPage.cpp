/*
 * Shows a player's standing in the weekly duels and plays the search for an opponent. A click
 * draws a random length for the search, and Search, called from outside with the time passed,
 * moves the clock and changes the faces until that length is over. Then it asks the server once
 * and waits, with the search still on screen, until ShowWPvpChallengeBtn puts the page back. The
 * active cancel button is itself the mark that a search is on, and a length of 0 the mark that the
 * request has gone.
 */
#include "uiWorldPvpPage.h"
#include "actors/Challenges.h"
#include "actors/IPlayer.h"
#include "app/GameApplication.h"
#include "data/Pages.h"
#include "data/eCommonTipType.h"
#include "data/eLockType.h"
#include "net/GameKernel.h"
#include "net/RankCache.h"
#include "net/ServerClock.h"
#include "net/actions/Duels.h"
#include "net/eRankType.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

static Registered<uiWorldPvpPage> registered;

constexpr float FLICKER = .15f;

void uiWorldPvpPage::OnLoad() {
    const auto open = [this](const char* button, int page, uint a, uint b) {
        // The inner lambda copies page, a and b, because the click comes long after OnLoad has
        // returned.
        Bind<Button>(button)->OnClick([=] { guiManager::Open(eDlgCommon, page, a, b); });
    };
    open("Button(Rank)", eCommonRank, eRTWPVPRank, 0);
    open("Button(PreRank)", eCommonRank, eRTRankWPVPRankPreweek, 0);
    open("Button(Reward)", eCommonRankReward, eDlgPVP, 1);
    open("Button(Add)", eCommonTipWPVPBuyTickets, 0, 0);
    _btnChallenge->OnClick([this] { OnClickWPvpChallenge(); });
    _btnCancel->OnClick([this] { ShowWPvpChallengeBtn(); });
    GameKernel::onReconnect.Connect(this, [this] {
        // Lets the next UpdatePage ask for last week's ranks again.
        _bOnePreWeekRankRequest = false;
        ShowWPvpChallengeBtn();  // nobody answers the search any more
    });
}

bool uiWorldPvpPage::IsDue() { return guiManager::CheckSystemOpen(eLTWPVP, false) && Me()->usWPVPTickets; }

void uiWorldPvpPage::UpdatePage() {
    // The exchange gives back the old flag while setting it, so the ranks are asked for at the
    // first update and not at later ones, until a reconnect clears the flag.
    if (!std::exchange(_bOnePreWeekRankRequest, true)) RankCache::Instance().AskForRanks(eRTRankWPVPRankPreweek);
    const _stPlayerData& me = *Me();
    // A score below WPVP_START is looked up as WPVP_START, so it still finds a league; the grade
    // gets the score as it is.
    const auto league = Tables().GetWPvpConfig().GetWPVPLevelData(std::max(me.uWPVPScore, WPVP_START));
    if (!league) return;
    _grade->Show(me.uWPVPScore);
    _txtMyName->SetText(Label::Escape(me.szName));
    _txtMyLevel->SetText(league->gtName.GetText());
    _imgMyFace->SetSprite(guiManager::GetPlayerFaceIcon(me.ucFace));
    const eRace race = GetTeamRace(me).race;
    _imgMyRace->SetActive(race);
    if (race) _imgMyRace->SetSprite(guiManager::GetPetRaceImg(race));

    _txtWinContinue->SetActive(me.usWPVPWinContinue);
    _txtWinContinue->FormatFill(me.usWPVPWinContinue);
    const uint rank = RankCache::Instance().GetMyRankInRankList(eRTWPVPRank), fights = me.usWPVPWin + me.usWPVPLost;
    _txtRank->SetText(guiManager::GetRankText(rank));
    _txtWin->FormatFill(me.usWPVPWin);
    _txtLose->FormatFill(me.usWPVPLost);
    // Whole numbers, rounded down: 7 wins and 5 losses give 700 / 12 = 58%. Without a fight it
    // shows 100%, which also avoids dividing by 0.
    _txtWinRate->SetText(std::to_string(fights ? me.usWPVPWin * 100 / fights : 100) + "%");
    _txtTickets->FormatFill(guiManager::GetOverlayColorString(std::to_string(me.usWPVPTickets), me.usWPVPTickets));
    ShowWeek();
}

// Calls itself again when the countdown ends, so the page changes between the open week and the
// pause without an UpdatePage.
void uiWorldPvpPage::ShowWeek() {
    const uint now = ServerClock::Instance().GetServerTime(true);
    const Span week = WorldPvpWeek(now, Tables().GetWPvpConfig());
    _txtLeaveTime->SetActive(week.isOpen);
    _txtBeginTime->SetActive(!week.isOpen);
    (week.isOpen ? _txtLeaveTime : _txtBeginTime)->Until(now + week.left, [this] { ShowWeek(); });
}

// The search is a show; the server names the opponent at its end

void uiWorldPvpPage::OnClickWPvpChallenge() {
    if (!Me()->usWPVPTickets) return guiManager::ShowTip(Red, guiManager::GetGameText(266));
    if (!guiManager::CheckReadyToFight()) return;
    _fWChallengeGoPassTime = 0;
    // From 1.2 to about 6 seconds. It must not be 0, which would mean that the server has been
    // asked.
    _fWChallengeGoSimTime = float(GameApplication::GetRandom().Range(1200, 6000)) / 1000;
    _btnChallenge->SetActive(false);
    _btnCancel->SetActive(true);
    _tfSearch->SetActive(true);
    _grade->SetActive(false);
    _txtTime->SetText("00:00");
    WPVPChangeTargetFace();
}

void uiWorldPvpPage::WPVPChangeTargetFace() {
    _imgTargetFace->SetSprite(guiManager::GetPlayerFaceIcon(Tables().GetRandomFaceId()));
    _imgTargetRace->SetSprite(guiManager::GetPetRaceImg(uint(GameApplication::GetRandom().Range(1, 4))));
}

void uiWorldPvpPage::Search(float dt) {
    if (!_btnCancel->IsActive()) return;
    const float before = std::exchange(_fWChallengeGoPassTime, _fWChallengeGoPassTime + dt);
    // A new face comes whenever the time crosses a multiple of FLICKER: from .14 to .16 the
    // quotient goes from 0 to 1. In the last second the face stands still.
    if (_fWChallengeGoPassTime < _fWChallengeGoSimTime - 1 && int(before / FLICKER) != int(_fWChallengeGoPassTime / FLICKER))
        WPVPChangeTargetFace();
    // Server time plus the seconds passed makes a text meant for time left count upwards.
    _txtTime->SetText(guiManager::GetLeaveTimeTxt(ServerClock::Instance().GetServerTime(true) + uint(_fWChallengeGoPassTime)));
    if (!_fWChallengeGoSimTime || _fWChallengeGoPassTime < _fWChallengeGoSimTime) return;
    if (!guiManager::CheckReadyToFight()) return ShowWPvpChallengeBtn();  // he has called a boss since, whom the duel would heal
    // Cleared before the request, so the next frames stop at the test above and don't ask twice;
    // IsOpponentDue is true from here on.
    _fWChallengeGoSimTime = 0;
    Server().Request_Action(actionWPVPChallengeReq);
}

// The one way out of a search, shared by the cancel button, a reconnect and a player who is not
// ready at the end. Clearing the length also makes IsOpponentDue false together with the hidden
// cancel button.
void uiWorldPvpPage::ShowWPvpChallengeBtn() {
    _fWChallengeGoSimTime = 0;
    _btnChallenge->SetActive(true);
    _btnCancel->SetActive(false);
    _tfSearch->SetActive(false);
    _grade->SetActive(true);
}

}
