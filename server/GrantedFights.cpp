/*
 * Keeps the fights a hero has been granted until he tells how they ended. One that costs a ticket
 * sits in _last: OnLogin gives the ticket back, and Take hands the fight out once, after PayAgain
 * if the ticket was returned. Free ones are judged by today's account, or by the list OnMidnight
 * made of the day before.
 */
#include "GrantedFights.h"
#include "PracticeServer.h"
#include "actors/Challenges.h"
#include "actors/Duels.h"
#include "data/AdvancedConfig.h"
#include "net/actions/Challenges.h"
#include "net/actions/Duels.h"

namespace game {

void GrantedFights::OnLogin(_stPlayerData& player) {
    // The flag makes a second login give nothing more back, until Grant clears it for a new fight.
    if (std::exchange(_isTicketBack, true)) return;
    switch (_last.usAction) {
    case actionPVPChallenge: player.usPVPTickets++; break;
    case actionWPVPChallengeReq: player.usWPVPTickets++; break;
    case actionMoorBossWantKill:
    case actionMoorBossChallenge: player.uMoorBossChallengeTickets++; break;
    // Takes one off only if there is one, as an unsigned 0 would wrap round.
    case actionWorldBossWantKill: player.ucBossWorldTodayTime -= player.ucBossWorldTodayTime != 0; break;
    }
}

// Only the two duels can be paid again; their uData1 is the time they began.
static void PayAgain(Session& session, const ActionHeader& duel) {
    constexpr uint countdown = 6;  // before that nobody has won
    const _stPlayerData& player = session.Player();
    const bool isArena = duel.usAction == actionPVPChallenge;
    Require(isArena || duel.usAction == actionWPVPChallengeReq);
    Require(session.server.Now() >= duel.uData1 + countdown);
    if (Calendar::DayOf(duel.uData1) != Calendar::DayOf(session.server.Now())) return;  // the new day has filled them up either way
    // Without a ticket the counts below would wrap round at - 1u. With 3 left, the answer tells 2.
    Require(isArena ? player.usPVPTickets : player.usWPVPTickets);
    session.Answer(isArena
                       ? ActionHeader{actionPVPBuyTicket, 0, player.usPVPTickets - 1u, player.uDiamonds, player.usTodayPVPBuyTimes}
                       : ActionHeader{actionWPVPBuyTicket, player.uWPVPLastTicketAddTime, 1, player.usWPVPTickets - 1u, player.uDiamonds});
}

ActionHeader GrantedFights::Take(Session& session, uint action) {
    Require(_last.usAction == action);
    if (_isTicketBack) PayAgain(session, _last);
    // Leaves an empty header behind, so telling the same end twice fails at the first Require.
    return std::exchange(_last, {});
}

void GrantedFights::OnOpponentGone(uint id, uint idNext) {
    if (_last.usAction == actionPVPChallenge && _last.idRole == id) _last.idRole = idNext;
}

// Reads the day's counters as they stood, so it has to run before they are begun anew. What was
// kept from an earlier midnight is dropped.
void GrantedFights::OnMidnight(const Session& session) {
    const _stPlayerData& player = session.Player();
    const uint mist = player.ucUnderWorldTodayType, place = player.ucUnderWorldTodayStep;
    _ofYesterday.clear();
    if (mist && place < UNDERWORLD_PLACES) _ofYesterday.push_back({actionUnderworldGetReward, 0, mist, place});
    if (player.uExpeditionTodayScore && player.uExpeditionTodayHPLeave)
        _ofYesterday.push_back({actionExpeditionChallengeFinish, 0, player.ucExpeditionTodayStep});
    for (uint tower = 0; tower < eAdvancedTypeMax; ++tower)
        if (IsTowerDue(session.Hero(), tower, player.uLastOnlineTime))
            _ofYesterday.push_back({actionGetTrialTowerReward, 0, tower, player.arrTrialTowerTodayStep[tower]});
}

bool GrantedFights::TakeFree(bool isOfToday, uint action, uint uData1, uint uData2) {
    // Erases also when the fight is of today: winning it uses up yesterday's claim to the same
    // one.
    const size_t taken = std::erase_if(_ofYesterday,
        [=](const ActionHeader& one) { return one.usAction == action && one.uData1 == uData1 && one.uData2 == uData2; });
    return isOfToday || taken;
}

void GrantedFights::Write(ByteStreamBuff& stream) const {  // one whose ticket is back costs nothing when the server starts anew
    // Writes three words even without a fight, then all zeros, because Read takes three.
    for (const uint word : {uint(_last.usAction), _last.idRole, _last.uData1}) stream.Write_uInt(IsFighting() ? word : 0);
}

}
